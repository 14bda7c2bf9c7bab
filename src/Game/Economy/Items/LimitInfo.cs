namespace BrindleCove.Game.Economy.Items;

/// <summary>From this level on, so many.</summary>
public sealed class LimitInfo : IComparable<LimitInfo>
{
    public int Level;
    public int Limit;

    public int CompareTo(LimitInfo? other) => other == null ? 1 : Level.CompareTo(other.Level);
}

/// <summary>The limits of one kind of thing.</summary>
public sealed class ItemLimitInfo
{
    public int Type;
    public List<LimitInfo> LimitInfos = [];
}
