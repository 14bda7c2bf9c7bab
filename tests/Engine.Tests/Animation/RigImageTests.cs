using BrindleCove.Tests.Engine.Graphics;

namespace BrindleCove.Engine.Tests.Animation;

/// <summary>Figures in a screen.</summary>
public sealed class RigImageTests : IDisposable
{
    /// <summary>A red box, and on it a green one that stands out to the left. Their foot is beside and below them.</summary>
    private static readonly RigShape Boxes = RigShape.Parse("""
        {"joints":[{"name":"lower","at":[4,2]},{"name":"upper","in":"lower","at":[-1,2]}],
         "views":{"270":[{"joint":"lower","slot":"lower","sprite":"red"},{"joint":"upper","slot":"upper","sprite":"green"}]}}
        """);

    private readonly Easel _easel = new();

    public void Dispose() => _easel.Dispose();

    /// <param name="width">Of the rectangle in which it stands, in tenths of a square.</param>
    /// <param name="height">The same.</param>
    /// <param name="heading">Where it looks.</param>
    /// <param name="expected">The squares left and right of the middle, row by row from above.</param>
    [Theory]
    [InlineData(60, 40, 270, "-- G- G- -R -R --")]
    [InlineData(30, 60, 270, "-- -- G- G- -R -R")]
    [InlineData(60, 40, 180, "-- -G -G R- R- --")]
    public void A_figure_stands_on_the_middle_of_the_lower_edge_as_large_as_it_fits(
        float width, float height, float heading, string expected)
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.ReferenceSize = new(100, 100);
        var image = new SceneObject("Figure", canvas.Transform).Add<RigImage>().Sized(width, height);
        image.BecomeLike(CreateFarAway(heading));
        _easel.Loop.Frames(2);
        Assert.Equal(expected, string.Join(' ', Enumerable.Range(0, 6).Select(row => $"{At(-1, 2.5f - row)}{At(1, 2.5f - row)}")));
    }

    private static Rig CreateFarAway(float heading)
    {
        var pictures = new Dictionary<string, Sprite> { ["red"] = Easel.Paint("ff0000"), ["green"] = Easel.Paint("00ff00") };
        var rig = new SceneObject("Figure").Add<Rig>();
        rig.Transform.Position = new(100, 0, 0);
        rig.Become(Boxes, new SpriteAtlas(pictures, []), []);
        rig.Heading = heading;
        return rig;
    }

    private char At(float x, float y) => _easel.ColorAt(x, y) switch
    {
        "ff0000" => 'R',
        "00ff00" => 'G',
        "000000" => '-',
        _ => '?',
    };
}
