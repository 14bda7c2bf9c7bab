using System.Numerics;

namespace BrindleCove.Engine.Objects;

/// <summary>A rectangle whose y grows upwards, as on the screen and in the interface.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float XMax => X + Width;
    public float YMax => Y + Height;
    public Vector2 Position => new(X, Y);
    public Vector2 Size => new(Width, Height);
    public Vector2 Center => new(X + (Width / 2), Y + (Height / 2));

    /// <param name="low">Its lower left corner.</param>
    /// <param name="high">Its upper right one.</param>
    public static Rect Between(Vector2 low, Vector2 high) => new(low.X, low.Y, high.X - low.X, high.Y - low.Y);

    public Rect MovedBy(Vector2 way) => new(X + way.X, Y + way.Y, Width, Height);
    public bool Contains(Vector2 point) => point.X >= X && point.X < XMax && point.Y >= Y && point.Y < YMax;
    public bool Overlaps(Rect other) => X < other.XMax && other.X < XMax && Y < other.YMax && other.Y < YMax;

    /// <summary>How large the part is that both cover.</summary>
    public float CommonArea(Rect other) =>
        Math.Max(0, Math.Min(XMax, other.XMax) - Math.Max(X, other.X)) * Math.Max(0, Math.Min(YMax, other.YMax) - Math.Max(Y, other.Y));
}
