using System.Collections;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Common.Reminders;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Production;

/// <summary>Reminds the player of the home island's workshops when all their work is done.</summary>
internal sealed class ProductionReminder
{
    [Inject] private readonly NotificationManager _notificationManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ProductionTimers _timers = null!;

    /// <summary>Several recipes are often begun in a row.</summary>
    public IEnumerator ScheduleSoon(Func<IEnumerable<ProductionModel>> workshops)
    {
        yield return Wait.Seconds(1);
        Schedule(workshops());
    }

    /// <summary>Gems may have been faster than what was planned.</summary>
    public void Schedule(IEnumerable<ProductionModel> workshops)
    {
        var delay = workshops.Select(SecondsOfWork).DefaultIfEmpty().Max();
        if (delay < 1) Cancel();
        else if (_mapLoadManager.IsActiveMapBase()) _notificationManager.AddNotification(new NotificationDataProductionCompleted(delay));
    }

    public void Cancel()
    {
        if (_notificationManager.IsReady())
            _notificationManager.EndNotification(NotificationConstants.NOTIFICATION_ID_PRODUCTION_COMPLETED);
    }

    /// <summary>Each recipe's time holds its wait for those before it.</summary>
    private int SecondsOfWork(ProductionModel workshop) =>
        workshop.Slots.Select(slot => (int)_timers.GetRemainingTime(workshop, slot)).DefaultIfEmpty().Max();
}
