namespace BrindleCove.Engine.Graphics.Effects;

/// <summary>What materials can do, by the names under which they are asked for.</summary>
internal enum MaterialEffect
{
    Plain,

    /// <summary>The wind leans the upper edge; the foot stays.</summary>
    Wind,

    // Colours only.
    Gray,
    Foggy,
    ClearQueue,
    Remove,
    Glow,
    Shine,

    // Also in the world drawn apart and then put on the canvas as one picture.
    Outline,
    Blur,
    Backlight,
    CircleMask,
    RectangleMask,
    FadeMask,
    ProgressBar,
}
