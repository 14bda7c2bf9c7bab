using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>
/// Reminders as the desktop shows them, beside other programs'. It can't be asked to show one later, so they wait here, and come while the
/// program runs.
/// </summary>
public sealed unsafe partial class SystemReminders
{
    private IReadOnlyList<PlannedReminder> _planned = [];
    private DateTime _next = DateTime.MaxValue;
    private DateTime _looked;

    /// <summary>Some desktops have no place for them, and some players want none. Once they are shown, nobody is asked again.</summary>
    public bool AreShown => field || (field = SDL_RequestNotificationPermission());

    /// <summary>
    /// The game forgets a reminder as soon as it is due, and that may be before the next frame looks here. So what is due by now still
    /// comes, and what came already doesn't come again.
    /// </summary>
    /// <param name="reminders">In any order. They take the place of the last plan.</param>
    /// <param name="isLookedAt">Whoever has the game before them sees it there.</param>
    public void Plan(IReadOnlyList<PlannedReminder> reminders, bool isLookedAt)
    {
        ShowDue(isLookedAt);
        Keep(reminders.Where(reminder => reminder.When > _looked));
    }

    /// <summary>Called in each frame, also in those of a minimised window.</summary>
    /// <param name="isLookedAt">Whoever has the game before them sees it there.</param>
    public void ShowDue(bool isLookedAt)
    {
        _looked = DateTime.UtcNow;
        if (_looked < _next) return;
        var due = _planned.TakeWhile(reminder => reminder.When <= _looked).ToList();
        Keep(_planned.Skip(due.Count));
        if (!isLookedAt) due.ForEach(reminder => Show(reminder.Title, reminder.Text));
    }

    private void Show(string title, string text)
    {
        if (!AreShown) return;
        var words = SDL_CreateProperties();
        SDL_SetStringProperty(words, "SDL.notification.title", title);
        SDL_SetStringProperty(words, "SDL.notification.message", text);
        if (SDL_ShowNotificationWithProperties(words) == 0) Terminal.Complain($"A reminder can't be shown: {SDL_GetError()}");
        SDL_DestroyProperties(words);
    }

    private void Keep(IEnumerable<PlannedReminder> reminders)
    {
        _planned = [.. reminders.OrderBy(reminder => reminder.When)];
        _next = _planned is [var first, ..] ? first.When : DateTime.MaxValue;
    }

    // The library has them, its binding doesn't yet.
    [LibraryImport("SDL3")]
    [return: MarshalAs(UnmanagedType.U1)]
    private static partial bool SDL_RequestNotificationPermission();

    [LibraryImport("SDL3")]
    private static partial uint SDL_ShowNotificationWithProperties(SDL_PropertiesID words);
}
