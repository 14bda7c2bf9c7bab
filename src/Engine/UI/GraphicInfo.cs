using BrindleCove.Engine.UI.Drawing;
using SkiaSharp;

namespace BrindleCove.Engine.UI;

/// <summary>What a <see cref="Graphic"/> needs to know while it draws.</summary>
/// <param name="Area">Its rectangle, y downwards.</param>
/// <param name="Alpha">To be multiplied into everything drawn.</param>
/// <param name="PixelsPerUnit">How large a unit appears on the screen.</param>
public readonly record struct GraphicInfo(SKRect Area, float Alpha, float PixelsPerUnit)
{
    internal RecordingWatch? Watch { get; init; }
}
