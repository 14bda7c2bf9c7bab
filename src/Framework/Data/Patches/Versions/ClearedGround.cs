using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions;

/// <summary>What old saves have cleared: single cells, and whole squares of ten by ten.</summary>
internal static class ClearedGround
{
    private const int _chunkSize = 10;

    public static void AddToClearData(this WispMapClearData mapClearData, int x, int y) =>
        mapClearData.ClearedPositions.Add(new() { X = x, Y = y });

    /// <summary>Something stands there again. A square that held the cell is written out cell by cell.</summary>
    public static void RemoveFromClearData(this WispMapClearData mapClearData, int x, int y)
    {
        var (left, bottom) = (x / _chunkSize * _chunkSize, y / _chunkSize * _chunkSize);
        if (mapClearData.ClearedChunks.RemoveAll(square => square.X == left && square.Y == bottom) > 0)
        {
            for (var row = bottom; row < bottom + _chunkSize; row++)
                for (var column = left; column < left + _chunkSize; column++) mapClearData.AddToClearData(column, row);
        }
        mapClearData.ClearedPositions.RemoveAll(cell => cell.X == x && cell.Y == y);
        mapClearData.PartiallyClearedPositions.RemoveAll(cell => cell.X == x && cell.Y == y);
    }

    public static bool IsCleared(this WispMapClearData mapClearData, int x, int y) =>
        mapClearData.ClearedChunks.Exists(square =>
            x >= square.X && x < square.X + square.Width && y >= square.Y && y < square.Y + square.Height)
        || mapClearData.ClearedPositions.Exists(cell => cell.X == x && cell.Y == y);
}
