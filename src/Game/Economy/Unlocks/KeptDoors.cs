using System.Collections;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Economy.Unlocks;

/// <summary>Parts of the live year that once opened earlier.</summary>
public enum LiveDoor
{
    Boards,
    Winds,
    Tides,
    Islands,
    Baskets,
    Gangway,
}

/// <summary>
/// The live year used to open all at once, and its levels were spread over the whole story. Whoever had a part of it by then keeps it,
/// whatever its level is now.
/// </summary>
public sealed class KeptDoors : Manager
{
    private const string Prefix = "LiveDoor";

    /// <summary>This player's doors were looked at.</summary>
    private const string Noted = "Noted";

    /// <summary>From which level on each was open by then. These numbers never change.</summary>
    private static readonly (LiveDoor Door, int Level)[] Former =
    [
        (LiveDoor.Boards, 8), (LiveDoor.Winds, 10), (LiveDoor.Tides, 11), (LiveDoor.Islands, 13), (LiveDoor.Baskets, 15), (LiveDoor.Gangway, 16),
    ];

    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_levelManager, _unlockManager];

    public bool Has(LiveDoor door) => _unlockManager.IsUnlocked(Prefix, door.ToString());

    protected override IEnumerator InitializeManager()
    {
        if (!_unlockManager.IsUnlocked(Prefix, Noted))
        {
            foreach (var (door, _) in Former.Where(former => _levelManager.GetLevel() >= former.Level)) _unlockManager.SetUnlocked(Prefix, door.ToString());
            _unlockManager.SetUnlocked(Prefix, Noted);
        }

        SetManagerReady();
        yield break;
    }
}
