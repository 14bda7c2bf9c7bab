using BrindleCove.Engine.Graphics.Painting;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Graphics;

/// <summary>The named layers of the world, drawn one over the other.</summary>
public static class SortingLayers
{
    /// <summary>Where renderers are that name no layer: behind all others.</summary>
    public const string Default = "Default";

    /// <summary>Adds layers in front of those that are known already.</summary>
    public static void Define(params string[] backToFront)
    {
        foreach (var layer in backToFront)
        {
            if (!Known.Contains(layer)) Known.Add(layer);
        }
    }

    internal static int IndexOf(string layer)
    {
        var index = Known.IndexOf(layer);
        return index >= 0 ? index : throw new ArgumentException($"No sorting layer \"{layer}\"");
    }

    private static List<string> Known => GameLoop.Current.Get<WorldPainter>().Layers;
}
