namespace BrindleCove.Game.Map.Scene;

/// <summary>
/// The map on which the player is. <see cref="MapLoadManager"/> lays it here, and those that it needs itself find it here.
/// </summary>
public sealed class MapInPlay
{
    public ProcessedMap? Map { get; set; }
    public string? Index => Map?.MapDefinitions.Index;

    /// <summary>For whoever is only asked while there is one.</summary>
    /// <exception cref="InvalidOperationException">No map is active.</exception>
    public ProcessedMap Active => Map ?? throw new InvalidOperationException("No map is active");
}
