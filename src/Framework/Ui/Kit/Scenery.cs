using SkiaSharp;

namespace BrindleCove.Framework.Ui.Kit;

/// <summary>The colours of a view over the land.</summary>
/// <param name="Sky">From top to horizon.</param>
/// <param name="Hills">From the farthest to the nearest, each from its ridge down.</param>
public sealed record SceneryColors((string Top, string Bottom) Sky, (string Ridge, string Foot)[] Hills)
{
    public static readonly SceneryColors Meadow = new(
        ("#86c8f4", "#e4f5fb"), [("#c3dfb4", "#b2d69c"), ("#a4d27c", "#8cc766"), ("#97d25e", "#86c74f")]);

    public static readonly SceneryColors Beach = new(
        ("#5dbdf0", "#d3f0fb"), [("#6ccde0", "#4cbcd8"), ("#86d9e2", "#5cc8da"), ("#f7e0a4", "#eecd84")]);

    public static readonly SceneryColors Snow = new(
        ("#9cc6f0", "#eef6fd"), [("#cfe0f2", "#bcd2ea"), ("#e2edf8", "#cddff0"), ("#fafdff", "#dfebf7")]);
}

/// <summary>Sky and three hills, for things to stand on.</summary>
public sealed class Scenery : Graphic
{
    private const float Corner = 14;

    /// <summary>Of each hill: how high it stands at the left, in the middle and at the right, as shares of the height.</summary>
    private static readonly (float Left, float Middle, float Right)[] Ridges = [(0.46f, 0.38f, 0.56f), (0.4f, 0.46f, 0.3f), (0.22f, 0.3f, 0.24f)];

    private SceneryColors _colors = SceneryColors.Meadow;

    public SceneryColors Colors { get => _colors; set { _colors = value; Invalidate(); } }

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        var area = info.Area;
        canvas.Save();
        canvas.ClipRoundRect(new SKRoundRect(area, Corner), antialias: true);
        using var paint = new SKPaint { IsAntialias = true };
        Fill(paint, _colors.Sky.Top, _colors.Sky.Bottom, area.Top, area.Top + (area.Height * 0.7f), info.Alpha);
        canvas.DrawRect(area, paint);
        for (var i = 0; i < Ridges.Length; i++)
        {
            var (left, middle, right) = Ridges[i];
            using var builder = new SKPathBuilder();
            builder.MoveTo(area.Left, At(left));
            builder.QuadTo(area.Left + (area.Width * 0.28f), At(left + ((middle - left) * 2.2f)), area.MidX, At(middle));
            builder.QuadTo(area.Left + (area.Width * 0.76f), At(middle + ((right - middle) * 0.2f)), area.Right, At(right));
            builder.LineTo(area.Right, area.Bottom);
            builder.LineTo(area.Left, area.Bottom);
            builder.Close();
            using var hill = builder.Detach();
            Fill(paint, _colors.Hills[i].Ridge, _colors.Hills[i].Foot, At(Math.Max(left, middle)), area.Bottom, info.Alpha);
            canvas.DrawPath(hill, paint);
        }
        canvas.Restore();

        float At(float share) => area.Bottom - (area.Height * share);
    }

    private static void Fill(SKPaint paint, string from, string to, float top, float bottom, float alpha)
    {
        paint.Shader?.Dispose();
        paint.Shader = SKShader.CreateLinearGradient(new(0, top), new(0, bottom), [ColorOf(from, alpha), ColorOf(to, alpha)], SKShaderTileMode.Clamp);
    }

    private static SKColor ColorOf(string hex, float alpha) => new(Color.FromHex(hex).WithAlpha(alpha).ToArgb());
}

public static class SceneryBuilders
{
    /// <summary>A view in a frame.</summary>
    /// <param name="things">Icons that stand on the land: where, counted from the middle of the lower edge, and how high.</param>
    public static Scenery Scenery(
        this Builder b, Component parent, float width, float height, SceneryColors colors, params IReadOnlyList<(string Icon, float X, float Y, float Size)> things)
    {
        var frame = b.Inset(parent, width, height);
        var view = b.New<Scenery>("Scenery", frame.Transform).Filling(new Insets(6, 6, 6, 8));
        (view.Colors, view.TakesTouches) = (colors, false);
        foreach (var (icon, x, y, size) in things) b.Icon(view, icon, size).At(Align.LowerCenter, x, y);
        return view;
    }
}
