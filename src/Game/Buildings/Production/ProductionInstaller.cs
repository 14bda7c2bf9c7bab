using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Features;

namespace BrindleCove.Game.Buildings.Production;

public sealed class ProductionInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => ProductionPopupTemplates.Register();

    public override void InstallBindings()
    {
        BindService<ProductionManager>();
        BindPart<StartProductionChecker>();
        BindPart<ClaimThenStartProductionChecker>();
        BindPart<ProductionSettings>();
        BindPart<ProductionTimers>();
        BindPart<ProductionRecipes>();
        BindPart<ProductionWork>();
        BindPart<ProductionSlots>();
        BindPart<ProductionUpgrades>();
        BindPart<ProductionReports>();
        BindPart<MissingIngredients>();
        BindPart<ClosedWorkshops>();
        BindPart<ProductionReminder>();
    }

    private void BindPart<T>() => Container.BindSelfAndInterfaces<T>().AsObject().Single();
}
