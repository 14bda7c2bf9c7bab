using System.Numerics;
using System.Runtime.InteropServices;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Hosting;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>
/// Walks the tree below a canvas and writes down how it is drawn, parents before children. Then it can do so for another.
/// </summary>
internal sealed class TreeRecorder : IDisposable
{
    private readonly SKPictureRecorder _recorder = new();
    private readonly List<DrawState> _states = [];
    private (List<CanvasRecording.Part> Parts, List<DrawState> States) _drawing; // set by RecordTree, as the next one
    private RecordingWatch _watch = null!;
    private float _ownScale;
    private float _rootScale;
    private SKCanvas? _canvas;
    private float _scale; // of a unit here to one of the canvas
    private float _alpha;
    private bool _isBackdrop;
    private bool _fades; // the picture that is under way

    /// <param name="root">Of the tree.</param>
    /// <param name="drawing">Gets what is drawn, and in which states inner canvases are.</param>
    /// <param name="watch">Learns on what that depends.</param>
    /// <param name="ownScale">Pixels per unit of the canvas that is recorded.</param>
    /// <param name="rootScale">Pixels per unit of the outermost canvas.</param>
    public void RecordTree(RectTransform root, (List<CanvasRecording.Part> Parts, List<DrawState> States) drawing, RecordingWatch watch,
        float ownScale, float rootScale)
    {
        (_drawing, _watch, _ownScale, _rootScale) = (drawing, watch, ownScale, rootScale);
        (_scale, _alpha, _isBackdrop) = (1, 1, root.Canvas is { IsBackdrop: true });
        RecordContents(root);
        FinishPicture();
    }

    public void Dispose() => _recorder.Dispose();

    private void RecordNode(RectTransform node)
    {
        var matrix = node.LocalMatrix;
        var outerScale = _scale;
        _scale *= CanvasSystem.ScaleOf(matrix);
        Push(DrawState.Place(matrix));
        if (node.Canvas is { } inner) RecordInner(inner);
        else RecordContents(node);
        Pop();
        _scale = outerScale;
    }

    private void RecordContents(RectTransform node)
    {
        node.IsChanged = false; // first, because drawing a text may change it once more
        var group = node.Parts.Group is { Enabled: true } found ? found : null;
        if (group == null) RecordMasked(node);
        else if (group.Alpha <= 0) Skip(node);
        else if (group.Alpha >= 1) RecordMasked(node);
        else RecordFaded(node, group.Alpha);
    }

    private void RecordFaded(RectTransform node, float alpha)
    {
        if (node.Below.Count == 0)
        {
            _alpha = alpha; // a single picture needs no layer of its own
            RecordMasked(node);
            _alpha = 1;
        }
        else
        {
            Push(DrawState.Fade(alpha));
            RecordMasked(node);
            Pop();
        }
    }

    private void RecordMasked(RectTransform node)
    {
        var mask = node.Parts.Mask is { Enabled: true } found ? found : null;
        if (mask != null) Push(DrawState.Mask(mask.AreaAt(_scale * _ownScale / _rootScale).ToDrawing(), mask.CornerRadius));
        Draw(node);
        for (var i = 0; i < node.Below.Count; i++)
        {
            if (node.Below[i] is RectTransform { Object.ActiveSelf: true } child) RecordNode(child);
        }

        if (mask != null) Pop();
    }

    private void Draw(RectTransform node)
    {
        if (node.Parts.Graphic is not { Enabled: true } graphic) return;
        var area = node.Rect.ToDrawing();
        var material = graphic.Material;
        if (material != null)
        {
            _watch.Add(material);
            MaterialLayer.Begin(Canvas, material, area);
        }

        DrawSafely(graphic, Canvas, new GraphicInfo(area, _alpha, _scale * _ownScale) { Watch = _watch });
        if (material != null) MaterialLayer.End(Canvas, material, area);
    }

    /// <summary>An error in one picture takes no other from the screen.</summary>
    private static void DrawSafely(Graphic graphic, SKCanvas canvas, in GraphicInfo info)
    {
        var count = canvas.SaveCount;
        try
        {
            graphic.Draw(canvas, info);
        }
        catch (Exception error)
        {
            App.Log(error, $"drawing {graphic}");
            canvas.RestoreToCount(count);
        }
    }

    private void RecordInner(Canvas inner)
    {
        if (!inner.Enabled || inner.OverridesOrder) return;
        FinishPicture();
        _drawing.Parts.Add(new CanvasRecording.Part(null, inner, _drawing.States.Count, _states.Count, _scale) { Way = FindPlainWay() });
        _drawing.States.AddRange(_states);
    }

    /// <summary>None where something masks or fades what is drawn.</summary>
    private Matrix3x2? FindPlainWay()
    {
        var way = Matrix3x2.Identity;
        foreach (ref readonly var state in CollectionsMarshal.AsSpan(_states))
        {
            if (!state.IsPlace) return null;
            way = state.Matrix * way;
        }

        return way;
    }

    /// <summary>What isn't drawn is up to date all the same.</summary>
    private static void Skip(RectTransform node)
    {
        for (var i = 0; i < node.Below.Count; i++)
        {
            if (node.Below[i] is RectTransform { Canvas: { IsOnePiece: true, HasLetters: false } window, Object.ActiveSelf: true })
                LettersAhead.Make(window);
            if (node.Below[i] is not RectTransform { Canvas: null } child) continue;
            child.IsChanged = false;
            Skip(child);
        }
    }

    private SKCanvas Canvas => _canvas ??= StartPicture();

    private SKCanvas StartPicture()
    {
        // With it, a picture knows how far it reaches
        var canvas = _recorder.BeginRecording(SKRect.Create(-1e5f, -1e5f, 2e5f, 2e5f), useRTree: true);
        foreach (var state in _states) state.Apply(canvas);
        _fades = _states.Exists(state => state.IsFade);
        return canvas;
    }

    private void FinishPicture()
    {
        if (_canvas == null) return;
        _canvas.RestoreToCount(1);
        _drawing.Parts.Add(new CanvasRecording.Part(new StillPicture(_recorder.EndRecording(), _isBackdrop, _fades), null, 0, 0, 1));
        _canvas = null;
    }

    private void Push(DrawState state)
    {
        _states.Add(state);
        if (_canvas == null) return;
        state.Apply(_canvas);
        _fades |= state.IsFade;
    }

    private void Pop()
    {
        _states.RemoveAt(_states.Count - 1);
        _canvas?.Restore();
    }
}
