namespace BrindleCove.Game.Common.Merge;

/// <summary>What the customers of the merge table pay with.</summary>
public interface IMergeOrders
{
    /// <summary>Some order pays with these goods, though the table may not be open to this player yet.</summary>
    bool IsResourceItemGainableInMerge(int resourceSubType);

    /// <summary>Somebody waits at the table, or will once the player sits down there. Each week has only so many orders.</summary>
    bool IsAnyOrderLeft { get; }
}
