using BrindleCove.Game.Buildings.Farming.Popup;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>The garden.</summary>
public sealed class FarmingInstaller : Installer
{
    public static void RegisterTemplates()
    {
        FarmTemplates.Register();
        FarmPopupTemplates.Register();
    }

    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<MainFarmManager>().AsComponent().Single().Eager();
        Container.BindSelf<GrowingBeds>().AsComponent().Single();
        Container.BindSelf<FarmWork>().AsObject().Single();
        Container.BindSelf<FarmReminder>().AsObject().Single();
        Container.BindSelf<FarmPlacement>().AsObject().Single();
    }
}
