/*
 * Opens specially locked cells in two ways: the recheck asks the host about each and lets the
 * released ones burst in turn, while the cheat opens them without asking. Both tell the map of the
 * change.
 */
using BrindleCove.MergeGame.Behaviours;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Library;

namespace BrindleCove.MergeGame.Play;

/// <summary>Opens the cells that the host no longer keeps shut.</summary>
public sealed class TileLockManager : MiniGameBaseManager<TileLockManager>
{
    /// <summary>From one bursting lock to the next.</summary>
    private const float SecondsBetween = 0.08f;

    public void ReCheckSpecialUnlocks()
    {
        var opened = TileMap.Instance.GetBoardValuesList().Where(IsShut)
            .Where(cell => !MergeHost.Locks.IsPositionLocked(cell.Position.x, cell.Position.y))
            .OrderBy(cell => cell.Position.y).ToList();
        // Bursts run from the lowest y upwards: the first waits 0 seconds, the third 0.16. The
        // cast relies on IsShut having picked the cells.
        for (var i = 0; i < opened.Count; i++) ((LockedTileBehaviour)opened[i].Item.TileBehaviour).OnSpecialUnlock(i * SecondsBetween);
        if (opened.Count > 0) TileMap.Instance.NoteChange();
    }

    /// <summary>For those who try the game out.</summary>
    public void UnlockAllSpecialLocksCheat()
    {
        foreach (var cell in TileMap.Instance.GetBoardValuesList().Where(IsShut))
        {
            TileElementFactory.UnlockTile(cell.Item);
            cell.Item.UpdateTileElement(null);
        }

        TileMap.Instance.NoteChange();
        MergeHost.Triggers.OnMergeItemMoved();
    }

    /// <summary>
    /// A cell without save data compares null with the state, so it doesn't count as shut.
    /// </summary>
    private static bool IsShut(TileCell cell) => cell.Item.SaveData?.State == TileElementState.SpecialLocked;
}
