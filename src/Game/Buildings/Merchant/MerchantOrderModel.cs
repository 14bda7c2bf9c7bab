using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>What one customer wants and pays.</summary>
public sealed class MerchantOrderModel : IComparable<MerchantOrderModel>
{
    public MerchantOrderModel(string orderId, string characterName, MerchantOrderType orderType) =>
        (OrderId, CharacterName, OrderType) = (orderId, characterName, orderType);

    public MerchantOrderModel(WispMerchantOrderData saved)
        : this(saved.OrderId ?? "", saved.CharacterName ?? "", (MerchantOrderType)saved.OrderType)
    {
        Requirements = saved.Requirements.CloneExchangeList();
        Rewards = saved.Rewards.CloneExchangeList();
        SortOrder = saved.SortOrder;
    }

    /// <summary>Also the name of the timer that runs while the next customer is on the way.</summary>
    public string OrderId { get; }

    /// <summary>The customer, among those who come for this type of order.</summary>
    public string CharacterName { get; }
    public MerchantOrderType OrderType { get; }
    public List<ExchangeData> Requirements { get; init; } = [];
    public List<ExchangeData> Rewards { get; init; } = [];

    /// <summary>None: there are several, or something else.</summary>
    public int? OnlyGoods => Requirements is [{ Type: ExchangeType.ResourceItem, SubType: var goods }] ? goods : null;

    /// <summary>The place on the board, from 1. 0: it waits for one.</summary>
    public int SortOrder { get; set; }

    /// <summary>How far it moves the market towards its chest.</summary>
    public int GetOrderItemProgressContribution() => CoinsIn(Rewards);

    /// <summary>Those without a place come last.</summary>
    public int CompareTo(MerchantOrderModel? other) => PlaceOf(this).CompareTo(PlaceOf(other));

    public WispMerchantOrderData ConvertToWisp() => new()
    {
        OrderId = OrderId,
        CharacterName = CharacterName,
        OrderType = (int)OrderType,
        Requirements = Requirements.CloneExchangeList(),
        Rewards = Rewards.CloneExchangeList(),
        SortOrder = SortOrder,
    };

    internal static int CoinsIn(IEnumerable<ExchangeData> rewards) =>
        rewards.Where(reward => reward is { Type: ExchangeType.Score, SubType: ScoreType.Coin }).Sum(reward => reward.Value);

    private static int PlaceOf(MerchantOrderModel? order) => order is null or { SortOrder: 0 } ? int.MaxValue : order.SortOrder;
}
