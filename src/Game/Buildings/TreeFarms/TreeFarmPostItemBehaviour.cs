using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Buildings.TreeFarms.Popup;

namespace BrindleCove.Game.Buildings.TreeFarms;

/// <summary>The post at which tree beds are bought.</summary>
public sealed class TreeFarmPostItemBehaviour : BedPostItemBehaviour
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly TreeFarmPlacement _placement = null!;

    public override bool MapItemOnClickHandler()
    {
        if (!IsLevelUnlocked()) return false;
        _popupManager.Queue(new TreeFarmPostInfoPopupData(MapItem));
        return true;
    }

    protected override LevelUnlockableBuildingInfo FindInfo(string subType) => BuildingInfoManager.GetTreeFarmPostInfo(subType);
    protected override bool HasRoom => _placement.MayHaveMore(MapItem.Definition);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen<TreeFarmBedPurchasedSignal>(CallIfThereIsRoom);
    }
}
