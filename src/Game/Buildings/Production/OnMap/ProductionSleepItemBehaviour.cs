using BrindleCove.Game.Buildings.Restoration;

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
        Listen<ProductionStartedSignal>(signal => RefreshIfMine(signal.MapItemDefinition));
        Listen<ProductionCompletedSignal>(signal => RefreshIfMine(signal.MapItemDefinition));
        Listen<ProductionTimersUpdatedSignal>(signal => RefreshIfMine(signal.MapItemDefinition)); // the only one may have been called off
        Listen<RestorationFinishedSignal>(signal => RefreshIfMine(signal.MapItemDefinition));
    }

    protected override bool IsSleeping() =>
        !_productionManager.IsAnySlotProducingInBuilding(_productionManager.GetProductionModel(MapItem.Definition));
}
