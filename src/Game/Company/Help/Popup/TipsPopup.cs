using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Unlocks;

namespace BrindleCove.Game.Company.Help.Popup;

/// <summary>Short pages about how things work here.</summary>
public sealed class TipsPopup : BrcBasePopup
{
    private const string TipKey = "support.tip.";
    private const string TitleKey = ".title";

    /// <summary>It speaks of neighbours, and is kept from whoever wants none.</summary>
    private const string TipOfCompany = "11";

    /// <summary>It leads to a setting that comes with the shop.</summary>
    private const string TipOfGems = "12";

    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly CompanySwitch _companySwitch = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;
    [Inject(Optional = true)] private readonly ShopDoor? _shopDoor = null; // none before the player has begun

    private int _page;

    /// <summary>Their numbers. There may be gaps, where a tip was taken away.</summary>
    private List<string> _tips = [];

    public Label TipTitle { get; set; } = null!; // all of these are set by the template
    public Label TipText { get; set; } = null!;
    public Label PageText { get; set; } = null!;
    public VelButton NextButton { get; set; } = null!;
    public VelButton PreviousButton { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        _tips = [.. (_localizationManager.GetLocalizationKeysWithPrefix(TipKey) ?? [])
            .Where(key => key.EndsWith(TitleKey, StringComparison.Ordinal))
            .Select(key => key[TipKey.Length..^TitleKey.Length])
            .Where(tip => (tip != TipOfCompany || _companySwitch.IsOn) && (tip != TipOfGems || _gemOffers.HaveSettings(_shopDoor)))
            .OrderBy(tip => tip.Length).ThenBy(tip => tip, StringComparer.Ordinal)];
        NextButton.Clicked.Add(() => Show(_page + 1));
        PreviousButton.Clicked.Add(() => Show(_page - 1));
        Show(0);
    }

    private void Show(int page)
    {
        _page = page;
        var key = TipKey + _tips[page];
        TipTitle.Text = _localizationManager.GetLocalizedString(key + TitleKey);
        TipText.Text = _localizationManager.GetLocalizedString(key + ".text");
        PageText.Text = string.Create(CultureInfo.InvariantCulture, $"{page + 1}/{_tips.Count}");
        NextButton.Object.SetActive(page < _tips.Count - 1);
        PreviousButton.Object.SetActive(page > 0);
    }
}
