namespace BrindleCove.Game.Map.Ambience;

/// <summary>What shakes a map once.</summary>
public enum NaturalMomentaryElementType
{
    None = 0,
    Earthquake = 1,
}
