using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Claimables.OnMap;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Tools.Designer.Island;

/// <summary>
/// A tap mends a ruin by a stage, or takes what a building gives, and an empty bed can be held to move it. All other buildings only
/// stand there.
/// </summary>
public sealed class MapDesignBuildingInteractionHandler : Component
{
    /// <summary>It knows the canvas of the bubbles. Its own taps are switched off.</summary>
    [Inject] private readonly IBuildingInteractionHandler _usualHandler = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly DesignerWalk _walk = null!;

    private HoldIndicator? _holdInteractionUI;

    protected override void OnEnable()
    {
        Listen<MapItemTouchSuccessSignal>(signal => Touch(signal.MapItem));
        Listen<MapItemHoldStartedSignal>(signal => BeginHold(signal.MapItem));
        Listen<MapItemHoldSuccessSignal>(signal => EndHold(signal.MapItem));
        Listen<MapItemHoldCanceledSignal>(Clear);
        Listen<MapItemHoldEndedSignal>(Clear);
        Listen<GroundTouchSuccessSignal>(Clear);
        Listen<StaticItemTouchSuccessSignal>(Clear);
        Listen<HudTouchUpSignal>(Clear);
        Listen<PopupStateChangeSignal>(Clear);
    }

    private void Touch(MapItem item)
    {
        Clear();
        var building = item.Definition;
        if (!building.ItemType.IsBuilding() || !_walk.Reaches(building)) return;
        if (!_restorationManager.IsWhole(building))
            _restorationManager.FinishRestorationStage(building, payRequirementsImmediately: false);
        else if (building.ItemType.IsClaimableBuilding())
            item.Behavivours.OfType<ClaimableMapItemBehaviour>().FirstOrDefault()?.MapItemOnClickHandler();
    }

    private void BeginHold(MapItem item)
    {
        Clear();
        if (!CanBeMoved(item)) return;
        _holdInteractionUI = HoldIndicator.Show(_usualHandler.CanvasRT, _usualHandler.GetUISpacePosition(item.GetUIAnchorPosition()));
    }

    private void EndHold(MapItem item)
    {
        Clear();
        if (CanBeMoved(item) && _metaManager.GetMetaDataByType(item.Definition, MetaType.FarmZone)?.Data.FirstOrDefault() is { } post)
            _popupManager.Show(new FarmEditModePopupData(item, _buildingInfoManager.GetFarmPostInfo(post)));
    }

    private bool CanBeMoved(MapItem item) =>
        _usualHandler.CheckIfInteractableFarmWithTouchHold(item) && _usualHandler.CheckIfRelocatableFarm(item);

    private void Clear()
    {
        _holdInteractionUI.Alive()?.Hide();
        _holdInteractionUI = null;
    }
}
