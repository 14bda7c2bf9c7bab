/*
 * Plays touches, mouse moves and wheel turns against a Board and compares what the objects hear,
 * in order. Most of it is a table: each case of Cases builds its objects and moves the finger,
 * then Tells compares the story and requires that the game has reported no errors. The single
 * tests below cover what a story alone can't show, such as touch hooks, the selected control and
 * the mouse pointer. Squares made later lie in front of earlier ones, and several cases depend on
 * that order.
 */
namespace BrindleCove.Tests.Engine.Pointers;

public sealed class PointerTests
{
    private static readonly Vector2 Left = new(200, 300);
    private static readonly Vector2 Right = new(600, 300);
    private static readonly Vector2 Nowhere = new(1200, 650);

    /// <summary>
    /// A case is its name, what happens and the expected story. A "-" in a story is set by the case
    /// itself, to part what came before a wait or a change from what came after.
    /// </summary>
    public static TheoryData<string, Action<Board>, string> Cases => new()
    {
        {
            "a tap",
            board =>
            {
                board.Square<Pressed>("a", 200, 300);
                board.Stage.Game.Finger.Tap(Left);
            },
            "a down, a up, a click"
        },
        {
            "released elsewhere: the pressed one is let go, nobody is clicked",
            board =>
            {
                board.Square<Pressed>("a", 200, 300);
                board.Square<Pressed>("b", 600, 300);
                board.Stage.Game.Finger.Press(Left);
                // The up goes to the square that took the down, wherever the finger is by then. A
                // click needs the release over that same square, so b hears nothing at all.
                board.Stage.Game.Finger.MoveTo(Right);
                board.Stage.Game.Finger.Release();
            },
            "a down, a up"
        },
        {
            "a window that loses the focus lets go and clicks nobody",
            board =>
            {
                board.Square<Pressed>("a", 200, 300);
                board.Stage.Game.Finger.Press(Left);
                // No release is ever reported here; the lost focus alone has to bring the up.
                board.Stage.Game.Window.Report(new PlatformEvent.Focused(false));
                board.Stage.Game.Frames(2);
            },
            "a down, a up"
        },
        {
            "a drag ends with up, the drop, and only then its end",
            board =>
            {
                board.Square<DropPlace>("b", 600, 300);
                board.Square<Dragged>("a", 200, 300).Object.Get<Image>()!.TakesTouches = true;
                board.Stage.Game.Finger.Press(Left);
                // Two moves make one drag in the story, as 3 pixels are too few to start one.
                board.Stage.Game.Finger.MoveTo(Left + new Vector2(3, 0));
                board.Stage.Game.Finger.MoveTo(Right);
                board.Stage.Game.Finger.Release();
            },
            "a down, a begin, a drag, a up, b gets a, a end"
        },
        {
            "a tap on what can be dragged is no drag",
            board =>
            {
                board.Square<Dragged>("a", 200, 300);
                board.Stage.Game.Finger.Tap(Left);
            },
            "a down, a up"
        },
        {
            "a button inside a list that is dragged isn't clicked",
            board =>
            {
                var list = board.Square<Dragged>("list", 200, 300);
                board.Square<Pressed>("row", 200, 300, list);
                // The row takes the press and the list around it the drag. Once the drag begins
                // the row gets its up, and with it loses the click; the list hears no up, since it
                // never had the press.
                board.Stage.Game.Finger.Drag(Left, Left + new Vector2(0, 40), 0.02f);
            },
            "row down, row up, list begin, list drag, list end"
        },
        {
            "what is pulled a little within a button doesn't click that button",
            board =>
            {
                var button = board.Square<Pressed>("button", 200, 300);
                // Here press and drag belong to the same object, so its up waits for the release.
                // The thumb takes no clicks itself, and the button around it must not get one in
                // its place.
                board.Square<Dragged>("thumb", 200, 300, button);
                board.Stage.Game.Finger.Drag(Left, Left + new Vector2(0, 40), 0.02f);
            },
            "thumb down, thumb begin, thumb drag, thumb up, thumb end"
        },
        {
            "a still finger holds, only a moving one drags",
            board =>
            {
                board.Solid<Held>("tree", 200, 300);
                // Press and MoveTo let a frame pass themselves, so with the one between them there
                // are three frames and three times "held". In the last the drag is told before the
                // hold.
                board.Stage.Game.Finger.Press(Left);
                board.Stage.Game.Frames(1);
                board.Stage.Game.Finger.MoveTo(Left + new Vector2(20, 0));
            },
            "tree held, tree held, tree drag, tree held"
        },
        {
            "the interface hides what lies behind it",
            board =>
            {
                board.Solid<Pressed>("tree", 200, 300);
                board.Square<Pressed>("a", 200, 300);
                board.Stage.Game.Finger.Tap(Left);
            },
            "a down, a up, a click"
        },
        {
            "groups can let touches through",
            board =>
            {
                board.Solid<Pressed>("tree", 200, 300);
                board.Square<Pressed>("a", 200, 300).Object.Add<CanvasGroup>().BlocksTouches = false;
                board.Stage.Game.Finger.Tap(Left);
            },
            "tree down, tree up, tree click"
        },
        {
            "what has only just come over something takes no touch that was meant for that",
            board =>
            {
                board.Solid<Pressed>("tree", 200, 300);
                var sign = board.Square<Pressed>("a", 200, 300).Object;
                sign.Add<Selectable>();
                // The first tap comes before the 0.4 seconds are over and falls through to the
                // tree, even though the mouse was already over the sign. After half a second the
                // sign takes the touch.
                sign.Add<CanvasGroup>().SecondsToNotice = 0.4f;
                board.Stage.Game.Window.Report(new PlatformEvent.MouseMoved(Left));
                board.Stage.Game.Finger.Tap(Left);
                board.Stage.Note("-");
                board.Stage.Game.Seconds(0.5f);
                board.Stage.Game.Finger.Tap(Left);
            },
            "tree down, tree up, tree click, -, a down, a up, a click"
        },
        {
            "what a click has brought to light hears nothing of the second half of a double click",
            board =>
            {
                board.Square<Pressed>("b", 200, 300);
                board.Square<Pressed>("c", 600, 300);
                // The button covers b and writes nothing itself, so the first tap only hides it.
                // The second, 0.2 seconds later and 5 pixels aside, is swallowed. A tap on c
                // counts at once, since it is elsewhere, and b answers after another half second.
                HideWhenClicked(board.Square<Button>("a", 200, 300));
                board.Stage.Game.Finger.Tap(Left);
                board.Stage.Game.Seconds(0.2f);
                board.Stage.Game.Finger.Tap(Left + new Vector2(5, 0));
                board.Stage.Note("-");
                board.Stage.Game.Finger.Tap(Right);
                board.Stage.Game.Seconds(0.5f);
                board.Stage.Game.Finger.Tap(Left);
            },
            "-, c down, c up, c click, b down, b up, b click"
        },
        {
            "but it can be dragged at once",
            board =>
            {
                board.Square<Dragged>("b", 200, 300);
                HideWhenClicked(board.Square<Button>("a", 200, 300));
                board.Stage.Game.Finger.Tap(Left);
                // Same place and just as soon after the click, but a movement of 40 pixels can't
                // be the second half of a double click, so b gets its down and the whole drag.
                board.Stage.Game.Finger.Drag(Left, Left + new Vector2(0, 40), 0.02f);
            },
            "b down, b begin, b drag, b up, b end"
        },
        {
            "on the map what has come to light is clicked at once",
            board =>
            {
                var (front, told) = (board.Solid<Pressed>("a", 200, 300), 0);
                board.Solid<Pressed>("b", 200, 300, depth: 6);
                // Called for down, up and click in turn, so told reaches 3 at the click and only
                // then hides the front one. The second tap follows without a wait and reaches b,
                // unlike on the interface.
                front.Also = _ => front.Object.SetActive(++told < 3);
                for (var i = 0; i < 2; i++) board.Stage.Game.Finger.Tap(Left);
            },
            "a down, a up, a click, b down, b up, b click"
        },
        {
            "what lies still hears each of many clicks",
            board =>
            {
                board.Square<Pressed>("a", 200, 300);
                for (var i = 0; i < 3; i++) board.Stage.Game.Finger.Tap(Left);
            },
            "a down, a up, a click, a down, a up, a click, a down, a up, a click"
        },
        {
            "an invisible group still takes touches, a hidden picture doesn't",
            board =>
            {
                board.Square<Pressed>("a", 200, 300).Object.Get<Image>()!.Enabled = false;
                // Lies over a and takes the first tap in spite of its alpha of 0. With b gone, the
                // disabled picture of a is alone there and the second tap leaves no entry after
                // the "-".
                board.Square<Pressed>("b", 200, 300).Object.Add<CanvasGroup>().Alpha = 0;
                board.Stage.Game.Finger.Tap(Left);
                board.Stage.Note("-");
                Scenes.Find("b")!.SetActive(false);
                board.Stage.Game.Finger.Tap(Left);
            },
            "b down, b up, b click, -"
        },
        {
            "a click handler that destroys its object stops no other handler",
            board =>
            {
                var first = board.Square<Pressed>("a", 200, 300);
                // The object goes at the first down. Its second component still hears that down,
                // but no up or click follows for either.
                first.Also = _ => first.Object.Destroy();
                var second = first.Object.Add<Pressed>();
                // The board only equips the component it adds itself; one added by hand needs its
                // Stage before the first event, or Note fails.
                second.Stage = board.Stage;
                board.Stage.Game.Finger.Tap(Left);
            },
            "a down, a down"
        },
        {
            "a component that is switched off leaves the touch to another one of its object",
            board =>
            {
                var off = board.Square<Pressed>("a", 200, 300);
                off.Enabled = false;
                off.Object.Add<Pressed>().Stage = board.Stage;
                board.Stage.Game.Finger.Tap(Left);
            },
            "a down, a up, a click"
        },
        {
            "a mask hides from the finger what it hides from the eye",
            board =>
            {
                // The mask covers 150 to 250 and the square 190 to 290. The tap at 270 is on the
                // square but outside the mask and gives nothing; the one at 230 is in both.
                var mask = new SceneObject("mask", board.Canvas.Transform).Add<RectMask>();
                mask.Transform.Position = new(200, 300, 0);
                board.Square<Pressed>("a", 240, 300, mask);
                board.Stage.Game.Finger.Tap(new(270, 300));
                board.Stage.Game.Finger.Tap(new(230, 300));
            },
            "a down, a up, a click"
        },
        {
            "the wheel presses nothing, wherever its two fingers are",
            board =>
            {
                board.Square<Pressed>("a", 200, 300);
                board.Solid<Pressed>("tree", 488, 300);
                foreach (var notches in (float[])[1, -1])
                {
                    // The two fingers of the wheel start 144 pixels to either side of its place:
                    // 344 gives 200 and 488, right on the square and the tree. Both directions are
                    // tried, and five frames let the fingers come and go.
                    board.Stage.Game.Window.Report(new PlatformEvent.Wheel(new(0, notches), new(344, 300)));
                    board.Stage.Game.Frames(5);
                }
            },
            ""
        },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void Tells(string what, Action<Board> act, string expected)
    {
        using var board = new Board();
        act(board);
        // Compared within Assert.True, so that a failure names the case and shows the whole story.
        Assert.True(expected == board.Stage.Story, $"{what}: {board.Stage.Story}");
        Assert.Empty(board.Stage.Game.Errors);
    }

    [Fact]
    public void Hooks_hear_of_a_touch_before_the_presses_and_of_its_end_after_the_clicks()
    {
        using var board = new Board();
        // The popup opens exactly over a, so it would be the top one if the hook's question were
        // answered only after the click.
        board.Square<Pressed>("a", 200, 300).Object.Add<Button>().Clicked.Add(() => board.Square<Pressed>("popup", 200, 300));
        var hook = new Hook(board.Stage);
        EventSystem.AddTouchHook(hook);
        board.Stage.Game.Finger.Tap(Left);

        // What the click opened doesn't count: the answer is from before it.
        Assert.Equal("held Began, a down, held Ended, a up, a click, released over a", board.Stage.Story);
    }

    [Fact]
    public void A_hook_that_fails_keeps_no_button_from_its_click()
    {
        using var board = new Board();
        board.Square<Pressed>("a", 200, 300);
        EventSystem.AddTouchHook(new BrokenHook());
        board.Stage.Game.Finger.Tap(Left);
        Assert.Equal("a down, a up, a click", board.Stage.Story);
        // An exception in a hook ends up among the game's errors instead of stopping the frame,
        // and no other kind of error may be there.
        Assert.All(board.Stage.Game.Errors, error => Assert.Contains("no map", error));
    }

    [Fact]
    public void The_wheel_turns_what_lies_there_now_and_not_what_the_last_click_has_hidden()
    {
        using var board = new Board();
        var button = board.Square<Button>("a", 200, 300);
        button.Clicked.Add(() => button.Object.SetActive(false));
        board.Stage.Game.Finger.Tap(Left);
        board.Stage.Game.Window.Report(new PlatformEvent.Wheel(new(0, 1), Left));
        board.Stage.Game.Frames(1);
        // Two touches mean that the wheel reached the map. Were the hidden button still taken to
        // lie there, the wheel would belong to the interface and the count would be 0.
        Assert.Equal(2, Input.TouchCount);
    }

    [Fact]
    public void A_press_selects_the_control_under_it_or_none()
    {
        using var board = new Board();
        var button = board.Square<Button>("button", 200, 300);
        board.Stage.Game.Finger.Press(Left);
        Assert.Same(button.Object, EventSystem.Selected);
        Assert.True(EventSystem.IsOverUi(0));
        board.Stage.Game.Finger.Release();
        board.Stage.Game.Window.Report(new PlatformEvent.Wheel(new(0, 1), Nowhere));
        board.Stage.Game.Frames(2);
        Assert.Equal((2, button.Object), (Input.TouchCount, EventSystem.Selected)); // whoever zooms in on the map writes on
        // Gives the two fingers of the wheel time to end, because a press waits until they are
        // gone.
        board.Stage.Game.Frames(2);
        board.Stage.Game.Finger.Press(Nowhere);
        Assert.Null(EventSystem.Selected);
        Assert.False(EventSystem.IsOverUi(0));
    }

    [Fact]
    public void The_mouse_is_a_hand_over_what_can_be_pressed()
    {
        using var board = new Board();
        var (button, window) = (board.Square<Button>("button", 200, 300), board.Stage.Game.Window);
        // The tuple is evaluated from left to right, so the mouse really goes to the button, away
        // and back. Afterwards it stays there: the hand has to vanish without another move.
        Assert.Equal((true, false, true), (HasHandAt(Left), HasHandAt(Nowhere), HasHandAt(Left)));
        button.Interactable = false;
        board.Stage.Game.Seconds(0.5f);
        Assert.False(window.ShowsHand);

        bool HasHandAt(Vector2 place)
        {
            window.Report(new PlatformEvent.MouseMoved(place));
            board.Stage.Game.Frames(1);
            return window.ShowsHand;
        }
    }

    [Fact]
    public void A_mouse_that_rests_is_told_to_what_lies_under_it()
    {
        using var board = new Board();
        var thing = board.Square<Rested>("thing", 200, 300);
        // Rested is no Listener, so the board hasn't given it the Stage.
        thing.Stage = board.Stage;
        var game = board.Stage.Game;
        Move(Left);
        game.Seconds(0.2f);
        // A single pixel starts the wait anew: 0.2 and 0.3 seconds don't add up to a rest.
        Move(Left + Vector2.One);
        game.Seconds(0.3f);
        Assert.Empty(board.Stage.Story);
        game.Seconds(0.3f);
        // By now the mouse has lain still for 0.6 seconds. Moving on within the thing brings
        // neither a leave nor a second rest.
        Move(Left);
        game.Seconds(1);
        Assert.Equal("rests", board.Stage.Story);
        Move(Nowhere);
        game.Seconds(1);
        Assert.Equal("rests, leaves", board.Stage.Story);
        Move(Left);
        game.Seconds(1);
        // Switched off while the mouse rests on it, the thing is still told of the leave, and just
        // once.
        thing.Object.SetActive(false);
        Move(Nowhere);
        Assert.Equal("rests, leaves, rests, leaves", board.Stage.Story);

        void Move(Vector2 place)
        {
            game.Window.Report(new PlatformEvent.MouseMoved(place));
            game.Frames(1);
        }
    }

    private static void HideWhenClicked(Button button) => button.Clicked.Add(() => button.Object.SetActive(false));

    private sealed class Rested : Component, IMouseRest
    {
        public Stage Stage { get; set; } = null!;

        public void OnMouseRest() => Stage.Note("rests");
        public void OnMouseLeave() => Stage.Note("leaves");
    }

    private sealed class BrokenHook : ITouchHook
    {
        public void TouchHeld(Touch touch) => throw new InvalidOperationException("no map");
        public void TouchReleased(Touch touch) => throw new InvalidOperationException("no map");
    }

    private sealed class Hook(Stage stage) : ITouchHook
    {
        public void TouchHeld(Touch touch) => stage.Note($"held {touch.Phase}");
        /// <summary>
        /// Asks for the top object at the time of the call; with nothing there the entry ends after
        /// "over".
        /// </summary>
        public void TouchReleased(Touch touch) => stage.Note($"released over {EventSystem.TopUiAt(touch.Position)?.Name}");
    }
}
