using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>One market: its board and how near its chest is.</summary>
public sealed class MerchantModel
{
    private readonly List<MerchantOrderModel> _orders = [];

    public MerchantModel(string mapItemDefinitionId, Vector2I mainPosition, string merchantBuildingType) =>
        (MapItemDefinitionId, MainPosition, MerchantBuildingType) = (mapItemDefinitionId, mainPosition, merchantBuildingType);

    public MerchantModel(WispMerchantData saved)
        : this(saved.MapItemDefinitionId ?? "", new(saved.X, saved.Y), saved.MerchantBuildingType ?? "")
    {
        (OrderProgress, OrderTarget) = (saved.OrderProgress, saved.OrderTarget);
        (TotalCompletedCount, EnergyCounter) = (saved.TotalCompletedCount, saved.EnergyCounter);
        _orders.AddRange(saved.Orders.Select(order => new MerchantOrderModel(order)));
    }

    public string MapItemDefinitionId { get; }
    public Vector2I MainPosition { get; }
    public string MerchantBuildingType { get; }

    /// <summary>Coins earned since the last chest.</summary>
    public int OrderProgress { get; set; }

    /// <summary>Coins from one chest to the next.</summary>
    public int OrderTarget { get; set; }
    public int TotalCompletedCount { get; set; }

    /// <summary>Orders until one pays energy. As long as such a one is there, none is counted.</summary>
    public int EnergyCounter { get; set; }

    /// <summary>By their places on the board. It may hold more than the board has room for: those wait.</summary>
    public IReadOnlyList<MerchantOrderModel> Orders => _orders;

    /// <summary>The last one that went, served or not.</summary>
    public MerchantOrderModel? Left { get; private set; }

    public void AddOrder(MerchantOrderModel order) => _orders.Add(order);

    public void DeleteOrder(MerchantOrderModel order)
    {
        Left = order;
        _orders.Remove(order);
    }

    /// <summary>To this place in the list. Who has which place on the board is for <see cref="SetSortOrders"/>.</summary>
    public void MoveOrder(MerchantOrderModel order, int index)
    {
        _orders.Remove(order);
        _orders.Insert(index, order);
    }

    public void DeleteAllOrders() => _orders.Clear();

    /// <summary>Gives each of the first orders a place, and brings all into the order of their places.</summary>
    /// <param name="places">How many the board has.</param>
    public void SetSortOrders(int places)
    {
        var shown = _orders.Take(Math.Max(0, places)).ToList();
        var free = new Queue<int>(Enumerable.Range(1, shown.Count).Except(shown.Select(order => order.SortOrder)));
        foreach (var order in shown.Where(order => order.SortOrder == 0))
            if (free.TryDequeue(out var place)) order.SortOrder = place;

        var sorted = _orders.OrderBy(order => order).ToList(); // unlike List.Sort it keeps those without a place in their order
        _orders.Clear();
        _orders.AddRange(sorted);
    }

    public WispMerchantData ConvertToWisp() => new()
    {
        MapItemDefinitionId = MapItemDefinitionId,
        X = MainPosition.X,
        Y = MainPosition.Y,
        MerchantBuildingType = MerchantBuildingType,
        OrderProgress = OrderProgress,
        OrderTarget = OrderTarget,
        TotalCompletedCount = TotalCompletedCount,
        EnergyCounter = EnergyCounter,
        Orders = _orders.ConvertAll(order => order.ConvertToWisp()),
    };
}
