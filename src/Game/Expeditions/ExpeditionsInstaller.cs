using BrindleCove.Game.Features;
using BrindleCove.Game.Moments;

namespace BrindleCove.Game.Expeditions;

/// <summary>The journey from island to island. The scene must hold a <see cref="TransitionUI"/>; <see cref="TransitionScreen"/> builds it.</summary>
public sealed class ExpeditionsInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<MainExpeditionManager>().AsComponent().Single().Eager();
        Container.BindSelf<ExpeditionJourney>().AsObject().Single();
        Container.BindSelf<ExpeditionArrival>().AsObject().Single();
        Container.BindSelf<JourneyLocks>().AsObject().Single();
        Container.BindSelf<CutsceneMaps>().AsObject().Single();
    }
}
