using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Buildings.TreeFarms.Popup;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.TreeFarms;

/// <summary>The post at which tree beds are bought.</summary>
public sealed class TreeFarmPostItemBehaviour : BedPostItemBehaviour
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ITreeFarmManager _treeFarmManager = null!;

    public override bool MapItemOnClickHandler()
    {
        if (!IsLevelUnlocked()) return false;
        _popupManager.Queue(new TreeFarmPostInfoPopupData(MapItem));
        return true;
    }

    protected override LevelUnlockableBuildingInfo FindInfo(string subType) => BuildingInfoManager.GetTreeFarmPostInfo(subType);
    protected override int Limit => _treeFarmManager.GetCurrentLimit(MapItem.Definition);
    protected override MapItemTypeTuple Bed =>
        new(MapItemType.TreeFarmBed, BuildingInfoManager.GetTreeFarmPostInfo(MapItem.Definition.ItemSubType).TreeFarmBedType);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen<TreeFarmBedPurchasedSignal>(CallIfThereIsRoom);
    }
}
