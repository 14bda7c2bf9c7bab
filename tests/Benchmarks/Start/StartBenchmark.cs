using System.Diagnostics;
using System.Runtime;
using System.Text.Json;
using BrindleCove.Desktop;
using BrindleCove.Support.Headless;
using SDL;
using SkiaSharp;

namespace BrindleCove.Benchmarks.Start;

/// <summary>
/// From the start of the process to the first picture, against a window in which nothing but a colour is drawn. Without a desktop the
/// screen is smaller than the window, and the picture is there some 15 ms later than players have it: measure under xvfb-run.
/// </summary>
public sealed class StartBenchmark : IBenchmark
{
    private const string BareWindow = "COVE_BARE_WINDOW";
    private const string FirstPicture = "First picture after ";
    private const int Rounds = 7;
    private const int HurriedFrameRate = 500;
    private const double MostToFirstPicture = 250;
    private const double MostToPlayButton = 1000;
    private const double MostWorkToPlayButton = 800;
    private const double MostForTests = 300;

    public string Name => "start";

    public bool Run(TextWriter output)
    {
        if (Environment.GetEnvironmentVariable(BareWindow) != null)
        {
            OpenBareWindow();
            return true;
        }

        var scratch = Directory.CreateTempSubdirectory("cove-start-").FullName;
        var (game, bare) = (new List<double>(), new List<double>());
        for (var round = 0; round < Rounds; round++)
        {
            // A folder for each, since they are killed: the next one would tell of that. The backend keeps its own beside it.
            game.Add(TimeOf(typeof(GameHost).Assembly.Location, "--data", Path.Combine(scratch, $"{round}", "player")));
            bare.Add(TimeOf(typeof(StartBenchmark).Assembly.Location, Name));
        }
        Directory.Delete(scratch, recursive: true);

        var figures = new Figures(Name, output);
        var baseline = Figures.Median(bare);
        figures.Add("first-picture", Figures.Median(game), "ms", baseline, most: MostToFirstPicture);
        var plays = Enumerable.Range(0, Rounds).Select(round => TimeToPlay(round == 0 ? output : null)).ToList();
        figures.Add("play-button", Figures.Median([.. plays.Select(play => play.Time)]), "ms", most: MostToPlayButton);
        // A busy machine doesn't count
        figures.Add("play-button work", Figures.Median([.. plays.Select(play => play.Work)]), "ms", most: MostWorkToPlayButton);
        figures.Add("test-game", Figures.Median([.. Enumerable.Range(0, Rounds * 3).Select(_ => TimeOfTestGame())]), "ms",
            most: MostForTests);
        return figures.AreFine;
    }

    /// <summary>From nothing to the island, as each test of the whole game begins. The first one of a process reads the content.</summary>
    private static double TimeOfTestGame()
    {
        var start = Stopwatch.GetTimestamp();
        using var game = TestGame.Start();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>From the first picture on, painted by the processor, at the pace of a screen once nothing loads any more.</summary>
    private static (double Time, double Work) TimeToPlay(TextWriter? details)
    {
        using var game = TestGame.Start(options => (options.Enters, options.IsMeasured, options.Picture) = (false, true, (1280, 720)));
        var log = RecordingLogger.Add(isMain: false);
        var frames = new List<double>();
        var works = new List<(double Work, double Compiling)>();
        var work = ThreadTime.Milliseconds;
        var pace = new DesktopClock(); // other threads read pictures in the meantime
        while (!game.IsShown("PlayButton"))
        {
            var start = Stopwatch.GetTimestamp();
            var compiling = JitInfo.GetCompilationTime(currentThread: true);
            var frame = ThreadTime.Of(() => game.Frames(1));
            works.Add((frame, (JitInfo.GetCompilationTime(currentThread: true) - compiling).TotalMilliseconds));
            pace.WaitForFrame(App.IsInHurry ? HurriedFrameRate : FakeClock.FramesPerSecond);
            frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        if (log.Dev("Loading durations").FirstOrDefault()?.Extra?["loadingStats"] is IReadOnlyDictionary<string, object?> phases)
            details?.WriteLine($"Seconds of game time: {JsonSerializer.Serialize(phases)}");
        var slowest = works.Index().OrderByDescending(frame => frame.Item.Work).Take(8).OrderBy(frame => frame.Index);
        var named = slowest.Select(frame => $"#{frame.Index} {frame.Item.Work:0} ms ({frame.Item.Compiling:0} for new code)");
        details?.WriteLine($"{frames.Count} frames, the slowest: {string.Join(", ", named)}");
        return (frames.Sum(), ThreadTime.Milliseconds - work);
    }

    private static double TimeOf(string program, params string[] args)
    {
        var start = new ProcessStartInfo("dotnet", [program, .. args]) { RedirectStandardOutput = true };
        start.Environment["SDL_AUDIO_DRIVER"] = "dummy";
        start.Environment[BareWindow] = "1"; // only this program looks at it
        if (Environment.GetEnvironmentVariable("DISPLAY") == null) start.Environment["SDL_VIDEO_DRIVER"] = "offscreen";
        using var process = Process.Start(start)!;
        try
        {
            while (process.StandardOutput.ReadLine() is { } line)
            {
                if (line.StartsWith(FirstPicture, StringComparison.Ordinal)) return double.Parse(line[FirstPicture.Length..].Split(' ')[0]);
            }
            throw new InvalidOperationException($"{program} ended before its first picture");
        }
        finally
        {
            process.Kill();
            process.WaitForExit();
        }
    }

    private static void OpenBareWindow()
    {
        SDL3.SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        GlSurface.Prepare();
        using var window = DesktopWindow.Open(WindowPlace.Usual, SDL_WindowFlags.SDL_WINDOW_OPENGL)!;
        using var surface = GlSurface.Create(window)!;
        surface.Begin().Clear(SKColors.SeaGreen);
        surface.Present();
        Console.WriteLine(
            $"{FirstPicture}{(DateTime.UtcNow - Process.GetCurrentProcess().StartTime.ToUniversalTime()).TotalMilliseconds:0} ms");
        Console.ReadLine();
    }
}
