/*
 * Runs one timer for each slot at work, keyed by the building its model describes and the slot's
 * id. Starting, asking and stopping build that key in the same way, so they meet the same timer. A
 * finished one comes back through TimerFinished, which passes the slot's id on to whoever set
 * Finished.
 */
using System.Globalization;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Production.Work;

/// <summary>One timer for each recipe that was begun.</summary>
internal sealed class ProductionTimers : ITimerSubscriber
{
    private static readonly TimedKind Kind = new()
    {
        TimerGroup = "ProductionManager-Map",
        PriceKey = "Production.Slot",
        TimeMultiplierKey = "production_time_multiplier",
        ExperienceKey = "production.experience",
        ExperienceDivider = 10,
        RoundsTwice = true,
    };

    [Inject] private readonly Container _container = null!;

    private BuildingClock? _clock;

    /// <summary>
    /// Made on first use, since a field initializer could hand over neither this object nor the
    /// injected container.
    /// </summary>
    public BuildingClock Clock => _clock ??= _container.New<BuildingClock>(Kind, this);

    /// <summary>Gets the timer whose time is up, and the place to which it belongs.</summary>
    public Action<TimerIdentifier, int>? Finished { get; set; }

    public float GetRemainingTime(ProductionModel model, ProductionSlotModel slot) => Clock.Remaining(BuildingOf(model), slot.Id);
    public bool IsRunning(ProductionModel model, ProductionSlotModel slot) => Clock.IsRunning(BuildingOf(model), slot.Id);
    public void Delete(ProductionModel model, ProductionSlotModel slot) => Clock.Stop(BuildingOf(model), slot.Id);

    /// <summary>Also ends the one that runs for this place.</summary>
    public void Start(ProductionModel model, ProductionSlotModel slot, float seconds) => Clock.Begin(BuildingOf(model), seconds, slot.Id);

    /// <summary>
    /// The part is the slot's id that Start handed to the clock, here as text; anything but a whole
    /// number would throw. While Finished is null, nothing is parsed.
    /// </summary>
    public void TimerFinished(TimerIdentifier identifier, int callTimes) =>
        Finished?.Invoke(identifier, int.Parse(BuildingClock.PartOf(identifier), CultureInfo.InvariantCulture));

    private static MapItemDefinition BuildingOf(ProductionModel model) => BuildingClock.Describe(
        model.MapIndex, MapItemType.ProductionBuilding, model.ProductionBuildingType, model.MapItemDefinitionId);
}
