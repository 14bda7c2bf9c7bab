/*
 * Plays clips on small trees of objects and reads back what has become of their places, colours,
 * pictures and visibility. A test builds a tree, hands it to a StatePlayer whose first state holds
 * the clip, lets the loop run for some frames and then compares. What the clip moves is laid over
 * what the objects had themselves, and much here checks that the two stay apart. The tests of
 * curves and eases at the end calculate directly and need no frames.
 */
using BrindleCove.Support;

namespace BrindleCove.Engine.Tests.Animation;

/// <summary>What clips do to the things they play on.</summary>
public sealed class ClipTests : IDisposable
{
    private readonly TestLoop _game = TestLoop.Start();

    public void Dispose()
    {
        // The errors are copied while the loop is still there and judged after it is gone, so a
        // failing test leaves no running loop to the next one.
        string[] errors = [.. _game.Errors];
        _game.Dispose();
        Assert.Empty(errors);
    }

    [Fact]
    public void A_content_file_moves_parts_from_where_they_were_built()
    {
        var (panel, body) = Build();
        body.LocalPosition = new Vector3(10, 20, 0);
        Play(panel, Clip.Parse("Hop", """
            {"length":0.4,
             "curves":[{"path":"Body","property":"y","keys":[[0,0],[0.2,8,"Linear"],[0.4,0,"Linear"]]},
                       {"path":"Body","property":"scale","keys":[[0,0.5],[0.2,2,"OutQuad"]]},
                       {"path":"Body","property":"rotation","keys":[[0,90]]}],
             "show":[{"path":"Body/Dust","from":0.1,"to":0.3}]}
            """));
        var dust = body.Find("Dust")!.Object;

        _game.Frames(1);
        // Height is added to where the body was built: 20 + 0 now, and 20 + 8 = 28 after 0.2
        // seconds. Dust was built active, but the clip hides it outside its span from 0.1 to 0.3.
        Assert.Equal((20f, 0.5f, false), (body.LocalPosition.Y, body.LocalScale.X, dust.ActiveSelf));
        Assert.Equal(90, body.LocalEulerAngles.Z, 2);
        _game.Seconds(0.2f);
        Assert.Equal((28f, 2f, true), (MathF.Round(body.LocalPosition.Y, 3), MathF.Round(body.LocalScale.X, 3), dust.ActiveSelf));
        _game.Seconds(0.3f);
        Assert.Equal((new Vector3(10, 20, 0), false), (body.LocalPosition, dust.ActiveSelf));
    }

    [Fact]
    public void Pictures_change_also_where_a_group_fades_them()
    {
        var (wing, up) = (new SceneObject("Canvas").Add<Canvas>().Object.Add<Image>(), Sprite.Of(new Texture2D(1, 1), "up"));
        wing.Object.Add<CanvasGroup>();
        var player = Play(wing.Object, Clip.Build("Flap", 1, clip => clip
            .Flip("", (0, "up"))
            .Animate("", Property.Alpha, new Keyframe(0, 0.5f))));
        // The clip knows its picture only by the name "up", which is looked up here. It has to be
        // set before the first frame.
        player.Pictures = new(new Dictionary<string, Sprite> { ["up"] = up }, []);
        _game.Frames(2);
        // With a group the 0.5 goes there alone. If the colour took it as well, the picture would
        // be seen at a quarter.
        Assert.Equal((up, 0.5f, 1f), (wing.Sprite, wing.Object.Get<CanvasGroup>()!.Alpha, wing.Color.A));
    }

    [Fact]
    public void What_has_no_group_fades_by_its_own_colour()
    {
        var (image, leaf) = (new SceneObject("Canvas").Add<Canvas>().Object.Add<Image>(), new SceneObject("Leaf").Add<SpriteRenderer>());
        (image.Color, leaf.Tint) = (new(1, 0, 0), new(0, 1, 0));
        foreach (var part in (SceneObject[])[image.Object, leaf.Object])
            Play(part, Clip.Build("Fade", 1, clip => clip.Animate("", Property.Alpha, new Keyframe(0, 0.5f))));
        _game.Frames(2);
        // Only the alpha is replaced; red and green stay as they were set.
        Assert.Equal((new Color(1, 0, 0, 0.5f), new Color(0, 1, 0, 0.5f)), (image.Color, leaf.Tint));
    }

    [Fact]
    public void What_others_set_meanwhile_is_kept()
    {
        var (panel, body) = Build();
        Play(panel, Clip.Build("Sway", 1, clip => clip.Animate("Body", Property.X, new Keyframe(0, 3)), loops: true));
        _game.Frames(5);
        Assert.Equal(3, body.LocalPosition.X);

        body.LocalPosition = new Vector3(100, 0, 0);
        _game.Frames(5);
        // The 100 is taken as the new place, and the 3 of the clip is added once: not 3, as if the
        // change were lost, and not 115, as if each frame added to the last.
        Assert.Equal(103, body.LocalPosition.X);
    }

    [Fact]
    public void What_others_hide_while_a_clip_shows_it_is_hidden_afterwards()
    {
        var (panel, body) = Build();
        var dust = body.Find("Dust")!.Object;
        var player = Play(panel, Clip.Build("Puff", 9, clip => clip.Show("Body/Dust", 0, 9)));
        player.Graph.Add("Rest");
        _game.Frames(3);
        dust.SetActive(false);
        _game.Frames(3);
        // While the clip runs, it wins over the SetActive(false), but that call is remembered.
        // Dust was built active, so going back to the first state would wrongly show it below.
        Assert.True(dust.ActiveSelf);

        player.Play("Rest");
        _game.Frames(1);
        Assert.False(dust.ActiveSelf);
    }

    [Fact]
    public void The_next_state_puts_back_what_it_does_not_move()
    {
        var (panel, body) = Build();
        var player = Play(panel, Clip.Build("Big", 0.1f, clip => clip.Animate("Body", Property.Scale, new Keyframe(0, 4))));
        player.Graph.Add("Rest");
        _game.Frames(3);
        Assert.Equal(4, body.LocalScale.X);

        player.Play("Rest");
        _game.Frames(1);
        // "Rest" has no clip, so nothing in it sets the scale; the 1 comes from the player, which
        // takes back the 4 of the state before.
        Assert.Equal(1, body.LocalScale.X);
    }

    [Fact]
    public void A_state_that_fades_in_blends_with_the_one_before()
    {
        var (panel, body) = Build();
        var player = Play(panel, Clip.Build("Left", 9, clip => clip.Animate("Body", Property.X, new Keyframe(0, -10))));
        player.Graph.Add("Right", Clip.Build("Right", 9, clip => clip.Animate("Body", Property.X, new Keyframe(0, 10)))).FadeIn = 1;
        _game.Frames(2);
        player.Play("Right");
        _game.Frames(31);

        // About half of the second of fading has passed, so both count equally: -10 * 0.5 + 10 *
        // 0.5 = 0.
        Assert.Equal(0, body.LocalPosition.X, 1);
        _game.Seconds(1);
        Assert.Equal(10, body.LocalPosition.X);
    }

    /// <summary>
    /// The ease of a key shapes the way towards it. From 1 to 2 it is linear: 10 - 10 * 0.25 = 7.5.
    /// Before the first key and after the last their values stand still.
    /// </summary>
    [Theory]
    [InlineData(-1, 2)]
    [InlineData(0.5f, 6)]
    [InlineData(1, 10)]
    [InlineData(1.25f, 7.5f)]
    [InlineData(9, 0)]
    public void A_curve_passes_its_keys_and_stays_level_outside(float time, float value) =>
        Assert.Equal(value, new Curve(new(0, 2), new(1, 10), new(2, 0, Ease.Linear)).Evaluate(time), 3);

    [Fact]
    public void Every_ease_begins_at_0_ends_at_1_and_only_some_go_past()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            var values = Enumerable.Range(0, 101).Select(i => Easing.Evaluate(ease, i / 100f)).ToList();
            Assert.Equal((0f, 1f), (values[0], values[^1]));
            // This rests on the order of the enum: those that go past 0 or 1 must stand from
            // InBack on, the others before it.
            Assert.Equal(ease is >= Ease.InBack, values.Exists(value => value is < -0.001f or > 1.001f));
            // A step of a hundredth may change the value by a quarter at most, which finds jumps
            // between two pieces of a formula.
            for (var i = 1; i < values.Count; i++) Assert.InRange(Math.Abs(values[i] - values[i - 1]), 0, 0.25f);
        }
    }

    /// <summary>
    /// The paths "Body" and "Body/Dust" in the clips are read from the panel, which carries the
    /// player.
    /// </summary>
    private static (SceneObject Panel, Transform Body) Build()
    {
        var panel = new SceneObject("Panel");
        var body = new SceneObject("Body", panel.Transform).Transform;
        _ = new SceneObject("Dust", body);
        return (panel, body);
    }

    /// <summary>
    /// Nobody starts the state: the first one of a graph runs by itself. Tests may still add states
    /// or pictures to the player before the first frame.
    /// </summary>
    private static StatePlayer Play(SceneObject panel, Clip clip)
    {
        var player = panel.Add<StatePlayer>();
        player.Graph.Add("Play", clip);
        return player;
    }
}
