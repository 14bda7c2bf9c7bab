/*
 * Drives single widgets in a running game and checks what a player would see and what the
 * callbacks report. xUnit makes a new instance for each case, so each one has a framework of its
 * own, which Dispose ends. A test puts its parts on the main canvas, mostly through Place, lets a
 * few frames pass, then moves the finger, the clock or the window through Game and reads the state
 * of the widget.
 */
using BrindleCove.Framework.Ui.Animations;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.SafeArea;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Framework.Ui.Widgets;

namespace BrindleCove.Framework.Tests.Ui;

public sealed class WidgetTests : IDisposable
{
    private readonly StartedFramework _framework = new StartedFramework().UntilReady();
    /// <summary>
    /// Has to stay below _framework: field initializers run in the order of the text, and the
    /// canvas is looked up in a scene that the started framework provides.
    /// </summary>
    private readonly Transform _canvas = Scenes.Find("MainCanvas")!.Transform;

    private TestLoop Game => _framework.Game;

    public void Dispose() => _framework.EndWithoutErrors();

    /// <summary>
    /// A hold of 0.55 seconds gives five repeats, and the release adds a sixth unless only taps
    /// call on release. A hold of 0.02 seconds ends before the first repeat, so just the release
    /// can call.
    /// </summary>
    [Theory]
    [InlineData(0.02f, true, false, 1)]
    [InlineData(0.02f, false, false, 0)]
    [InlineData(0.02f, true, true, 1)]
    [InlineData(0.55f, true, false, 6)]
    [InlineData(0.55f, true, true, 5)]
    public void A_held_button_repeats_its_call(float seconds, bool callsOnRelease, bool onlyForTaps, int calls)
    {
        var button = Place<Image>(200, 200).Object.Add<ButtonHoldHandler>();
        var heard = 0;
        (button.CallbackOnRelease, button.OnlyTapsCallOnRelease) = (callsOnRelease, onlyForTaps);
        button.SetCallback(() => heard++);
        Game.Frames(2);
        Game.Finger.Hold(UiPlaces.MiddleOf(button), seconds);
        // Repeats that went on after the release would show up in this further second.
        Game.Seconds(1);
        Assert.Equal(calls, heard);
    }

    [Fact]
    public void A_press_that_was_forgotten_calls_nobody_when_it_ends()
    {
        var button = Place<Image>(200, 200).Object.Add<ButtonHoldHandler>();
        var heard = 0;
        button.SetCallback(() =>
        {
            // The reset comes from within the callback, at the first repeat. It has to drop the
            // running press, so that neither further repeats nor the release add to this one call.
            heard++;
            button.ResetButton();
        });
        Game.Frames(2);
        Game.Finger.Hold(UiPlaces.MiddleOf(button), 0.55f);
        Assert.Equal(1, heard);

        Game.Finger.Press(UiPlaces.MiddleOf(button));
        // Takes the place of a release: the press ends with the window's focus, and that must not
        // count as a tap.
        Game.Window.Report(new PlatformEvent.Focused(false)); // nobody has let go
        Game.Frames(2);
        Assert.Equal(1, heard);
    }

    [Fact]
    public void What_is_dragged_off_follows_the_finger_until_its_receiver_clears_it()
    {
        var said = "";
        // Filled by OnCancelCollect, so it can be called only after a drag has ended.
        Action clear = null!;
        var source = Place<Image>(200, 200).Object.Add<DraggableItemComponent>();
        (source.CanvasRT, source.DraggableItemRoot) = ((RectTransform)_canvas, _canvas);
        source.DraggedItemTemplate = new Template<Image>("Copy", b => b.New<Image>("Copy").Sized(50, 50));
        // The text is also the switch: CanDrag holds only while nothing has been said. The second
        // drag below is therefore refused, and adds neither words nor a copy.
        source.Init(new()
        {
            CanDrag = () => said.Length == 0,
            OnBeginDrag = () => said += "begin ",
            OnCancelCollect = (_, clearIt) => (said, clear) = (said + "let go", clearIt),
        });
        Game.Frames(2);

        var (from, to) = (UiPlaces.MiddleOf(source), new Vector2(300, 500));
        Game.Finger.Drag(from, to);
        Game.Frames(2);
        var copy = Scenes.Find("Copy")!;
        Assert.Equal("begin let go", said);
        // The drag is over, yet the copy stays where the finger let go. It is up to the receiver
        // to remove it by calling the action it was handed.
        Assert.True(Vector2.Distance(to, UiPlaces.MiddleOf(copy.Transform)) < 1);
        Assert.False(source.IsDragging);

        clear();
        Game.Finger.Drag(from, to);
        Game.Frames(2);
        Assert.Null(Scenes.Find("Copy"));
        Assert.Equal("begin let go", said);
    }

    [Fact]
    public void What_flies_home_takes_nothing_along_that_is_dragged_off_meanwhile()
    {
        var said = "";
        var (copies, clears) = (new List<SceneObject>(), new List<Action>());
        var source = Place<Image>(200, 200).Object.Add<DraggableItemComponent>();
        (source.CanvasRT, source.DraggableItemRoot) = ((RectTransform)_canvas, _canvas);
        source.DraggedItemTemplate = new Template<Image>("Copy", b => b.New<Image>("Copy").Sized(50, 50));
        // CanDrag is left out, which allows every drag here. The clear actions are only stored, so
        // that the first can be called late, in the middle of the second drag.
        source.Init(new()
        {
            OnBeginDrag = () => said += "begin ",
            OnDraggableItemInstantiated = copies.Add,
            OnCancelCollect = (copy, clear) =>
            {
                clears.Add(clear);
                copy!.Transform.MoveTo(default, 0.3f).OnComplete(() => said += "home ");
            },
        });
        Game.Frames(2);
        Game.Finger.Drag(UiPlaces.MiddleOf(source), new(300, 500));
        Game.Finger.Press(UiPlaces.MiddleOf(source));
        Game.Finger.SlideTo(new(300, 500), 0.1f);
        // The order matters: the flight of the first copy has been reported as finished before the
        // second drag begins.
        Assert.Equal("begin home begin ", said);
        // Each action belongs to the copy of its own drag. This one removes the first copy and
        // must leave alone the second, which is still under the finger.
        clears[0]();
        Game.Frames(2);
        Assert.Equal([false, true], copies.Select(copy => copy.IsAlive()));

        Game.Finger.Release();
        Game.Frames(2);
        // The second action is in the list only once the release has ended the second drag; before
        // that the index would be out of range.
        clears[1]();
        Game.Frames(2);
        Assert.Null(Scenes.Find("Copy"));
    }

    [Fact]
    public void What_is_switched_off_on_its_way_is_let_go_and_can_be_dragged_again()
    {
        var source = Place<Image>(200, 200).Object.Add<DraggableItemComponent>();
        (source.CanvasRT, source.DraggableItemRoot) = ((RectTransform)_canvas, _canvas);
        source.DraggedItemTemplate = new Template<Image>("Copy", b => b.New<Image>("Copy").Sized(50, 50));
        Game.Frames(2);
        // The order of the two passes counts. The first switches the source off halfway, which
        // ends the drag and removes the copy. The second shows that the source can be dragged
        // again, and that enabling it in the middle of a drag does not break that drag off.
        foreach (var isSwitchedOff in new[] { true, false })
        {
            Game.Finger.Press(UiPlaces.MiddleOf(source));
            Game.Finger.SlideTo(new(300, 400), 0.2f);
            source.SetDragEnabled(!isSwitchedOff);
            // The finger moves on after the switch, so that a drag which goes on, or starts anew,
            // would be noticed.
            Game.Finger.SlideTo(new(300, 500), 0.2f);
            Game.Frames(2);
            Assert.Equal(!isSwitchedOff, source.IsDragging);
            Assert.Equal(!isSwitchedOff, Scenes.Find("Copy") != null);
            Game.Finger.Release();
            Game.Frames(2);
            Assert.False(source.IsDragging);
            source.SetDragEnabled(true);
        }
    }

    [Fact]
    public void What_is_under_way_when_the_window_is_lost_counts_as_put_back()
    {
        var (image, isBack) = (Place<Image>(200, 200), false);
        var source = image.Object.Add<DraggableItemComponent>();
        (source.CanvasRT, source.DraggableItemRoot) = ((RectTransform)_canvas, _canvas);
        // Asked inside the callback, because LastPosition has to lie in the image again by the
        // time the receiver hears of the end, although the finger had gone on to (300, 500). No
        // template is set, so this drag has no copy.
        source.Init(new() { OnCancelCollect = (_, _) => isBack = source.IsPointInRT(source.LastPosition, image.RectTransform) });
        Game.Frames(2);
        Game.Finger.Press(UiPlaces.MiddleOf(source));
        Game.Finger.SlideTo(new(300, 500), 0.2f);
        Game.Window.Report(new PlatformEvent.Focused(false));
        Game.Frames(2);
        Assert.True(isBack);
    }

    [Fact]
    public void A_touch_outside_closes_a_bubble()
    {
        var bubble = Place<CanvasGroup>(400, 300).Object.Add<BubbleInfoComponent>();
        var background = new SceneObject("Background", bubble.Transform).Add<Image>().Sized(400, 300);
        bubble.CanvasGroup = bubble.Object.Get<CanvasGroup>()!;
        bubble.BubbleBackgroundRect = background.RectTransform;
        (bubble.NameText, bubble.InfoText, bubble.SubInfoText) = (Line(background), Line(background), Line(background));
        // Serves as the place of the bubble and of the first tap, so that this tap lands on the
        // background and must leave the bubble open.
        var middle = _canvas.Position;
        bubble.Show(middle, new BubbleTexts("Maren", "Knows the tides", ""));
        Game.Seconds(0.3f);
        Assert.Equal((true, false), (bubble.InfoText.Object.ActiveSelf, bubble.SubInfoText.Object.ActiveSelf));

        Game.Finger.Tap(new(middle.X, middle.Y));
        // The waits have to outlast the scaling of the background, since the checks compare with
        // exactly 1 or 0.
        Game.Seconds(0.3f);
        Assert.Equal(1, background.Transform.LocalScale.X);
        Game.Finger.Tap(new(5, 5));
        Game.Seconds(0.3f);
        Assert.Equal(0, background.Transform.LocalScale.X);
        // Hiding a bubble that is closed already must change nothing, and must not keep the next
        // Show from opening it.
        bubble.Hide();
        Assert.Equal(0, background.Transform.LocalScale.X);

        bubble.Show(middle, new BubbleTexts("Maren", "Is back", ""));
        Game.Seconds(0.3f);
        Assert.Equal(1, background.Transform.LocalScale.X);
    }

    [Fact]
    public void A_new_tooltip_takes_the_place_of_the_last()
    {
        var tooltip = NewTooltip();
        tooltip.AnimateShow("first", 1);
        Game.Seconds(1.3f);
        // Comes 1.3 seconds after the first. As the checks below tell, a tooltip of one second is
        // in full view after 1.2 seconds and gone by 1.6, so the second has to start again from 0,
        // and nothing left over from the first may end it early.
        tooltip.AnimateShow("second", 1);
        Assert.Equal((0f, "second "), (tooltip.CanvasGroup.Alpha, tooltip.Text.Text));
        Game.Seconds(1.2f);
        Assert.Equal((1f, true), (tooltip.CanvasGroup.Alpha, tooltip.IsShowing));
        Game.Seconds(0.4f);
        Assert.Equal((0f, false), (tooltip.CanvasGroup.Alpha, tooltip.IsShowing));
    }

    [Theory]
    [InlineData("short", 1, 3)]
    [InlineData("a goodbye that goes on and on, for whoever says it has a long way before them and a lot to tell", 6, 9)]
    public void A_tooltip_stays_until_a_slow_reader_has_got_to_its_end(string text, float stillThere, float gone)
    {
        var (tooltip, thing) = (NewTooltip(), Place<RectTransform>(200, 200));
        // None of the three ways is given a duration, so it has to come from the text: the short
        // one is gone after 3 seconds, while the long one still stands after 6. They share one
        // tooltip, and each starts when the one before has ended.
        Action[] ways = [() => tooltip.AnimateShow(text), () => tooltip.AnimateShow(text, []), () => tooltip.ShowAt(thing, text)];
        foreach (var show in ways)
        {
            show();
            Game.Seconds(stillThere);
            Assert.Equal(1, tooltip.CanvasGroup.Alpha);
            Game.Seconds(gone - stillThere);
            Assert.False(tooltip.IsShowing);
        }
    }

    /// <summary>A price grows out of nothing, and the map moves below it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tooltip_keeps_off_the_thing_that_it_speaks_of(bool isBelow)
    {
        var (tooltip, thing) = (NewTooltip(), Place<RectTransform>(200, 200));
        // Without any size there are no edges to keep clear of. A place worked out once in ShowAt
        // would be wrong as soon as the thing has grown and moved, so the tooltip has to follow it
        // in the frames after.
        thing.LocalScale = Vector3.Zero;
        tooltip.ShowAt(thing, "It is about this", isBelow: isBelow);
        thing.LocalScale = Vector3.One;
        thing.Position += new Vector3(50, 20, 0);
        Game.Frames(2);
        var (said, about) = (UIUtils.GetWorldRect(tooltip.Rect()), UIUtils.GetWorldRect(thing));
        // Y grows upwards: below the thing, the tooltip's upper edge meets the thing's lower one,
        // and above it the other way round. The last argument is the tolerance.
        Assert.Equal(isBelow ? about.Y : about.YMax, isBelow ? said.YMax : said.Y, 1f);
        Assert.Equal(about.Center.X, said.Center.X, 1f);
    }

    /// <summary>
    /// The space after each word counts too: "aa bb " has 6 characters, so it breaks at a limit of
    /// 5 although the bare words would fit. A word longer than the limit stays whole and gets a
    /// break before it, even at the very start.
    /// </summary>
    [Theory]
    [InlineData("aa bb cc", 5, "aa \nbb \ncc ")]
    [InlineData("endless b", 5, "\nendless \nb ")]
    [InlineData("a b", 60, "a b ")]
    [InlineData("aa\nbb cc", 8, "aa \nbb cc ")] // a line of its own has room of its own
    public void Long_remarks_are_broken_between_words(string text, int limit, string lines) =>
        Assert.Equal(lines, FormatText.AdjustToMaxLineLength(text, limit));

    /// <summary>
    /// The long sentence has 38 characters, one more than its limit. Filling the first line as far
    /// as it goes would leave "others." alone, so the break moves forward and gives lines of 21 and
    /// 18 characters, spaces at the end included.
    /// </summary>
    [Theory]
    [InlineData("as if it was waiting for three others.", 37, "as if it was waiting \nfor three others. ")]
    [InlineData("a b", 60, "a b ")]
    [InlineData("endless b\nc", 5, "\nendless \nb \nc ")]
    public void No_last_word_of_a_remark_stands_alone(string text, int limit, string lines) =>
        Assert.Equal(lines, FormatText.BreakEvenly(text, limit));

    [Theory]
    [InlineData(0, 1f)]
    [InlineData(5, 0.5f)]
    [InlineData(10, 0f)]
    public void A_list_scrolls_until_an_item_stands_in_the_middle(int index, float position)
    {
        var view = Place<ScrollView>(200, 300);
        view.Viewport = new SceneObject("Viewport", view.Transform).Add<RectTransform>().Filling();
        // With 1100 of content in a viewport of 300 there are 800 to scroll. Item 5 has its middle
        // at 550, so the view starts at 550 - 150 = 400, which is half the way. Items 0 and 10
        // cannot reach the middle, and the position stops at 1, the top, or 0, the bottom.
        view.Content = new SceneObject("Content", view.Viewport).Add<RectTransform>().Sized(200, 1100);
        (view.Horizontal, view.Vertical) = (false, true);
        var items = Enumerable.Range(0, 11).Select(i =>
            new SceneObject("Item", view.Content).Add<RectTransform>().Sized(200, 100).At(Align.UpperCenter, 0, -100 * i)).ToArray();
        Game.Frames(2);
        view.Object.Add<ScrollRectEnsureVisible>().CenterOnItem(items[index], 0.2f);
        Game.Seconds(0.5f);
        Assert.Equal(position, view.NormalizedPosition.Y, 0.001f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_decoration_moves_as_far_as_its_list(bool isHorizontal)
    {
        var view = Place<ScrollView>(300, 300);
        view.Viewport = new SceneObject("Viewport", view.Transform).Add<RectTransform>().Filling();
        view.Content = new SceneObject("Content", view.Viewport).Add<RectTransform>().Sized(1100, 1100);
        (view.Horizontal, view.Vertical) = (isHorizontal, !isHorizontal);
        Game.Frames(2);
        // Going from (0, 1) to (1, 0) leads from the beginning to the end on either axis, so one
        // pair of values serves both cases. The list moves only along the enabled axis, by 1100 -
        // 300 = 800.
        view.NormalizedPosition = new(0, 1);
        var decoration = new SceneObject("Divider").Add<ScrollListener>();
        decoration.RegisterForScroller(view, () => new(Scale: 8, ItemCount: 11, Spacing: 10, ItemSize: 90, Margin: 45));
        var begin = view.Content.AnchoredPosition;
        view.NormalizedPosition = new(1, 0);
        var (way, place) = (view.Content.AnchoredPosition - begin, decoration.Transform.LocalPosition);
        Assert.Equal(800, way.Length(), 0.01f);
        // A position is compared with a distance here, which holds only if the decoration stands
        // at zero while the list is at its beginning.
        Assert.Equal(0, Vector2.Distance(way, new(place.X, place.Y)), 0.01f);
    }

    [Fact]
    public void Arrows_go_when_the_row_has_room_also_after_it_has_grown()
    {
        ScrollArrows arrows = null!;
        new Template<RectTransform>("Shelf", b =>
        {
            var shelf = b.New<RectTransform>("Shelf").Sized(600, 100);
            arrows = b.ScrollArrows(b.ScrollList(shelf, 500, 100, spacing: 0, horizontal: true));
            return shelf;
        }).Create(_canvas);
        // The things add up over the calls to 200, 400 and 600. The view is as wide as its content
        // until it reaches the 500 of the list, and only then is the arrow needed.
        Assert.Equal((200, false), Put(2));
        Assert.Equal((400, false), Put(2));
        Assert.Equal((500, true), Put(2));

        (float Width, bool HasArrows) Put(int things)
        {
            for (var i = 0; i < things; i++) new SceneObject("Thing", arrows.View.Content).Add<RectTransform>().Sized(100, 100);
            // No frame passes between adding the things and reading the width, so Refresh has to
            // measure the new row itself.
            arrows.Refresh();
            return (arrows.View.RectTransform.Rect.Width, arrows.NextButton.Object.ActiveSelf);
        }
    }

    [Fact]
    public void An_animation_that_takes_the_place_of_another_is_reported_at_its_own_end()
    {
        var player = Place<StatePlayer>(100, 100);
        foreach (var name in (string[])["In", "Out"])
            player.Graph.Add(name, Clip.Build(name, 0.5f, clip => clip.Animate("", Property.Scale, new(0, 0), new(0.5f, 1))));
        var control = player.Object.Add<AnimationControl>();
        control.animator = player;
        var ends = 0;
        void End() => ends++;

        control.Play("In", End);
        Game.Seconds(0.2f);
        control.Play("Out", End);
        Game.Seconds(0.2f);
        // After 0.4 seconds neither clip has run its 0.5. This one call is for "In", reported
        // because "Out" took its place. The call for "Out" is due at 0.7 seconds, and the last
        // check, at 0.9, would also notice a third.
        Assert.Equal(1, ends);
        Game.Seconds(0.5f);
        Assert.Equal(2, ends);
    }

    [Fact]
    public void A_picture_shown_at_once_stays_although_the_last_one_was_fading_out()
    {
        var still = new Template<GameBackgroundUI>("Still", b =>
        {
            var made = b.New<GameBackgroundUI>("Still");
            made.RawImage = made.Object.Add<Image>();
            return made;
        }).Create(_canvas);
        var picture = new Texture2D(4, 4);
        still.ShowImmediate(picture);
        // Not awaited, so that the next call comes in the middle of the fade, 0.2 seconds into its
        // 0.5.
        _ = still.HideWithAnim(picture, 0.5f);
        Game.Seconds(0.2f);
        still.ShowImmediate(picture);
        // Goes well past the end of the fade, which would have lowered the alpha or switched the
        // object off if it were still running.
        Game.Seconds(1);
        Assert.Equal((true, 1), (still.Object.ActiveSelf, still.GetCurrentAlpha()));
    }

    [Fact]
    public void A_bar_shows_the_same_share_in_a_window_of_another_size()
    {
        var bar = Place<RectMask>(200, 40);
        bar.Object.Add<MaskSlider>().SetSlideValue(0.75f);
        Game.Frames(2);
        // A share of 0.75 hides the last quarter of a width of 200, which is 50. The bar keeps its
        // width when the window changes, so the padding must stay too.
        Assert.Equal(50, bar.Padding.Right, 0.01f);
        Game.Window.Resize(new(640, 360));
        Game.Frames(2);
        Assert.Equal(50, bar.Padding.Right, 0.01f);
    }

    [Fact]
    public void What_keeps_to_the_open_part_of_the_screen_fills_a_window_of_any_size()
    {
        var root = Place<RectTransform>(100, 100);
        root.Object.Add<SafeAreaEnforcer>();
        Game.Frames(2);
        // The root was made 100 by 100, so it can match only if the enforcer has stretched it. The
        // canvas is measured again after the resize, as its own size may change with the window.
        Assert.Equal(((RectTransform)_canvas).Rect.Size, root.Rect.Size);
        Game.Window.Resize(new(640, 480));
        Game.Frames(2);
        Assert.Equal(((RectTransform)_canvas).Rect.Size, root.Rect.Size);
    }

    /// <summary>As an island that pops up on the chart.</summary>
    [Fact]
    public void What_grows_under_the_finger_gets_its_full_size()
    {
        var button = Place<Image>(200, 200).Object.Add<Button>();
        button.Object.Add<PressScale>();
        button.Transform.LocalScale = new(0.5f);
        Game.Frames(2);
        button.Transform.ScaleTo(1, 0.2f);
        // The press falls into the growth from 0.5 to 1. PressScale must not take the scale of
        // that moment for the size to return to, or the button would stay too small.
        Game.Finger.Hold(UiPlaces.MiddleOf(button), 0.5f);
        Game.Seconds(0.5f);
        Assert.Equal(Vector3.One, button.Transform.LocalScale);

        Game.Finger.Press(UiPlaces.MiddleOf(button));
        Assert.True(button.Transform.LocalScale.X < 1);
        Game.Finger.Release();
        Assert.Equal(Vector3.One, button.Transform.LocalScale);
    }

    /// <summary>
    /// The canvas group and the label are set while the template builds, so they are in place when
    /// Create returns. A frame passes before the test gets the tooltip.
    /// </summary>
    private TooltipComponent NewTooltip()
    {
        var tooltip = new Template<TooltipComponent>("Tooltip", b =>
        {
            var made = b.New<TooltipComponent>("Tooltip").Sized(400, 100);
            (made.CanvasGroup, made.Text) = (made.Object.Add<CanvasGroup>(), b.New<Label>("Text", made.Transform));
            return made;
        }).Create(_canvas);
        Game.Frames(1);
        return tooltip;
    }

    /// <summary>
    /// Puts a new object with this component in the middle of the canvas. Whatever is placed by two
    /// calls lies on top of each other.
    /// </summary>
    private T Place<T>(float width, float height) where T : Component
    {
        var part = new SceneObject(typeof(T).Name, _canvas).Add<T>();
        part.Rect().Sized(width, height).At(Align.MiddleCenter);
        return part;
    }

    private static Label Line(Component parent) => new SceneObject("Line", parent.Transform).Add<Label>();
}
