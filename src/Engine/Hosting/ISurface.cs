using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.Hosting;

/// <summary>What the game is drawn on: a window on the graphics card, or a plain picture in tests.</summary>
public interface ISurface
{
    Vector2I Size { get; }

    /// <summary>The graphics context, none on a plain picture.</summary>
    GRContext? Graphics { get; }

    /// <summary>The canvas of this frame. Its origin is the upper left corner.</summary>
    SKCanvas Begin();

    /// <summary>Shows what was drawn.</summary>
    void Present();
}
