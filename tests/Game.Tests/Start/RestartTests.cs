using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Game.Tests.Start;

/// <summary>Alone in the process, or the memory of other games would count.</summary>
[Collection(nameof(Alone))]
public sealed class RestartTests
{
    [Fact]
    public void A_hundred_restarts_leave_nothing_behind()
    {
        using var game = TestGame.Start();
        var player = game.Get<UserManager>().GetWispAppUID();
        Restart(game, 10);
        var (objects, memory) = Measure();
        Restart(game, 90);

        var (objectsNow, memoryNow) = Measure();
        Assert.Equal(objects, objectsNow);
        Assert.InRange(memoryNow, 0, (memory * 1.2) + 5_000_000);
        Assert.Equal(player, game.Get<UserManager>().GetWispAppUID());
        game.Enter();
        Assert.Empty(game.Errors);
    }

    private static void Restart(TestGame game, int times)
    {
        for (var i = 0; i < times; i++)
        {
            game.Get<QuitHelper>().RestartGame("Test", "Welcome");
            game.Frames(1);
            game.RunUntil(() => game.IsShown("PlayButton"));
        }
    }

    private static (int Objects, long Bytes) Measure() => (Scenes.All<Transform>(inactive: true).Count, GC.GetTotalMemory(forceFullCollection: true));

    [CollectionDefinition(nameof(Alone), DisableParallelization = true)]
    public sealed class Alone;
}
