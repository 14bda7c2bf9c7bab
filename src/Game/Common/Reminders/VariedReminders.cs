/*
 * Builds reminders whose text is drawn from several variants. Each constructor first passes id,
 * profile and delay to Reminder, then makes a table of title and message keys with Variants and
 * lets ChooseText pick one pair. The draw happens once, during construction, so an object keeps
 * its text and only a new one can differ.
 */
using static BrindleCove.Framework.Program.Notifications.NotificationConstants;

namespace BrindleCove.Game.Common.Reminders;

/// <summary>The fish bite again.</summary>
public sealed class NotificationFishFurnaceReady : Reminder
{
    /// <summary>
    /// The 3 must match the number of texts: the keys run from title1 with message1 to title3 with
    /// message3.
    /// </summary>
    public NotificationFishFurnaceReady(int delay) : base(NOTIFICATION_ID_FISH_FURNACE, NOTIFICATION_PROFILE_FURNACE, delay) =>
        ChooseText(Variants("localnotification.ingame.furnace", 3));
}

public sealed class NotificationNutFurnaceReady : Reminder
{
    public NotificationNutFurnaceReady(int delay) : base(NOTIFICATION_ID_NUT_FURNACE, NOTIFICATION_PROFILE_FURNACE, delay) =>
        ChooseText(Variants("localnotification.ingame.nut.furnace", 3));
}

/// <summary>For players who have been away for some days.</summary>
public abstract class DayReminder : Reminder
{
    /// <summary>
    /// The day only selects the texts: 2 gives "localnotification.periodic.day2.title1" to
    /// "title3". It doesn't set the delay, so the caller must keep the two in step.
    /// </summary>
    protected DayReminder(int id, int day, int delay) : base(id, NOTIFICATION_PROFILE_DAILY_REMINDER, delay) =>
        ChooseText(Variants($"localnotification.periodic.day{day}", 3));
}

public sealed class NotificationDataDay1Reminder(int delay) : DayReminder(NOTIFICATION_ID_DAY_1_REMINDER, 1, delay);

public sealed class NotificationDataDay2Reminder(int delay) : DayReminder(NOTIFICATION_ID_DAY_2_REMINDER, 2, delay);

public sealed class NotificationDataDay3Reminder(int delay) : DayReminder(NOTIFICATION_ID_DAY_3_REMINDER, 3, delay);

public sealed class NotificationDataDay4Reminder(int delay) : DayReminder(NOTIFICATION_ID_DAY_4_REMINDER, 4, delay);

public sealed class NotificationDataDay5Reminder(int delay) : DayReminder(NOTIFICATION_ID_DAY_5_REMINDER, 5, delay);

/// <summary>May speak of what the player left undone.</summary>
public sealed class NotificationDataHour4Reminder : Reminder
{
    private const string Key = "localnotification.periodic.hour4";

    /// <summary>
    /// These three tables are built once and shared by all instances.
    /// </summary>
    private static readonly Dictionary<string, string> _titleMessageDict = Variants(Key, 5);
    private static readonly Dictionary<string, string> _questMessageDict = Variants(Key + ".quest", 3);
    private static readonly Dictionary<string, string> _expeditionMessageDict = Variants(Key + ".expedition", 2);

    public NotificationDataHour4Reminder(int delay, string? questName, string? expeditionName)
        : base(NOTIFICATION_ID_HOUR_4_REMINDER, NOTIFICATION_PROFILE_HOURLY_REMINDER, delay)
    {
        // A missing name becomes an empty text, so that the list keeps its pairs of name and
        // value.
        ReplacementList = ["questName", questName ?? "", "currentExpeditionName", expeditionName ?? ""];
        // Texts about a quest or an expedition join the draw only if its name isn't null: 5
        // without names, 8 with a quest, 10 with both. An empty name still counts as one.
        ChooseText(
            _titleMessageDict.Merge(questName == null ? null : _questMessageDict, expeditionName == null ? null : _expeditionMessageDict));
    }
}
