/*
 * Checks how QuestGoods works out what open quests still need, and how the furnace window, the
 * market and the tavern's hints make use of such needs. FindThatMisses takes what the player is
 * about to give away and returns a quest that would then be short, or null; IsLacking tells
 * whether an item is short already. A need can be indirect, such as wheat for the feed that a
 * quest wants, or ingredients for the next dishes. The tests jump to a quest, set exact amounts in
 * the inventory and ask on both sides of the limit.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Tests.Quests;

public sealed class QuestGoodsTests
{
    private const int Wood = 30;
    private const int Stone = 10;
    private const int Wheat = 80;

    private const int Feed = 160;

    /// <summary>
    /// This is a quest, not an item like its neighbours: the tavern test jumps to it and expects it
    /// as the answer.
    /// </summary>
    private const int Soup = 356;
    private const int Corn = 40;
    private const int Beet = 50;
    private const int Tomato = 70;
    private const int Carrot = 100;
    private const int Egg = 140;
    private const int Flour = 170;
    private const int Firewood = 1040;

    /// <summary>
    /// One quest wants twelve logs in the storage, the next one a jetty of eight, another a lighthouse of twelve stones, and the last one
    /// three fed hens.
    /// </summary>
    [Theory]
    [InlineData(2001, Wood, 12)]
    [InlineData(2005, Wood, 8)]
    [InlineData(2020, Stone, 12)] // beside another task
    [InlineData(25, Feed, 3)]
    public void Nobody_gives_away_unaware_what_a_quest_needs(int quest, int wanted, int needed)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        var goods = game.Get<QuestGoods>();
        // What remains after the giving decides. With twelve needed, three out of fifteen leave
        // just enough, and three out of fourteen leave eleven, one too few.
        Assert.Null(FindFor(wanted, held: needed + 3, given: 3));
        Assert.Equal(quest, FindFor(wanted, held: needed + 2, given: 3));
        // A quest that is short already is named as well, even though there is nothing to give.
        Assert.Equal(quest, FindFor(wanted, held: 0, given: 1));
        // Feed is made from wheat, so its quest can miss wheat, too. The other quests have no use
        // for wheat and go to the else branch.
        if (wanted == Feed)
        {
            var story = game.Get<IStoryQuestManager>();
            // The need falls from three to two, so three out of five may now go.
            story.GetStoryQuestModel(quest)!.TaskModels[0].AddProgress(1); // one hen has had hers
            Assert.Null(FindFor(Feed, held: needed + 2, given: 3));
            Assert.Null(FindFor(Wheat, held: 3, given: 1)); // there is feed enough
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Feed, 0);
            // Two wheat would remain, and that is too few even for the two feed still wanted.
            Assert.Equal(quest, FindFor(Wheat, held: 3, given: 1)); // the mill makes it of this
        }
        else Assert.Null(FindFor(Wheat, held: 0, given: 1));

        int? FindFor(int item, int held, int given)
        {
            // Replaces the amount of this one item. Others keep what earlier calls set, which is
            // why the five feed still count when wheat is asked about next.
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, item, held);
            return goods.FindThatMisses([new(ExchangeType.ResourceItem, item, given)])?.GetQuestInfo().QuestId;
        }
    }

    [Fact]
    public void The_fish_get_nothing_unaware_that_a_quest_needs()
    {
        const int Clearing = 2015;
        // The wish goes into the content at the start, so the quest has it by the time the game
        // jumps there.
        using var game = TestGame.Start(options => (options.IsStaff, options.Content) = (true, content => AddWish(content, Clearing)));
        game.JumpTo(Clearing);
        var cabin = game.ItemOf(MapItemType.FurnaceBuilding);
        // Finishes the cabin's restoration first, so that the window opens on a furnace in use.
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", cabin.Definition);
        // Wheat stays below the five wished for. Corn is held in the same amount but isn't wanted,
        // so a mark on it would show that the window goes by small stocks and not by quests.
        foreach (var (item, held) in new[] { (Feed, 0), (Wheat, 3), (Corn, 3) })
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, item, held);
        var window = game.Get<PopupManager>().Show<ZoomedFurnacePopup>(new ZoomedFurnacePopupData(cabin))!;
        game.Seconds(1);
        var marked = window.HomeScreen.IngredientSelectArea.GetIngredientItems().FindAll(food => food.QuestMark.Object.ActiveInHierarchy);
        Assert.Equal([Wheat], marked.Select(food => food.GetIngredientInfo().Type));
        Assert.Empty(game.Errors);
    }

    /// <summary>The first wants feed, which the mill makes of wheat; the other wants carrots sown.</summary>
    [Theory]
    [InlineData(25, Wheat)]
    [InlineData(2004, Carrot)]
    public void The_garden_hears_what_a_quest_lacks(int quest, int crop)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        var (inventory, goods) = (game.Get<InventoryManager>(), game.Get<QuestGoods>());
        // With none of these in the storage, the answer depends on the quest alone; corn serves as
        // the item that it doesn't want.
        foreach (var item in new[] { Feed, Wheat, Carrot }) inventory.SetValue(ExchangeType.ResourceItem, item, 0);
        Assert.Equal((true, false), (goods.IsLacking(crop), goods.IsLacking(Corn)));
        var task = game.Get<IStoryQuestManager>().GetStoryQuestModel(quest)!.TaskModels[0];
        // Adding the full target completes the task. The crop is then no longer lacking, although
        // the storage is as empty as before.
        task.AddProgress(task.TaskInfo.Target);
        Assert.False(goods.IsLacking(crop));
    }

    /// <summary>It wants five in the storage, and the mill takes three more for the feed.</summary>
    [Theory]
    [InlineData(7, true)]
    [InlineData(8, false)]
    public void What_a_quest_wants_for_itself_and_for_the_mill_is_added_up(int wheat, bool isLacking)
    {
        using var game = TestGame.Start(options => (options.IsStaff, options.Content) = (true, content => AddWish(content, quest: 25)));
        game.JumpTo(25);
        var (inventory, goods) = (game.Get<InventoryManager>(), game.Get<QuestGoods>());
        // Without feed in the storage, the mill's three wheat come on top of the five wished for,
        // so eight are enough and seven are not.
        inventory.SetValue(ExchangeType.ResourceItem, Feed, 0);
        inventory.SetValue(ExchangeType.ResourceItem, Wheat, wheat);
        Assert.Equal(isLacking, goods.IsLacking(Wheat));
        // Giving an amount of 0 asks whether the quest is short as things stand, so the answer has
        // to agree with IsLacking.
        Assert.Equal(isLacking, goods.FindThatMisses([new(ExchangeType.ResourceItem, Wheat, 0)]) != null);
    }

    [Fact]
    public void The_garden_hears_of_a_harvest_that_a_quest_waits_for()
    {
        const int harvest = 1147;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2005);
        var goods = game.Get<QuestGoods>();
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wheat, 9);
        Assert.False(goods.IsLacking(Wheat));
        // The nine wheat stay where they are, so the changed answer comes from the reopened quest
        // alone.
        game.Reopen(harvest);
        Assert.True(goods.IsLacking(Wheat)); // what lies in the storage doesn't count
    }

    [Fact]
    public void What_the_mill_has_made_already_needs_no_more_wheat()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(25);
        var (inventory, production) = (game.Get<InventoryManager>(), game.Get<IProductionManager>());
        inventory.SetValue(ExchangeType.ResourceItem, Feed, 0);
        inventory.SetValue(ExchangeType.ResourceItem, Wheat, 3);
        // Asked once before the mill starts, to show that giving away all three wheat does matter
        // at that point.
        Assert.NotNull(FindForWheat());
        var mill = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemSubType == "Watermill").Definition;
        // Has to come before GetSlots, which hands out the slots of this mill.
        production.InitializeProductionModel(mill);
        // Three feed in the slot cover the three that the quest wants, though the storage holds
        // none yet, so the same question now finds no quest.
        production.GetSlots(mill)[0].Begin(Feed, 3, 0, isMultiplied: false);
        Assert.Null(FindForWheat());

        IQuestModel? FindForWheat() => game.Get<QuestGoods>().FindThatMisses([new(ExchangeType.ResourceItem, Wheat, 3)]);
    }

    /// <summary>Both could be served, and one would take the wheat that the mill needs.</summary>
    [Fact]
    public void The_market_lays_no_order_before_the_player_that_takes_what_the_story_needs()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(25);
        game.TapTitleAway();
        var (inventory, merchants) = (game.Get<InventoryManager>(), game.Get<IMerchantManager>());
        var market = game.ItemOf(MapItemType.MerchantBuilding).Definition;
        // Prepares the market's model, whose orders are read in the next line without a check for
        // null.
        merchants.CheckInitial(market);
        var orders = merchants.GetMerchantModel(market.MapIndex, market.Id!)!.Orders;
        // Zip stops at the shorter list: the first order now wants three wheat, the second three
        // eggs, and further orders stay as they are. With three of each held, both can be served.
        foreach (var (order, goods) in orders.Zip(new[] { Wheat, Egg }))
        {
            order.Requirements.Clear();
            order.Requirements.Add(new(ExchangeType.ResourceItem, goods, 3));
            inventory.SetValue(ExchangeType.ResourceItem, goods, 3);
        }
        // As long as no feed is held, the mill needs the wheat, and that rules out the first
        // order. It must be settled before the window opens, because the window then picks the
        // order it shows.
        inventory.SetValue(ExchangeType.ResourceItem, Feed, 0);
        game.Get<PopupManager>().Show(new MerchantPopupData(market));
        game.Seconds(2);
        var window = game.Get<PopupManager>().GetActivePopup<MerchantPopup>()!;
        Assert.Same(orders[1], window.OrderDetailItem.Order);
        // SelectFirst has to pass over the wheat order, too, and not simply take index 0.
        Scenes.First<MerchantBoard>()!.SelectFirst(); // whoever was chosen has gone
        Assert.Same(orders[1], window.OrderDetailItem.Order);
    }

    /// <summary>
    /// Two dishes are wanted, and three guests wait: for soup of corn and carrots, for a pot of beets and carrots, and for a gratin of
    /// tomatoes and flour.
    /// </summary>
    [Fact]
    public void Nobody_sells_unaware_what_the_next_dishes_need()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(Soup);
        var (taverns, inventory) = (game.Get<ITavernManager>(), game.Get<InventoryManager>());
        var kitchen = taverns.GetDefaultTavernMapItemDefinition()!;
        taverns.CheckInitial(kitchen.MapIndex, kitchen.Id!, kitchen.ItemSubType);
        var slots = taverns.GetTavernModel(kitchen.MapIndex, kitchen.Id!)!.Slots;
        // Copies each dish into a slot that the tavern already has, so its list of slots stays the
        // same and is merely filled anew.
        foreach (var (slot, dish) in slots.Zip(new[] { "CornSoup", "BeetPot", "Gratin" }))
            slot.Copy(game.Get<TavernSlotModelFactory>().Create(slot.Id, "", game.Get<IBuildingInfoManager>()
                .Table<TavernFoodInfoCollection>().TavernFoodInfosByType[dish]));

        // Three corn and four carrots leave the soup short of firewood alone, while the other two
        // dishes lack more. That makes the soup the nearest.
        Hold((Corn, 3), (Carrot, 4), (Firewood, 0), (Tomato, 0), (Flour, 0), (Beet, 0));
        Assert.Equal("CornSoup", game.Get<PotsAhead>().FindNearest()!.FoodType);
        Assert.Equal(Soup, FindFor((Carrot, 4)));
        // Eggs belong to none of the three dishes. They must not hide the carrots given along with
        // them, and by themselves they find no quest.
        Assert.Equal(Soup, FindFor((Egg, 1), (Carrot, 4)));
        Assert.Null(FindFor((Egg, 1)));
        var story = game.Get<IStoryQuestManager>();
        story.ShowHint(story.GetStoryQuestModel(Soup)!.TaskModels[0]);
        // Number, sign and name are joined by no-break spaces, so a text with plain spaces
        // wouldn't match.
        Assert.Contains("Corn soup. Still missing: 3\u00a0×\u00a0Firewood", game.Get<TooltipComponent>().Text.Text);
        // Changes the carrots and nothing else. Four out of twenty leave sixteen, so the soup
        // loses nothing even though its firewood is still missing.
        Hold((Carrot, 20));
        Assert.Null(FindFor((Carrot, 4)));

        // Two of the three can be cooked without any carrots that are left.
        Hold((Corn, 3), (Carrot, 6), (Firewood, 9), (Tomato, 3), (Flour, 3), (Beet, 3));
        // Three of the six carrots remain, enough for one of the dishes that use them. With the
        // gratin, which takes none, that makes the two dishes wanted.
        Assert.Null(FindFor((Carrot, 3)));
        // Two carrots remain, too few for the soup or the pot, so the gratin would be the only
        // dish left to cook.
        Assert.Equal(Soup, FindFor((Carrot, 4)));

        // Sets the goods named and leaves the others as an earlier call set them, so the order of
        // the calls matters.
        void Hold(params (int Item, int Amount)[] goods)
        {
            foreach (var (item, amount) in goods) inventory.SetValue(ExchangeType.ResourceItem, item, amount);
        }

        int? FindFor(params (int Item, int Amount)[] given) => game.Get<QuestGoods>()
            .FindThatMisses([.. given.Select(goods => new ExchangeData(ExchangeType.ResourceItem, goods.Item, goods.Amount))])
            ?.GetQuestInfo().QuestId;
    }

    /// <summary>That quest wants five ears of wheat in the storage, too.</summary>
    private static void AddWish(TestContent content, int quest) => content.ChangeTable("StoryQuests", table =>
        table["StoryQuests"]!.AsArray().First(row => (int)row!["QuestId"]! == quest)!["Tasks"]!.AsArray().Add(JsonNode.Parse($$"""
            { "TaskId": 2, "Type": "HaveResourceItem", "Target": 5,
              "TaskParameters": { "KeyList": ["ResourceItemType"], "ValueList": ["{{Wheat}}"] } }
            """)));
}
