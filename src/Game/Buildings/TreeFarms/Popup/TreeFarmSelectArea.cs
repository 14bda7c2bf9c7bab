/*
 * Offers the trees of one bed type for planting. Init reads the bed's info, lists the trees, works
 * out which of them can be planted now and passes the count and the preselected index to the base
 * class. Those indices count in _trees: InitCreatedSelectItem turns one into an entry, and
 * GetItemIndex finds the one for a fruit. ListAnew runs Init again as a change of the window's
 * content.
 */
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.TreeFarms.Popup;

/// <summary>The trees that can be planted. Each is dragged onto an empty bed.</summary>
public sealed class TreeFarmSelectArea : PlantSelectArea
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly RanchItemManager _ranchItemManager = null!;
    [Inject] private readonly ITreeFarmManager _treeFarmManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;

    private TreeFarmBedInfo _treeFarmBedInfo = null!; // set by Init
    private List<RanchItemInfo> _trees = [];
    private List<int> _plantable = []; // by their fruit

    public TreeFarmInfoArea InfoArea { get; set; } = null!; // set by the template

    protected override MapItemTypeTuple Bed => new(MapItemType.TreeFarmBed, _treeFarmBedInfo.Type);

    public void Init(MapItem bed)
    {
        _treeFarmBedInfo = _buildingInfoManager.GetTreeFarmBedInfo(bed.Definition.ItemSubType);
        _trees = UpToNext(_treeFarmBedInfo.RanchItemSubTypes.ConvertAll(_ranchItemManager.GetRanchItemInfo),
            tree => tree.Product, tree => tree.UnlockLevel);
        // Filled before the preselected index is asked for, since FindUsual reads it. At level 8,
        // trees unlocked at 5 and 8 pass and one at 9 doesn't. FindUsual keeps the last fruit if
        // it is in here, else takes the first entry, and falls back to the last fruit if the list
        // is empty.
        _plantable = [.. _trees.Where(tree => tree.UnlockLevel <= _levelManager.GetLevel()).Select(tree => tree.Product)
            .Where(fruit => _treeFarmManager.CanBear(bed.Definition, fruit))];
        Init(bed, _trees.Count, GetPreSelectedIndex());
    }

    /// <summary>
    /// Gives -1 if no listed tree bears the item.
    /// </summary>
    public override int GetItemIndex(int resourceItemId) => _trees.FindIndex(tree => tree.Product == resourceItemId);

    /// <summary>The last one, unless there are enough of it: a new bed would seem to be of no use.</summary>
    protected override int FindUsual(int last) => _plantable.Contains(last) ? last : _plantable.FirstOrDefault(last);

    protected override void ListAnew() => MapItemPopup.Of(this).ChangeContent(() => Init(MapItem));

    protected override BaseSelectItem InitCreatedSelectItem(Transform parent, int index)
    {
        var item = TreeFarmPopupTemplates.Tree.Create(parent);
        item.Init(MapItem, _trees[index], OnItemSelected, CanvasRT, DraggableItemRoot);
        return item;
    }

    protected override void ShowInfo()
    {
        // If no tree entry is selected, the info area keeps what it showed.
        if (GetSelectedItem() is TreeFarmSelectItem chosen) InfoArea.Init(chosen);
    }
}
