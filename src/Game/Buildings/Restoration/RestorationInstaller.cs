using BrindleCove.Game.Map.Behaviours;

namespace BrindleCove.Game.Buildings.Restoration;

public sealed class RestorationInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.DeclareSignal<RestorationStageCompletedSignal>().DeclareSignal<RestorationFinishedSignal>()
            .DeclareSignal<NavigatableRestorationUpdatedSignal>().DeclareSignal<RestorationResetSignal>()
            .DeclareSignal<RestorationAnimationFinishedSignal>().DeclareSignal<RestorationPopupShownSignal>()
            .DeclareSignal<RestorationPopupClosedSignal>();
    }
}
