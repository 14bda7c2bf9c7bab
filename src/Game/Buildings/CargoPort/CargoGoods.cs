using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buildings.CargoPort;

/// <summary>What the barrels ask for, beside what the player has of it.</summary>
public sealed class CargoGoods
{
    [Inject] private readonly ExchangeRequiredAmountChecker _requiredAmountChecker = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;

    /// <summary>False: a save may hold goods of another version.</summary>
    public bool IsKnown(int goods) => _resourceItemManager.FindResourceItemInfo(goods) != null;

    /// <summary>Looks again, and lets the barrel remember it.</summary>
    public bool AreThereFor(CargoVehicleOrderModel order)
    {
        if (order.OrderState is not (CargoOrderState.Empty or CargoOrderState.OrderReady)) return false;
        order.OrderState = order.Requirements.Count == 0 ? CargoOrderState.Completed
            : _requiredAmountChecker.IsRequirementsMet(order.Requirements) ? CargoOrderState.OrderReady
            : CargoOrderState.Empty;
        return order.OrderState == CargoOrderState.OrderReady;
    }

    /// <summary>Gems for what is missing of one good.</summary>
    public int GemPriceOfMissing(ExchangeData requirement)
    {
        var missing = _requiredAmountChecker.GetMissingAmount(requirement.Type, requirement.SubType, requirement.Value);
        return _resourceItemManager.IsItemBuyableWithGem(requirement.Type, requirement.SubType)
            ? _resourceItemManager.GetGemPrice(new(requirement.Type, requirement.SubType, missing))
            : 0;
    }

    /// <summary>False, and nothing has changed, if the player can't pay.</summary>
    public bool BuyMissing(CargoVehicleOrderModel order, int price)
    {
        var missing = _requiredAmountChecker.GetMissingRequirements(order.Requirements)
            .Where(item => _resourceItemManager.IsItemBuyableWithGem(item.Type, item.SubType));
        var gems = new ExchangeData(ExchangeType.Score, ScoreType.Gem, -price);
        if (!_exchangeManagerWrapper.ProcessAtomic([gems, .. missing], LogConstants.CARGO_BUY_MISSING_INGREDIENTS)) return false;
        LogManager.LogAction(LogConstants.CARGO_BUY_MISSING_INGREDIENTS);
        return true;
    }
}
