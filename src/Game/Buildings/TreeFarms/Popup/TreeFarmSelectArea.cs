using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.TreeFarms.Popup;

/// <summary>The trees that can be planted. Each is dragged onto an empty bed.</summary>
public sealed class TreeFarmSelectArea : PlantSelectArea
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly RanchItemManager _ranchItemManager = null!;

    private TreeFarmBedInfo _treeFarmBedInfo = null!; // set by Init
    private List<RanchItemInfo> _trees = [];

    public TreeFarmInfoArea InfoArea { get; set; } = null!; // set by the template

    protected override MapItemTypeTuple Bed => new(MapItemType.TreeFarmBed, _treeFarmBedInfo.Type);

    public void Init(MapItem bed)
    {
        _treeFarmBedInfo = _buildingInfoManager.GetTreeFarmBedInfo(bed.Definition.ItemSubType);
        _trees = UpToNext(_treeFarmBedInfo.RanchItemSubTypes.ConvertAll(_ranchItemManager.GetRanchItemInfo),
            tree => tree.Product, tree => tree.UnlockLevel);
        Init(bed, _trees.Count, GetPreSelectedIndex());
    }

    public override int GetItemIndex(int resourceItemId) => _trees.FindIndex(tree => tree.Product == resourceItemId);

    protected override void ShowNewLevel() => MapItemPopup.Of(this).ChangeContent(() => Init(MapItem));

    protected override BaseSelectItem InitCreatedSelectItem(Transform parent, int index)
    {
        var item = TreeFarmPopupTemplates.Tree.Create(parent);
        item.Init(MapItem, _trees[index], OnItemSelected, CanvasRT, DraggableItemRoot);
        return item;
    }

    protected override void ShowInfo()
    {
        if (GetSelectedItem() is TreeFarmSelectItem chosen) InfoArea.Init(chosen);
    }
}
