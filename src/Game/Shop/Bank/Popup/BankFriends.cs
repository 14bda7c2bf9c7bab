using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Shop.Bank.Popup;

/// <summary>Energy for nothing, for whoever has friends and asks them. The others learn where to find some.</summary>
public sealed class BankFriends : Component
{
    [Inject] private readonly IClanArea _clanArea = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public LocalizedLabelUI Text { get; set; } = null!; // both are set by the template
    public VelButton AskButton { get; set; } = null!;

    public void Init(BankPopup bankPopup)
    {
        var stage = _clanArea.HelpStage;
        Object.SetActive(stage != ClanHelpStage.Closed);
        if (stage == ClanHelpStage.HasAsked) Text.SetLocalizationTextKey("bank.friends.asked");
        AskButton.Face().Label.Text = _localizationManager.GetLocalizedString(stage switch
        {
            ClanHelpStage.Alone => "bank.friends.find",
            ClanHelpStage.HasAsked => "bank.friends.look",
            _ => "bank.friends.ask",
        });
        AskButton.Clicked.Add(() =>
        {
            if (!bankPopup.TryHide()) return;
            _popupManager.HideActivePopups(); // it may have been opened from the very window to which this leads
            _clanArea.OnButtonClicked(forceChatTab: true);
        });
    }
}
