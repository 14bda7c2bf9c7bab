using System.Numerics;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>Fits the canvases to the window and draws them over the world.</summary>
public sealed class CanvasSystem : EngineSystem
{
    private readonly List<Canvas> _canvases = [];
    private readonly List<Canvas> _drawn = [];
    private Vector2 _size;

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Layout, FrameStep.Draw];
    public override int Order => ScreenCanvas.InterfaceOrder;

    /// <summary>The canvases that follow their own order; equals stand in the order of their birth.</summary>
    internal IReadOnlyList<Canvas> BackToFront
    {
        get
        {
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

    public override void OnCreate() => Loop.Get<ScreenCanvas>();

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

    internal static float ScaleOf(Matrix3x2 matrix) => MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));

    internal void Note(Canvas canvas)
    {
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
        var roots = BackToFront;
        for (var i = 0; i < roots.Count; i++)
        {
            var matrix = WorldMatrixOf(roots[i].RectTransform);
            canvas.Save();
            canvas.Translate(0, WindowSize.Y);
            canvas.Concat(matrix.ToDrawing());
            roots[i].Draw(canvas, ScaleOf(matrix), roots[i].ScaleFactor);
            canvas.Restore();
        }
    }

    private void FollowWindow()
    {
        if (_size == WindowSize) return;
        _size = WindowSize;
        for (var i = 0; i < _canvases.Count; i++) _canvases[i].FitWindow(_size);
    }
}
