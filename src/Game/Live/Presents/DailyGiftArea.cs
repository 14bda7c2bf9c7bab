/*
 * Shows one gift on a dock button while DailyGiftManager has one in reach, and opens its window
 * from there.
 */
using BrindleCove.Game.Hud.Dock;

namespace BrindleCove.Game.Live.Presents;

/// <summary>Where the gift of the day lies until somebody takes it.</summary>
public sealed class DailyGiftArea : DockButton
{
    [Inject] private readonly DailyGiftManager _dailyGiftManager = null!;

    protected override bool IsReady => _dailyGiftManager.IsReady();

    protected override DockLook? GetLook() => _dailyGiftManager.IsGiftInReach ? DockLook.Now(gifts: 1) : null;

    protected override void Open() => _dailyGiftManager.ShowGifts();

    protected override void Begin()
    {
        // The look depends on the manager's state, so both changes to it have to redraw the
        // button.
        Listen<DailyGiftOfferedSignal>(RefreshView);
        Listen<DailyGiftClaimedSignal>(RefreshView);
    }
}
