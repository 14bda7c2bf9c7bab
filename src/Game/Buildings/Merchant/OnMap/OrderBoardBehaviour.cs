using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Buildings.Merchant.OnMap;

/// <summary>The small board beside the market: a note for each order, with a tick if it can be filled.</summary>
public sealed class OrderBoardBehaviour : MapItemBehaviour
{
    [Inject] private readonly IMerchantManager _merchantManager = null!;

    /// <summary>The first place comes first.</summary>
    public List<OrderBoardItem> BoardItemList { get; } = [];

    public override void Init()
    {
        foreach (var item in BoardItemList) item.DisableOrder();
        RefreshOrders();
        IsInitialized = true;
    }

    /// <summary>The market calls it when anything has changed there.</summary>
    public void RefreshOrders()
    {
        if (Merchant is not { } merchant) return;
        var places = new Queue<OrderBoardItem>(BoardItemList.Take(_merchantManager.GetMaxOrderCount()));
        if (_merchantManager.IsAdReadyToWatch() && places.TryDequeue(out var film)) film.SetOrderState(true, Order);
        foreach (var order in _merchantManager.GetSeenOrders(merchant))
            if (places.TryDequeue(out var place)) place.SetOrderState(_merchantManager.IsReadyToComplete(order), Order);
        foreach (var empty in places) empty.DisableOrder();
    }

    private int Order => MapItem.Renderers[0].Order;
    private MerchantModel? Merchant => _merchantManager.GetMerchantModel(MapItem.Definition.MapIndex, MapItem.Definition.Id!);
}

/// <summary>One note on it.</summary>
public sealed class OrderBoardItem : Component, IMapItemPart
{
    private Sprite? _pending;
    private Sprite? _ready;

    public SpriteRenderer Note { get; set; } = null!; // set by the template

    public void Fit(MapItemDefinition definition, Func<SpriteNameAtlasTuple, Sprite?> sprites) =>
        (_pending, _ready) =
            (sprites(new("order-note", MapItemBuilder.WorldAtlas)), sprites(new("order-note-ready", MapItemBuilder.WorldAtlas)));

    /// <param name="isReadyToComplete">The order can be filled.</param>
    /// <param name="sortingOrder">That of the stall.</param>
    public void SetOrderState(bool isReadyToComplete, int sortingOrder)
    {
        Object.SetActive(true);
        (Note.Sprite, Note.Order) = (isReadyToComplete ? _ready : _pending, sortingOrder + 1);
    }

    public void DisableOrder() => Object.SetActive(false);
}
