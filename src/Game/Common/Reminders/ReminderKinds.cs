/*
 * Pairs each kind of reminder with its notification id, its profile and the keys of its text,
 * while the caller gives only the delay and any names to fill in. Most kinds hand a key to the
 * longer Reminder constructor, which adds ".title" and ".message" to it. The two event kinds let
 * that constructor finish and then set ReplacementList. Creating one of these objects only fills
 * in its data; posting it is left to the caller.
 */
using static BrindleCove.Framework.Program.Notifications.NotificationConstants;

namespace BrindleCove.Game.Common.Reminders;

public sealed class NotificationDataCheat : Reminder
{
    /// <summary>
    /// Goes through the base constructor without a key, so title and body are kept just as given,
    /// with no ending added.
    /// </summary>
    public NotificationDataCheat(string profile, string title, string body, int delay) : base(NOTIFICATION_ID_CHEAT, profile, delay) =>
        (TitleText, BodyText) = (title, body);
}

/// <summary>
/// The key becomes "localnotification.ingame.energyfull.title" and
/// "localnotification.ingame.energyfull.message", so both entries must exist under these names.
/// </summary>
public sealed class NotificationDataEnergyFull(int delay)
    : Reminder(NOTIFICATION_ID_ENERGY_FULL, NOTIFICATION_PROFILE_ENERGY, delay, "localnotification.ingame.energyfull");

/// <summary>For players who have been away for long. The second one waits beside the first.</summary>
public sealed class NotificationDataComeback(int delay, bool isSecond = false) : Reminder(
    isSecond ? NOTIFICATION_ID_COMEBACK_SECOND : NOTIFICATION_ID_COMEBACK, NOTIFICATION_PROFILE_OFFER_AND_REWARD, delay,
    "localnotification.periodic.comeback");

public sealed class NotificationDataZendeskMessage(int delay)
    : Reminder(NOTIFICATION_ID_ZENDESK_MESSAGE, NOTIFICATION_PROFILE_SUPPORT, delay, "localnotification.ingame.zendesk");

public sealed class NotificationDataEventStart : Reminder
{
    /// <summary>
    /// ReplacementList is flat: a name, then the value that belongs to it. Keep the two together
    /// and in this order.
    /// </summary>
    public NotificationDataEventStart(int delay, string eventName)
        : base(NOTIFICATION_ID_EVENT_START, NOTIFICATION_PROFILE_MAP_EVENT, delay, "localnotification.ingame.eventstart") =>
        ReplacementList = ["eventName", eventName];
}

public sealed class NotificationDataEventEnd : Reminder
{
    /// <summary>
    /// Shares its profile with the start of an event, but has its own id and texts.
    /// </summary>
    public NotificationDataEventEnd(int delay, string eventName)
        : base(NOTIFICATION_ID_EVENT_END, NOTIFICATION_PROFILE_MAP_EVENT, delay, "localnotification.ingame.eventend") =>
        ReplacementList = ["eventName", eventName];
}

public sealed class NotificationDataGoldPassStart(int delay)
    : Reminder(NOTIFICATION_ID_GOLD_PASS_START, NOTIFICATION_PROFILE_GOLD_PASS, delay, "localnotification.ingame.goldpassstart");

public sealed class NotificationDataGoldPassEnd(int delay)
    : Reminder(NOTIFICATION_ID_GOLD_PASS_END, NOTIFICATION_PROFILE_GOLD_PASS, delay, "localnotification.ingame.goldpassend");

public sealed class NotificationDataFarmCompleted(int delay)
    : Reminder(NOTIFICATION_ID_FARM_COMPLETED, NOTIFICATION_PROFILE_PRODUCTION, delay, "localnotification.ingame.farmcompleted");

/// <summary>
/// Has the same profile as the farm reminder, and is told apart by its id.
/// </summary>
public sealed class NotificationDataProductionCompleted(int delay)
    : Reminder(NOTIFICATION_ID_PRODUCTION_COMPLETED, NOTIFICATION_PROFILE_PRODUCTION, delay,
        "localnotification.ingame.productioncompleted");

public sealed class NotificationDataNextTournament(int delay)
    : Reminder(NOTIFICATION_ID_NEXT_TOURNAMENT, NOTIFICATION_PROFILE_EVENTS_AND_UPDATES, delay, "localnotification.ingame.nexttournament");

public sealed class NotificationDataTournamentFinishing(int delay) : Reminder(
    NOTIFICATION_ID_TOURNAMENT_FINISHING, NOTIFICATION_PROFILE_EVENTS_AND_UPDATES, delay, "localnotification.ingame.tournamentfinishing");
