using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Tools.Designer.Layers;

/// <summary>A remark of one kind on a cell.</summary>
public sealed record MetaTileData(Vector2I CellPosition, MetaData MetaData);

/// <summary>All remarks of one kind. Each painted cell has one record, unless <see cref="ClearTileData"/> has taken it away.</summary>
/// <param name="tile">What a newly painted cell says.</param>
public sealed class MetaTilemapLayer(MetaData tile)
{
    private readonly Tilemap _tilemap = new();

    public List<MetaTileData> MetaTileDataList { get; } = [];

    public MetaType GetMetaType() => tile.Type;
    public bool HasTile(Vector2I cell) => _tilemap.HasTile(cell);
    public MetaTileData GenerateMetaTileData(Vector2I cell) => new(cell, new(tile.Type) { Data = [.. tile.Data] });
    public void AddTile(Vector2I cell) => AddTile(GenerateMetaTileData(cell));

    public void AddTile(MetaTileData record)
    {
        ClearTileData(record.CellPosition);
        _tilemap.SetTile(record.CellPosition);
        MetaTileDataList.Add(record);
    }

    public void AddTiles(IReadOnlyCollection<Vector2I> cells)
    {
        foreach (var cell in cells) AddTile(cell);
    }

    /// <summary>The tile itself stays.</summary>
    public void ClearTileData(Vector2I cell)
    {
        if (HasTile(cell)) RemoveRecord(cell);
    }

    public void RemoveTile(Vector2I cell)
    {
        _tilemap.EraseTile(cell);
        RemoveRecord(cell);
    }

    public void Repaint() => _tilemap.SetTiles(MetaTileDataList.Select(record => record.CellPosition));

    /// <summary>Gives each painted cell the record of a newly painted one. Whatever else was noted there is lost.</summary>
    public void Fix()
    {
        MetaTileDataList.Clear();
        MetaTileDataList.AddRange(_tilemap.Cells.Select(cell => new MetaTileData(cell, tile)));
    }

    public Dictionary<Vector2I, MetaData> GetAllMetas() =>
        MetaTileDataList.ToDictionary(record => record.CellPosition, record => record.MetaData);

    private void RemoveRecord(Vector2I cell)
    {
        var place = MetaTileDataList.FindIndex(record => record.CellPosition == cell);
        if (place >= 0) MetaTileDataList.RemoveAt(place);
    }
}
