using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>
/// The drawing of one canvas, kept until something in it changes. Canvases inside it have recordings of their own, so
/// a recording is a row of pictures with those canvases between them.
/// </summary>
internal sealed class CanvasRecording : IDisposable
{
    private readonly List<Part> _parts = [];
    private readonly RecordingWatch _watch = new();
    private float _pixelsPerUnit;

    public int Count { get; private set; }

    /// <summary>Draws the tree, from memory if it looks as it did.</summary>
    /// <param name="rootScale">Pixels per unit of the outermost canvas.</param>
    public void Draw(SKCanvas canvas, RectTransform root, float pixelsPerUnit, float rootScale)
    {
        if (Count == 0 || root.IsChanged || _watch.HasChanged || !Suits(pixelsPerUnit)) Record(root, pixelsPerUnit, rootScale);
        foreach (var part in _parts)
        {
            if (part.Picture != null) canvas.DrawPicture(part.Picture);
            else DrawInner(canvas, part, pixelsPerUnit, rootScale);
        }
    }

    public void Dispose()
    {
        foreach (var part in _parts) part.Picture?.Dispose();
        _parts.Clear();
    }

    /// <summary>The size only decides how finely pictures are read, so a window that pops open needs no new recording.</summary>
    private bool Suits(float pixelsPerUnit) => pixelsPerUnit > _pixelsPerUnit * 0.7f && pixelsPerUnit < _pixelsPerUnit * 1.3f;

    private void Record(RectTransform root, float pixelsPerUnit, float rootScale)
    {
        Dispose();
        Count++;
        _pixelsPerUnit = pixelsPerUnit;
        _watch.Clear();
        using var recorder = new TreeRecorder(_parts, _watch, pixelsPerUnit, rootScale);
        recorder.RecordTree(root);
    }

    private static void DrawInner(SKCanvas canvas, in Part part, float pixelsPerUnit, float rootScale)
    {
        var count = canvas.Save();
        foreach (var state in part.States) state.Apply(canvas);
        part.Inner!.Draw(canvas, pixelsPerUnit * part.Scale, rootScale);
        canvas.RestoreToCount(count);
    }

    /// <summary>Either a picture, or an inner canvas with the state it is drawn in.</summary>
    internal readonly record struct Part(SKPicture? Picture, Canvas? Inner, DrawState[] States, float Scale);
}
