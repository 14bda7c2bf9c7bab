using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Tutorial.Lessons;

namespace BrindleCove.Game.Tests.Tutorial;

/// <summary>Its time has always come, but what it needs isn't there.</summary>
public sealed class BrokenLesson() : Lesson(nameof(BrokenLesson))
{
    internal const string Tool = "broken-lesson";

    private int _tries;

    public override bool CanActivate() => _tries < 3; // whoever tries forever ends all tests

    protected override void Begin()
    {
        _tries++;
        throw new InvalidOperationException("the coop isn't there");
    }
}

[OnlyInTool(BrokenLesson.Tool)]
public sealed class BrokenLessonInstaller : FeatureInstaller
{
    public override void InstallBindings() =>
        Container.Bind<TutorialStep>().AsMethod(container => container.New<BrokenLesson>()).Single();
}
