/*
 * Turns NotificationData into translated DeviceNotifications and passes them to
 * GameNotificationsManager, which stores and delivers them. At the start it loads the player's
 * switch, initializes that manager, signals what fell due while the game was closed, and drops
 * plans that belong to another player or that the player does not want. Only then does it become
 * Ready, and AddNotification accepts nothing before. The switch is kept in the settings record of
 * DataManager, the mark of the last player in Preferences.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Program.Notifications;

/// <summary>Schedules reminders, one per id, unless the player has switched them off.</summary>
public sealed class NotificationManager : Manager
{
    private const string PlayerKey = "Notifications.Player";

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;
    [Inject(Optional = true)] private readonly INotificationDelayer? _notificationDelayer = null;
    [Inject] private readonly GameNotificationChannel[] _notificationChannels = [];
    [Inject] private readonly GameNotificationsManager _notifications = null!;
    [Inject] private readonly INotificationHandler _notificationHandler = null!;

    /// <summary>
    /// LoadData sets this field directly, for the property would save the value again and might
    /// cancel reminders.
    /// </summary>
    private bool _notificationEnabled;

    /// <summary>The player's switch. Off cancels everything scheduled; on schedules nothing by itself.</summary>
    public bool NotificationEnabled
    {
        get => _notificationEnabled;
        set
        {
            _notificationEnabled = value;
            SaveData(false);
            if (!value) EndAllNotifications();
        }
    }

    protected override bool IsUseAssetLoader => false;

    /// <summary>
    /// The delayer is listed only if one is bound, so the list holds no null for it.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() => _notificationDelayer == null
        ? [_dataManager, _userManager, _localizationManager, _notificationHandler]
        : [_dataManager, _userManager, _localizationManager, _notificationHandler, _notificationDelayer];

    /// <summary>False if nothing was scheduled: too early, or the player wants none.</summary>
    public bool AddNotification(NotificationData data)
    {
        if (!IsReady() || !_notificationEnabled || !_notifications.Initialized) return false;
        // Scheduling only appends, so without this an id added twice would be delivered twice. The
        // cancelling covers both what waits and what is already handed over.
        _notifications.CancelNotification(data.Id);
        // The texts are fixed in the language active now. A Delay of 3600 set at 12:00 UTC falls
        // due at 13:00 UTC.
        _notifications.ScheduleNotification(new DeviceNotification
        {
            Id = data.Id,
            DeliveryTime = Time.UtcNow.AddSeconds(data.Delay),
            Title = GetTranslation(data.TitleText, data.ReplacementList),
            Body = GetTranslation(data.BodyText, data.ReplacementList),
            Group = data.Profile,
            Data = data.UserData,
            SmallIcon = data.SmallIcon,
            LargeIcon = data.LargeIcon,
            BadgeNumber = data.BadgeNumber,
        });
        return true;
    }

    /// <summary>
    /// Cancelling throws until GameNotificationsManager is initialized, and so does switching
    /// NotificationEnabled off, which cancels too.
    /// </summary>
    public void EndNotification(int id) => _notifications.CancelNotification(id);
    public void EndAllNotifications() => _notifications.CancelAllNotifications();

    /// <summary>Forgets what fell due while the game was closed.</summary>
    public void DismissAllNotifications() => _notifications.DismissAllNotifications();

    public string GetTranslation(string key, string[]? replacementList = null) =>
        _localizationManager.GetLocalizedStringInLanguage(_localizationManager.ActiveLanguage, key, replacementList);

    public override void LoadData()
    {
        // Without a settings record the switch keeps its present value, which is off at first.
        if (Settings is { } settings) _notificationEnabled = settings.NotificationEnabled != 0;
    }

    public override void SaveData(bool isImmediate)
    {
        // With no record to write to, the switch changes only in memory.
        if (Settings is not { } settings) return;
        settings.NotificationEnabled = _notificationEnabled ? 1 : 0;
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_SETTINGS, settings, isImmediate);
    }

    protected override IEnumerator InitializeManager()
    {
        if (_notificationChannels.Length == 0)
            throw new InvalidOperationException("Notification channels must be injected before initialization.");

        // Must precede the check of the switch further down, or a player who wants reminders would
        // lose those planned.
        LoadData();
        // This moves what is overdue into the delivered ids, which the loop below asks for.
        yield return _notifications.Initialize([.. _notificationChannels.Select(Translate)]);
        App.Log(LogKind.Info, $"Notifications Initialize: {_notifications.Initialized}");
        if (!_notifications.Initialized)
        {
            SetState(ServiceState.Disabled);
            yield break;
        }

        _notifications.LocalNotificationDelivered += notification => _signalBus.Fire(new NotificationReceivedSignal(notification.Id));
        if (_notifications.GetLastNotification() is { } opener) OnNotificationClicked(opener);
        // Asked once and kept, because the call also stores the present player: a second call
        // would find no difference.
        var isOther = IsOtherPlayer();
        // If 1001 fell due while the game was closed, the same player gets one signal for it,
        // another player none.
        foreach (var id in _notificationHandler.GetNotificationIdList())
            if (!isOther && _notifications.IsDelivered(id)) _signalBus.Fire(new NotificationReceivedSignal(id));
        // Only after the loop, which needs the delivered ids; left in place, they would be
        // signalled again at the next start.
        DismissAllNotifications();
        if (isOther || !_notificationEnabled) EndAllNotifications();

        // Who leaves looks away, too, and may have changed the language since something was planned.
        _quitHelper.TriggerBeforeQuitActions += () => _signalBus.Fire<NotificationQueueStartSignal>();
        SetManagerReady();
    }

    /// <summary>
    /// Several players may share this computer, and one may delete their account and begin anew. Nobody is called for what waits in
    /// another's game.
    /// </summary>
    private bool IsOtherPlayer()
    {
        var player = KnownPlayers.MarkOf(_userManager.GetWispUniqueIdentifier());
        var last = Preferences.GetText(PlayerKey);
        Preferences.Set(PlayerKey, player);
        return last != player;
    }

    private WispSettingsData? Settings => _dataManager.GetData<WispSettingsData>(WispDataConstants.WISPDATA_KEYWORD_SETTINGS);

    /// <summary>
    /// Works on a copy, so the shared array in NotificationConstants keeps its keys.
    /// </summary>
    private GameNotificationChannel Translate(GameNotificationChannel channel) =>
        channel with { Name = GetTranslation(channel.Name), Description = GetTranslation(channel.Description) };

    /// <summary>
    /// Listeners hear that it was received before they hear of the click. The title and body passed
    /// on are finished texts here, not keys.
    /// </summary>
    private void OnNotificationClicked(DeviceNotification notification)
    {
        _signalBus.Fire(new NotificationReceivedSignal(notification.Id));
        _signalBus.Fire(new NotificationClickedSignal(new NotificationData
        {
            Id = notification.Id,
            TitleText = notification.Title,
            BodyText = notification.Body,
            Profile = notification.Group,
            BadgeNumber = notification.BadgeNumber,
            UserData = notification.Data,
        }));
    }
}
