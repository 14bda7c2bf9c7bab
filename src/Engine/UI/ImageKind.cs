namespace BrindleCove.Engine.UI;

public enum ImageKind
{
    /// <summary>Stretched over the rectangle.</summary>
    Simple,

    /// <summary>The sprite's borders keep their size, the middle stretches.</summary>
    NineSlice,

    /// <summary>Repeated at its own size.</summary>
    Tiled,

    /// <summary>Only the share given by <see cref="Image.FillAmount"/>.</summary>
    Filled,
}

/// <summary>Where a filled image grows to.</summary>
public enum FillDirection
{
    Right,
    Left,
    Up,
    Down,

    /// <summary>Round the middle, from the top.</summary>
    Clockwise,
    CounterClockwise,
}
