using System.Globalization;
using Extra = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace BrindleCove.Game.Analytics.Sinks;

/// <summary>The actions that services outside the game know by name.</summary>
internal static class Milestones
{
    /// <summary>Exactly this level: the service compares players who have come equally far.</summary>
    private const int LevelOfFastPlayers = 8;
    private const int SecondsPerDay = 24 * 60 * 60;

    public static IEnumerable<string> Of(int actionId, int itemId, Extra? extra) => actionId switch
    {
        VelLogConstants.PAYMENT_BUY_FIRSTTIME => ["first_payment"],
        // "player_fast" compares those who link their game: the service counts it among them only.
        LogConstants.FACEBOOK_CONNECT_FIRSTTIME =>
            IsFast(extra) ? ["facebook_connect_firsttime", "player_fast"] : ["facebook_connect_firsttime"],
        LogConstants.LEVEL_UP when itemId is 5 or 7 => [Numbered("level_up_", itemId)],
        LogConstants.CARGO_QUEST_SUCCESS => ["cargoship_complete"],
        LogConstants.EXPEDITION_COMPLETE when itemId is >= 2 and <= 5 =>
            [Numbered("expedition_", itemId - 1) + "_complete", "expedition_complete"],
        LogConstants.EXPEDITION_COMPLETE => ["expedition_complete"],
        LogConstants.GAME_RETENTION_0_24_HR => ["game_retention_0_24hr"],
        LogConstants.GAME_RETENTION_12_36_HR => ["game_retention_12_36hr"],
        LogConstants.GAME_RETENTION_24_48_HR => ["game_retention_24_48hr"],
        _ => [],
    };

    private static string Numbered(string name, int number) => name + number.ToString(CultureInfo.InvariantCulture);

    private static bool IsFast(Extra? extra) =>
        int.TryParse(
            Convert.ToString(extra?.GetValueOrDefault("level"), CultureInfo.InvariantCulture), CultureInfo.InvariantCulture, out var level)
        && level == LevelOfFastPlayers && Installation.Age < SecondsPerDay;
}
