using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Events;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Game.Merge.Orders;

/// <summary>Which wishes are open, what they ask for this week, and what they pay.</summary>
public sealed class MergeOrderManager : Manager, IMergeOrders
{
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly MergeEventManager _mergeEventManager = null!;
    [Inject] private readonly MergeInfoManager _mergeInfoManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private List<int> _activeOrderList = [];
    private int _totalCompletedOrderCount;

    protected override bool IsUseAssetLoader => false;

    private List<MergeOrderInfo> Orders => _mergeInfoManager.MergeOrderInfoCollection.MergeOrderInfos;

    public override IReadOnlyList<IService?> GetDependencies() => [_mergeInfoManager];

    /// <summary>Beyond the end, the last one.</summary>
    public MergeOrderInfo GetMergeOrderInfo(int index) => Orders[Math.Min(index, Orders.Count - 1)];

    /// <summary>The places of the open ones in the list of orders.</summary>
    public IReadOnlyList<int> GetActiveOrders() => _activeOrderList;
    public int GetTotalCompletedOrderCount() => _totalCompletedOrderCount;
    public void LoadTotalCompletedOrderCount(int value) => _totalCompletedOrderCount = value;

    /// <summary>Where the row has become shorter since, what was open beyond its end is the last order now.</summary>
    public void LoadActiveOrders(IReadOnlyList<int> activeOrderList)
    {
        _activeOrderList = [.. activeOrderList.Select(index => Math.Min(index, Orders.Count - 1)).Where(index => index >= 0).Distinct()];
        if (_activeOrderList.Count < GetMaxOrderCount()) FillRemainingOrders();
        _signalBus.Fire(new MergeOrderLoadedSignal());
    }

    /// <summary>How many are open at once.</summary>
    public int GetMaxOrderCount() => _totalCompletedOrderCount switch
    {
        < 3 => 1,
        < 14 => 2,
        _ => 3,
    };

    public bool IsAllOrdersCompleted() => _totalCompletedOrderCount >= Orders.Count;

    /// <summary>The things that an order asks for this week, each with its number.</summary>
    public List<(int DefinitionId, int Count)> GetRequirements(MergeOrderInfo info) =>
        _mergeEventManager.GetActiveEvent() is not { } week
            ? []
            : info.MergeOrderItemInfos.ConvertAll(ask =>
                (TileDefinitionManager.Instance.GetTileDefinition(week.Recipes[ask.RecipeIndex], ask.TierNo), ask.RequiredCount));

    /// <summary>All of it lies free on the board. Between two weeks nobody asks for anything.</summary>
    public bool IsReadyToHandIn(MergeOrderInfo info)
    {
        var asks = GetRequirements(info);
        if (asks.Count == 0) return false;
        foreach (var (definitionId, _) in asks)
        {
            var wanted = 0;
            foreach (var ask in asks) wanted += ask.DefinitionId == definitionId ? ask.Count : 0;
            if (TileRemoveManager.Instance.GetItemCountOnBoard(definitionId) < wanted) return false;
        }

        return true;
    }

    /// <summary>
    /// Takes the things off the board and pays for them, in one call: a game that ends at any moment has done both or
    /// neither. None, and nothing has changed, if something is missing.
    /// </summary>
    /// <param name="info">One of the open orders.</param>
    /// <returns>The things, as they lay on the board, in the order of the asks.</returns>
    public IReadOnlyList<TileRemoveResult>? TryHandIn(MergeOrderInfo info)
    {
        if (!_activeOrderList.Contains(Orders.IndexOf(info)) || !IsReadyToHandIn(info)) return null;
        var taken = GetRequirements(info).SelectMany(ask => Enumerable.Repeat(ask.DefinitionId, ask.Count))
            .Select(thing => TileRemoveManager.Instance.RemoveMergeItemFromBoard(thing)).ToList();
        CompleteOrderAndTryFillNextOne(info);
        _signalBus.Fire(new MergeOrderCompletedSignal());
        return taken;
    }

    /// <summary>Pays the order and opens others in its place.</summary>
    public List<int> CompleteOrderAndTryFillNextOne(MergeOrderInfo info)
    {
        var index = Orders.IndexOf(info);
        var next = GetNextOrderIndex();
        _totalCompletedOrderCount++;
        _activeOrderList.Remove(index);
        var opened = OpenFrom(next);
        if (MergeGameManager.IsManagerActive()) MergeGameManager.Instance.KeepGame();

        _exchangeManagerWrapper.HandleConditionalExchange(info.Rewards, LogConstants.MERGE_ORDER_COMPLETE, forceProcess: true);
        LogManager.LogAction(LogConstants.MERGE_ORDER_COMPLETE, index);
        TellRequiredItems();
        return opened;
    }

    /// <summary>Each thing once.</summary>
    public List<int> GetAllRequiredItemDefinitionsForOrders()
    {
        var required = new List<int>();
        foreach (var index in _activeOrderList)
        {
            foreach (var (definitionId, _) in GetRequirements(GetMergeOrderInfo(index)))
            {
                if (!required.Contains(definitionId)) required.Add(definitionId);
            }
        }

        return required;
    }

    public bool IsResourceItemGainableInMerge(int resourceSubType) => _mergeEventManager.IsMergeEnabled
        && Orders.Exists(order => order.Rewards.HasGoods(resourceSubType));

    /// <summary>Asks the save: the orders are only read when somebody sits down.</summary>
    public bool IsAnyOrderLeft => _mergeEventManager.IsMergeEnabled
        && (_mergeEventManager.Table is not { } table || table.ActiveOrderList.Count > 0 || table.CompletedOrderCount < Orders.Count);

    /// <summary>The board or the orders have changed.</summary>
    public void TellRequiredItems() => _signalBus.Fire(new MergeRefreshOrdersSignal(GetAllRequiredItemDefinitionsForOrders()));

    /// <summary>They open one after the other, so whatever isn't open below that is done: the last ones mustn't come again.</summary>
    private int GetNextOrderIndex() =>
        Math.Max(_activeOrderList.DefaultIfEmpty(-1).Max() + 1, _totalCompletedOrderCount + _activeOrderList.Count);

    private void FillRemainingOrders()
    {
        if (OpenFrom(GetNextOrderIndex()).Count > 0) _signalBus.Fire(new MergeOrderGeneratedSignal());
    }

    /// <summary>Opens orders up to the limit, as long as the list goes on.</summary>
    private List<int> OpenFrom(int next)
    {
        var opened = new List<int>();
        while (_activeOrderList.Count < GetMaxOrderCount() && next < Orders.Count && !IsAllOrdersCompleted())
        {
            _activeOrderList.Add(next);
            opened.Add(next);
            next = GetNextOrderIndex();
        }

        return opened;
    }
}
