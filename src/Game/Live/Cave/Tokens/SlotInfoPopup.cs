using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Live.Cave.Calls;

namespace BrindleCove.Game.Live.Cave.Tokens;

/// <summary>How the cave works, and below that what comes how often: worked out from the very numbers that are drawn with.</summary>
public sealed class SlotInfoPopup : BrcBasePopup
{
    private const double RarestChance = 1e-6;

    [Inject] private readonly ISlotManager _slotManager = null!;
    [Inject] private readonly SlotSpendGainListener _tokens = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public LocalizedLabelUI EnergyText { get; set; } = null!; // all of these are set by the template
    public RectTransform ChancesRoot { get; set; } = null!;
    public VelButton OkButton { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        AcceptButton = OkButton;
        OkButton.Clicked.Add(OnOutsideClick);
        EnergyText.SetLocalizationTextKey("cave.howto.1", _tokens.EnergyInText);
        if (_slotManager.GetRewardInfoPool() is not { } pool) return;
        foreach (var chance in SlotChances.Of(_slotManager.Chances, pool)) AddRow(chance);
        if (SlotChances.OfNothing(_slotManager.Chances, pool) is > 0 and var nothing) AddLine("cave.chances.nothing", nothing);
    }

    private void AddRow(SymbolChance chance)
    {
        var row = ShopTemplates.Chance.Create(ChancesRoot);
        _inventoryInfoProvider.SetIcon(row.Icon, chance.Symbol.Reward);
        if (_slotManager.IsHeistReward([chance.Symbol.Reward]))
        {
            row.Show(Write("cave.chances.cards", chance.Three));
            return;
        }

        var symbol = chance.Symbol;
        row.Show(Write("cave.chances.one", chance.One, symbol.SingleReward), Write("cave.chances.two", chance.Two, symbol.DoubleReward),
            Write("cave.chances.three", chance.Three, symbol.TripleReward));
    }

    private void AddLine(string key, double chance) => ShopTemplates.Chance.Create(ChancesRoot).Show(Write(key, chance));

    /// <summary>Nobody waits for what pays nothing or never comes: it is left out.</summary>
    private string Write(string key, double chance, int amount) => amount == 0 || chance == 0
        ? ""
        : string.Create(CultureInfo.InvariantCulture, $"{Write(key, chance)}  \u2192  {amount}");

    /// <summary>In so many calls it comes about once.</summary>
    private string Write(string key, double chance) => _localizationManager.GetLocalizedString(
        key, "calls", _localizationManager.GetLocalizedNumber((int)Math.Round(1 / Math.Max(chance, RarestChance))));
}

/// <summary>How often a symbol comes.</summary>
public sealed class ChanceRow : Component
{
    public Image Icon { get; set; } = null!; // both are set by the template
    public IReadOnlyList<Label> Lines { get; set; } = [];

    /// <summary>Empty ones take no room.</summary>
    public void Show(params IReadOnlyList<string> texts)
    {
        for (var i = 0; i < Lines.Count; i++)
        {
            Lines[i].Text = i < texts.Count ? texts[i] : "";
            Lines[i].Object.SetActive(Lines[i].Text.Length > 0);
        }
    }
}
