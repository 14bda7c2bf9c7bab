/*
 * Reports that no ad can be shown and that no ad timer runs. Requests to confirm an ad end at once
 * as if the player had declined.
 */
using BrindleCove.Game.Ads;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.StandIns;

/// <summary>No films.</summary>
public sealed class NoAds : StandIn<IAdActivationManager>, IAdActivationManager
{
    public bool AdsAvailable() => false;
    public bool IsDeviceAdCompatible() => false;
    public bool CheckMemoryLimit() => false;
    public bool IsAdActivateable(string adKey) => false;
    public bool IsTimerRunning(string adKey) => false;
    public void InitCustomTimeRegister(string adKey) { }
    public bool IsDailyLimitTimerRunning() => false;
    public float GetDailyAdLimitCooldown() => 0;
    /// <summary>
    /// completeCallback is not run, since no ad has played to its end.
    /// </summary>
    public void ShowAd(string adKey, Action completeCallback) { }
    /// <summary>
    /// Runs cancelAction within the call, so a caller that waits for the choice can go on;
    /// completeAction is left alone.
    /// </summary>
    public void ShowAdConfirmationPopUp(string adKey, Action completeAction, Action? cancelAction, bool forcedConfirmationEnable) =>
        cancelAction?.Invoke();

    public void ShowAdMapItemConfirmationPopup(
        string adKey, MapItemDefinition adMapItem, Action completeAction, Action? cancelAction, bool forcedConfirmationEnable) =>
        cancelAction?.Invoke();
}
