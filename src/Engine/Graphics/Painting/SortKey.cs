namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>What decides who is drawn first: the layer, then the order, then the farther, then the older.</summary>
internal readonly record struct SortKey(ulong Rank, ulong Nearness) : IComparable<SortKey>
{
    private const float DepthSteps = 1024; // finer differences are rounding, and equal depths must stay equal

    public SortKey(int layer, int order, float depth, uint age)
        : this(((ulong)(uint)layer << 32) | Ascending(order), ((ulong)Ascending(-(int)MathF.Round(depth * DepthSteps)) << 32) | age)
    {
    }

    public int CompareTo(SortKey other)
    {
        var rank = Rank.CompareTo(other.Rank);
        return rank != 0 ? rank : Nearness.CompareTo(other.Nearness);
    }

    private static uint Ascending(int value) => (uint)value ^ 0x80000000;
}
