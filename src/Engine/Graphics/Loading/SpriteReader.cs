using System.Text.Json;
using BrindleCove.Engine.Assets;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Loading;

/// <summary>
/// The rows of kind "sprite" that name a picture of their own instead of a place in an atlas. They may say "pivot",
/// "border" and "pixelsPerUnit" as an atlas does. One that is "passing" is rarely seen, and only kept while it is.
/// </summary>
public sealed class SpriteReader : AssetReader
{
    private readonly TextureLoader _loader = GameLoop.Current.Get<TextureLoader>();

    public override string Kind => "sprite";
    public override bool TakesLong => true;

    public override object? Decode(AssetRow row) => _loader.IsNeeded ? _loader.Decode(row.Path) : null;

    public override object? Finish(AssetRow row, object? decoded)
    {
        var texture = new FileTexture(row.Path) { IsPassing = row.Fields.TryGetProperty("passing", out var passes) && passes.GetBoolean() };
        if (decoded is SKImage picture) texture.Take(picture);
        var (pivot, border) = (Numbers(row, "pivot", 0.5f, 0.5f), Numbers(row, "border", 0, 0, 0, 0));
        return new Sprite(
            row.Name,
            texture,
            new Rect(0, 0, texture.Size.X, texture.Size.Y),
            new(pivot[0], pivot[1]),
            new Insets(border[0], border[1], border[2], border[3]),
            Numbers(row, "pixelsPerUnit", Sprite.WorldPixelsPerUnit)[0]);
    }

    /// <summary>The picture follows: whoever can't wait would make the frame wait for it.</summary>
    public override object? ReadNow(AssetRow row, Type wanted)
    {
        var sprite = (Sprite)Finish(row, null)!;
        ((FileTexture)sprite.Texture).Ask();
        return sprite;
    }

    public override void Release(object asset) => ((Sprite)asset).Texture.Dispose();

    private static float[] Numbers(AssetRow row, string name, params float[] usual)
    {
        if (!row.Fields.TryGetProperty(name, out var field)) return usual;
        return field.ValueKind == JsonValueKind.Array
            ? [.. field.EnumerateArray().Select(number => number.GetSingle())]
            : [field.GetSingle()];
    }
}
