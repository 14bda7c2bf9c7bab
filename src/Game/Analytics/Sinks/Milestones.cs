/*
 * Translates an action of the game's log into the event names that outside services know, which
 * may be none, one or two. Of picks them by action id, and for level-ups and expeditions by item
 * id as well. AnalyticsEvents and AppsFlyerLogger both call it, so a changed name reaches both
 * services.
 */
using System.Globalization;
using Extra = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace BrindleCove.Game.Analytics.Sinks;

/// <summary>The actions that services outside the game know by name.</summary>
internal static class Milestones
{
    private const string EventFirstPayment = "first_payment";
    private const string EventFacebookConnectFirstTime = "facebook_connect_firsttime";
    private const string EventPlayerFast = "player_fast";
    private const string EventCargoShipQuestComplete = "cargoship_complete";
    private const string EventExpeditionComplete = "expedition_complete";
    private const string GameRetention0024Hr = "game_retention_0_24hr";
    private const string GameRetention1236Hr = "game_retention_12_36hr";
    private const string GameRetention2448Hr = "game_retention_24_48hr";

    /// <summary>Exactly this level: the service compares players who have come equally far.</summary>
    private const int LevelOfFastPlayers = 8;
    private const int OneDayDuration = 24 * 60 * 60; // seconds

    /// <summary>
    /// Other levels have no entry and give no milestone.
    /// </summary>
    private static readonly Dictionary<int, string> LevelEvents = new() { [5] = "level_up_5", [7] = "level_up_7" };

    /// <summary>By the number of the island: home is the first.</summary>
    private static readonly Dictionary<int, string> ExpeditionEvents = new()
    {
        [2] = "expedition_1_complete",
        [3] = "expedition_2_complete",
        [4] = "expedition_3_complete",
        [5] = "expedition_4_complete",
    };

    /// <summary>
    /// The expedition case with a table entry stands before the general one: item 3 gives
    /// expedition_2_complete and expedition_complete, while item 6 gives just the latter. A
    /// level-up without an entry falls through to the empty result.
    /// </summary>
    public static IEnumerable<string> Of(int actionId, int itemId, Extra? extra) => actionId switch
    {
        VelLogConstants.PAYMENT_BUY_FIRSTTIME => [EventFirstPayment],
        // The fast ones are compared with others who link their game: the service counts them among those only.
        LogConstants.FACEBOOK_CONNECT_FIRSTTIME =>
            IsFast(extra) ? [EventFacebookConnectFirstTime, EventPlayerFast] : [EventFacebookConnectFirstTime],
        LogConstants.LEVEL_UP when LevelEvents.TryGetValue(itemId, out var level) => [level],
        LogConstants.CARGO_QUEST_SUCCESS => [EventCargoShipQuestComplete],
        LogConstants.EXPEDITION_COMPLETE when ExpeditionEvents.TryGetValue(itemId, out var island) => [island, EventExpeditionComplete],
        LogConstants.EXPEDITION_COMPLETE => [EventExpeditionComplete],
        LogConstants.GAME_RETENTION_0_24_HR => [GameRetention0024Hr],
        LogConstants.GAME_RETENTION_12_36_HR => [GameRetention1236Hr],
        LogConstants.GAME_RETENTION_24_48_HR => [GameRetention2448Hr],
        _ => [],
    };

    /// <summary>
    /// Reads the level by way of text, so a number and a numeric string both work. A missing extra
    /// or level fails to parse and counts as not fast. Level 8 at an age of 86,399 s is fast; level
    /// 9, or an age of 86,400 s, is not.
    /// </summary>
    private static bool IsFast(Extra? extra) =>
        int.TryParse(
            Convert.ToString(extra?.GetValueOrDefault("level"), CultureInfo.InvariantCulture), CultureInfo.InvariantCulture, out var level)
        && level == LevelOfFastPlayers && Installation.Age < OneDayDuration;
}
