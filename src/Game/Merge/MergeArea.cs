/*
 * Shows the dock button that leads to the merge table while an event map is open and a merge event
 * runs. The dock asks for its look through GetLook, where null means there is nothing to show, and
 * Begin subscribes to the signals after which that answer may differ. Open starts the table
 * through the launch manager.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Merge.Events;

namespace BrindleCove.Game.Merge;

/// <summary>
/// The way to the merge table from islands that come and go: Odda has it with her, and it folds. At home one takes the door.
/// </summary>
public sealed class MergeArea : DockButton
{
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly CascadeManager _cascadeManager = null!;
    [Inject] private readonly MergeEnergyManager _mergeEnergyManager = null!;
    [Inject] private readonly MergeEventManager _mergeEventManager = null!;
    [Inject] private readonly IMergeLaunchManager _mergeLaunchManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    /// <summary>At the table its energy lands beside the trunk.</summary>
    public override bool Wants(ExchangeData exchange) => Dock.Bell.IsShown() && base.Wants(exchange);

    /// <summary>
    /// GetLook reads the active map, so the map has to be loaded first.
    /// </summary>
    protected override bool IsReady => _popupManager.IsReady() && _mapLoadManager.IsReady() && _cascadeManager.IsReady();

    protected override DockLook? GetLook()
    {
        if (!MapTypeHelper.IsEventMap(_mapLoadManager.GetActiveMapIndex()) || _mergeEventManager.GetActiveEvent() == null) return null;
        // The event gives only the seconds left, so they are added to the server's time: at 1000
        // with 600 left, the end is 1600.
        var end = Timestamp.GetServerTimeInSeconds() + _mergeEventManager.SecondsLeft;
        return DockLook.Now(end) with { Stock = _mergeEnergyManager.Energy };
    }

    protected override void Open()
    {
        // The event may have ended since the look was last drawn, so it is asked for again at the
        // tap.
        if (_mergeEventManager.GetActiveEvent() != null) _mergeLaunchManager.StartMerge();
    }

    protected override void Begin()
    {
        Listen<MapLoadingCompletedSignal>(RefreshView);
        Listen<CascadeStatusSignal>(RefreshView);
        Listen<LevelChangedSignal>(RefreshView);
        Listen<InventoryUpdatedSignal>(signal =>
        {
            // Other goods change the inventory too; only merge energy is shown as stock here.
            if (signal is { Type: ExchangeType.Score, SubType: ScoreType.MergeEnergy }) RefreshView();
        });
    }
}
