using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Model;

/// <summary>What the designers of an island have said of its cells. Nothing of it changes while the game runs.</summary>
public sealed class MapRemarks
{
    private readonly Dictionary<MetaType, CellSet> _cellsByType = [];
    private readonly CellSet _none;

    public MapRemarks(RectI mapRect, IReadOnlyList<MetaDefinitionItem> cells)
    {
        _none = new(mapRect);
        ByCell = new(cells.Count);
        foreach (var remarks in cells)
        {
            ByCell.Add(remarks.CellPosition, remarks);
            foreach (var remark in remarks.MetaList)
            {
                if (!_cellsByType.TryGetValue(remark.Type, out var marked)) _cellsByType.Add(remark.Type, marked = new(mapRect));
                marked.AddInside(remarks.CellPosition);
            }
        }

        QuestCells = new(mapRect);
        QuestCells.AddInside(CellsWith(MetaType.QuestRequirement));
        QuestCells.AddInside(CellsWith(MetaType.QuestVisibility));
        QuestCells.AddInside(CellsWith(MetaType.QuestHide));
    }

    public Dictionary<Vector2I, MetaDefinitionItem> ByCell { get; }

    /// <summary>Only what stands here can be held back by a quest.</summary>
    public CellSet QuestCells { get; }

    /// <summary>All cells of the map that are marked so.</summary>
    public CellSet CellsWith(MetaType type) => _cellsByType.GetValueOrDefault(type, _none);
}
