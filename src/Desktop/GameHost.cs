using System.Diagnostics;
using System.Runtime;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Start;
using SDL;
using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>Opens the window, gives the engine its machine, and runs the game until it ends.</summary>
public static class GameHost
{
    private const int Failure = 1;

    public static int Run(string[] args)
    {
        if (StartOptions.AsksForHelp(args))
        {
            Console.WriteLine(StartOptions.Help);
            return 0;
        }

        StartOptions options;
        RunningGame? running;
        OwnBackend? backend = null;
        try
        {
            options = StartOptions.Read(args);
            running = RunningGame.Claim(options.DataFolder);
            if (running != null) backend = OwnBackend.Start(options);
        }
        catch (Exception error) when (error is ArgumentException or IOException or UnauthorizedAccessException)
        {
            return Explain("can't start like this", error.Message);
        }

        if (running == null) return 0;
        using (running)
        using (backend)
        using (var faults = FaultWatch.Begin(options.DataFolder, Show))
            return OpenAndPlay(options, running, backend!, faults);
    }

    private static int OpenAndPlay(StartOptions options, RunningGame running, OwnBackend backend, FaultWatch faults)
    {
        var place = WindowPlace.Load(options.DataFolder);
        var picture = Task.Run(() => TitleSurface.ReadPicture(ContentFolder.Find(), place.Width));
        var parts = Task.Run(() => PartsFor(options));
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8); // a finger is a finger, not a mouse as well
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8); // who comes back from another window needn't click twice
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8); // until the game wants the screen awake
        SDL_SetAppMetadata("Brindle Cove", App.Version, "brindle-cove");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) return ExplainWindow();
        try
        {
            using var screen = GameScreen.Open(place);
            if (screen == null) return ExplainWindow();
            var surface = new TitleSurface(screen.Surface, picture);
            surface.ShowTitle();
            Console.WriteLine(
                $"First picture after {(DateTime.UtcNow - Process.GetCurrentProcess().StartTime.ToUniversalTime()).TotalMilliseconds:0} ms");
            screen.Window.SetIcon();
            faults.TellLastEnd();
            Play(options, running, screen, surface, parts, backend);
            screen.Window.NotePlace().Save(options.DataFolder);
            return 0;
        }
        finally
        {
            SDL_Quit();
        }
    }

    private static void Play(StartOptions options, RunningGame running, GameScreen screen, ISurface surface, Task<GameParts> parts,
        OwnBackend backend)
    {
        using var end = new EndOfSession();
        using var audio = new SdlAudio();
        using var http = new HttpClientTransport();
        using var loop = new GameLoop(new Host
        {
            Clock = new DesktopClock(),
            Platform = new DesktopPlatform(screen.Window, running, end, screen.CardName),
            Surface = surface,
            Audio = audio,
            Http = http,
            IsAlone = true,
            DataFolder = options.DataFolder,
            ContentFolder = ContentFolder.Find(),
        });
        GameStart.Begin(() => backend.Config, parts.GetAwaiter().GetResult());
        loop.RunFrame();
        GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency; // a long collection would be seen as a jerk
        loop.Run();
        audio.Hush();
    }

    private static GameParts PartsFor(StartOptions options) =>
        MakersTools.Load() is { } tools
            ? new(tools) { Tool = options.Tool, ToolIsland = options.Island, WatchesContent = true }
            : GameParts.Usual;

    private static int ExplainWindow() => Explain("can't open a window on this desktop", SDL_GetError());

    private static int Explain(string what, string? reason)
    {
        Show($"Brindle Cove {what}.\n{reason}");
        return Failure;
    }

    private static unsafe void Show(string text)
    {
        Console.Error.WriteLine(text);
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Brindle Cove", text, null);
    }
}
