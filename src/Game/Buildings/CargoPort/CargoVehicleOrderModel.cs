/*
 * Keeps one barrel of cargo and how far it has got, and turns it into its saved record and back.
 * New barrels copy both sequences into their own lists, so the caller's lists can change later
 * without harm.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Buildings.CargoPort;

/// <summary>A barrel: what goes in, and what comes back.</summary>
public sealed class CargoVehicleOrderModel
{
    public CargoVehicleOrderModel(string orderId, IEnumerable<ExchangeData> requirements, IEnumerable<ExchangeData> rewards) =>
        (OrderId, Requirements, Rewards) = (orderId, [.. requirements], [.. rewards]);

    public CargoVehicleOrderModel(WispCargoPortOrderData saved)
        : this(saved.OrderId ?? "", saved.Requirements.CloneExchangeList(), saved.Rewards.CloneExchangeList()) =>
        OrderState = (CargoOrderState)saved.OrderState;

    public string OrderId { get; }
    public CargoOrderState OrderState { get; set; } = CargoOrderState.Empty;

    /// <summary>Nothing: it needs no loading.</summary>
    public List<ExchangeData> Requirements { get; }
    public List<ExchangeData> Rewards { get; }

    public WispCargoPortOrderData ConvertToWisp() => new()
    {
        OrderId = OrderId,
        OrderState = (int)OrderState,
        Requirements = Requirements.CloneExchangeList(),
        Rewards = Rewards.CloneExchangeList(),
    };
}

/// <summary>
/// Saves hold these numbers, so a state must keep its own. Loading leads to Completed, the ship's
/// return to RewardReady, and taking the goods to RewardClaimed.
/// </summary>
public enum CargoOrderState
{
    /// <summary>The player lacks what it asks for.</summary>
    Empty = 1,

    /// <summary>It can be loaded.</summary>
    OrderReady = 2,

    /// <summary>Loaded.</summary>
    Completed = 3,
    RewardReady = 4,
    RewardClaimed = 5,
}
