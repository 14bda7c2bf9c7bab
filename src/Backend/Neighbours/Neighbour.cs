namespace BrindleCove.Backend.Neighbours;

/// <summary>How somebody talks.</summary>
internal enum Voice
{
    Warm,
    Dry,
    Keen,
    Grumbling,
    Poetic,
    Tinkering,
    Sleepy,
    Cooking,
}

/// <summary>Somebody made up, who lives in the backend.</summary>
/// <param name="Number">Below those of all players.</param>
/// <param name="Name">As their people know them; other languages have their own. Empty for most, whom <see cref="Lines"/> names.</param>
/// <param name="FirstLevel">On the day the store was made.</param>
/// <param name="IsKnown">They have a name and a line of their own, and talk before others do.</param>
internal sealed record Neighbour(int Number, string Name, int Avatar, Voice Voice, WakingHours Hours, int FirstLevel, bool IsKnown);

/// <summary>By the clock on the player's wall.</summary>
internal readonly record struct WakingHours(int From, int To)
{
    public bool Hold(int hour) => From < To ? hour >= From && hour < To : hour >= From || hour < To;
}
