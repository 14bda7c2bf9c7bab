using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions;

/// <summary>What old saves have cleared: single cells, and whole squares of ten by ten.</summary>
internal static class ClearedGround
{
    private const int SquareSize = 10;

    /// <summary>Something stands there again. A square that held the cell is written out cell by cell.</summary>
    public static void RemoveFromClearData(this WispMapClearData ground, int x, int y)
    {
        var (left, bottom) = (x / SquareSize * SquareSize, y / SquareSize * SquareSize);
        if (ground.ClearedChunks.RemoveAll(square => square.X == left && square.Y == bottom) > 0)
        {
            for (var row = bottom; row < bottom + SquareSize; row++)
                for (var column = left; column < left + SquareSize; column++) ground.ClearedPositions.Add(new() { X = column, Y = row });
        }
        ground.ClearedPositions.RemoveAll(cell => cell.X == x && cell.Y == y);
        ground.PartiallyClearedPositions.RemoveAll(cell => cell.X == x && cell.Y == y);
    }

    public static bool IsCleared(this WispMapClearData ground, int x, int y) =>
        ground.ClearedChunks.Exists(square => x >= square.X && x < square.X + square.Width && y >= square.Y && y < square.Y + square.Height)
        || ground.ClearedPositions.Exists(cell => cell.X == x && cell.Y == y);
}
