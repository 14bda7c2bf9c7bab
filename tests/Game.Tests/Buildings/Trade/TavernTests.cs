/*
 * Checks the tavern from its manager up to its window: cooking, closing after the last gift or
 * when its time is up, resting, and opening again by time, by gems or by command. Most of the
 * state sits in the tavern model, with its slots, milestones and State, while the timers are kept
 * apart in groups named after the map. CheckInitial or opening the window has to come first, since
 * the tests read the model only after one of them. Game time moves only when a test lets it:
 * Seconds plays it through, while Clock.Skip, Minimize and CloseFor jump ahead in different ways.
 * Several tests shorten the reward track or set recipes and stock by hand to reach a state
 * quickly.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.Taverns.OnMap;
using BrindleCove.Game.Buildings.Taverns.Popup;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tests.Map;

namespace BrindleCove.Game.Tests.Buildings.Trade;

public sealed class TavernTests
{
    /// <summary>
    /// Goes once round the whole cycle: cook until the kitchen closes, leave the game for the time
    /// of rest, and find it open with a fresh track and the gift paid out.
    /// </summary>
    [Fact]
    public void A_kitchen_closes_after_its_last_gift_and_opens_again()
    {
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        var tavern = taverns.GetTavernModel(building.MapIndex, building.Id!)!;
        // Takes the last gift made of goods, whose stock is compared at the end with what is held
        // now.
        var gift = tavern.RewardTrackMilestones.SelectMany(milestone => milestone.Rewards)
            .Last(reward => reward.Type == ExchangeType.ResourceItem);
        var held = trade.Count(gift);
        Assert.True(trade.OnMap<TavernItemBehaviour>().Smoke.IsPlaying);
        for (var pots = 0; tavern.State == TavernState.Opened; pots++)
        {
            // Also keeps the loop from running forever if the kitchen does not close. The pots
            // counted 0 to 9 give the 10 expected below.
            Assert.True(pots < 10);
            Assert.True(taverns.CookFood(building, 0, null, trade.Anywhere));
            // The same slot must refuse a second pot at the same moment. The four seconds that
            // follow let it become free again.
            Assert.False(taverns.CookFood(building, 0, null, trade.Anywhere));
            trade.Whole.Seconds(4);
        }

        Assert.Equal(10, tavern.TotalCompleteCount);
        Assert.False(trade.OnMap<TavernItemBehaviour>().Smoke.IsPlaying);
        Assert.False(taverns.CookFood(building, 1, null, trade.Anywhere));
        trade.Whole.CloseFor(taverns.GetTavernRemainingDownTime(building.MapIndex, building.Id!) + 60);
        trade.Whole.Seconds(1);
        // The game has been closed and started again, so manager and model are fetched anew
        // instead of using those from before.
        tavern = trade.Get<ITavernManager>().GetTavernModel(building.MapIndex, building.Id!)!;
        Assert.Equal((TavernState.Opened, 0, 3), (tavern.State, tavern.RewardTrackProgress, tavern.Slots.Count));
        Assert.Equal(held + gift.Value, trade.Count(gift));
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>
    /// The arrow follows the stock both ways, and goes for good reason too when the kitchen closes:
    /// the last check has full stock and still expects none.
    /// </summary>
    [Fact]
    public void The_arrow_over_a_kitchen_stays_as_long_as_something_can_be_cooked()
    {
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        var ingredients = taverns.GetTavernModel(building.MapIndex, building.Id!)!.Slots.SelectMany(slot => slot.Recipe).ToList();
        Assert.True(IsCallingWith(TradeGame.Stock));
        Assert.False(IsCallingWith(0));
        Assert.True(IsCallingWith(TradeGame.Stock));
        taverns.CloseTavern(building.MapIndex, building.Id!);
        Assert.False(IsCallingWith(TradeGame.Stock));

        // Gives all ingredients of all slots the same stock, then lets a second pass so that the
        // arrow can follow.
        bool IsCallingWith(int stock)
        {
            foreach (var ingredient in ingredients) trade.Set(ingredient.Type, ingredient.SubType, stock);
            trade.Whole.Seconds(1);
            return trade.Get<IStationaryGuideManager>().HasStationaryGuide(trade.OnMap<TavernItemBehaviour>().MapItem);
        }
    }

    /// <summary>
    /// Loses the timers twice, once while the kitchen is open and once while it rests. CheckInitial
    /// must replace them both times, or the kitchen would stay in its state with nothing to end it.
    /// </summary>
    [Fact]
    public void A_kitchen_that_has_lost_its_timers_opens_and_closes_all_the_same()
    {
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        Enter();
        var tavern = taverns.GetTavernModel(building.MapIndex, building.Id!)!;
        var rest = taverns.GetTavernBuildingInfo(tavern.Type).DownTime;
        Assert.True(taverns.CookFood(building, 0, null, trade.Anywhere));
        LoseTimers();
        // One pot was cooked before the timers went, so the limit of 10 leaves room to spare and
        // only guards against a loop without end.
        for (var pots = 0; tavern.State == TavernState.Opened && pots < 10; pots++)
        {
            Assert.True(taverns.CookFood(building, 0, null, trade.Anywhere));
            trade.Whole.Seconds(4);
        }

        // The rest began with the last pot, up to four seconds ago, so nearly the full time must
        // be left. Ten seconds of slack allow for that.
        Assert.InRange(taverns.GetTavernRemainingDownTime(building.MapIndex, building.Id!), rest - 10, rest);
        LoseTimers();
        Assert.Equal((TavernState.Opened, 0), (tavern.State, tavern.RewardTrackProgress));
        Assert.Empty(trade.Whole.Errors);

        void Enter() => taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        // Deletes the timers of this map, jumps a day ahead and enters again. Afterwards the
        // kitchen must have time left to be open, whether it was open or closed before. The group
        // name has to match what GenerateTimerGroupNameForMap makes, or nothing would be deleted.
        void LoseTimers()
        {
            trade.Get<TimerManager>().DeleteGroup("TavernManager-Map-" + building.MapIndex);
            trade.Whole.Loop.Clock.Skip(86_400);
            Enter();
            Assert.True(taverns.GetTavernRemainingUpTime(building.MapIndex, building.Id!) > 0);
        }
    }

    /// <summary>It may have opened by itself while the player was asked.</summary>
    [Fact]
    public void Gems_open_a_kitchen_only_while_it_is_closed_and_there_are_enough()
    {
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        taverns.CloseTavern(building.MapIndex, building.Id!);
        trade.Set(ExchangeType.Score, ScoreType.Gem, 7);
        // The rows share one kitchen and one purse, so their order matters. Of 7 gems, a price of
        // 8 is too much and changes nothing. A price of 5 opens the kitchen and leaves 2. A price
        // of 1 could be paid, but the kitchen is open already, so the 2 gems stay.
        foreach (var (price, isSold, state, left) in ((int, bool, TavernState, int)[])
            [(8, false, TavernState.Closed, 7), (5, true, TavernState.Opened, 2), (1, false, TavernState.Opened, 2)])
        {
            Assert.Equal(isSold, taverns.SkipTavernDownTimeWithGem(building.MapIndex, building.Id!, price));
            Assert.Equal((state, left), (taverns.GetTavernModel(building.MapIndex, building.Id!)!.State, trade.Gems));
        }
    }

    /// <summary>Saves know these names.</summary>
    [Fact]
    public void The_timers_of_a_kitchen_are_named_after_it()
    {
        using var trade = new TradeGame();
        var taverns = trade.Get<ITavernManager>();
        // The group carries the map, the keys carry the building. In the key of a slot the number
        // stands before the building, although the method takes them the other way round.
        Assert.Equal(("TavernManager-Map-Base", "UpTime;Den", "DownTime;Den", "Slot-Cooldown;2;Den"),
            (taverns.GenerateTimerGroupNameForMap("Base"), taverns.GenerateTimerKeyForTavernUpTime("Den"),
                taverns.GenerateTimerKeyForTavernDownTime("Den"), taverns.GenerateTimerKeyForSlotCooldown("Den", 2)));
        // The way back must agree with the way there: Slot-Cooldown;2;Den gives Den and 2 again.
        // Whoever changes the format has to change both directions.
        Assert.Equal(("Den", "Den", "Den", 2),
            (taverns.GetMapItemIdFromTavernUpTimeKey("UpTime;Den"), taverns.GetMapItemIdFromTavernDownTimeKey("DownTime;Den"),
                taverns.GetMapItemIdFromSlotCooldownKey("Slot-Cooldown;2;Den"),
                taverns.GetSlotIdFromSlotCooldownKey("Slot-Cooldown;2;Den")));
    }

    [Fact]
    public void Makers_close_a_kitchen_and_open_it_again()
    {
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        // There is no model yet, so the call passes if it throws nothing.
        taverns.CloseTavern(building.MapIndex, building.Id!); // nobody has been there
        taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        var tavern = taverns.GetTavernModel(building.MapIndex, building.Id!)!;
        taverns.CloseTavern(building.MapIndex, building.Id!);
        // Closing empties the reward track as well, and opening fills it again. That is why the
        // first milestone is read only after OpenTavern.
        Assert.Equal((TavernState.Closed, 0), (tavern.State, tavern.RewardTrackMilestones.Count));
        taverns.OpenTavern(building.MapIndex, building.Id!);
        Assert.Equal(TavernState.Opened, tavern.State);
        // Progress equal to the target already counts as having reached the milestone.
        Assert.NotNull(taverns.GetMilestoneModelForProgress(tavern, tavern.RewardTrackMilestones[0].Target));
        Assert.Equal(0, taverns.GetTavernRemainingDownTime(building.MapIndex, building.Id!));
    }

    /// <summary>The player has long left it, so that nobody owns its timers.</summary>
    [Fact]
    public void A_kitchen_on_an_island_that_comes_again_is_open_as_long_as_a_new_one()
    {
        const string island = "Elsewhere";
        const string kitchen = "Kitchen";
        using var trade = new TradeGame();
        var (taverns, timers) = (trade.Get<ITavernManager>(), trade.Get<TimerManager>());
        // Only the type is borrowed from a real building. The island and the kitchen are mere
        // names, for which the manager keeps a model all the same.
        var type = trade.Building(TradeGame.Tavern).ItemSubType;
        taverns.CheckInitial(island, kitchen, type);
        var time = taverns.GetTavernRemainingUpTime(island, kitchen);
        // Leaves the timers in place but without an owner, as after a departure.
        timers.UnbindGroup("TavernManager-Map-" + island);
        trade.Whole.Seconds(60);

        // True means that there was something to remove, so the next CheckInitial starts from
        // nothing.
        Assert.True(((IDynamicMapData)taverns).RemoveMapData(island));
        taverns.CheckInitial(island, kitchen, type);
        // A minute has passed since the first visit. A timer left over from then would be about 60
        // seconds short, far outside the tolerance of one second.
        Assert.Equal(time, taverns.GetTavernRemainingUpTime(island, kitchen), 1f);
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>
    /// Sails away and back, which must leave the kitchen open. Then the game stays in the
    /// background until five seconds after closing time, and the kitchen must notice that on its
    /// return.
    /// </summary>
    [Fact]
    public void The_time_of_a_kitchen_goes_on_after_a_voyage()
    {
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        trade.Whole.SailTo("TreasureIsland");
        trade.Whole.SailTo(building.MapIndex);
        Assert.Equal(TavernState.Opened, taverns.GetTavernModel(building.MapIndex, building.Id!)!.State);
        trade.Whole.Minimize(taverns.GetTavernRemainingUpTime(building.MapIndex, building.Id!) + 5);
        trade.Whole.Seconds(2);
        Assert.Equal(TavernState.Closed, taverns.GetTavernModel(building.MapIndex, building.Id!)!.State);
    }

    /// <summary>
    /// Both dishes lack everything, so only the time to make the goods decides. The slower one lies
    /// in the first slot, so that simply taking the first would fail.
    /// </summary>
    [Theory]
    [InlineData(2010, 100, 1)] // trees take longer than beds
    [InlineData(170, 40, 3)] // the mill grinds one flour after the other, while each ear of corn has its bed
    public void The_nearest_dish_is_what_can_be_made_first(int later, int sooner, int amount)
    {
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        var orders = taverns.GetTavernModel(building.MapIndex, building.Id!)!.Slots;
        // Two slots are left, one for each kind of goods in the row.
        orders.RemoveRange(2, orders.Count - 2);
        foreach (var (order, goods) in orders.Zip([later, sooner]))
        {
            order.SetRecipe([new(ExchangeType.ResourceItem, goods, amount)]);
            trade.Set(ExchangeType.ResourceItem, goods, 0);
        }

        Assert.Same(orders[1], trade.Get<PotsAhead>().FindNearest());
    }

    /// <summary>Two guests want a carrot each, and the player has two.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void What_goes_into_one_pot_is_missing_in_the_next(int dishes, bool isDelayed)
    {
        // There are 2 carrots. With one dish ahead, 1 and 1 more make 2, which is enough. With two
        // dishes ahead, 2 and 1 more make 3, so the pots have to wait.
        const int carrot = 100;
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        var orders = taverns.GetTavernModel(building.MapIndex, building.Id!)!.Slots;
        orders.RemoveRange(2, orders.Count - 2);
        foreach (var order in orders) order.SetRecipe([new(ExchangeType.ResourceItem, carrot, 1)]);
        trade.Set(ExchangeType.ResourceItem, carrot, 2);
        Assert.Equal(isDelayed, trade.Get<PotsAhead>().AreDelayedBy(dishes, [new(ExchangeType.ResourceItem, carrot, 1)]));
    }

    /// <summary>Others may sit there, but they want the same.</summary>
    [Fact]
    public void What_was_ordered_in_the_tavern_survives_a_restart()
    {
        using var trade = new TradeGame();
        var building = trade.Building(TradeGame.Tavern);
        var ordered = Look();
        // Nobody can be served
        foreach (var info in trade.Get<ResourceItemManager>().GetAllResourceItemInfos()) trade.Set(ExchangeType.ResourceItem, info.Type, 0);
        trade.Whole.CloseFor(1);
        Assert.Equal(ordered, Look());

        // Writes down food, ingredients and rewards slot by slot, but not who sits there. The
        // order of the slots counts, as the texts are compared whole. The manager is fetched on
        // each call, so the one after the restart is used the second time.
        string Look()
        {
            trade.Get<PopupManager>().Show(new TavernPopupData(building));
            trade.Whole.Seconds(1);
            var slots = trade.Get<ITavernManager>().GetTavernModel(building.MapIndex, building.Id!)!.Slots;
            return string.Join("; ", slots.Select(slot => $"{slot.FoodType}: {Describe(slot.Recipe.Concat(slot.Rewards))}"));
        }

        static string Describe(IEnumerable<ExchangeData> parts) =>
            string.Join(", ", parts.Select(part => $"{part.Type}-{part.SubType} x{part.Value}"));
    }

    /// <summary>
    /// The promise is read from the slot before cooking, because it is the order about to be served
    /// that counts.
    /// </summary>
    [Fact]
    public void A_dish_brings_the_energy_and_the_experience_that_it_promised()
    {
        const int Energy = 1000; // more than can come by itself
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        trade.Set(ExchangeType.Score, ScoreType.Energy, Energy);
        var (guest, before) = (taverns.GetTavernModel(building.MapIndex, building.Id!)!.Slots[0], trade.Experience);
        var (energy, experience) = (guest.TryGetEnergyReward()!.Value, guest.TryGetExperienceReward()!.Value);
        // If both were 0, the sums at the end would hold without any reward being paid.
        Assert.True(energy > 0 && experience > 0);
        Assert.True(taverns.CookFood(building, guest.Id, null, trade.Anywhere));
        trade.Whole.Seconds(4);
        Assert.Equal((Energy + energy, before + experience), (trade.Whole.Count(ExchangeType.Score, ScoreType.Energy), trade.Experience));
    }

    /// <summary>
    /// The window stays open while the kitchen closes and opens again, so the name shown must
    /// change along with the selected order and not remain from before the rest.
    /// </summary>
    [Fact]
    public void The_kitchen_shows_the_order_that_it_cooks()
    {
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        trade.Get<PopupManager>().Show(new TavernPopupData(building));
        trade.Whole.Seconds(1);
        var tavern = taverns.GetTavernModel(building.MapIndex, building.Id!)!;
        var view = trade.Get<PopupManager>().GetActivePopup<TavernPopup>()!.OpenStateView;
        for (var pots = 0; tavern.State == TavernState.Opened && pots < 10; pots++)
        {
            taverns.CookFood(building, 0, null, trade.Anywhere);
            trade.Whole.Seconds(4);
        }

        trade.Whole.Minimize(taverns.GetTavernRemainingDownTime(building.MapIndex, building.Id!) + 60);
        trade.Whole.Seconds(1);
        Assert.Equal(TavernState.Opened, tavern.State);
        // Looks the name up from the order selected now and compares it with the text that the
        // view really shows.
        var food = trade.Get<IBuildingInfoManager>().Table<TavernFoodInfoCollection>()
            .Find(view.OrdersArea.CurrentSelectedOrderItem!.SlotModel.FoodType)!;
        Assert.Equal(trade.Get<LocalizationManager>().GetLocalizedString(food.TranslationKey), view.OrderInfoView.OrderName.Text);
    }

    [Fact]
    public void The_nearest_dish_comes_first_when_the_kitchen_opens_before_the_players_eyes()
    {
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        trade.Get<PopupManager>().Show(new TavernPopupData(building));
        trade.Whole.Seconds(1);
        var tavern = taverns.GetTavernModel(building.MapIndex, building.Id!)!;
        var area = trade.Get<PopupManager>().GetActivePopup<TavernPopup>()!.OpenStateView.OrdersArea;
        // Four rounds, since a single one could be in the right order by chance.
        for (var nights = 0; nights < 4; nights++) // each time others want something else
        {
            SetStock(TradeGame.Stock);
            // One pot closes the kitchen at once, and with no rewards in the milestone there is no
            // gift to take first.
            tavern.RewardTrackMilestones = [new(new TavernRewardTrackMilestoneInfo { Target = 1 }, [])];
            Assert.True(taverns.CookFood(building, 0, null, trade.Anywhere));
            trade.Whole.Seconds(4);
            // Without any stock at the time of opening, the new dishes differ in how long their
            // goods take.
            SetStock(0);
            trade.Whole.Minimize(taverns.GetTavernRemainingDownTime(building.MapIndex, building.Id!) + 60);
            trade.Whole.Seconds(1);
            Assert.Equal(TavernState.Opened, tavern.State);
            var seconds = area.GetOrders().Select(card => trade.Get<PotsAhead>().SecondsTo(card.SlotModel)).ToList();
            // Dishes that take equally long may stand in any order, as only the times are
            // compared.
            Assert.Equal(seconds.Order(), seconds);
            Assert.Same(area.GetOrders()[0], area.CurrentSelectedOrderItem);
        }

        void SetStock(int amount)
        {
            foreach (var info in trade.Get<ResourceItemManager>().GetAllResourceItemInfos())
                trade.Set(ExchangeType.ResourceItem, info.Type, amount);
        }
    }

    /// <summary>
    /// The taps go to a fixed point on the screen, found once at the start, as a finger would do.
    /// </summary>
    [Fact]
    public void A_double_click_cooks_for_one_guest_only()
    {
        using var trade = new TradeGame();
        var building = trade.Building(TradeGame.Tavern);
        trade.Get<PopupManager>().Show(new TavernPopupData(building));
        trade.Whole.Seconds(1);
        var tavern = trade.Get<ITavernManager>().GetTavernModel(building.MapIndex, building.Id!)!;
        var button = trade.Whole.PlaceOf("CookButton");
        // Each row gives the wait before a tap and the pots cooked in all after it. The tap 0.4
        // seconds after the first adds nothing and the total stays 1, while the one a second later
        // makes it 2.
        foreach (var (secondsBefore, cooked) in ((float, int)[])[(0, 1), (0.4f, 1), (1, 2)])
        {
            trade.Whole.Seconds(secondsBefore);
            trade.Whole.Loop.Finger.Tap(button);
            Assert.Equal(cooked, tavern.TotalCompleteCount);
        }
    }

    /// <summary>
    /// The offer to buy missing goods belongs to an order. When the kitchen closes, the offer must
    /// go with it, while the tavern's own window stays.
    /// </summary>
    [Fact]
    public void Nobody_buys_goods_for_a_guest_who_has_left_meanwhile()
    {
        using var trade = new TradeGame();
        var (building, taverns, windows) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>(), trade.Get<PopupManager>());
        windows.Show(new TavernPopupData(building));
        trade.Whole.Seconds(1);
        // The selected guest now wants one wheat and there is none, so that tapping the pot brings
        // up the offer.
        windows.GetActivePopup<TavernPopup>()!.OpenStateView.OrdersArea.CurrentSelectedOrderItem!.SlotModel
            .SetRecipe([new(ExchangeType.ResourceItem, TradeGame.Wheat, 1)]);
        trade.Set(ExchangeType.ResourceItem, TradeGame.Wheat, 0);
        trade.Whole.Seconds(1);
        trade.Whole.Tap("CookButton");
        trade.Whole.Seconds(1);
        Assert.True(windows.IsOpen<BuyMissingItemsPopup>());
        // Jumps exactly to the closing time while the offer is still open.
        trade.Whole.Loop.Clock.Skip(taverns.GetTavernRemainingUpTime(building.MapIndex, building.Id!));
        trade.Whole.Seconds(2);
        Assert.Equal(TavernState.Closed, taverns.GetTavernModel(building.MapIndex, building.Id!)!.State);
        Assert.Equal((false, true), (windows.IsOpen<BuyMissingItemsPopup>(), windows.IsOpen<TavernPopup>()));
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>What its first dish lacks lies there then, and a click on that leads away.</summary>
    [Fact]
    public void A_double_click_opens_the_kitchen_and_nothing_else()
    {
        using var trade = new TradeGame();
        // Without the question whether to spend gems, the first tap opens the kitchen directly.
        trade.Get<GemButtonManager>().GemConfirmationEnabled = false;
        var (building, taverns, windows) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>(), trade.Get<PopupManager>());
        taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        var tavern = taverns.GetTavernModel(building.MapIndex, building.Id!)!;
        tavern.RewardTrackMilestones = [new(new TavernRewardTrackMilestoneInfo { Target = 1 }, [])];
        Assert.True(taverns.CookFood(building, 0, null, trade.Anywhere));
        // Emptied only after cooking, which needs the goods. From here on the first dish lacks
        // something.
        foreach (var info in trade.Get<ResourceItemManager>().GetAllResourceItemInfos()) trade.Set(ExchangeType.ResourceItem, info.Type, 0);
        windows.Show(new TavernPopupData(building));
        trade.Whole.Seconds(1);
        // The point is kept from the closed view, 40 to the left of the button's place, because
        // both taps must hit the same spot.
        var button = trade.Whole.PlaceOf("OpenNowButton") - new Vector2(40, 0);
        for (var clicks = 0; clicks < 2; clicks++)
        {
            trade.Whole.Loop.Finger.Tap(button);
            // Short enough for the second tap to count as part of a double click on what has just
            // appeared.
            trade.Whole.Seconds(0.3f);
            Assert.Equal(TavernState.Opened, tavern.State);
        }

        trade.Whole.Seconds(1);
        Assert.True(windows.IsOpen<TavernPopup>());
    }

    /// <summary>The closed kitchen is smaller: a click on the pot would leave it.</summary>
    [Fact]
    public void A_click_that_comes_as_the_kitchen_closes_means_nothing_any_more()
    {
        using var trade = new TradeGame();
        var (building, taverns, windows) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>(), trade.Get<PopupManager>());
        windows.Show(new TavernPopupData(building));
        trade.Whole.Seconds(1);
        // Has to be read while the kitchen is open, as this is where the finger will still be when
        // the view changes.
        var button = trade.Whole.PlaceOf("CookButton");
        trade.Whole.Loop.Clock.Skip(taverns.GetTavernRemainingUpTime(building.MapIndex, building.Id!));
        // Stops as soon as the kitchen is closed, so that the first tap comes right at the change.
        trade.Whole.RunUntil(() => taverns.GetTavernModel(building.MapIndex, building.Id!)!.State == TavernState.Closed);
        // The first tap must be ignored. The second, a second later at the same point, closes the
        // window, which proves that the point does lie outside the closed view.
        foreach (var isOpen in (bool[])[true, false])
        {
            trade.Whole.Loop.Finger.Tap(button);
            trade.Whole.Seconds(1);
            Assert.Equal(isOpen, windows.IsOpen<TavernPopup>());
        }
    }

    /// <summary>The lesson gives it away.</summary>
    [Fact]
    public void The_kitchen_opens_for_nothing_only_once()
    {
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        trade.Get<PopupManager>().Show(new TavernPopupData(building));
        trade.Whole.Seconds(1);
        var tavern = taverns.GetTavernModel(building.MapIndex, building.Id!)!;
        var view = trade.Get<PopupManager>().GetActivePopup<TavernPopup>()!.ClosedStateView;
        CookAll();
        // Set while the kitchen rests. The price is 0 for this one opening, and after the next
        // closing it must be above 0 again.
        tavern.IsRestFree = true;
        trade.Whole.Seconds(2);
        view.SetFreeGemAmount();
        Assert.Equal(0, view.DownTimeSkipButton.Price);
        view.OnDownTimeSkipButtonPressed();
        Assert.Equal(TavernState.Opened, tavern.State);

        CookAll();
        Assert.True(view.DownTimeSkipButton.Price > 0);
        Assert.True(view.Chef.Object.ActiveInHierarchy);
        trade.Whole.Tap("OpenNowButton");
        trade.Whole.Seconds(1);
        // Now that it costs gems, the button asks first instead of opening the kitchen at once.
        Assert.Equal("Open the kitchen again now?",
            trade.Get<PopupManager>().GetActivePopup<GemSpendConfirmationPopup>()!.DescriptionText.Text);

        // Cooks until the kitchen closes, then presses Enter to take the gifts until the closed
        // view is showing. Both loops end after ten tries, and the last assertion tells whether
        // that was enough.
        void CookAll()
        {
            for (var pots = 0; tavern.State == TavernState.Opened && pots < 10; pots++)
            {
                taverns.CookFood(building, 0, null, trade.Anywhere);
                trade.Whole.Seconds(4);
            }

            for (var gifts = 0; !view.Object.ActiveInHierarchy && gifts < 10; gifts++)
            {
                trade.Whole.Press(Key.Enter);
                trade.Whole.Seconds(2);
            }

            Assert.True(view.Object.ActiveInHierarchy);
        }
    }

    /// <summary>
    /// The info window takes the place of the tavern's or covers it. Either way, once it is closed
    /// with Enter the tavern must be showing, not the map.
    /// </summary>
    [Fact]
    public void Whoever_has_read_how_a_kitchen_works_is_back_in_it()
    {
        using var trade = new TradeGame();
        trade.Get<PopupManager>().Show(new TavernPopupData(trade.Building(TradeGame.Tavern)));
        trade.Whole.Seconds(2);
        trade.Whole.Tap("InfoButton");
        trade.Whole.Seconds(1);
        Assert.True(trade.Whole.IsShown(nameof(TavernInfoPopup)));
        trade.Whole.Press(Key.Enter);
        trade.Whole.Seconds(1);
        Assert.Equal((false, true), (trade.Whole.IsShown(nameof(TavernInfoPopup)), trade.Whole.IsShown(nameof(TavernPopup))));
        Assert.Empty(trade.Whole.Errors);
    }
}
