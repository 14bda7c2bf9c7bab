/*
 * Plans a notification from a preset whose delay, title and text can be edited first. Prepare
 * lists the presets and selects the first; Select copies a preset into the fields, and ApplyCheat
 * writes the fields back into that preset and hands it to NotificationManager. Select has to run
 * before ApplyCheat, which needs both the preset and the three arguments.
 */
using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Reminders;

namespace BrindleCove.Tools.Cheats.Entries.Company;

/// <summary>What the game says while it is closed.</summary>
public sealed class CheatNotification : BaseCheat
{
    private const string Presets = "presets";
    private const string Delay = "delay";
    private const string Title = "title";
    private const string Body = "body";
    private const int Seconds = 5;

    [Inject] private readonly NotificationManager _notificationManager = null!;
    [Inject] private readonly NativeNotificationStatus _nativeNotificationStatus = null!;
    [Inject] private readonly TooltipComponent _tooltipComponent = null!;

    private OrderedDictionary<string, NotificationData>? _presets;
    /// <summary>
    /// One of the objects in AllPresets, not a copy: a delay applied as 30 is still 30, not 5, when
    /// the preset is selected again.
    /// </summary>
    private NotificationData? _selectedPreset;

    public override string Icon => "bell";

    /// <summary>Made once, or each would draw lots for its text anew.</summary>
    private OrderedDictionary<string, NotificationData> AllPresets => _presets ??= new()
    {
        ["Custom"] = new NotificationDataCheat("default", "Notification Title", "Notification Test", Seconds),
        ["LifeFull"] = new NotificationDataEnergyFull(Seconds),
        ["Comeback"] = new NotificationDataComeback(Seconds),
        ["Hour4"] = new NotificationDataHour4Reminder(Seconds, "dummyQuest", "dummyExpedition"),
        ["Day1"] = new NotificationDataDay1Reminder(Seconds),
        ["Day2"] = new NotificationDataDay2Reminder(Seconds),
        ["Day3"] = new NotificationDataDay3Reminder(Seconds),
        ["Day4"] = new NotificationDataDay4Reminder(Seconds),
        ["Day5"] = new NotificationDataDay5Reminder(Seconds),
        ["EventStart"] = new NotificationDataEventStart(Seconds, "TestEvent"),
        ["GoldPassStart"] = new NotificationDataGoldPassStart(Seconds),
    };

    public override void Prepare()
    {
        this.SetDropdownArgument(Presets, [.. AllPresets.Keys], 0, Select);
        this.SetButtonArgument("End all notifications", _notificationManager.EndAllNotifications);
        this.SetButtonArgument("Check Permission", () =>
            _nativeNotificationStatus.CheckSystemStatus(isAllowed => _tooltipComponent.AnimateShow(isAllowed.ToString(), 1)));
        this.SetButtonArgument("Open Settings", NativeSettingsHelper.RedirectToSettings);
        // SetDropdownArgument doesn't call its listener, so the fields are filled here. Index 0
        // matches the default of the dropdown, "Custom".
        Select(AllPresets.GetAt(0).Key);
    }

    /// <exception cref="ArgumentException">A text is missing, or the delay isn't above 0.</exception>
    public override void ApplyCheat()
    {
        // Leaves without a word, before the fields are checked.
        if (!_notificationManager.IsReady() || _selectedPreset == null) return;
        // No number, 0 and below fail the first pattern, and empty texts the others. The preset is
        // written only after all three pass, so wrong input leaves it as it was.
        if (this.GetIntArgument(Delay) is not (> 0 and var delay) || this.GetStringArgument(Title) is not { Length: > 0 } title
            || this.GetStringArgument(Body) is not { Length: > 0 } body)
            throw new ArgumentException("Parameters are not correct");
        (_selectedPreset.Delay, _selectedPreset.TitleText, _selectedPreset.BodyText) = (delay, title, body);
        // The game's own reminder is planned as soon as one looks away, and would take its place
        _selectedPreset.Id = NotificationConstants.NOTIFICATION_ID_CHEAT;
        if (!_notificationManager.AddNotification(_selectedPreset))
            _tooltipComponent.AnimateShow("Notifications are switched off in the settings", 1);
    }

    private void Select(string preset)
    {
        _selectedPreset = AllPresets[preset];
        this.SetIntArgument(Delay, _selectedPreset.Delay);
        this.SetStringArgument(Title, _selectedPreset.TitleText);
        this.SetStringArgument(Body, _selectedPreset.BodyText);
        // The setters only change the arguments; this makes the open widgets show them.
        this.RefreshView();
    }
}
