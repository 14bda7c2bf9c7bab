using BrindleCove.Engine.Graphics.Loading;
using SkiaSharp;

namespace BrindleCove.Tests.Engine.Graphics;

public sealed class AtlasTests : IDisposable
{
    private readonly Easel _easel = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("cove-atlas-").FullName;

    [Fact]
    public void A_sprite_appears_when_its_page_has_arrived()
    {
        WriteAtlas();
        var atlas = AtlasReader.Open("trees", Path.Combine(_folder, "trees.json"));
        var sprite = atlas.Get("Pine")!;
        Assert.Equal((new Vector2(8, 4), new Vector2(0.5f, 0)), (sprite.Size, sprite.Pivot));
        Assert.Null(atlas.Get("Oak"));

        var square = _easel.Square("ff0000");
        square.Sprite = sprite;
        Assert.Equal("000000", _easel.ColorAt(0, 0.5f)); // asked for now, read in the next frame
        Assert.Equal("0000ff", _easel.ColorAt(0, 0.5f));
        Assert.True(atlas.IsReady);

        atlas.Dispose();
        Assert.Equal("000000", _easel.ColorAt(0, 0.5f));
    }

    public void Dispose()
    {
        _easel.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private void WriteAtlas()
    {
        using var page = new SKBitmap(16, 16);
        page.Erase(SKColors.Red);
        using (var canvas = new SKCanvas(page)) canvas.DrawRect(4, 8, 8, 4, new SKPaint { Color = SKColors.Blue });
        using var png = page.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(Path.Combine(_folder, "a.png"), png.ToArray());
        File.WriteAllText(Path.Combine(_folder, "trees.json"), """
            {"pages":["a.png"],"sprites":{"Pine":{"page":0,"rect":[4,8,8,4],"pivot":[0.5,0],"border":[0,0,0,0],"pixelsPerUnit":4}}}
            """);
    }
}
