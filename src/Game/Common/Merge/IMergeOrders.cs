namespace BrindleCove.Game.Common.Merge;

/// <summary>What the customers of the merge table pay with.</summary>
public interface IMergeOrders
{
    /// <summary>The table is open, and some order pays with these goods.</summary>
    bool IsResourceItemGainableInMerge(int resourceSubType);
}
