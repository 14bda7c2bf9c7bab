using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Live.Presents.Popup;

namespace BrindleCove.Game.Live.Presents;

public sealed class PresentsInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => PresentTemplates.Register();

    public override void InstallBindings()
    {
        BindService<ComebackManager>();
        BindService<DailyGiftManager>();
        Container.DeclareSignal<DailyGiftClaimedSignal>(NoSubscriber.Accept);
    }
}
