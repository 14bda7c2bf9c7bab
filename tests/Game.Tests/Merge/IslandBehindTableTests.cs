/*
 * Starts something on the island, sends the player to the merge table, and checks that no popup
 * opens there and that what was due appears after the return. Two theories instead read the
 * tooltip that AddMergeGuide brings up for different levels, event phases and numbers of served
 * orders. SitDown is the shared way to the table and returns once the board is loaded; HideMerge
 * or Escape leads back. The tests end by asserting that the game has gathered no errors.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.Retelling;
using BrindleCove.Game.Tests.Map.Touch;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.Game.Tests.Merge;

/// <summary>Work that was ordered before goes on while the player sits at the merge table, and opens no window over it.</summary>
public sealed class IslandBehindTableTests
{
    private const int Compost = 1200;

    [Fact]
    public void A_letter_that_is_dug_out_meanwhile_is_read_when_the_player_is_back()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<LetterReader>().Take(game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Select(item => item.Definition).First(item => item is { ItemType: MapItemType.RestorableBuilding, ItemSubType: "Jetty" }));
        SitDown(game);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        game.Get<IMergeLaunchManager>().HideMerge(ignoreSave: false);
        game.RunUntil(() => game.IsShown(nameof(FoundPagePopup)));
        // The wait ends as soon as the page is shown, so this proves that it was not shown before
        // the player was back.
        Assert.False(game.Get<IMergeLaunchManager>().IsAway);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_goes_to_the_table_right_after_mending_the_ship_gets_their_reward_when_they_are_back()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var (ships, ship, popups) =
            (game.Get<ISailManager>(), game.ItemOf(MapItemType.SailBuilding).Definition, game.Get<PopupManager>());
        ships.HardSetStage(ship, 1);
        Assert.True(ships.UpgradeSailStage(ship, spendImmediately: false));
        SitDown(game);
        // With the two seconds in SitDown, the reward has six seconds in which it could wrongly
        // turn up over the board.
        game.Seconds(4);
        Assert.False(popups.IsAnyPopupOpen());
        game.Get<IMergeLaunchManager>().HideMerge(ignoreSave: false);
        game.RunUntil(popups.IsOpen<SailUpgradeRewardPopup>);
        Assert.False(game.Get<IMergeLaunchManager>().IsAway);
        Assert.Empty(game.Errors);
    }

    /// <summary>Nor from a window on the island.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_comes_too_late_to_their_work_calls_nobody_from_the_table(bool isAtTable)
    {
        // Both orders below are accepted, but 10 energy pays for one pine: at the end 0 is left
        // and one tree still stands, so the second order fails when its turn comes.
        using var game = new TouchGame(
            TouchGame.Island().With(MapItemType.Tree, "Pine", 4, 4).With(MapItemType.Tree, "Pine", 14, 14), energy: 10);
        foreach (var tree in game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems())
            Assert.True(game.Removals.TryRemoveMapItem(tree, isApplicationQuiting: false, partialRemovable: true));
        if (isAtTable) SitDown(game.Whole);
        else game.Get<InventoryArea>().OpenStorage();
        // Taken before the work runs: null at the table, otherwise the storage window. The same
        // value must be uppermost afterwards, so a popup opened over either is caught.
        var (popups, open) = (game.Get<PopupManager>(), game.Get<PopupManager>().Uppermost);
        Assert.Equal(isAtTable, open == null);
        game.Loop.RunUntil(game.Removals.IsQueueEmpty, 40);
        Assert.Equal((0, 1), (game.Energy, game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().Count));
        Assert.Same(open, popups.Uppermost);
        Assert.Empty(game.Whole.Errors);
    }

    [Theory]
    [InlineData(10, false, "14")]
    [InlineData(20, false, "{0}")]
    [InlineData(20, true, "23 hours")]
    public void Who_looks_for_goods_of_the_table_hears_when_one_gets_there(int level, bool sleeps, string said)
    {
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level) = ("Base", level);
            if (sleeps) options.Content = content => content.ChangeTable("CascadeEvents", table =>
            {
                // Each track is awake for 1 second and asleep for 604799, together one week. That
                // sleep is 6 days, 23 hours, 59 minutes and 59 seconds, hence the 23 hours
                // expected in the text.
                var weeks = table["CascadeEventInfos"]!.AsArray().First(row => (string?)row!["FeatureType"] == "Merge")!["TrackInfos"]!;
                foreach (var week in weeks.AsArray())
                    (week!["ActiveDuration"], week["SleepDuration"]) = (1, 604799);
            });
        });
        game.TapTitleAway();
        game.Get<IGuideManager>().AddMergeGuide(Compost);
        game.Seconds(1);
        // The name of the goods comes from the running game, so it is filled in here for {0}. Line
        // breaks become spaces, or a phrase wrapped over two lines would not be found.
        Assert.Contains(said.Replace("{0}", game.Get<GoodsNames>().Of(Compost), StringComparison.Ordinal),
            game.Get<TooltipComponent>().Text.Text.ReplaceLineEndings(" "), StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    /// <summary>Some press the key until they see that it has helped.</summary>
    [Fact]
    public void Nobody_is_asked_on_the_way_to_the_table_or_back_whether_they_want_to_quit()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(2);
        var (loft, popups) = (game.Get<IMergeLaunchManager>(), game.Get<PopupManager>());
        loft.StartMerge();
        game.Frames(6);
        game.Press(Key.Escape);
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        game.Seconds(2);
        Assert.False(popups.IsAnyPopupOpen());
        // HideMerge isn't called here, so the Escapes themselves must bring the player back. The
        // repeats, 0.3 seconds apart, must not raise the question either.
        for (var i = 0; i < 4; i++)
        {
            game.Press(Key.Escape);
            game.Seconds(0.3f);
            Assert.False(popups.IsAnyPopupOpen());
        }

        game.RunUntil(() => !loft.IsAway);
        game.Seconds(2);
        // On the island Escape must open a popup again, which shows that the silence before was
        // not due to a dead key.
        game.Press(Key.Escape);
        game.RunUntil(popups.IsAnyPopupOpen);
        Assert.Empty(game.Errors);
    }

    /// <summary>The row of a week can be served to its end. Who still needs something from there can only wait.</summary>
    [Theory]
    [InlineData(Compost, 0, "customers pay with")]
    [InlineData(Compost, 1, "lays the table again in")]
    [InlineData(-1, 0, "stands in the net loft")] // a quest asks for orders, not for goods
    [InlineData(-1, 1, "lays the table again in")]
    public void Nobody_is_sent_to_customers_who_have_all_been_served(int goods, int served, string said)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        // Counted from the loaded content, so that served 1 means all orders and 0 means none,
        // however many there are.
        var all = game.Get<MergeInfoManager>().MergeOrderInfoCollection.MergeOrderInfos.Count;
        game.Get<DataManager>().SetData(WispDataConstants.WISPDATA_KEYWORD_MERGEGAME,
            new WispMergeGameData { IsInitial = 1, CompletedOrderCount = served * all });
        game.Get<IGuideManager>().AddMergeGuide(goods);
        game.Seconds(1);
        Assert.Contains(said, game.Get<TooltipComponent>().Text.Text.ReplaceLineEndings(" "), StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    /// <summary>It is said once in their life, and nobody reads it below the board.</summary>
    [Fact]
    public void What_is_new_is_told_when_the_player_is_back()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 15)).KeepStill();
        game.TapTitleAway();
        SitDown(game);
        // Three chances to speak at the table. If one of them used up the message, the stroll
        // after the return would bring no bubble with it.
        for (var i = 0; i < 3; i++)
        {
            Stroll();
            game.Seconds(3);
        }

        game.Get<IMergeLaunchManager>().HideMerge(ignoreSave: false);
        game.RunUntil(() => !game.Get<IMergeLaunchManager>().IsAway);
        game.Seconds(2);
        Stroll();
        Assert.Contains("stall", Scenes.First<BaseSpeechBubbleUI>()?.Text.Text, StringComparison.Ordinal);
        Assert.Empty(game.Errors);

        void Stroll()
        {
            // Fired by hand, so the test need not wait until a character has really walked; the 30
            // frames give the bubble time to appear.
            game.Get<SignalBus>().Fire(new CharacterIdleMoveEndedSignal("Tobo"));
            game.Frames(30);
        }
    }

    /// <summary>
    /// IsManagerActive is asked first, so Instance is read only once a manager is active. The two
    /// seconds at the end give a popup time to open, which callers rely on when they assert that
    /// there is none.
    /// </summary>
    private static void SitDown(TestGame game)
    {
        game.Get<IMergeLaunchManager>().StartMerge();
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        game.Seconds(2);
    }
}
