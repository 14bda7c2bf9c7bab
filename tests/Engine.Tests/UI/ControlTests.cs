/*
 * Plays with buttons, toggles, sliders and dropdowns through a simulated finger and keys.
 * Listeners write what they hear into the story of the board's stage, and a test compares the
 * whole story at the end, so a missing, doubled or misplaced call fails it. What makes no call,
 * such as an open list or the place of a handle, is read from the control itself.
 */
using BrindleCove.Tests.Engine.Pointers;

namespace BrindleCove.Tests.Engine.UI;

public sealed class ControlTests
{
    private static readonly Vector2 Place = new(200, 300);

    [Fact]
    public void A_locked_button_hears_no_click_but_its_listeners_can_be_called()
    {
        using var board = new Board();
        var button = board.Square<Button>("a", 200, 300);
        var group = board.Canvas.Object.Add<CanvasGroup>();
        button.Clicked.Add(() => board.Stage.Note($"click while {button.CanInteract}"));

        board.Stage.Game.Finger.Tap(Place);
        // Adds nothing to the story, since the button hasn't been selected yet.
        board.Stage.Game.Press(Key.Enter); // a click alone doesn't give it the key
        // The group locks the button from outside. The tap and the key that follow stay silent,
        // and only the direct call of the listeners is noted, with False.
        group.Interactable = false;
        board.Stage.Game.Finger.Tap(Place);
        EventSystem.Select(button.Object);
        board.Stage.Game.Press(Key.Enter);
        button.Clicked.Invoke();
        group.Interactable = true;
        board.Stage.Game.Frames(3); // chosen for the keys, it still waits for one
        board.Stage.Game.Press(Key.Enter);
        Assert.Equal("click while True, click while False, click while True", board.Stage.Story);
    }

    [Theory]
    [InlineData(true, false, "cover")]
    [InlineData(true, true, "button")] // it is drawn below all others
    [InlineData(false, false, "button")] // it isn't drawn at all
    public void A_click_meets_what_is_seen_in_front(bool isDrawn, bool isBehind, string clicked)
    {
        using var board = new Board();
        board.Square<Pressed>("button", 200, 300);
        // The cover's canvas comes after the button in the same place, so it is in front by
        // default. The order of -1 counts only when it overrides; then the cover falls behind, and
        // the button gets the click.
        var inner = new SceneObject("inner", board.Canvas.Transform).Add<Canvas>();
        board.Square<Pressed>("cover", 200, 300, inner);
        (inner.Enabled, inner.OverridesOrder, inner.Order) = (isDrawn, isBehind, -1);
        board.Stage.Game.Finger.Tap(Place);
        Assert.Equal($"{clicked} down, {clicked} up, {clicked} click", board.Stage.Story);
    }

    [Fact]
    public void Listeners_that_are_replaced_by_one_of_them_count_from_the_next_click()
    {
        using var board = new Board();
        var button = board.Square<Button>("a", 200, 300);
        button.Clicked.Add(() =>
        {
            board.Stage.Note("first");
            // The listeners are changed while they are being called. The new one must wait for the
            // next click, or the story would already hold "second" after the first tap.
            button.Clicked.RemoveAll();
            button.Clicked.Add(() => board.Stage.Note("second"));
        });
        board.Stage.Game.Finger.Tap(Place);
        board.Stage.Game.Finger.Tap(Place);
        Assert.Equal("first, second", board.Stage.Story);
    }

    [Fact]
    public void Of_exclusive_toggles_both_tell_their_change_and_one_stays_on()
    {
        using var board = new Board();
        var group = board.Canvas.Object.Add<ToggleGroup>();
        var (a, b) = (board.Square<Toggle>("a", 200, 300), board.Square<Toggle>("b", 600, 300));
        foreach (var toggle in new[] { a, b })
        {
            toggle.Group = group;
            toggle.Changed.Add(on => board.Stage.Note($"{toggle.Object.Name} {on}"));
        }

        // Sets the start without a note. Turning b on then switches a off first, which gives both
        // entries of the story.
        a.SetQuietly(true);
        b.IsOn = true;
        // A tap on the toggle that is already on may neither turn it off nor be told, as the group
        // keeps one on.
        board.Stage.Game.Finger.Tap(new(600, 300));
        Assert.Equal("a False, b True", board.Stage.Story);
        Assert.True(b.IsOn);
    }

    [Fact]
    public void A_click_turns_a_toggle_unless_it_is_locked()
    {
        using var board = new Board();
        var toggle = board.Square<Toggle>("a", 200, 300);
        toggle.Changed.Add(on => board.Stage.Note($"{on}"));
        // Three taps give two notes: the one on the locked toggle neither turns it nor is
        // remembered for later.
        board.Stage.Game.Finger.Tap(Place);
        toggle.Interactable = false;
        board.Stage.Game.Finger.Tap(Place);
        toggle.Interactable = true;
        board.Stage.Game.Finger.Tap(Place);
        Assert.Equal("True, False", board.Stage.Story);
    }

    [Fact]
    public void A_slider_follows_the_finger_and_tells_each_value_once()
    {
        using var board = new Board();
        var slider = board.Square<Slider>("a", 200, 300);
        slider.Handle = new SceneObject("handle", slider.Transform).Add<RectTransform>();
        slider.Max = 10;
        // Goes beyond the maximum and is cut to 10, which puts the handle at the end, at an anchor
        // of 1.
        slider.SetQuietly(99);
        Assert.Equal((10, 1), (slider.Value, slider.Handle.AnchorMin.X));

        slider.Changed.Add(value => board.Stage.Note($"{value}"));
        slider.Value = 4;
        Assert.Equal(0.4f, slider.Handle.AnchorMin.X);
        // The finger at 220 gives 7 of 10, as on a track from 150 to 250. A move straight down
        // changes no value and is not told, and 500 lies past the end and gives the maximum.
        board.Stage.Game.Finger.Press(new(220, 300));
        board.Stage.Game.Finger.MoveTo(new(220, 301));
        board.Stage.Game.Finger.MoveTo(new(500, 300));
        Assert.Equal("4, 7, 10", board.Stage.Story);
    }

    [Fact]
    public void A_dropdown_stays_within_its_options_and_closes_its_list_with_its_window()
    {
        using var board = new Board();
        var dropdown = AddDropdown(board, "one", "two");
        dropdown.Changed.Add(value => board.Stage.Note($"{value}"));
        // With two options the last index is 1, so 9 becomes 1 and is told. The 5 after it also
        // becomes 1, which is no change, and stays silent.
        dropdown.Value = 9;
        Assert.Equal("1", board.Stage.Story);
        dropdown.Value = 5;
        Assert.Equal("1", board.Stage.Story);

        board.Stage.Game.Finger.Tap(Place);
        board.Stage.Game.Finger.Tap(Place + new Vector2(0, 100)); // on the edge of the list
        Assert.True(dropdown.IsOpen);
        // Hiding the canvas has to close the list for good: when the canvas is back, the list is
        // still closed and its rows are gone.
        board.Canvas.Object.SetActive(false);
        board.Canvas.Object.SetActive(true);
        board.Stage.Game.Frames(1);
        Assert.Equal((false, 0), (dropdown.IsOpen, dropdown.List!.Children.Count));
    }

    [Theory]
    [InlineData(600, "two")] // on the second row
    [InlineData(900, "one")] // elsewhere
    public void A_click_chooses_a_row_or_only_closes_the_list(float x, string chosen)
    {
        using var board = new Board();
        var dropdown = AddDropdown(board);
        dropdown.Caption = new SceneObject("caption", dropdown.Transform).Add<Label>();
        // Puts the rows side by side at 400 and 600, so that the x of the tap decides. At 900 it
        // meets neither of them, and the caption keeps the first option.
        dropdown.MakeRow = (list, text) => board.Square<Button>(text, text == "one" ? 400 : 600, 400, list);
        dropdown.Options = ["one", "two"];
        board.Stage.Game.Finger.Tap(Place);
        Assert.True(dropdown.IsOpen);
        board.Stage.Game.Finger.Tap(new(x, 400));
        board.Stage.Game.Frames(1);
        Assert.Equal((false, chosen), (dropdown.IsOpen, dropdown.Caption.Text));
    }

    /// <summary>Its rows would choose whatever has their number by now.</summary>
    [Fact]
    public void A_list_that_is_open_closes_when_its_dropdown_gets_other_options()
    {
        using var board = new Board();
        var dropdown = AddDropdown(board, "one", "two");
        board.Stage.Game.Finger.Tap(Place);
        // A new array with the same texts leaves the list open, so the contents are compared and
        // not the reference.
        dropdown.Options = ["one", "two"];
        Assert.True(dropdown.IsOpen);
        dropdown.Options = ["one", "one and a half", "two"];
        Assert.False(dropdown.IsOpen);
        board.Stage.Game.Finger.Tap(Place);
        // Three rows and not five: those of the first opening must be gone.
        Assert.Equal(3, dropdown.List!.Children.Count);
    }

    /// <summary>
    /// The list lies 100 further along y than the dropdown and starts hidden. Rows get no place of
    /// their own here; a test that taps them brings its own way to make them and sets the options
    /// afterwards.
    /// </summary>
    private static Dropdown AddDropdown(Board board, params string[] options)
    {
        var dropdown = board.Square<Dropdown>("a", 200, 300);
        dropdown.List = (RectTransform)board.Square<CanvasGroup>("list", 200, 400, dropdown).Transform;
        dropdown.List.Object.SetActive(false);
        dropdown.MakeRow = (list, _) => new SceneObject("row", list).Add<Button>();
        dropdown.Options = options;
        return dropdown;
    }
}
