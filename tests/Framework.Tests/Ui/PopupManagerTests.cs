/*
 * Follows single popups through PopupManager, from Show through their first frame and their
 * closing to their end, and checks how open ones stack. Every test gets a fresh PopupStage, whose
 * popups A to E need no setup; other kinds are added as templates before they are shown. Show and
 * Hide act at once on what counts as open, but starting and fading need game time, so the tests
 * move the clock between the calls. Most of them end by checking the collected errors.
 */
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Tests.Ui;

/// <summary>How popups open and close.</summary>
public sealed class PopupManagerTests : IDisposable
{
    private readonly PopupStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void It_comes_with_its_data_stands_and_goes()
    {
        // Show returns the popup at once, but it starts only with the next frame.
        var popup = (LoudPopup)_stage.Popups.Show(new PopupData("A"))!;
        Assert.False(popup.IsStarted);
        _stage.Game.Frames(1);
        Assert.True(popup.IsStarted);
        _stage.Game.Seconds(1);
        _stage.Popups.Hide(popup);
        _stage.Game.Seconds(1);

        // The top changes as soon as a popup begins to go, so "top: none" comes before "A is
        // gone".
        Assert.Equal(["A comes in 0.25", "top: A", "A stands", "A goes in 0.15", "top: none", "A is gone"], _stage.Heard);
        Assert.Equal((false, false, 1), (popup.IsAlive(), _stage.Popups.IsAnyPopupOpen(), popup.Closings));
        Assert.Empty(_stage.Popups.DefaultContainer!.Children);
        Assert.Empty(_stage.Game.Errors);
    }

    [Fact]
    public void One_that_is_closed_in_the_call_that_opened_it_still_begins_before_it_ends()
    {
        var popup = (LoudPopup)_stage.Popups.Show(new PopupData("A"))!;
        _stage.Popups.HideActivePopups();
        // From the moment it is closing it no longer counts as open, even though it hasn't started
        // yet. That is why the next Show makes a new A instead of returning this one.
        Assert.Equal((true, false), (popup.IsClosing, _stage.Popups.IsOpen("A")));
        var next = _stage.Popups.Show(new PopupData("A"));
        _stage.Game.Seconds(1);

        Assert.Equal((1, true, false), (popup.Closings, popup.IsStartedBeforeItClosed, popup.IsAlive()));
        Assert.Same(next, _stage.Popups.GetActivePopup("A"));
        Assert.Empty(_stage.Game.Errors);
    }

    [Fact]
    public void One_that_is_gone_before_it_could_begin_is_closed_all_the_same()
    {
        var popup = (LoudPopup)_stage.Popups.Show(new PopupData("A"))!;
        _stage.Popups.Hide(popup);
        // This takes the object away in the same frame, before it could start or fade. Its closing
        // must still be counted, and the manager must not go on holding it as open.
        popup.Object.DestroyNow();
        _stage.Game.Seconds(1);
        Assert.Equal((1, false), (popup.Closings, _stage.Popups.IsAnyPopupOpen()));
        Assert.Empty(_stage.Game.Errors);
    }

    [Fact]
    public void Popups_stack_and_the_veil_lies_beneath_the_top_one()
    {
        // Lists the container's children by sibling index, lowest first, so each name stands
        // beneath those after it.
        string Order() => string.Join(' ', _stage.Popups.DefaultContainer!.Children.Select(child => child.Object.Name));
        _stage.Popups.Show(new PopupData("A"));
        _stage.Popups.Show(new PopupData("B"));
        _stage.Game.Seconds(1);
        // The BackgroundBlocker lies directly under the top popup and moves down when that one
        // goes. The InteractionBlocker is in the container only while two are open.
        Assert.Equal("A BackgroundBlocker B InteractionBlocker", Order());

        _stage.Popups.HideActivePopup();
        _stage.Game.Seconds(1);
        Assert.Equal("BackgroundBlocker A", Order());
        Assert.Equal("A", _stage.Popups.CurrentPopup!.Object.Name);
    }

    [Fact]
    public void One_whose_ribbon_would_be_covered_goes_out_of_sight_with_all_that_stands_beside_it()
    {
        Templates.Add(PopupTemplateManager.Path + "Shining", b =>
        {
            var shining = b.Popup<LoudPopup>(400, 300, "Shining");
            // The text hangs on the popup itself and not on its body, so it is one more child that
            // has to fade along with the window.
            b.Text(shining, TextStyle.Hint, "Beside", 300, 40).Named("Beside");
            return shining;
        });
        var popup = _stage.Popups.Show(new PopupData("Shining"))!;
        _stage.Game.Seconds(1);
        _stage.Popups.Show(new PopupData("B"));
        _stage.Game.Seconds(1);
        // B has the same size and covers it. Every direct child carries a CanvasGroup, which is
        // set to 0 now and back to 1 when B has gone.
        Assert.All(popup.Transform.Children, part => Assert.Equal(0, part.Object.Get<CanvasGroup>()!.Alpha));

        _stage.Popups.HideActivePopup();
        _stage.Game.Seconds(1);
        Assert.All(popup.Transform.Children, part => Assert.Equal(1, part.Object.Get<CanvasGroup>()!.Alpha));
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void A_page_hides_what_lies_beneath_it_wherever_it_stands(bool isPage, float alpha)
    {
        Templates.Add(PopupTemplateManager.Path + "Window", b => b.Popup<LoudPopup>(400, 300, "Window"));
        // Low is smaller than the window and stands at the lower edge, so it is being a page that
        // decides, not how much it covers.
        Templates.Add(PopupTemplateManager.Path + "Low", b =>
            (isPage ? b.Page<LoudPopup>(300, 100, "Low") : b.Popup<LoudPopup>(300, 100, "Low")).At(Align.LowerCenter));
        var window = _stage.Popups.Show(new PopupData("Window"))!;
        _stage.Popups.Show(new PopupData("Low"));
        _stage.Game.Seconds(1);
        Assert.Equal(alpha, window.Frame().Window.Object.Get<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void One_that_is_open_is_not_opened_again_and_one_that_goes_cannot_be_hidden_again()
    {
        var popup = _stage.Popups.Show(new PopupData("A"));
        // A second Show of an open popup logs an error and returns the one that is there.
        Assert.Same(popup, _stage.Popups.Show(new PopupData("A")));
        _stage.Popups.Hide(popup);
        Assert.NotSame(popup, _stage.Popups.Show(new PopupData("A")));
        // By now this one is on its way out, so hiding it again is an error, and the new A is left
        // alone.
        _stage.Popups.Hide(popup);

        Assert.Equal(["Popup already open. -> A", "Popup is not visible."], _stage.Game.Errors);
    }

    [Fact]
    public void One_that_closes_can_open_the_next_of_its_kind()
    {
        var next = new PopupData("A");
        // The callback runs when the first A closes. By then A must not count as open any more, or
        // Show would return the old popup and log an error.
        var first = _stage.Popups.Show(new PopupData("A", () => _stage.Popups.Show(next)));
        _stage.Game.Seconds(1);
        _stage.Popups.Hide(first);
        _stage.Game.Seconds(1);
        Assert.Same(next, _stage.Popups.GetActivePopup("A")?.Data);
        Assert.Empty(_stage.Game.Errors);
    }

    [Fact]
    public void One_that_asks_for_data_of_its_own_opens_with_no_other()
    {
        Templates.Add(PopupTemplateManager.Path + "Choosy", b => b.Popup<ChoosyPopup>(400, 300, "Choosy"));
        // Plain PopupData doesn't fit a popup that is typed for ChoosyPopupData: Show returns
        // null, logs one error and leaves nothing open.
        Assert.Null(_stage.Popups.Show(new PopupData("Choosy")));
        _stage.Game.Frames(2);
        Assert.Contains("PopupData", Assert.Single(_stage.Game.Errors));
        Assert.False(_stage.Popups.IsAnyPopupOpen());

        Assert.Equal(3, _stage.Popups.Show<ChoosyPopup>(new ChoosyPopupData(3))!.Data.Wishes);
    }

    [Theory]
    [InlineData("escape")]
    [InlineData("close button")]
    [InlineData("outside")]
    [InlineData("enter")]
    public void Every_way_out_closes_it_once(string way)
    {
        var popup = (LoudPopup)_stage.Popups.Show(new PopupData("A"))!;
        // Enter presses the accept button, so here it ends in the same click as the cross.
        popup.AcceptButton = popup.Frame().CloseButton;
        _stage.Game.Seconds(1);

        switch (way)
        {
            case "escape":
                // The second press meets a popup that is already closing and must not close it
                // twice.
                _stage.Framework.Get<BackButtonHelper>().OnBackButtonClick();
                _stage.Framework.Get<BackButtonHelper>().OnBackButtonClick();
                break;
            case "close button":
                _stage.Game.Finger.Tap(UiPlaces.MiddleOf(popup.Frame().CloseButton));
                break;
            case "outside":
                _stage.Game.Finger.Tap(new Vector2(20, 20));
                _stage.Game.Finger.Tap(new Vector2(20, 20)); // one tap too many is nobody's fault
                break;
            default:
                _stage.Game.Press(Key.Enter);
                break;
        }

        _stage.Game.Seconds(1);
        Assert.Equal((1, false), (popup.Closings, popup.IsAlive()));
        Assert.Empty(_stage.Game.Errors);
    }

    /// <summary>
    /// Passes the template's name to its base, so that Show finds the popup by its data alone.
    /// </summary>
    private sealed class ChoosyPopupData(int wishes) : PopupData("Choosy")
    {
        public int Wishes => wishes;
    }

    private sealed class ChoosyPopup : GamePopup<ChoosyPopupData>;
}
