using BrindleCove.Game.Map.Scene;
using BrindleCove.Tools.Designer.Layers.Painting;

namespace BrindleCove.Tools.Designer.Layers;

/// <summary>The layers of the island that stands there, made when somebody asks for the first time.</summary>
public sealed class OpenIslandLayers
{
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    private MapDesignerMainRoot? _root;

    /// <summary>None without an island.</summary>
    public MapDesignerMainRoot? Root
    {
        get
        {
            if (_mapLoadManager.GetActiveMap()?.MapDefinitions is not { } island) return null;
            if (_root?.Definitions == island) return _root;
            var files = PaintedFiles.Of(island.Index);
            return _root = MapDesignerMainRoot.Of(island, files?.ReadZones() ?? [], files?.ReadNumbers() ?? []);
        }
    }

    /// <summary>The cell on which a place of the open island lies.</summary>
    public Vector2I CellAt(Vector3 place) => _mapLoadManager.GetActiveMap()!.MapItemsController.Tilemap.WorldToCell(place);
}
