/*
 * Registers the garden's templates and binds its services: MainFarmManager as a service,
 * GrowingBeds as a component because it works in OnUpdate, and the helpers as single plain
 * objects, of which SweepHint alone is bound eagerly.
 */
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>The garden.</summary>
public sealed class FarmingInstaller : FeatureInstaller
{
    public override void RegisterTemplates()
    {
        FarmTemplates.Register();
        FarmPopupTemplates.Register();
    }

    public override void InstallBindings()
    {
        BindService<MainFarmManager>();
        Container.BindSelf<GrowingBeds>().AsComponent().Single();
        Container.BindSelf<FarmWork>().AsObject().Single();
        Container.BindSelfAndInterfaces<SweepHint>().AsObject().Single().Eager();
        Container.BindSelf<FieldRound>().AsObject().Single();
        Container.BindSelf<WantedCrops>().AsObject().Single();
        Container.BindSelf<FarmPlacement>().AsObject().Single();
    }
}
