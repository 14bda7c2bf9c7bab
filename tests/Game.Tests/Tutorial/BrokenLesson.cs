/*
 * A lesson that throws on purpose at one of three places, to show how the tutorial copes with it.
 * The place is chosen by part: LookFor is called at all three but throws only where its argument
 * equals part. Each installer binds the lesson as a TutorialStep for the tool named by the same
 * constant.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Tutorial.Lessons;

namespace BrindleCove.Game.Tests.Tutorial;

/// <summary>Its time has always come, but what it needs isn't there.</summary>
/// <param name="part">Where it looks for that.</param>
public sealed class BrokenLesson(string part) : GuidedLesson(nameof(BrokenLesson))
{
    internal const string InQuestion = "lesson-broken-in-question";
    internal const string InBeginning = "lesson-broken-in-beginning";
    internal const string InFollowing = "lesson-broken-in-following";

    /// <summary>
    /// Counts throws, not calls, for LookFor returns before it where part differs.
    /// </summary>
    private int _tries;

    public override bool CanActivate()
    {
        // For InQuestion the first three calls throw and the fourth returns false. For the other
        // parts it returns true until three throws have happened elsewhere.
        if (_tries < 3) LookFor(InQuestion); // whoever tries forever ends all tests
        return _tries < 3;
    }

    protected override bool IsOver
    {
        get
        {
            // Either throws or says that the lesson goes on, so it never ends by itself.
            LookFor(InFollowing);
            return false;
        }
    }

    protected override void Begin()
    {
        // The base goes first, so the lesson breaks after it has begun.
        base.Begin();
        LookFor(InBeginning);
    }

    protected override Prompt? Next() => null;

    private void LookFor(string where)
    {
        if (part != where) return;
        _tries++;
        throw new InvalidOperationException("the coop isn't there");
    }
}

public abstract class BrokenLessonInstaller(string part) : FeatureInstaller
{
    public override void InstallBindings() =>
        Container.Bind<TutorialStep>().AsMethod(container => container.New<BrokenLesson>(part)).Single();
}

[OnlyInTool(BrokenLesson.InQuestion)]
public sealed class LessonBrokenInQuestionInstaller() : BrokenLessonInstaller(BrokenLesson.InQuestion);

[OnlyInTool(BrokenLesson.InBeginning)]
public sealed class LessonBrokenInBeginningInstaller() : BrokenLessonInstaller(BrokenLesson.InBeginning);

[OnlyInTool(BrokenLesson.InFollowing)]
public sealed class LessonBrokenInFollowingInstaller() : BrokenLessonInstaller(BrokenLesson.InFollowing);
