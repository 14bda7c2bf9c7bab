using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Features;
using BrindleCove.Game.Buildings.Restoration.Ruins;

namespace BrindleCove.Game.Buildings.Restoration;

public sealed class RestorationInstaller : FeatureInstaller
{
    public override void RegisterTemplates()
    {
        RestorableTemplates.Register();
        RestorationPopupTemplate.Register();
    }

    public override void InstallBindings()
    {
        BindService<MainRestorationManager>();
        Container.BindSelf<RestorationRewards>().AsObject().Single();
        Container.BindSelf<RestorationReports>().AsObject().Single();
        Container.DeclareSignal<RestorationStageCompletedSignal>().DeclareSignal<RestorationFinishedSignal>()
            .DeclareSignal<NavigatableRestorationUpdatedSignal>().DeclareSignal<RestorationResetSignal>()
            .DeclareSignal<RestorationAnimationFinishedSignal>().DeclareSignal<RestorationPopupShownSignal>()
            .DeclareSignal<RestorationPopupClosedSignal>();
    }
}
