/*
 * Checks that the islands move without anybody on them. A game is started on a real island, a
 * place with surf, a plant or fog is looked up, and ShareThatMoves centres the camera on it and
 * compares two pictures taken two seconds apart. The Find methods choose places near the middle of
 * the map from the game's own data, and the waves come from the island's content file. One test
 * turns the motion down, and another needs only the wave file and no running game.
 */
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sea;
using BrindleCove.Support.Pictures;
using SkiaSharp;

namespace BrindleCove.Game.Tests.Map.Moving;

/// <summary>Nobody is to be seen and nobody does anything, and yet no island is a still picture.</summary>
public sealed class MovingWorldTests
{
    private const int Side = 260;
    /// <summary>
    /// Of 260 by 260 = 67600 pixels, more than 270 have to differ.
    /// </summary>
    private const float LeastShare = 0.004f;
    private const int Step = 10;

    [Theory]
    [InlineData("Base")]
    [InlineData("GardensOfGold")]
    [InlineData("BramsDen")]
    [InlineData("GlimmerLake")]
    [InlineData("TreasureIsland")]
    public void Sea_plants_fires_and_fog_move_by_themselves(string island)
    {
        using var game = TestGame.Start(options => (options.Island, options.Picture) = (island, (1280, 720)));
        game.TapTitleAway();
        // People walk and breathe, and their motion would pass for that of the surf or the plants.
        foreach (var person in game.Get<ICharacterManager>().GetAllCharacters()) person.Object.SetActive(false);

        var plant = FindPlant(game);
        // All four are tried even if one fails, so one run names everything that stands still. The
        // fire has to come last, as it takes the place of the plant's picture.
        Assert.Multiple(
            () => AssertMoves(game, "surf", FindSurf(game, island)),
            () => AssertMoves(game, "plants", plant.Transform.Position),
            () => AssertMoves(game, "fog", FindFog(game)),
            () =>
            {
                plant.Renderers.OfType<SpriteRenderer>().First().ShowLate("world", "campfire");
                AssertMoves(game, "fire", plant.Transform.Position);
            });
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_weak_machine_draws_nothing_for_its_motion_alone()
    {
        using var game = TestGame.Start(options => (options.Island, options.Picture) = ("TreasureIsland", (1280, 720)));
        game.TapTitleAway();
        WorldMotion.IsReduced = true;
        // Not one pixel of the surf may change. The square is smaller than Side, so that less of
        // what lies beside the surf gets into it.
        Assert.Equal(0, ShareThatMoves(game, FindSurf(game, "TreasureIsland"), 60));
        // Plants have to go on moving even so.
        Assert.InRange(ShareThatMoves(game, FindPlant(game).Transform.Position, Side), LeastShare, 1);
    }

    private static void AssertMoves(TestGame game, string what, Vector3 place)
    {
        var share = ShareThatMoves(game, place, Side);
        Assert.True(share > LeastShare, $"{what}: only {share:P2} differ");
    }

    /// <summary>Of the pixels round a place, those that differ two seconds later.</summary>
    private static float ShareThatMoves(TestGame game, Vector3 place, int side)
    {
        game.Get<ICameraController>().CameraPositionController.SetPosition(place);
        // Gives the view time to settle at the new place, so that its own change is not counted as
        // motion.
        game.Frames(20);
        using var before = Middle(game, side);
        game.Seconds(2);
        using var after = Middle(game, side);
        return KnownPicture.ShareOff(before, after, Step);
    }

    /// <summary>The beach ends there, and a wave would stand out into open water.</summary>
    [Fact]
    public void No_wave_breaks_across_the_mouth_of_the_creek_on_the_first_island()
    {
        // No surf may start within 1.5 cells of this point.
        var mouth = new Vector2(28.4f, 24.5f);
        Assert.DoesNotContain(WavesOf("Tutorial").Surf, wave => Vector2.Distance(new(wave.X, wave.Y), mouth) < 1.5f);
    }

    private static SKBitmap Middle(TestGame game, int side)
    {
        using var picture = game.Loop.Draw(middle: new(side, side));
        var part = new SKBitmap(side, side);
        using var canvas = new SKCanvas(part);
        // Puts the centre of the picture on the centre of the square: a picture 1280 wide is
        // shifted by (260 - 1280) / 2 = -510, and one that already has the right size stays where
        // it is. The caller has to dispose the result.
        canvas.DrawBitmap(picture, (side - picture.Width) / 2f, (side - picture.Height) / 2f, SKSamplingOptions.Default);
        return part;
    }

    private static SeaWaves WavesOf(string island)
    {
        var file = Path.Combine(ContentFolder.Find(), BundleHelper.GetSeaBundleName(island), SeaWaves.Name + ".json");
        return System.Text.Json.JsonSerializer.Deserialize<SeaWaves>(File.ReadAllText(file), ContentFormat.Options)!;
    }

    private static Vector3 FindSurf(TestGame game, string island)
    {
        var start = game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions.GridPivot;
        // Nearest by steps along both axes, not in a straight line. The wave's Y becomes the
        // world's Z, as the ground lies flat.
        var nearest = WavesOf(island).Surf.MinBy(wave => MathF.Abs(wave.X - start.X) + MathF.Abs(wave.Y - start.Y));
        return new(nearest.X, 0, nearest.Y);
    }

    /// <summary>
    /// Items in fog or at its edge are passed over, and so are pictures without wind. First throws
    /// if the island has no such plant.
    /// </summary>
    private static Game.Map.Items.MapItem FindPlant(TestGame game) =>
        game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
        .First(item => item.ViewState == Game.Map.Items.MapItemViewState.Normal
            && item.Renderers.OfType<SpriteRenderer>().Any(part => part.Sprite?.Motion == Motion.Wind));

    /// <summary>A cell at the fog's edge.</summary>
    private static Vector3 FindFog(TestGame game)
    {
        var (clouds, start) = (game.Get<ICloudManager>(), game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions);
        // A cell counts as the edge if it is under fog and the one two steps along X is not, so
        // both fog and open ground come into the picture.
        var edge = Cells(start.MapRect)
            .Where(cell => clouds.IsVisuallyUnderCloud(cell) && !clouds.IsVisuallyUnderCloud(cell + new Vector2I(2, 0)))
            .MinBy(cell => Math.Abs(cell.X - start.GridPivot.X) + Math.Abs(cell.Y - start.GridPivot.Y));
        return new(edge.X, 0, edge.Y);
    }

    /// <summary>
    /// Turns the loop over a rectangle into a sequence that Where and MinBy can work on.
    /// </summary>
    private static IEnumerable<Vector2I> Cells(RectI rect)
    {
        foreach (var cell in rect) yield return cell;
    }
}
