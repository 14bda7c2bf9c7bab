/*
 * Locks the rolls of the active cave popup before a reward popup shows and unlocks them by the
 * same hash in the claim callback; without an active cave popup, neither does anything.
 */
using BrindleCove.Game.Live.Cascades.Progress;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>The cave's song. Nobody calls while it has a gift to show.</summary>
public sealed class SlotProgressBar : CascadeProgressBar
{
    protected override bool IsTimerEnabled => true;
    protected override string MilestonesTitle => "cave.song.title";

    protected override void PreShowRewardPopupAction() =>
        PopupManager.GetActivePopup<SlotPopup>()?.AddRollLock(SlotPopup.STAGE_COMPLETE_LOCK_HASH);
    protected override void RewardPopupClaimCallback() =>
        PopupManager.GetActivePopup<SlotPopup>()?.RemoveRollLock(SlotPopup.STAGE_COMPLETE_LOCK_HASH);
}
