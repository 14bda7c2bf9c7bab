/*
 * Covers the post that sells tree beds: buying beds, the limits on beds and trees by level, the
 * search for a bed that can bear a wanted fruit, and what becomes of an orchard when saves or
 * content change. Most tests start from OrchardGame.NewGame, often with a second bed, and bend the
 * content tables before the game loads them. Some act by taps, others queue the window's data or
 * call the manager, and they read the outcome from the open popup or from the models. After
 * CloseFor the managers are fetched anew.
 */
using System.Text.Json;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Buildings.TreeFarms.Popup;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.Headless;
using static BrindleCove.Game.Tests.Buildings.Farming.OrchardGame;

namespace BrindleCove.Game.Tests.Buildings.Farming;

public sealed class OrchardPostTests
{
    [Fact]
    public void Beds_are_bought_at_the_post_until_there_are_enough()
    {
        // A bed on this pivot would cover x from 20 to 22 and one on the pivot at 21 covers 21 to
        // 23, so once the latter is laid this place is lost.
        using var game = NewGame(island => island.WithMeta(MetaType.TreeFarmBedPivot, 20, 65, "Main")); // one would reach into another
        game.Give(ExchangeType.Score, ScoreType.Coin, 1000);
        game.Whole.Tap(Post);
        game.Whole.Seconds(1);
        game.Whole.Tap("BuildButton");
        game.Whole.Tap("BuildButton"); // a double click buys one
        game.Whole.Seconds(0.5f);
        // A bed costs 150, so one purchase leaves 850 of the 1000 coins, where two would leave
        // 700.
        Assert.Equal(850, game.Coins);
        Assert.Equal(TreeFarmState.Empty, game.Get<ITreeFarmManager>().GetTreeFarmModel(ItemAt(game, 21, 65).Definition).State);
        // This bed goes to the pivot at 16, 65, the last place that is free. The tap after it
        // finds none and must take no coins, so 700 remain.
        game.Whole.Tap("BuildButton");
        game.Whole.Seconds(0.5f);
        game.Whole.Tap("BuildButton"); // there is no place for it
        Assert.Equal(700, game.Coins);
        game.Whole.Press(Key.Escape);
        // The purchase has to survive a restart, not just show on the running map.
        game.Whole.CloseFor(10);
        Look(game);
        Assert.Equal("TreeFarmBed", ItemAt(game, 21, 65).Definition.ItemSubType);
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>None stands on the island, so nothing else would have its look loaded.</summary>
    [Fact]
    public void A_post_can_sell_a_kind_of_bed_of_its_own()
    {
        using var game = NewGame(change: content =>
        {
            content.ChangeTable("TreeFarmBeds", table =>
            {
                // A JSON node that has a parent can't be added to a second place, so the row is
                // cloned. The clone keeps all other values of the first bed and changes what tells
                // the two kinds apart.
                var trellis = table["TreeFarmBeds"]![0]!.DeepClone();
                (trellis["Id"], trellis["Type"]) = (2, "Trellis");
                table["TreeFarmBeds"]!.AsArray().Add(trellis);
            });
            content.ChangeTable("TreeFarmPosts", table => table["TreeFarmPostInfos"]![0]!["TreeFarmBedType"] = "Trellis");
            // The key is made of the item type and the new kind; this row gives the bed its
            // picture.
            content.AddRow("generated-map-items", new("TreeFarmBed-Trellis", BundleRowKind.Template)
            {
                Use = MapTemplates.SpriteItem,
                Arguments = new() { ["picture"] = JsonSerializer.SerializeToElement("tree-bed") },
            });
        });
        game.Whole.Tap(Post);
        game.Whole.Seconds(1);
        game.Whole.Tap("BuildButton");
        game.Whole.Seconds(0.5f);
        Assert.Equal("Trellis", ItemAt(game, 21, 65).Definition.ItemSubType);
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void The_card_of_a_post_that_sells_no_more_beds_answers_with_a_sound()
    {
        using var game = NewGame(AddSecondBed);
        // Listens from before the tap, since the sound is over by the time the test looks.
        var ears = new Ears(game.Whole.Loop);
        // At level 1 the two beds on the island already use up what the post may sell.
        game.Get<LevelManager>().SetLevel(1);
        game.Get<PopupManager>().Queue(new TreeFarmPostInfoPopupData(ItemAt(game, 21, 61)));
        game.Whole.Seconds(1);
        var card = game.Get<PopupManager>().GetActivePopup<TreeFarmPostInfoPopup>()!.Item.ItemButton;
        // The tap goes to the middle of the card itself and not to its purchase button, which is
        // hidden in this state.
        game.Whole.Loop.Finger.Tap(UIUtils.GetWorldRect(card.RectTransform).Center);
        game.Whole.Seconds(0.5f);
        Assert.Contains(MomentSounds.FailedSound, ears.TakeHeard());
    }

    /// <summary>The bank opens over the window, and what a customer has paid may still be on its way.</summary>
    [Fact]
    public void A_bed_is_for_sale_as_soon_as_the_coins_have_come()
    {
        using var game = NewGame();
        // With a bed at 150 coins, 100 are too few and 200 are enough. No frame runs between the
        // second SetValue and the check, so the button has to change in answer to the new amount
        // itself.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 100);
        game.Whole.Tap(Post);
        game.Whole.Seconds(1);
        var button = game.Get<PopupManager>().GetActivePopup<TreeFarmPostInfoPopup>()!.Item.PurchaseButton;
        Assert.Equal(ButtonColor.Grey, button.Face().Color);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 200);
        Assert.Equal(ButtonColor.Green, button.Face().Color);
    }

    [Fact]
    public void A_new_level_sells_the_next_bed_while_the_window_is_open()
    {
        using var game = NewGame(AddSecondBed);
        game.Get<LevelManager>().SetLevel(1);
        game.Get<PopupManager>().Queue(new TreeFarmPostInfoPopupData(ItemAt(game, 21, 61)));
        game.Whole.Seconds(1);
        var button = game.Get<PopupManager>().GetActivePopup<TreeFarmPostInfoPopup>()!.Item.PurchaseButton;
        Assert.False(button.Object.ActiveSelf);
        // The window stays open and no frame passes before the check, so the button must appear as
        // part of the change of level.
        game.Get<LevelManager>().SetLevel(90);
        Assert.True(button.Object.ActiveSelf);
    }

    /// <summary>Only the cove has the usual post.</summary>
    [Theory]
    [InlineData("Main", 1)]
    [InlineData(null, 0)]
    public void Beds_of_another_island_bear_as_many_trees_as_its_own_post_allows(string? post, int most)
    {
        // Builds its island without OrchardGame.NewGame, which would add the usual post; here the
        // post has another id or is missing altogether. The limit of the last level row for the
        // first kind of tree becomes 1, so that a single tree exhausts it.
        using var game = new FarmGame(
            island =>
            {
                AddSecondBed(island);
                island.With(MapItemType.TreeFarmBed, "TreeFarmBed", 16, 60, bed => bed.Id = FirstBedId, width: 3, height: 3);
                if (post != null) island.With(MapItemType.TreeFarmPost, post, 21, 61, item => item.Id = "TreeFarmPost_Main_7_1");
            },
            content => content.ChangeTable("TreeFarmPosts", table =>
                table["TreeFarmPostInfos"]![0]!["TreeLimits"]![0]!["LimitInfos"]!.AsArray().Last()!["Limit"] = 1));
        game.Give(ExchangeType.Score, ScoreType.Coin, 500);
        var (trees, first, second) = (game.Get<ITreeFarmManager>(), ItemAt(game, 17, 61).Definition, ItemAt(game, 13, 65).Definition);
        Assert.Equal((0, most), trees.CountTrees(first, AppleTree));
        // The tuple is evaluated from left to right: the first bed takes the one tree that is
        // allowed, and the second is refused. Without a post the limit is 0 and both are refused.
        Assert.Equal((most > 0, false), (trees.PlantTree(first, AppleTree), trees.PlantTree(second, AppleTree)));
        // Asked about the second bed, which is empty, the manager still counts the tree on the
        // first: the count belongs to the post and not to the bed.
        Assert.Equal((most, most), trees.CountTrees(second, AppleTree));
    }

    /// <summary>The first words there would be that there are enough of these.</summary>
    [Fact]
    public void A_free_bed_offers_no_tree_of_which_there_are_enough()
    {
        // The first entry of TreeLimits is for apple trees. With its last limit at 1, the tree
        // planted below uses it up, and the second bed has to open with the plum tree chosen.
        using var game = NewGame(AddSecondBed, content => content.ChangeTable("TreeFarmPosts", table =>
            table["TreeFarmPostInfos"]![0]!["TreeLimits"]![0]!["LimitInfos"]!.AsArray().Last()!["Limit"] = 1));
        game.Whole.Tap(FirstBedId);
        game.Whole.Seconds(1);
        Assert.Equal(AppleTree, Chosen());
        Sweep(game, $"Tree_{AppleTree}");
        Assert.Equal(TreeFarmState.Waiting, State(game));
        game.Whole.Tap(SecondBedId);
        game.Whole.Seconds(1);
        Assert.Equal(PlumTree, Chosen());

        int Chosen() => ((TreeFarmSelectItem)game.Get<PopupManager>().GetActivePopup<TreeFarmPopup>()!.TreeSelectArea.GetSelectedItem()!)
            .TreeInfo.SubType;
    }

    /// <summary>They couldn't plant another one there.</summary>
    [Fact]
    public void Whoever_has_all_plum_trees_they_may_have_is_led_to_these()
    {
        // The second entry of TreeLimits is for plum trees; without its second row one plum tree
        // is the most there can be.
        using var game = NewGame(AddSecondBed, content => content.ChangeTable("TreeFarmPosts", table =>
            table["TreeFarmPostInfos"]![0]!["TreeLimits"]![1]!["LimitInfos"]!.AsArray().RemoveAt(1)));
        var (trees, planted) = (game.Get<ITreeFarmManager>(), ItemAt(game, 13, 65).Definition);
        // Nothing is planted yet, so both free beds could bear plums. Once the single plum tree
        // stands, the search for plums yields its bed alone, and the search for apples yields the
        // bed that is still free.
        Assert.Equal(2, BedsFor(Plum).Count());
        Assert.True(trees.PlantTree(planted, PlumTree));
        Assert.Equal([planted.Id], BedsFor(Plum));
        Assert.Equal([FirstBedId], BedsFor(Apple));
        // A depleted tree makes way for any other, so its bed now counts for apples too, which
        // makes two, while plums still have one.
        trees.GetTreeFarmModel(planted).State = TreeFarmState.Depleted; // whatever is planted next
        Assert.Equal((1, 2), (BedsFor(Plum).Count(), BedsFor(Apple).Count()));

        IEnumerable<string?> BedsFor(int fruit) => game.Get<ResourceItemSearcher>().FindMapItem(fruit).TreeFarmModels.Select(bed => bed.Id);
    }

    [Fact]
    public void Who_was_sent_for_plums_finds_their_tree_chosen_on_either_bed()
    {
        using var game = NewGame(AddSecondBed);
        string? shown = null;
        game.Get<SignalBus>().Subscribe<MapItemGuideStartedSignal>(signal => shown = signal.Guide.Target?.Id);
        game.Get<ITaskHintHelper>().ShowResourceItem(Plum);
        game.Whole.Seconds(2);
        // The guide picks one of the two beds and the test taps the other, so the choice of the
        // plum tree can't depend on the bed that was pointed at.
        game.Whole.Tap(shown == FirstBedId ? SecondBedId : FirstBedId);
        game.Whole.Seconds(1);
        var chosen = game.Get<PopupManager>().GetActivePopup<TreeFarmPopup>()!.TreeSelectArea.GetSelectedItem();
        Assert.Equal(PlumTree, ((TreeFarmSelectItem)chosen!).TreeInfo.SubType);
    }

    [Fact]
    public void A_post_is_found_by_its_id_and_without_one_it_is_the_usual()
    {
        using var game = NewGame(AddSecondBed);
        var (trees, post) = (game.Get<ITreeFarmManager>(), ItemAt(game, 21, 61));
        Assert.Equal((post, null), (trees.GetTreeFarmPostMapItemById(Post), trees.GetTreeFarmPostMapItemById("elsewhere")));
        Assert.Equal("Main", trees.GetTreeFarmPostInfoByDefId("")?.Type);
        // Both beds are empty, so the 2 counts beds and not planted trees.
        Assert.Equal(2, trees.GetTotalTreeCountInPost(post.Definition.MapIndex, Post));
        // The order counts as well: the pivot at 21 comes before the one at 16, and the first bed
        // bought in the test above lies there.
        Assert.Equal([new(21, 65), new(16, 65)], trees.GetTreeFarmPivotMetas(post.Definition.MapIndex, "Main"));
    }

    /// <summary>Old saves say of no bed where it was bought.</summary>
    [Theory]
    [InlineData(null, TreeFarmModel.DEFAULT_TREE_POST)]
    [InlineData("", TreeFarmModel.DEFAULT_TREE_POST)]
    [InlineData("TreeFarmPost_Main_1_7", "TreeFarmPost_Main_1_7")]
    public void A_saved_bed_belongs_to_its_post(string? saved, string post) =>
        Assert.Equal(post, new TreeFarmModel(new WispTreeFarmData { TreeFarmPostDefinitionId = saved }).TreeFarmPostDefinitionId);

    /// <summary>Only beds in sight are counted.</summary>
    [Fact]
    public void No_new_bed_bears_the_name_of_another()
    {
        using var game = NewGame();
        var (trees, map) = (game.Get<ITreeFarmManager>(), ItemAt(game, 21, 61).Definition.MapIndex);
        var post = trees.GetTreeFarmPostInfoByDefId(Post)!;
        var taken = trees.GetMapItemDefinitionIdForTreeFarmBed(map, post);
        // Puts the name into the placement data without building an item on the map, so a search
        // of the visible beds would miss it.
        game.Get<IMapPlacementDataManager>()
            .AddPlacement(new(map, MapItemType.TreeFarmBed, post.TreeFarmBedType, new(1, 1, 3, 3)) { Id = taken });
        Assert.NotEqual(taken, trees.GetMapItemDefinitionIdForTreeFarmBed(map, post));
    }

    [Fact]
    public void Nothing_is_sold_at_a_post_that_was_left_before_its_window_came()
    {
        using var game = NewGame();
        var post = ItemAt(game, 21, 61);
        // The lock holds the window back in the queue, which leaves time to destroy the post. When
        // the lock goes, the waiting window has to be dropped instead of opening for a post that
        // no longer exists.
        game.Get<PopupManager>().AddQueueLock("journey");
        game.Get<PopupManager>().Queue(new TreeFarmPostInfoPopupData(post));
        post.Object.Destroy();
        game.Whole.Seconds(1);
        game.Get<PopupManager>().RemoveQueueLock("journey");
        game.Whole.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Empty(game.Whole.Errors);
    }

    [Theory]
    [InlineData("1137", true)] // the first of all
    [InlineData("99999", false)]
    public void The_post_calls_nobody_before_its_quest(string quest, bool calls)
    {
        // The requirement lies on the cell of the post, 21, 61, and names the quest before which
        // no arrow may hang there.
        using var game = NewGame(island => island.WithMeta(MetaType.QuestRequirement, 21, 61, quest));
        game.Whole.Seconds(2);
        Assert.Equal(calls, game.Get<IStationaryGuideManager>().HasStationaryGuide(ItemAt(game, 21, 61)));
    }

    /// <summary>A new version may open the orchard later.</summary>
    [Fact]
    public void Whoever_finds_the_orchard_closed_has_the_price_of_their_trees_back_and_the_fruit()
    {
        // The beds now need level 10. The player starts high enough to plant, and is set back to
        // level 9 later, which closes the orchard at the next start.
        using var game = NewGame(change: content => content.ChangeTable("TreeFarmBeds", table =>
            table["TreeFarmBeds"]![0]!["UnlockLevel"] = 10), fill: AddSecondBed);
        var (trees, coins) = (game.Get<ITreeFarmManager>(), game.Coins);
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(17, 61), (13, 65)])
            Assert.True(trees.PlantTree(ItemAt(game, x, y).Definition, AppleTree));
        Assert.True(game.Coins < coins);
        // The first tree alone is watered, so it alone has fruit to give back: two apples, as from
        // one harvest.
        Sweep(game, "TreeFarmFeedArea", FirstBedId);
        game.Get<LevelManager>().SetLevel(9);
        game.Whole.CloseFor(10);
        game.Whole.Seconds(1);
        Assert.Equal((true, TreeFarmState.Empty), (game.Whole.IsShown("RewardPopup"), State(game)));
        // The refund is paid once: after two more starts there are still the coins from before
        // planting, 2 * 120 given back, and no more than two apples.
        for (var start = 0; start < 2; start++) game.Whole.CloseFor(10);
        Assert.Equal((coins, 2), (game.Coins, game.Whole.Count(Apple)));

        game.Get<LevelManager>().SetLevel(22);
        var (later, bed) = (game.Get<ITreeFarmManager>(), ItemAt(game, 17, 61).Definition);
        // Plants a plum tree on the bed where the apple tree was growing. A timer left over from
        // the apples would end within the next 400 seconds and ripen the plums too early.
        Assert.True(later.PlantTree(bed, PlumTree) && later.StartProduction(bed));
        game.Whole.CloseFor(400); // the apples would be ripe by now, plums take longer
        Assert.Equal(TreeFarmState.Producing, State(game));
        Assert.Empty(game.Whole.Errors);
    }
}
