using System.Globalization;
using BrindleCove.Tools.Kit;
using SkiaSharp;

namespace BrindleCove.Tools.Cheats.Entries.Device;

/// <summary>Frames, memory and the last frames as bars, at the top of the screen.</summary>
public sealed class FrameRateMonitor : Component
{
    private const double TellSeconds = 0.5;

    public static readonly Template<FrameRateMonitor> Template = new(nameof(FrameRateMonitor), b =>
    {
        var root = b.New<Canvas>(nameof(FrameRateMonitor)).Sized(366, 72).At(Align.UpperRight, -140, -24);
        var monitor = root.Object.Add<FrameRateMonitor>();
        b.Glass(root, 366, 72).Filling().TakesTouches = false;
        monitor.FramesText = b.Label(root, TextStyle.OnGlass.Sized(28).Aligned(Align.MiddleLeft), "", 116, 36).At(Align.UpperLeft, 16, -4);
        monitor.MemoryText = b.Label(root, TextStyle.OnGlass.Sized(20).Aligned(Align.MiddleLeft), "", 116, 26).At(Align.LowerLeft, 16, 6);
        monitor.Bars = b.New<FrameBars>("Bars", root.Transform).Sized(226, 50).At(Align.MiddleRight, -12, 0);
        monitor.Bars.TakesTouches = false;
        return monitor;
    });

    private double _told;
    private int _frames;

    public Label FramesText { get; set; } = null!; // these are set by the template
    public Label MemoryText { get; set; } = null!;
    public FrameBars Bars { get; set; } = null!;

    /// <summary>The time in which it was hidden is no slow frame.</summary>
    protected override void OnEnable() => (_told, _frames) = (Time.RealNow, 0);

    protected override void OnUpdate()
    {
        Bars.Add(Time.UnscaledDelta);
        _frames++;
        if (Time.RealNow < _told + TellSeconds) return;
        FramesText.Text = string.Create(CultureInfo.InvariantCulture, $"{_frames / (Time.RealNow - _told):0} fps");
        MemoryText.Text = string.Create(CultureInfo.InvariantCulture, $"{Environment.WorkingSet >> 20} MB");
        (_told, _frames) = (Time.RealNow, 0);
    }
}

/// <summary>A bar for each of the last frames. One that took too long stands out.</summary>
public sealed class FrameBars : Graphic
{
    private const int Count = 44;

    /// <summary>Weak machines are held to 30 frames a second, and those aren't slow.</summary>
    private const float SlowSeconds = 0.036f;
    private const float FullSeconds = 0.05f;
    private const float Gap = 1;

    private static readonly SKColor Usual = Color.FromHex("#6cc7ba").ToSkia();
    private static readonly SKColor Slow = Color.FromHex("#ff7a5c").ToSkia();

    private readonly float[] _seconds = new float[Count];
    private int _next;

    public void Add(float seconds)
    {
        _seconds[_next] = seconds;
        _next = (_next + 1) % Count;
        Invalidate();
    }

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        using var paint = new SKPaint();
        var width = info.Area.Width / Count;
        for (var i = 0; i < Count; i++)
        {
            var seconds = _seconds[(_next + i) % Count];
            paint.Color = seconds > SlowSeconds ? Slow : Usual;
            var height = Math.Min(1, seconds / FullSeconds) * info.Area.Height;
            canvas.DrawRect(info.Area.Left + (i * width), info.Area.Bottom - height, width - Gap, height, paint);
        }
    }
}
