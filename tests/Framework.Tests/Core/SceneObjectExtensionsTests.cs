/*
 * Checks helpers for scene objects: the search for a child by name, calls that come later, and a
 * component that keeps its object off. Each test gets its own loop and root object, and time
 * passes only when the test runs the loop.
 */
using BrindleCove.Framework.Core.SceneObjects;

namespace BrindleCove.Framework.Tests.Core;

public sealed class SceneObjectExtensionsTests : IDisposable
{
    private readonly TestLoop _game = TestLoop.Start();
    private readonly SceneObject _root = new("Root");

    /// <summary>
    /// Runs after each test, so an error that was logged in a later call fails the test as well.
    /// </summary>
    public void Dispose()
    {
        Assert.Empty(_game.Errors);
        _game.Dispose();
    }

    [Fact]
    public void A_name_is_looked_for_among_the_children_before_the_grandchildren()
    {
        var first = new SceneObject("Arm", _root.Transform);
        var deep = new SceneObject("Hand", first.Transform);
        Assert.Same(deep.Transform, _root.Transform.FindDeepChild("Hand"));
        Assert.Equal("Root/Arm/Hand", deep.Transform.GetHierarchyPath());

        // Arm comes first among the children, but the search looks through the whole level before
        // it goes deeper, so this nearer Hand wins.
        var near = new SceneObject("Hand", _root.Transform);
        Assert.Same(near.Transform, _root.Transform.FindDeepChild("Hand"));
        Assert.Null(_root.Transform.FindDeepChild("Foot"));
    }

    [Fact]
    public void Later_calls_come_once_and_never_to_something_gone()
    {
        var heard = new List<string>();
        var left = 2;
        var caller = _root.Add<Caller>();
        caller.CallAfterNFrame(2, () => heard.Add("frames"));
        // The condition is asked before each round: it sees 2 and 1 and goes on, then sees 0 and
        // ends. That makes two "again" and one "end".
        caller.RepeatFor(() => left-- > 0, 0.1f, () => heard.Add("again"), () => heard.Add("end"));
        var gone = new SceneObject("Gone").Add<Caller>();
        gone.CallAfterNSecond(0.1f, () => heard.Add("gone"));
        // Destroyed before its 0.1 seconds are over, so "gone" must not be heard.
        gone.Object.Destroy();

        _game.Seconds(1);
        Assert.Equal(["again", "frames", "again", "end"], heard);
    }

    [Fact]
    public void An_object_that_must_stay_off_can_not_be_switched_on()
    {
        _root.Add<DisabledObjectEnforcer>();
        _root.SetActive(true);
        _game.Frames(1);
        Assert.False(_root.ActiveSelf);
    }

    private sealed class Caller : Component;
}
