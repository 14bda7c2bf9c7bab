/*
 * Checks what a tween sequence does with its parts and calls: their timing, order, easing, repeats
 * and replay. Each test builds a sequence, moves the TestLoop on by frames or seconds, and
 * compares the lines its callbacks wrote to _heard, or the box's transform, with what is expected.
 * xUnit creates a new instance for each test, so loop and list start fresh, and Dispose turns
 * errors the loop gathered into a failure.
 */
using BrindleCove.Support;

namespace BrindleCove.Engine.Tests.Animation;

public sealed class SequenceTests : IDisposable
{
    private readonly TestLoop _game = TestLoop.Start();
    private readonly List<string> _heard = [];

    public void Dispose()
    {
        // Copied before the loop is disposed and asserted after it, so a failing test still shuts
        // its loop down.
        string[] errors = [.. _game.Errors];
        _game.Dispose();
        Assert.Empty(errors);
    }

    [Fact]
    public void Parts_follow_each_other_and_start_from_where_things_are_then()
    {
        var box = new SceneObject("Box").Transform;
        // The moves fill 0 to 0.2 and 0.2 to 0.4, the joined scaling starts with the second move,
        // and the hold ends at 0.5, where the call comes. CallAt counts from the sequence's start,
        // so "early" is heard at 0.1 although it is added last.
        Tween.Sequence()
            .Append(box.LocalMoveTo(new Vector3(4, 0, 0), 0.2f))
            .Append(box.LocalMoveTo(new Vector3(5, 0, 0), 0.2f))
            .Join(box.ScaleTo(2, 0.1f))
            .Hold(0.1f)
            .Call(() => _heard.Add($"{box.LocalPosition.X} {box.LocalScale.X}"))
            .CallAt(0.1f, () => _heard.Add("early"))
            .OnComplete(() => _heard.Add("done"));

        _game.Seconds(0.45f);
        Assert.Equal(["early"], _heard);
        _game.Seconds(0.2f);
        Assert.Equal(["early", "5 2", "done"], _heard);
    }

    [Fact]
    public void Completed_early_it_still_makes_every_call_in_order()
    {
        var box = new SceneObject("Box").Transform;
        var sequence = Tween.Sequence()
            .Call(() => _heard.Add("first"))
            .Append(box.LocalMoveTo(Vector3.UnitX, 1).OnComplete(() => _heard.Add("moved")))
            .Call(() => _heard.Add("last"));
        sequence.OnComplete(() => _heard.Add("complete")).OnKill(() => _heard.Add("kill"));

        sequence.Complete();

        Assert.Equal(["first", "moved", "last", "complete", "kill"], _heard);
        Assert.Equal(Vector3.UnitX, box.LocalPosition);
    }

    [Fact]
    public void Its_own_ease_bends_the_time_of_the_whole()
    {
        var (bent, straight) = (new SceneObject("A").Transform, new SceneObject("B").Transform);
        // Thirty frames are half of the second: InQuad makes 0.5 * 0.5 = 0.25 of it. The linear
        // part adds no bend of its own.
        Tween.Sequence().Append(bent.LocalMoveTo(Vector3.UnitX, 1).Eased(Ease.Linear)).Eased(Ease.InQuad);
        Tween.Sequence().Append(straight.LocalMoveTo(Vector3.UnitX, 1).Eased(Ease.Linear));
        _game.Frames(30);

        Assert.Equal(0.25f, bent.LocalPosition.X, 2);
        Assert.Equal(0.5f, straight.LocalPosition.X, 2);
    }

    [Fact]
    public void Repeated_it_plays_every_round_whole_even_in_one_long_frame()
    {
        var box = new SceneObject("Box").Transform;
        Tween.Sequence()
            .Call(() => _heard.Add("start"))
            .Append(box.LocalMoveTo(Vector3.UnitX, 0.1f))
            .Call(() => _heard.Add("end"))
            .Repeat(3);
        _game.Frames(1);
        // One frame now spans two rounds of 0.1 s, and neither may lose a call.
        _game.Clock.Skip(0.2);
        _game.Frames(1);
        _game.Seconds(0.3f);

        Assert.Equal(["start", "end", "start", "end", "start", "end"], _heard);
        Assert.Equal(Vector3.UnitX, box.LocalPosition);
    }

    [Fact]
    public void Played_again_it_begins_where_it_began_and_makes_its_calls_again()
    {
        var box = new SceneObject("Box").Transform;
        var sequence = Tween.Sequence()
            .Call(() => _heard.Add($"start {box.LocalPosition.X}"))
            .Append(box.LocalMoveTo(Vector3.UnitX, 0.1f))
            .Call(() => _heard.Add("end"))
            .Keep();
        _game.Seconds(0.2f);
        // Rewinding puts the box back but makes no call, since "start 0" is heard just once per
        // play.
        sequence.Rewind();
        Assert.Equal(Vector3.Zero, box.LocalPosition);
        sequence.Restart();
        _game.Seconds(0.2f);
        Assert.Equal(["start 0", "end", "start 0", "end"], _heard);
        Assert.Equal(Vector3.UnitX, box.LocalPosition);
    }

    [Fact]
    public void Back_and_forth_it_undoes_its_parts()
    {
        var box = new SceneObject("Box").Transform;
        Tween.Sequence()
            .Append(box.LocalMoveTo(Vector3.UnitX, 0.1f))
            .Append(box.ScaleTo(3, 0.1f))
            .Repeat(2, LoopKind.Yoyo);

        // Twelve frames are one round of 0.2 s; the second round runs back to the start.
        _game.Frames(12);
        Assert.Equal((Vector3.UnitX, new Vector3(3)), (box.LocalPosition, box.LocalScale));
        _game.Frames(12);
        Assert.Equal((Vector3.Zero, Vector3.One), (box.LocalPosition, box.LocalScale));
    }
}
