using BrindleCove.Game.Cheats;
using BrindleCove.Game.Features;
using BrindleCove.Game.Moments;
using BrindleCove.Game.Tutorial.Lessons;

namespace BrindleCove.Game.Tutorial;

/// <summary>The lessons and the choice of the opening path.</summary>
public sealed class TutorialInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<TutorialManager>().AsComponent().Single().Eager();
        Container.BindSelf<LessonHandovers>().AsObject().Single();
        Container.BindSelf<HeldLocksKey>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<EarlyGameAbTestManager>().AsComponent().Single().Eager();
    }
}
