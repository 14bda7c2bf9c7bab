/*
 * Checks how the event system consults an aim aid, which may replace the thing under a finger by
 * another. The tests put things on a Board, set EventSystem.AimAid to a function of their own and
 * move the simulated finger.
 */
namespace BrindleCove.Tests.Engine.Pointers;

public sealed class AimAidTests
{
    private static readonly Vector2 Place = new(200, 300);

    [Fact]
    public void Where_the_aid_fails_the_front_thing_is_touched()
    {
        using var board = new Board();
        board.Solid<Pressed>("a", 200, 300);
        EventSystem.AimAid = new Aid(_ => throw new InvalidOperationException("no map"));
        board.Stage.Game.Finger.Tap(Place);
        Assert.Equal("a down, a up, a click", board.Stage.Story);
        // The number of errors is left open; what counts is that they carry the aid's own message.
        Assert.All(board.Stage.Game.Errors, error => Assert.Contains("no map", error));
    }

    /// <summary>It may search the whole map, and players pan all the time.</summary>
    [Fact]
    public void On_its_way_a_finger_asks_only_for_what_has_newly_come_under_it()
    {
        using var board = new Board();
        board.Solid<Held>("a", 200, 300);
        board.Solid<Held>("b", 300, 300);
        var asked = new List<string>();
        EventSystem.AimAid = new Aid(hit =>
        {
            asked.Add(hit.Name);
            return hit;
        });
        board.Stage.Game.Finger.Press(Place);
        // Nine moves go from x = 210 to 290, and b comes under the finger on the way. Only its
        // arrival asks the aid, so the list has three entries and not eleven.
        for (var way = 10; way <= 90; way += 10) board.Stage.Game.Finger.MoveTo(Place + new Vector2(way, 0));
        board.Stage.Game.Finger.Release();
        Assert.Equal(["a", "b", "b"], asked); // at last for what it is let go over
    }

    private sealed class Aid(Func<SceneObject, SceneObject> aim) : IAimAid
    {
        public SceneObject Aim(Vector2 pixels, SceneObject hit) => aim(hit);
    }
}
