/*
 * Keeps the number and the pictures of a specially locked tile in step with the cascade's
 * progress. It runs once at the start and again at each cascade signal, asks the gateway whether
 * this cell opens next, and sets the theme pickers below the view accordingly.
 */
using BrindleCove.Game.Merge.Gateways;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.Game.Merge.Looks;

/// <summary>Only crates that open with the next stage show their number; the others are darker.</summary>
public sealed class TileSpecialLockVisibilityController : Component
{
    public LockedTileAnimationView View { get; set; } = null!; // set by whoever adds it

    protected override void OnStart()
    {
        Listen<MergeCascadeRefreshSignal>(OnCascadeUpdated);
        OnCascadeUpdated();
    }

    private void OnCascadeUpdated()
    {
        // Leaves tiles in another state, or without save data, untouched.
        if (Object.GetAbove<TileElement>()?.SaveData is not { State: TileElementState.SpecialLocked, Position: var (x, y) }) return;
        var opensNext = GatewayService.Instance.GetModule<ILockedMergeItemGateway>() is LockedMergeItemGateway locks
            && locks.OpensNext(x, y);
        View.lockedText.Object.SetActive(opensNext);
        foreach (var visual in View.visualChildren)
        {
            if (visual.Get<MergeThemeAssetPicker>() is not { } picker) continue;
            if (opensNext) picker.UsePrimaryAssets();
            else picker.UseSecondaryAssets();
            // The choice above only sets a flag; the sprite changes here.
            picker.Refresh();
        }
    }
}
