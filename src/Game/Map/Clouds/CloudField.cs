namespace BrindleCove.Game.Map.Clouds;

/// <summary>The places of single clouds on a map: one every three cells, from back to front.</summary>
internal sealed class CloudField
{
    private const int Spacing = 3;

    /// <summary>The cells that a cloud covers at its usual size; its picture stands on the lowest corner of them.</summary>
    private const float CloudCells = 4;
    private const float SmallestScale = 0.9f;
    private const float LargestScale = 1.25f;

    private readonly List<Place> _places = [];

    /// <param name="Cell">In the middle of the place.</param>
    public sealed record Place(Vector2I Cell)
    {
        public bool IsFoggy { get; set; }
        public bool WasFoggy { get; set; }

        /// <summary>The same in every run: a map keeps its clouds.</summary>
        public uint Look { get; } = Mix(((uint)Cell.X * 73856093) ^ ((uint)Cell.Y * 19349663));

        private static uint Mix(uint value)
        {
            value = (value ^ (value >> 15)) * 0x2c1b3c6d;
            value = (value ^ (value >> 12)) * 0x297a2d39;
            return value ^ (value >> 15);
        }
    }

    public IReadOnlyList<Place> Places => _places;

    public void Lay(RectI cloudRect)
    {
        _places.Clear();
        for (var y = cloudRect.Y; y < cloudRect.YMax; y += Spacing)
        {
            for (var x = cloudRect.X; x < cloudRect.XMax; x += Spacing) _places.Add(new(new(x + 1, y + 1)));
        }

        _places.Sort((a, b) => (b.Cell.X + b.Cell.Y).CompareTo(a.Cell.X + a.Cell.Y) is not 0 and var order ? order : a.Cell.X.CompareTo(b.Cell.X));
    }

    /// <summary>How one cloud is drawn while its place goes from what it was to what it is.</summary>
    public static Quad Draw(Place place, Sprite?[] sprites, float delay)
    {
        var sprite = sprites[place.Look % sprites.Length];
        var scale = float.Lerp(SmallestScale, LargestScale, (place.Look >> 8 & 0xff) / 255f);
        var corner = CloudCells / 2 * scale;
        var position = new Vector3(place.Cell.X + 0.5f - corner, 0, place.Cell.Y + 0.5f - corner);
        return new(position, place.WasFoggy ? sprite : null, place.IsFoggy ? sprite : null)
        {
            Scale = scale,
            FlipX = (place.Look >> 16 & 1) != 0,
            Delay = delay,
        };
    }
}
