/*
 * Checks where taps and the back button go while popups come, stand and leave. One that came
 * unasked ignores input for a while, and also the first click beside it, because the player may
 * have meant something else. A second click in the same place soon after the first is dropped as
 * well, so that it doesn't hit what lies behind. The waits in these tests sit on either side of
 * those limits, so a change to the timing can break them without any other fault.
 */
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Tests.Ui;

/// <summary>Which touches are for a popup, and which for what lies behind it.</summary>
public sealed class PopupTouchTests : IDisposable
{
    private readonly PopupStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_key_that_was_on_its_way_does_not_close_what_has_just_come_by_itself(bool comesUnasked)
    {
        _stage.Popups.Show(new PopupData("A") { ComesUnasked = comesUnasked });
        _stage.Game.Seconds(0.5f);
        // Half a second is too early for an unasked popup, while 0.9 is late enough. One that was
        // asked for closes on this first press.
        _stage.Framework.Get<BackButtonHelper>().OnBackButtonClick();
        _stage.Game.Seconds(0.4f);
        Assert.Equal(comesUnasked, _stage.Popups.IsOpen("A"));
        _stage.Framework.Get<BackButtonHelper>().OnBackButtonClick();
        Assert.False(_stage.Popups.IsOpen("A"));
    }

    /// <summary>A window's pictures may take long to load, and nobody has seen it before.</summary>
    [Fact]
    public void A_key_that_was_pressed_while_the_game_hung_does_not_close_what_came_meanwhile()
    {
        _stage.Popups.Show(new PopupData("A") { ComesUnasked = true });
        // The clock jumps three seconds at once, far more than the wait that protects a new popup.
        // Such a jump must not use up that wait, so a press one frame later is still ignored.
        _stage.Game.Clock.Skip(3);
        _stage.Game.Frames(1);
        _stage.Framework.Get<BackButtonHelper>().OnBackButtonClick();
        _stage.Game.Seconds(0.5f);
        Assert.True(_stage.Popups.IsOpen("A"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_first_click_beside_one_that_came_by_itself_was_meant_for_something_else(bool comesUnasked)
    {
        _stage.Popups.Show(new PopupData("A") { ComesUnasked = comesUnasked });
        _stage.Game.Seconds(3);
        // Three seconds are well past the wait for keys, so it isn't time that matters here: an
        // unasked popup lets one click beside it go by and closes on the next.
        _stage.Game.Finger.Tap(new Vector2(20, 20));
        Assert.Equal(comesUnasked, _stage.Popups.IsOpen("A"));
        _stage.Game.Seconds(1.2f);
        _stage.Game.Finger.Tap(new Vector2(20, 20));
        Assert.False(_stage.Popups.IsOpen("A"));
    }

    [Fact]
    public void A_surprise_that_is_destroyed_before_anybody_has_noticed_it_gives_the_touches_back()
    {
        var below = _stage.Popups.Show(new PopupData("A"))!;
        _stage.Game.Seconds(1);
        var surprise = _stage.Popups.Show(new PopupData("B") { ComesUnasked = true })!;
        _stage.Game.Seconds(0.4f);
        // At 0.4 seconds B is still keeping touches off. As it goes without being hidden, its end
        // must lift that block, or the cross of A would stay dead.
        surprise.Object.Destroy();
        _stage.Game.Seconds(1);
        _stage.Game.Finger.Tap(UiPlaces.MiddleOf(below.Frame().CloseButton));
        _stage.Game.Seconds(1);
        Assert.False(_stage.Popups.IsAnyPopupOpen());
    }

    [Theory]
    [InlineData(300)]
    [InlineData(0)] // as high as what it shows
    public void While_it_comes_touches_reach_nothing(float height)
    {
        Templates.Add(PopupTemplateManager.Path + "Fitted", b =>
        {
            // With a height of 0 the window takes its size from the text, and the block has to
            // hold for it just as for a fixed height.
            var fitted = b.Popup<LoudPopup>(400, height, "Fitted");
            b.Text(fitted.Body, TextStyle.Hint, "Much to tell", 300, 200);
            return fitted;
        });
        var popup = (LoudPopup)_stage.Popups.Show(new PopupData("Fitted"))!;
        _stage.Game.Frames(3);
        _stage.Game.Finger.Tap(UiPlaces.MiddleOf(popup.Frame().CloseButton));
        Assert.False(popup.IsClosing);
    }

    [Fact]
    public void One_that_came_by_itself_takes_no_touch_before_it_is_noticed_though_another_leaves_meanwhile()
    {
        var first = _stage.Popups.Show(new PopupData("A"));
        _stage.Game.Seconds(1);
        _stage.Popups.Hide(first);
        var next = (LoudPopup)_stage.Popups.Show(new PopupData("B") { ComesUnasked = true })!;
        _stage.Game.Seconds(0.4f);
        // A needs 0.15 seconds to leave, so it has ended by now. That end must not open B to
        // touches before its own wait is over.
        Assert.False(first.IsAlive());
        _stage.Game.Finger.Tap(UiPlaces.MiddleOf(next.Frame().CloseButton));
        Assert.False(next.IsClosing);

        _stage.Game.Seconds(1);
        _stage.Game.Finger.Tap(UiPlaces.MiddleOf(next.Frame().CloseButton));
        Assert.True(next.IsClosing);
    }

    [Fact]
    public void While_one_comes_over_another_the_lower_one_does_not_open_it_to_touches()
    {
        _stage.Popups.Show(new PopupData("A"));
        // A takes 0.25 seconds to come, so it arrives while B is already over it. At the tap B has
        // been there for 0.3 seconds, and the arrival of A must not have lifted B's block.
        _stage.Game.Seconds(0.15f);
        var upper = (LoudPopup)_stage.Popups.Show(new PopupData("B") { ComesUnasked = true })!;
        _stage.Game.Seconds(0.3f);
        _stage.Game.Finger.Tap(UiPlaces.MiddleOf(upper.Frame().CloseButton));
        Assert.False(upper.IsClosing);

        _stage.Game.Seconds(1);
        _stage.Game.Finger.Tap(UiPlaces.MiddleOf(upper.Frame().CloseButton));
        Assert.True(upper.IsClosing);
    }

    [Theory]
    [InlineData(0)] // or the mouse
    [InlineData(1)]
    public void Whoever_waits_for_a_press_elsewhere_hears_of_each_finger(int id)
    {
        var popup = (LoudPopup)_stage.Popups.Show(new PopupData("A"))!;
        _stage.Game.Seconds(1);
        var (finger, cross, count) = (new Finger(_stage.Game, id), popup.Frame().CloseButton, 0);
        // The cross no longer closes the popup, so the tap on it tests only that a press on the
        // button itself doesn't count as outside.
        cross.Clicked.Replace(() => { });
        cross.Object.Add<OutsideClickButton>().onClick.Add(() => count++);
        finger.Tap(UiPlaces.MiddleOf(cross));
        Assert.Equal(0, count);
        finger.Tap(new Vector2(20, 20));
        Assert.Equal(1, count);
    }

    /// <summary>Such as the arrow to the last page. Behind it lies what closes the window.</summary>
    [Theory]
    [InlineData(4, 0.3f, false)] // no hand is quite still
    [InlineData(100, 0.3f, true)]
    [InlineData(0, 0.7f, true)]
    public void A_second_click_on_what_has_gone_leaves_its_window_open(float way, float seconds, bool closes)
    {
        var popup = (LoudPopup)_stage.Popups.Show(new PopupData("A"))!;
        _stage.Game.Seconds(1);
        var (arrow, place) = (popup.Frame().CloseButton, new Vector2(200, 300));
        arrow.Transform.Position = new(place, 0);
        // The button takes itself away when clicked, so the second tap would fall through to the
        // veil and close the window.
        arrow.Clicked.Replace(() => arrow.Object.SetActive(false));
        _stage.Game.Finger.Tap(place);
        _stage.Game.Seconds(seconds);
        // The second tap is dropped only if it is both near and soon: 4 away after 0.3 seconds is,
        // but 100 away or 0.7 seconds later it counts.
        _stage.Game.Finger.Tap(place + new Vector2(way, 0));
        Assert.Equal((false, closes), (arrow.Object.ActiveSelf, popup.IsClosing));
    }

    /// <summary>But whoever clicks twice on what closes a window doesn't mean what lies there behind it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_click_while_one_fades_out_still_reaches_what_lies_behind(bool isElsewhere)
    {
        Templates.Add(PopupTemplateManager.Path + "Large", b => b.Popup<LoudPopup>(1400, 900, "Large"));
        var large = (LoudPopup)_stage.Popups.Show(new PopupData("Large"))!;
        _stage.Game.Seconds(1);
        var small = (LoudPopup)_stage.Popups.Show(new PopupData("B"))!;
        _stage.Game.Seconds(1);
        var (cross, behind) = (UiPlaces.MiddleOf(small.Frame().CloseButton), UiPlaces.MiddleOf(large.Frame().CloseButton));
        _stage.Game.Finger.Tap(cross);
        Assert.Equal((true, false), (small.IsClosing, large.IsClosing));
        // Puts the large window's cross exactly behind the small one's, where a double click would
        // hit it.
        if (!isElsewhere) large.Frame().CloseButton.Transform.Position = new(cross, 0);
        _stage.Game.Finger.Tap(isElsewhere ? behind : cross);
        // Neither tap acts at once. The one elsewhere is held until the small popup has gone and
        // then closes the large one; the one in the same place is dropped.
        Assert.False(large.IsClosing);
        _stage.Game.Seconds(0.5f);
        Assert.Equal(isElsewhere, large.Closings == 1);
        Assert.Empty(_stage.Game.Errors);
    }

    [Theory]
    [InlineData("cross", false)]
    [InlineData("veil", false)]
    [InlineData("key", true)]
    [InlineData("elsewhere", true)]
    public void A_second_click_on_what_closed_it_reaches_nothing_behind_it_when_it_is_gone(string way, bool counts)
    {
        Templates.Add(PopupTemplateManager.Path + "Large", b => b.Popup<LoudPopup>(1400, 900, "Large"));
        var large = (LoudPopup)_stage.Popups.Show(new PopupData("Large"))!;
        _stage.Game.Seconds(1);
        var small = (LoudPopup)_stage.Popups.Show(new PopupData("B"))!;
        _stage.Game.Seconds(1);
        // A quarter of the way across the screen is beside the small window, so the tap falls on
        // the veil and closes it from there.
        var place = way == "veil" ? Screen.Size * new Vector2(0.25f, 0.5f) : UiPlaces.MiddleOf(small.Frame().CloseButton);
        // Moves the large window's cross to where the closing tap falls, or with the key to where
        // none fell. Only "elsewhere" leaves it in its own place.
        if (way != "elsewhere") large.Frame().CloseButton.Transform.Position = new(place, 0);
        if (way == "key") _stage.Framework.Get<BackButtonHelper>().OnBackButtonClick();
        else _stage.Game.Finger.Tap(place);
        // Longer than the 0.15 seconds it takes to leave, so nothing is fading any more, but still
        // soon enough to be taken for a double click.
        _stage.Game.Seconds(0.3f);
        Assert.False(small.IsAlive());

        _stage.Game.Finger.Tap(UiPlaces.MiddleOf(large.Frame().CloseButton));
        // It counts after the key, as no click came before it, and elsewhere, as the place is
        // another one.
        Assert.Equal(counts, large.IsClosing);
        _stage.Game.Seconds(1);
        // A second later the same place works again, so every case ends with the large window
        // closed exactly once.
        if (!counts) _stage.Game.Finger.Tap(place);
        Assert.Equal(1, large.Closings);
        _stage.Game.Seconds(1.2f);
        Assert.Empty(_stage.Popups.DefaultContainer!.Children);
        Assert.Empty(_stage.Game.Errors);
    }
}
