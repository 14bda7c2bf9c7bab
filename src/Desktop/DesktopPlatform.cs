/*
 * Passes the engine's requests on to the window, SDL and a few helpers that it owns. The engine
 * hands CollectEvents a list to fill; the same call also shows due reminders, updates the screen's
 * sleep and takes up requests to come forward or to end. The other members act at once, on the
 * window's state as it is then.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Quitting;
using SDL;
using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>The window and the machine, as the engine asks for them.</summary>
public sealed unsafe class DesktopPlatform(DesktopWindow window, RunningGame running, EndOfSession end, string cardName) : IPlatform
{
    private readonly WindowEvents _events = new(window);
    private readonly SystemReminders _reminders = new();
    private readonly ScreenSleep _sleep = new();
    /// <summary>
    /// Null if the desktop has no such cursor; PointWithHand then falls back to the default one.
    /// </summary>
    private readonly SDL_Cursor* _hand = SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER);

    public Vector2I Size => window.PixelSize;
    public float Dpi => window.Dpi;
    public bool FullScreen { get => window.FullScreen; set => window.FullScreen = value; }
    public bool CanRemind => _reminders.AreShown;

    /// <summary>
    /// Filled once, at construction: a later change of CurrentUICulture doesn't alter Language.
    /// </summary>
    public DeviceFacts Device { get; } = new(
        Model: "",
        System: System.Runtime.InteropServices.RuntimeInformation.OSDescription,
        MemoryMegabytes: SDL_GetSystemRAM(),
        ProcessorCount: Environment.ProcessorCount,
        Graphics: cardName,
        Language: CultureInfo.CurrentUICulture.Name); // InstalledUICulture is that of dates and numbers

    public void CollectEvents(List<PlatformEvent> into)
    {
        // While the game is quitting, the && stops before TakeRequest, so a request is neither
        // taken nor answered.
        if (!QuitHelper.GetInstance().IsQuitting && running.TakeRequest()) window.ComeForward();
        _events.Collect(into);
        _reminders.ShowDue(window.HasFocus);
        _sleep.Follow(window.HasFocus);
        // Taking the request clears it, so one signal adds its pair of events once, behind the
        // input gathered above.
        if (!end.TakeRequest()) return;
        into.Add(new PlatformEvent.QuitRequested());
        into.Add(new PlatformEvent.QuitRequested()); // whoever ends a session doesn't answer questions
    }

    public void PointWithHand(bool on) => SDL_SetCursor(on && _hand != null ? _hand : SDL_GetDefaultCursor());
    public void Minimize() => SDL_MinimizeWindow(window.Handle);
    public void ComeForward() => window.ComeForward();
    public void KeepAwake() => _sleep.Prevent();
    public void OpenUrl(string url) => SDL_OpenURL(url);
    public void PlanReminders(IReadOnlyList<PlannedReminder> reminders) => _reminders.Plan(reminders, window.HasFocus);
    public void Copy(string text) => SDL_SetClipboardText(text);
    public string? Paste() => SDL_GetClipboardText() is { Length: > 0 } text ? text : null;

    public void TypeText(bool on, Rect field)
    {
        if (!on)
        {
            SDL_StopTextInput(window.Handle);
            return;
        }

        // Where lists of suggestions may open: below the field, in the units of the desktop.
        var density = window.Density;
        // The field counts from the bottom in pixels, SDL from the top in window units. With
        // Size.Y 1200, YMax 300 and density 2, y is (1200 - 300) / 2 = 450.
        var area = new SDL_Rect
        {
            x = (int)(field.X / density),
            y = (int)((Size.Y - field.YMax) / density),
            w = (int)(field.Width / density),
            h = (int)(field.Height / density),
        };
        SDL_SetTextInputArea(window.Handle, &area, 0);
        SDL_StartTextInput(window.Handle);
    }
}
