using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.CargoPort;

/// <summary>How long ships are away, and what it costs to call one back. They go on travelling wherever the player is.</summary>
/// <param name="owner">Hears of the ships that are back.</param>
internal sealed class CargoVoyages(ITimerSubscriber owner)
{
    private const string TimerGroup = "CargoPortManagerSending"; // saves know it, and the names of the timers

    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    public bool IsAway(CargoPortModel port, CargoVehicleSlotModel slot) => _timerManager.IsTimerExist(TimerOf(port, slot));
    public float RemainingSeconds(CargoPortModel port, CargoVehicleSlotModel slot) => _timerManager.GetSecondsToFinish(TimerOf(port, slot));

    /// <summary>With everything that makes ships faster.</summary>
    public int FullSeconds(CargoPortModel port, CargoVehicleSlotModel slot) => (int)MathF.Ceiling(
        (1 - _buffManager.GetBuff(MapItemType.CargoPortBuilding, port.CargoPortBuildingType, BuffType.TimeMultiplier)) * slot.TravelTime);

    public void Begin(CargoPortModel port, CargoVehicleSlotModel slot) =>
        _timerManager.StartTimer(owner, TimerOf(port, slot), FullSeconds(port, slot), isRepeating: false);

    /// <summary>Nobody hears of an end.</summary>
    public void BreakOff(CargoPortModel port, CargoVehicleSlotModel slot) => _timerManager.DeleteTimer(TimerOf(port, slot));

    public int GemPrice(CargoPortModel port, CargoVehicleSlotModel slot) =>
        _tutorialManager.FindOpenLesson<ICargoPortLesson>()?.ShipSlotId == slot.SlotId
        ? 0
        : GemSkipPrice.Of(_configurationManager, wrapper: null, "CargoPort").For((int)RemainingSeconds(port, slot));

    public void Bind() => _timerManager.BindAllUnboundedTimers(owner, TimerGroup);
    public void Unbind() => _timerManager.UnbindGroup(TimerGroup);

    /// <summary>Whose ship it is. Nothing for a timer that isn't of a ship.</summary>
    public static (string MapIndex, string PortId, int SlotId)? Read(TimerIdentifier timer) =>
        timer.KeyName.Split(';') is [var mapIndex, var portId, var slot] && int.TryParse(slot, CultureInfo.InvariantCulture, out var slotId)
            ? (mapIndex, portId, slotId)
            : null;

    private static TimerIdentifier TimerOf(CargoPortModel port, CargoVehicleSlotModel slot) =>
        new(TimerGroup, string.Create(CultureInfo.InvariantCulture, $"{port.MapIndex};{port.MapItemDefinitionId};{slot.SlotId}"));
}
