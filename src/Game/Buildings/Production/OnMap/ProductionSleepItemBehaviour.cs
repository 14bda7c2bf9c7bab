using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Production.OnMap;

/// <summary>A workshop sleeps while nothing is made there, and smokes while something is.</summary>
public sealed class ProductionSleepItemBehaviour : BuildingSleepItemBehaviour
{
    [Inject] private readonly IProductionManager _productionManager = null!;

    /// <summary>Smoke over the chimney while somebody works inside.</summary>
    public ParticleEmitter Smoke { get; set; } = null!; // set by the template

    public override void RefreshView()
    {
        base.RefreshView();
        Smoke.SetThrowing(IsRestored() && !IsSleeping());
    }

    protected override void RegisterEvents()
    {
        UnRegisterEvents();
        SignalBus.Subscribe<ProductionStartedSignal>(OnStarted);
        SignalBus.Subscribe<ProductionCompletedSignal>(OnCompleted);
        SignalBus.Subscribe<RestorationFinishedSignal>(OnRestored);
    }

    protected override void UnRegisterEvents()
    {
        SignalBus.TryUnsubscribe<ProductionStartedSignal>(OnStarted);
        SignalBus.TryUnsubscribe<ProductionCompletedSignal>(OnCompleted);
        SignalBus.TryUnsubscribe<RestorationFinishedSignal>(OnRestored);
    }

    protected override bool IsSleeping() =>
        !_productionManager.IsAnySlotProducingInBuilding(_productionManager.GetProductionModel(MapItem.Definition));

    private void OnStarted(ProductionStartedSignal signal) => RefreshIfMine(signal.MapItemDefinition);
    private void OnCompleted(ProductionCompletedSignal signal) => RefreshIfMine(signal.MapItemDefinition);
    private void OnRestored(RestorationFinishedSignal signal) => RefreshIfMine(signal.MapItemDefinition);

    private void RefreshIfMine(MapItemDefinition building)
    {
        if (building == MapItem.Definition) RefreshView();
    }
}
