using BrindleCove.Game.Map.Scene;
using BrindleCove.Tools.Designer.Layers.Painting;
using BrindleCove.Tools.Designer.Making;

namespace BrindleCove.Tools.Designer.Layers;

/// <summary>
/// The layers of the island that stands there. Its files say more than the game reads, such as where nothing grows: so they are looked at
/// anew each time they were made, even if the island is still the same.
/// </summary>
public sealed class OpenIslandLayers
{
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IslandMaker _maker = null!;

    private MapDesignerMainRoot? _root;
    private int _version;

    /// <summary>None without an island.</summary>
    public MapDesignerMainRoot? Root
    {
        get
        {
            if (_mapLoadManager.GetActiveMap()?.MapDefinitions is not { } island) return null;
            if (_root?.Definitions == island && _version == _maker.Version) return _root;
            _version = _maker.Version;
            var files = PaintedFiles.Of(island.Index);
            return _root = MapDesignerMainRoot.Of(island, files?.ReadZones() ?? [], files?.ReadNumbers() ?? []);
        }
    }

    /// <summary>The cell on which a place of the open island lies.</summary>
    public Vector2I CellAt(Vector3 place) => _mapLoadManager.GetActiveMap()!.MapItemsController.Tilemap.WorldToCell(place);
}
