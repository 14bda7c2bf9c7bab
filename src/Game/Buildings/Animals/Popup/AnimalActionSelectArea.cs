namespace BrindleCove.Game.Buildings.Animals.Popup;

/// <summary>Basket, feed and oats: one of them is chosen.</summary>
public sealed class AnimalActionSelectArea : Component
{
    private Action<AnimalActionItem> _onActionItemSelected = _ => { };
    private IReadOnlyList<AnimalActionItem>? _animalActionItems;

    public AnimalCollectActionItem CollectActionItem { get; set; } = null!; // all are set by the template
    public AnimalFeedActionItem FeedActionItem { get; set; } = null!;
    public AnimalSpecialFeedActionItem SpecialFeedActionItem { get; set; } = null!;

    public IReadOnlyList<AnimalActionItem> AnimalActionItems =>
        _animalActionItems ??= [CollectActionItem, FeedActionItem, SpecialFeedActionItem];
    public AnimalActionItem? SelectedActionItem { get; private set; }

    /// <summary>Somebody can be fed, or has something to give.</summary>
    public bool IsWorkLeft => CollectActionItem.IsUseful || FeedActionItem.IsUseful;

    public bool IsDragging => AnimalActionItems.Any(item => item.DraggableItem.IsDragging);

    public void Init(AnimalPopup popup, AnimalRecipe recipe, Action<AnimalActionItem> onActionItemSelected)
    {
        _onActionItemSelected = onActionItemSelected;
        foreach (var item in AnimalActionItems) item.Init(popup, recipe, Select);
    }

    /// <summary>Takes up what an animal in this state needs; if it needs nothing, what any of them does.</summary>
    public void ChooseSelection(AnimalState state) => Select(AnimalActionItems.FirstOrDefault(item => item.State == state)
        ?? AnimalActionItems.FirstOrDefault(item => item.CanBeSelected) ?? FeedActionItem);

    public void RefreshInventoryAmounts()
    {
        foreach (var item in AnimalActionItems) item.Refresh();
    }

    private void Select(AnimalActionItem item)
    {
        SelectedActionItem = item;
        RefreshInventoryAmounts();
        _onActionItemSelected(item);
    }
}
