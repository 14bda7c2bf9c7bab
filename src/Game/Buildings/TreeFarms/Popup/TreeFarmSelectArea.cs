using BrindleCove.Framework.Ui.Texts;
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
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private TreeFarmBedInfo _bedInfo = null!; // set by Init
    private List<RanchItemInfo> _trees = [];

    protected override MapItemTypeTuple Bed => new(MapItemType.TreeFarmBed, _bedInfo.Type);

    public void Init(MapItem bed)
    {
        _bedInfo = _buildingInfoManager.GetTreeFarmBedInfo(bed.Definition.ItemSubType);
        _trees = UpToNext(
            _bedInfo.RanchItemSubTypes.ConvertAll(_ranchItemManager.GetRanchItemInfo), tree => tree.Product, tree => tree.UnlockLevel);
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

    /// <summary>Its price, and how many of it may still be planted.</summary>
    protected override void ShowInfo()
    {
        if (GetSelectedItem() is not TreeFarmSelectItem chosen) return;
        InfoArea.Name.Text = _localizationManager.GetLocalizedString(chosen.Tree.TranslationKey);
        InfoArea.Hint.Text = chosen.IsLevelLocked ? chosen.UnlockText.Text
            : _localizationManager.GetLocalizedString(chosen.IsLocked() ? TreeFarmTexts.LimitReached : "orchard.plant");
        InfoArea.Facts[0].Show(chosen.Tree.Requirement.Value);
        InfoArea.Facts[1].Show(_localizationManager.GetLocalizedString("orchard.room", "count", $"{chosen.Left}"));
    }
}
