namespace BrindleCove.Game.Map.Sorting;

/// <summary>A thing or an empty cell, with what must be drawn before and after it.</summary>
internal sealed class SortItem(RectI tileRectInt, Rect renderRect, SortingShape? shape)
{
    public RectI TileRectInt { get; } = tileRectInt;
    public Rect RenderRect { get; } = renderRect;

    /// <summary>None for an empty cell.</summary>
    public SortingShape? Shape { get; } = shape;
    public List<SortItem> FrontRectInts { get; } = [];

    /// <summary>Only those that have no place in the order yet.</summary>
    public int UnsortedBehind { get; set; }
    public bool IsSorted { get; set; }

    private int MinX => TileRectInt.X;
    private int MaxX => TileRectInt.XMax;
    private int MinY => TileRectInt.Y;
    private int MaxY => TileRectInt.YMax;

    /// <summary>Whichever of them is in front of the other. None if they never meet on the screen.</summary>
    /// <exception cref="InvalidOperationException">Both cover the same cell.</exception>
    public static SortItem? GetFront(SortItem a, SortItem b)
    {
        if (!a.RenderRect.Overlaps(b.RenderRect)) return null;
        return GetSpaceSepAxis(a, b) switch
        {
            SeperationAxis.X => a.MinX < b.MinX ? a : b,
            SeperationAxis.Y => a.MinY < b.MinY ? a : b,
            _ => throw new InvalidOperationException($"Must be non-intersecting!\n{a.MinX} {a.MinY}\n{b.MinX} {b.MinY}\n"),
        };
    }

    private static SeperationAxis GetSpaceSepAxis(SortItem a, SortItem b) =>
        AreRangesDisjoint(a.MinX, a.MaxX, b.MinX, b.MaxX) ? SeperationAxis.X
        : AreRangesDisjoint(a.MinY, a.MaxY, b.MinY, b.MaxY) ? SeperationAxis.Y
        : SeperationAxis.None;

    private static bool AreRangesDisjoint(int amin, int amax, int bmin, int bmax) => amin >= bmax || bmin >= amax;

    /// <summary>The side of the map along which two things lie apart.</summary>
    private enum SeperationAxis
    {
        None = 0,
        X = 1,
        Y = 2,
    }
}
