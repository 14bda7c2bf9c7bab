using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.Game.Buildings.Merchant.Popup;

/// <summary>The notes on their places. A film takes the last one.</summary>
public sealed class MerchantBoard : Component
{
    private static readonly float[] Turns = [-0.8f, 1.2f, -1.4f, 1, -1.2f, 0.6f, 0.9f, -0.7f, 1.3f];

    [Inject] private readonly IMerchantManager _merchantManager = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly RewardedAdInfoManager _rewardedAdInfoManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly QuestGoods _questGoods = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly BuildingLastSelectionManager _lastSelections = null!;

    private readonly List<MerchantOrderItem> _items = [];
    private MapItemDefinition _definition = null!; // these four are set by Init
    private MerchantModel _merchant = null!;
    private MerchantOrderDetailItem _orderDetail = null!;
    private MerchantAdDetailItem _adDetail = null!;
    private MerchantAdItem? _ad;
    private int _shownPlaces;

    public RectTransform OrderItemRoot { get; set; } = null!; // set by the template

    /// <summary>In the order in which they came.</summary>
    public IReadOnlyList<MerchantOrderItem> Items => _items;

    public void Init(
        MapItemDefinition definition, MerchantModel merchant, MerchantOrderDetailItem orderDetail, MerchantAdDetailItem adDetail)
    {
        (_definition, _merchant, _orderDetail, _adDetail) = (definition, merchant, orderDetail, adDetail);
        Listen<MerchantOrderItemSelectedSignal>(signal => _lastSelections.SetSelection(
            _definition.ItemType, _definition.ItemSubType, ByPlace.IndexOf(signal.MerchantOrderItem)));
    }

    public void SetInteractable(bool on)
    {
        foreach (var item in _items) item.SetInteractable(on);
        _ad.Alive()?.SetInteractable(on);
    }

    /// <summary>Hangs up what has no note yet.</summary>
    public void Refresh(bool animateNew)
    {
        _merchantManager.SetSortOrders(_merchant);
        if (_shownPlaces != Places) TakeDown(); // with one more the film hangs elsewhere, and notes may be smaller
        _shownPlaces = Places;
        foreach (var item in _items) item.Refresh();
        if (_ad == null && !_items.Exists(item => item.GetOrderModel().SortOrder == Places) && _merchantManager.IsAdReadyToWatch()) AddAd();
        var room = Places - (_ad == null ? 0 : 1);
        var known = _items.Count;
        foreach (var order in _merchant.Orders.Take(room).Where(order => !_items.Exists(item => item.GetOrderModel() == order)).ToList())
        {
            if (_items.Count >= room) break;
            var item = (IsLarge ? MerchantTemplates.LargeNote : MerchantTemplates.Note).Create(OrderItemRoot);
            item.SetPlace(PlaceOf(order.SortOrder - 1), TurnOf(order.SortOrder - 1));
            item.Init(_definition, _merchant, order, animateNew);
            item.ShowSelection(order == _orderDetail.Order);
            _items.Add(item);
        }

        if (animateNew && _items.Count > known) _soundManager.PlaySoundIfExists("orderArrive");
    }

    public void OnAdded(MerchantOrderModel? order)
    {
        if (order == null || !_items.Exists(item => item.GetOrderModel() == order)) Refresh(animateNew: true);
    }

    public void Remove(MerchantOrderModel order)
    {
        if (_items.Find(item => item.GetOrderModel() == order) is not { } gone) return;
        _items.Remove(gone);
        gone.Leave();
    }

    public void RemoveAd()
    {
        _ad.Alive()?.Object.Destroy();
        _ad = null;
    }

    /// <summary>
    /// A note that can be filled, first the one that the story waits for, or the one that was chosen last. None if the player is to
    /// choose. What the story needs isn't laid before them: the next click would give it away.
    /// </summary>
    public void SelectBest(bool isAutoSelected)
    {
        if (_items.Count == 0 || _tutorialManager.IsTutorialActive<IOrderChoiceLesson>()) return;
        var last = ByPlace.ElementAtOrDefault(_lastSelections.GetSelection(_definition.ItemType, _definition.ItemSubType)) ?? ByPlace[0];
        var ready = _items.FindAll(item => IsReady(item) && !TakesFromStory(item));
        var best = ready.Find(IsAwaited) ?? ready.FirstOrDefault()
            ?? (TakesFromStory(last) ? _items.Find(item => !TakesFromStory(item)) : null);
        (best ?? last).SetSelection(true, isAutoSelected);
    }

    private bool IsReady(MerchantOrderItem item) =>
        !_merchantManager.IsDeleting(item.GetOrderModel()) && _merchantManager.IsReadyToComplete(item.GetOrderModel());

    private bool IsAwaited(MerchantOrderItem item) =>
        OpeningOrders.IsOfStory(item.GetOrderModel()) && _storyQuestManager.IsActive(EggOrders.ForPella);

    private bool TakesFromStory(MerchantOrderItem item) =>
        IsReady(item) && _questGoods.FindThatMisses(item.GetOrderModel().Requirements) != null;

    /// <summary>The first note that takes nothing from the story, if there is one.</summary>
    public void SelectFirst()
    {
        if (_items.Count > 0) (_items.Find(item => !TakesFromStory(item)) ?? _items[0]).SetSelection(true, isAutoSelected: false);
    }

    /// <summary>Whoever has just come, unless they take something from the story.</summary>
    public void SelectNewest()
    {
        if (_items.Count > 0 && !TakesFromStory(_items[^1])) _items[^1].SetSelection(true, isAutoSelected: false);
        else SelectFirst();
    }

    private void TakeDown()
    {
        foreach (var item in _items) item.Object.Destroy();
        _items.Clear();
        RemoveAd();
    }

    /// <summary>The order in which a board is filled when it is opened anew.</summary>
    private List<MerchantOrderItem> ByPlace => [.. _items.OrderBy(item => item.GetOrderModel())];

    private int Places => _merchantManager.GetMaxOrderCount();

    /// <summary>Up to four notes are larger, two in a row.</summary>
    private bool IsLarge => Places <= 4;

    private void AddAd()
    {
        var info = _rewardedAdInfoManager.GetRewardedAdInfo(AdKeys.MERCHANT_ORDER_AD);
        if (!_adDetail.Init(info, _definition, _merchant)) return;
        _ad = (IsLarge ? MerchantTemplates.LargeAdNote : MerchantTemplates.AdNote).Create(OrderItemRoot);
        _ad.Rect().AnchoredPosition = PlaceOf(Places - 1);
        _ad.Init(_definition, _merchant, info!);
        _ad.ShowSelection(_adDetail.Object.ActiveSelf);
    }

    private Vector2 PlaceOf(int place) => IsLarge
        ? new(240 + (place % 2 * 450), -164 - (place / 2 * 272))
        : new(165 + (place % 3 * 300), -112 - (place / 3 * 189));

    private static float TurnOf(int place) => Turns[Math.Max(0, place) % Turns.Length];
}
