/*
 * Opens the invitation window through PopupManager on ApplyCheat, without asking the trigger,
 * while the button resets the trigger's claimed data as soon as it is clicked, so either works
 * without the other.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Islands.Popup;

namespace BrindleCove.Tools.Cheats.Entries.Company;

/// <summary>The window that asks to tell others of the game.</summary>
public sealed class CheatInviteFriendsPopup : BaseCheat
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly UntrackableInviteFriendsTrigger _inviteTrigger = null!;

    public override string Icon => "friends";
    public override void Prepare() => this.SetButtonArgument("Reset to see again", _inviteTrigger.ResetClaimedData);
    public override void ApplyCheat() => _popupManager.Show(new UntrackableInviteFriendsPopupData());
}
