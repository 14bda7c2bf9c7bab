using System.Collections;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Game.Common.Reminders;

namespace BrindleCove.Game.Buildings.Timed;

/// <summary>Calls the player back when the last work of a kind is done at home. Each manager has one of its own.</summary>
internal sealed class WorkReminder
{
    private const float SecondsAfterBeginning = 1;

    [Inject] private readonly NotificationManager _notificationManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private Func<float> _secondsOfWork = null!; // both are set by Start
    private Func<int, Reminder> _reminderAfter = null!;
    private Routine? _notificationSetTimer;

    /// <summary>Once, when the manager starts.</summary>
    /// <param name="secondsOfWork">Until the last of it is done; 0 if there is none.</param>
    /// <param name="reminderAfter">What the player reads after so many seconds.</param>
    public void Start(Func<float> secondsOfWork, Func<int, Reminder> reminderAfter)
    {
        (_secondsOfWork, _reminderAfter) = (secondsOfWork, reminderAfter);
        Cancel();
        _signalBus.Subscribe<NotificationQueueStartSignal>(SetNotification);
    }

    /// <summary>Soon, so that whatever is begun in a row counts once.</summary>
    public void RefreshSoon(Component runner)
    {
        _notificationSetTimer?.Stop();
        _notificationSetTimer = runner.StartRoutine(RefreshLater());
    }

    /// <summary>Gems and compost may have been faster than what was planned.</summary>
    public void SetNotification()
    {
        var seconds = (int)_secondsOfWork();
        if (seconds < 1) Cancel();
        else _notificationManager.AddNotification(_reminderAfter(seconds));
    }

    private void Cancel()
    {
        if (_notificationManager.IsReady()) _notificationManager.EndNotification(_reminderAfter(0).Id);
    }

    private IEnumerator RefreshLater()
    {
        yield return Wait.Seconds(SecondsAfterBeginning);
        SetNotification();
    }
}
