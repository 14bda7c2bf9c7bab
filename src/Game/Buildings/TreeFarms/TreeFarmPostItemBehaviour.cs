using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Buildings.TreeFarms.Popup;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.TreeFarms;

/// <summary>The post at which tree beds are bought.</summary>
public sealed class TreeFarmPostItemBehaviour : BedPostItemBehaviour
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly TreeFarmPlacement _placement = null!;
    [Inject] private readonly MapItemTemplateManager _mapItemTemplateManager = null!;

    /// <summary>The look of the bed that is sold here must lie ready when somebody pays, even if no such bed stands on the map.</summary>
    public override void Init()
    {
        base.Init();
        var post = BuildingInfoManager.GetTreeFarmPostInfo(MapItem.Definition.ItemSubType);
        _mapItemTemplateManager.CacheTemplate(MapItemType.TreeFarmBed, post.TreeFarmBedType);
    }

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
