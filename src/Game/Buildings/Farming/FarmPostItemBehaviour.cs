using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>The post at which new beds are bought. Its arrow calls while there may be more of them.</summary>
public sealed class FarmPostItemBehaviour : BedPostItemBehaviour
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly MainFarmManager _limits = null!;

    public override bool MapItemOnClickHandler()
    {
        if (!IsLevelUnlocked()) return false;
        _popupManager.Show(new FarmEditModePopupData(BuildingInfoManager.GetFarmBuildingInfo(Info.FarmBuildingType), Info));
        return true;
    }

    protected override int Limit => _limits.GetCurrentLimit(MapItem.Definition);
    protected override MapItemTypeTuple Bed => new(MapItemType.FarmBuilding, Info.FarmBuildingType);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen<FarmPurchasedSignal>(CallIfThereIsRoom);
    }

    private FarmPostInfo Info => BuildingInfoManager.GetFarmPostInfo(MapItem.Definition.ItemSubType);
}
