/*
 * Gives the drawing code its plane vector arithmetic; each result is a new value.
 */
namespace BrindleCove.Painting;

/// <summary>A point on the picture, y down.</summary>
public readonly record struct Point(double X, double Y)
{
    public static Point operator +(Point a, Point b) => new(a.X + b.X, a.Y + b.Y);

    public static Point operator -(Point a, Point b) => new(a.X - b.X, a.Y - b.Y);

    public static Point operator *(Point a, double k) => new(a.X * k, a.Y * k);

    public double Length => Math.Sqrt(X * X + Y * Y);
    /// <summary>
    /// The floor of 1e-6 keeps a zero vector at zero instead of NaN.
    /// </summary>
    public Point Unit => this * (1 / Math.Max(1e-6, Length));
    /// <summary>
    /// A quarter turn: (1, 0) becomes (0, -1), which points up.
    /// </summary>
    public Point Left => new(Y, -X);

    public static Point Mix(Point a, Point b, double t) => a + (b - a) * t;

    public static Point Polar(double angle, double r) => new(Math.Cos(angle) * r, Math.Sin(angle) * r);

    public override string ToString() => $"{X:0.#} {Y:0.#}";
}
