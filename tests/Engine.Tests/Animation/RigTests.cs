/*
 * Checks a Rig from two sides: where its joints are, and what is drawn of it. The heading chooses
 * a view and whether it is mirrored, clips on Track0 lay movements and looks over that, and parts
 * set by hand come back when the clip no longer claims them. Tests of joints and tracks share one
 * figure without pictures; those about looks build their own from painted squares and read the
 * colour from the easel. The easel owns the loop that moves time for all of them.
 */
using BrindleCove.Support;
using BrindleCove.Tests.Engine.Graphics;

namespace BrindleCove.Engine.Tests.Animation;

/// <summary>Figures of several views: which one is seen, what it wears, and what hangs on their joints.</summary>
public sealed class RigTests : IDisposable
{
    /// <summary>
    /// Ten pixels are one unit, and a joint adds to the one it is in: the head is at -2 / 10 = -0.2
    /// and (20 + 10) / 10 = 3. The view of 315 moves the head to -0.4. Three of the eight
    /// directions have no view here and are made by mirroring.
    /// </summary>
    private static readonly RigShape Shape = RigShape.Parse("""
        {"pixelsPerUnit":10,
         "joints":[{"name":"ground","at":[3,0]},{"name":"torso","at":[0,20]},{"name":"head","in":"torso","at":[-2,10]},{"name":"hand","in":"torso","at":[5,0]}],
         "views":{
           "225":[{"joint":"torso","slot":"torso","sprite":"front"}],
           "270":[{"joint":"torso","slot":"torso","sprite":"front-left"}],
           "315":[{"joint":"head","at":[-4,10]},{"joint":"torso","slot":"torso","sprite":"left"}],
           "0":[{"joint":"torso","slot":"torso","sprite":"back-left"}],
           "45":[{"joint":"torso","slot":"torso","sprite":"back"}]}}
        """);

    // The pictures of a face are called by their colours.
    private const string Open = "00ff00";
    private const string Shut = "ff0000";
    private const string Behind = "0000ff";
    private const string Mask = "ffff00";
    /// <summary>
    /// The black of the empty easel, and in the cases below also the sign for an empty slot.
    /// </summary>
    private const string Nothing = "000000";

    /// <summary>
    /// From behind there is no "shut", so a clip that asks for it there gets the picture of "open".
    /// The names of the sprites are their colours, which lets a test compare name and drawing.
    /// </summary>
    private static readonly RigShape Face = RigShape.Parse($$$"""
        {"joints":[{"name":"head","at":[0,0]}],
         "views":{
           "270":[{"joint":"head","slot":"eyes","looks":{"open":"{{{Open}}}","shut":"{{{Shut}}}"}}],
           "45":[{"joint":"head","slot":"eyes","looks":{"open":"{{{Behind}}}"}}]}}
        """);

    /// <summary>
    /// The coat is listed first but has the higher order, so it lies over the shirt and hides it.
    /// </summary>
    private static readonly RigShape Coat = RigShape.Parse($$$"""
        {"joints":[{"name":"body"}],
         "views":{"270":[
           {"joint":"body","slot":"coat","sprite":"{{{Open}}}","order":1},
           {"joint":"body","slot":"shirt","sprite":"{{{Shut}}}"}]}}
        """);

    private readonly Easel _easel = new();
    private readonly TestLoop _game;
    private readonly Rig _rig;
    /// <summary>
    /// Set by a test that causes an error on purpose; else Dispose fails the test for it.
    /// </summary>
    private bool _expectsErrors;

    public RigTests()
    {
        _game = _easel.Loop;
        _rig = new SceneObject("Figure").Add<Rig>();
        // The atlas is empty, as the tests on this figure ask only for joints and for the ends of
        // clips. It knows "Nod" and "Step" and nothing else.
        _rig.Become(Shape, new SpriteAtlas(new Dictionary<string, Sprite>(), []), [Nod(), Step()]);
    }

    public void Dispose()
    {
        // Copied before the easel goes, since that takes the loop with it, and judged only after
        // everything is cleaned up.
        string[] errors = _expectsErrors ? [] : [.. _game.Errors];
        _easel.Dispose();
        Assert.Empty(errors);
    }

    /// <summary>
    /// 180, 135 and 90 are the views of 270, 315 and 0 turned round, so x changes its sign: -0.4 at
    /// 315 becomes 0.4 at 135. Headings in between take the nearest view, as 300 is 15 degrees from
    /// 315 but 30 from 270, and -45 is the same as 315.
    /// </summary>
    [Theory]
    [InlineData(270, -0.2f, 3)]
    [InlineData(180, 0.2f, 3)]
    [InlineData(315, -0.4f, 3)]
    [InlineData(135, 0.4f, 3)]
    [InlineData(300, -0.4f, 3)]
    [InlineData(-45, -0.4f, 3)]
    [InlineData(0, -0.2f, 3)]
    [InlineData(90, 0.2f, 3)]
    [InlineData(225, -0.2f, 3)]
    [InlineData(45, -0.2f, 3)]
    public void Eight_directions_are_made_of_five_views(float heading, float headX, float headY)
    {
        _rig.Heading = heading;
        var head = _rig.Joint("head")!;
        Assert.Equal((headX, headY), (head.LocalPosition.X, head.LocalPosition.Y));
    }

    [Theory]
    [InlineData(270)]
    [InlineData(180)]
    public void The_shadow_stays_on_its_side(float heading)
    {
        _rig.Heading = heading;
        var ground = _rig.Joint("ground")!;
        // Mirroring would bring the 0.3 to -0.3, as it does with the head. The ground joint keeps
        // place, scale and angle, so what hangs on it isn't turned round either.
        Assert.Equal((0.3f, Vector3.One), (ground.LocalPosition.X, ground.LocalScale));
        Assert.Equal(0, ground.LocalEulerAngles.Z, 1);
    }

    [Fact]
    public void What_hangs_on_a_joint_follows_the_clip()
    {
        // The hand is 0.5 to the right of the torso, which is 2 high. A quarter turn brings it 0.5
        // above the torso: x = 0 and y = 2 + 0.5. The clip lasts 0.2 seconds and holds its last
        // pose after that, as it doesn't loop.
        var hand = _rig.Joint("hand")!;
        _rig.Heading = 270;
        _rig.Track0.Play("Nod", loop: false);
        _game.Seconds(0.3f);

        // The torso has turned by 90 degrees, and the hand with it.
        Assert.Equal((0f, 2.5f), (MathF.Round(hand.LocalPosition.X, 3), MathF.Round(hand.LocalPosition.Y, 3)));
        Assert.Equal(90, hand.LocalEulerAngles.Z, 1);

        _rig.Heading = 180;
        Assert.Equal(2.5f, hand.LocalPosition.Y, 3);
        // Mirrored, a turn by 90 goes the other way, and -90 is read as 270. The height stays, and
        // no frame is needed between the new heading and the question.
        Assert.Equal(270, hand.LocalEulerAngles.Z, 1);
    }

    [Fact]
    public void From_the_front_a_third_of_each_turn_is_seen()
    {
        var hand = _rig.Joint("hand")!;
        _rig.Heading = 225;
        _rig.Track0.Play("Nod", loop: false);
        _game.Seconds(0.3f);
        // "Nod" turns the torso by 90 degrees, of which 90 / 3 = 30 arrive at this view; the view
        // from the side in the test above takes all 90.
        Assert.Equal(30, hand.LocalEulerAngles.Z, 1);
    }

    /// <param name="heading">Where it has turned before anything is played.</param>
    /// <param name="part">What was put into the slot; none leaves it as it was drawn.</param>
    /// <param name="clip">Plays for a while.</param>
    /// <param name="during">What is to be seen meanwhile.</param>
    /// <param name="otherwise">What is to be seen before, and after it.</param>
    [Theory]
    [InlineData(270, null, "Blink", Shut, Open)]
    [InlineData(270, null, "Hide", Nothing, Open)]
    [InlineData(270, Mask, "Blink", Shut, Mask)]
    [InlineData(270, Mask, "Hide", Nothing, Mask)]
    [InlineData(270, Nothing, "Blink", Shut, Nothing)]
    [InlineData(45, null, "Blink", Behind, Behind)] // from there nobody sees whether they are shut
    [InlineData(45, Mask, "Blink", Behind, Mask)]
    [InlineData(45, Nothing, "Hide", Nothing, Nothing)]
    public void A_clip_chooses_what_a_figure_wears_and_then_whoever_dressed_it(
        float heading, string? part, string clip, string during, string otherwise)
    {
        var face = new SceneObject("Face").Add<Rig>();
        var pictures = new[] { Open, Shut, Behind }.ToDictionary(color => color, color => Easel.Paint(color));
        face.Become(Face, new SpriteAtlas(pictures, []), [Blink(), Hide(), Nod()]);
        face.Heading = 270;
        Assert.Equal(Open, Seen());

        face.Heading = heading;
        Assert.Equal(heading == 270 ? Open : Behind, Seen());
        // A null empties the slot, which is something else than never having called SetPart: then
        // the figure wears what its view says.
        if (part != null) face.SetPart("eyes", part == Nothing ? null : Easel.Paint(part));
        Assert.Equal(otherwise, Seen());

        face.Track0.Play(clip, loop: false);
        Assert.Equal(during, Seen());
        // Turning round while the clip holds its look must choose again among the pictures of the
        // new view. "Blink" at 45 shows the one from behind, at 270 the shut one, and back at 45
        // the first again.
        face.Heading = 270;
        Assert.Equal(clip == "Hide" ? Nothing : Shut, Seen());
        face.Heading = heading;
        Assert.Equal(during, Seen());

        // "Nod" says nothing about the eyes, so the hold of the clip before ends and what was put
        // on, or drawn, returns.
        face.Track0.Play("Nod", loop: false);
        Assert.Equal(otherwise, Seen());

        string Seen()
        {
            var drawn = _easel.ColorAt();
            // Part has to name what is really drawn, also during a clip, and be null where nothing
            // is.
            Assert.Equal(drawn, face.Part("eyes")?.Name ?? Nothing);
            return drawn;
        }
    }

    /// <summary>What a coat hides mustn't shine through while its wearer fades, and no material stays on what has had one.</summary>
    [Fact]
    public void A_figure_is_looked_at_as_one_picture()
    {
        var figure = new SceneObject("Figure").Add<Rig>();
        var pictures = new[] { Open, Shut }.ToDictionary(color => color, color => Easel.Paint(color));
        figure.Become(Coat, new SpriteAtlas(pictures, []), []);
        Assert.Equal(Open, _easel.ColorAt());
        figure.Tint = figure.Tint.WithAlpha(0.5f);
        // Half of the green over black is 008000. If each part faded alone, the shirt would shine
        // through: red at 80, halved by the coat to 40, would give 408000.
        Assert.True(Easel.IsNear("008000", _easel.ColorAt()));
        figure.Tint = figure.Tint.WithAlpha(0);
        Assert.Equal(Nothing, _easel.ColorAt());

        (figure.Tint, figure.Material) = (Color.White, Material.Get("Gray"));
        Assert.True(Easel.IsNear("8c8c8c", _easel.ColorAt()));
        figure.Material = null;
        // Compared exactly and not nearly, since without the material and with a white tint the
        // picture has to be as at the beginning.
        Assert.Equal(Open, _easel.ColorAt());
    }

    [Fact]
    public void A_track_plays_one_clip_after_the_other()
    {
        var heard = new List<string>();
        _rig.Track0.Play("Step", loop: true, () => heard.Add("step"));
        _game.Seconds(0.35f);
        _rig.Track0.Play("Nod", loop: false, () => _rig.Track0.Play("Fly", loop: false, () => heard.Add("fly")));
        _game.Seconds(1);
        // "Step" lasts 0.1 seconds, so 0.35 seconds hold three ends, and the round that "Nod"
        // breaks off isn't reported. No clip is called "Fly": that gives a warning, but its end is
        // told all the same, so a chain of clips doesn't get stuck.
        Assert.Equal(["step", "step", "step", "fly"], heard);
        Assert.Single(_game.Log, line => line.Kind == LogKind.Warning && line.Text.Contains("Fly", StringComparison.Ordinal));
    }

    [Fact]
    public void Whoever_destroys_it_at_an_end_hears_of_no_other()
    {
        var ends = 0;
        _rig.Track0.Play("Step", loop: true, () =>
        {
            ends++;
            // The figure is gone at once, while the same frame still has a second end to tell. The
            // track has to notice that between two calls.
            _rig.Object.DestroyNow();
        });
        _game.Frames(1);
        _game.Clock.Skip(0.25); // two rounds and a half in one frame
        _game.Seconds(1);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void An_error_at_an_end_names_the_figure()
    {
        _rig.Track0.Play("Step", loop: false, () => throw new InvalidOperationException("broken"));
        _game.Seconds(0.2f);
        // The exception doesn't come out of the loop; it is written down once, together with the
        // type and name of the object.
        Assert.Single(_game.Errors);
        Assert.Contains(_game.Log, line => line.Text == "the animation of Rig on \"Figure\": broken");
        _expectsErrors = true;
    }

    private static Clip Blink() => Clip.Build("Blink", 0.2f, clip => clip.Flip("eyes", (0, "shut")));
    /// <summary>
    /// The span from 1 to 2 lies after the end of the clip at 0.2, so the eyes are hidden for as
    /// long as it plays.
    /// </summary>
    private static Clip Hide() => Clip.Build("Hide", 0.2f, clip => clip.Show("eyes", 1, 2));
    private static Clip Nod() => Clip.Build("Nod", 0.2f, clip => clip.Animate("torso", Property.Rotation, new(0, 0), new(0.2f, 90)));
    /// <summary>
    /// Here its length matters, not its movement: a tenth of a second makes the ends easy to count.
    /// </summary>
    private static Clip Step() => Clip.Build("Step", 0.1f, clip => clip.Animate("hand", Property.Y, new Keyframe(0, 1)));
}
