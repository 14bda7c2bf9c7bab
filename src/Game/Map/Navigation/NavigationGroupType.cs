namespace BrindleCove.Game.Map.Navigation;

/// <summary>The areas of a map that a flood fill from its grid pivot reaches, each by its own rule. Values order the calculation.</summary>
[Flags]
public enum NavigationGroupType
{
    None = 0,

    /// <summary>Where characters can walk now.</summary>
    Reachable = 1,

    /// <summary>What clearing basic items would open, but for those that ask for goods.</summary>
    EnergyAccessible = 2,

    /// <summary>What clearing basic items would open.</summary>
    BasicItemAccessible = 4,

    /// <summary>What can be opened at all, at this point of the story and on this level. So it is for the two above.</summary>
    Accessible = 8,

    All = Reachable | EnergyAccessible | BasicItemAccessible | Accessible,
}
