/*
 * Checks how reports of the window become touches, keys and mouse state, frame by frame. For the
 * table, Touches adds a "watch" object that writes Describe's line in each update, so a story has
 * one entry per frame. Reports only queue up until a frame runs: several before one frame test how
 * they are merged or spread, and the order of Report and Frames is the very thing a case is about.
 * The tests after the table read Input directly, for keys on hold, typing and who owns the wheel.
 */
namespace BrindleCove.Tests.Engine.Pointers;

public sealed class TouchTests
{
    /// <summary>
    /// In a story a comma parts frames, " + " parts fingers of the same frame, and "-" is a frame
    /// without touches. The wheel and the trackpad show up as fingers 1000 and 1001.
    /// </summary>
    public static TheoryData<string, Action<Stage>, string> Cases => new()
    {
        {
            "the left button is touch 0 in pixels from the bottom left",
            stage => stage.Game.Finger.Tap(new(10, 700)),
            "0 Began (10, 700), 0 Ended (10, 700)"
        },
        {
            "press and release that arrive together take two frames",
            stage =>
            {
                Report(stage, 0, TouchPhase.Began, 5);
                // Both wait for the same frame, but each phase gets a frame of its own, or a quick
                // tap would be missed by whoever looks once per frame.
                Report(stage, 0, TouchPhase.Ended, 5);
                stage.Game.Frames(3);
            },
            "0 Began (5, 0), 0 Ended (5, 0), -"
        },
        {
            "a finger that leaves in the frame in which it moved has moved first",
            stage =>
            {
                Report(stage, 0, TouchPhase.Began, 0);
                Report(stage, 0, TouchPhase.Moved, 5);
                // The end is at 9 while the last move said 5. The frame of the move already shows
                // 9, so the finger ends without a jump.
                Report(stage, 0, TouchPhase.Ended, 9);
                stage.Game.Frames(4);
            },
            "0 Began (0, 0), 0 Moved (9, 0), 0 Ended (9, 0), -"
        },
        {
            "movements of a frame are one, and a still finger is stationary",
            stage =>
            {
                Report(stage, 0, TouchPhase.Began, 0);
                stage.Game.Frames(1);
                Report(stage, 0, TouchPhase.Moved, 5);
                Report(stage, 0, TouchPhase.Moved, 9);
                stage.Game.Frames(2);
            },
            "0 Began (0, 0), 0 Moved (9, 0), 0 Stationary (9, 0)"
        },
        {
            "fingers keep their numbers when the first one leaves",
            stage =>
            {
                Report(stage, 1, TouchPhase.Began, 1);
                stage.Game.Frames(1);
                Report(stage, 2, TouchPhase.Began, 2);
                stage.Game.Frames(1);
                // Finger 2 moves up to the first place in the list but is still called 2, so one
                // has to follow a finger by its id and not by its index.
                Report(stage, 1, TouchPhase.Ended, 1);
                stage.Game.Frames(2);
            },
            "1 Began (1, 0), 1 Stationary (1, 0) + 2 Began (2, 0), 1 Ended (1, 0) + 2 Stationary (2, 0), 2 Stationary (2, 0)"
        },
        {
            "a lost window ends the touch as canceled",
            stage =>
            {
                Report(stage, 0, TouchPhase.Began, 0);
                stage.Game.Frames(1);
                stage.Game.Window.Report(new PlatformEvent.Focused(false));
                stage.Game.Frames(2);
            },
            "0 Began (0, 0), 0 Canceled (0, 0), -"
        },
        {
            "so does one that began together with the loss",
            stage =>
            {
                Report(stage, 0, TouchPhase.Began, 0);
                // Even so the touch gets its Began first; the cancel waits a frame.
                stage.Game.Window.Report(new PlatformEvent.Focused(false));
                stage.Game.Frames(3);
            },
            "0 Began (0, 0), 0 Canceled (0, 0), -"
        },
        {
            "a notch of the wheel over the map is two fingers that part by a tenth of the height",
            stage =>
            {
                // The fingers start 288 apart, at 640 minus and plus 144. A notch makes that 360,
                // and the 72 more are a tenth of 720.
                stage.Game.Window.Report(new PlatformEvent.Wheel(new(0, 1), new(640, 100)));
                stage.Game.Frames(4);
            },
            "1000 Began (496, 100) + 1001 Began (784, 100), 1000 Moved (460, 100) + 1001 Moved (820, 100), "
                + "1000 Ended (460, 100) + 1001 Ended (820, 100), -"
        },
        {
            "whoever turns on parts the same two fingers further",
            stage =>
            {
                for (var notch = 0; notch < 2; notch++)
                {
                    // The second notch comes before the first has moved the fingers, so both go
                    // into one move: 288 + 2 x 72 = 432, which is 216 to either side of 640.
                    stage.Game.Window.Report(new PlatformEvent.Wheel(new(0, 1), new(640, 100)));
                    stage.Game.Frames(1);
                }
                stage.Game.Frames(1);
            },
            "1000 Began (496, 100) + 1001 Began (784, 100), 1000 Moved (424, 100) + 1001 Moved (856, 100), "
                + "1000 Ended (424, 100) + 1001 Ended (856, 100)"
        },
        {
            "they part by the same turn of the hand where lists follow the fingers",
            stage =>
            {
                // A reversed -1 is the same turn as a plain +1, so the fingers part here too.
                stage.Game.Window.Report(new PlatformEvent.Wheel(new(0, -1), new(640, 100), IsReversed: true));
                stage.Game.Frames(2);
            },
            "1000 Began (496, 100) + 1001 Began (784, 100), 1000 Moved (460, 100) + 1001 Moved (820, 100)"
        },
        {
            "a pinch on a trackpad is the same two fingers, down for as long as it lasts",
            stage =>
            {
                Pinch(stage, 1, TouchPhase.Began);
                // The scale is measured against the start: 0.5 halves the distance to the middle
                // from 144 to 72. The 1 that comes with the end is not applied, so the fingers
                // leave from where they were.
                Pinch(stage, 0.5f, TouchPhase.Moved);
                Pinch(stage, 1, TouchPhase.Ended);
                stage.Game.Frames(1);
            },
            "1000 Began (496, 100) + 1001 Began (784, 100), 1000 Moved (568, 100) + 1001 Moved (712, 100), "
                + "1000 Ended (568, 100) + 1001 Ended (712, 100), -"
        },
        {
            "a pinch whose end the lost window never heard of leaves the wheel free",
            stage =>
            {
                Pinch(stage, 1, TouchPhase.Began);
                // The pinch never gets its Ended. The cancel has to forget it, or the wheel below
                // would be ignored as if the trackpad still held its fingers.
                stage.Game.Window.Report(new PlatformEvent.Focused(false));
                stage.Game.Frames(3);
                stage.Game.Window.Report(new PlatformEvent.Wheel(new(0, 1), new(640, 100)));
                stage.Game.Frames(2);
            },
            "1000 Began (496, 100) + 1001 Began (784, 100), 1000 Canceled (496, 100) + 1001 Canceled (784, 100), -, -, "
                + "1000 Began (496, 100) + 1001 Began (784, 100), 1000 Moved (460, 100) + 1001 Moved (820, 100)"
        },
        {
            "a click right after a notch waits until the two fingers are gone",
            stage =>
            {
                stage.Game.Window.Report(new PlatformEvent.Wheel(new(0, 1), new(640, 100)));
                stage.Game.Frames(1);
                // Arrives while the fingers are down. They finish their move and their end first,
                // and only then does the click begin, so that finger 0 never shares a frame with
                // them.
                Click(stage);
                stage.Game.Frames(5);
            },
            "1000 Began (496, 100) + 1001 Began (784, 100), 1000 Moved (460, 100) + 1001 Moved (820, 100), "
                + "1000 Ended (460, 100) + 1001 Ended (820, 100), 0 Began (0, 0), 0 Ended (0, 0), -"
        },
        {
            "a click ends the pinch that a trackpad still holds",
            stage =>
            {
                Pinch(stage, 1, TouchPhase.Began);
                Pinch(stage, 1, TouchPhase.Moved);
                // The trackpad hasn't reported an end, so the click itself has to close the pinch
                // with an Ended before its own Began.
                Click(stage);
                stage.Game.Frames(3);
            },
            "1000 Began (496, 100) + 1001 Began (784, 100), 1000 Stationary (496, 100) + 1001 Stationary (784, 100), "
                + "1000 Ended (496, 100) + 1001 Ended (784, 100), 0 Began (0, 0), 0 Ended (0, 0)"
        },
        {
            "of a notch and a click in one frame only the click counts",
            stage =>
            {
                stage.Game.Window.Report(new PlatformEvent.Wheel(new(0, 1), new(640, 100)));
                // The notch was reported first and yet leaves no trace, not even after the click.
                Click(stage);
                stage.Game.Frames(3);
            },
            "0 Began (0, 0), 0 Ended (0, 0), -"
        },
        {
            "neither the wheel nor a trackpad does anything while a finger is down",
            stage =>
            {
                Report(stage, 0, TouchPhase.Began, 0);
                stage.Game.Frames(1);
                // Finger 0 stays down throughout, so none of these reports may add a touch. The
                // two pinches bring the two further frames of the story.
                stage.Game.Window.Report(new PlatformEvent.Wheel(new(0, 1), new(640, 100)));
                Pinch(stage, 1, TouchPhase.Began);
                Pinch(stage, 0.5f, TouchPhase.Moved);
            },
            "0 Began (0, 0), 0 Stationary (0, 0), 0 Stationary (0, 0)"
        },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void Touches(string what, Action<Stage> act, string expected)
    {
        using var stage = new Stage();
        stage.Add("watch").InOnUpdate = () => stage.Note(Describe());
        act(stage);
        // The watch also notes its own create, enable and start ahead of the first frame's entry;
        // they are cut out so that a case lists touches only.
        Assert.True(expected == stage.Story.Replace("watch create, watch enable, watch start, ", ""), $"{what}: {stage.Story}");
        Assert.Empty(stage.Game.Errors);
    }

    [Fact]
    public void A_game_that_restarts_while_its_player_is_on_hold_hears_them_again()
    {
        using var stage = new Stage();
        Input.IsOnHold = true;
        // The hold has to end with everything else that is destroyed here, as nobody sets it back
        // in this test.
        Contexts.DestroyAll();
        stage.Game.Window.Report(new PlatformEvent.KeyChanged(Key.Escape, true, false, false));
        stage.Game.Frames(1);
        Assert.True(Input.KeyDown(Key.Escape));
    }

    /// <summary>In the order in which they were pressed, and what comes meanwhile waits behind them.</summary>
    [Fact]
    public void Keys_of_a_player_on_hold_come_one_after_the_other()
    {
        using var stage = new Stage();
        Input.IsOnHold = true;
        Press(Key.Z);
        Press(Key.Z);
        stage.Game.Frames(1);
        Assert.False(Input.KeyWithControl(Key.Z));
        Input.IsOnHold = false;
        // Queues up behind the two Z although the hold is already over. Each frame then hands out
        // one press: Z, Z, Y, Y, and after that nothing.
        Press(Key.Y);
        Expect(Key.Z);
        Expect(Key.Z);
        Press(Key.Y); // it reaches us in the frame that takes the last one
        Expect(Key.Y);
        Expect(Key.Y);

        stage.Game.Frames(1);
        Assert.False(Input.KeyDown(Key.Y));

        void Expect(Key key)
        {
            // Every call uses up a frame and with it one waiting press, so the calls must stand in
            // the order of the presses.
            stage.Game.Frames(1);
            Assert.Equal((true, true), (Input.KeyWithControl(key), Input.KeyDown(key)));
        }

        void Press(Key key)
        {
            stage.Game.Window.Report(new PlatformEvent.KeyChanged(key, true, false, true));
            stage.Game.Window.Report(new PlatformEvent.KeyChanged(key, false, false, true));
        }
    }

    [Fact]
    public void Who_fails_at_what_is_typed_hears_it_once_and_swallows_no_touch()
    {
        using var stage = new Stage();
        GameLoop.Current.Get<InputSystem>().Typist = new BrokenTypist();
        Input.Pretend(new PlatformEvent.TextTyped("a"));
        Report(stage, 1, TouchPhase.Began, 5);
        stage.Game.Frames(1);
        // The typist throws in this same frame, and the finger reported with the text must still
        // come through.
        Assert.Equal(1, Input.TouchCount);
        stage.Game.Frames(2);
        // After three frames there is one error, so the text that failed isn't offered again.
        Assert.Contains("no letters", Assert.Single(stage.Game.Errors));
    }

    [Fact]
    public void Keys_and_buttons_are_down_for_a_frame_and_held_until_they_are_let_go()
    {
        using var stage = new Stage();
        stage.Game.Window.Report(new PlatformEvent.KeyChanged(Key.Escape, true, false, false));
        stage.Game.Window.Report(new PlatformEvent.MouseButton(1, true, new(3, 4)));
        stage.Game.Frames(1);
        Assert.Equal((true, true), (Input.KeyDown(Key.Escape), Input.KeyHeld(Key.Escape)));
        Assert.Equal((true, new Vector2(3, 4)), (Input.ButtonDown(1), Input.MousePosition));
        stage.Game.Frames(1);
        Assert.Equal((false, true), (Input.KeyDown(Key.Escape), Input.KeyHeld(Key.Escape)));
        Assert.Equal((false, true), (Input.ButtonDown(1), Input.ButtonHeld(1)));
        // No release of key or button is reported. The lost focus lets go of both, and for the
        // button this counts as a proper up.
        stage.Game.Window.Report(new PlatformEvent.Focused(false));
        stage.Game.Frames(1);
        Assert.Equal((false, true), (Input.KeyHeld(Key.Escape), Input.ButtonUp(1)));
    }

    /// <summary>The text field takes nothing back, and the keys from F1 to F12 type nothing.</summary>
    [Theory]
    [InlineData(Key.Z, true, false)]
    [InlineData(Key.Y, false, false)]
    [InlineData(Key.F8, false, true)]
    public void Of_the_keys_of_somebody_who_types_few_mean_something_else(Key key, bool isWithControl, bool isDown)
    {
        using var stage = new Stage();
        // Having a typist is what makes somebody a writer here. Its OnKey does nothing, so the
        // result comes from which key it is, not from the typist's answer.
        GameLoop.Current.Get<InputSystem>().Typist = new BrokenTypist();
        stage.Game.Window.Report(new PlatformEvent.KeyChanged(key, true, false, true));
        stage.Game.Frames(1);
        Assert.Equal((isWithControl, isDown), (Input.KeyWithControl(key), Input.KeyDown(key)));
    }

    [Fact]
    public void Whoever_takes_a_finger_has_no_mouse_until_it_moves_in_the_window()
    {
        using var stage = new Stage();
        Assert.True(HasMouseAfter(new PlatformEvent.MouseMoved(new(5, 5))));
        Assert.False(HasMouseAfter(new PlatformEvent.Pointer(1, TouchPhase.Began, new(5, 5))));
        // A move to x -5 is outside the window and doesn't bring the mouse back; the same move
        // inside does.
        Assert.False(HasMouseAfter(new PlatformEvent.MouseMoved(new(-5, 5))));
        Assert.True(HasMouseAfter(new PlatformEvent.MouseMoved(new(5, 5))));

        bool HasMouseAfter(PlatformEvent happened)
        {
            stage.Game.Window.Report(happened);
            stage.Game.Frames(1);
            return Input.HasMouse;
        }
    }

    [Theory]
    [InlineData(false, false, 0)]
    [InlineData(false, true, 2)]
    [InlineData(true, false, 0)]
    [InlineData(true, true, 2)]
    public void Wheel_and_trackpad_leave_the_map_alone_unless_they_are_over_what_hangs_over_it(
        bool isPinch, bool hangsOverWorld, int touches)
    {
        using var board = new Board();
        board.Canvas.HangsOverWorld = hangsOverWorld;
        // The square sits in a canvas within the canvas, so the setting on the outer one has to
        // hold for the inner one as well. Otherwise the interface would keep the gesture and the
        // count would stay 0.
        board.Square<Pressed>("bubble", 200, 300, new SceneObject("bubbles", board.Canvas.Transform).Add<Canvas>());
        board.Stage.Game.Window.Report(isPinch
            ? new PlatformEvent.Pinch(1.5f, new(200, 300), TouchPhase.Began)
            : new PlatformEvent.Wheel(new(0, 1), new(200, 300)));
        board.Stage.Game.Frames(1);
        Assert.Equal(touches, Input.TouchCount);
    }

    private static string Describe()
    {
        var touches = Enumerable.Range(0, Input.TouchCount).Select(i => Input.GetTouch(i));
        return Input.TouchCount == 0 ? "-" : string.Join(" + ", touches.Select(t => $"{t.Id} {t.Phase} ({t.Position.X}, {t.Position.Y})"));
    }

    /// <summary>
    /// Lets a frame pass itself, unlike Report and Click. Its middle is that of the wheel cases, so
    /// both start from 496 and 784.
    /// </summary>
    private static void Pinch(Stage stage, float scale, TouchPhase phase)
    {
        stage.Game.Window.Report(new PlatformEvent.Pinch(scale, new(640, 100), phase));
        stage.Game.Frames(1);
    }

    /// <summary>
    /// Runs no frame, so press and release arrive together and the caller decides what else falls
    /// into the same frame.
    /// </summary>
    private static void Click(Stage stage)
    {
        Report(stage, 0, TouchPhase.Began, 0);
        Report(stage, 0, TouchPhase.Ended, 0);
    }

    private static void Report(Stage stage, int id, TouchPhase phase, float x) =>
        stage.Game.Window.Report(new PlatformEvent.Pointer(id, phase, new(x, 0)));

    /// <summary>
    /// Fails at text only; keys and unfinished input pass without effect, so a test that sends keys
    /// alone gets no error from it.
    /// </summary>
    private sealed class BrokenTypist : ITypist
    {
        public void OnText(string text) => throw new InvalidOperationException("no letters");
        public void OnKey(PlatformEvent.KeyChanged key) { }
        public void OnEditing(string text) { }
    }
}
