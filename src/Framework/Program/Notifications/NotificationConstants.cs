/*
 * Names the ids and channels of the reminders. The class is more than a list of names:
 * NotificationHandler reads the ids from it by reflection, and the installer injects its channel
 * array into NotificationManager, which translates the texts.
 */
namespace BrindleCove.Framework.Program.Notifications;

/// <summary>The kinds of reminders: one id each, and the channels they are posted to.</summary>
public static class NotificationConstants
{
    /// <summary>
    /// NotificationHandler collects each public int constant of this class as an id, so a new id
    /// needs no other registration, and an int constant with another meaning must not stand here.
    /// Ids must differ, since scheduling one cancels what is planned under the same number.
    /// </summary>
    public const int NOTIFICATION_ID_CHEAT = 1000;
    public const int NOTIFICATION_ID_ENERGY_FULL = 1001;
    public const int NOTIFICATION_ID_COMEBACK = 1002;
    public const int NOTIFICATION_ID_ZENDESK_MESSAGE = 1003;
    public const int NOTIFICATION_ID_DAY_1_REMINDER = 1004;
    public const int NOTIFICATION_ID_DAY_2_REMINDER = 1005;
    public const int NOTIFICATION_ID_DAY_3_REMINDER = 1006;
    public const int NOTIFICATION_ID_DAY_4_REMINDER = 1007;
    public const int NOTIFICATION_ID_DAY_5_REMINDER = 1008;
    public const int NOTIFICATION_ID_EVENT_START = 1009;
    public const int NOTIFICATION_ID_EVENT_END = 1010;
    public const int NOTIFICATION_ID_GOLD_PASS_START = 1011;
    public const int NOTIFICATION_ID_GOLD_PASS_END = 1012;
    public const int NOTIFICATION_ID_FARM_COMPLETED = 1013;
    public const int NOTIFICATION_ID_PRODUCTION_COMPLETED = 1014;
    public const int NOTIFICATION_ID_NEXT_TOURNAMENT = 1015;
    public const int NOTIFICATION_ID_TOURNAMENT_FINISHING = 1016;
    public const int NOTIFICATION_ID_FISH_FURNACE = 1017;
    public const int NOTIFICATION_ID_NUT_FURNACE = 1018;
    public const int NOTIFICATION_ID_HOUR_4_REMINDER = 1019;

    /// <summary>The later of two comeback reminders. Under the id of the first it would cancel that one.</summary>
    public const int NOTIFICATION_ID_COMEBACK_SECOND = 1020;

    /// <summary>
    /// A profile is the channel's id and also the ending of its two text keys, so whoever renames
    /// one must rename the texts as well. Being strings, these are passed over when the ids are
    /// collected.
    /// </summary>
    public const string NOTIFICATION_PROFILE_DEFAULT = "default";
    public const string NOTIFICATION_PROFILE_SUPPORT = "support";
    public const string NOTIFICATION_PROFILE_ENERGY = "energy";
    public const string NOTIFICATION_PROFILE_OFFER_AND_REWARD = "offer_rewards";
    public const string NOTIFICATION_PROFILE_DAILY_REMINDER = "daily_reminder";
    public const string NOTIFICATION_PROFILE_HOURLY_REMINDER = "hourly_reminder";
    public const string NOTIFICATION_PROFILE_MAP_EVENT = "map_event";
    public const string NOTIFICATION_PROFILE_GOLD_PASS = "gold_pass";
    public const string NOTIFICATION_PROFILE_PRODUCTION = "production";
    public const string NOTIFICATION_PROFILE_FURNACE = "furnace";
    public const string NOTIFICATION_PROFILE_EVENTS_AND_UPDATES = "events_updates";

    /// <summary>
    /// Holds text keys, not texts. A new profile must be added here to be registered at the start;
    /// an empty array would make NotificationManager throw.
    /// </summary>
    public static readonly GameNotificationChannel[] NotificationChannels =
    [
        CreateChannelData(NOTIFICATION_PROFILE_DEFAULT),
        CreateChannelData(NOTIFICATION_PROFILE_SUPPORT),
        CreateChannelData(NOTIFICATION_PROFILE_ENERGY),
        CreateChannelData(NOTIFICATION_PROFILE_OFFER_AND_REWARD),
        CreateChannelData(NOTIFICATION_PROFILE_DAILY_REMINDER),
        CreateChannelData(NOTIFICATION_PROFILE_HOURLY_REMINDER),
        CreateChannelData(NOTIFICATION_PROFILE_MAP_EVENT),
        CreateChannelData(NOTIFICATION_PROFILE_GOLD_PASS),
        CreateChannelData(NOTIFICATION_PROFILE_PRODUCTION),
        CreateChannelData(NOTIFICATION_PROFILE_FURNACE),
        CreateChannelData(NOTIFICATION_PROFILE_EVENTS_AND_UPDATES),
    ];

    /// <summary>
    /// For "energy" the name key is notifChannelName_energy and the description key
    /// notifChannelDesc_energy.
    /// </summary>
    public static GameNotificationChannel CreateChannelData(string profile) =>
        new(profile, "notifChannelName_" + profile, "notifChannelDesc_" + profile);
}
