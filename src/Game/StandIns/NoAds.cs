using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Offers;

namespace BrindleCove.Game.StandIns;

/// <summary>No films.</summary>
public sealed class NoAds : StandIn<IAdActivationManager>, IAdActivationManager
{
    public bool IsAdActivateable(string adKey) => false;
    public bool IsDailyLimitTimerRunning() => false;
    public float GetDailyAdLimitCooldown() => 0;
    public void ShowAdMapItemConfirmationPopup(
        string adKey, MapItemDefinition mapItemDefinition, Action onComplete, Action onCancel, bool forceConfirmation) => onCancel();
}
