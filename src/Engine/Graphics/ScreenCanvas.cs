using BrindleCove.Engine.Graphics.Painting;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics;

/// <summary>
/// The window's picture while a frame is drawn. Systems draw in <see cref="FrameStep.Draw"/>, one over the other by
/// their order: the world, then the interface. Afterwards the picture is shown.
/// </summary>
public sealed class ScreenCanvas : EngineSystem
{
    /// <summary>The order of the system that draws the world.</summary>
    public const int WorldOrder = 0;

    /// <summary>The order of the system that draws the interface.</summary>
    public const int InterfaceOrder = 100;

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Draw];
    public override int Order => int.MinValue;

    /// <summary>Its origin is the upper left corner, in pixels. None where nothing is to be drawn, and outside the step.</summary>
    public SKCanvas? Canvas { get; private set; }

    public Vector2I Size => Loop.Host.Surface?.Size ?? Loop.Host.Platform.Size;

    public override void OnCreate() => Loop.Get<Presenter>();

    public override void Run(FrameStep step)
    {
        Canvas = Loop.Host.Surface?.Begin();
        if (Loop.Get<WorldPainter>().Cameras.Count == 0) Canvas?.Clear(SKColors.Black); // the first camera does it otherwise
    }

    private void Show()
    {
        if (Canvas == null) return;
        Canvas = null;
        Loop.Host.Surface!.Present();
    }

    private sealed class Presenter : EngineSystem
    {
        public override IReadOnlyList<FrameStep> Steps => [FrameStep.Draw];
        public override int Order => int.MaxValue;
        public override void Run(FrameStep step) => Loop.Get<ScreenCanvas>().Show();
    }
}
