using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Shop.Bank.Popup;

/// <summary>Energy for nothing, for whoever has friends and asks them. The others learn where to find some, or when.</summary>
public sealed class BankFriends : Component
{
    [Inject] private readonly IClanArea _clanArea = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public LocalizedLabelUI Text { get; set; } = null!; // both are set by the template
    public VelButton AskButton { get; set; } = null!;

    public void Init(BankPopup bankPopup)
    {
        var (stage, unlockLevel) = _clanArea.HelpState;
        var level = unlockLevel.ToString(CultureInfo.InvariantCulture);
        var face = AskButton.Face();
        if (stage == ClanHelpStage.TooEarly)
        {
            face.Color = ButtonColor.Grey;
            face.Label.Text = _localizationManager.GetLocalizedString("label.level", "level", level);
            AskButton.Clicked.Add(() => _tooltip.AnimateShow("ui.hud.clan.notavailable", ["UnlockLevel", level]));
            return;
        }

        if (stage == ClanHelpStage.HasAsked) Text.SetLocalizationTextKey("bank.friends.asked");
        face.Label.Text = _localizationManager.GetLocalizedString(stage switch
        {
            ClanHelpStage.Alone => "bank.friends.find",
            ClanHelpStage.HasAsked => "bank.friends.look",
            _ => "bank.friends.ask",
        });
        AskButton.Clicked.Add(() =>
        {
            bankPopup.Close();
            _clanArea.OnButtonClicked(forceChatTab: true);
        });
    }
}
