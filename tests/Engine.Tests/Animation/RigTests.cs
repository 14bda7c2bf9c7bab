using BrindleCove.Support;

namespace BrindleCove.Engine.Tests.Animation;

/// <summary>Figures of several views: which one is seen, and what hangs on their joints.</summary>
public sealed class RigTests : IDisposable
{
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

    private readonly TestLoop _game = TestLoop.Start();
    private readonly Rig _rig;

    public RigTests()
    {
        _rig = new SceneObject("Figure").Add<Rig>();
        _rig.Become(Shape, new SpriteAtlas(new Dictionary<string, Sprite>(), []), [Nod(), Step()]);
    }

    public void Dispose()
    {
        string[] errors = [.. _game.Errors];
        _game.Dispose();
        Assert.Empty(errors);
    }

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
        Assert.Equal((0.3f, Vector3.One), (ground.LocalPosition.X, ground.LocalScale));
        Assert.Equal(0, ground.LocalEulerAngles.Z, 1);
    }

    [Fact]
    public void What_hangs_on_a_joint_follows_the_clip()
    {
        var hand = _rig.Joint("hand")!;
        _rig.Heading = 270;
        _rig.Track0.Play("Nod", loop: false);
        _game.Seconds(0.3f);

        // The torso has turned by 90 degrees, and the hand with it.
        Assert.Equal((0f, 2.5f), (MathF.Round(hand.LocalPosition.X, 3), MathF.Round(hand.LocalPosition.Y, 3)));
        Assert.Equal(90, hand.LocalEulerAngles.Z, 1);

        _rig.Heading = 180;
        Assert.Equal(2.5f, hand.LocalPosition.Y, 3);
        Assert.Equal(270, hand.LocalEulerAngles.Z, 1);
    }

    [Fact]
    public void From_the_front_a_third_of_each_turn_is_seen()
    {
        var hand = _rig.Joint("hand")!;
        _rig.Heading = 225;
        _rig.Track0.Play("Nod", loop: false);
        _game.Seconds(0.3f);
        Assert.Equal(30, hand.LocalEulerAngles.Z, 1);
    }

    [Fact]
    public void A_track_plays_one_clip_after_the_other()
    {
        var heard = new List<string>();
        _rig.Track0.Play("Step", loop: true, () => heard.Add("step"));
        _game.Seconds(0.35f);
        _rig.Track0.Play("Nod", loop: false, () => _rig.Track0.Play("Fly", loop: false, () => heard.Add("fly")));
        _game.Seconds(1);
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
            _rig.Object.DestroyNow();
        });
        _game.Frames(1);
        _game.Clock.Skip(0.25); // two rounds and a half in one frame
        _game.Seconds(1);
        Assert.Equal(1, ends);
    }

    private static Clip Nod() => Clip.Build("Nod", 0.2f, clip => clip.Animate("torso", Property.Rotation, new(0, 0), new(0.2f, 90)));
    private static Clip Step() => Clip.Build("Step", 0.1f, clip => clip.Animate("hand", Property.Y, new Keyframe(0, 1)));
}
