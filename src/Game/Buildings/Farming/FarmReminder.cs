using System.Collections;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Game.Common.Reminders;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>Calls the player back when the last bed at home is ripe.</summary>
internal sealed class FarmReminder
{
    private const float SecondsAfterSowing = 1;

    [Inject] private readonly NotificationManager _notificationManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;

    private Func<float> _longestWait = () => 0;
    private Routine? _refresh;

    /// <param name="longestWait">Seconds until the last bed at home is ripe; 0 if nothing grows.</param>
    public void Start(Func<float> longestWait)
    {
        _longestWait = longestWait;
        Cancel();
        _quitHelper.TriggerBeforeQuitActions += Refresh;
    }

    /// <summary>Soon, so that a whole field sown in one go counts once.</summary>
    public void RefreshSoon(Component runner)
    {
        _refresh?.Stop();
        _refresh = runner.StartRoutine(RefreshLater());
    }

    /// <summary>Gems and compost may have been faster than what was planned.</summary>
    public void Refresh()
    {
        var seconds = (int)_longestWait();
        if (seconds < 1) Cancel();
        else if (_mapLoadManager.IsActiveMapBase()) _notificationManager.AddNotification(new NotificationDataFarmCompleted(seconds));
    }

    private void Cancel()
    {
        if (_notificationManager.IsReady()) _notificationManager.EndNotification(NotificationConstants.NOTIFICATION_ID_FARM_COMPLETED);
    }

    private IEnumerator RefreshLater()
    {
        yield return Wait.Seconds(SecondsAfterSowing);
        Refresh();
    }
}
