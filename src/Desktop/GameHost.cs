using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>Opens the window, gives the engine its machine, and runs the game until it ends.</summary>
public static class GameHost
{
    public static int Run(string[] args)
    {
        var options = StartOptions.Read(args);
        using var running = RunningGame.Claim(options.DataFolder);
        if (running == null) return 0;

        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8); // a finger is a finger, not a mouse as well
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0"u8);
        SDL_SetAppMetadata("Brindle Cove", App.Version, "brindle-cove");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) return Explain(SDL_GetError());
        try
        {
            using var screen = GameScreen.Open(WindowPlace.Load(options.DataFolder));
            if (screen == null) return Explain(SDL_GetError());
            Play(options, running, screen);
            screen.Window.NotePlace().Save(options.DataFolder);
            return 0;
        }
        finally
        {
            SDL_Quit();
        }
    }

    private static void Play(StartOptions options, RunningGame running, GameScreen screen)
    {
        using var end = new EndOfSession();
        using var audio = new SdlAudio();
        using var http = new HttpTransport();
        using var loop = new GameLoop(new Host
        {
            Clock = new DesktopClock(),
            Platform = new DesktopPlatform(screen.Window, running, end, screen.CardName),
            Surface = screen.Surface,
            Audio = audio,
            Http = http,
            DataFolder = options.DataFolder,
            ContentFolder = ContentFolder.Find(),
        });
        DemoScene.Start();
        loop.RunFrame();
        Console.WriteLine($"First picture after {(DateTime.UtcNow - Process.GetCurrentProcess().StartTime.ToUniversalTime()).TotalMilliseconds:0} ms");
        loop.Run();
    }

    private static int Explain(string? reason)
    {
        var text = $"Brindle Cove can't open a window on this desktop.\n{reason}";
        Console.Error.WriteLine(text);
        unsafe
        {
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Brindle Cove", text, null);
        }
        return 1;
    }
}
