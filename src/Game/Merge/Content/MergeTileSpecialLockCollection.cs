using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Merge.Content;

/// <summary>Cells that open with the stages of the week.</summary>
[ContentTable("TileSpecialLockCollection")]
public sealed class MergeTileSpecialLockCollection
{
    public List<MergeTileSpecialLockData> SpecialLockDatas { get; set; } = [];
}

public sealed class MergeTileSpecialLockData
{
    public string BoardId { get; set; } = "";
    public int X { get; set; }
    public int Y { get; set; }
    public MergeTileSpecialLockType LockType { get; set; }

    /// <summary>So many stages have to be complete.</summary>
    public int UnlockValue { get; set; }
}

public enum MergeTileSpecialLockType
{
    CascadeLevelLock = 1,
}
