using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Live.Cascades.Progress;

namespace BrindleCove.Game.Live.Cascades;

public sealed class CascadesInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => MilestoneTemplates.Register();

    public override void InstallBindings()
    {
        BindService<CascadeInfoManager>();
        BindService<CascadeInventoryResetter>();
        BindService<CascadeManager>();
        Container.DeclareSignal<CascadeStatusSignal>(NoSubscriber.Accept);
        Container.DeclareSignal<CascadePeriodEndedSignal>(NoSubscriber.Accept);
        Container.DeclareSignal<CascadeProgressModelCreatedSignal>(NoSubscriber.Accept);
        Container.DeclareSignal<CascadeProgressModelRemovedSignal>(NoSubscriber.Accept);
        Container.DeclareSignal<CascadeProgressUpdatedSignal>(NoSubscriber.Accept);
        Container.DeclareSignal<CascadeMultipleProgressEndedSignal>(NoSubscriber.Accept);
        Container.DeclareSignal<CascadeStageEndTweenSignal>(NoSubscriber.Accept);
    }
}
