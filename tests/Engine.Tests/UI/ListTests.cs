/*
 * Checks scrolling, dragging and the reuse of cells in lists and scroll views. MakeList sets up a
 * list of whole numbers on a Board, a test moves it by code, finger, wheel or scroll bar and lets
 * time pass, and Seen tells which numbers have an active cell. Callbacks write into the Story of
 * the stage, so a test can tell whether they ran. A normalized Y of 1 is the top of a list and 0
 * its end.
 */
using BrindleCove.Tests.Engine.Pointers;

namespace BrindleCove.Tests.Engine.UI;

public sealed class ListTests
{
    /// <summary>
    /// The middle of the lists and views that the tests put on the board. Presses start here or a
    /// little above or below it.
    /// </summary>
    private static readonly Vector2 Place = new(200, 300);

    [Fact]
    public void A_list_only_has_cells_for_what_can_be_seen()
    {
        using var board = new Board();
        var list = MakeList(board);
        list.SetItems([.. Enumerable.Range(0, 1000)]);
        // Cells are 40 high and the expected numbers fit a view of 100, so two and a half rows
        // show and the third cell is needed as well.
        Assert.Equal((1f, "0 1 2"), (list.NormalizedPosition.Y, Seen(list)));

        list.JumpTo(500, 0.5f);
        // At 0.5 the item lies in the middle: 40 for itself leaves 30 above and 30 below, a part
        // of each neighbour.
        Assert.Equal("499 500 501", Seen(list));
        list.ScrollTo(0, 0.5f, Ease.Linear, done: () => board.Stage.Note("there"));
        board.Stage.Game.Seconds(0.6f);
        Assert.Equal(("there", "0 1 2"), (board.Stage.Story, Seen(list)));

        board.Stage.Game.Finger.Drag(Place, Place + new Vector2(0, 60), 0.1f);
        board.Stage.Game.Seconds(3);
        Assert.NotEqual("0 1 2", Seen(list));
        // The list has been to item 500 and back by now. Had it made a new cell for each item it
        // passed, there would be far more children.
        Assert.True(list.Content.Children.Count < 8, "cells are reused");

        list.SetItems([7]);
        board.Stage.Game.Seconds(1);
        // A single item fits into the view, so the list must go back to its top from wherever the
        // drag has left it.
        Assert.Equal((1f, "7"), (list.NormalizedPosition.Y, Seen(list)));
        Assert.Empty(board.Stage.Game.Errors);
    }

    [Fact]
    public void A_list_that_gets_fewer_items_while_it_scrolls_stops_at_the_last()
    {
        using var board = new Board();
        var list = MakeList(board);
        list.SetItems([.. Enumerable.Range(0, 1000)]);
        list.ScrollTo(500, 0.5f);
        board.Stage.Game.Seconds(0.2f);
        list.SetItems([1, 2, 3, 4, 5]);
        board.Stage.Game.Frames(2);
        // Five items are 200 high, so the end shows 100 to 200: the lower half of the 3, then 4
        // and 5. The scroll towards item 500 must not carry the list past that.
        Assert.Equal((0f, "3 4 5"), (list.NormalizedPosition.Y, Seen(list)));
    }

    /// <summary>Only whoever waits for a place, not for an item, hears all the same that the time is up.</summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void The_wheel_and_the_scroll_bar_go_before_a_list_that_scrolls_by_itself(bool isWheel, bool isToItem)
    {
        using var board = new Board();
        var list = MakeList(board);
        list.SetItems([.. Enumerable.Range(0, 1000)]);
        // The two calls report differently. Once interrupted, done is not called, since the item
        // was never reached, but OnComplete still is. Without an item, the wait may matter more
        // than the place.
        if (isToItem) list.ScrollTo(500, 2, done: () => board.Stage.Note("over"));
        else list.ScrollTo(new Vector2(0, 0.5f), 2).OnComplete(() => board.Stage.Note("over"));
        board.Stage.Game.Seconds(0.2f);
        if (isWheel) board.Stage.Game.Window.Report(new PlatformEvent.Wheel(new(0, 1), Place));
        else list.NormalizedPosition = new(0, 0.9f);
        board.Stage.Game.Frames(2);
        var seen = Seen(list);
        // Longer than the 2 seconds of the scroll, so one that was merely paused would have moved
        // the list on by now.
        board.Stage.Game.Seconds(3);
        Assert.Equal((seen, isToItem ? "" : "over"), (Seen(list), board.Stage.Story));
    }

    /// <summary>On the island, too, players push with two.</summary>
    [Fact]
    public void A_list_follows_one_finger_whatever_others_do()
    {
        using var board = new Board();
        var list = MakeList(board);
        list.SetItems([.. Enumerable.Range(0, 1000)]);
        var (finger, window, way) = (board.Stage.Game.Finger, board.Stage.Game.Window, new Vector2(0, 20));
        finger.Press(Place);
        finger.MoveTo(Place + way);
        // Taken after the first step, so the list already follows the finger and the three steps
        // that remain must count in full: 60.
        var start = list.Content.LocalPosition.Y;
        window.Report(new PlatformEvent.Pointer(1, TouchPhase.Began, Place));
        window.Report(new PlatformEvent.Pointer(1, TouchPhase.Moved, Place + way));
        finger.MoveTo(Place + (2 * way));
        // The end of the second touch must not end the drag of the first: two of the three steps
        // that count are still to come.
        window.Report(new PlatformEvent.Pointer(1, TouchPhase.Ended, Place + way));
        finger.MoveTo(Place + (3 * way));
        finger.MoveTo(Place + (4 * way));
        Assert.Equal(3 * 20, list.Content.LocalPosition.Y - start, 0.1f);
    }

    [Fact]
    public void A_locked_list_scrolls_on_by_itself_whatever_the_finger_does()
    {
        using var board = new Board();
        var list = MakeList(board);
        list.SetItems([.. Enumerable.Range(0, 1000)]);
        var finger = board.Stage.Game.Finger;
        finger.Press(Place);
        finger.MoveTo(Place + new Vector2(0, 40));
        // Locked in the middle of a drag, so the finger that already holds the list must lose it
        // too, not just the next one.
        list.CanDrag = false;
        list.JumpTo(10);
        finger.MoveTo(Place + new Vector2(0, 80));
        finger.Release();
        Assert.Equal("10 11 12", Seen(list));

        list.ScrollTo(500, 0.5f, done: () => board.Stage.Note("there"));
        // Runs while the list scrolls. An unlocked list would take this drag as a reason to stop,
        // and done would not be called.
        finger.Drag(Place, Place + new Vector2(0, 60), 0.1f);
        board.Stage.Game.Seconds(1);
        Assert.Equal("there", board.Stage.Story);
    }

    [Fact]
    public void A_list_that_was_hidden_under_the_finger_still_comes_back_from_past_its_end()
    {
        using var board = new Board();
        var list = MakeList(board);
        list.SetItems([.. Enumerable.Range(0, 1000)]);
        board.Stage.Game.Finger.Press(Place);
        // Pulls downwards at the top of the list, where nothing more can come, so the position
        // rises above 1.
        board.Stage.Game.Finger.MoveTo(Place - new Vector2(0, 40));
        board.Stage.Game.Frames(1);
        Assert.True(list.NormalizedPosition.Y > 1, "it is pulled over its end");

        list.Object.SetActive(false);
        // The release comes while the list is hidden. If the list still believed itself held
        // afterwards, it would stay past its end for good.
        board.Stage.Game.Finger.Release();
        board.Stage.Game.Frames(2);
        list.Object.SetActive(true);
        board.Stage.Game.Seconds(2);
        Assert.Equal(1, list.NormalizedPosition.Y);
    }

    [Fact]
    public void Past_its_end_a_list_gives_way_less_and_less()
    {
        using var board = new Board();
        var list = MakeList(board);
        list.SetItems([.. Enumerable.Range(0, 1000)]);
        board.Stage.Game.Finger.Press(Place);
        board.Stage.Game.Finger.MoveTo(Place - new Vector2(0, 40));
        var before = list.Content.AnchoredPosition.Y;
        board.Stage.Game.Finger.MoveTo(Place - new Vector2(0, 80));
        // The first 40 have already pulled the list past its end. The next 40 may move it by 20 at
        // most, but by at least 5, so it does not stop dead.
        Assert.InRange(before - list.Content.AnchoredPosition.Y, 5, 20);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(0.5f, false)]
    public void A_list_that_is_thrown_glides_on_unless_the_finger_has_rested(float secondsOfRest, bool isGliding)
    {
        using var board = new Board();
        var list = MakeList(board);
        list.SetItems([.. Enumerable.Range(0, 1000)]);
        var finger = board.Stage.Game.Finger;
        finger.Press(Place);
        // Five quick steps of 15 give the list its speed. A rest of half a second before the
        // release must take it away again.
        for (var way = 15; way <= 75; way += 15) finger.MoveTo(Place + new Vector2(0, way));
        board.Stage.Game.Seconds(secondsOfRest);
        finger.Release();
        var place = list.Content.AnchoredPosition.Y;
        board.Stage.Game.Seconds(1);
        // Measured from the release, so the 75 of the drag itself do not count as gliding.
        Assert.Equal(isGliding, list.Content.AnchoredPosition.Y > place + 20);
    }

    [Fact]
    public void A_finger_stops_a_list_that_still_glides_also_by_one_of_its_buttons()
    {
        using var board = new Board();
        var list = MakeList(board);
        list.CellTemplate = new("cell", MakeButtonCell);
        list.SetItems([.. Enumerable.Range(0, 1000)]);
        var finger = board.Stage.Game.Finger;
        finger.Drag(Place - new Vector2(0, 40), Place + new Vector2(0, 40), 0.1f);
        // The press lands on a button, which takes it for itself. The list must hear of it all the
        // same and stand still at once, before any release.
        finger.Press(Place);
        var place = list.Content.AnchoredPosition;
        board.Stage.Game.Seconds(1);
        Assert.Equal(place, list.Content.AnchoredPosition);
    }

    [Fact]
    public void A_button_that_is_pressed_while_its_list_gets_new_items_is_clicked_all_the_same()
    {
        using var board = new Board();
        var list = MakeList(board);
        list.CellTemplate = new("cell", b =>
        {
            var cell = MakeButtonCell(b);
            cell.Object.Get<Button>()!.Clicked.Add(() => board.Stage.Note($"click on {cell.Number}"));
            return cell;
        });
        list.SetItems([1, 2, 3]);
        // The list reaches 50 above its middle and the first cell is 40 high, so 30 above the
        // middle hits the centre of item 1.
        board.Stage.Game.Finger.Press(Place + new Vector2(0, 30));
        // Press and release must meet the same button for a click. New items may therefore not
        // hand this cell to another item or replace it while its item keeps its place.
        list.SetItems([1, 2, 3, 4]);
        board.Stage.Game.Finger.Release();
        Assert.Equal("click on 1", board.Stage.Story);
    }

    [Fact]
    public void Cells_follow_the_size_and_the_context_of_their_list()
    {
        using var board = new Board();
        var list = MakeList(board);
        (list.Content.AnchorMax, list.Content.SizeDelta, list.Context) = (Vector2.One, Vector2.Zero, "first");
        list.Viewport.Filling();
        list.SetItems([1]);
        var cell = list.CellOf(0)!;
        Assert.Equal(("first", 0), (cell.Context, cell.RectTransform.AnchoredPosition.X - (list.Content.Rect.Width / 2)));
        list.Rect().SetSize(new(400, 100));
        // Half of 400. No frame runs after the change of size, so the cell has to move within the
        // call.
        Assert.Equal(200, cell.RectTransform.AnchoredPosition.X);
        list.Context = "second";
        list.SetItems([2]);
        // The same cell object serves the new item and takes the new context along, so a cell must
        // not keep what it read from the first one.
        Assert.Equal((cell, "second"), (list.CellOf(0), cell.Context));
    }

    [Fact]
    public void A_row_comes_into_view_on_the_shortest_way()
    {
        using var board = new Board();
        var view = board.Square<ScrollView>("view", 200, 300);
        view.Viewport = view.RectTransform;
        view.Content = new SceneObject("content", view.Transform).Add<RectTransform>().Sized(100, 1000).At(Align.UpperCenter);
        var rows = Enumerable.Range(0, 10)
            .Select(i => new SceneObject("row", view.Content).Add<RectTransform>().Sized(100, 40).At(Align.UpperCenter, 0, i * -100))
            .ToList();
        // Each step starts where the last one ended. The view is 100 high. Row 3 covers 300 to
        // 340, so its lower edge sets 340 - 100 = 240. Row 2 lies above that and is met at its
        // upper edge, 200; asked again, nothing moves. Row 9 ends at 940 and gives 840.
        Assert.Equal([0, 240, 200, 200, 840, 0], ((int[])[0, 3, 2, 2, 9, 0]).Select(Show));

        float Show(int row)
        {
            view.BringIntoView(rows[row]);
            return MathF.Round(view.Content.AnchoredPosition.Y);
        }
    }

    [Fact]
    public void Content_that_fits_stays_where_it_is()
    {
        using var board = new Board();
        var list = MakeList(board);
        list.SetItems([1, 2]);
        var place = list.Content.AnchoredPosition;
        // Two cells are 80 high in a view of 100. There is no way to go, so neither the position
        // nor the wheel may move them, and the position still reads 1.
        list.NormalizedPosition = new(0, 0);
        board.Stage.Game.Window.Report(new PlatformEvent.Wheel(new(0, -1), Place));
        board.Stage.Game.Seconds(1);
        Assert.Equal((place, 1f), (list.Content.AnchoredPosition, list.NormalizedPosition.Y));
    }

    /// <summary>The wheel turns a list that goes sideways, too, and a finger that moves aslant pulls nothing out of its place.</summary>
    [Theory]
    [InlineData(false, 0, 90)]
    [InlineData(true, -90, 0)]
    public void A_list_only_goes_its_own_way(bool isHorizontal, float x, float y)
    {
        using var board = new Board();
        var view = board.Square<ScrollView>("view", 200, 300);
        (view.Horizontal, view.Vertical, view.Viewport) = (isHorizontal, !isHorizontal, view.RectTransform);
        view.Content = new SceneObject("content", view.Transform).Add<RectTransform>().Sized(1000, 1000);
        // Starts at the upper left, so there is room for the wheel in either direction that the
        // two cases use.
        view.NormalizedPosition = new(0, 1);
        var start = view.Content.AnchoredPosition;
        board.Stage.Game.Window.Report(new PlatformEvent.Wheel(new(0, -1), Place));
        board.Stage.Game.Frames(2);
        Assert.Equal(new Vector2(x, y), view.Content.AnchoredPosition - start);

        start = view.Content.AnchoredPosition;
        board.Stage.Game.Finger.Press(Place);
        board.Stage.Game.Finger.MoveTo(Place + new Vector2(-20, 20));
        board.Stage.Game.Frames(1);
        // The slanted move has 20 along each axis, and the list may take just its own: (0, 90) x
        // 20 / 90 = (0, 20), or (-20, 0) sideways.
        Assert.Equal(new Vector2(x, y) * 20 / 90, view.Content.AnchoredPosition - start);
    }

    [Fact]
    public void Cells_of_different_lengths_lie_one_after_the_other()
    {
        using var board = new Board();
        var list = MakeList(board);
        (list.LengthOf, list.Spacing) = (item => item, new(0, 5));
        list.SetItems([20, 30, 60]);
        var cells = Enumerable.Range(0, 3).Select(i => list.CellOf(i)!.RectTransform).ToList();
        AssertPlaced(20, 30, 60);
        list.LengthOf = item => item / 2;
        // The items are the same as before, so the list has to be told that LengthOf now gives
        // other results.
        list.MeasureAgain();
        AssertPlaced(10, 15, 30);

        void AssertPlaced(params float[] lengths)
        {
            Assert.Equal(lengths, cells.Select(cell => cell.Rect.Height));
            // The lower edge of a cell less the upper edge of the next is the gap, 5 each time.
            // Two gaps make the 10 in the height of the content: 110 + 10 = 120, then 55 + 10 =
            // 65.
            Assert.Equal([5, 5], cells.Zip(cells.Skip(1), (one, next) =>
                one.LocalPosition.Y + one.Rect.Y - (next.LocalPosition.Y + next.Rect.YMax)));
            Assert.Equal(lengths.Sum() + 10, list.Content.Rect.Height);
        }
    }

    private static VirtualList<int, string> MakeList(Board board)
    {
        var list = board.Square<VirtualList<int, string>>("list", 200, 300);
        list.Viewport = new SceneObject("view", list.Transform).Add<RectMask>().Rect();
        // Anchors and pivot share the upper left corner, so the anchored Y is 0 at the top of the
        // list and grows as it scrolls towards the end.
        list.Content = new SceneObject("content", list.Viewport).Add<RectTransform>();
        (list.Content.AnchorMin, list.Content.AnchorMax, list.Content.Pivot) = (new(0, 1), new(0, 1), new(0, 1));
        list.CellTemplate = new("cell", b => b.New<NumberCell>("cell").Sized(100, 40));
        return list;
    }

    /// <summary>
    /// Gives the cell back so that a template can still hook up its button, as the click test does.
    /// </summary>
    private static NumberCell MakeButtonCell(Builder b)
    {
        var cell = b.New<NumberCell>("cell").Sized(100, 40);
        cell.Object.Add<Image>();
        cell.Object.Add<Button>();
        return cell;
    }

    /// <summary>
    /// Cells out of use stay among the children but are inactive, so they are left out. The order
    /// of the children says nothing about places after reuse, hence the sorting by number.
    /// </summary>
    private static string Seen(VirtualList<int, string> list) => string.Join(' ', list.Content.Children
        .Where(cell => cell.Object.ActiveSelf).Select(cell => cell.Object.Get<NumberCell>()!.Number).Order());

    /// <summary>
    /// Keeps the last item it was given, so Seen and the click test read what the cell shows now
    /// and not what it was made for.
    /// </summary>
    private sealed class NumberCell : Cell<int, string>
    {
        public int Number { get; private set; }
        public override void UpdateContent(int item) => Number = item;
    }
}
