/*
 * Walks through the people tool in one long session: choosing a person and a clip, stopping and
 * resuming it, reading the list of mistakes, and getting new characters while the desk is open.
 * The steps build on each other, as the goat chosen in the middle must still be there after the
 * desk is made anew at the end. Goat and Leap read the desk variable at each call, so it has to be
 * set to the new desk first.
 */
using BrindleCove.ContentTools.Serving;
using BrindleCove.Game.Common.Features;
using BrindleCove.Tools.Designer.Making;
using BrindleCove.Tools.Designer.People;

namespace BrindleCove.Tools.Tests.Designer;

public sealed class PeopleTests
{
    [Fact]
    public void Everybody_is_seen_from_all_sides_while_he_works()
    {
        using var game = TestGame.Start(start =>
        {
            start.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = DesignerTool.People };
            start.Enters = false;
        });
        game.RunUntil(() => game.IsShown("ChooseBram"), maxSeconds: 30);
        game.Tap("ChooseBram");
        game.RunUntil(() => game.IsShown("ChooseChop"));
        game.Tap("ChooseChop");
        game.Seconds(1);
        var figures = new List<RigImage>();
        foreach (var root in Scenes.Active.Roots) root.GetAll(figures, below: true);
        // The same person stands there five times, once for each side, and all of them must play
        // the same clip.
        Assert.Equal(5, figures.Count);
        Assert.All(figures, figure => Assert.Equal("Chop", figure.Track0.Current?.Name));
        // The one button stops at the first tap and goes on at the second, so the expected speed
        // is 0 and then 1.
        foreach (var speed in (float[])[0, 1])
        {
            game.Tap("StopButton");
            Assert.All(figures, figure => Assert.Equal(speed, figure.Track0.Speed));
        }

        // A goat has no parts, and is shown by his pictures.
        var desk = Scenes.First<PeopleDesk>()!;
        // Scrolls the list to its end, since the goat's button must be in view to be tapped.
        desk.People.NormalizedPosition = Vector2.Zero;
        game.Seconds(0.5f);
        game.Tap("ChooseGoat");
        game.Seconds(1);
        Assert.True(game.IsShown("FlatFigure"));
        game.Tap("ChooseBeGlad");
        game.Seconds(0.5f);
        Assert.True(Leap() > 10, "The goat hardly leaps");
        game.Tap("StopButton");
        game.Frames(2);
        Assert.Equal(0, Leap());
        game.Tap("StopButton");
        Assert.True(Leap() > 10, "The goat doesn't go on");

        var maker = game.Get<IslandMaker>();
        maker.Hear(ServerWords.Making);
        maker.Hear($"{ServerWords.Mistake} clips/people/Chop.json: there is no bone \"Tail\".");
        maker.Hear(ServerWords.Checked);
        game.Frames(2);
        Assert.True(game.IsShown(nameof(MistakeList)));

        // What is told again outlives one more round of making and is gone after the next, so the
        // loop expects the message first and then an empty list.
        maker.TellAgain(["Take it out there."]); // as a save does that has made the files right otherwise
        foreach (var told in (string[][])[["Take it out there."], []])
        {
            maker.Hear(ServerWords.Making);
            maker.Hear(ServerWords.Checked);
            Assert.Equal(told, maker.Mistakes);
        }

        maker.Blame("One", "Two", "Three", "Four");
        game.Frames(2);
        // Three mistakes fit on a page. The fourth comes with a click, and the text then starts
        // with it.
        Assert.EndsWith("Three\n1 to 3 of 4. Click for more", Scenes.First<MistakeList>()!.Text.Text, StringComparison.Ordinal);
        game.Tap(nameof(MistakeList));
        game.Frames(2);
        Assert.StartsWith("Four\n", Scenes.First<MistakeList>()!.Text.Text, StringComparison.Ordinal);

        maker.Hear($"{ServerWords.Made} characters"); // somebody has saved a drawing
        maker.Hear(ServerWords.Done);
        // Waits for another desk object, as the old one would still answer for a while.
        game.RunUntil(() => Scenes.First<PeopleDesk>() is { } now && now != desk);
        desk = Scenes.First<PeopleDesk>()!;
        game.RunUntil(() => game.IsShown("FlatFigure"));
        game.Seconds(0.5f);
        Assert.Equal("BeGlad", Goat().Current().Name);
        Assert.Empty(game.Errors);

        StatePlayer Goat() => desk.Sides[0].Place.Object.GetBelow<StatePlayer>()!;

        // Measures how far the goat's picture moves up and down within 200 frames. A stopped clip
        // gives exactly 0.
        float Leap()
        {
            var heights = new List<float>();
            for (var frame = 0; frame < 200; frame++)
            {
                game.Frames(1);
                heights.Add(Goat().Transform.Children.Single().Position.Y);
            }

            return heights.Max() - heights.Min();
        }
    }
}
