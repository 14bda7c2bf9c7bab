namespace BrindleCove.Game.Map.Ambience;

/// <summary>The weather that stays on a map.</summary>
public enum NaturalStationaryElementType
{
    None = 0,
    Rainy = 1,
    Snowy = 2,
}
