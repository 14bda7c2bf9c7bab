using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Bubbles;

/// <summary>Goods that wait over a building. An arrow that points there hangs above them.</summary>
public sealed class CallsOverItems
{
    private readonly List<Func<MapItem, float>> _heights = [];

    /// <param name="heightOver">How high its calls reach over an item; 0 without any.</param>
    public void Add(Func<MapItem, float> heightOver) => _heights.Add(heightOver);

    public float HeightOver(MapItem? item)
    {
        var height = 0f;
        if (item == null) return height;
        foreach (var heightOver in _heights) height = MathF.Max(height, heightOver(item));
        return height;
    }
}
