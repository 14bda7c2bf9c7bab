/*
 * Hooks workshops into the game: RegisterTemplates registers the templates for the map and the
 * popup, and InstallBindings binds the manager as a service and its helpers as single objects. The
 * helpers inject one another, so they have to be bound together here.
 */
using BrindleCove.Game.Buildings.Production.OnMap;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Buildings.Production;

public sealed class ProductionInstaller : FeatureInstaller
{
    public override void RegisterTemplates()
    {
        WorkshopTemplates.Register();
        ProductionPopupTemplates.Register();
    }

    public override void InstallBindings()
    {
        BindService<ProductionManager>();
        BindPart<Workshops>();
        BindPart<WorkshopSteps>();
        BindPart<StartProductionChecker>();
        BindPart<ClaimThenStartProductionChecker>();
        BindPart<ProductionSettings>();
        BindPart<ProductionTimers>();
        BindPart<ProductionRecipes>();
        BindPart<RecipeQuests>();
        BindPart<ProductionWork>();
        BindPart<ProductionSlots>();
        BindPart<ProductionUpgrades>();
        BindPart<ProductionReports>();
        BindPart<MissingIngredients>();
        BindPart<ClosedWorkshops>();
        Container.BindSelf<ProductionProductUIHandler>().AsComponent().Single().Eager();
    }

    /// <summary>
    /// One instance serves all who inject it, so the Save callback that the manager sets on
    /// Workshops is there for the other parts too.
    /// </summary>
    private void BindPart<T>() => Container.BindSelfAndInterfaces<T>().AsObject().Single();
}
