using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics;

/// <summary>A picture that can be drawn. It may arrive after its sprites are known; until then nothing is drawn.</summary>
public abstract class Texture : IDisposable
{
    /// <summary>In pixels, known from the start.</summary>
    public abstract Vector2I Size { get; }

    /// <summary>None while the picture is still on its way.</summary>
    public abstract SKImage? Image { get; }

    /// <summary>
    /// It may be let go when nobody has asked for its <see cref="Image"/> for a while, and is read again when somebody does.
    /// </summary>
    public bool IsPassing { get; init; }

    /// <summary>Where a batch has last found it among those that it reads from.</summary>
    internal int Page { get; set; }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected abstract void Dispose(bool disposing);
}
