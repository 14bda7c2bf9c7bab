using BrindleCove.Support;

namespace BrindleCove.Tests.Engine.Waiting;

/// <summary>With a game that is there before the test, as in many classes.</summary>
public sealed class LastFrameTests : IDisposable
{
    private readonly TestLoop _game = TestLoop.Start();

    /// <summary>Else the run of all tests would never end.</summary>
    [Fact]
    public void A_test_may_end_while_its_game_still_waits_for_something()
    {
        _game.Frames(1);
        Assert.False(DiskQueue.Current.Run(() => { }).IsCompleted);
    }

    public void Dispose() => _game.Dispose();
}
