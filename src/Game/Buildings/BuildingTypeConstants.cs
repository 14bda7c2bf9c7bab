namespace BrindleCove.Game.Buildings;

/// <summary>Subtypes that code names.</summary>
public static class BuildingTypeConstants
{
    public const string MINE = "Mine";

    /// <summary>Mended or not, it can always be visited: there the player's energy grows.</summary>
    public const string LIGHTHOUSE = "Lighthouse";
}
