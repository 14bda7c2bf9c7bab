/*
 * Draws large numbers of orders from the market, the tavern and the cargo port and checks that the
 * player could fill them and is paid sensibly for them. Each test starts a game of its own, so
 * nothing passes from one test to the next but the constants. The usual path is to set the level,
 * empty the board or drop the guests, let the manager draw again, and then look at what it left in
 * its model. The level has to be set before the draw, since the results are judged against it. The
 * bulk tests for customers, guests and ships hand each order to Check, while the others compare
 * orders with one another or change the stock, the animals or the tables first.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Tests.Buildings.Trade;

/// <summary>Thousands of orders as the shipped pools give them at every level.</summary>
public sealed class OrderDrawingTests
{
    private const int Levels = 40;
    /// <summary>
    /// Counts orders, guests or cargo entries in the tests that go through the levels, and whole
    /// boards, single visits or renewals in the tests that stay at one level. Rare outcomes need
    /// the large number, and the limits on how often something happens are fractions of it.
    /// </summary>
    private const int PerLevel = 250;

    /// <summary>The smallest storage has room for that.</summary>
    private const int MostOfOneThing = 20;

    [Fact]
    public void Customers_ask_for_what_the_player_can_have()
    {
        using var trade = new TradeGame();
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        for (var level = 1; level <= Levels; level++)
        {
            trade.Get<LevelManager>().SetLevel(level);
            // The step is the size of the board just filled, so a level ends with the board that
            // reaches 250. With 6 orders on a board that takes 42 boards, or 252 orders.
            for (var seen = 0; seen < PerLevel; seen += trade.Board.Orders.Count)
            {
                // Without this the places would still be taken, and the same orders would be
                // counted again instead of new ones.
                trade.Board.DeleteAllOrders();
                merchants.GenerateOrders(market.MapIndex, market.Id!, market.ItemSubType);
                Assert.Equal(merchants.GetMaxOrderCount(), trade.Board.Orders.Count);
                foreach (var order in trade.Board.Orders)
                {
                    Check(trade, level, order.Requirements, order.Rewards);
                    Assert.True(order.GetOrderItemProgressContribution() > 0);
                }
            }
        }
    }

    [Fact]
    public void Customers_also_come_to_whoever_is_above_the_last_level_of_the_market()
    {
        using var trade = new TradeGame();
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        trade.Get<LevelManager>().SetLevel(101);
        trade.Board.DeleteAllOrders();
        merchants.GenerateOrders(market.MapIndex, market.Id!, market.ItemSubType);
        Assert.Equal(merchants.GetMaxOrderCount(), trade.Board.Orders.Count);
    }

    [Fact]
    public void Nobody_asks_for_what_has_just_been_sold()
    {
        using var trade = new TradeGame(level: 20);
        trade.MendAll(); // there has to be something else
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        trade.Board.DeleteAllOrders();
        merchants.GenerateOrders(market.MapIndex, market.Id!, market.ItemSubType);
        for (var i = 0; i < PerLevel; i++)
        {
            // The remainder walks through the places in turn, so that customers in different
            // places are served, not just the one in front.
            var served = trade.Board.Orders[i % trade.Board.Orders.Count];
            trade.Board.DeleteOrder(served);
            // Copied after the deletion and before the draw, so that Except leaves just the
            // newcomer. Assert.Single then also proves that one served customer makes room for
            // exactly one other.
            var others = trade.Board.Orders.ToList();
            merchants.GenerateOrders(market.MapIndex, market.Id!, market.ItemSubType);
            Assert.NotEqual(GoodsOf(served), GoodsOf(Assert.Single(trade.Board.Orders.Except(others))));
        }

        // Sorted and without amounts, so that 3 of 7 with 2 of 5 and 9 of 5 with 1 of 7 both read
        // "5 7" and count as the same wish. An order for 5 alone is a different one and may
        // follow.
        static string GoodsOf(MerchantOrderModel order) => string.Join(' ', order.Requirements.Select(wanted => wanted.SubType).Order());
    }

    /// <summary>Seldom things are worth more to them than the hundredth log.</summary>
    [Fact]
    public void Now_and_then_somebody_pays_energy_and_never_two_at_a_time()
    {
        using var trade = new TradeGame(level: 20);
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        var visits = 0;
        for (var i = 0; i < PerLevel; i++)
        {
            // This copy still holds the order deleted on the next line. That does no harm, because
            // Except is asked just for orders that were not there before.
            var others = trade.Board.Orders.ToList();
            trade.Board.DeleteOrder(others[i % others.Count]);
            merchants.GenerateOrders(market.MapIndex, market.Id!, market.ItemSubType);
            // Counts newcomers only. An order that pays energy and stays on the board for many
            // rounds is one visit, while the next line looks at the whole board after each refill.
            visits += trade.Board.Orders.Except(others).Count(PaysEnergy);
            Assert.InRange(trade.Board.Orders.Count(PaysEnergy), 0, 1);
        }

        // Whole-number division makes this 5 to 62 visits out of 250: often enough to be met, but
        // no more than about a quarter.
        Assert.InRange(visits, PerLevel / 50, PerLevel / 4);

        static bool PaysEnergy(MerchantOrderModel order) =>
            order.Rewards.Exists(reward => reward is { Type: ExchangeType.Score, SubType: ScoreType.Energy });
    }

    [Fact]
    public void Most_in_the_chest_is_what_the_player_has_least_of()
    {
        using var trade = new TradeGame();
        var market = trade.Building(TradeGame.Market);
        var goods = trade.Get<IBuildingInfoManager>().GetMerchantBuildingInfo(market.ItemSubType).ProgressRewards.ResourceItems;
        // Each of the goods takes its turn as the scarce one, with 1 in store against 9 of the
        // others, so a chest that merely favours a fixed item fails.
        foreach (var scarce in goods)
        {
            foreach (var item in goods) trade.Set(ExchangeType.ResourceItem, item, item == scarce ? 1 : 9);
            for (var i = 0; i < 20; i++)
            {
                // Gifts of other types are left out, since their amounts can't be compared with
                // those of goods.
                var chest = trade.Get<IMerchantManager>().GetAllProgressRewards(market)
                    .FindAll(gift => gift.Type == ExchangeType.ResourceItem);
                // Single demands that the scarce item is in the chest exactly once. A tie passes:
                // with gifts of 3, 3 and 2 the scarce one may be either of the threes, but not the
                // 2.
                Assert.Equal(chest.Max(gift => gift.Value), chest.Single(gift => gift.SubType == scarce).Value);
            }
        }
    }

    /// <summary>Also beside the first customers, whose prices are fixed; they teach less than those who come later.</summary>
    [Fact]
    public void Whoever_gives_more_is_paid_more()
    {
        using var trade = new TradeGame();
        trade.MendAll();
        ((ISet<int>)trade.Get<IStoryQuestManager>().GetFinishedQuestsIds()).UnionWith([928, 1130]); // they bring seeds
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        // Kept apart before the loop empties the board, because IsPaidMore has to recognise these
        // customers later. The list below is a second copy, so adding the drawn orders to it
        // doesn't make them first customers.
        List<MerchantOrderModel> first = [.. trade.Board.Orders];
        Assert.True(first.Count > merchants.GetMaxOrderCount()); // they wait for a place
        var orders = first.ToList();
        for (var level = 1; level <= Levels; level++)
        {
            trade.Get<LevelManager>().SetLevel(level);
            for (var seen = 0; seen < PerLevel; seen += trade.Board.Orders.Count)
            {
                trade.Board.DeleteAllOrders();
                merchants.GenerateOrders(market.MapIndex, market.Id!, market.ItemSubType);
                orders.AddRange(trade.Board.Orders);
            }
        }

        // Orders that read the same are compared once, as the pairs below grow with the square of
        // their number. DistinctBy keeps the earliest, so a first customer's order wins over an
        // equal one drawn later.
        var prices = orders.DistinctBy(Describe).ToList();
        // Too few different orders would give hardly any pairs, and the loop below would pass
        // without having shown much.
        Assert.True(prices.Count > 1000);
        foreach (var (small, large) in prices.SelectMany(small =>
            prices.Where(large => AsksForMore(large, small)).Select(large => (small, large))))
            Assert.True(IsPaidMore(large, small), $"{Describe(large)}, but {Describe(small)}");

        static string Describe(MerchantOrderModel order) =>
            $"{string.Join(" + ", order.Requirements.Select(want => $"{want.Value} of {want.SubType}").Order())} bring "
            + string.Join(" + ", order.Rewards.Select(pay => $"{pay.Value} of score {pay.SubType}"));
        // Larger means a greater sum and no less of anything the small order wants. 5 logs and 2
        // eggs are more than 4 logs, but 5 logs are not more than 2 logs and 1 egg, and such pairs
        // aren't compared. The sum rules out two orders for the same amounts.
        static bool AsksForMore(MerchantOrderModel large, MerchantOrderModel small) =>
            large.Requirements.Sum(want => want.Value) > small.Requirements.Sum(want => want.Value)
            && small.Requirements.TrueForAll(want => AmountOf(large.Requirements, want) >= want.Value);
        // The contribution to progress has to be strictly greater, for first customers too. Pay
        // may be equal, and a kind of score that the large order doesn't pay at all is passed
        // over: one that brings only energy isn't measured against one that brings something else.
        // A first customer as the large order is excused from the comparison of pay, but not as
        // the small one.
        bool IsPaidMore(MerchantOrderModel large, MerchantOrderModel small) =>
            large.GetOrderItemProgressContribution() > small.GetOrderItemProgressContribution()
            && (first.Contains(large) || small.Rewards.TrueForAll(pay =>
                AmountOf(large.Rewards, pay) >= pay.Value || !large.Rewards.Exists(other => other.SubType == pay.SubType)));
        // Something that isn't in the list counts as 0, which lets AsksForMore turn down an order
        // that lacks one of the goods.
        static int AmountOf(List<ExchangeData> list, ExchangeData like) => list.Find(other => other.SubType == like.SubType)?.Value ?? 0;
    }

    [Fact]
    public void Eggs_are_wanted_by_some_customers_and_not_by_all()
    {
        const int egg = 140;
        using var trade = new TradeGame();
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        trade.MendAll();
        ((ISet<int>)trade.Get<IStoryQuestManager>().GetFinishedQuestsIds()).UnionWith([928, 1130]); // they bring seeds
        trade.Get<LevelManager>().SetLevel(12);
        Assert.Equal(1, Draw().Eggs); // those that are left of hens who lay no more
        // With neither stock nor hens, not one of the 250 boards may mention eggs. The draw before
        // this one still had the stock to go by.
        trade.Set(ExchangeType.ResourceItem, egg, 0);
        Assert.Equal((0, 0), Draw()); // nobody lays any

        var (coop, animals) = (trade.Building(TradeGame.Coop), trade.Get<IAnimalBuildingManager>());
        // Prepares the coop's slots before the hens are put into them.
        animals.CheckInitial(coop);
        var hen = trade.Get<IBuildingInfoManager>().GetAnimalBuildingInfo(coop.ItemSubType).Recipes[0];
        Assert.True(animals.AddToSlot(coop, hen) && animals.AddToSlot(coop, hen));
        var (customers, ofTwo) = Draw();
        // The most customers who wanted eggs on any one board: at least one, but never more than
        // half of the places.
        Assert.InRange(customers, 1, merchants.GetMaxOrderCount() / 2);
        while (!animals.IsFull(coop)) Assert.True(animals.AddToSlot(coop, hen));
        // Two hens have to allow at least one egg, and strictly fewer than a full coop does. If
        // the full coop brings orders for up to 6, two hens may bring 5 at most.
        Assert.InRange(ofTwo, 1, Draw().Eggs - 1);

        (int Customers, int Eggs) Draw()
        {
            // Two separate maxima over 250 boards: how many customers wanted eggs at once, and the
            // most eggs in one order. They may come from different boards.
            var (customers, eggs) = (0, 0);
            for (var board = 0; board < PerLevel; board++)
            {
                trade.Board.DeleteAllOrders();
                merchants.GenerateOrders(market.MapIndex, market.Id!, market.ItemSubType);
                List<int> wanted = [.. trade.Board.Orders.SelectMany(order => order.Requirements)
                    .Where(line => line.SubType == egg).Select(line => line.Value)];
                customers = Math.Max(customers, wanted.Count);
                // Max throws on an empty list of numbers, so a board without eggs has to count as
                // 0.
                eggs = Math.Max(eggs, wanted.DefaultIfEmpty().Max());
            }

            return (customers, eggs);
        }
    }

    [Fact]
    public void Customers_who_wait_for_a_goat_leave_the_eggs_to_others()
    {
        const int egg = 140;
        const int milk = 150;
        using var trade = new TradeGame(level: 3);
        var (market, coop) = (trade.Building(TradeGame.Market), trade.Building(TradeGame.Coop));
        var (merchants, animals) = (trade.Get<IMerchantManager>(), trade.Get<IAnimalBuildingManager>());
        ((ISet<int>)trade.Get<IStoryQuestManager>().GetFinishedQuestsIds()).Add(928); // Pella has her eggs
        animals.CheckInitial(coop);
        Assert.True(animals.AddToSlot(coop, trade.Get<IBuildingInfoManager>().GetAnimalBuildingInfo(coop.ItemSubType).Recipes[0]));
        // Remembered so that the count below sees only customers drawn later, and not the one who
        // has been waiting for eggs and milk from the start.
        List<MerchantOrderModel> first = [.. trade.Board.Orders];
        foreach (var level in new[] { 3, 6, 12 })
        {
            trade.Get<LevelManager>().SetLevel(level);
            var (boards, withEggs) = (0, 0);
            for (; boards < PerLevel; boards++)
            {
                // Orders with a SortOrder of 0 stay, since the test is about what happens while
                // they wait. ToList is needed because deleting changes the list that is being
                // walked through.
                foreach (var order in trade.Board.Orders.Where(order => order.SortOrder != 0).ToList()) trade.Board.DeleteOrder(order);
                merchants.GenerateOrders(market.MapIndex, market.Id!, market.ItemSubType);
                if (trade.Board.Orders.Except(first).Any(order => Wants(order, egg))) withEggs++;
            }

            // Makes sure that the customer for eggs and milk really was waiting the whole time;
            // without one the count of the others would prove nothing.
            Assert.Contains(trade.Board.Orders, order => order.SortOrder == 0 && Wants(order, egg) && Wants(order, milk));
            // At least 25 of the 250 boards must have a newcomer who wants eggs, at each of the
            // three levels.
            Assert.InRange(withEggs, boards / 10, boards);
        }

        static bool Wants(MerchantOrderModel order, int goods) => order.Requirements.Exists(wanted => wanted.SubType == goods);
    }

    /// <summary>There may be a single tree for them at first.</summary>
    [Fact]
    public void Nobody_asks_for_more_plums_than_a_tree_bears_in_an_hour()
    {
        const int plum = 2020;
        const int plumTree = 602;
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 23)); // with its orchard
        var merchants = game.Get<IMerchantManager>();
        var market = game.Get<IMapPlacementDataManager>().FindMapItem("Base", TradeGame.Market)!;
        // Has to come before GetMerchantModel, which is taken to return a model on the next line.
        merchants.CheckInitial(market);
        var orders = merchants.GetMerchantModel("Base", TradeGame.Market)!;
        var tree = game.Get<RanchItemManager>().GetRanchItemInfo(plumTree);
        var most = 0;
        for (var board = 0; board < PerLevel; board++)
        {
            orders.DeleteAllOrders();
            merchants.GenerateOrders(market.MapIndex, market.Id!, market.ItemSubType);
            // Appending the highest amount so far carries it from board to board and keeps Max
            // from failing when no one wants plums.
            most = orders.Orders.SelectMany(order => order.Requirements).Where(wanted => wanted.SubType == plum)
                .Select(wanted => wanted.Value).Append(most).Max();
        }

        // The division comes first and drops the rest, so only whole harvests count: at 1000
        // seconds and 2 plums each, an hour gives 3 harvests and 6 plums. The lower limit of 1
        // fails the test if plums were never asked for.
        Assert.InRange(most, 1, 3600 / tree.TimeInSeconds * tree.ProductAmount);
    }

    /// <summary>Where there is only one kind to ask for, an order for three kinds becomes one for that, and not for a third of it.</summary>
    [Fact]
    public void Smaller_orders_ask_for_as_much_of_each_thing_as_others_of_their_size()
    {
        using var trade = new TradeGame(content => content.ChangeTable("MerchantBuildings", table =>
        {
            var market = table["MerchantBuildings"]![0]!;
            market["OrderCountInfos"] = JsonNode.Parse("""
                [{"MinLevel":1,"MaxLevel":24,"Probabilities":[{"Weight":1,"Count":1}]},
                {"MinLevel":25,"MaxLevel":100,"Probabilities":[{"Weight":1,"Count":3}]}]
                """);
            var pools = market["MerchantOrderPoolGroups"]![0]!["OrderItemPools"]!.AsArray();
            while (pools.Count > 1) pools.RemoveAt(1);
            // Only one pool is left by now. The test compares one draw with a single other, so the
            // amount must not be left to chance.
            pools[0]!["MinCoefficient"] = 1;
        }));
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        // The levels lie on both sides of the border between one kind and three, and are otherwise
        // as close as can be. If the amount were still split in three, 12 at level 24 would become
        // 4 at level 25.
        Assert.Equal(DrawAt(24), DrawAt(25));

        (int Goods, int Amount) DrawAt(int level)
        {
            trade.Get<LevelManager>().SetLevel(level);
            trade.Board.DeleteAllOrders();
            merchants.GenerateOrders(market.MapIndex, market.Id!, market.ItemSubType);
            var wanted = Assert.Single(trade.Board.Orders[0].Requirements);
            return (wanted.SubType, wanted.Value);
        }
    }

    [Fact]
    public void Guests_order_what_the_player_can_cook()
    {
        using var trade = new TradeGame();
        var (tavern, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        var first = taverns.GetTavernBuildingInfo(tavern.ItemSubType).UnlockLevel;
        for (var level = first; level <= Levels; level++)
        {
            trade.Get<LevelManager>().SetLevel(level);
            // The step is the number of slots asserted below, so a level takes 84 rounds, or 252
            // guests.
            for (var seen = 0; seen < PerLevel; seen += 3)
            {
                ((TavernManager)taverns).RemoveMapData(tavern.MapIndex);
                // CheckInitial leaves guests alone whose dishes are still possible, so new ones
                // come only because the data of the map has just been removed.
                taverns.CheckInitial(tavern.MapIndex, tavern.Id!, tavern.ItemSubType);
                var slots = taverns.GetTavernModel(tavern.MapIndex, tavern.Id!)!.Slots;
                Assert.Equal(3, slots.Count);
                foreach (var slot in slots) Check(trade, level, slot.Recipe, slot.Rewards);
            }
        }
    }

    [Fact]
    public void Guests_ask_for_honey_only_where_there_can_be_bees()
    {
        const int honey = 2030;
        using var trade = new TradeGame();
        var (tavern, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        foreach (var maker in new[] { "ProductionBuilding_Sawmill_1_1", "ProductionBuilding_Watermill_1_1", TradeGame.Coop })
            trade.Building(maker);
        trade.Get<LevelManager>().SetLevel(Levels);
        taverns.CheckInitial(tavern.MapIndex, tavern.Id!, tavern.ItemSubType);
        // This list is used to the end of the test. The checks rely on CheckInitial and
        // RenewOrders changing these slots in place.
        var slots = taverns.GetTavernModel(tavern.MapIndex, tavern.Id!)!.Slots;
        Assert.False(IsHoneyWanted());

        var toast = trade.Get<IBuildingInfoManager>()
            .Table<TavernFoodInfoCollection>().TavernFoodInfos.Find(food => food.Type == "HoneyToast")!;
        slots[0].Copy(trade.Get<TavernSlotModelFactory>().Create(0, slots[0].CharacterName, toast)); // as older versions have left it
        taverns.CheckInitial(tavern.MapIndex, tavern.Id!, tavern.ItemSubType);
        Assert.Equal("HoneyToast", slots[0].FoodType); // a gift has brought the honey
        // With the stock gone and no bees, the same call that has just kept the toast must now
        // replace it.
        trade.Set(ExchangeType.ResourceItem, honey, 0);
        taverns.CheckInitial(tavern.MapIndex, tavern.Id!, tavern.ItemSubType);
        Assert.NotEqual("HoneyToast", slots[0].FoodType);

        // Asking TradeGame for the building is what brings it into play, so it mustn't happen
        // before the checks without bees are done.
        trade.Building("AnimalBuilding_BeeGarden_1_1");
        Assert.True(IsHoneyWanted());

        // Any stops at the first order for honey, so a yes can be quick, while a no has gone
        // through all 250 renewals.
        bool IsHoneyWanted() => Enumerable.Range(0, PerLevel).Any(_ =>
        {
            taverns.RenewOrders(tavern);
            return slots.Exists(slot => slot.Recipe.Exists(ingredient => ingredient.SubType == honey));
        });
    }

    [Fact]
    public void A_guest_whose_dish_asks_for_a_higher_level_by_now_orders_another()
    {
        using var trade = new TradeGame();
        var (tavern, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        taverns.CheckInitial(tavern.MapIndex, tavern.Id!, tavern.ItemSubType);
        var guest = taverns.GetTavernModel(tavern.MapIndex, tavern.Id!)!.Slots[0];
        var infos = trade.Get<IBuildingInfoManager>();
        var last = infos.Table<TavernFoodInfoCollection>().TavernFoodInfos.MaxBy(LevelOf)!;
        guest.Copy(trade.Get<TavernSlotModelFactory>().Create(guest.Id, guest.CharacterName, last));
        // The order matters: the dish must first survive at its own level and then go one level
        // below. With a dish of level 18 that means 18, then 17; the other way round it would be
        // gone before the first check.
        foreach (var (level, stays) in ((int, bool)[])[(LevelOf(last), true), (LevelOf(last) - 1, false)])
        {
            trade.Get<LevelManager>().SetLevel(level);
            taverns.CheckInitial(tavern.MapIndex, tavern.Id!, tavern.ItemSubType);
            Assert.Equal(stays, guest.FoodType == last.Type);
        }

        // A dish needs the level of its latest ingredient: unlock levels 3, 9 and 14 make it 14.
        int LevelOf(TavernFoodInfo food) => food.BaseRecipe.Max(ingredient => infos.GetUnlockLevelOfResourceItem(ingredient.SubType));
    }

    [Fact]
    public void Ships_take_what_the_player_can_have()
    {
        const string Home = "Base";
        using var trade = new TradeGame(content => content.ChangeMap(Home, map => map.MapItemDefinitions.Add(
            new(Home, MapItemType.TreeFarmPost, "Main", new(94, 83, 1, 1)) { Id = "Orchard" })));
        trade.MendAll();
        var port = trade.Get<IBuildingInfoManager>().Table<CargoPortBuildingInfoCollection>().CargoPortBuildings[0];
        var (drawing, gems) = (trade.Get<CargoDrawing>(), 0);
        // Starts with all goods from the port's pools and loses those that are drawn. It has to be
        // empty in the end, so an item that no level up to 40 ever asks for fails the test.
        var missing = port.CargoOrderPoolGroups.SelectMany(group => group.OrderItemPools).SelectMany(pool => pool.ResourceItems)
            .ToHashSet();
        for (var level = port.UnlockLevel; level <= Levels; level++)
        {
            trade.Get<LevelManager>().SetLevel(level);
            for (var seen = 0; seen < PerLevel;)
            {
                var cargo = drawing.Draw(port, level, "");
                Assert.InRange(cargo.Count, 1, 7);
                // From five minutes to a whole day, in seconds.
                Assert.InRange(drawing.GetCooldownDuration(level), 300, 24 * 3600);
                // Entries that ask for something are barrels; the rest are finds that cost nothing
                // and are counted for their gems below.
                var barrels = cargo.FindAll(order => order.Requirements.Count > 0);
                Assert.Distinct(barrels.Select(order => order.Requirements[0].SubType));
                foreach (var order in barrels) Check(trade, level, order.Requirements, order.Rewards);
                missing.ExceptWith(barrels.Select(order => order.Requirements[0].SubType));
                // Single also demands that each find holds exactly one reward of gems.
                gems += cargo.Except(barrels).Sum(found => found.Rewards.Single(gift => gift.SubType == ScoreType.Gem).Value);
                seen += cargo.Count;
            }
        }

        Assert.Empty(missing);
        Assert.True(gems > 0);
    }

    /// <summary>
    /// The rules shared by customers, guests and ships. It reads the unlock levels from the same
    /// game that drew the order, and the level passed in has to be the one set for that draw.
    /// </summary>
    private static void Check(TradeGame trade, int level, List<ExchangeData> wants, List<ExchangeData> pays)
    {
        var infos = trade.Get<IBuildingInfoManager>();
        // Has to come first: Assert.All passes on an empty list, and the message at the end reads
        // the first wish.
        Assert.InRange(wants.Count, 1, 4);
        Assert.Distinct(wants.Select(want => want.SubType));
        Assert.All(wants, want =>
        {
            Assert.Equal(ExchangeType.ResourceItem, want.Type);
            Assert.True(want.Value is > 0 and <= MostOfOneThing, $"Level {level} wants {want.Value} of {want.SubType}");
            Assert.True(infos.GetUnlockLevelOfResourceItem(want.SubType) <= level, $"Level {level} can't make {want.SubType}");
            Assert.False(infos.IsSuperProductLockedInAnyBuilding(want.SubType));
        });
        Assert.NotEmpty(pays);
        Assert.All(pays,
            pay => Assert.True(pay.Value > 0, $"Level {level} is paid {pay.Value} of {pay.Type}/{pay.SubType} for {wants[0].SubType}"));
    }
}
