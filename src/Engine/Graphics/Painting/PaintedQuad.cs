using System.Numerics;
using System.Runtime.Intrinsics;
using BrindleCove.Engine.Graphics.Effects;

namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>A piece of a texture with its place on the plane, ready to be copied into the vertex buffer.</summary>
internal struct PaintedQuad
{
    private const float Lean = 0.0262f; // 1.5 degrees
    private const float Rocking = 0.02f;
    private const float Heave = 0.02f;
    private const float Growth = 0.035f;
    private const float Sway = 0.14f;
    private const float Drift = 0.6f;
    private const float Flare = 0.14f;
    private const float Run = 0.5f;
    private const float Fall = 5;
    private const float Leap = 1.9f;
    private const float Climb = 6;

    /// <summary>Upper left, upper right, lower right, lower left; x and y of each.</summary>
    public Vector256<float> Corners;

    /// <summary>The same corners in the texture, in pixels.</summary>
    public Vector256<float> Picks;

    /// <summary>None: nothing to draw.</summary>
    public Texture? Texture;
    public uint Tint;
    public ColorLook Look;

    /// <summary>Its motion doesn't only move it but also lets it come and go.</summary>
    public bool Fades;

    /// <summary>It turns about its middle: <see cref="Way"/> takes it a quarter of a turn further.</summary>
    public bool Turns;

    /// <summary>It turns over on its way: its height shrinks, and then it is seen from below.</summary>
    public bool Tumbles;

    /// <summary>Its motion leads so far that it is often out of a view which its way crosses.</summary>
    public bool Roams;

    /// <summary>Where in the <see cref="MotionTable"/> it looks up its state.</summary>
    public ushort State;

    /// <summary>What its motion adds to the corners at the end of the way.</summary>
    public Vector256<float> Way;

    /// <summary>Its motion only moves its corners and lets it come and go.</summary>
    public readonly bool KeepsShape => !(Turns | Tumbles);

    /// <summary>It looks the same in each frame.</summary>
    public readonly bool IsStill => State == 0 && Look != ColorLook.Shine;

    /// <summary>
    /// Lays a sprite on the plane with its pivot on a place; the axes are what a unit of the sprite's own x and y becomes.
    /// </summary>
    public void Set(Sprite sprite, Vector2 place, Vector2 xAxis, Vector2 yAxis)
    {
        Corners = FourTimes(place) + (FourTimes(Straighten(xAxis)) * sprite.Across) + (FourTimes(Straighten(yAxis)) * sprite.Upwards);
        Picks = sprite.Picks;
        Texture = sprite.Texture;
    }

    /// <summary>Larger or smaller about its own middle.</summary>
    public void Grow(float factor)
    {
        if (factor != 1) Corners = GrownCorners(factor);
    }

    /// <summary>Where the corners are at a point of the turn, if it doesn't keep its shape.</summary>
    public readonly Vector256<float> TurnedCorners(float share) => Turns ? GrownCorners(share) : LoweredCorners(share);

    public void SetLook(Material? material, Color tint)
    {
        Tint = tint.ToArgb();
        if (material == null) return;

        Look = ColorLooks.Of(material.Effect);
        if (!material.NeedsLayer) Tint = Color.FromVector(tint.ToVector() * material.GetVector(MaterialKeys.Color)).ToArgb();
        if (material.Effect == MaterialEffect.Wind) Move(Motion.Wind);
        if (material.MainTexture is { } texture) Pick(texture, material.MainTextureScale, material.MainTextureOffset);
    }

    /// <summary>Lets it move from now on as its place and its size want it.</summary>
    /// <param name="motion">The way of it.</param>
    /// <param name="delay">Parts of one thing that move alike begin one after the other: a share of the turn.</param>
    public void Move(Motion motion, float delay = 0)
    {
        if (motion == Motion.None) return;
        Vector2 upperLeft = new(Corners[0], Corners[1]), lowerLeft = new(Corners[6], Corners[7]);
        var (across, up) = (new Vector2(Corners[2], Corners[3]) - upperLeft, upperLeft - lowerLeft);

        // The whole way of the middle, and what is added along either side of the picture.
        var (shift, alongAcross, alongUp) = motion switch
        {
            Motion.Wind => Upper(new(up.Length() * Lean, 0)),
            Motion.Afloat =>
                ((QuarterTurn(up) * Rocking / 2) + new Vector2(0, Heave), QuarterTurn(across) * Rocking, QuarterTurn(up) * Rocking),
            Motion.Breath => (new(Sway, 0), across * Growth, up * Growth),
            Motion.Fire => Upper((up * Flare) + (across * Flare / 2)),
            Motion.Glow => (default, across * Growth, up * Growth),
            Motion.Smoke => ((up * 1.6f) + (across * 0.5f), across * 0.9f, up * 0.9f),
            Motion.Surf => (Vector2.Normalize(up) * Run, default, default),
            Motion.Swell => (across * 0.3f, default, default),
            Motion.Drift => (across * Drift, default, default),
            Motion.Wander => (across * 0.1f, across * 0.04f, up * 0.04f),
            Motion.Swim => (across * 2.4f, default, default),
            Motion.Drip => (up * -Fall, default, default),
            Motion.Toss => (up * Leap, default, default),
            Motion.Blink => default,
            Motion.Rise => ((up * Climb) + across, default, default),
            // Of a wheel; within its own sides, so that one that is seen from aslant stays in its shape
            _ => (default(Vector2), up, -across),
        };
        var (rising, falling) = ((alongAcross + alongUp) / 2, (alongAcross - alongUp) / 2);
        Way = Join(shift - falling, shift + rising, shift + falling, shift - rising);
        Fades = MotionTable.Fades(motion);
        (Turns, Tumbles) = (motion == Motion.Wheel, motion == Motion.Toss);
        Roams = shift.LengthSquared() > up.LengthSquared();

        // Neighbours lean nearly alike, so that the wind runs over the field; all else minds only itself.
        var place = motion == Motion.Wind ? (lowerLeft.X * 3) + (lowerLeft.Y * 1.75f) : (lowerLeft.X * 11) + (lowerLeft.Y * 23);
        State = (ushort)MotionTable.PlaceOf(motion, (int)MathF.Floor(place + (delay * MotionTable.Points)));
    }

    /// <summary>Of two that are still.</summary>
    public readonly bool LooksLike(in PaintedQuad other) =>
        Corners == other.Corners && Picks == other.Picks && Texture == other.Texture && Tint == other.Tint && Look == other.Look;

    public readonly PlaneBox Box()
    {
        var rest = BoxOf(Corners);
        if (State == 0) return rest;
        return BoxOf(Corners + Way).With(MotionTable.GoesBothWays(State) ? BoxOf(Corners - Way) : rest);
    }

    private readonly Vector256<float> GrownCorners(float factor) =>
        Grown(factor, Vector256.Shuffle(Corners, Vector256.Create(4, 5, 6, 7, 0, 1, 2, 3)));

    /// <summary>Only the height changes.</summary>
    private readonly Vector256<float> LoweredCorners(float factor) =>
        Grown(factor, Vector256.Shuffle(Corners, Vector256.Create(6, 7, 4, 5, 2, 3, 0, 1)));

    private readonly Vector256<float> Grown(float factor, Vector256<float> opposite)
    {
        var middle = (Corners + opposite) * 0.5f;
        return middle + ((Corners - middle) * factor);
    }

    /// <summary>The foot stays where it is.</summary>
    private static (Vector2 Shift, Vector2 AlongAcross, Vector2 AlongUp) Upper(Vector2 way) => (way / 2, default, way);

    /// <summary>For each corner.</summary>
    public static Vector256<float> FourTimes(Vector2 place) => Vector256.Create(place.AsVector128().AsUInt64().ToScalar()).AsSingle();

    private static Vector2 QuarterTurn(Vector2 way) => new(-way.Y, way.X);
    private static Vector256<float> Join(Vector2 a, Vector2 b, Vector2 c, Vector2 d) =>
        Vector256.Create(a.X, a.Y, b.X, b.Y, c.X, c.Y, d.X, d.Y);

    public static PlaneBox BoxOf(Vector256<float> corners)
    {
        var (even, odd) = (corners, Vector256.Shuffle(corners, Vector256.Create(2, 3, 4, 5, 6, 7, 0, 1)));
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

    private void Pick(Texture texture, Vector2 scale, Vector2 offset)
    {
        var size = texture.Size.ToVector2();
        var (left, right) = (offset.X * size.X, (offset.X + scale.X) * size.X);
        var (top, bottom) = ((1 - offset.Y - scale.Y) * size.Y, (1 - offset.Y) * size.Y);
        Picks = Vector256.Create(left, top, right, top, right, bottom, left, bottom);
        Texture = texture;
    }
}
