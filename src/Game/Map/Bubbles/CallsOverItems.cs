using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Bubbles;

/// <summary>
/// What calls for a click over the map: goods that wait over a building, and the arrow of a lesson. Remarks keep off both, and an arrow
/// that points at a building hangs above its goods.
/// </summary>
public sealed class CallsOverItems
{
    private readonly List<Func<MapItem, float>> _heights = [];
    private readonly List<Func<Rect, bool>> _places = [];

    /// <summary>While it holds a key, nobody sees or answers the goods, nor any price or bubble over an item. The arrow stays.</summary>
    public StringLockBin HideLockBin { get; } = new();

    /// <param name="heightOver">How high its calls reach over an item; 0 without any.</param>
    /// <param name="isAnyIn">Whether one of them hangs in a part of the canvas, counted from its middle.</param>
    public void Add(Func<MapItem, float> heightOver, Func<Rect, bool> isAnyIn)
    {
        _heights.Add(heightOver);
        _places.Add(isAnyIn);
    }

    public bool IsAnyIn(Rect area)
    {
        foreach (var isAnyIn in _places)
        {
            if (isAnyIn(area)) return true;
        }

        return false;
    }

    public float HeightOver(MapItem? item)
    {
        var height = 0f;
        if (item == null) return height;
        foreach (var heightOver in _heights) height = MathF.Max(height, heightOver(item));
        return height;
    }
}
