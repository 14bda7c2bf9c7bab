using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using BrindleCove.Engine.Graphics.Effects;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>A piece of a texture with its place on the plane, ready to be copied into the vertex buffer.</summary>
internal struct PaintedQuad
{
    /// <summary>Upper left, upper right, lower right, lower left; x and y of each.</summary>
    public Vector256<float> Corners;

    /// <summary>The same corners in the texture, in pixels.</summary>
    public Vector256<float> Picks;

    /// <summary>None: nothing to draw.</summary>
    public Texture? Texture;
    public uint Tint;
    public ColorLook Look;

    /// <summary>How far the wind moves the upper edge, in units.</summary>
    public float Sway;

    /// <summary>Where in the wind's turn this place is, so that it runs over the field.</summary>
    public byte Gust;

    /// <summary>Lays a sprite on the plane with its pivot on a place; the axes are what a unit of the sprite's own x and y becomes.</summary>
    public void Set(Sprite sprite, Vector2 place, Vector2 xAxis, Vector2 yAxis)
    {
        (xAxis, yAxis) = (Straighten(xAxis), Straighten(yAxis));
        var area = sprite.Area;
        var (left, right) = (place + (xAxis * area.X), place + (xAxis * area.XMax));
        var (low, high) = (yAxis * area.Y, yAxis * area.YMax);
        var (a, b, c, d) = (left + high, right + high, right + low, left + low);
        Corners = Vector256.Create(a.X, a.Y, b.X, b.Y, c.X, c.Y, d.X, d.Y);

        var from = sprite.TextureRect;
        Picks = Vector256.Create(from.X, from.Y, from.XMax, from.Y, from.XMax, from.YMax, from.X, from.YMax);
        Texture = sprite.Texture;
    }

    /// <summary>Larger or smaller about its own middle.</summary>
    public void Grow(float factor)
    {
        if (factor == 1) return;
        var opposite = Vector256.Shuffle(Corners, Vector256.Create(4, 5, 6, 7, 0, 1, 2, 3));
        var middle = (Corners + opposite) / 2;
        Corners = middle + ((Corners - middle) * factor);
    }

    public void SetLook(Material? material, Color tint)
    {
        Tint = tint.ToArgb();
        if (material == null) return;

        Look = ColorLooks.Of(material.Effect);
        if (!material.NeedsLayer) Tint = Color.FromVector(tint.ToVector() * material.GetVector("_Color")).ToArgb();
        if (material.Effect == MaterialEffect.Wind) Lean();
        if (material.MainTexture is { } texture) Pick(texture, material.MainTextureScale, material.MainTextureOffset);
    }

    public readonly PlaneBox Box()
    {
        var (even, odd) = (Corners, Vector256.Shuffle(Corners, Vector256.Create(2, 3, 4, 5, 6, 7, 0, 1)));
        var (low, high) = (Vector256.Min(even, odd), Vector256.Max(even, odd));
        var (min, max) = (Vector128.Min(low.GetLower(), low.GetUpper()), Vector128.Max(high.GetLower(), high.GetUpper()));
        return new(new(min[0], min[1]), new(max[0], max[1]));
    }

    /// <summary>
    /// Rounding leaves upright pictures a hair's breadth aslant. Some drivers then pick wrong pixels for half of a picture
    /// that reaches over the edge of the screen.
    /// </summary>
    private static Vector2 Straighten(Vector2 axis)
    {
        const float hair = 0.0002f;
        if (MathF.Abs(axis.X) < MathF.Abs(axis.Y) * hair) return axis with { X = 0 };
        return MathF.Abs(axis.Y) < MathF.Abs(axis.X) * hair ? axis with { Y = 0 } : axis;
    }

    private void Lean()
    {
        var height = Corners[1] - Corners[7];
        Sway = height * MathF.Tan(1.5f * MathF.PI / 180);
        Gust = (byte)(int)((Corners[6] * 12) + (Corners[7] * 7)); // neighbours lean nearly alike
    }

    private void Pick(Texture texture, Vector2 scale, Vector2 offset)
    {
        var size = texture.Size.ToVector2();
        var (left, right) = (offset.X * size.X, (offset.X + scale.X) * size.X);
        var (top, bottom) = ((1 - offset.Y - scale.Y) * size.Y, (1 - offset.Y) * size.Y);
        Picks = Vector256.Create(left, top, right, top, right, bottom, left, bottom);
        Texture = texture;
    }
}

/// <summary>A rectangle on the plane that answers quickly whether it meets another one.</summary>
internal readonly struct PlaneBox
{
    private readonly Vector128<float> _sides; // lowest x and y, then the highest ones with their signs turned

    public PlaneBox(Vector2 min, Vector2 max) => _sides = Vector128.Create(min.X, min.Y, -max.X, -max.Y);

    private PlaneBox(Vector128<float> sides) => _sides = sides;

    public static PlaneBox Empty { get; } = new(new(float.PositiveInfinity), new(float.NegativeInfinity));

    public Vector2 Min => new(_sides[0], _sides[1]);
    public Vector2 Max => new(-_sides[2], -_sides[3]);

    public PlaneBox With(PlaneBox other) => new(Vector128.Min(_sides, other._sides));

    /// <summary>Turns a view into the form that <see cref="Meets"/> compares with.</summary>
    /// <summary>From the upper left to the lower right corner, as the canvas of the plane counts.</summary>
    public SKRect ToCanvas() => new(Min.X, Max.Y, Max.X, Min.Y);

    public Vector128<float> AsView() => Vector128.Create(-_sides[2], -_sides[3], -_sides[0], -_sides[1]);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool Meets(Vector128<float> view) => Vector128.LessThanOrEqualAll(_sides, view);
}
