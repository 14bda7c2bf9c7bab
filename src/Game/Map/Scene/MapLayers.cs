namespace BrindleCove.Game.Map.Scene;

/// <summary>What is drawn over what on a map.</summary>
public static class MapLayers
{
    public const string Ground = "Ground";

    /// <summary>All shadows lie below all things.</summary>
    public const string Shadow = "Shadow";

    /// <summary>Items and characters.</summary>
    public const string MapItem = "MapItem";

    /// <summary>The fog, and above it the shapes that show through.</summary>
    public const string Cloud = "Cloud";
    public const string MapUI = "MapUI";

    /// <summary>Once for each run of the engine, before a map is built.</summary>
    public static void Define() => SortingLayers.Define(Ground, Shadow, MapItem, Cloud, MapUI);
}
