using System.Collections;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Program.Notifications;

/// <summary>
/// Has the desktop remind the player. What is scheduled waits here while the player looks, and is handed over when they look away. No
/// desktop keeps it for a game that is closed: what fell due meanwhile counts as delivered at the next start, and nobody is called who has
/// just come.
/// </summary>
public sealed class GameNotificationsManager : Component
{
    private const string SavePath = "Notifications.json";

    /// <summary>Due so soon after the player looked away, it would only annoy.</summary>
    private static readonly TimeSpan ShortestNotice = TimeSpan.FromSeconds(2);

    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly List<DeviceNotification> _pending = [];
    private HandedOver _handedOver = new();
    private bool _isSeen = true;
    private bool _isChanged;

    /// <summary>A notification reached the running game.</summary>
    public event Action<DeviceNotification>? LocalNotificationDelivered;

    public bool Initialized { get; private set; }

    /// <summary>The notification that opened the game. A desktop has none to click on.</summary>
    public DeviceNotification? GetLastNotification() => null;

    public IEnumerator Initialize(IReadOnlyList<GameNotificationChannel> channels)
    {
        _handedOver = JsonSupport.LoadFromPersistent<HandedOver>(SavePath);
        foreach (var notification in TakeDue()) _handedOver.Delivered.Add(notification.Id);
        App.Log(LogKind.Info, $"Notifications: {channels.Count} channels");
        Initialized = true;
        Plan();
        yield break;
    }

    public void ScheduleNotification(DeviceNotification notification)
    {
        ThrowUnlessInitialized();
        _pending.Add(notification);
        if (!_isSeen) QueuePendingNotifications();
    }

    public void CancelNotification(int id)
    {
        ThrowUnlessInitialized();
        _pending.RemoveAll(notification => notification.Id == id);
        if (_handedOver.Scheduled.RemoveAll(notification => notification.Id == id) > 0) Save();
    }

    public void CancelAllNotifications()
    {
        ThrowUnlessInitialized();
        _pending.Clear();
        _handedOver.Scheduled.Clear();
        Save();
    }

    /// <summary>Forgets what fell due while the game was closed.</summary>
    public void DismissAllNotifications()
    {
        ThrowUnlessInitialized();
        _handedOver.Delivered.Clear();
        Save();
    }

    /// <summary>It fell due while the game was closed.</summary>
    public bool IsDelivered(int id) => _handedOver.Delivered.Contains(id);

    /// <summary>Hands over what waits.</summary>
    public void QueuePendingNotifications()
    {
        ThrowUnlessInitialized();
        if (_pending.Count == 0) return;
        var earliest = Time.UtcNow + ShortestNotice;
        _handedOver.Scheduled.AddRange(_pending.Where(notification => notification.DeliveryTime >= earliest));
        _pending.Clear();
        Save();
    }

    protected override void OnApplicationFocus(bool focus)
    {
        if (!focus && Initialized)
        {
            _signalBus.Fire<NotificationQueueStartSignal>();
            QueuePendingNotifications();
            SaveChanges();
        }
        _isSeen = focus;
    }

    /// <summary>By now all services have ended, and some have said what to remind the player of.</summary>
    protected override void OnDestroy()
    {
        if (Initialized) QueuePendingNotifications();
        SaveChanges();
    }

    protected override void OnUpdate()
    {
        if (_handedOver.Scheduled.Count > 0 && _handedOver.IsAnyDue(Time.UtcNow)) Deliver();
        SaveChanges();
    }

    private void Deliver()
    {
        foreach (var notification in TakeDue())
        {
            App.Log(LogKind.Info, $"Notification: {notification.Title} - {notification.Body}");
            LocalNotificationDelivered?.Invoke(notification);
        }
        Save();
    }

    private List<DeviceNotification> TakeDue()
    {
        var now = Time.UtcNow;
        var due = _handedOver.Scheduled.FindAll(notification => notification.DeliveryTime <= now);
        _handedOver.Scheduled.RemoveAll(due.Contains);
        return due;
    }

    /// <summary>
    /// Once in each frame is enough, for a start cancels a dozen of them. After the player has looked away, perhaps no frame follows.
    /// </summary>
    private void Save()
    {
        _isChanged = true;
        if (!_isSeen) SaveChanges();
    }

    private void SaveChanges()
    {
        if (!_isChanged) return;
        _isChanged = false;
        JsonSupport.Save(SavePath, _handedOver);
        Plan();
    }

    private void Plan() =>
        App.PlanReminders(
            [.. _handedOver.Scheduled.Select(notification =>
            new PlannedReminder(notification.DeliveryTime, notification.Title, notification.Body))]);

    private void ThrowUnlessInitialized()
    {
        if (!Initialized) throw new InvalidOperationException("Notifications must be initialized first");
    }

    private sealed class HandedOver
    {
        public List<DeviceNotification> Scheduled = [];

        /// <summary>Ids of what fell due while the game was closed. Nobody was shown it; the start tells of it once.</summary>
        public HashSet<int> Delivered = [];

        public bool IsAnyDue(DateTime now)
        {
            foreach (var notification in Scheduled)
                if (notification.DeliveryTime <= now) return true;
            return false;
        }
    }
}
