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
    private readonly ReminderPlan _plan = new();

    /// <summary>Some desktops have no place for them, and some players want none. Once they are shown, nobody is asked again.</summary>
    public bool AreShown => field || (field = SDL_RequestNotificationPermission());

    /// <param name="reminders">They take the place of the last plan.</param>
    /// <param name="isLookedAt">Whoever has the game before them sees it there.</param>
    public void Plan(IReadOnlyList<PlannedReminder> reminders, bool isLookedAt) =>
        Show(_plan.Change(reminders, DateTime.UtcNow), isLookedAt);

    /// <summary>Called in each frame, also in those of a minimised window.</summary>
    /// <param name="isLookedAt">Whoever has the game before them sees it there.</param>
    public void ShowDue(bool isLookedAt) => Show(_plan.TakeDue(DateTime.UtcNow), isLookedAt);

    private void Show(IReadOnlyList<PlannedReminder> due, bool isLookedAt)
    {
        if (due.Count == 0 || isLookedAt || !AreShown) return;
        foreach (var reminder in due) Show(reminder);
    }

    private static void Show(PlannedReminder reminder)
    {
        var words = SDL_CreateProperties();
        SDL_SetStringProperty(words, "SDL.notification.title", reminder.Title);
        SDL_SetStringProperty(words, "SDL.notification.message", reminder.Text);
        if (SDL_ShowNotificationWithProperties(words) == 0) Terminal.Complain($"A reminder can't be shown: {SDL_GetError()}");
        SDL_DestroyProperties(words);
    }

    // The library has them, its binding doesn't yet.
    [LibraryImport("SDL3")]
    [return: MarshalAs(UnmanagedType.U1)]
    private static partial bool SDL_RequestNotificationPermission();

    [LibraryImport("SDL3")]
    private static partial uint SDL_ShowNotificationWithProperties(SDL_PropertiesID words);
}
