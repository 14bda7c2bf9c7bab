using System.Collections;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Economy.Unlocks;

/// <summary>
/// What once opened earlier: parts of the live year, the shop, and what the screen says of gems. Saves know them by these names.
/// </summary>
public enum LiveDoor
{
    Boards,
    Winds,
    Tides,
    Islands,
    Baskets,
    Gangway,
    Season,
    Clans,
    Cave,
    Gems,
    Shop,
}

/// <summary>
/// The live year used to open within a few levels. Then these were spread over the whole story, and the shop and the count of gems come
/// later, too. Whoever had any of it by then keeps it, whatever its level is now.
/// </summary>
public sealed class KeptDoors : Manager
{
    private const string Prefix = "LiveDoor";

    /// <summary>
    /// From which level on each was open before it moved, and the name under which is noted that this player's doors were looked at then.
    /// None of this ever changes.
    /// </summary>
    private static readonly (string Noted, (LiveDoor Door, int Level)[] Former)[] Moves =
    [
        ("Noted",
        [
            (LiveDoor.Boards, 8), (LiveDoor.Winds, 10), (LiveDoor.Tides, 11), (LiveDoor.Islands, 13), (LiveDoor.Baskets, 15),
            (LiveDoor.Gangway, 16),
        ]),
        ("NotedFirstEvening", [(LiveDoor.Season, 8), (LiveDoor.Clans, 12), (LiveDoor.Cave, 18)]),
        ("NotedEvenings", [(LiveDoor.Boards, 27), (LiveDoor.Winds, 28)]),
        ("NotedCounters", [(LiveDoor.Gems, 2), (LiveDoor.Shop, 2)]),
    ];

    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_levelManager, _unlockManager];

    /// <summary>The lowest level from which on anybody may have kept it.</summary>
    internal static int FormerLevelOf(LiveDoor door) =>
        Moves.SelectMany(move => move.Former).Where(former => former.Door == door).Min(former => former.Level);

    /// <summary>The player has that level, or keeps the door from earlier.</summary>
    public bool IsOpen(LiveDoor door, int fromLevel) => IsOpen(door, fromLevel, _levelManager.GetLevel());

    /// <param name="door">What would open.</param>
    /// <param name="fromLevel">Everybody has it from then on.</param>
    /// <param name="level">Instead of the player's.</param>
    public bool IsOpen(LiveDoor door, int fromLevel, int level) => level >= fromLevel || Has(door);

    public bool Has(LiveDoor door) => _unlockManager.IsUnlocked(Prefix, door.ToString());

    /// <summary>It has opened before its time, and stays open.</summary>
    public void Open(LiveDoor door) => _unlockManager.SetUnlocked(Prefix, door.ToString());

    /// <summary>Opens what the player's level opened before things moved. Each move is looked at once in a game.</summary>
    public void KeepFormer()
    {
        foreach (var (noted, former) in Moves.Where(move => !_unlockManager.IsUnlocked(Prefix, move.Noted)))
        {
            foreach (var (door, _) in former.Where(former => _levelManager.GetLevel() >= former.Level)) Open(door);
            _unlockManager.SetUnlocked(Prefix, noted);
        }
    }

    protected override IEnumerator InitializeManager()
    {
        KeepFormer();
        SetManagerReady();
        yield break;
    }
}
