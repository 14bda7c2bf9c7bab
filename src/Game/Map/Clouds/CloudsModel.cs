using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Clouds;

/// <summary>How the fog of one map lies: every cell is clear, on the fog's edge or deep inside it.</summary>
public sealed class CloudsModel(UnifiedMapDataModel map)
{
    public CellSet clearPositions { get; } = new(map.MapDefinitionsRawData.MapRect);

    /// <summary>Under fog, but beside a clear cell.</summary>
    public CellSet boundaryPositions { get; } = new(map.MapDefinitionsRawData.MapRect);

    /// <summary>Kept under fog by the designers until something else is cleared.</summary>
    public CellSet forceHidePositions { get; } = new(map.MapDefinitionsRawData.MapRect);

    internal RevealAreas RevealAreas { get; } = new(map);

    public bool IsClearPosition(Vector2I cell) => clearPositions.Contains(cell);
    public bool IsBoundaryPosition(Vector2I cell) => boundaryPositions.Contains(cell);
    public bool IsInnerPosition(Vector2I cell) => !IsBoundaryPosition(cell) && !IsClearPosition(cell);

    /// <summary>Deep inside, or kept under fog.</summary>
    public bool IsHidden(Vector2I cell) => forceHidePositions.Contains(cell) || IsInnerPosition(cell);

    /// <summary>Something stands there out of the fog, or stood before it was cleared: there no cloud comes back.</summary>
    public bool ShowsItem(RectI area) => clearPositions.Overlaps(area, ItemPositions);

    private CellSet ItemPositions => field ??= FindItemPositions();

    private CellSet FindItemPositions()
    {
        var cells = new CellSet(map.MapDefinitionsRawData.MapRect);
        foreach (var item in map.MapDefinitionsRawData.MapItemDefinitions) cells.Add(item.Rect);
        return cells;
    }
}
