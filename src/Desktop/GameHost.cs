using System.Diagnostics;
using System.Globalization;
using System.Runtime;
using BrindleCove.Game.Start;
using SDL;
using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>Opens the window, gives the engine its machine, and runs the game until it ends.</summary>
public static class GameHost
{
    private const int Failure = 1;

    private static FaultWords Words => new(CultureInfo.CurrentUICulture);

    public static int Run(string[] args)
    {
        if (StartOptions.AsksForHelp(args))
        {
            Terminal.Tell(StartOptions.Help);
            // Under Windows the game has no console.
            if (OperatingSystem.IsWindows()) Open(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, StartOptions.Help);
            return 0;
        }

        // The desktop takes longest to get ready, and only this thread may speak to it.
        var thread = Environment.CurrentManagedThreadId;
        var preparing = Task.Run(() => Preparation.Begin(args, Show, thread));
        var hasDesktop = InitDesktop();
        Preparation? preparation;
        try
        {
            preparation = preparing.GetAwaiter().GetResult();
        }
        catch (Exception error) when (error is ArgumentException or IOException or UnauthorizedAccessException)
        {
            return Explain(Words.BadStart, error.Message);
        }

        if (preparation == null) return 0;
        using (preparation) return hasDesktop ? OpenAndPlay(preparation) : ExplainWindow();
    }

    private static bool InitDesktop()
    {
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8); // a finger is a finger, not a mouse as well
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0"u8); // a pen points before it touches, so it is a mouse
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8); // who comes back from another window needn't click twice
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8); // until the game wants the screen awake
        SDL_SetAppMetadata("Brindle Cove", null, "brindle-cove"); // to ask for the version here would hold up the window
        GameScreen.Prepare();
        return SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private static int OpenAndPlay(Preparation preparation)
    {
        try
        {
            var isTitleShown = false;
            using var screen = GameScreen.Open(preparation.Place, window =>
            {
                if (isTitleShown || !TitleSurface.ShowBefore(window, preparation.Title)) return;
                isTitleShown = true;
                GoOn(preparation, DateTime.UtcNow);
            });
            if (screen == null) return ExplainWindow();
            var surface = new TitleSurface(screen.Surface, preparation.Title);
            surface.ShowTitle(); // again, for a driver may begin with an empty window
            if (!isTitleShown) GoOn(preparation, DateTime.UtcNow);
            screen.Window.SetIcon();
            preparation.Faults.TellLastEnd();
            Play(preparation, screen, surface);
            screen.Window.NotePlace().Save(preparation.Options.DataFolder);
            return 0;
        }
        finally
        {
            SDL_Quit();
        }
    }

    private static void GoOn(Preparation preparation, DateTime shown)
    {
        preparation.GoOn();
        Terminal.Tell(
            $"First picture after {(shown - Process.GetCurrentProcess().StartTime.ToUniversalTime()).TotalMilliseconds:0} ms");
    }

    private static void Play(Preparation preparation, GameScreen screen, ISurface surface)
    {
        using var end = new EndOfSession(screen.Window);
        using var audio = new SdlAudio();
        using var http = new HttpClientTransport();
        using var loop = new GameLoop(new Host
        {
            Clock = new DesktopClock(),
            Platform = new DesktopPlatform(screen.Window, preparation.Running, end, screen.CardName),
            Surface = surface,
            Audio = audio,
            Http = http,
            IsAlone = true,
            DataFolder = preparation.Options.DataFolder,
            ContentFolder = ContentFolder.Find(),
        });
        GameStart.Begin(() => preparation.Backend.Config, preparation.Parts.Value.GetAwaiter().GetResult());
        loop.RunFrame();
        GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency; // a long collection would be seen as a jerk
        loop.Run();
        audio.Hush();
    }

    private static int ExplainWindow() => Explain(Words.NoWindow, SDL_GetError());

    private static int Explain(string what, string? reason)
    {
        Show($"{what}\n{reason}");
        return Failure;
    }

    private static void Show(string text)
    {
        Terminal.Complain(text);
        Open(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, text);
    }

    /// <summary>Above the game's window, if there is one by then: behind it nobody would find what the game waits for.</summary>
    private static unsafe void Open(SDL_MessageBoxFlags kind, string text)
    {
        using var windows = SDL_GetWindows();
        SDL_ShowSimpleMessageBox(kind, "Brindle Cove", text, windows is { Count: > 0 } ? windows[0] : null);
    }
}
