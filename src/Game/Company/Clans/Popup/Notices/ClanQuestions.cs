using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Company.Clans.Popup.Notices;

/// <summary>Asks before something is done to somebody.</summary>
public sealed class ClanQuestions
{
    internal const string Keys = "ui.popup.clan.confirmation.";

    [Inject] private readonly PopupManager _popupManager = null!;

    /// <param name="deed">"promote", "demote", "mute" or "report".</param>
    /// <param name="player">Their name.</param>
    public void Ask(string deed, string player, Action yes)
    {
        var title = Keys + (deed is "mute" or "report" ? deed + ".title" : "title");
        _popupManager.Show(new ConfirmationPopupData(
            title, $"{Keys}{deed}.message", ["Player", player], Keys + "yes", yes, Keys + "no", null,
            isReversedColor: deed is not ("promote" or "demote")));
    }

    /// <param name="player">The name of the member who shall go.</param>
    public void AskToRemove(string player, Action yes) => _popupManager.Show(new ClanMemberRemoveConfirmationData(player, yes));
}

/// <param name="message">The key of what will happen.</param>
public sealed class ClanMemberLeaveConfirmationData(string message, Action yes) : ConfirmationPopupData(
    ClanQuestions.Keys + "title", message, null, ClanQuestions.Keys + "yes", yes, ClanQuestions.Keys + "no", null,
    isReversedColor: true, popupName: nameof(ClanMemberLeaveConfirmationPopup));

/// <summary>Leaving a clan has a question of its own, which others can tell from the rest.</summary>
public sealed class ClanMemberLeaveConfirmationPopup : ConfirmationPopup;

/// <param name="player">Who shall go.</param>
public sealed class ClanMemberRemoveConfirmationData(string player, Action yes) : ConfirmationPopupData(
    ClanQuestions.Keys + "title", ClanQuestions.Keys + "kick.message", ["Player", player], ClanQuestions.Keys + "yes", yes,
    ClanQuestions.Keys + "no", null,
    isReversedColor: true, popupName: nameof(ClanMemberRemoveConfirmationPopup));

/// <summary>So has sending somebody away.</summary>
public sealed class ClanMemberRemoveConfirmationPopup : ConfirmationPopup;
