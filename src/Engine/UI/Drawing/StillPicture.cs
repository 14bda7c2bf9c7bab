using System.Numerics;
using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>A recorded piece of the interface that notes whether it moves.</summary>
internal sealed class StillPicture(SKPicture picture, bool isBackdrop, bool fades) : IDisposable
{
    private int _since;
    private (Vector2I Window, SKRect Area)? _bounds; // at this place

    public SKPicture Picture => picture;

    /// <summary>Known to stand still, so that nobody needs to wait and see.</summary>
    public bool IsBackdrop => isBackdrop;

    /// <summary>Parts of it are drawn on layers.</summary>
    public bool Fades => fades;

    /// <summary>From its own space to the pixels of the window.</summary>
    public Matrix3x2 Place { get; private set; }

    /// <summary>The frame in which it was drawn last.</summary>
    public int LastFrame { get; set; }

    /// <summary>
    /// The pixels of the window that it may cover, counted from the upper left, while it lies on the <see cref="StillSheet"/>.
    /// </summary>
    public RectI Area { get; set; }

    /// <summary>Where it lies there.</summary>
    public RectI Room { get; set; }
    public bool IsPainted { get; set; }
    public bool IsGone { get; private set; }

    /// <summary>It is drawn there in this frame. Answers for how many frames that has been its place.</summary>
    public int Stand(in Matrix3x2 place, int frame)
    {
        if (Place != place) (Place, _since, _bounds) = (place, frame, null);
        LastFrame = frame;
        return frame - _since;
    }

    /// <summary>In pixels of a window of that size, counted from the upper left.</summary>
    public SKRect BoundsIn(Vector2I window)
    {
        if (_bounds is not { } known || known.Window != window)
            _bounds = known = (window, Place.ToWindow(window).MapRect(picture.CullRect));
        return known.Area;
    }

    public void Dispose()
    {
        IsGone = true;
        picture.Dispose();
    }
}
