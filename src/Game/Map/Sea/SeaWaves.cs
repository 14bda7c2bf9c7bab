namespace BrindleCove.Game.Map.Sea;

/// <summary>The waves round an island, as the content build finds them along its painted coasts.</summary>
/// <param name="Surf">They run onto the land.</param>
/// <param name="Swell">Out at sea, they only glitter.</param>
public sealed record SeaWaves(IReadOnlyList<SeaWave> Surf, IReadOnlyList<SeaWave> Swell)
{
    public const string Name = "Sea";
}

/// <param name="X">In cells.</param>
/// <param name="Y">In cells.</param>
/// <param name="Angle">How far its way towards the land is turned on the screen, in radians to the left from upwards.</param>
public readonly record struct SeaWave(float X, float Y, float Angle);
