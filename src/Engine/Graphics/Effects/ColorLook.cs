namespace BrindleCove.Engine.Graphics.Effects;

/// <summary>The effects that only change colours, so that sprites with and without them are drawn in one go.</summary>
internal enum ColorLook : byte
{
    Plain,
    Gray,
    Foggy,
    ClearQueue,
    Remove,
    Glow,

    /// <summary>A light that runs over the picture from time to time. The last one: the numbers after it are steps of its way.</summary>
    Shine,
}
