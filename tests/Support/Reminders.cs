using BrindleCove.Framework.Program.Notifications;

namespace BrindleCove.Support;

public static class Reminders
{
    /// <summary>The player closes the game and comes back later.</summary>
    /// <returns>The ids of what they were reminded of meanwhile.</returns>
    public static IReadOnlyList<int> StayAway(this TestGame game, double seconds)
    {
        game.CloseFor(seconds, enters: false);
        game.RunUntil(() => Scenes.IsLoaded(SceneNames.Preloader));
        var reminded = new List<int>();
        Contexts.Project.Resolve<SignalBus>().Subscribe<NotificationReceivedSignal>(signal => reminded.Add(signal.NotificationId));
        game.Enter();
        return reminded;
    }
}
