/*
 * Checks meshes made of many quads: how they pass from old pictures to new ones, how large their
 * bounds are, which textures they keep alive, and whether great numbers of quads disturb what is
 * drawn after them. The tests hand quads to SetQuads and read colours back through the Easel,
 * where drawing a picture is also what makes the mesh take up its new quads.
 */
using System.Runtime.CompilerServices;

namespace BrindleCove.Tests.Engine.Graphics;

public sealed class QuadMeshTests : IDisposable
{
    private readonly Easel _easel = new();

    [Fact]
    public void The_transition_leads_from_the_old_pictures_to_the_new_ones()
    {
        var (red, blue) = (Easel.Paint("ff0000"), Easel.Paint("0000ff"));
        _easel.Square("00ff00").Transform.LocalScale = new(5, 5, 1);
        var mesh = new SceneObject("Clouds").Add<QuadMesh>();
        // One quad for each case: the same picture throughout, red turning to blue, red going
        // away, red coming after a delay, and a half transparent one.
        mesh.SetQuads([new(new(-3, 0, 0), red), new(new(0, 0, 0), red, blue), new(new(3, 0, 0), red, null),
            new(new(0, 3, 0), null, red) { Delay = 0.5f },
            new(new(3, 3, 0), blue) { Opacity = 0.5f }]);

        // Transition hasn't been touched yet, and the mesh shows the new pictures, as at the end
        // of a change.
        Assert.Equal("ff0000 0000ff 00ff00 ff0000", Colors());
        Assert.Equal("007f80", _easel.ColorAt(3, 3));
        mesh.Transition = 0;
        Assert.Equal("ff0000 ff0000 ff0000 00ff00", Colors());
        mesh.Transition = 0.5f;
        // At half the way blue already covers red entirely, the red that goes is half transparent
        // over green (807f00), and the one with Delay 0.5 hasn't begun.
        Assert.Equal("ff0000 0000ff 807f00 00ff00", Colors()); // the green behind never shines through a change

        string Colors() => $"{_easel.ColorAt(-3)} {_easel.ColorAt()} {_easel.ColorAt(3)} {_easel.ColorAt(0, 3)}";
    }

    [Fact]
    public void It_lets_go_of_pictures_that_it_no_longer_has()
    {
        var mesh = new SceneObject("Clouds").Add<QuadMesh>();
        var picture = ShowAndForget(mesh);
        GC.Collect();
        Assert.False(picture.IsAlive);
    }

    [Fact]
    public void Its_box_holds_a_coarse_picture_too()
    {
        var mesh = new SceneObject("Ground").Add<QuadMesh>();
        mesh.SetQuads([new(default, Easel.Paint("ff0000", units: 6))]);
        Assert.InRange(mesh.Bounds.Max.X, 3, 9);
    }

    /// <summary>
    /// One piece less than a call holds, exactly as many, and more than two calls hold: 40000 =
    /// 16384 + 16384 + 7232.
    /// </summary>
    [Theory]
    [InlineData(16383)]
    [InlineData(16384)] // so many are drawn in one call
    [InlineData(40000)]
    public void Whatever_comes_after_very_many_pieces_is_drawn_too(int count)
    {
        var (red, blue) = (Easel.Paint("ff0000"), Easel.Paint("0000ff"));
        new SceneObject("Many").Add<QuadMesh>().SetQuads([.. Enumerable.Repeat(new Quad(new(-3, 0, 0), red), count)]);
        var last = new SceneObject("Last").Add<QuadMesh>();
        // Puts these two quads after the many, so that they depend on everything before them
        // having been counted rightly.
        last.Order = 1;
        last.SetQuads([new(new(0, 0, 0), blue), new(new(3, 0, 0), red)]);

        Assert.Equal("ff0000 0000ff ff0000", $"{_easel.ColorAt(-3)} {_easel.ColorAt()} {_easel.ColorAt(3)}");
    }

    public void Dispose() => _easel.Dispose();

    /// <summary>Apart, so that the picture doesn't lie on the stack of the test.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference ShowAndForget(QuadMesh mesh)
    {
        var (red, blue) = (Easel.Paint("ff0000"), Easel.Paint("0000ff"));
        mesh.SetQuads([new(default, red), new(new(3, 0, 0), blue)]);
        Assert.Equal("0000ff", _easel.ColorAt(3));
        // Blue is left out and a picture is drawn once more before the collection, so that neither
        // the mesh nor the last drawing has a reason to hold its texture. Only the weak reference
        // leaves this method.
        mesh.SetQuads([new(default, red)]);
        Assert.Equal("000000", _easel.ColorAt(3));
        return new(blue.Texture);
    }
}
