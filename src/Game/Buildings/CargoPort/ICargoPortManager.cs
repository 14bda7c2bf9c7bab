using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.CargoPort;

/// <summary>Ports: ships take barrels of goods away and come back with others.</summary>
public interface ICargoPortManager : IService
{
    /// <summary>Sees to it that the port has its berths, and that they suit the player's level.</summary>
    void CheckInitial(MapItemDefinition definition);

    /// <summary>The port of the home island; none before it is mended.</summary>
    MapItemDefinition? GetDefaultMapItemDefinition();
    CargoPortModel? GetCargoPortModel(string mapIndex, string mapItemDefinitionId);

    /// <summary>Nothing for a port that isn't mended yet.</summary>
    IReadOnlyList<CargoVehicleSlotModel> GetSlotModels(MapItemDefinition? definition);

    /// <summary>Some barrel can be loaded.</summary>
    bool IsAnyOrderAvailable(string mapIndex, string mapItemDefinitionId);
    int GetAvailableOrderCount(string mapIndex, string mapItemDefinitionId);

    /// <summary>A ship has brought something.</summary>
    bool IsAnySlotClaimable(string mapIndex, string mapItemDefinitionId);

    /// <summary>Looks again whether the player has what a barrel asks for, which the barrel then remembers.</summary>
    bool IsReadyToComplete(CargoVehicleOrderModel order);

    /// <summary>The ship is at sea.</summary>
    bool IsSending(CargoPortModel port, CargoVehicleSlotModel slot);

    /// <summary>Seconds until it is back.</summary>
    float GetRemainingTime(CargoPortModel port, CargoVehicleSlotModel slot);

    /// <summary>Seconds that the next voyage takes.</summary>
    int GetTravelTime(CargoPortModel port, CargoVehicleSlotModel slot);

    /// <summary>Loads a barrel. False, and nothing has changed, if something is missing.</summary>
    /// <param name="port">The port.</param>
    /// <param name="slot">One of its berths.</param>
    /// <param name="order">One of the barrels there.</param>
    /// <param name="tweenStart">Where on the screen the rewards begin to fly.</param>
    bool CompleteOrder(CargoPortModel port, CargoVehicleSlotModel slot, CargoVehicleOrderModel order, Transform tweenStart);

    /// <summary>Takes what a barrel has brought.</summary>
    void ClaimReward(CargoPortModel port, CargoVehicleSlotModel slot, CargoVehicleOrderModel order, Transform tweenStart);

    /// <summary>False, and nothing has changed, if the player can't pay.</summary>
    bool BuyNewVehicle(CargoPortModel port, CargoVehicleSlotModel slot);
    int GetCargoVehiclePrice(CargoPortModel port, CargoVehicleSlotModel slot);
    int GetLevelLimit(CargoPortModel port, CargoVehicleSlotModel slot);

    int GetMissingRequirementGemAmount(ExchangeData requirement);

    /// <summary>False, and nothing has changed, if the player can't pay.</summary>
    /// <param name="order">A barrel.</param>
    /// <param name="price">What the player was shown.</param>
    bool BuyMissingIngredients(CargoVehicleOrderModel order, int price);

    /// <summary>Calls the ship back. False if she isn't at sea, or if the player can't pay, who then sees the bank.</summary>
    /// <param name="port">The port.</param>
    /// <param name="slot">The berth of the ship.</param>
    /// <param name="price">What the player was shown.</param>
    bool SkipTimeWithGem(CargoPortModel port, CargoVehicleSlotModel slot, int price);
    int GetSkipTimeGemAmount(CargoPortModel port, CargoVehicleSlotModel slot);

    /// <summary>What ships may bring at this level.</summary>
    IReadOnlyList<ExchangeData> GetRewardPool(string cargoPortBuildingType);
}
