using BrindleCove.Framework.Backend.Blocking;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Company.Clans.Popup.Notices;

/// <summary>Asks before something is done to somebody.</summary>
public sealed class ClanQuestions
{
    internal const string Keys = "ui.popup.clan.confirmation.";

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly UserBlockManager _userBlockManager = null!;

    /// <param name="player">Their name, as in all of these.</param>
    public void PromoteConfirmation(string player, Action yes) => Ask("title", "promote.message", player, yes, isReversedColor: false);
    public void DemoteConfirmation(string player, Action yes) => Ask("title", "demote.message", player, yes, isReversedColor: false);
    public void ReportConfirmation(string player, Action yes) => Ask("report.title", "report.message", player, yes, isReversedColor: true);

    /// <summary>
    /// After a yes the chat hides what this player says, but for answers to somebody in need. Their requests and news stay, too.
    /// </summary>
    public void MuteConfirmation(string userId, string player) =>
        Ask("mute.title", "mute.message", player, () => _userBlockManager.BlockUser(userId), isReversedColor: true);

    public void KickConfirmation(string player, Action yes) => _popupManager.Show(new ClanMemberRemoveConfirmationData(player, yes));

    private void Ask(string title, string message, string player, Action yes, bool isReversedColor) =>
        _popupManager.Show(new ConfirmationPopupData(
            Keys + title, Keys + message, [PlayerPlaceholders.Name, player], Keys + "yes", yes, Keys + "no", null, isReversedColor));
}

/// <param name="message">The key of what will happen.</param>
public sealed class ClanMemberLeaveConfirmationData(string message, Action yes) : ConfirmationPopupData(
    ClanQuestions.Keys + "title", message, null, ClanQuestions.Keys + "yes", yes, ClanQuestions.Keys + "no", null,
    isReversedColor: true, popupName: nameof(ClanMemberLeaveConfirmationPopup));

/// <summary>Leaving a clan has a question of its own, which others can tell from the rest.</summary>
public sealed class ClanMemberLeaveConfirmationPopup : ConfirmationPopup;

/// <param name="player">Who shall go.</param>
public sealed class ClanMemberRemoveConfirmationData(string player, Action yes) : ConfirmationPopupData(
    ClanQuestions.Keys + "title", ClanQuestions.Keys + "kick.message", [PlayerPlaceholders.Name, player], ClanQuestions.Keys + "yes", yes,
    ClanQuestions.Keys + "no", null,
    isReversedColor: true, popupName: nameof(ClanMemberRemoveConfirmationPopup));

/// <summary>Sending somebody away has a question of its own, too.</summary>
public sealed class ClanMemberRemoveConfirmationPopup : ConfirmationPopup;
