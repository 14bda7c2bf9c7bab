using System.Numerics;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Hosting;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>Draws one sprite into rectangles of the drawing layer, y downwards.</summary>
internal readonly struct SpritePainter(SKCanvas canvas, Sprite sprite, Color tint, GraphicInfo info)
{
    /// <summary>The largest place inside this one that has the sprite's shape.</summary>
    public static SKRect Fit(Sprite sprite, SKRect place)
    {
        var scale = Math.Min(place.Width / sprite.Size.X, place.Height / sprite.Size.Y);
        var (width, height) = (sprite.Size.X * scale, sprite.Size.Y * scale);
        return SKRect.Create(place.MidX - (width / 2), place.MidY - (height / 2), width, height);
    }

    public void DrawSimple(SKRect place)
    {
        if (place.Width <= 0 || place.Height <= 0) return;
        var rect = sprite.TextureRect;
        var edge = EdgePixels;
        var (across, down) = (place.Width / rect.Width, place.Height / rect.Height);
        Draw(new SpriteMesh(
            [place.Left - (edge * across), place.Right + (edge * across)],
            [place.Top - (edge * down), place.Bottom + (edge * down)],
            [rect.X - edge, rect.XMax + edge],
            [rect.Y - edge, rect.YMax + edge]), withoutMiddle: false, Math.Min(across, down));
    }

    /// <summary>Borders keep their size; only where the place is too small for them do they shrink together.</summary>
    /// <param name="borderScale">Makes the borders thicker or thinner.</param>
    /// <param name="sunk">A strip of the lower border that is shortened, so that everything above it sinks.</param>
    public void DrawNineSlice(SKRect place, bool fillCenter, float borderScale, SunkStrip sunk)
    {
        if (place.Width <= 0 || place.Height <= 0) return;
        var (rect, border, edge) = (sprite.TextureRect, sprite.Border, EdgePixels);
        var unit = borderScale / sprite.PixelsPerUnit;
        var across = Math.Min(unit, place.Width / Math.Max(border.Horizontal, 0.001f));
        var down = Math.Min(unit, place.Height / Math.Max(border.Vertical, 0.001f));
        var top = place.Top + sunk.Depth;
        ReadOnlySpan<float> xs =
        [
            place.Left - (edge * across), place.Left + (border.Left * across),
            place.Right - (border.Right * across), place.Right + (edge * across),
        ];
        ReadOnlySpan<float> us = [rect.X - edge, rect.X + border.Left, rect.XMax - border.Right, rect.XMax + edge];
        ReadOnlySpan<float> ys =
            [top - (edge * down), top + (border.Top * down), place.Bottom - (border.Bottom * down), place.Bottom + (edge * down)];
        ReadOnlySpan<float> vs = [rect.Y - edge, rect.Y + border.Top, rect.YMax - border.Bottom, rect.YMax + edge];
        if (sunk.Depth <= 0)
        {
            Draw(new SpriteMesh(xs, ys, us, vs), !fillCenter, Math.Min(across, down));
            return;
        }

        var (upper, lower) = (place.Bottom - (sunk.Top * borderScale), place.Bottom - (sunk.Bottom * borderScale));
        ReadOnlySpan<float> sunkYs = [ys[0], ys[1], ys[2] + sunk.Depth, upper + sunk.Depth, lower, ys[3]];
        ReadOnlySpan<float> sunkVs =
            [vs[0], vs[1], vs[2], rect.YMax - (sunk.Top * sprite.PixelsPerUnit), rect.YMax - (sunk.Bottom * sprite.PixelsPerUnit), vs[3]];
        Draw(new SpriteMesh(xs, sunkYs, us, sunkVs), !fillCenter, Math.Min(across, down));
    }

    /// <summary>
    /// Sprites of an atlas have clear pixels round them. Drawing one of these too makes smooth edges of hard ones.
    /// </summary>
    private float EdgePixels =>
        sprite.Texture.Image is { } page && sprite.TextureRect.Size != new Vector2(page.Width, page.Height) ? 1 : 0;

    private void Draw(SpriteMesh mesh, bool withoutMiddle, float unitsPerPixel)
    {
        info.Watch?.Add(sprite.Texture);
        if (sprite.Texture.Image == null) return;
        var isShrunk = unitsPerPixel * info.PixelsPerUnit < 0.5f;
        GameLoop.Current.Get<SpritePaints>().Draw(canvas, mesh, sprite.Texture, isShrunk, tint, withoutMiddle);
    }
}
