namespace BrindleCove.Engine.Graphics;

/// <summary>The named layers of the world, drawn one over the other.</summary>
public static class SortingLayers
{
    /// <summary>Where renderers are that name no layer; behind all others until the game says otherwise.</summary>
    public const string Default = "Default";

    public static void Define(params string[] backToFront) { }
}
