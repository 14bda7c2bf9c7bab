using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Taverns.Popup;

/// <summary>
/// The cards of the guests. When the window or the kitchen opens, the nearest dish comes first: what can be cooked, then what can be ready
/// soonest. From then on whoever was served goes to the end.
/// </summary>
public sealed class TavernOrdersArea : Component
{
    public const float ITEM_JUMP_DURATION = 1.3f;
    private const float NeighbourItemsDistanceY = 206;

    [Inject] private readonly ITavernManager _tavernManager = null!;
    [Inject] private readonly PotsAhead _potsAhead = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private List<TavernOrderItem> _items = [];

    /// <summary>While it holds a key, nothing can be cooked.</summary>
    public StringLockBin OrderInteractionLockBin { get; } = new();
    public TavernOrderItem? CurrentSelectedOrderItem { get; private set; }

    public IReadOnlyList<TavernOrderItem> GetOrders() => _items;
    public static Vector2 GetAnchoredPosOfOrderItem(int orderNumber) => new(0, -NeighbourItemsDistanceY * orderNumber);

    public void FillOrderItems(MapItemDefinition definition)
    {
        var slots = _tavernManager.GetTavernModel(definition.MapIndex, definition.Id!)?.Slots ?? [];
        foreach (var slot in slots)
        {
            if (slot.CharacterName == "") slot.CharacterName = _tavernManager.GetRandomAvatarId();
            var item = TavernTemplates.Order.Create(Transform);
            item.Init(this, definition, slot);
            _items.Add(item);
        }

        PutNearestFirst();
        Listen<TavernOrderCompletedSignal>(signal =>
        {
            RefreshItems();
            if (signal.CompletedOrderItem is { } served) RealignItems(served);
        });
    }

    public void PutNearestFirst() => _items = [.. _items.OrderBy(item => _potsAhead.SecondsTo(item.SlotModel))];

    public void Activate()
    {
        RefreshItems();
        foreach (var item in _items) item.Rest();
    }

    public void RefreshItems()
    {
        _items = [.. _items.OrderBy(item => item.SlotModel.State).ThenBy(item => item.RemainingCooldown)];
        for (var i = 0; i < _items.Count; i++)
        {
            _items[i].Refresh();
            _items[i].OrderNumber = i;
        }

        var chosen = CurrentSelectedOrderItem;
        if (FirstReady is { } first) first.Select();
        else UpdateSelectedItemData(null);

        // The same card may bear another order by now.
        if (chosen != null && chosen == CurrentSelectedOrderItem) _signalBus.Fire(new TavernSelectedOrderItemChangedSignal());
    }

    public void SelectFirstOrder() => FirstReady?.Select();

    internal void UpdateSelectedItemData(TavernOrderItem? item)
    {
        if (CurrentSelectedOrderItem == item && item != null) return;
        CurrentSelectedOrderItem.Alive()?.Deselect();
        CurrentSelectedOrderItem = item;
        _signalBus.Fire(new TavernSelectedOrderItemChangedSignal());
    }

    /// <summary>Pots that are being washed come last.</summary>
    private TavernOrderItem? FirstReady => _items.FirstOrDefault() is { SlotModel.State: TavernSlotState.Ready } first ? first : null;

    /// <summary>The served card jumps to its new place, the others slide up.</summary>
    private void RealignItems(TavernOrderItem causeOfRealignment)
    {
        if (causeOfRealignment.OrderNumber == causeOfRealignment.OldOrderNumber) return;
        causeOfRealignment.Transform.MoveToFront();
        foreach (var item in _items)
        {
            if (item == causeOfRealignment) TavernOrderItemAnimator.Jump(item, GetAnchoredPosOfOrderItem(item.OrderNumber));
            else TavernOrderItemAnimator.Move(item, GetAnchoredPosOfOrderItem(item.OrderNumber));
        }
    }
}
