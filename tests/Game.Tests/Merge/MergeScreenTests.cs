/*
 * Plays the merge table through the whole running game, with taps, drags, keys and window events,
 * and checks what the player sees, pays and gets back. Most tests start from the statically
 * imported Open, which leaves them at the table; those about the way there start on the island and
 * call StartMerge themselves. They then act, let game time pass, and compare counts, popups and
 * scenes. The board, its tile generator and the scenes are reached through statics such as
 * TileMap.Instance, so these may be asked only while the table is open. Nearly all that happens
 * needs some seconds or frames before it can be checked.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Merge;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.Game.Merge.Popup;
using BrindleCove.Game.Merge.Table;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Lesson;
using BrindleCove.MergeGame.Play;
using BrindleCove.Support.LongPlay;
using static BrindleCove.Game.Tests.Merge.TableGame;

namespace BrindleCove.Game.Tests.Merge;

public sealed class MergeScreenTests
{
    /// <summary>
    /// Compost is a good that lies in the inventory and is asked for with game.Count. Soup and Boat
    /// are definitions of things on the board and go to GenerateTile.
    /// </summary>
    private const int Compost = 1200, Soup = 20, Boat = 407;

    /// <summary>
    /// Walks the whole lesson in its order: one thing out of the trunk, two merges, one order
    /// handed in. The steps can't change places, because the lesson lets through just the step it
    /// is showing.
    /// </summary>
    [Fact]
    public void Who_follows_the_hand_has_served_a_customer_and_leaves_by_escape()
    {
        using var game = Open(playsLesson: false);
        game.Seconds(1);
        game.Loop.Finger.Hold(game.PlaceOf("GeneratorButton"), 0.15f); // nobody has to be quick
        game.Seconds(1);
        // Tap throws when the button can't be reached, so the exception itself proves that the
        // lesson keeps the rest of the screen shut.
        Assert.Throws<InvalidOperationException>(() => game.Tap("TileInfoButton")); // nothing but what the hand shows
        var energy = Energy(game);
        // The lesson has gone on to the merge by now, so a second tap on the trunk must neither
        // bring a thing nor cost energy.
        game.Tap("GeneratorButton");
        Assert.Equal(energy, Energy(game));
        // The thing in column 3 goes onto the one in column 4, and what comes of it goes on to
        // column 5, so the second merge needs the first.
        Merge(game, 3, 4);
        Merge(game, 4, 5);
        game.Seconds(1);
        game.Tap("MergeOrderCompleteButton");
        Assert.Equal(1, game.Count(Compost)); // before anything has flown
        game.Seconds(4);
        // Order 0, with which a new table begins, has made room for order 1.
        Assert.Equal([1], game.Get<MergeOrderManager>().GetActiveOrders());

        game.Press(Key.Escape);
        game.RunUntil(() => !Scenes.IsLoaded(MergeTableScene.Name));
        // Escape leaves at once. A popup here would mean that the key had opened a question or a
        // menu instead.
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// A press of 0.15 seconds is longer than a quick tap but must not yet count as holding the
    /// trunk down, which goes on drawing. Finger and space bar are tried in turn, so the energy
    /// falls by one and then by one more.
    /// </summary>
    [Fact]
    public void A_slow_click_on_the_trunk_brings_one_thing()
    {
        using var game = Open();
        var energy = Energy(game);
        game.Loop.Finger.Hold(game.PlaceOf("GeneratorButton"), 0.15f);
        Assert.Equal(energy - 1, Energy(game));
        // The key goes down and comes up in two reports, with 0.15 seconds between them, to be as
        // slow as the finger was.
        game.Loop.Window.Report(new PlatformEvent.KeyChanged(Key.Space, true, false, false));
        game.Seconds(0.15f);
        game.Loop.Window.Report(new PlatformEvent.KeyChanged(Key.Space, false, false, false));
        game.Seconds(1);
        Assert.Equal(energy - 2, Energy(game));
    }

    [Fact]
    public void Nothing_more_comes_out_of_the_trunk_once_the_finger_has_slid_off_it()
    {
        using var game = Open();
        game.Loop.Finger.Press(game.PlaceOf("GeneratorButton"));
        game.Loop.Finger.SlideTo(Screen.Size / 2, seconds: 0.2f);
        // Read after the slide, since things may rightly have come out while the finger was still
        // on the trunk. The finger stays down for the second that follows, so it is the place and
        // not the release that stops the trunk.
        var energy = Energy(game);
        game.Seconds(1);
        game.Loop.Finger.Release();
        Assert.Equal(energy, Energy(game));
    }

    /// <summary>
    /// Leaves in the middle of the lesson, after its first step, by either way out. Having seen a
    /// part of it must count as having had it.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_leaves_the_lesson_is_let_go_and_has_had_it_for_life(bool byKey)
    {
        using var game = Open(playsLesson: false);
        game.Seconds(1);
        game.Tap("GeneratorButton");
        game.Seconds(1);
        if (byKey) game.Press(Key.Escape);
        else game.Tap("CloseTableButton");
        game.RunUntil(() => !Scenes.IsLoaded(MergeTableScene.Name));
        game.CloseFor(8 * 24 * 60 * 60); // there is another week on the table
        game.Get<IMergeLaunchManager>().StartMerge();
        // IsLessonOn says something only once the manager is ready. Asked sooner, it could be
        // false just because the lesson hadn't begun yet.
        game.RunUntil(() => MergeGameTutorialManager.IsManagerActive() && MergeGameTutorialManager.Instance.IsReady);
        Assert.False(MergeGameTutorialManager.IsLessonOn);
        Assert.Empty(game.Errors);
    }

    /// <summary>A quest may end on the island while they are on their way.</summary>
    [Fact]
    public void A_scene_that_is_due_when_the_door_opens_waits_until_they_are_back()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        var (loft, story) = (game.Get<IMergeLaunchManager>(), game.Get<CutscenePlayQueue>());
        loft.StartMerge();
        // Two frames are enough to be on the way but not yet at the table, and that is the moment
        // at which the scene falls due.
        game.Frames(2);
        story.Enqueue("cs_2251_pre", "Base");
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        game.Seconds(5);
        // Five seconds at the open table, and the scene is neither playing nor about to.
        Assert.False(story.IsWaitingPlaying() || story.IsPlaying());

        loft.HideMerge(ignoreSave: false);
        game.RunUntil(() => story.IsWaitingPlaying() || story.IsPlaying(), 30);
        // The scene has begun by now, so this shows that it didn't begin before they were back.
        Assert.False(loft.IsAway);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nobody_reaches_the_island_through_the_fog_on_the_way_to_the_table_and_back()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        // The place of the chart is read while the island is in view, because the taps in the fog
        // have to go to that same spot.
        var (loft, popups, chart) = (game.Get<IMergeLaunchManager>(), game.Get<PopupManager>(), game.PlaceOf("ExpeditionArea"));
        loft.StartMerge();
        Try();
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        game.Seconds(5);
        loft.HideMerge(ignoreSave: false);
        // The table is no longer active here but the way back isn't over, so the next Try falls
        // into the fog of the return.
        game.RunUntil(() => !game.Get<MiniGameManager>().IsMiniGameActive);
        Try();
        game.RunUntil(() => !loft.IsAway);
        // The same tap on the same spot now opens a popup. Without this, the taps before might
        // have failed only by missing the chart.
        game.Loop.Finger.Tap(chart);
        game.RunUntil(popups.IsAnyPopupOpen);

        // Checks the lock as well as the tap, since a tap that does nothing could also have come
        // too early to reach anything.
        void Try()
        {
            game.Frames(2);
            Assert.True(game.Get<IMapInteractionManager>().GetAllMapItemInteractionsLockBin().IsLocked());
            game.Loop.Finger.Tap(chart);
            game.Seconds(0.5f);
            Assert.False(popups.IsAnyPopupOpen());
        }
    }

    [Fact]
    public void The_island_keeps_its_view_while_somebody_plays_at_the_table()
    {
        using var game = Open();
        var island = game.Get<CameraZoomController>();
        island.CenterZoom();
        var zoom = island.GetZoom();
        // Wheel and plus key would both zoom the island if its controller still listened. The
        // wheel turns over a cell of the board, where a player's pointer would be.
        game.Loop.Window.Report(new PlatformEvent.Wheel(new(0, 1), PixelOf(TileMap.Instance[new(3, 2)]!)));
        game.Seconds(1);
        game.Press(Key.Plus);
        game.Seconds(1);
        Assert.Equal(zoom, island.GetZoom());
    }

    [Fact]
    public void Prices_of_the_island_stay_away_when_a_window_of_the_table_closes()
    {
        using var game = Open();
        var (prices, popups) = (game.Get<BasicMapItemInteractionHandler>().Bubbles, game.Get<PopupManager>());
        popups.Queue(new PopupData(nameof(MergeInfoPopup)));
        game.RunUntil(popups.IsAnyPopupOpen);
        game.Seconds(1);
        game.Press(Key.Escape);
        game.RunUntil(() => !popups.IsAnyPopupOpen());
        // Closing a window usually gives the island its price bubbles back, but the table still
        // lies over it.
        Assert.False(prices.IsShown);
        game.Get<IMergeLaunchManager>().HideMerge(ignoreSave: false);
        game.RunUntil(() => !Scenes.IsLoaded(MergeTableScene.Name));
        // The other half of the rule: the bubbles do come back with the island, so they weren't
        // simply lost.
        Assert.True(prices.IsShown);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void An_order_that_was_open_beyond_the_end_of_a_shorter_row_can_be_served()
    {
        using var game = Open();
        var orders = game.Get<MergeOrderManager>();
        // Loads two orders as if from a save, with numbers that the row of orders doesn't reach
        // any more.
        orders.LoadActiveOrders([998, 999]);
        var last = orders.GetMergeOrderInfo(999);
        // Puts exactly what the order asks for on the table. No time passes before it is handed
        // in, so things must count from the moment they are generated.
        foreach (var (thing, count) in orders.GetRequirements(last))
            for (var i = 0; i < count; i++) TileGenerateManager.Instance.GenerateTile(thing);
        Assert.NotNull(orders.TryHandIn(last));
        // Order 998 mustn't stay behind either, though nobody has served it.
        Assert.Empty(orders.GetActiveOrders());
    }

    [Fact]
    public void Odda_pays_for_what_one_gives_her_once_she_has_asked()
    {
        using var game = Open();
        TileGenerateManager.Instance.GenerateTile(Boat);
        game.Seconds(1);
        var boat = Find(Boat);
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        // The tap picks the boat, which is what the trash button then asks about.
        game.Loop.Finger.Tap(PixelOf(boat.Cell));
        game.Seconds(0.5f);
        game.Tap("TrashButton");
        game.Seconds(0.5f);
        // Escape answers no, so the boat has to be where it was, with its data untouched.
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.Equal(Boat, boat.SaveData?.DefinitionId);

        game.Tap("TrashButton");
        game.Seconds(0.5f);
        Scenes.First<ConfirmationPopup>()!.RedButton.OnSubmit();
        game.Frames(2);
        Assert.Null(boat.SaveData);
        // The boat brings 64 coins, and they are counted two frames after the answer.
        Assert.Equal(coins + 64, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_one_carries_to_a_customer_doesnt_vanish_behind_their_order()
    {
        using var game = Open();
        TileGenerateManager.Instance.GenerateTile(Boat);
        game.Seconds(1);
        var (finger, order) = (game.Loop.Finger, UIUtils.GetWorldRectCenter(Scenes.First<MergeOrderItem>()!.Rect()));
        finger.Press(PixelOf(Find(Boat).Cell));
        finger.SlideTo(PixelOf(TileMap.Instance[new(3, 3)]!), 0.3f);
        // Over the board the thing itself follows the finger. The extra picture appears just where
        // an order would cover it.
        Assert.False(game.IsShown("HeldPicture"));
        finger.SlideTo(order, 0.3f);
        game.Seconds(1);
        Assert.True(game.IsShown("HeldPicture"));
        var picture = Scenes.First<HeldThing>()!.Object.GetBelow<Image>()!;
        // The picture has to hang at the finger, so its middle may be 40 at most from the middle
        // of the order.
        Assert.InRange(Vector2.Distance(order, UIUtils.GetWorldRectCenter(picture.Rect())), 0, 40);
        finger.Release();
        game.Seconds(1);
        Assert.False(game.IsShown("HeldPicture"));
        Assert.Empty(game.Errors);
    }

    /// <summary>It may come to the place of the one that was held last.</summary>
    [Fact]
    public void What_comes_out_of_the_trunk_flies_behind_what_hangs_before_the_table()
    {
        using var game = Open();
        TileGenerateManager.Instance.GenerateTile(Boat);
        game.Seconds(1);
        var boat = Find(Boat);
        // Carries the boat once, so that its element has been held, and then sells it. The emptied
        // element can be used again for a new thing, which must not inherit anything from having
        // been held.
        game.Drag(PixelOf(boat.Cell), PixelOf(TileMap.Instance.GetEmptyCells()[0]));
        game.Seconds(1);
        game.Tap("TrashButton");
        game.Seconds(0.5f);
        Scenes.First<ConfirmationPopup>()!.RedButton.OnSubmit();
        game.Seconds(1);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.MergeEnergy, 99);
        // Taps until the boat's old element holds something again, as that is the one at risk. If
        // it never does, the range check ends the loop after a hundred taps.
        for (var taps = 0; boat.SaveData == null; taps++)
        {
            Assert.InRange(taps, 0, 99);
            game.Tap("GeneratorButton");
            // Looks at single frames, because a picture that shows up during the flight would be
            // gone again by its end.
            for (var frames = 0; frames < 20; frames++)
            {
                game.Frames(1);
                Assert.False(game.IsShown("HeldPicture"));
            }
        }
    }

    /// <summary>
    /// The pack costs 22 gems. With 22 nothing is left and 120 energy comes in; with 21 the
    /// purchase fails, and neither gems nor energy may change.
    /// </summary>
    [Theory]
    [InlineData(22, 0, 120)]
    [InlineData(21, 21, 0)]
    public void Elbow_grease_costs_gems_and_is_there_at_once(int gems, int left, int gained)
    {
        using var game = Open();
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, gems);
        var energy = Energy(game);
        game.Tap("PermanentStoreButton");
        game.Seconds(1);
        var pack = Scenes.All<MergeShopItem>()[1];
        pack.PurchaseButton.OnSubmit();
        game.Seconds(0.5f);
        game.AgreeToSpendGems();
        game.Seconds(4);
        Assert.Equal(left, game.Count(ExchangeType.Score, ScoreType.Gem));
        Assert.Equal(energy + gained, Energy(game));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_shop_counts_no_time_once_nothing_is_missing()
    {
        using var game = Open();
        // One short of the full 100, so a single unit has to grow, and 25 seconds are enough for
        // that.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.MergeEnergy, 99);
        game.Tap("PermanentStoreButton");
        game.Seconds(1);
        var clock = Scenes.First<MergeShopPopup>()!.Clock.Root.Object;
        Assert.True(clock.ActiveSelf);
        game.Seconds(25);
        Assert.Equal((100, false), (Energy(game), clock.ActiveSelf));
        Assert.Empty(game.Errors);
    }

    /// <summary>The table asks nobody to count, to wait or to come back.</summary>
    [Fact]
    public void Energy_and_the_day_of_the_harvest_are_only_seen_by_whoever_needs_or_seeks_them()
    {
        using var game = Open();
        var (gauge, trunk, sign) = (Scenes.First<GreaseGauge>()!, Scenes.First<MergeGeneratorArea>()!, Scenes.First<HarvestSign>()!);
        // Sixty is neither full nor empty, the state in which nothing needs to be shown.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.MergeEnergy, 60);
        PointAt(Screen.Size / 2);
        Assert.Equal((0, 0, false), (gauge.Sight.Alpha, sign.Day.Alpha, trunk.TimeDifferenceUI.Root.Object.ActiveInHierarchy));
        PointAt(UIUtils.GetWorldRectCenter(gauge.Surroundings));
        Assert.Equal(1, gauge.Sight.Alpha);
        PointAt(UIUtils.GetWorldRectCenter(sign.Rect()));
        // The day appears beside the sign without its words, and the gauge has faded again now
        // that the pointer has left it.
        Assert.Equal((0, 1, false), (gauge.Sight.Alpha, sign.Day.Alpha, sign.Words.ActiveSelf));
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.MergeEnergy, 0);
        PointAt(Screen.Size / 2);
        // With no energy left, the gauge and the waiting time show by themselves, although the
        // pointer is back in the middle.
        Assert.Equal((1, 0, true), (gauge.Sight.Alpha, sign.Day.Alpha, trunk.TimeDifferenceUI.Root.Object.ActiveInHierarchy));
        Assert.Empty(game.Errors);

        // Waits long enough after the move for the fading to end, so that the alphas can be
        // compared as exact zeros and ones.
        void PointAt(Vector2 pixels)
        {
            game.Loop.Window.Report(new PlatformEvent.MouseMoved(pixels));
            game.Seconds(5);
        }
    }

    /// <summary>Somebody makes the window smaller while the hand shows a move.</summary>
    [Fact]
    public void The_hand_of_the_lesson_stays_on_the_table()
    {
        using var game = Open(playsLesson: false);
        game.Seconds(1);
        game.Tap("GeneratorButton");
        game.Seconds(1);
        game.Loop.Window.Resize(new(1000, 700));
        game.Seconds(0.1f);
        var hand = Scenes.All<Canvas>().Single(part => part.Object.Name == "PointerInfo").Transform;
        // Both cells are measured after the resize. Places from before it would belong to the old
        // layout.
        var (from, to) = (PixelOf(TileMap.Instance[new(3, 2)]!), PixelOf(TileMap.Instance[new(4, 2)]!));
        // Follows the hand for two seconds in steps of 0.1. It may be anywhere between the two
        // cells, but has to stay in their row.
        for (var i = 0; i < 20; i++)
        {
            game.Seconds(0.1f);
            Assert.InRange(hand.Position.X, from.X - 1, to.X + 1);
            Assert.Equal(from.Y, hand.Position.Y, tolerance: 1);
        }
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_full_table_costs_nothing_and_an_empty_trunk_takes_no_tap()
    {
        using var game = Open();
        while (TileMap.Instance.GetEmptyCells().Count > 0) TileGenerateManager.Instance.GenerateTile(Soup);
        game.Seconds(1);
        var energy = Energy(game);
        game.Tap("GeneratorButton");
        // There is no free cell for a new thing, so the trunk must not take energy for it.
        Assert.Equal(energy, Energy(game));

        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.MergeEnergy, 0);
        game.Seconds(1);
        Assert.False(game.IsShown("GeneratorButton"));
        Assert.True(game.IsShown("StoreButton"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void On_islands_that_come_and_go_a_button_opens_the_table()
    {
        using var game = TestGame.Start(options => (options.Island, options.Later) = ("Base", IslandTime.SecondsTo(1, 0)));
        // The dock has no working table button on the island at the start, which gives the check
        // after the journey its meaning.
        Assert.False(game.IsShown("MergeArea") && game.Get<MergeArea>().IsOn);
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventStartPopup>(), 30);
        game.Seconds(1);
        game.Press(Key.Escape);
        game.Seconds(2);
        game.Get<EventTravel>().LoadCurrentMap();
        // The map can be loaded while the journey is still under way, so both have to be waited
        // for.
        game.RunUntil(() => game.Get<MapEventManager>().IsEventMapLoaded() && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
        new Beachcomber(game).ListenToStory();

        Assert.True(game.Get<MergeArea>().IsOn);
        game.TapInDock<MergeArea>();
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        game.PlayMergeLesson();
        game.Seconds(5);
        game.Press(Key.Escape);
        game.RunUntil(() => !Scenes.IsLoaded(MergeTableScene.Name));
        game.Seconds(1);
        // Leaving the table leads back to the island they came from, and not to the first one.
        Assert.True(game.Get<MapEventManager>().IsEventMapLoaded());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Drags within row 2 from one column to another, then waits so that the merged thing lies
    /// ready for the next drag.
    /// </summary>
    private static void Merge(TestGame game, int from, int to)
    {
        game.Drag(PixelOf(TileMap.Instance[new(from, 2)]!), PixelOf(TileMap.Instance[new(to, 2)]!));
        game.Seconds(0.5f);
    }
}
