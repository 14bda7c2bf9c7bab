/*
 * Restarts one game many times and compares its objects and memory with those after the first ten
 * restarts, when what is loaded once should be there. Both measurements are taken while PlayButton
 * is shown, before the game is entered again. The player's id must also stay the same.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Support;

namespace BrindleCove.Soak;

/// <summary>Restarts from within the game. Alone in a process, or the memory of other games would count.</summary>
internal static class Restarts
{
    private const int UntilAllIsSeen = 10;
    private const double MostGrowth = 1.2;
    private const long Slack = 5_000_000;

    public static bool Run(int times)
    {
        using var game = TestGame.Start();
        var player = game.Get<UserManager>().GetWispAppUID();
        Restart(game, UntilAllIsSeen);
        var (objects, memory) = Measure();
        Restart(game, times - UntilAllIsSeen);

        var (objectsNow, memoryNow) = Measure();
        var isSamePlayer = game.Get<UserManager>().GetWispAppUID() == player;
        game.Enter();
        Console.WriteLine(
            $"{times} restarts: from {objects} to {objectsNow} objects, from {memory / 1_000_000} to {memoryNow / 1_000_000} MB, {(isSamePlayer ? "the same" : "another")} player");
        foreach (var error in game.Errors) Console.WriteLine("  " + error);
        // The objects must be exactly as many as before, while 100 MB of memory may become 125.
        return objectsNow == objects && memoryNow <= (memory * MostGrowth) + Slack && isSamePlayer && !game.Errors.Any();
    }

    private static void Restart(TestGame game, int times)
    {
        for (var i = 0; i < times; i++)
        {
            game.Get<QuitHelper>().RestartGame("Test");
            // From the second restart on PlayButton is already shown, so a frame passes before
            // waiting for it.
            game.Frames(1);
            game.RunUntil(() => game.IsShown("PlayButton"));
        }
    }

    private static (int Objects, long Bytes) Measure() =>
        (Scenes.All<Transform>(inactive: true).Count, GC.GetTotalMemory(forceFullCollection: true));
}
