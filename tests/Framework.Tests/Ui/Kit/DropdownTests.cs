/*
 * Opens a dropdown at the top or bottom of the screen, with few or many options, and checks that
 * the list stays on the screen and that a tap on a row selects it and closes the list.
 */
using BrindleCove.Framework.Ui.Arranging;

namespace BrindleCove.Framework.Tests.Ui.Kit;

public sealed class DropdownTests
{
    [Theory]
    [InlineData(Align.UpperCenter, 3)]
    [InlineData(Align.UpperCenter, 30)]
    [InlineData(Align.LowerCenter, 3)]
    [InlineData(Align.LowerCenter, 30)]
    public void A_long_list_opens_where_the_screen_has_room_and_its_rows_can_be_chosen(Align place, int options)
    {
        Dropdown dropdown = null!;
        using var framework = new StartedFramework(scene: b => dropdown = b.LongDropdown(
            b.New<Canvas>("Desk"), 300, 60, [.. Enumerable.Range(0, options).Select(option => $"{option}")]).At(place)).UntilReady();
        framework.Game.Finger.Tap(UiPlaces.MiddleOf(dropdown));
        framework.Game.Frames(2);

        var list = UIUtils.GetWorldRect(dropdown.List!);
        Assert.InRange(list.Y, 0, Screen.Size.Y - list.Height);
        // Index 2 is the last row of the short list, and in the long one it must be visible
        // without scrolling.
        var row = dropdown.Rows!.Children[2];
        Assert.True(list.Contains(UiPlaces.MiddleOf(row)));
        framework.Game.Finger.Tap(UiPlaces.MiddleOf(row));
        Assert.Equal((2, "2", false), (dropdown.Value, dropdown.Caption!.Text, dropdown.IsOpen));
    }
}
