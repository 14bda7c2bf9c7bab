/*
 * Checks that listeners to the static OnMonoUpdate still hear each frame once after the
 * signaller's object is destroyed, because exactly one new signaller takes its place.
 */
namespace BrindleCove.Framework.Tests.Core.Lifecycle;

public sealed class MonoEventSignallerTests
{
    [Fact]
    public void Who_listens_hears_on_when_the_object_that_tells_them_goes()
    {
        using var game = TestLoop.Start();
        var frames = 0;
        MonoEventSignaller.EnsureInstance();
        MonoEventSignaller.OnMonoUpdate += () => frames++;

        Scenes.First<MonoEventSignaller>()!.Object.Destroy();
        game.Frames(2);
        frames = 0;
        game.Frames(3);

        Assert.Equal(3, frames);
        Assert.Single(Scenes.All<MonoEventSignaller>());
    }
}
