using BrindleCove.Game.Map.Cells;

namespace BrindleCove.Game.Map.Clouds;

/// <summary>Where one cloud may hang: what it is, and what it was before the fog last changed.</summary>
/// <param name="cell">In the middle of the place.</param>
/// <param name="bearsSwell">A swell of light rolls over the fog here, where it is deep.</param>
internal sealed class CloudPlace(Vector2I cell, bool bearsSwell)
{
    /// <summary>The cells that a cloud covers at its usual size; its picture stands on the lowest corner of them.</summary>
    private const float CloudCells = 4;
    private const float SmallestScale = 0.9f;
    private const float LargestScale = 1.25f;
    private const float VeilScale = 2.6f;
    private const int BanksForVeil = 3;
    private const float SwellScale = 3;

    /// <summary>At the rim there are many small ones to one large one.</summary>
    private const float SmallestAtRim = 1;
    private const float LargestAtRim = 1.42f;
    private const float ShadeScale = 2.4f;

    /// <summary>The deep ones reach over the inner half of those at the rim.</summary>
    private const float DeepScale = 1.15f;

    /// <summary>Clouds at the rim hang beside their places, within so many cells. In rank and file they would look like teeth.</summary>
    private const float Disorder = 0.9f;

    /// <summary>The same in every run: a map keeps its clouds.</summary>
    private readonly uint _look = Mix(CellSeed.Of(cell));

    public Vector2I Cell => cell;
    public bool IsFoggy { get; set; }
    public bool WasFoggy { get; set; }

    /// <summary>There are clouds all around it, too.</summary>
    public bool IsDeep { get; set; }
    public bool WasDeep { get; set; }

    /// <summary>At the rim of the fog, now or before. A cloud stays where a deep one opens above it.</summary>
    public bool HasRim => (IsFoggy && !IsDeep) || (WasFoggy && !WasDeep);
    public bool HasDeep => IsDeep || WasDeep;
    public bool HasSwell => HasDeep && bearsSwell;

    /// <summary>One bank in so many has a veil of its own drifting over it.</summary>
    public bool HasVeil => HasDeep && _look % BanksForVeil == 0;

    public CloudLook RimLook => LookAt(Middle + Stray, float.Lerp(SmallestAtRim, LargestAtRim, Size * Size));
    public CloudLook DeepLook => LookAt(Middle, Scale * DeepScale);

    /// <summary>Never mirrored: its light comes from the left.</summary>
    public CloudLook SwellLook => new(Middle + (Stray * SwellScale), SwellScale * Scale, false, _look >> 4);

    /// <summary>It hangs over this cell, or did until the fog began to open.</summary>
    public bool Covers(Vector2I other) =>
        (IsFoggy || WasFoggy) && Math.Max(Math.Abs(other.X - cell.X), Math.Abs(other.Y - cell.Y)) < CloudCells / 2 * Scale;

    /// <summary>The cells that it covers.</summary>
    /// <param name="margin">So many more on each side.</param>
    public RectI Area(int margin = 0) => RectI.Around(cell, (int)(CloudCells / 2 * Scale) + margin);

    public Quad Rim(Sprite?[] sprites, float delay) => Draw(RimLook, sprites, WasFoggy, IsFoggy, delay);
    public Quad Deep(Sprite?[] sprites, float delay) => Draw(DeepLook, sprites, WasDeep, IsDeep, delay);
    public Quad Swell(Sprite?[] sprites, float delay) => Draw(SwellLook, sprites, WasDeep, IsDeep, delay);
    public Quad Veil(Sprite?[] sprites, float delay) => Deep(sprites, delay) with { Scale = VeilScale * Scale, FlipX = true };

    /// <summary>The shadow of the fog falls to its lower right.</summary>
    public Quad Shade(Sprite? sprite, float delay) =>
        new(new(cell.X + 0.5f, 0, cell.Y - 1.5f), WasFoggy ? sprite : null, IsFoggy ? sprite : null) { Scale = ShadeScale, Delay = delay };

    private float Size => Share(8, 0xff);
    private float Scale => float.Lerp(SmallestScale, LargestScale, Size);
    private Vector3 Middle => CellPlaces.CenterOf(cell);

    private Vector3 Stray => new Vector3(Share(20, 0x3f) - 0.5f, 0, Share(26, 0x3f) - 0.5f) * Disorder;
    private float Share(int bits, uint mask) => (_look >> bits & mask) / (float)mask;

    private CloudLook LookAt(Vector3 middle, float scale) =>
        new(middle - (new Vector3(CloudCells / 2, 0, CloudCells / 2) * scale), scale, (_look >> 16 & 1) != 0, _look);

    private static Quad Draw(in CloudLook look, Sprite?[] sprites, bool before, bool now, float delay)
    {
        var sprite = sprites[look.Choose(sprites.Length)];
        return new(look.Place, before ? sprite : null, now ? sprite : null) { Scale = look.Scale, FlipX = look.IsFlipped, Delay = delay };
    }

    private static uint Mix(uint value)
    {
        value = (value ^ (value >> 15)) * 0x2c1b3c6d;
        value = (value ^ (value >> 12)) * 0x297a2d39;
        return value ^ (value >> 15);
    }
}
