using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Map.State;

/// <summary>
/// What the player has cleared on one map: the main cells of the items that are gone. Where a whole chunk of the grid is
/// empty, its rectangle stands for all its cells.
/// </summary>
public sealed class MapClearDataModel(string mapIndex)
{
    private const int ChunkSize = 10;

    public string MapIndex { get; } = mapIndex;
    public List<RectI> ClearedChunks { get; } = [];
    public List<Vector2I> ClearedPositions { get; } = [];
    public List<PartiallyClearedPosition> PartiallyClearedPositions { get; } = [];
    public bool IsEmpty => ClearedChunks.Count == 0 && ClearedPositions.Count == 0 && PartiallyClearedPositions.Count == 0;

    public static MapClearDataModel FromWispData(string mapIndex, WispMapClearData saved)
    {
        var model = new MapClearDataModel(mapIndex);
        model.ClearedChunks.AddRange(saved.ClearedChunks.Select(chunk => new RectI(chunk.X, chunk.Y, chunk.Width, chunk.Height)));
        model.ClearedPositions.AddRange(saved.ClearedPositions.Select(cell => new Vector2I(cell.X, cell.Y)));
        model.PartiallyClearedPositions.AddRange(saved.PartiallyClearedPositions.Select(PartiallyClearedPosition.FromWispData));
        return model;
    }

    public static RectI GetChunkRect(Vector2I cell) => new(FloorToChunk(cell.X), FloorToChunk(cell.Y), ChunkSize, ChunkSize);

    public bool IsCleared(Vector2I cell) => ClearedChunks.Exists(chunk => chunk.Contains(cell)) || ClearedPositions.Contains(cell);

    /// <summary>Takes note of a cleared cell, and folds its chunk if nothing stands there any more.</summary>
    public void Clear(Vector2I cell, Func<Vector2I, bool> isOccupied)
    {
        ClearedPositions.Add(cell);
        CheckChunk(GetChunkRect(cell), isOccupied);
    }

    private void CheckChunk(RectI chunk, Func<Vector2I, bool> isOccupied)
    {
        if (ClearedChunks.Contains(chunk)) return;
        foreach (var other in chunk)
        {
            if (isOccupied(other)) return;
        }

        ClearedPositions.RemoveAll(chunk.Contains);
        ClearedChunks.Add(chunk);
    }

    /// <summary>Something stands on the cell again.</summary>
    public void Restore(Vector2I cell)
    {
        RemoveEnclosingChunkIfExists(cell);
        ClearedPositions.RemoveAll(known => known == cell); // a quest that ends by itself clears what is gone once more
    }

    private void RemoveEnclosingChunkIfExists(Vector2I cell)
    {
        var chunk = GetChunkRect(cell);
        if (ClearedChunks.Contains(chunk)) SplitAndRemoveChunk(chunk);
    }

    /// <summary>Its cells take the place of the folded chunk.</summary>
    public void SplitAndRemoveChunk(RectI chunk)
    {
        foreach (var cell in chunk) ClearedPositions.Add(cell);
        ClearedChunks.Remove(chunk);
    }

    public WispMapClearData ToWispData() => new()
    {
        MapIndex = MapIndex,
        ClearedChunks = [.. ClearedChunks.Select(chunk => new WispClearedChunkData
        {
            X = chunk.X, Y = chunk.Y, Width = chunk.Width, Height = chunk.Height,
        })],
        ClearedPositions = [.. ClearedPositions.Select(cell => new WispClearedPositionData { X = cell.X, Y = cell.Y })],
        PartiallyClearedPositions = [.. PartiallyClearedPositions.Select(item => item.ToWispData())],
    };

    private static int FloorToChunk(int coordinate) => (int)MathF.Floor(coordinate / (float)ChunkSize) * ChunkSize;
}
