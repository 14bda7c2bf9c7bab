/*
 * Checks the help a player gets: hints that let a pair grow after a quiet while, the lesson of the
 * first visit, and the page about a chosen thing. Hints and lesson are off until a test sets their
 * values in the host, and PrepareLesson does so for the lesson. A lesson also needs a pointer, for
 * which Hand notes what it was told to show, and then the routine from Init. Its buttons are found
 * by name in the scene, so tests build just those it should meet. Growing reads hints off the
 * running animation clips.
 */
using BrindleCove.MergeGame.Areas;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Lesson;
using BrindleCove.MergeGame.Looks;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Tests.MergeGame;

/// <summary>The lesson of the first visit, and hints.</summary>
public sealed class HelpTests
{
    /// <summary>
    /// The 1s are wanted elsewhere, and 4 is the end of its chain, so neither pair may grow. The 3
    /// and the netted 3 would fit as well, but the two 2s in the lower row are expected.
    /// </summary>
    [Fact]
    public void Whoever_does_nothing_is_shown_a_pair_that_nobody_waits_for()
    {
        using var table = new TestTable(
            host =>
            {
                (host.Settings["merge_hint_enabled"], host.Settings["merge_hint_period"]) = (1, 4);
                host.Wanted.Add(1);
            },
            "1 1 4 4", "2 3n 2 3");
        table.Wait(3);
        Assert.Empty(Growing(table));
        table.Wait(1.25f);
        Assert.Equal([new(0, 0), new(2, 0)], Growing(table));
        // A tap on something that isn't part of the hint ends it too.
        table.Tap((3, 0));
        table.Wait(0.5f);
        Assert.Empty(Growing(table));
    }

    /// <summary>
    /// The first hint comes after 4 seconds. Counted from its beginning, the second would come at
    /// about 8 and be seen at 8.75, where nothing may grow. Counted from its end, it comes later
    /// and is seen at 10.5.
    /// </summary>
    [Fact]
    public void The_next_hint_waits_its_time_from_the_end_of_the_last_one()
    {
        using var table = new TestTable(
            host => (host.Settings["merge_hint_enabled"], host.Settings["merge_hint_period"]) = (1, 4), "1 . 1");
        table.Wait(4.25f);
        Assert.NotEmpty(Growing(table));
        table.Wait(4.5f);
        Assert.Empty(Growing(table));
        table.Wait(1.75f);
        Assert.NotEmpty(Growing(table));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Stopped_hints_stay_away_until_they_are_started_again_or_somebody_touches_the_board(bool isTouched)
    {
        using var table = new TestTable(
            host => (host.Settings["merge_hint_enabled"], host.Settings["merge_hint_period"]) = (1, 4), "1 . 1");
        table.Wait(1);
        MergeHintManager.Instance.StopHint();
        // By now 4.5 seconds have passed since the start, more than the period of 4, so a hint
        // would be seen if stopping had failed.
        table.Wait(3.5f);
        Assert.Empty(Growing(table));
        // The tapped cell is bare: touching the board is enough, nothing has to be chosen. From
        // either event the full period runs again.
        if (isTouched) table.Tap((1, 0));
        else MergeHintManager.Instance.StartHint();
        table.Wait(4.25f);
        Assert.NotEmpty(Growing(table));
    }

    [Fact]
    public void What_a_bubble_leaves_in_the_players_hand_stays_on_top_and_finds_other_twins()
    {
        using var table = new TestTable(host => host.Settings["merge_hint_enabled"] = 1, "1b . 1");
        table.Game.Frames(2);
        table.Game.Finger.Press(table.PixelOf((0, 0)));
        table.Game.Finger.SlideTo(table.PixelOf((1, 0)), 0.2f);
        // Seen looks for the first thing that isn't the 1 at (2, 0), so it finds what is in the
        // hand both before and after the bubble bursts. Here that is the 1 in its bubble, and the
        // other 1 is lit as its twin.
        Assert.Equal((true, BoardLayers.FOCUS_SORTING_LAYER), Seen());
        // Long enough for the bubble to burst in the hand and leave a 9. The 1 is no twin of that,
        // so its light must go out, while the 9 takes over the layer of a held thing until it is
        // let go.
        table.Wait(16);
        Assert.Equal((false, BoardLayers.FOCUS_SORTING_LAYER), Seen());
        table.Game.Finger.Release();
        Assert.Equal((". 9 1", BoardLayers.UNFOCUS_SORTING_LAYER), (table.Rows[0], Seen().Layer));

        (bool IsTwinLit, string Layer) Seen() =>
            (((NormalAnimatonController)table[2, 0].TileBehaviour.GetAnimator()!).DragHintParticleRoot.ActiveSelf,
                table.Map.GetBoardValuesList().Select(cell => cell.Item)
                    .First(element => element != table[2, 0] && element.SaveData != null)
                    .Object.GetBelow<TileAnimationView>()!.MainRenderer.SortingLayer);
    }

    [Fact]
    public void The_lesson_waits_for_each_of_its_four_steps_and_comes_once()
    {
        using var table = new TestTable(PrepareLesson, ". 1n 2n 1");
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        // The hand points at GeneratorBg, but the button that gets pressed lies below it, so the
        // lesson has to search the children as well.
        new SceneObject("Lid", new SceneObject("GeneratorBg", canvas.Transform).Transform).Add<MiniBaseButton>();
        new SceneObject("MergeOrderCompleteButton", canvas.Transform).Add<MiniBaseButton>();
        var hand = new Hand();
        MergeGameTutorialManager.Instance.pointerInfo = hand;
        MergeGameTutorialManager.Instance.StartRoutine(MergeGameTutorialManager.Instance.Init());
        table.Game.Frames(2);

        Assert.Equal("GeneratorBg", hand.Shows);
        table.Drag((3, 0), (1, 0)); // not yet
        Assert.Equal([". 1n 2n 1"], table.Rows);
        Assert.False(table.Map.GenerateNewNeighborTile(3, table[1, 0])); // no hen lays into the cell of the lesson
        // The only bare cell is (0, 0), so the new 1 lands there. That is why the hand points from
        // 0_0 to 1_0 in the next step.
        Assert.True(table.Map.GenerateNewTile(2, null));
        Press("Lid");
        table.Game.Frames(2);
        Assert.Equal("0_0 > 1_0", hand.Shows);
        // This 1 would fit the net as well as the other, but only the move that is shown may be
        // made. It is still at (3, 0) when the chain has become a 3.
        table.Drag((3, 0), (1, 0)); // this one isn't meant
        table.Drag((0, 0), (1, 0));
        Assert.Equal("1_0 > 2_0", hand.Shows);
        // The first merge has made a free 2 at (1, 0), which now opens the net over the 2 at (2,
        // 0).
        table.Drag((1, 0), (2, 0));
        Assert.Equal([". . 3 1"], table.Rows);
        Assert.Equal("MergeOrderCompleteButton", hand.Shows);
        Press("MergeOrderCompleteButton");
        table.Game.Frames(2);
        // The hand is hidden, and the end of the lesson has already reached the saved game.
        Assert.Equal(("", true), (hand.Shows, table.Host.Saved!.IsTutorialComplete));
        Assert.False(MergeGameTutorialManager.IsLessonOn);
    }

    /// <summary>Nothing else on the board can be touched before it is over.</summary>
    [Theory]
    [InlineData("GeneratorBg", true)] // the trunk is pressed, but gives nothing
    [InlineData("GeneratorBg", false)]
    [InlineData("MergeOrderCompleteButton", true)]
    public void The_lesson_waits_for_no_button_and_no_pair_that_isnt_there(string button, bool isPressed)
    {
        // Just one of the two buttons exists in each case. With the trunk alone, its press brings
        // no new thing, so the steps after it are passed over. With the order button alone, the
        // lesson goes straight to that.
        using var table = new TestTable(PrepareLesson, ". 1n 2n 1");
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        new SceneObject(button, canvas.Transform).Add<MiniBaseButton>();
        MergeGameTutorialManager.Instance.pointerInfo = new Hand();
        MergeGameTutorialManager.Instance.StartRoutine(MergeGameTutorialManager.Instance.Init());
        table.Game.Frames(5);
        Assert.True(MergeGameTutorialManager.IsLessonOn);
        if (isPressed) Press(button);
        table.Game.Frames(5);
        Assert.Equal(!isPressed, MergeGameTutorialManager.IsLessonOn);
        table.Drag((3, 0), (1, 0));
        // The same drag tells whether the board is free again: after the lesson the 1 merges with
        // the net at (1, 0), and during it nothing moves.
        Assert.Equal([isPressed ? ". 2 2n ." : ". 1n 2n 1"], table.Rows);
    }

    /// <summary>Whoever has had it never sees it again, so it mustn't begin in vain.</summary>
    [Theory]
    [InlineData(1, ". 1n 2n", true)]
    [InlineData(1, ". . 2n", false)]
    [InlineData(1, ". 1n .", false)]
    [InlineData(0, ". 1n 2n", false)]
    public void The_lesson_only_comes_where_its_things_lie_and_it_is_switched_on(int isOn, string row, bool comes)
    {
        using var table = new TestTable(PrepareLesson, row);
        // Set after the table was built, so the switch has to be read when the lesson is about to
        // begin.
        table.Host.Settings["merge_tutorial_enabled"] = isOn;
        MergeGameTutorialManager.Instance.pointerInfo = new Hand();
        MergeGameTutorialManager.Instance.StartRoutine(MergeGameTutorialManager.Instance.Init());
        // No frame has passed since the routine was started, so the mark must be saved within that
        // call. The rows show what it needs: a 1 at (1, 0) and a 2 at (2, 0), both there, and the
        // switch on.
        Assert.Equal(comes, table.Host.Saved!.IsTutorialComplete);
    }

    [Fact]
    public void Nobody_reads_about_a_thing_that_was_handed_over()
    {
        using var table = new TestTable("1 2");
        var place = new SceneObject("Canvas").Add<Canvas>().Transform;
        var area = new SceneObject("Info", place).Add<InfoArea>();
        area.InfoPage = new SceneObject("Page", place);
        (area.InfoPageItemName, area.InfoPageLevel) = (NewPart<Label>(), NewPart<Label>());
        (area.InfoPageDescription, area.Placeholder, area.InfoButton) = (NewPart<Label>(), NewPart<Label>(), NewPart<MiniBaseButton>());
        table.Game.Frames(2);
        table.Tap((1, 0));
        // A 2 is the second step of its chain, hence level 2.
        Assert.Equal((true, "Level 2"), (area.InfoPage.ActiveSelf, area.InfoPageLevel.Text));
        // The chosen thing goes without another tap, so the page has to notice by itself that it
        // is gone and give way to the placeholder.
        TileRemoveManager.Instance.RemoveMergeItemFromBoard(2);
        table.Game.Frames(2);
        Assert.Equal((false, true), (area.InfoPage.ActiveSelf, area.Placeholder.Object.ActiveSelf));

        T NewPart<T>() where T : Component, new() => new SceneObject("Part", place).Add<T>();
    }

    /// <summary>
    /// The lesson is not switched on in this host, so its routine comes to nothing. The trunk must
    /// then get its callback for holding, and not wait for a lesson that never ends.
    /// </summary>
    [Fact]
    public void Where_no_lesson_comes_things_come_as_long_as_the_button_is_held()
    {
        using var table = new TestTable("1 2");
        var place = new SceneObject("Canvas").Add<Canvas>().Transform;
        var area = new SceneObject("Trunk", place).Add<GeneratorArea>();
        (area.GeneratorBasket, area.GeneratorButton) = (place, new SceneObject("Lid", place).Add<MiniBaseButton>());
        area.StoreButton = new SceneObject("Store", place).Add<MiniBaseButton>();
        MergeGameTutorialManager.Instance.StartRoutine(MergeGameTutorialManager.Instance.Init());
        table.Game.Frames(2);
        Assert.NotNull(area.GeneratorButton.OnHoldCallback);
    }

    private static void PrepareLesson(FakeHost host)
    {
        // One value serves both as the switch and as the id of the thing to merge. The y values
        // stay unset and read as 0, so the nets of the lesson are expected at (1, 0) and (2, 0) of
        // the bottom row.
        host.Settings["merge_tutorial_enabled"] = host.Settings["merge_tutorial_item_definition_id"] = 1;
        (host.Settings["merge_tutorial_first_merge_point_x"], host.Settings["merge_tutorial_second_merge_point_x"]) = (1, 2);
    }

    /// <summary>
    /// Calls the listeners directly and uses no finger, so it doesn't test whether the button could
    /// be reached. The name must exist in the scene.
    /// </summary>
    private static void Press(string button) => Scenes.Find(button)!.Get<MiniBaseButton>()!.Clicked.Invoke();

    /// <summary>
    /// Cells come in the order of the board's own list, and tests compare them in that order.
    /// Things with another kind of animator are left out.
    /// </summary>
    private static List<Point> Growing(TestTable table) => [.. table.Map.GetBoardValuesList()
        .Where(cell => cell.Item.TileBehaviour.GetAnimator() is NormalAnimatonController { Animator: var animator }
            && animator.Current().Name == TileClips.Hint)
        .Select(cell => cell.Position)];

    /// <summary>
    /// Keeps only the latest instruction, as text: the name of a target, or a move such as "0_0
    /// &gt; 1_0". After Hide nothing is left, which is how a test sees that the lesson is over.
    /// </summary>
    private sealed class Hand : ITutorialPointer
    {
        public string Shows { get; private set; } = "";

        public void PointAt(SceneObject target) => Shows = target.Name;
        public void ShowMove(TileCell source, TileCell destination) => Shows = $"{source.Position} > {destination.Position}";
        public void Hide() => Shows = "";
    }
}
