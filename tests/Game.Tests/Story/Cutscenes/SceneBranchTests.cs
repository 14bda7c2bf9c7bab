/*
 * Checks how the player finds its way through a scene whose commands form a graph. Each command
 * names its followers in NextCommands and what must be done before it in Requirements.
 * SmallStory.Scene links a plain chain: Start comes first in Data, then the given commands in
 * order, then End. Most tests rewire these links before playing the scene and learn of its end
 * from the callback given to Then.
 */
using BrindleCove.Game.Story.Cutscenes;
using static BrindleCove.Game.Tests.Story.Cutscenes.SceneGame;

namespace BrindleCove.Game.Tests.Story.Cutscenes;

public class SceneBranchTests
{
    [Fact]
    public void One_choice_may_follow_another()
    {
        using var game = SceneGame.Start();
        var isOver = false;
        game.Get<CutsceneManager>().PlayCutscene(
            SmallStory.Scene(["CutsceneChoice", "Choice", "oak"], ["CutsceneChoice", "Choice", "pine"])).Then(() => isOver = true);
        foreach (var choice in (string[])["Choice_oak", "Choice_pine"])
        {
            Assert.False(isOver);
            game.Seconds(1);
            game.Tap(choice);
        }

        // No time passes after the second tap, so the last choice has to end the scene at once.
        Assert.True(isOver);
    }

    /// <summary>The other one is never over. The island would stay locked if the scene waited for it.</summary>
    [Theory]
    [InlineData(true, "Choice_oak")]
    [InlineData(true, "Choice_pine")]
    [InlineData(false, "Choice_pine")]
    public void Of_two_choices_side_by_side_the_player_takes_one(bool hasEachItsEnd, string choice)
    {
        using var game = SceneGame.Start();
        var scene = SmallStory.Scene(["CutsceneChoice", "Choice", "oak"], ["CutsceneChoice", "Choice", "pine"]);
        // Turns the chain into a fork: both choices now hang on the start, and neither waits for
        // the other.
        var (start, oak, pine, end) = (scene.Data[0], scene.Data[1], scene.Data[2], scene.Data[3]);
        (start.NextCommands, pine.Requirements, oak.NextCommands) = ([oak.Id, pine.Id], [start.Id], [end.Id]);
        // With one shared end that requires both choices, the one not taken would block it
        // forever. The scene must end all the same, but an error is reported. With an end for each
        // choice nothing is left open and no error may appear.
        end.Requirements = [oak.Id, pine.Id];
        if (hasEachItsEnd)
        {
            (pine.NextCommands, end.Requirements) = ([5], [oak.Id]);
            scene.Data.Add(new() { Id = 5, CommandName = CutsceneCommands.End, Requirements = [pine.Id] });
        }

        var isOver = false;
        game.Get<CutsceneManager>().PlayCutscene(scene).Then(() => isOver = true);
        game.Seconds(1);
        Assert.False(isOver);
        game.Tap(choice);
        Assert.True(isOver);
        Assert.Equal(!hasEachItsEnd, game.Errors.Any()); // the scene's author hears of it
    }

    [Fact]
    public void A_scene_that_leads_in_a_circle_is_walked_through_once()
    {
        var scene = SmallStory.Scene(Pause, Talk);
        // The way back to the Pause is put in front of the link to End, so it is met first.
        // Take(10) keeps the test finite if the iterator should go round in circles.
        scene.Data[2].NextCommands.Insert(0, scene.Data[1].Id);
        Assert.Equal(["Start", "Wait", "Dialogue", "End"],
            new CutsceneCommandIterator(scene).Take(10).Select(command => command.CommandName));
    }

    [Fact]
    public void A_scene_that_lost_its_way_ends()
    {
        using var game = SceneGame.Start();
        var scene = SmallStory.Scene(Pause);
        // The Pause now leads nowhere and End can't be reached, so the scene must be over once
        // nothing is left to play.
        scene.Data[1].NextCommands.Clear();
        var isOver = false;
        game.Get<CutsceneManager>().PlayCutscene(scene).Then(() => isOver = true);
        game.RunUntil(() => isOver);
    }

    [Fact]
    public void A_scene_that_begins_nowhere_keeps_back_no_other()
    {
        using var game = SceneGame.Start();
        var start = game.Get<CutsceneManager>().GetCutsceneInfo("moment").Data[0].Parameters;
        start.RemoveParam("CameraPosition.X");
        // Gives the start a position between two cells. The scene can't begin there, and the one
        // queued behind it must still get its turn.
        start.AddParam("CameraPosition.X", "6.5");
        SmallStory.Queue(game, "moment");
        SmallStory.Queue(game, "plain");
        game.RunUntil(() => game.IsShown("NextSpeech"));
    }

    [Fact]
    public void Branches_run_side_by_side_and_the_end_cuts_them_short()
    {
        using var game = SceneGame.Start();
        var scene = SmallStory.Scene(Pause);
        scene.Data.Add(SmallStory.Command(9, "Wait", "Duration", "40"));
        scene.Data[0].NextCommands.Add(9);
        var isOver = false;
        game.Get<CutsceneManager>().PlayCutscene(scene).Then(() => isOver = true);
        // Both branches must be running as soon as the scene starts. The end then comes through
        // the short Pause within two seconds, although the other branch would wait for 40.
        Assert.Equal(2, game.Get<CutscenePlayer>().GetPlayingCutsceneCommands().Count);
        game.RunUntil(() => isOver, maxSeconds: 2);
    }

    /// <summary>The first branch ends while it begins: nobody is there to be hidden.</summary>
    [Fact]
    public void A_branch_that_ends_at_once_leaves_the_others_their_time()
    {
        using var game = SceneGame.Start();
        var scene = SmallStory.Scene(["HideCharacter", "Character", "Bram"], ["Wait", "Duration", "2"]);
        // Makes two branches out of the chain: the hiding, which leads nowhere, and the wait,
        // which alone leads to the end. The first is done before the second has had its time, and
        // that moment must not be taken for the end of the scene.
        scene.Data[1].NextCommands.Clear();
        scene.Data[2].Requirements.Clear();
        scene.Data[0].NextCommands.Add(scene.Data[2].Id);
        var isOver = false;
        game.Get<CutsceneManager>().PlayCutscene(scene).Then(() => isOver = true);
        game.Seconds(1);
        Assert.False(isOver);
        game.RunUntil(() => isOver, maxSeconds: 2);
        Assert.Empty(game.Errors);
    }
}
