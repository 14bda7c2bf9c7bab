using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.Hosting;

/// <summary>What the game is drawn on: a window, or a plain picture in tests.</summary>
public interface ISurface
{
    Vector2I Size { get; }

    /// <summary>The graphics context; none where the processor draws.</summary>
    GRContext? Graphics { get; }

    /// <summary>The canvas of this frame. Its origin is the upper left corner.</summary>
    SKCanvas Begin();

    /// <summary>Shows what was drawn.</summary>
    void Present();
}
