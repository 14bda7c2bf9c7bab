namespace BrindleCove.Game.Map.Clouds;

/// <summary>Where one cloud may hang: what it is, and what it was before the fog last changed.</summary>
/// <param name="cell">In the middle of the place.</param>
internal sealed class CloudPlace(Vector2I cell)
{
    /// <summary>The cells that a cloud covers at its usual size; its picture stands on the lowest corner of them.</summary>
    private const float CloudCells = 4;
    private const float SmallestScale = 0.9f;
    private const float LargestScale = 1.25f;
    private const float VeilScale = 2.6f;
    private const int BanksForVeil = 3;
    private const float ShadeScale = 2.4f;

    /// <summary>The same in every run: a map keeps its clouds.</summary>
    private readonly uint _look = Mix(((uint)cell.X * 73856093) ^ ((uint)cell.Y * 19349663));

    public Vector2I Cell => cell;
    public bool IsFoggy { get; set; }
    public bool WasFoggy { get; set; }

    /// <summary>There are clouds all around it, too.</summary>
    public bool IsDeep { get; set; }
    public bool WasDeep { get; set; }

    /// <summary>At the rim of the fog, now or before. A cloud stays where a deep one opens above it.</summary>
    public bool HasRim => (IsFoggy && !IsDeep) || (WasFoggy && !WasDeep);
    public bool HasDeep => IsDeep || WasDeep;

    public float Scale => float.Lerp(SmallestScale, LargestScale, (_look >> 8 & 0xff) / 255f);
    public bool IsFlipped => (_look >> 16 & 1) != 0;

    /// <summary>The lowest corner of the cloud's cells.</summary>
    public Vector3 Corner => new(cell.X + 0.5f - (CloudCells / 2 * Scale), 0, cell.Y + 0.5f - (CloudCells / 2 * Scale));

    /// <summary>It hangs over this cell, or did until the fog began to open.</summary>
    public bool Covers(Vector2I other) =>
        (IsFoggy || WasFoggy) && Math.Max(Math.Abs(other.X - cell.X), Math.Abs(other.Y - cell.Y)) < CloudCells / 2 * Scale;

    /// <summary>The cells that it covers.</summary>
    /// <param name="margin">So many more on each side.</param>
    public RectI Area(int margin = 0)
    {
        var reach = (int)(CloudCells / 2 * Scale) + margin;
        return new(cell.X - reach, cell.Y - reach, (2 * reach) + 1, (2 * reach) + 1);
    }

    public Quad Rim(Sprite?[] sprites, float delay) => Draw(sprites, WasFoggy, IsFoggy, delay);
    public Quad Deep(Sprite?[] sprites, float delay) => Draw(sprites, WasDeep, IsDeep, delay);

    /// <summary>One bank in so many has a veil of its own drifting over it.</summary>
    public bool HasVeil => HasDeep && _look % BanksForVeil == 0;

    public Quad Veil(Sprite?[] sprites, float delay) => Draw(sprites, WasDeep, IsDeep, delay) with { Scale = VeilScale * Scale, FlipX = true };

    /// <summary>The shadow of the fog falls to its lower right.</summary>
    public Quad Shade(Sprite? sprite, float delay) =>
        new(new(cell.X + 0.5f, 0, cell.Y - 1.5f), WasFoggy ? sprite : null, IsFoggy ? sprite : null) { Scale = ShadeScale, Delay = delay };

    /// <summary>Which of several pictures hangs here.</summary>
    public int Choose(int pictures) => (int)(_look % pictures);

    private Quad Draw(Sprite?[] sprites, bool before, bool now, float delay)
    {
        var sprite = sprites[Choose(sprites.Length)];
        return new(Corner, before ? sprite : null, now ? sprite : null) { Scale = Scale, FlipX = IsFlipped, Delay = delay };
    }

    private static uint Mix(uint value)
    {
        value = (value ^ (value >> 15)) * 0x2c1b3c6d;
        value = (value ^ (value >> 12)) * 0x297a2d39;
        return value ^ (value >> 15);
    }
}
