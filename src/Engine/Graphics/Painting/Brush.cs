using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>What one camera draws with. The canvas counts in units of the plane, y upwards.</summary>
internal readonly struct Brush(SKCanvas canvas, QuadBatch batch, ViewPlane plane, PlaneBox view)
{
    public SKCanvas Canvas => canvas;
    public QuadBatch Batch => batch;
    public ViewPlane Plane => plane;
    public PlaneBox View => view;
}
