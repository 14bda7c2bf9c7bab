using BrindleCove.Game.Moments;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Tutorial;
using BrindleCove.Game.Tutorial.Lessons;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Tutorial;

public class DebugTests
{
    [Fact]
    public void Dbg()
    {
        using var game = TestGame.Start();
        var pupil = new Pupil(game);
        pupil.Learn(1137); pupil.Learn(1138);
        var text = "";
        var t = game.Get<ITutorialManager>();
        var steps = (List<TutorialStep>)typeof(TutorialManager).GetField("_tutorialSteps", System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance)!.GetValue(t)!;
        var s = steps.Find(x => x.GetType().Name.StartsWith("Wake"))!;
        for (var i = 0; i < 30; i++)
        {
            game.Seconds(0.5f);
            object? P(string n) => s.GetType().BaseType!.BaseType!.GetProperty(n, System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.FlattenHierarchy)?.GetValue(s);
            text += $"{i} active {t.GetActiveTutorial<TutorialStep>()?.GetType().Name} can {s.CanActivate()} goal {P("Goal")} busy {P("IsBusy")} over {P("IsOver")} arrow {game.Get<Game.Tutorial.Overlay.TutorialArrowController>().IsShown}\n";
            if (i == 4) new Beachcomber(game).ListenToStory();
        }
        Assert.Fail(text);
    }
}
