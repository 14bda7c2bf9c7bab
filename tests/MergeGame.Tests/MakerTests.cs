/*
 * Plays hens, baskets, bubbles and snacks on small written boards and checks the rows, timers,
 * saves and messages that come out. Each test opens a TestTable, acts through its finger and clock
 * or calls the shared managers directly, and then reads the board again. The managers work on the
 * board that the table has opened, so the table comes first. In the rows 21 is a hen, 31 a basket,
 * 11 a snack, and 9 what a burst bubble or an evolved maker leaves. The table makes checks of its
 * own when it is disposed, so a test can also fail there.
 */
using System.Globalization;
using BrindleCove.MergeGame.Behaviours;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Looks;
using BrindleCove.MergeGame.Play;
using BrindleCove.Support.Headless;

namespace BrindleCove.Tests.MergeGame;

/// <summary>Hens, baskets, bubbles and snacks.</summary>
public sealed class MakerTests
{
    [Fact]
    public void A_hen_lays_round_her_then_sleeps_and_wakes_also_while_the_board_is_closed()
    {
        using var table = new TestTable(". . .", ". 21 .", ". . .");
        table.Wait(3.5f);
        Assert.Equal(1, Count(table, 1));
        var hen = (GeneratorTileBehaviour)table[1, 1].TileBehaviour;
        Assert.True(hen.IsResting); // a new one lays one thing and lies down

        // About 20 seconds here and 30 with the board closed leave 40 to 50 of her sleep, so it
        // lasts roughly 100 in all.
        table.Wait(20);
        Assert.Equal(1, Count(table, 1));
        table.KillAndReturn(secondsLater: 30);
        hen = (GeneratorTileBehaviour)table[1, 1].TileBehaviour;
        Assert.InRange(hen.SecondsToWake, 40, 50);
        table.Wait(5);
        Assert.Equal(1, Count(table, 1));

        // At most 45 seconds of sleep are left by now, so it runs out within these 50 and she must
        // be awake when the board opens.
        table.KillAndReturn(secondsLater: 50);
        table.Wait(7);
        Assert.InRange(Count(table, 1), 3, 5); // two more, perhaps each with a bubble
        Assert.True(((GeneratorTileBehaviour)table[1, 1].TileBehaviour).IsResting);
    }

    [Fact]
    public void A_hen_that_is_tapped_gives_nothing_in_her_sleep()
    {
        using var table = new TestTable(host => host.HensLayAlone = false, ". . .", ". 21 .", ". . .");
        // The first of the five taps gives the 1 and sends her to sleep. The other four must add
        // nothing.
        for (var i = 0; i < 5; i++)
        {
            table.Tap((1, 1));
            table.Wait(1);
        }

        Assert.Equal(1, Count(table, 1));
        Assert.Equal(TileClips.Depleted, table[1, 1].Object.GetBelow<StatePlayer>()!.Current().Name);
    }

    [Fact]
    public void Nobody_gets_more_from_a_hen_who_lays_by_herself()
    {
        using var table = new TestTable(". 21 .");
        // Just one frame passes after the tap, too little for her to lay by herself, so a 1 in the
        // row would come from the tap.
        table.Tap((1, 0));
        Assert.Equal([". 21 ."], table.Rows);
    }

    [Fact]
    public void Now_and_then_a_hen_lays_one_more_in_a_bubble()
    {
        using var table = new TestTable(". . .", ". 21 .", ". . .");
        var bubbles = 0;
        for (var i = 0; i < 200; i++)
        {
            Assert.True(table.Map.GenerateNewNeighborTile(3, table[1, 1]));
            var laid = table.Map.GetBoardValuesList().Select(cell => cell.Item)
                .Where(item => item.SaveData is { DefinitionId: 1 }).ToList();
            bubbles += laid.Count(item => item.SaveData!.State == TileElementState.Timed);
            // Frees the cells round her for the next round. What stayed would be counted again.
            laid.ForEach(item => item.Hide());
        }

        // Chance decides, so the range is wide: 10 to 60 bubbles in 200 rounds, or 5 to 30 in a
        // hundred.
        Assert.InRange(bubbles, 10, 60);
    }

    [Fact]
    public void A_hen_who_lay_down_when_hens_still_slept_longer_gets_up_with_the_others()
    {
        using var table = new TestTable(host => host.HensLayAlone = false, ". . .", ". 21 .", ". . .");
        table.Tap((1, 1));
        // The tap has left one timer. It is started again with 10 000, as if she had lain down for
        // a much longer rest.
        table.Host.StartTimer(Hen(table), "TileElement", Assert.Single(table.Host.Timers), 10_000, isRepeating: false);
        table.KillAndReturn();
        // At least 1 shows that she still sleeps, at most 100 that the long rest was cut down on
        // opening.
        Assert.InRange(Hen(table).SecondsToWake, 1, 100);

        static GeneratorTileBehaviour Hen(TestTable table) => (GeneratorTileBehaviour)table[1, 1].TileBehaviour;
    }

    [Fact]
    public void No_timer_is_left_of_a_hen_that_is_gone_and_none_is_taken_for_that_of_another()
    {
        using var table = new TestTable("21 . 3n . 21");
        // The netted 3 keeps the hens apart. Each has one free neighbour, fills it and lies down,
        // which gives two timers.
        table.Wait(3.5f);
        Assert.Equal(2, table.Host.Timers.Count);
        // This overload takes a cell, not an id. The hen's timer must go with her.
        TileRemoveManager.Instance.RemoveMergeItemFromBoard(4, 0);
        Assert.Single(table.Host.Timers);
        // Cell 4 is the one place left, so the new hen lands there. Dragging the sleeper onto her
        // makes a 22, and the sleeper's timer must vanish in the merge.
        TileGenerateManager.Instance.GenerateTile(21);
        table.Drag((0, 0), (4, 0));
        Assert.Equal([". 1 3n 1 22"], table.Rows);
        Assert.Empty(table.Host.Timers); // a new hen is awake
    }

    [Fact]
    public void A_new_hen_doesnt_sleep_for_one_who_has_left_the_game()
    {
        using var table = new TestTable(host => host.HensLayAlone = false, "21 .");
        table.Tap((0, 0));
        // Gives the saved hen an id that the game doesn't know, so she is missing after the
        // opening while her 1 is still there. The new hen gets the same cell and must not take
        // over the old rest.
        table.Host.Saved!.Board[0].DefinitionId = 999;
        table.KillAndReturn();
        TileGenerateManager.Instance.GenerateTile(21);
        Assert.Equal(["21 1"], table.Rows);
        Assert.False(((GeneratorTileBehaviour)table[0, 0].TileBehaviour).IsResting);
    }

    [Theory]
    [InlineData(DepletionBehavior.Nothing, "21 1")] // she goes on at once
    [InlineData(DepletionBehavior.Clear, ". 1")]
    [InlineData(DepletionBehavior.Evolve, "9 1")]
    public void A_hen_who_has_laid_all_ends_in_her_own_way(DepletionBehavior end, string after)
    {
        // Both ways of laying must end alike: with false the tap makes her lay, with true she does
        // it during the wait.
        foreach (var isAlone in (bool[])[false, true])
        {
            using var table = new TestTable(host => (host.HenEnd, host.HensLayAlone) = (end, isAlone), "21 .");
            if (!isAlone) table.Tap((0, 0));
            table.Wait(3.5f);
            Assert.Equal([after], table.Rows);
            Assert.Equal(table.Rows, table.SavedRows);
            Assert.Empty(table.Host.Timers);
        }
    }

    [Theory]
    [InlineData(DepletionBehavior.Nothing, "31 4 . .")]
    [InlineData(DepletionBehavior.Clear, ". 4 . .")]
    [InlineData(DepletionBehavior.Evolve, "9 4 . .")]
    public void A_basket_makes_something_of_what_it_wanted(DepletionBehavior end, string after)
    {
        using var table = new TestTable(host => host.BasketEnd = end, "31 1 1 2");
        // The basket wants two 1 and one 2 in whatever order: the 2 comes first here and last in
        // the next test. The 4 appears in the cell that the last gift left, here cell 1, there
        // cell 3.
        table.Drag((3, 0), (0, 0));
        table.Drag((2, 0), (0, 0));
        Assert.Equal(["31 1 . ."], table.Rows);
        table.KillAndReturn(); // it remembers what it has
        table.Drag((1, 0), (0, 0));
        table.Wait(1);
        Assert.Equal([after], table.Rows);
        Assert.Equal(table.Rows, table.SavedRows);
    }

    [Fact]
    public void What_a_basket_makes_is_chosen_like_all_that_is_made()
    {
        using var table = new TestTable(host => host.BasketEnd = DepletionBehavior.Nothing, "31 1 1 2");
        foreach (var x in (int[])[1, 2, 3]) table.Drag((x, 0), (0, 0));
        table.Wait(1);
        Assert.Equal(["31 . . 4"], table.Rows);
        // Assert.Single fails on two as well as on none, so the new thing is marked and the basket
        // is not.
        Assert.Equal(new(3, 0), Assert.Single(table.Map.GetBoardValuesList(), cell => cell.Item.SelectedSprite.ActiveSelf).Position);
    }

    [Fact]
    public void The_light_follows_a_surprise_out_of_its_basket()
    {
        using var table = new TestTable(host => host.BasketEnd = DepletionBehavior.Nothing, "31 1 1 2");
        for (var x = 1; x <= 3; x++) table.Drag((x, 0), (0, 0));
        Assert.Equal(["31 . . 4"], table.Rows);
        var (surprise, light) = (table[3, 0].Transform.Position.X, Assert.Single(Scenes.All<BoardTrail>()).Transform.Position.X);
        Assert.InRange(light - surprise, -0.2f, 0.2f);
    }

    [Fact]
    public void A_basket_that_needs_time_takes_no_more_and_waits_for_room()
    {
        using var table = new TestTable(host => host.BasketEnd = DepletionBehavior.Cooldown, "31 1 1 2 1");
        foreach (var x in new[] { 1, 2, 3 }) table.Drag((x, 0), (0, 0));
        // The first three gifts set the basket to work. It refuses this fourth one, so the two
        // change places and the basket now stands in cell 4.
        table.Drag((4, 0), (0, 0));
        Assert.Equal(["1 . . . 31"], table.Rows);
        table.KillAndReturn();
        Assert.Equal(TileClips.Depleted, table[4, 0].Object.GetBelow<StatePlayer>()!.Current().Name); // it is still at work
        // Three 3 fill cells 1 to 3. With no cell free the finished 4 can't come out, and it must
        // not be lost in the closing below either.
        for (var i = 0; i < 3; i++) TileGenerateManager.Instance.GenerateTile(3);
        table.Wait(51);
        Assert.Equal(0, Count(table, 4));
        table.KillAndReturn(); // the board was full when its time came
        // Two 3 merge into a 4 in cell 2, which frees cell 1 for the basket's own 4.
        table.Drag((1, 0), (2, 0));
        table.Wait(1);
        Assert.Equal(2, Count(table, 4)); // what the two made, and the basket's
    }

    [Fact]
    public void A_basket_that_leaves_before_there_is_room_brings_nothing()
    {
        using var table = new TestTable(host => host.BasketEnd = DepletionBehavior.Cooldown, "31 1 1 2");
        foreach (var x in new[] { 1, 2, 3 }) table.Drag((x, 0), (0, 0));
        for (var i = 0; i < 3; i++) TileGenerateManager.Instance.GenerateTile(3);
        table.Wait(51);
        // This overload takes an id. It frees cell 0, but the 4 that was waiting must go with its
        // basket, so the cell stays empty.
        TileRemoveManager.Instance.RemoveMergeItemFromBoard(31);
        table.Wait(1);
        Assert.Equal([". 3 3 3"], table.Rows);
    }

    /// <summary>However the dice fall: beside it or far away.</summary>
    [Fact]
    public void What_a_basket_brings_as_the_board_opens_lies_there_once()
    {
        // One round would try just one of the places where the 4 may land. Each round has its own
        // table, which is disposed and checked at the end of the round.
        for (var i = 0; i < 4; i++)
        {
            using var table = new TestTable(host => host.BasketEnd = DepletionBehavior.Cooldown, "31 1 1 2");
            foreach (var x in new[] { 1, 2, 3 }) table.Drag((x, 0), (0, 0));
            table.KillAndReturn(secondsLater: 60);
            Assert.Equal(1, Count(table, 4)); // the table itself counts the pictures when it closes
        }
    }

    [Fact]
    public void A_bubble_bursts_on_time_also_while_nobody_looks()
    {
        // Both bubbles end about 15 seconds after the start, by the EndTime that TestTable.Read
        // gives them. They still hold after the drag and 13 seconds. The 3 seconds of absence take
        // them past their end, and each leaves a 9.
        using var table = new TestTable("1b . 2b");
        table.Drag((0, 0), (1, 0));
        table.Wait(13);
        Assert.Equal([". 1b 2b"], table.Rows);
        table.KillAndReturn(secondsLater: 3);
        Assert.Equal([". 9 9"], table.Rows);
        Assert.Empty(table.Host.Timers);
    }

    /// <summary>Or it would pass below its neighbours' nets when it is dragged on.</summary>
    [Fact]
    public void What_a_bubble_leaves_under_the_finger_is_held_as_well()
    {
        using var table = new TestTable("1b .");
        table.Game.Finger.Press(table.PixelOf((0, 0)));
        // The finger stays down past the bubble's end, so the 9 appears while it is held and must
        // take over the focus layer.
        table.Wait(16);
        Assert.Equal(["9 ."], table.Rows);
        Assert.Equal(BoardLayers.FOCUS_SORTING_LAYER, Layer());
        table.Game.Finger.Release();
        table.Wait(0.5f);
        Assert.Equal(BoardLayers.UNFOCUS_SORTING_LAYER, Layer());

        string Layer() => table[0, 0].Object.GetBelow<TileAnimationView>()!.MainRenderer.SortingLayer;
    }

    [Fact]
    public void Where_things_are_born_under_nets_so_are_those_in_bubbles()
    {
        using var table = new TestTable(host => host.Settings["lockedItemGeneration"] = 1, ". .");
        // A bubble is asked for, but with this setting the net wins. A 1 is laid although 3 is
        // passed, so that 3 is not the id of the new thing.
        table.Map[new(0, 0)]!.FillCell(3, isBubbleElement: true, null);
        Assert.Equal(["1n ."], table.Rows);
    }

    [Fact]
    public void A_bubble_floats_up_and_down_also_after_a_tap()
    {
        using var table = new TestTable("1b 1");
        table.Wait(1);
        Assert.InRange(WayOf(0), 0.04f, 0.08f);
        table.Tap((0, 0));
        table.Wait(1);
        Assert.InRange(WayOf(0), 0.04f, 0.08f);
        Assert.Equal(0, WayOf(1), 3);

        // Samples the height every 0.1 seconds for two seconds and returns the span from lowest to
        // highest, so a thing at rest gives 0. The test takes about 8 seconds in all, too few for
        // the bubble to burst.
        float WayOf(int x)
        {
            var heights = new List<float>();
            for (var i = 0; i < 20; i++)
            {
                table.Game.Seconds(0.1f);
                heights.Add(table[x, 0].Object.GetBelow<TileAnimationView>()!.MainRenderer.Transform.Position.Y);
            }

            return heights.Max() - heights.Min();
        }
    }

    [Fact]
    public void A_snack_is_eaten_by_a_double_tap_and_not_by_moving_it_quickly()
    {
        using var table = new TestTable("11 . 11");
        // Two quick moves end where they began. Each has a press and a release as a click has, yet
        // together they must not count as a double tap.
        table.Game.Finger.Drag(table.PixelOf((0, 0)), table.PixelOf((1, 0)), 0.1f);
        table.Game.Finger.Drag(table.PixelOf((1, 0)), table.PixelOf((0, 0)), 0.1f);
        table.Wait(0.6f);
        table.Game.Finger.Drag(table.PixelOf((0, 0)), Vector2.Lerp(table.PixelOf((0, 0)), table.PixelOf((1, 0)), 0.35f), 0.1f);
        table.Tap((0, 0)); // it was let go too early, and slid back
        // This tap is on the other snack, so it makes no pair with the one before. The next one
        // comes too late to pair with it.
        table.Tap((2, 0));
        table.Wait(0.6f);
        table.Tap((2, 0));
        Assert.Equal(["11 . 11"], table.Rows);
        var writes = table.Host.Writes;
        // Follows at once on the last tap on this snack, so these two are a pair.
        table.Tap((2, 0));
        Assert.Equal(["11 . ."], table.Rows);
        Assert.Equal(writes + 1, table.Host.Writes); // at once, with what it gives
        Assert.Equal(table.Rows, table.SavedRows);
        Assert.Equal("eaten 11", Assert.Single(table.Host.Told, line => line.StartsWith("eaten", StringComparison.Ordinal)));
    }

    /// <summary>All of a click may reach the table in one frame. It takes three, and here half a second.</summary>
    [Fact]
    public void Clicks_are_as_quick_where_frames_are_slow()
    {
        using var table = new TestTable(host => host.HensLayAlone = false, ". . .", ". 21 .", ". . 11");
        table.Game.Clock.FrameLength = FakeClock.LongestFrame;
        table.Game.Finger.TapTrembling(table.PixelOf((1, 1)));
        Assert.Equal(1, Count(table, 1));
        for (var i = 0; i < 2; i++) table.Game.Finger.TapTrembling(table.PixelOf((2, 0)));
        Assert.Contains("eaten 11", table.Host.Told);
    }

    [Fact]
    public void What_is_freed_from_its_bubble_in_time_stays_as_it_is()
    {
        using var table = new TestTable("1b .");
        ((TimedTileBehaviour)table[0, 0].TileBehaviour).OnUnlock();
        Assert.Empty(table.Host.Timers);
        // Goes past the bubble's end: a timer still at work would turn the 1 into a 9.
        table.Wait(16);
        Assert.Equal(["1 ."], table.Rows);
        Assert.Equal(table.Rows, table.SavedRows);
    }

    [Fact]
    public void A_bubble_shows_the_seconds_until_it_bursts()
    {
        using var table = new TestTable("1b .");
        var label = table[0, 0].Object.GetBelow<TimedAnimationView>()!.TimeLabel;
        var first = SecondsLeft();
        table.Wait(5);
        // The label shows whole seconds, so a wait of 5 may read as 4 or 6.
        Assert.InRange(first - SecondsLeft(), 4, 6);

        int SecondsLeft() => int.Parse(label.Text, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Counts by id whatever the state, so a 1 in a bubble counts too.
    /// </summary>
    private static int Count(TestTable table, int definitionId) => TileRemoveManager.Instance.GetItemCountOnBoard(definitionId);
}
