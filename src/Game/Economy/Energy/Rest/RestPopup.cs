using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Economy.Energy.Rest;

/// <param name="source">What the player wanted to do.</param>
public sealed class RestPopupData(BankPopupShowSource source) : PopupData(nameof(RestPopup))
{
    public BankPopupShowSource Source => source;
}

/// <summary>One thing in the <see cref="RestPopup"/>.</summary>
public sealed record RestRow(VelButton Button, Image Icon, LocalizedLabelUI Text);

/// <summary>What a tired player can do now. A small way to the shop is there for whoever knows it and wants gem offers.</summary>
public sealed class RestPopup : GamePopup<RestPopupData>
{
    [Inject] private readonly RestWays _restWays = null!;
    [Inject] private readonly EnergyManager _energyManager = null!;
    [Inject] private readonly ShopDoor _shopDoor = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;
    [Inject] private readonly PartyBreak _partyBreak = null!;

    public IReadOnlyList<RestRow> Rows { get; set; } = []; // all four are set by the template
    public LocalizedLabelUI GrowthText { get; set; } = null!;
    public VelButton ShopButton { get; set; } = null!;
    public VelButton RestButton { get; set; } = null!;

    /// <summary>The one with this picture, if it is there.</summary>
    public VelButton? FindRow(string icon) =>
        Rows.FirstOrDefault(row => row.Button.Object.ActiveSelf && row.Icon.Sprite == Pictures.Icon(icon))?.Button;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        RestButton.Clicked.Add(() =>
        {
            PopupManager.HideActivePopups(); // behind another one nobody would see them
            _partyBreak.Begin();
        });
        ShopButton.Clicked.Add(() =>
        {
            PopupManager.Hide(this);
            _bankPopupOpener.Open(Data.Source, ScoreType.Energy);
        });
        ShopButton.Object.SetActive(_shopDoor.IsKnown && _gemOffers.AreOn);
        var ways = _restWays.Find().Take(Rows.Count).ToList();
        GrowthText.SetLocalizationTextKey(ways.Count > 0 ? "rest.text" : "rest.breath", "amount",
            _energyManager.GetGrowthInMinute(ScoreType.Energy).ToString(CultureInfo.InvariantCulture));
        for (var i = 0; i < Rows.Count; i++)
        {
            Rows[i].Button.Object.SetActive(i < ways.Count);
            if (i < ways.Count) Show(Rows[i], ways[i]);
        }
    }

    private void Show(RestRow row, RestWay way)
    {
        row.Icon.Sprite = Pictures.Icon(way.Icon);
        row.Text.SetLocalizationTextKey(way.Text, way.Replacements);
        row.Button.Clicked.Add(() =>
        {
            PopupManager.HideActivePopups(); // what they wanted to do may have a window of its own
            way.Go();
        });
    }
}
