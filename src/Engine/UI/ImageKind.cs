namespace BrindleCove.Engine.UI;

public enum ImageKind
{
    /// <summary>Stretched over the rectangle.</summary>
    Simple,

    /// <summary>The sprite's borders keep their size, the middle stretches.</summary>
    NineSlice,

    /// <summary>Only the share given by <see cref="Image.FillAmount"/>, clockwise round the middle from the top.</summary>
    Filled,
}
