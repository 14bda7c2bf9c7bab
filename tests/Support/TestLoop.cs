using System.Runtime.CompilerServices;
using BrindleCove.Support.Headless;
using BrindleCove.Support.Pictures;

namespace BrindleCove.Support;

/// <summary>
/// An engine that a test drives frame by frame. Each thread has one at most, so tests of the engine run side by side.
/// </summary>
public sealed class TestLoop : IDisposable
{
    private readonly HeadlessHost _host;
    private readonly List<LogLine> _log = [];
    private SynchronizationContext? _ownContext;

    private TestLoop(HeadlessOptions? options, Action? setUp)
    {
        _host = new(options);
        Loop = new(_host.Host);
        App.LogMessage += _log.Add;
        Finger = new(this);
        setUp?.Invoke();
        _ownContext = SynchronizationContext.Current;
    }

    public GameLoop Loop { get; }
    public FakeClock Clock => _host.Clock;
    public FakeWindow Window => _host.Window;
    public OrderlyHttp Http => _host.Http;
    public SilentAudio Audio => _host.Audio;

    /// <summary>Touches by position, in pixels from the bottom left.</summary>
    public Finger Finger { get; }

    public IReadOnlyList<LogLine> Log => _log;

    /// <summary>Every line that tells of something wrong. Most tests end with this being empty.</summary>
    public IEnumerable<string> Errors =>
        _log.Where(line => line.Kind is LogKind.Error or LogKind.Exception).Select(line => line.Error?.ToString() ?? line.Text);

    /// <summary>What <see cref="RunUntil"/> adds when it gives up.</summary>
    public Func<string>? Situation { get; set; }

    public static TestLoop Start(HeadlessOptions? options = null, Action? setUp = null) => new(options, setUp);

    /// <summary>Paints only the frames of which a picture is wanted, for games that run long.</summary>
    public void PaintOnlyPictures() => _host.Surface?.IsPainting = false;

    /// <summary>Runs that many frames.</summary>
    public void Frames(int count)
    {
        // Over a game of the test's constructor xunit lays a context that counts. It would wait for ever for what is under way when the
        // test ends. One of the engine is this game's, for a restart makes a new one.
        if (SynchronizationContext.Current?.GetType().Assembly != typeof(GameLoop).Assembly)
            SynchronizationContext.SetSynchronizationContext(_ownContext);
        for (var i = 0; i < count; i++)
        {
            _host.Http.BeginFrame();
            Loop.RunFrame();
        }

        _ownContext = SynchronizationContext.Current;
    }

    /// <summary>Runs the frames of that time.</summary>
    public void Seconds(float seconds) => Frames(FramesIn(seconds));

    /// <summary>
    /// Lets that time pass for whoever only looks at what has become of it. A frame takes up to a tenth of the time that is left: as on a
    /// slow machine at first, and as smooth as ever in the end.
    /// </summary>
    public void Linger(float seconds)
    {
        for (var left = FramesIn(seconds); left > 0; left -= Clock.FrameLength)
        {
            Clock.FrameLength = Math.Clamp(left / 10, 1, FakeClock.LongestFrame);
            Frames(1);
        }

        Clock.FrameLength = 1;
    }

    /// <summary>Runs frames until the condition holds. It is asked before the first one, too.</summary>
    public void RunUntil(Func<bool> condition, float maxSeconds = 10, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        var last = Time.Frame + (int)(maxSeconds * FakeClock.FramesPerSecond);
        while (!condition())
        {
            if (Time.Frame >= last) throw new TimeoutException(Describe(what, maxSeconds));
            Frames(1);
        }
    }

    /// <summary>Minimises the window, lets time pass and restores it.</summary>
    public void Minimize(float seconds)
    {
        Window.Minimize();
        Frames(1);
        Clock.Skip(seconds);
        Window.Restore();
        Frames(1);
    }

    /// <summary>The machine sleeps. The next frame finds it awake again.</summary>
    public void Sleep(float seconds)
    {
        Clock.Sleep(seconds);
        Frames(1);
    }

    /// <summary>A key goes down in one frame and up in the next.</summary>
    public void Press(Key key)
    {
        Window.Report(new PlatformEvent.KeyChanged(key, true, false, false));
        Frames(1);
        Window.Report(new PlatformEvent.KeyChanged(key, false, false, false));
        Frames(1);
    }

    public void Type(string text)
    {
        Window.Report(new PlatformEvent.TextTyped(text));
        Frames(1);
    }

    /// <summary>
    /// Draws a frame and compares it with the picture of that name in the folder "Pictures" beside the test. If there is
    /// none yet, or if it looks different, the new picture is left where the message says.
    /// </summary>
    public void Picture(string name, Tolerance? tolerance = null, [CallerFilePath] string test = "")
    {
        using var drawn = Draw();
        KnownPicture.Compare(drawn, name, tolerance ?? Tolerance.Default, Path.GetDirectoryName(test)!);
    }

    /// <summary>Draws a frame into a PNG file.</summary>
    public void SavePicture(string file)
    {
        using var drawn = Draw();
        using var data = drawn.Encode(SkiaSharp.SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, data.ToArray());
    }

    public void Dispose()
    {
        Loop.Dispose();
        _host.Dispose();
    }

    /// <summary>Nobody in the game hears of its end, and nothing is written.</summary>
    public void Kill()
    {
        Loop.Abandon();
        _host.Dispose();
    }

    /// <summary>Draws a frame.</summary>
    /// <param name="middle">Only that much of it, round its middle, which is much faster.</param>
    public SkiaSharp.SKBitmap Draw(Vector2I? middle = null)
    {
        var surface = _host.Surface ?? throw new InvalidOperationException("Nothing is drawn: start the test with a Picture size");
        var wasPainting = surface.IsPainting;
        (surface.IsPainting, surface.Middle) = (true, middle);
        Frames(1);
        (surface.IsPainting, surface.Middle) = (wasPainting, null);
        return surface.ToPicture();
    }

    private static int FramesIn(float seconds) => (int)MathF.Round(seconds * FakeClock.FramesPerSecond);

    private string Describe(string what, float seconds)
    {
        var lines =
            new List<string> {
            $"After {seconds} s still not: {what}", $"Scenes: {string.Join(", ", Scenes.AllLoaded.Select(scene => scene.Name))}" };
        if (Situation != null) lines.Add(Situation());
        lines.AddRange(Errors.TakeLast(5));
        return string.Join(Environment.NewLine, lines);
    }
}
