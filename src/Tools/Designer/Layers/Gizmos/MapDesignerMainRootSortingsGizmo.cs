using System.Globalization;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;

namespace BrindleCove.Tools.Designer.Layers.Gizmos;

/// <summary>In which order things are drawn, as the sorter of the game finds it anew.</summary>
internal sealed class MapDesignerMainRootSortingsGizmo(ProcessedMap map)
{
    private static readonly Color TextColor = new(0, 0, 1, 1);

    private readonly List<MapItem> _items = [.. map.MapItemsController.GetAllMapItems()];

    /// <summary>By the first cell of each thing.</summary>
    public Dictionary<Vector2I, int> Sortings { get; } = [];

    public IEnumerable<GizmoToDraw> Of()
    {
        Generate();
        return _items.Select(item => new GizmoToDraw(item.Definition.Rect, TextColor,
            (Sortings[item.Definition.Rect.Position] - short.MinValue).ToString(CultureInfo.InvariantCulture)));
    }

    private void Generate()
    {
        Sortings.Clear();
        new IsometricSorter().CalculateSorting(_items, null, Sortings, null, short.MinValue);
    }
}
