namespace BrindleCove.Tests.MergeGame;

public sealed class MergingTests
{
    [Theory]
    [InlineData("1 1 .", ". 2 .")]       // two of a kind make one of a better kind
    [InlineData("1 1n .", ". 2 .")]      // also under a net, which it takes off
    [InlineData("1 1c .", "1 1c .")]     // not in a crate
    [InlineData("1 2 .", "2 1 .")]       // others change places
    [InlineData("4 4 .", "4 4 .")]       // the last of a chain, too
    [InlineData("1 2n .", "1 2n .")]     // what can't move stays, and the other goes back
    [InlineData("1n 1 .", "1n 1 .")]
    [InlineData("1 . .", ". 1 .")]
    [InlineData("1b 1 .", ". 2 .")]      // out of its bubble in time
    [InlineData("1 1b .", "1b 1 .")]     // but nothing goes into a bubble
    public void What_is_dropped_on_its_neighbour(string before, string after)
    {
        using var table = new TestTable(prepare: host => host.Shut.Add(new(1, 0)), before);
        table.Drag((0, 0), (1, 0));
        Assert.Equal([after], table.Rows);
        Assert.Equal(table.Rows, table.SavedRows);
        foreach (var cell in table.Map.GetBoardValuesList()) Assert.Equal(Vector3.Zero, cell.Item.Transform.LocalPosition);
    }

    [Theory]
    [InlineData("1 1", 0)] // it comes into the next save, whatever that is for
    [InlineData("2 2", 1)]
    public void What_took_longer_to_make_is_written_at_once(string before, int writes)
    {
        using var table = new TestTable(before);
        writes += table.Host.Writes;
        table.Drag((0, 0), (1, 0));
        Assert.Equal(writes, table.Host.Writes);
    }

    [Theory]
    [InlineData("1 2", 0.3f, "1 2")] // it lies nearer to its own place
    [InlineData("1 .", 0.3f, "1 .")]
    [InlineData("1 2", 0.6f, "2 1")]
    [InlineData("1 1", 0.3f, ". 2")] // its twin was marked
    public void What_is_dropped_between_two_cells(string before, float cells, string after)
    {
        using var table = new TestTable(before);
        var from = table.PixelOf((0, 0));
        table.Game.Finger.Drag(from, Vector2.Lerp(from, table.PixelOf((1, 0)), cells), 0.2f);
        table.Wait(0.5f);
        Assert.Equal([after], table.Rows);
    }

    [Fact]
    public void What_is_dropped_on_its_marked_twin_is_merged_though_another_thing_is_nearer()
    {
        using var table = new TestTable("2 .", "1 1");
        var from = table.PixelOf((0, 0));
        var way = (table.PixelOf((1, 0)) - from) * 0.3f;
        table.Game.Finger.Press(from);
        table.Game.Finger.SlideTo(from + way, 0.2f);
        table.Game.Finger.SlideTo(from + way + ((table.PixelOf((0, 1)) - from) * 0.4f), 0.2f);
        table.Game.Finger.Release();
        table.Wait(0.5f);
        Assert.Equal(["2 .", ". 2"], table.Rows);
    }

    [Fact]
    public void What_is_dragged_while_the_window_is_lost_goes_back()
    {
        using var table = new TestTable("1 1");
        table.Game.Finger.Tap(table.PixelOf((1, 0)));
        table.Game.Finger.Press(table.PixelOf((0, 0)));
        table.Game.Finger.SlideTo(table.PixelOf((1, 0)), 0.2f);
        table.Game.Window.Report(new PlatformEvent.Focused(false));
        table.Wait(0.5f);
        Assert.Equal(["1 1"], table.Rows);
        Assert.Equal(Vector3.Zero, table[0, 0].Transform.LocalPosition);
        Assert.True(table[1, 0].SelectedSprite.ActiveSelf); // it is still the chosen one
    }
}
