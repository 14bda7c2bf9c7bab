/*
 * Stands in for the cargo port with fixed answers and no state, so calls may come in any order. No
 * port or slot is handed out: lookups give null or an empty list, counts and times are 0, and
 * actions take nothing, give nothing and report failure where they return anything.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Tools.Designer.Idle.Buildings;

/// <summary>No ship comes in.</summary>
public sealed class MapDesignerCargoPortManager : IdleManager, ICargoPortManager
{
    public void CheckInitial(MapItemDefinition definition) { }
    public MapItemDefinition? GetDefaultMapItemDefinition() => null;
    /// <summary>
    /// Null for every index and id, so callers must be ready for a map without a port.
    /// </summary>
    public CargoPortModel? GetCargoPortModel(string mapIndex, string mapItemDefinitionId) => null;
    /// <summary>
    /// A null definition, as GetDefaultMapItemDefinition returns, is fine here.
    /// </summary>
    public IReadOnlyList<CargoVehicleSlotModel> GetSlotModels(MapItemDefinition? definition) => [];
    public bool IsAnyOrderAvailable(string mapIndex, string mapItemDefinitionId) => false;
    public int GetAvailableOrderCount(string mapIndex, string mapItemDefinitionId) => 0;
    public bool IsAnySlotClaimable(string mapIndex, string mapItemDefinitionId) => false;
    public bool IsReadyToComplete(CargoVehicleOrderModel order) => false;
    public bool IsSending(CargoPortModel port, CargoVehicleSlotModel slot) => false;
    public float GetRemainingTime(CargoPortModel port, CargoVehicleSlotModel slot) => 0;
    public int GetTravelTime(CargoPortModel port, CargoVehicleSlotModel slot) => 0;
    public bool CompleteOrder(CargoPortModel port, CargoVehicleSlotModel slot, CargoVehicleOrderModel order, Transform tweenStart) => false;
    /// <summary>
    /// Returns nothing, so a caller can't tell from the call that no reward came.
    /// </summary>
    public void ClaimReward(CargoPortModel port, CargoVehicleSlotModel slot, CargoVehicleOrderModel order, Transform tweenStart) { }
    public bool BuyNewVehicle(CargoPortModel port, CargoVehicleSlotModel slot) => false;
    public int GetCargoVehiclePrice(CargoPortModel port, CargoVehicleSlotModel slot) => 0;
    public int GetLevelLimit(CargoPortModel port, CargoVehicleSlotModel slot) => 0;
    /// <summary>
    /// 0 is no offer: BuyMissingIngredients still returns false at that price.
    /// </summary>
    public int GetMissingRequirementGemAmount(ExchangeData requirement) => 0;
    public bool BuyMissingIngredients(CargoVehicleOrderModel order, int price) => false;
    public bool SkipTimeWithGem(CargoPortModel port, CargoVehicleSlotModel slot, int price) => false;
    public int GetSkipTimeGemAmount(CargoPortModel port, CargoVehicleSlotModel slot) => 0;
    public IReadOnlyList<ExchangeData> GetRewardPool(string cargoPortBuildingType) => [];
}
