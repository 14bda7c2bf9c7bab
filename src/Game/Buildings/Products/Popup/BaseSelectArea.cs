using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Widgets;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>The things that can be chosen for a building, four on each page.</summary>
public abstract class BaseSelectArea : Component
{
    private const int ItemsPerPage = 4;

    /// <summary>Neighbours on the arc: four of them reach from its beginning to its end.</summary>
    private const float ArcStep = 1f / (ItemsPerPage - 1);

    [Inject] protected readonly IGuideManager GuideManager = null!;
    [Inject] protected readonly BuildingLastSelectionManager BuildingLastSelectionManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly KeptDoors _keptDoors = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    /// <summary>Of the player, when these were listed.</summary>
    private int _level;

    public PaginationArea PaginationArea { get; set; } = null!; // these are set by the template
    public CircularPositionProvider PositionProvider { get; set; } = null!;
    public RectTransform ItemRoot { get; set; } = null!;
    public RectTransform CanvasRT { get; set; } = null!;
    public Transform DraggableItemRoot { get; set; } = null!;

    /// <summary>Those of the page that is seen, in order.</summary>
    public List<BaseSelectItem> SelectItems { get; } = [];

    /// <summary>The building.</summary>
    public MapItem MapItem { get; private set; } = null!; // set by Init

    /// <summary>On its page.</summary>
    public int SelectedIndex { get; private set; }
    public int SelectedPage { get; private set; }

    public void Init(MapItem mapItem, int itemCount, int preSelectedIndex)
    {
        if (FindChosenBefore(mapItem) is >= 0 and var chosen) preSelectedIndex = chosen;
        Clear();
        (MapItem, _level) = (mapItem, _levelManager.GetLevel());
        PaginationArea.Init(itemCount, ItemsPerPage, ChangePage);
        (SelectedIndex, SelectedPage) = (preSelectedIndex % ItemsPerPage, preSelectedIndex / ItemsPerPage);
        PaginationArea.SetPageToItemIndex(preSelectedIndex);
    }

    public virtual void ChangePage(int page) => CreateSelectItems();

    public virtual void CreateSelectItems()
    {
        Clear();
        var first = PaginationArea.PageNumber * ItemsPerPage;
        var count = Math.Min(ItemsPerPage, PaginationArea.CollectionSize - first);
        for (var i = 0; i < count; i++) SelectItems.Add(InitCreatedSelectItem(ItemRoot, first + i));
        PlaceItems();
        if (SelectedPage != PaginationArea.PageNumber) (SelectedIndex, SelectedPage) = (0, PaginationArea.PageNumber);
        SelectItems.ElementAtOrDefault(SelectedIndex)?.SetSelected();
        PaginationArea.PreviousPageButton?.Object.SetActive(PaginationArea.PageNumber > 0);
        PaginationArea.NextPageButton?.Object.SetActive(PaginationArea.PageNumber < PaginationArea.MaxPageSize - 1);
        Refresh();
    }

    public virtual void PlaceItems()
    {
        for (var i = 0; i < SelectItems.Count; i++) Place(SelectItems[i], i, SelectItems.Count);
    }

    /// <summary>Chooses what makes this, on whatever page that is. Nothing happens if nothing does.</summary>
    public void SelectResourceItem(int resourceItem)
    {
        if (SelectItems.Find(item => item.ItemType == resourceItem) is not { } found)
        {
            var index = GetItemIndex(resourceItem);
            if (index < 0) return;
            PaginationArea.SetPageToItemIndex(index);
            found = SelectItems[PaginationArea.GetItemIndexInPage(index)];
        }
        found.SetSelected();
    }

    public virtual void OnItemSelected(BaseSelectItem selectedItem)
    {
        var building = MapItem.Definition;
        if (IsSeen && !selectedItem.IsLocked())
            BuildingLastSelectionManager.SetSelection(building.ItemType, building.ItemSubType, selectedItem.ItemType);
        SelectedIndex = SelectItems.IndexOf(selectedItem);
        foreach (var other in SelectItems.Where(other => other != selectedItem)) other.ResetSelection();
    }

    public BaseSelectItem? GetSelectedItem() => SelectItems.Find(item => item.IsSelected);
    public bool IsAnyItemSelected() => GetSelectedItem() != null;
    public void CloseAllSelectionArrows() => SelectItems.ForEach(item => item.ResetSelection());
    public List<BaseSelectItem> GetItems() => SelectItems;
    public virtual void Refresh() => SelectItems.ForEach(item => item.Refresh());

    public void Clear()
    {
        foreach (var item in SelectItems) item.Alive()?.Object.Destroy();
        SelectItems.Clear();
    }

    /// <summary>What is under the finger when something opens stays there until it is let go.</summary>
    protected override void OnUpdate()
    {
        if (MapItem is not null && IsOutdated && Input.TouchCount == 0) ListAnew();
    }

    protected abstract void ListAnew();

    /// <summary>A new level may have opened some of them.</summary>
    protected virtual bool IsOutdated => _level != _levelManager.GetLevel();

    /// <summary>Where that stands now which the player had chosen when something opened; -1 if nothing has.</summary>
    private int FindChosenBefore(MapItem building) =>
        MapItem == building && IsOutdated && GetSelectedItem() is { } chosen ? GetItemIndex(chosen.ItemType) : -1;

    /// <summary>The place in the whole list of what makes this; -1 if nothing does.</summary>
    public abstract int GetItemIndex(int resourceItemId);

    /// <summary>If not, what is chosen here isn't the player's choice.</summary>
    protected virtual bool IsSeen => true;

    /// <summary>Where the window opens.</summary>
    protected abstract int GetPreSelectedIndex();

    /// <summary>
    /// What a guide leads to, the first one if that isn't made here; without a guide what was chosen last for such a building. That the
    /// last choice doesn't count as long as the player looks for something else is meant so, unlike at beds.
    /// </summary>
    protected int FindHintedOrLast(MapItemType type, string subtype)
    {
        var hinted = GuideManager.GetPreSelectResourceItem();
        if (hinted < 0) return Math.Max(0, GetItemIndex(BuildingLastSelectionManager.GetSelection(type, subtype)));
        if (GetItemIndex(hinted) is not (var index and >= 0)) return 0;
        GuideManager.ClearPreSelectResourceItem();
        return index;
    }

    /// <summary>Makes the thing at this place of the whole list, below the given object.</summary>
    protected abstract BaseSelectItem InitCreatedSelectItem(Transform parent, int index);

    /// <summary>The arrows point at the building, wherever the window has moved.</summary>
    public void PointArrows()
    {
        foreach (var item in SelectItems) PointArrow(item);
    }

    /// <summary>Along an arc above the building, in the middle if there are few of them.</summary>
    protected virtual void Place(BaseSelectItem item, int place, int count)
    {
        var share = 0.5f + ((place - ((count - 1) / 2f)) * ArcStep);
        item.Transform.Position = new(PositionProvider.GetDistancedPosition(share, PositionProvider.GetRaidusAvarage()), 0);
        PointArrow(item);
    }

    /// <summary>For a window that hangs over a thing on the map.</summary>
    protected virtual void PointArrow(BaseSelectItem item) =>
        item.PointArrow(MapItemPopup.Of(this).WayToThing - item.Rect().AnchoredPosition);

    /// <summary>
    /// Nobody looks at a wall of things that they can't have. What can be had is shown, the next one to come, and what a guide leads to. On
    /// the first evening not even the next one.
    /// </summary>
    /// <param name="all">In the order in which they are shown.</param>
    /// <param name="product">What it makes.</param>
    /// <param name="unlockLevel">From then on.</param>
    /// <param name="isOpen">Nothing but the level is in the way; none: nothing else ever is.</param>
    protected List<T> UpToNext<T>(IReadOnlyList<T> all, Func<T, int> product, Func<T, int> unlockLevel, Func<T, bool>? isOpen = null)
        where T : class
    {
        var (level, hinted) = (_levelManager.GetLevel(), GuideManager.GetPreSelectResourceItem());
        var next = ShowsNext ? all.Where(item => !IsOpen(item)).MinBy(unlockLevel) : null;
        return [.. all.Where(item => IsOpen(item) || item == next || product(item) == hinted)];

        bool IsOpen(T item) => unlockLevel(item) <= level && isOpen?.Invoke(item) != false;
    }

    /// <summary>Whoever kept the shop when that moved has seen the next ones since then, too.</summary>
    private bool ShowsNext =>
        _keptDoors.IsOpen(LiveDoor.Shop, _configurationManager.GetIntConfiguration("Building.NextGoodsFromLevel", 1));
}
