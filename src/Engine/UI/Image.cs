using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.UI.Arranging;
using BrindleCove.Engine.UI.Drawing;
using SkiaSharp;

namespace BrindleCove.Engine.UI;

/// <summary>
/// A sprite, or a plain rectangle in its colour while there is none. One that keeps its aspect is a picture: without its sprite it shows
/// nothing.
/// </summary>
public class Image : Graphic, ILayoutSource
{
    private Sprite? _sprite;
    private ImageKind _kind;
    private bool _fillCenter = true;
    private bool _keepsAspect;
    private float _borderScale = 1;
    private SunkStrip _sunk;
    private float _fillAmount = 1;

    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            if (Change(ref _sprite, value)) Layout.NoteContentOf(this);
        }
    }

    public ImageKind Kind
    {
        get => _kind;
        set
        {
            if (Change(ref _kind, value)) Layout.NoteContentOf(this);
        }
    }

    /// <summary>Whether a nine-slice image draws its middle.</summary>
    public bool FillCenter { get => _fillCenter; set => Change(ref _fillCenter, value); }

    /// <summary>Thickness of the borders of a nine-slice image, 1 being that of its sprite.</summary>
    public float BorderScale { get => _borderScale; set => Change(ref _borderScale, value); }

    /// <summary>Presses a nine-slice image down.</summary>
    public SunkStrip Sunk { get => _sunk; set => Change(ref _sunk, value); }

    /// <summary>Fits the sprite into the rectangle instead of stretching it.</summary>
    public bool KeepsAspect { get => _keepsAspect; set => Change(ref _keepsAspect, value); }

    public float FillAmount { get => _fillAmount; set => Change(ref _fillAmount, Math.Clamp(value, 0, 1)); }

    RoomWanted ILayoutSource.Wants(int axis)
    {
        if (Sprite == null) return default;
        var size = Kind == ImageKind.NineSlice ? new(Sprite.Border.Horizontal, Sprite.Border.Vertical) : Sprite.Size;
        return new RoomWanted(0, size[axis] / Sprite.PixelsPerUnit);
    }

    protected internal override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        var tint = Color.WithAlpha(Color.A * info.Alpha);
        if (tint.A <= 0) return;
        if (Kind != ImageKind.Filled)
        {
            DrawWhole(canvas, info, tint);
        }
        else if (FillAmount > 0)
        {
            canvas.Save();
            FillClip.Apply(canvas, info.Area, FillAmount);
            DrawWhole(canvas, info, tint);
            canvas.Restore();
        }
    }

    private void DrawWhole(SKCanvas canvas, in GraphicInfo info, Color tint)
    {
        if (Sprite == null)
        {
            if (KeepsAspect) return;
            using var paint = new SKPaint { IsAntialias = true, Color = tint.ToSkia() };
            canvas.DrawRect(info.Area, paint);
            return;
        }

        var painter = new SpritePainter(canvas, Sprite, tint, info);
        if (Kind == ImageKind.NineSlice) painter.DrawNineSlice(info.Area, FillCenter, BorderScale, Sunk);
        else painter.DrawSimple(KeepsAspect ? SpritePainter.Fit(Sprite, info.Area) : info.Area);
    }
}
