/*
 * Checks which goods customers at the market ask for, whom the board and its window put forward,
 * and when a quest counts as ready to be served. Each test builds its own TradeGame, places a
 * market in it and then works through the managers it gets from that game, with trade.Board as the
 * shared list of orders. The story is steered by writing straight into the set that
 * GetFinishedQuestsIds returns, so these tests need that set to be the manager's live one. After
 * such a change something has to look again: CheckNewQuests, CheckInitial, GenerateOrders or
 * Refresh, depending on the test.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Tests.Buildings.Trade;

/// <summary>Customers ask for what the story is about, and only for what the player can have.</summary>
public sealed class StoryOrderTests
{
    [Fact]
    public void Pella_herself_asks_for_the_eggs_that_the_story_wants_for_her()
    {
        using var trade = new TradeGame();
        trade.Building(TradeGame.Market);
        // The pattern takes an order with exactly one requirement, so one that mixes eggs with
        // other goods does not count. First throws if there is none, which fails the test too.
        var order = trade.Board.Orders.First(order => order.Requirements is [{ SubType: TradeGame.Egg }]);
        // CharacterName is a key and not a name to show: it leads to an avatar, whose CharacterId
        // leads to the info that holds the name.
        Assert.Equal("Pella", trade.Get<CharacterInfoManager>()
            .GetInfo(trade.Get<IMerchantManager>().GetAvatar(order.CharacterName)!.CharacterId).TemplateName);
    }

    [Fact]
    public void Neither_a_film_nor_others_who_want_eggs_keep_Pella_from_the_board()
    {
        using var trade = new TradeGame();
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        // ToList takes a copy first, so that the loop does not walk through the board while
        // DeleteOrder changes it.
        foreach (var old in trade.Board.Orders.Where(order => order.OnlyGoods == TradeGame.Egg).ToList()) trade.Board.DeleteOrder(old);
        // This rival is EnergyRewarded while the last assertion looks for a Normal order, so it
        // cannot be mistaken for the one that the story brings.
        trade.Board.AddOrder(new("eggs for Dot", "1", MerchantOrderType.EnergyRewarded)
        {
            Requirements = [new(ExchangeType.ResourceItem, TradeGame.Egg, 3)],
        });
        BeginStoryOfEggs(trade);
        // The film has to be available, or the test would show nothing about the two together.
        Assert.True(merchants.IsAdReadyToWatch());
        trade.Get<PopupManager>().Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        // Reads the notes in the window and not the board, so an order that exists but is not
        // shown fails the test.
        Assert.Contains(trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.GetOrderItems().Select(note => note.GetOrderModel()),
            order => order is { OrderType: MerchantOrderType.Normal, CharacterName: "1", OnlyGoods: TradeGame.Egg });
        Assert.Empty(trade.Whole.Errors);
    }

    [Fact]
    public void The_market_opens_on_the_order_that_the_story_waits_for()
    {
        using var trade = new TradeGame();
        var market = trade.Building(TradeGame.Market);
        // The quest has to be active before CheckInitial and before the window opens, as both are
        // to take it into account.
        BeginStoryOfEggs(trade);
        trade.Get<IMerchantManager>().CheckInitial(market);
        trade.Get<PopupManager>().Show(new MerchantPopupData(market));
        trade.Whole.Seconds(1);
        var window = trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!;
        var notes = window.GetOrderItems();
        // The first note can be served and is not about eggs. A window that chose the first note,
        // or the first one ready, would therefore fail the last assertion.
        Assert.True(trade.Get<IMerchantManager>().IsReadyToComplete(notes[0].GetOrderModel())); // somebody else could be served, too
        Assert.NotEqual(TradeGame.Egg, notes[0].GetOrderModel().OnlyGoods);
        Assert.Equal(TradeGame.Egg, window.OrderDetailItem.Order!.OnlyGoods);
    }

    [Fact]
    public void Who_has_served_all_that_a_quest_asks_for_is_not_called_to_the_next_customer()
    {
        const int ClayAndOrders = 2009, Clay = 20;
        using var trade = new TradeGame();
        trade.Building(TradeGame.Market);
        // Without clay, it cannot be the clay that makes the quest ready.
        trade.Set(ExchangeType.ResourceItem, Clay, 0);
        trade.Whole.Reopen(ClayAndOrders);
        var story = trade.Get<IStoryQuestManager>();
        var quest = story.GetStoryQuestModel(ClayAndOrders)!;
        var market = KeyValueParameters.Of((TaskParameterConstants.MERCHANT_TYPE, "Merchant"));
        // Each pass looks first and then reports one order served: ready after none and after one,
        // no longer after two, although the clay is still lacking.
        foreach (var isCalled in (bool[])[true, true, false])
        {
            Assert.Equal(isCalled, story.IsAnyTaskReady(quest));
            trade.Get<TaskNotifyService>().NotifyProgress(TaskType.CompleteOrder, market, 1, QuestNotifyStrategy.Adding);
        }
    }

    /// <summary>Until then the lessons need these customers.</summary>
    [Theory]
    [InlineData(EggOrders.ForPella)]
    [InlineData(EggOrders.OnOtherPath)]
    public void Customers_can_be_sent_away_once_the_first_eggs_are_sold(int quest)
    {
        using var trade = new TradeGame();
        var finished = (ISet<int>)trade.Get<IStoryQuestManager>().GetFinishedQuestsIds();
        trade.Get<PopupManager>().Show(new MerchantPopupData(trade.Building(TradeGame.Market)));
        trade.Whole.Seconds(1);
        var stall = trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.OrderDetailItem;
        // All of these quests are finished except, in the first pass, the one under test, so the
        // button depends on that quest alone.
        finished.UnionWith(EggOrders.Quests);
        foreach (var isSold in (bool[])[false, true])
        {
            if (isSold) finished.Add(quest);
            else finished.Remove(quest);
            // The set was changed behind the stall's back, so it must look again before the button
            // is read.
            stall.Refresh();
            Assert.Equal(isSold, stall.DeleteButton.Object.ActiveInHierarchy);
        }
    }

    /// <summary>Whoever has traded for long by then has tomatoes, and somebody waits for these and eggs.</summary>
    [Fact]
    public void Nobody_who_waits_for_a_place_takes_the_eggs_that_are_for_Pella()
    {
        using var trade = new TradeGame(level: 12);
        var (coop, animals) = (trade.Building(TradeGame.Coop), trade.Get<IAnimalBuildingManager>());
        animals.CheckInitial(coop);
        // With a recipe under way in the coop, eggs are within reach, so that only the quest can
        // be the reason why nobody asks for them.
        Assert.True(animals.AddToSlot(coop, trade.Get<IBuildingInfoManager>().GetAnimalBuildingInfo(coop.ItemSubType).Recipes[0]));
        var finished = (ISet<int>)trade.Get<IStoryQuestManager>().GetFinishedQuestsIds();
        finished.Remove(TradeGame.EggsForPella);
        var market = trade.Building(TradeGame.Market);
        Assert.False(AreEggsWanted());
        finished.Add(TradeGame.EggsForPella);
        Assert.True(AreEggsWanted());

        // Looks at two rounds of customers: those there after the first call, and those who take
        // their places once they are deleted. Orders with SortOrder 0 are neither deleted nor
        // counted.
        bool AreEggsWanted()
        {
            trade.Get<IMerchantManager>().GenerateOrders(market.MapIndex, market.Id!, market.ItemSubType);
            // The list must be made here, since the deleted orders are still searched for eggs at
            // the end.
            var served = trade.Board.Orders.Where(order => order.SortOrder != 0).ToList();
            foreach (var order in served) trade.Board.DeleteOrder(order);
            trade.Get<IMerchantManager>().GenerateOrders(market.MapIndex, market.Id!, market.ItemSubType);
            return served.Concat(trade.Board.Orders.Where(order => order.SortOrder != 0))
                .Any(order => order.Requirements.Exists(wanted => wanted.SubType == TradeGame.Egg));
        }
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("harvest", false)]
    public void The_server_chooses_the_goods_that_customers_ask_for(string goods, bool isBaitAmongThem)
    {
        // The value goes in through the constructor, so it is there before the market exists.
        using var trade = new TradeGame(content => content.SetRemoteValue("merchant_pool_remote_config", goods));
        trade.MendAll();
        var market = trade.Building(TradeGame.Market);
        // One board without bait proves little, so up to a hundred are made. Any stops at the
        // first one with bait, while the case that expects none goes through them all.
        Assert.Equal(isBaitAmongThem, Enumerable.Range(0, 100).Any(_ => IsBaitWanted()));

        bool IsBaitWanted()
        {
            trade.Board.DeleteAllOrders();
            trade.Get<IMerchantManager>().GenerateOrders(market.MapIndex, market.Id!, market.ItemSubType);
            return trade.Board.Orders.Any(order => order.Requirements.Exists(wanted => wanted.SubType == GoodsIds.Bait));
        }
    }

    /// <summary>
    /// Makes the quest about eggs due: it is taken out of the finished ones, and those it requires
    /// are put in. CheckNewQuests comes last because it has to find both changes.
    /// </summary>
    private static void BeginStoryOfEggs(TradeGame trade)
    {
        var story = trade.Get<IStoryQuestManager>();
        ((ISet<int>)story.GetFinishedQuestsIds()).Remove(TradeGame.EggsForPella);
        ((ISet<int>)story.GetFinishedQuestsIds()).UnionWith(story.GetStoryQuestInfo(TradeGame.EggsForPella)!.RequiredQuestIds);
        story.CheckNewQuests();
    }

    /// <summary>
    /// Until there are hens, the board is for those who want wheat. Pella comes when the story speaks of her eggs, and needs no free place.
    /// </summary>
    [Fact]
    public void Nobody_wants_what_the_player_cannot_have_yet()
    {
        using var trade = new TradeGame();
        trade.Get<LevelManager>().SetLevel(2);
        trade.Set(ExchangeType.ResourceItem, TradeGame.Egg, 0);
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        Assert.Equal([TradeGame.Wheat, TradeGame.Wheat], Wanted());
        // Serving the first customer makes room for another, who must want wheat as well.
        Assert.True(merchants.CompleteOrder(market, trade.Board.Orders[0], trade.Anywhere));
        Assert.Equal([TradeGame.Wheat, TradeGame.Wheat], Wanted());

        trade.Building(TradeGame.Coop);
        // Sets the level again so that the next check runs at level 2 whatever placing the coop
        // has done to it. A coop with nothing in it must not bring egg orders.
        trade.Get<LevelManager>().SetLevel(2);
        merchants.CheckInitial(market);
        Assert.Equal([TradeGame.Wheat, TradeGame.Wheat], Wanted());

        var story = trade.Get<IStoryQuestManager>();
        BeginStoryOfEggs(trade);
        // With the old egg orders gone, the one found below must be new.
        foreach (var old in trade.Board.Orders.Where(order => order.Requirements is [{ SubType: TradeGame.Egg }]).ToList())
            trade.Board.DeleteOrder(old);
        merchants.CheckInitial(market);
        Assert.Contains(TradeGame.Egg, Wanted()); // she comes again, though she was served before
        trade.Set(ExchangeType.ResourceItem, TradeGame.Wheat, 20);
        // Wheat is in stock in both passes, so an order for wheat can be served even at 0 eggs.
        // The quest must not count that as its own.
        foreach (var eggs in (int[])[0, 20]) // wheat is for somebody else
        {
            trade.Set(ExchangeType.ResourceItem, TradeGame.Egg, eggs);
            Assert.Equal(eggs > 0, story.IsAnyTaskReady(story.GetStoryQuestModel(TradeGame.EggsForPella)!));
        }

        var others = trade.Board.Orders.First(order => order.Requirements[0].SubType != TradeGame.Egg);
        // Serving somebody else succeeds and yet leaves the quest active. Only the egg order
        // further down may finish it.
        Assert.True(Serve(others) && story.IsActive(TradeGame.EggsForPella)); // nobody else can eat her eggs
        trade.Whole.Seconds(10);
        merchants.CheckInitial(market);
        Assert.True(Serve(trade.Board.Orders.First(order => order.Requirements is [{ SubType: TradeGame.Egg }])));
        Assert.True(story.IsFinished(TradeGame.EggsForPella));

        // Puts 20 of each wanted item in stock first, so that the order does not fail for lack of
        // goods.
        bool Serve(MerchantOrderModel order)
        {
            foreach (var wanted in order.Requirements) trade.Set(wanted.Type, wanted.SubType, 20);
            return merchants.CompleteOrder(market, order, trade.Anywhere);
        }

        // Reads the board anew on each call and joins the requirements of its first two orders.
        // Two wheats therefore mean that nothing else is asked for there.
        IEnumerable<int> Wanted() => trade.Board.Orders.Take(2).SelectMany(order => order.Requirements).Select(item => item.SubType);
    }
}
