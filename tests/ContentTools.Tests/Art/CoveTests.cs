/*
 * Runs the engine without a window on the built content and looks at what it shows. One test sets
 * up a camera, the ground, the lighthouse and Maren by hand, captures a picture and compares the
 * colour at chosen places of the world. The other loads buildings and counts their moving parts.
 * Assets arrive through callbacks while the game runs, so frames have to pass before anything is
 * checked.
 */
using BrindleCove.Support;
using BrindleCove.Support.Headless;
using SkiaSharp;

namespace BrindleCove.ContentTools.Tests.Art;

/// <summary>Lets the engine draw a corner of the cove from the content as it was built.</summary>
public sealed class CoveTests
{
    /// <summary>
    /// Stand turns the camera and the pictures by these same angles, so flat sprites face the
    /// camera squarely.
    /// </summary>
    private static readonly Vector3 MapView = new(30, 45, 0);

    [Fact]
    public void Ground_things_and_people_stand_where_their_cells_are()
    {
        using var game = TestLoop.Start(new HeadlessOptions { Picture = new(320, 180) });
        SortingLayers.Define("Ground", "MapItem");
        var camera = Stand("Camera", 9, 80).Object.Add<Camera>();
        camera.OrthographicSize = 6;

        // The pieces of ground all stand at the origin. The pivot of each one moves it to its
        // place on the map.
        Assets.Load<SpriteAtlas>("ground_base", "Ground", ground =>
        {
            foreach (var name in ground!.Names) Draw(Stand(name, 0, 0), ground.Get(name), "Ground");
        });
        Assets.Load<Sprite>("world", "lighthouse", sprite => Draw(Stand("Lighthouse", 9, 81), sprite, "MapItem"));
        var maren = Stand("Maren", 6.5f, 79.5f).Object.Add<Rig>();
        maren.SortingLayer = "MapItem";
        maren.Heading = 270;
        // Become needs both the shape and the pictures, so the second load starts in the callback
        // of the first.
        Assets.Load<RigShape>("characters", "Maren",
            shape => Assets.Load<SpriteAtlas>("characters", "characters", pictures => maren.Become(shape!, pictures!, [])));
        // Gives the loads time to call back and the things they add time to be drawn.
        game.Frames(10);

        using var picture = camera.Capture(320, 180);
        using var pixels = SKBitmap.FromImage(picture.Image!.ToRasterImage(ensurePixelData: true));
        Assert.Empty(game.Errors);
        Assert.True(ColourOf(new Vector3(12, 0, 79)) is { Red: > 160, Green: < 150, Blue: < 110 }, "no tilled earth in the farm");
        Assert.True(ColourOf(new Vector3(3, 0, 72)) is { Red: < 120, Green: > 120, Blue: > 170 }, "no sea south of the landing");
        Assert.True(ColourOf(new Vector3(9, 4, 81)) is { Red: > 190 }, "no lighthouse");
        Assert.True(ColourOf(new Vector3(6.5f, 0.8f, 79.5f)) is { Red: > 200, Green: > 140, Blue: < 120 },
            "no yellow coat where Maren stands");

        SKColor ColourOf(Vector3 place)
        {
            var at = camera.WorldToScreen(place);
            // Screen places count upwards from the bottom, rows of the bitmap downwards from the
            // top: a height of 30 is row 150.
            return pixels.GetPixel((int)at.X, 180 - (int)at.Y);
        }
    }

    [Theory]
    [InlineData("lighthouse", "light", 2)]
    [InlineData("fishing-cabin", "light", 2)]
    [InlineData("forge", "smoke", 3)]
    public void All_lit_windows_have_a_light_that_flickers_and_a_chimney_smokes(string building, string part, int count)
    {
        using var game = TestLoop.Start(new HeadlessOptions());
        Sprite? picture = null;
        Assets.Load<Sprite>("world", building, sprite => picture = sprite);
        game.RunUntil(() => picture != null);
        Assert.Equal(count, picture!.Parts.Count(moving => moving.Sprite.Name == part));
    }

    /// <summary>
    /// The two numbers are a place on the map. The second becomes z, because y is the height above
    /// the ground.
    /// </summary>
    private static Transform Stand(string name, float x, float y)
    {
        var thing = new SceneObject(name).Transform;
        thing.Position = new Vector3(x, 0, y);
        thing.EulerAngles = MapView;
        return thing;
    }

    private static void Draw(Transform place, Sprite? sprite, string layer)
    {
        var renderer = place.Object.Add<SpriteRenderer>();
        renderer.SortingLayer = layer;
        renderer.Sprite = sprite;
    }
}
