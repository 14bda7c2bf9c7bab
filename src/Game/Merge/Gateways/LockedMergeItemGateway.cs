using System.Collections;
using System.Globalization;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Game.Merge.Gateways;

/// <summary>Crates that open with the stages of the week.</summary>
public sealed class LockedMergeItemGateway : ILockedMergeItemGateway
{
    [Inject] private readonly MergeEventManager _mergeEventManager = null!;
    [Inject] private readonly MergeInfoManager _mergeInfoManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private List<MergeTileSpecialLockData> _locks = [];
    private Routine? _firstCheck;

    public void Initialize()
    {
        var board = _mergeEventManager.GetActiveEvent()?.BoardId;
        _locks = _mergeInfoManager.TileSpecialLockCollection.SpecialLockDatas.FindAll(entry => entry.BoardId == board);
        _signalBus.Subscribe<MergeCascadeRefreshSignal>(RefreshLocks);
        _signalBus.Subscribe<LevelChangedSignal>(RefreshLocks); // on purpose, though no crate depends on the player's level
        _firstCheck = Routine.Start(CheckOnceLoaded());
    }

    public void Destroy()
    {
        _firstCheck?.Stop();
        _signalBus.TryUnsubscribe<MergeCascadeRefreshSignal>(RefreshLocks);
        _signalBus.TryUnsubscribe<LevelChangedSignal>(RefreshLocks);
    }

    public bool IsPositionLocked(int x, int y) => FindLock(x, y) is { } found && _mergeEventManager.GetActiveStage() < found.UnlockValue;
    public int GetLockedPositionVisualChildIndex(int x, int y) => FindLock(x, y) == null ? 0 : 1;

    public string GetLockedPositionText(int x, int y) => FindLock(x, y) is { } found ? NumberOf(found.UnlockValue) : "?";

    /// <summary>What stands on the chest that comes next, and on the crates that open when it does.</summary>
    /// <param name="stage">So many are complete then.</param>
    public static string NumberOf(int stage) => (stage + 1).ToString(CultureInfo.InvariantCulture);

    /// <summary>The stages that open crates after this one, the nearest first.</summary>
    public List<int> GetVisibleLevelList(int currentLevel, int count) =>
        [.. _locks.Select(entry => entry.UnlockValue).Where(value => value > currentLevel).Distinct().Order().Take(count)];

    /// <summary>No crate that is still shut opens before it.</summary>
    public bool OpensNext(int x, int y) => FindLock(x, y) is { } found
        && GetVisibleLevelList(_mergeEventManager.GetActiveStage(), 1).Contains(found.UnlockValue);

    private static void RefreshLocks()
    {
        if (TileMap.IsManagerActive() && TileMap.Instance.IsLoaded()) TileLockManager.Instance.ReCheckSpecialUnlocks();
    }

    private static IEnumerator CheckOnceLoaded()
    {
        while (!TileMap.IsManagerActive() || !TileMap.Instance.IsLoaded()) yield return null;
        RefreshLocks();
    }

    private MergeTileSpecialLockData? FindLock(int x, int y) =>
        _locks.Find(entry => entry.X == x && entry.Y == y && entry.LockType == MergeTileSpecialLockType.CascadeLevelLock);
}
