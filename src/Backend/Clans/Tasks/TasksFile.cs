namespace BrindleCove.Backend.Clans.Tasks;

/// <summary>What clans do together, a task each week.</summary>
/// <param name="Gifts">In turn, for everybody with a share in a task that is done.</param>
/// <param name="Keepsakes">What comes besides, once somebody has had so many shares.</param>
internal sealed record TasksFile(PaceRule Pace, TaskRow[] Tasks, Goods[][] Gifts, KeepsakeRow[] Keepsakes);

/// <summary>Neighbours do this share of a task until so many seconds after its begin, and at last the rest.</summary>
internal sealed record PaceRule(double Share, long Until, long RestAt);

/// <param name="Type">A kind of task that the game can count.</param>
internal sealed record TaskRow(int Id, DeedType Type, TaskKeys TaskParameters, int Target, string ThumbnailName);

internal sealed record TaskKeys(string[] KeyList, string[] ValueList);

internal sealed record KeepsakeRow(int Shares, Goods[] Rewards);

/// <summary>The numbers are those of the game.</summary>
internal enum DeedType
{
    ClearMapItemType = 5,
    CollectResourceItem = 7,
    CompleteOrder = 10,
    CraftResourceItem = 12,
    FeedAnimal = 14,
    Plant = 21,
    HelpClanmate = 40,
}
