/*
 * Plays the flight desk with taps, typed numbers and keys, and judges it by the icons found in the
 * scene. Both tests begin with Start, which returns once a field of the desk is shown, so that
 * they can go on at once. The steps of the first test build on one another: its two measured
 * flights leave two icons behind, and the later counts start from these.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Tools.Designer.Flight;

namespace BrindleCove.Tools.Tests.Designer;

public sealed class FlightTests
{
    [Fact]
    public void Icons_fly_from_wherever_a_designer_clicks_as_the_numbers_say()
    {
        using var game = Start();
        var manager = Scenes.First<TestBezierTweenManager>()!;
        var place = Screen.Size * new Vector2(0.45f, 0.8f);

        // A wide bow leaves the straight way further than a narrow one, and the icon stays at its goal.
        float[] bows = [FindBow("0"), FindBow("900")];
        Assert.True(bows[1] > bows[0] + 50, $"{bows[0]} and {bows[1]} pixels");
        Assert.Equal(2, Icons().Count);
        Assert.All(Icons(), icon => Assert.Equal(manager.Target.Position, icon.Transform.Position));

        // With a width of zero the tap adds no icon, so the count stays at two. The field gets a
        // usable number again before the rewards have to fly.
        Write("maxDiffX", "0");
        game.Loop.Finger.Tap(place);
        game.Frames(2);
        Assert.Equal(2, Icons().Count); // it would divide by nothing
        Write("maxDiffX", "500");

        // All icons of a reward set out one after the other, and are gone when they have arrived.
        foreach (var kind in Enumerable.Range(0, TestBezierTweenManager.Kinds.Count))
        {
            manager.Choose(TestBezierTweenManager.Kinds[kind]);
            (manager.TestRewardTween, manager.tweenCount) = (true, 3);
            // Two icons stay from before and three set out, which makes five. Four seconds later
            // the two are left, so the next kind starts from the same count.
            game.Loop.Finger.Tap(place);
            game.Frames(2);
            Assert.Equal(5, Icons().Count);
            game.Seconds(4);
            Assert.Equal(2, Icons().Count);
        }

        Assert.Empty(game.Errors);

        List<JumpingRewardTween> Icons() => [.. Scenes.All<JumpingRewardTween>().Where(icon => icon != manager.TweenObject)];

        void Write(string field, string text) =>
            Scenes.All<InputField>().First(input => input.Object.Name == "Field" + field).Text = text;

        float FindBow(string maxMultiplier)
        {
            Write("maxMultiplier", maxMultiplier);
            var before = Icons();
            game.Loop.Finger.Tap(place);
            game.Frames(2);
            // Exactly one icon may be new after the tap, else Single throws.
            var (icon, bow) = (Icons().Except(before).Single(), 0f);
            var way = Vector2.Normalize(manager.Target.Position.AsVector2() - place);
            for (var frame = 0; frame < 90; frame++)
            {
                game.Frames(1);
                var gone = icon.Transform.Position.AsVector2() - place;
                // As way has length one, this cross product is the distance from the straight line
                // in pixels: way (1, 0) and gone (30, -40) give 40. The largest of 90 frames
                // counts.
                bow = Math.Max(bow, MathF.Abs((gone.X * way.Y) - (gone.Y * way.X)));
            }

            return bow;
        }
    }

    /// <summary>The numbers that they have tried out would be gone.</summary>
    [Fact]
    public void Whoever_closes_the_list_of_kinds_with_a_key_goes_on_trying()
    {
        using var game = Start();
        var kinds = Scenes.First<FlightBoard>()!.Kinds;
        game.Tap(kinds.Object.Name);
        Assert.True(kinds.IsOpen);
        game.Press(Key.Escape);
        Assert.Equal((false, false), (kinds.IsOpen, game.Loop.Loop.IsQuitting));
        // The first Escape was spent on the list; with the list closed, the same key quits.
        game.Press(Key.Escape);
        Assert.True(game.Loop.Loop.IsQuitting);
    }

    private static TestGame Start()
    {
        var game = TestGame.Start(start =>
        {
            start.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = DesignerTool.Flight };
            start.Enters = false;
        });
        game.RunUntil(() => game.IsShown("FieldmaxMultiplier"), maxSeconds: 30);
        return game;
    }
}
