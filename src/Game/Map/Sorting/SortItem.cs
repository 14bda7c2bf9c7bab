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

    /// <summary>Above 0 if this one is in front of the other, below 0 if it is behind, 0 if they never meet on the screen.</summary>
    /// <exception cref="InvalidOperationException">Both cover the same cell.</exception>
    public int CompareInFront(SortItem other)
    {
        if (!RenderRect.Overlaps(other.RenderRect)) return 0;
        var (mine, theirs) = (TileRectInt, other.TileRectInt);
        if (AreRangesDisjoint(mine.X, mine.XMax, theirs.X, theirs.XMax)) return theirs.X.CompareTo(mine.X);
        if (AreRangesDisjoint(mine.Y, mine.YMax, theirs.Y, theirs.YMax)) return theirs.Y.CompareTo(mine.Y);
        throw new InvalidOperationException($"Must be non-intersecting!\n{mine.X} {mine.Y}\n{theirs.X} {theirs.Y}\n");
    }

    private static bool AreRangesDisjoint(int low, int high, int otherLow, int otherHigh) => low >= otherHigh || otherLow >= high;
}
