/*
 * Steps through chosen quests and reports, over twelve half-second looks, what a single tutorial
 * step and its surroundings are doing. The environment variable DBG steers it, and the report
 * comes out as the message of the closing Assert.Fail. A Pupil first learns the quests, then the
 * step is watched while the pupil keeps following it.
 */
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
        // DBG is split at semicolons: quest numbers parted by commas, then the beginning of a
        // step's type name, then optionally anything at all, which sets a picture size of 1280 by
        // 720.
        var env = Environment.GetEnvironmentVariable("DBG")!.Split(';'); using var game = TestGame.Start(o => { if (env.Length > 2) o.Picture = (1280, 720); });
        var pupil = new Pupil(game);
        foreach (var q in env[0].Split(',').Select(int.Parse)) pupil.Learn(q); if (true) { new Beachcomber(game).ListenToStory(); }
        var text = "";
        var t = game.Get<ITutorialManager>();
        var steps = (List<TutorialStep>)typeof(TutorialManager).GetField("_tutorialSteps", System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance)!.GetValue(t)!;
        var s = steps.Find(x => x.GetType().Name.StartsWith(env[1]))!;
        for (var i = 0; i < 12; i++)
        {
            game.Seconds(0.5f);
            // Looks the property up two classes above the step's own; a name that isn't found
            // there gives null and prints as nothing.
            object? P(string n) => s.GetType().BaseType!.BaseType!.GetProperty(n, System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.FlattenHierarchy)?.GetValue(s);
            text += $"{i} active {t.GetActiveTutorial<TutorialStep>()?.GetType().Name} can {s.CanActivate()} goal {P("Goal")} busy {P("IsBusy")} over {P("IsOver")} quest {game.Get<IStoryQuestManager>().IsFinished(1140)} energy {game.Count(2,3)} panel {game.Get<Game.Quests.List.StoryQuestsArea>().Details.Panel.IsShown()} arrow {game.Get<Game.Tutorial.Overlay.TutorialArrowController>().IsShown}\n";
            if (i == 5) { game.Loop.SavePicture("/tmp/lessons/dbg1.png"); text += EventSystem.TopUiAt(game.Get<Game.Tutorial.Overlay.TutorialArrowController>().PointedAt)?.Name; } pupil.TryFollow(); 
        }
        Assert.Fail(text);
    }
}
