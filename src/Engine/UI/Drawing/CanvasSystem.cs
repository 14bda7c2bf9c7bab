using System.Numerics;
using System.Runtime.InteropServices;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.Waiting;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>Fits the canvases to the window and draws them over the world.</summary>
public sealed class CanvasSystem : EngineSystem
{
    private readonly List<Canvas> _canvases = [];
    private readonly List<Canvas> _drawn = [];
    private readonly InterfacePainter _painter = new();
    private InterfacePainter? _apart;
    private readonly List<Matrix3x2> _places = []; // of the canvases that were drawn last
    private Vector2 _size;
    private bool _isOrderKnown;
    private int _changes;
    private int _changesDrawn = -1;

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Layout, FrameStep.Draw];
    public override int Order => ScreenCanvas.InterfaceOrder;

    /// <summary>The canvases that follow their own order; equals stand in the order in which they were switched on.</summary>
    internal IReadOnlyList<Canvas> BackToFront
    {
        get
        {
            if (_isOrderKnown) return _drawn;
            _isOrderKnown = true;
            _drawn.Clear();
            foreach (var canvas in _canvases)
            {
                if (!canvas.OverridesOrder && canvas.Outer != null) continue;
                var place = _drawn.Count;
                while (place > 0 && _drawn[place - 1].Order > canvas.Order) place--;
                _drawn.Insert(place, canvas);
            }

            return _drawn;
        }
    }

    private Vector2 WindowSize => Loop.Host.Platform.Size.ToVector2();

    /// <summary>
    /// What doesn't change is painted once and copied from then on. Without a graphics card that would take longer than
    /// to draw it.
    /// </summary>
    public bool KeepsStill { get => _painter.KeepsStill; set => _painter.KeepsStill = value; }

    public override void OnCreate()
    {
        Loop.Get<ScreenCanvas>();
        KeepsStill = Loop.Host.Surface?.Graphics != null;
    }

    public override void OnShutdown()
    {
        _painter.Dispose();
        _apart?.Dispose();
    }

    public override void Run(FrameStep step)
    {
        if (step == FrameStep.Layout) FollowWindow();
        else if (Loop.Get<ScreenCanvas>().Canvas is { } canvas) Draw(canvas);
    }

    /// <summary>From the space of a rectangle to the pixels of the window.</summary>
    internal static Matrix3x2 WorldMatrixOf(RectTransform rect)
    {
        var matrix = rect.LocalMatrix;
        for (var above = rect.Parent as RectTransform; above != null; above = above.Parent as RectTransform) matrix *= above.LocalMatrix;
        return matrix;
    }

    /// <summary>The same for a canvas on its way in or out as a whole, as soon as it has arrived.</summary>
    internal static Matrix3x2 RestingPlaceOf(RectTransform rect)
    {
        var matrix = rect.LocalMatrix;
        for (var above = rect.Parent as RectTransform; above != null; above = above.Parent as RectTransform)
        {
            matrix *= above.Canvas == null ? AtRest(above.LocalMatrix) : above.LocalMatrix;
        }

        return matrix;
    }

    /// <summary>A step that leads to a window, once that has arrived: what scales it on its way in or out ends at its full size.</summary>
    internal static Matrix3x2 AtRest(Matrix3x2 step) => step with { M11 = 1, M22 = 1 };

    internal static float ScaleOf(Matrix3x2 matrix) => MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));

    /// <summary>Draws the canvases that belong to a camera onto a picture of that size, apart from the frame.</summary>
    internal void DrawNow(Camera camera, SKCanvas canvas, Vector2I size)
    {
        var share = Matrix3x2.CreateScale(size.ToVector2() / WindowSize);
        _apart ??= new();
        _apart.Begin(canvas, size, null, Time.Frame);
        foreach (var root in BackToFront)
        {
            if (root.Camera != camera) continue;
            var matrix = WorldMatrixOf(root.RectTransform);
            root.Draw(_apart, matrix * share, ScaleOf(matrix), root.ScaleFactor);
        }
        _apart.End();
        _apart.Forget(); // it draws nothing twice, and would hold on to textures that nobody needs any more
    }

    /// <summary>A canvas came, left, got another order or another place in the tree.</summary>
    internal void ForgetOrder()
    {
        _isOrderKnown = false;
        NoteChange();
    }

    /// <summary>Something on one of the canvases looks different.</summary>
    internal void NoteChange() => _changes++;

    internal void Note(Canvas canvas)
    {
        ForgetOrder();
        if (!canvas.IsRunning)
        {
            _canvases.Remove(canvas);
        }
        else if (!_canvases.Contains(canvas))
        {
            _canvases.Add(canvas);
            canvas.FitWindow(WindowSize);
        }
    }

    private void Draw(SKCanvas canvas)
    {
        var count = canvas.Save();
        try
        {
            _painter.Begin(canvas, Loop.Host.Platform.Size, Loop.Host.Surface?.Graphics, Time.Frame);
            var hasMoved = HasMoved();
            if (hasMoved || _changes != _changesDrawn || !_painter.Repeat()) DrawAll();
            _painter.End();
        }
        finally
        {
            canvas.RestoreToCount(count); // or what an error has left open would cut the next frames
        }
    }

    private void DrawAll()
    {
        var changes = _changes; // what changes while it is drawn counts for the next frame
        _changesDrawn = -1; // an error must not leave half of it for ever
        _painter.Forget();
        for (var i = 0; i < _drawn.Count; i++)
            _drawn[i].Draw(_painter, _places[i], ScaleOf(_places[i]), _drawn[i].ScaleFactor);
        _changesDrawn = changes;
    }

    /// <summary>Nobody is told of a canvas that moves as a whole, so each is asked where it lies.</summary>
    private bool HasMoved()
    {
        var roots = BackToFront;
        var hasMoved = roots.Count != _places.Count;
        CollectionsMarshal.SetCount(_places, roots.Count);
        for (var i = 0; i < roots.Count; i++)
        {
            var place = WorldMatrixOf(roots[i].RectTransform);
            hasMoved |= place != _places[i];
            _places[i] = place;
        }

        return hasMoved;
    }

    private void FollowWindow()
    {
        if (_size == WindowSize) return;
        _size = WindowSize;
        for (var i = 0; i < _canvases.Count; i++) _canvases[i].FitWindow(_size);
    }
}
