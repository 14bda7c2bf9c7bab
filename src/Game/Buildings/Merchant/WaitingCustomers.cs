using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>Nobody asks for milk before there can be a goat: whoever wants what the player can have by now steps in front of the others.</summary>
internal sealed class WaitingCustomers
{
    [Inject] private readonly GoodsInReach _goodsInReach = null!;

    /// <summary>For the places of the board that have become free.</summary>
    public void CallForward(MerchantModel merchant, int places)
    {
        for (var place = merchant.Orders.Count(order => order.SortOrder != 0); place < places; place++)
        {
            if (merchant.Orders.Skip(place).FirstOrDefault(CanBeServed) is not { } next) return;
            merchant.MoveOrder(next, place);
        }
    }

    private bool CanBeServed(MerchantOrderModel order) =>
        order.Requirements.TrueForAll(wanted => wanted.Type != ExchangeType.ResourceItem || _goodsInReach.Contains(wanted.SubType));
}
