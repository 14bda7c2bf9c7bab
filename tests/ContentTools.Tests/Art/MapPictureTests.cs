/*
 * Draws maps with MapPicture.Save into a temporary png and judges the result by the colours of a
 * few pixels. The tests write to one path, _file, and read the picture back from there. xUnit
 * makes a new instance for each case, so every case has a path of its own, and Dispose clears it
 * away.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Pictures;
using SkiaSharp;

namespace BrindleCove.ContentTools.Tests.Art;

public sealed class MapPictureTests : IDisposable
{
    private readonly string _file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + ".png");

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_whole_island_is_seen_from_its_baked_ground_as_from_its_description(bool isBaked)
    {
        var folders = ContentFolders.Find();
        MapPicture.Save(isBaked ? folders : folders with { Bundles = "nowhere" }, "Tutorial", _file, []);

        using var picture = SKBitmap.Decode(_file);
        Assert.True(IsSea(picture.GetPixel(picture.Width - 5, picture.Height - 5))); // in the other corner lies the sun
        Assert.False(IsSea(picture.GetPixel(picture.Width / 2, picture.Height / 2)));

        // Grey and white have equal channels and so never count as sea. With red 60, blue must be
        // at least 141.
        static bool IsSea(SKColor color) => color.Blue > color.Red + 80;
    }

    [Fact]
    public void Who_asks_for_them_sees_the_fog_of_the_first_day_and_the_cells()
    {
        using var clouds = Draw("--fog");
        Assert.False(IsCloud(clouds.GetPixel(clouds.Width * 46 / 100, clouds.Height * 77 / 100))); // the beach where people wake up
        Assert.True(IsCloud(clouds.GetPixel(clouds.Width / 2, clouds.Height / 2)));

        using var cells = Draw("--fog", "--grid");
        Assert.True(IsCloud(cells.GetPixel(cells.Width / 2, cells.Height / 2)));
        // Without this, an option "--grid" that draws nothing would go unnoticed.
        Assert.False(cells.GetPixelSpan().SequenceEqual(clouds.GetPixelSpan()));

        static bool IsCloud(SKColor color) => color is { Red: > 140, Green: > 140, Blue: > 215 };

        SKBitmap Draw(params string[] options)
        {
            // Each call overwrites the same file. The earlier bitmap stays usable, because Decode
            // has read it into memory.
            MapPicture.Save(ContentFolders.Find(), "Tutorial", _file, options);
            return SKBitmap.Decode(_file);
        }
    }

    [Theory]
    [InlineData("Tutorial", "--frog", "--fog")]
    [InlineData("Nowhere", "--fog", "content/maps/Nowhere/ground.txt")]
    public void Who_asks_for_something_unknown_is_told_what_there_is(string map, string option, string hint) =>
        Assert.Contains(hint, Assert.Throws<ContentException>(() => MapPicture.Save(ContentFolders.Find(), map, _file, [option])).Message);

    /// <summary>
    /// Delete doesn't mind a missing file, as after a Save that threw.
    /// </summary>
    public void Dispose() => File.Delete(_file);
}
