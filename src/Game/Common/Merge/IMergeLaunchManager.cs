namespace BrindleCove.Game.Common.Merge;

/// <summary>The way to the merge table and back to the island.</summary>
public interface IMergeLaunchManager : IService
{
    /// <summary>The player is at the table, or on their way there or back.</summary>
    bool IsAway { get; }

    void StartMerge();

    /// <summary>Nothing happens if the table is closed.</summary>
    /// <param name="ignoreSave">The board was cleared and mustn't be written down any more.</param>
    void HideMerge(bool ignoreSave);
}
