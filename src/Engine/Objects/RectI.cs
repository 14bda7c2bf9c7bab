using System.Numerics;

namespace BrindleCove.Engine.Objects;

/// <summary>A rectangle of whole cells. Its upper limits are outside: a rectangle of width 1 holds one column.</summary>
public readonly record struct RectI(int X, int Y, int Width, int Height)
{
    public int XMax => X + Width;
    public int YMax => Y + Height;
    public Vector2I Position => new(X, Y);
    public Vector2I Size => new(Width, Height);
    public Vector2 Center => new(X + (Width / 2f), Y + (Height / 2f));

    /// <summary>The cells that are at most so far from one, also across its corners.</summary>
    public static RectI Around(Vector2I cell, int reach) => new RectI(cell.X, cell.Y, 1, 1).Grown(reach);

    /// <summary>With so many cells more on each side.</summary>
    public RectI Grown(int by) => new(X - by, Y - by, Width + (2 * by), Height + (2 * by));

    public bool Contains(Vector2I cell) => cell.X >= X && cell.X < XMax && cell.Y >= Y && cell.Y < YMax;
    public bool Overlaps(RectI other) => X < other.XMax && other.X < XMax && Y < other.YMax && other.Y < YMax;

    public override string ToString() => FormattableString.Invariant($"[{X}, {Y}, {Width}, {Height}]");

    /// <summary>For those who ask about its cells. Whoever goes through them in every frame does without.</summary>
    public IEnumerable<Vector2I> ToIEnumerable()
    {
        foreach (var cell in this) yield return cell;
    }

    public CellEnumerator GetEnumerator() => new(this);

    /// <summary>Row by row from the lowest corner, without garbage.</summary>
    public struct CellEnumerator(RectI rect)
    {
        private int _index = -1;

        public readonly Vector2I Current => new(rect.X + (_index % rect.Width), rect.Y + (_index / rect.Width));
        public bool MoveNext() => rect.Width > 0 && ++_index < rect.Width * rect.Height;
    }
}
