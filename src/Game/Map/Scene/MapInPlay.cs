namespace BrindleCove.Game.Map.Scene;

/// <summary>
/// The map on which the player is. <see cref="MapLoadManager"/> lays it here, and those that it needs itself find it here.
/// </summary>
public sealed class MapInPlay
{
    public ProcessedMap? Map { get; set; }
    public string? Index => Map?.MapDefinitions.Index;
}
