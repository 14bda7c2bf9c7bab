using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Company.Clans.Popup.Notices;

/// <summary>Asks before something is done to somebody.</summary>
public sealed class ClanQuestions
{
    private const string Keys = "ui.popup.clan.confirmation.";

    [Inject] private readonly PopupManager _popupManager = null!;

    /// <param name="deed">"kick", "promote", "demote", "mute" or "report".</param>
    /// <param name="player">His name.</param>
    public void Ask(string deed, string player, Action yes)
    {
        var title = Keys + (deed is "mute" or "report" ? deed + ".title" : "title");
        _popupManager.Show(new ConfirmationPopupData(
            title, $"{Keys}{deed}.message", ["Player", player], Keys + "yes", yes, Keys + "no", null, isReversedColor: deed is not ("promote" or "demote")));
    }
}

/// <summary>Leaving a clan has a question of its own, which others can tell from the rest.</summary>
public sealed class ClanMemberLeaveConfirmationPopup : ConfirmationPopup
{
    private const string Keys = "ui.popup.clan.confirmation.";

    /// <param name="message">The key of what will happen.</param>
    public static ConfirmationPopupData Ask(string message, Action yes) => new(
        Keys + "title", message, null, Keys + "yes", yes, Keys + "no", null, isReversedColor: true, popupName: nameof(ClanMemberLeaveConfirmationPopup));
}
