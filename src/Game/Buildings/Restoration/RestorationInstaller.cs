namespace BrindleCove.Game.Buildings.Restoration;

public sealed class RestorationInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<MainRestorationManager>().AsComponent().Single().Eager();
        Container.BindSelf<RestorationRewards>().AsObject().Single();
        Container.BindSelf<RestorationReports>().AsObject().Single();
        Container.DeclareSignal<RestorationStageCompletedSignal>().DeclareSignal<RestorationFinishedSignal>()
            .DeclareSignal<NavigatableRestorationUpdatedSignal>().DeclareSignal<RestorationResetSignal>()
            .DeclareSignal<RestorationAnimationFinishedSignal>().DeclareSignal<RestorationPopupShownSignal>()
            .DeclareSignal<RestorationPopupClosedSignal>();
    }
}
