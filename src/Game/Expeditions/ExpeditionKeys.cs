using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Common.Timers;

namespace BrindleCove.Game.Expeditions;

/// <summary>What timers, locks and settings call the journey.</summary>
internal static class ExpeditionKeys
{
    public const string TIMER_GROUP_BASE_NAME = "ExpeditionTimer-Map";
    public const string ChangeLock = "MainExpeditionManager--ChangeExpedition";
    private const float HoursOfYear = 365 * 24;

    public static string ClosingGroup(string mapIndex) => TIMER_GROUP_BASE_NAME + mapIndex;
    public static TimerIdentifier ClosingTimer(string mapIndex) => new(ClosingGroup(mapIndex), "Closing" + mapIndex);
    public static string MapOf(TimerIdentifier closingTimer) => closingTimer.GroupName[TIMER_GROUP_BASE_NAME.Length..];

    /// <summary>So long a completed map stays open.</summary>
    public static float HoursOpen(ConfigurationManager configuration) =>
        configuration.GetFloatConfiguration("Expedition.MapComplete.RemainingDurationInHours", 24);

    /// <summary>The same in seconds. None from a year on: then it never closes, and nobody has to count that far.</summary>
    public static int? ClosingSeconds(ConfigurationManager configuration) =>
        HoursOpen(configuration) is var hours and < HoursOfYear ? (int)(hours * 60 * 60) : null;

    public static bool IsSpawnFallbackOn(IUserManager user) => user.IsSettingOn("EnableCharacterSpawnFallback");
}
