namespace BrindleCove.Game.Buildings.Timed;

/// <summary>How kinds of buildings that take their time differ in it.</summary>
public sealed record TimedKind
{
    /// <summary>The timers of a map belong to the group of this name and the map's index. Saves know it.</summary>
    public required string TimerGroup { get; init; }

    /// <summary>Begins the settings of its price in gems; see <see cref="GemSkipPrice"/>.</summary>
    public required string PriceKey { get; init; }

    /// <summary>The remote value that makes all of them slower or faster; "" if none does.</summary>
    public required string TimeMultiplierKey { get; init; }

    /// <summary>Begins the settings that tell what experience their work gives.</summary>
    public string ExperienceKey { get; init; } = "farm.experience";
    public float ExperienceDivider { get; init; } = 25;

    /// <summary>Full seconds already before the player's advantages shorten them.</summary>
    public bool RoundsTwice { get; init; }
}
