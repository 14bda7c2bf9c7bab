using BrindleCove.Tests.Engine.Graphics;

namespace BrindleCove.Engine.Tests.Animation;

/// <summary>Nobody poses what can't be seen, but nothing that is seen may stand still.</summary>
public sealed class FiguresInViewTests : IDisposable
{
    private static readonly RigShape Shape = RigShape.Parse("""
        {"pixelsPerUnit":10,
         "joints":[{"name":"torso","at":[0,0]}],
         "views":{"270":[{"joint":"torso","slot":"torso","sprite":"body"}]}}
        """);

    private readonly Easel _easel = new();

    public void Dispose() => _easel.Dispose();

    [Theory]
    [InlineData(2, 7, true)]    // beyond the edge, but an arm may reach into the view
    [InlineData(2, 9, false)]
    [InlineData(16, 12, true)]  // a ship of which the bow is seen
    public void A_figure_moves_its_limbs_as_long_as_a_part_of_it_may_be_seen(float size, float away, bool moves)
    {
        var rig = new SceneObject("Figure").Add<Rig>();
        rig.Transform.Position = new(away, 0, 0);
        rig.Become(
            Shape, new SpriteAtlas(new Dictionary<string, Sprite> { ["body"] = Easel.Paint("ff0000", size) }, []), [Nod()]);
        rig.Heading = 270;
        var torso = rig.Joint("torso")!;
        _easel.Loop.Frames(2);

        rig.Track0.Play("Nod", loop: false);
        _easel.Loop.Seconds(0.3f);
        Assert.Equal(moves ? 90 : 0, torso.LocalEulerAngles.Z, 1);

        rig.Transform.Position = default;
        _easel.Loop.Frames(2);
        Assert.Equal(90, torso.LocalEulerAngles.Z, 1);
    }

    /// <param name="view">Half the height of the view.</param>
    /// <param name="degrees">How far they turn in a second.</param>
    /// <param name="moving">How many of the four take a new pose in each frame.</param>
    [Theory]
    [InlineData(1, 180, 4)]
    [InlineData(5, 180, 2)]     // small
    [InlineData(1, 10, 2)]      // slow
    [InlineData(1, 1, 1)]       // hardly to be seen
    public void Small_and_slow_figures_take_turns_with_their_poses(float view, float degrees, int moving)
    {
        _easel.Camera.OrthographicSize = view;
        Transform[] torsos = [Turning(degrees), Turning(degrees), Turning(degrees), Turning(degrees)];
        _easel.Loop.Frames(12);
        var turns = new int[torsos.Length];
        for (var frame = 0; frame < 12; frame++)
        {
            var before = Array.ConvertAll(torsos, torso => torso.LocalEulerAngles.Z);
            _easel.Loop.Frames(1);
            var moved = Array.ConvertAll(torsos, torso => torso.LocalEulerAngles.Z).Zip(before, (now, then) => now != then).ToArray();
            Assert.Equal(moving, moved.Count(hasMoved => hasMoved));
            for (var i = 0; i < turns.Length; i++) turns[i] += moved[i] ? 1 : 0;
        }

        Assert.All(turns, count => Assert.Equal(3 * moving, count));
    }

    private static Transform Turning(float degrees)
    {
        var rig = new SceneObject("Figure").Add<Rig>();
        rig.Become(Shape, new SpriteAtlas(new Dictionary<string, Sprite> { ["body"] = Easel.Paint("ff0000") }, []), []);
        rig.Heading = 270;
        var graph = new StateGraph();
        graph.Add("Turn", Clip.Build("Turn", 1, clip => clip.Animate("torso", Property.Rotation, new(0, 0), new(1, degrees, Ease.Linear))));
        rig.Object.Add<StatePlayer>().Graph = graph;
        return rig.Joint("torso")!;
    }

    private static Clip Nod() => Clip.Build("Nod", 0.2f, clip => clip.Animate("torso", Property.Rotation, new(0, 0), new(0.2f, 90)));
}
