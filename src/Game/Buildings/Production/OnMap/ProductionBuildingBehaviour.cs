/*
 * Queues the workshop's window when its building is tapped, and tells others whether finished
 * goods wait there or a tap would be allowed. It keeps no production state itself but asks the
 * production manager.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Production.Popup;

namespace BrindleCove.Game.Buildings.Production.OnMap;

/// <summary>A tap on a workshop opens its window.</summary>
public sealed class ProductionBuildingBehaviour : BuildingMapItemBehaviour
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IProductionManager _productionManager = null!;

    /// <summary>
    /// Before Init has run this is false, and the manager isn't asked.
    /// </summary>
    public override bool IsReadyForPlayer => IsInitialized && _productionManager.IsAnyProductOfBuildingCompleted(MapItem.Definition);

    /// <summary>A tap would open it. Nobody is told why not.</summary>
    public bool IsOpenToPlayer =>
        CanBeOpened(MapItem) && CheckQuestRequirement(triggerQuestRequireAction: false) && IsLevelUnlocked();

    public override void Init() => IsInitialized = true;

    public override bool MapItemOnClickHandler()
    {
        MapItem.OnClick();
        _popupManager.Queue(new ProductionPopupData(MapItem));
        return true;
    }

    public override void RefreshView() { }
    public override void ExecuteRefreshInteractionArrow() { }
}
