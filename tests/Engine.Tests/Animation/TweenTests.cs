/*
 * Checks single tweens, and sequences where they share a rule: starting values, ends and kills,
 * pausing, repeats, swings that must come home, waiting and cancelling, and memory use. Tests
 * start a tween, step the TestLoop and look at the target or at the lines in _heard. Watch is the
 * usual recorder: it notes completion and kill under a name, so a list shows which of the two
 * came, how often and in which order. Asserts inside callbacks do not stop a test directly; they
 * become errors of the loop, which Dispose turns into a failure.
 */
using System.Collections;
using BrindleCove.Support;

namespace BrindleCove.Engine.Tests.Animation;

/// <summary>When tweens start, show and end. A frame takes a sixtieth of a second.</summary>
public sealed class TweenTests : IDisposable
{
    private readonly TestLoop _game = TestLoop.Start();
    private readonly List<string> _heard = [];
    /// <summary>
    /// Lets Dispose pass over the loop's errors. It is set only after a test has checked them
    /// itself, so an earlier failure keeps its own message.
    /// </summary>
    private bool _expectsErrors;

    public void Dispose()
    {
        string[] errors = _expectsErrors ? [] : [.. _game.Errors];
        _game.Dispose();
        Assert.Empty(errors);
    }

    [Fact]
    public void It_goes_from_where_the_object_is_to_exactly_the_end()
    {
        var box = NewBox(new Vector3(1, 0, 0));
        var seen = new List<float>();
        box.LocalMoveTo(new Vector3(4, 0, 0), 0.1f).Eased(Ease.OutElastic)
            .OnStep(() => seen.Add(box.LocalPosition.X)).OnComplete(() => Assert.Equal(4, box.LocalPosition.X));

        _game.Seconds(0.2f);

        // 0.1 s are six frames, with one more allowed for rounding. The elastic ease swings beyond
        // 4 on the way, yet the last step has to show exactly 4.
        Assert.InRange(seen.Count, 6, 7);
        Assert.Contains(seen, x => x > 4);
        Assert.Equal(4, seen[^1]);
    }

    /// <summary>Else something that slides in would flash up at its goal. What waits leaves everything as it is.</summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(0.5f, 9)]
    public void One_with_a_start_of_its_own_shows_it_before_the_next_picture(float delay, float seen)
    {
        var shown = 9f;
        IEnumerator Begin()
        {
            // Makes the tween begin in the middle of a running frame rather than between two,
            // which is the case where a wrong first picture could show.
            yield return null;
            Tween.Value(3f, 9f, 1, value => shown = value).After(delay);
            _heard.Add("begun");
        }

        NewBox().Object.Add<Starter>().StartRoutine(Begin());
        while (_heard.Count == 0) _game.Frames(1);

        // Looked at when the frame that started the tween is over: without a delay it shows its
        // start 3, with one the old 9 is untouched.
        Assert.Equal(seen, shown);
    }

    [Fact]
    public void Killed_it_stops_where_it_is_and_completed_it_jumps_to_the_end()
    {
        var (killed, completed) = (NewBox(), NewBox());
        var first = Watch(killed.LocalMoveTo(Vector3.UnitX, 1).Eased(Ease.Linear), "killed");
        var second = Watch(completed.LocalMoveTo(Vector3.UnitX, 1), "done");
        _game.Seconds(0.5f);

        first.Kill();
        // A second Kill does nothing: "killed: kill" is expected once. Completing reports both the
        // completion and the kill.
        first.Kill();
        second.Complete();
        _game.Seconds(1);

        Assert.InRange(killed.LocalPosition.X, 0.45f, 0.55f);
        Assert.Equal(1, completed.LocalPosition.X);
        Assert.Equal(["killed: kill", "done: complete", "done: kill"], _heard);
    }

    [Fact]
    public void When_the_game_is_torn_down_no_callback_comes()
    {
        Watch(Tween.Delay(1, () => _heard.Add("call")), "delay");
        Watch(Tween.Sequence().Append(Watch(NewBox().ScaleTo(2, 1), "inner")), "sequence");

        // Unlike Kill, this is silent: not even OnKill is called, for the delay, the sequence or
        // the part inside it.
        Tween.KillAll();
        _game.Seconds(2);

        Assert.Empty(_heard);
    }

    [Fact]
    public void It_ends_silently_with_its_target_but_outlives_who_started_it()
    {
        var (target, starter) = (NewBox(), NewBox());
        Watch(target.ScaleTo(2, 0.5f), "on the target");
        // A value tween has no target of its own; On ties it to the object, so it ends along with
        // it. The delay below is tied to nothing and runs to its end.
        Watch(Tween.Value(0f, 1, 0.5f, _ => { }).On(target.Object), "given to it");
        Watch(Tween.Delay(0.5f, () => { }), "started by another");
        _game.Frames(2);

        target.Object.Destroy();
        starter.Object.Destroy();
        _game.Seconds(1);

        // Tweens that die with their target report neither completion nor kill.
        Assert.Equal(["started by another: complete", "started by another: kill"], _heard);
    }

    [Theory]
    [InlineData("delay")]
    [InlineData("value")]
    [InlineData("empty sequence")]
    public void One_that_takes_no_time_ends_in_the_next_step_and_not_in_the_call(string kind)
    {
        Tweener Start() => Watch(kind switch
        {
            "delay" => Tween.Delay(0, () => { }),
            "value" => Tween.Value(0, 5, 0, _ => { }),
            _ => Tween.Sequence(),
        }, kind);

        // Killed before any step, it reports the kill alone. The second one is silent too until a
        // frame has run.
        Start().Kill();
        Start();
        Assert.Equal([$"{kind}: kill"], _heard);

        _game.Frames(1);
        Assert.Equal([$"{kind}: kill", $"{kind}: complete", $"{kind}: kill"], _heard);
    }

    [Fact]
    public void A_completion_may_restart_kill_or_replace_its_own_tween()
    {
        var rounds = 0;
        Tweener again = null!;
        // Restarted from its own completion in rounds 1 and 2 and left alone in round 3, so it is
        // killed once, at the real end. The variable is set to null first because the callback has
        // to refer to it.
        again = Watch(Tween.Delay(0.1f, () => { if (++rounds < 3) again.Restart(); }), "again");
        Tweener killed = null!;
        // Kills itself while it is already ending, which must not report the kill twice.
        killed = Watch(Tween.Delay(0.1f, () => killed.Kill()), "killed");
        _game.Seconds(1);

        Assert.Equal(3, rounds);
        Assert.Equal(1, _heard.Count(line => line == "killed: kill"));
        Assert.Equal(1, _heard.Count(line => line == "again: kill"));
    }

    [Fact]
    public void A_kept_one_runs_again_from_its_first_start()
    {
        var box = NewBox();
        var grow = Watch(box.ScaleTo(3, 0.1f).Keep(), "grow");
        _game.Seconds(0.2f);
        // Restart has to go back to the scale of 1 noted at the first start, not to this one, and
        // does so inside the call.
        box.LocalScale = new Vector3(9);

        grow.Restart();
        Assert.Equal(Vector3.One, box.LocalScale);
        _game.Seconds(0.2f);

        Assert.Equal(new Vector3(3), box.LocalScale);
        // No "grow: kill" is heard, because a kept tween stays alive after it completes.
        Assert.Equal(["grow: complete", "grow: complete"], _heard);
    }

    [Fact]
    public void It_completes_before_a_wait_of_the_same_length_and_in_the_same_frame()
    {
        IEnumerator WaitFor(float seconds)
        {
            yield return Wait.Seconds(seconds);
            _heard.Add($"wait {Time.Frame}");
        }

        // Several lengths, among them some that floats cannot hold exactly, as rounding could put
        // the two ends in different frames.
        foreach (var seconds in (float[])[0.1f, 0.35f, 1 / 3f, 2.7f])
        {
            _heard.Clear();
            // The wait is started first, so the expected order does not simply follow from who
            // began earlier.
            NewBox().Object.Add<Starter>().StartRoutine(WaitFor(seconds));
            Tween.Delay(seconds, () => _heard.Add($"tween {Time.Frame}"));
            _game.Seconds(seconds + 0.1f);
            // The second line must be the first with "tween" changed to "wait", which demands the
            // same frame number. Had the wait come first, nothing would be replaced and the
            // comparison would fail.
            Assert.Equal([_heard[0], _heard[0].Replace("tween", "wait")], _heard);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_routine_that_waits_for_it_goes_on_when_it_is_killed_or_its_target_dies(bool killed)
    {
        var box = NewBox();
        // Ten seconds cannot pass in six frames, so only the kill or the lost target can let the
        // routine go on.
        var move = box.LocalMoveTo(Vector3.One, 10);
        IEnumerator Follow()
        {
            yield return move;
            _heard.Add("went on");
        }

        NewBox().Object.Add<Starter>().StartRoutine(Follow());
        _game.Frames(3);
        if (killed) move.Kill();
        else box.Object.Destroy();
        _game.Frames(3);

        Assert.Equal(["went on"], _heard);
    }

    [Fact]
    public void Cancelling_an_awaited_one_kills_it_and_cancels_the_await()
    {
        var box = NewBox();
        using var source = new CancellationTokenSource();
        var task = box.LocalMoveTo(Vector3.UnitX, 1).Eased(Ease.Linear).Until(source.Token);
        _game.Seconds(0.5f);

        source.Cancel();
        // Another second, in which a tween still alive would reach 1; the box has to stay near the
        // middle.
        _game.Seconds(1);

        Assert.True(task.IsCanceled);
        Assert.InRange(box.LocalPosition.X, 0.4f, 0.6f);
    }

    [Fact]
    public void While_game_time_stands_only_unscaled_ones_run()
    {
        Watch(Tween.Delay(0.2f, () => { }), "game");
        Watch(Tween.Delay(0.2f, () => { }).Unscaled(), "real");
        Time.Scale = 0;
        // Longer than either delay, but the scaled one must not use up any of it.
        _game.Seconds(0.5f);
        Assert.Equal(["real: complete", "real: kill"], _heard);

        Time.Scale = 1;
        _game.Seconds(0.5f);
        Assert.Contains("game: complete", _heard);
    }

    [Fact]
    public void Paused_it_stands_and_its_own_speed_can_change_on_the_way()
    {
        var box = NewBox();
        // 60 units in 60 frames are one per frame: 10 after ten frames, still 10 after the pause,
        // then 20 more in ten frames at double speed. Elapsed counts the tween's own time, 10 + 20
        // frames or 0.5 s.
        var move = box.LocalMoveTo(new Vector3(60, 0, 0), 1).Eased(Ease.Linear);
        _game.Frames(10);
        move.Pause();
        _game.Seconds(1);
        Assert.Equal(10, box.LocalPosition.X, 2);

        move.Play();
        move.TimeScale = 2;
        _game.Frames(10);
        Assert.Equal(30, box.LocalPosition.X, 2);
        Assert.True(move.IsPlaying);
        Assert.Equal(0.5f, move.Elapsed, 2);
    }

    [Fact]
    public void One_that_stands_ends_with_its_object_too()
    {
        var box = NewBox();
        box.ScaleTo(2, 1).Pause();
        box.Object.Destroy();
        _game.Frames(2);
        // Kill returns how many it found, so 0 shows that the paused tween had already gone with
        // its object.
        Assert.Equal(0, Tween.Kill(box));
    }

    [Theory]
    [InlineData(LoopKind.Restart, 10, 10, 10)]
    [InlineData(LoopKind.Yoyo, 10, 0, 10)]
    public void Each_round_begins_as_its_kind_says(LoopKind kind, int first, int second, int third)
    {
        int EndOf(int rounds)
        {
            // No value the tween shows, so a tween that never ran would be noticed.
            var last = -1;
            Tween.Value(0, 10, 0.1f, value => last = value).Repeat(rounds, kind);
            // Enough for three rounds of 0.1 s; the last value shown is where the final round
            // ended, which for Yoyo is 0 after an even number.
            _game.Seconds(0.5f);
            return last;
        }

        Assert.Equal((first, second, third), (EndOf(1), EndOf(2), EndOf(3)));
    }

    [Fact]
    public void One_that_waits_starts_from_where_its_target_is_then()
    {
        var box = NewBox(new Vector3(2, 0, 0));
        box.LocalMoveTo(new Vector3(14, 0, 0), 0.5f).After(0.5f);
        _game.Seconds(0.4f);
        // Moved during the delay. At 0.75 s half of the move is done, between 10 and 14; a start
        // noted at creation would be 2, and reaching 12 from there would take five sixths of the
        // way.
        box.LocalPosition = new Vector3(10, 0, 0);

        _game.Seconds(0.35f);
        Assert.InRange(box.LocalPosition.X, 12, 13.9f);
        _game.Seconds(0.4f);
        Assert.Equal(14, box.LocalPosition.X);
    }

    [Fact]
    public void Turns_take_the_short_way_round()
    {
        var box = NewBox();
        box.LocalEulerAngles = new Vector3(0, 0, 350);
        box.RotateTo(new Vector3(0, 0, 10), 0.2f).Eased(Ease.Linear);
        // Seven of twelve frames cover about 11.7 of the 20 degrees from 350 to 10, which gives
        // 1.7. The long way round would be near 152 by then.
        _game.Frames(7);

        Assert.True(box.LocalEulerAngles.Z is < 2 or > 358, $"{box.LocalEulerAngles.Z}");
    }

    [Fact]
    public void Punches_and_shakes_come_home()
    {
        var box = NewBox(new Vector3(5, 1, 5));
        var farthest = 0f;
        box.Punch(new Vector3(0.2f), 0.5f);
        box.Shake(0.5f, new Vector3(2, 0, 2)).OnStep(() =>
        {
            // The shake has no strength along Y, so the height must hold exactly in every step.
            Assert.Equal(1, box.LocalPosition.Y);
            farthest = Math.Max(farthest, Vector3.Distance(box.LocalPosition, new Vector3(5, 1, 5)));
        });
        _game.Seconds(1);

        // At least 0.5 proves that it moved. The upper bound lies just above 2.83, the length of
        // (2, 0, 2).
        Assert.InRange(farthest, 0.5f, 3);
        Assert.Equal((new Vector3(5, 1, 5), Vector3.One), (box.LocalPosition, box.LocalScale));
    }

    [Theory]
    [InlineData("another begins")]
    [InlineData("another was due")]
    [InlineData("it is killed")]
    [InlineData("its sequence is killed")]
    [InlineData("another begins during its sequence")]
    public void Whatever_comes_between_a_swing_ends_where_it_began(string what)
    {
        var (box, place) = (NewBox(new Vector3(5, 1, 5)), new Vector3(5, 1, 5));
        // This one begins at 0.05, while the swing below is under way, so it takes off from a box
        // that is already displaced.
        if (what == "another was due") box.PunchPosition(Vector3.UnitX, 0.2f).After(0.05f);
        Tweener swing = box.PunchPosition(Vector3.UnitX, 0.5f, 4);
        // From here on the variable stands for the sequence, so the kill below goes to the whole
        // and must still bring the part home.
        if (what.Contains("its sequence", StringComparison.Ordinal)) swing = Tween.Sequence().Append(swing);
        _game.Seconds(0.1f);
        Assert.NotEqual(place, box.LocalPosition);

        if (what.StartsWith("another begins", StringComparison.Ordinal)) box.Shake(0.3f, Vector3.UnitX);
        else if (what.EndsWith("killed", StringComparison.Ordinal)) swing.Kill();
        _game.Seconds(1);

        Assert.Equal(place, box.LocalPosition);
    }

    [Fact]
    public void In_the_interface_a_swing_comes_home_though_the_window_has_changed()
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        // Anchored to the corner at (1, 1), the counter gets another local position when the
        // window grows, while its anchored position should not change. A swing that went back to
        // the old local position would miss its place.
        var counter = new SceneObject("Counter", canvas.Transform).Add<Image>().RectTransform;
        (counter.AnchorMin, counter.AnchorMax, counter.AnchoredPosition) = (Vector2.One, Vector2.One, new(-50, -30));
        _game.Frames(2);
        counter.Shake(0.5f, new Vector3(10, 0, 0));
        _game.Seconds(0.2f);
        Assert.NotEqual(-50, counter.AnchoredPosition.X);

        _game.Window.Resize(new(2560, 1080));
        _game.Seconds(1);
        Assert.Equal(new Vector2(-50, -30), counter.AnchoredPosition);
    }

    [Fact]
    public void An_endless_swing_goes_on_when_another_has_taken_over_for_a_while()
    {
        var (box, farthest) = (NewBox(), 0f);
        box.PunchPosition(Vector3.UnitX, 0.5f, 4).Repeat(-1);
        _game.Seconds(0.1f);
        box.PunchPosition(Vector3.UnitX, 0.2f);
        // The short punch is over well before this ends. The 30 frames that follow are one full
        // round of the endless one, which must swing out to at least half its strength again.
        _game.Seconds(0.5f);
        for (var frame = 0; frame < 30; frame++)
        {
            farthest = Math.Max(farthest, box.LocalPosition.X);
            _game.Frames(1);
        }

        Assert.InRange(farthest, 0.5f, 1);
    }

    [Fact]
    public void Killed_by_whoever_is_shown_its_value_it_takes_no_step_more()
    {
        Tweener value = null!;
        // The kill happens while the value is being handed over, before OnStep of the same frame.
        // A step after it would find IsPlaying false and fail by way of the loop's errors.
        value = Tween.Value(0f, 1, 0.1f, shown => { if (shown > 0.5f) value.Kill(); }).OnStep(() => Assert.True(value.IsPlaying));
        _game.Seconds(0.2f);
        Assert.False(value.IsPlaying);
    }

    [Fact]
    public void Those_on_an_object_are_killed_together()
    {
        var (box, other) = (NewBox(), NewBox());
        Watch(box.ScaleTo(2, 1), "size");
        Watch(box.LocalMoveTo(Vector3.One, 1), "place");
        Watch(other.ScaleTo(2, 1), "other");

        // Counts both tweens on the box and takes them to their ends, leaving the one on the other
        // object alone.
        Assert.Equal(2, Tween.Kill(box, complete: true));
        Assert.Equal((new Vector3(2), Vector3.One), (box.LocalScale, box.LocalPosition));
        Assert.DoesNotContain("other: kill", _heard);
    }

    [Fact]
    public void Running_ones_leave_no_garbage()
    {
        for (var i = 0; i < 50; i++)
        {
            var box = NewBox();
            box.LocalMoveTo(Vector3.One, 0.3f).Repeat(-1, LoopKind.Yoyo);
            Tween.Sequence().Append(box.ScaleTo(2, 0.2f)).Append(box.ScaleTo(1, 0.2f)).Repeat(-1);
        }

        // Lets the moves turn round and the sequences repeat several times first, so that one-time
        // allocations are not measured.
        _game.Seconds(2);
        var before = GC.GetAllocatedBytesForCurrentThread();
        _game.Frames(60);
        // The bound covers 60 frames of 50 moves and 50 sequences, less than two bytes for each of
        // them per frame, so even one small object per tween and frame would fail.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 10_000);
    }

    [Fact]
    public void An_error_in_a_callback_ends_only_its_own_tween()
    {
        // On also gives the log line its name, "Mill".
        Tween.Delay(0.1f, () => throw new InvalidOperationException("broken")).On(new SceneObject("Mill"));
        Watch(Tween.Delay(0.1f, () => { }), "other");
        _game.Seconds(0.2f);

        Assert.Contains("broken", Assert.Single(_game.Errors), StringComparison.Ordinal);
        Assert.Contains(_game.Log, line => line.Text == "a tween of \"Mill\": broken");
        Assert.Contains("other: complete", _heard);
        _expectsErrors = true;
    }

    /// <summary>
    /// Hands the tween back, so it can be wrapped around an expression right where the tween is
    /// made.
    /// </summary>
    private Tweener Watch(Tweener tween, string name) =>
        tween.OnComplete(() => _heard.Add($"{name}: complete")).OnKill(() => _heard.Add($"{name}: kill"));

    private static Transform NewBox(Vector3 place = default)
    {
        var box = new SceneObject("Box").Transform;
        box.LocalPosition = place;
        return box;
    }

    /// <summary>
    /// Exists only because a routine needs a component to run on.
    /// </summary>
    private sealed class Starter : Component;
}
