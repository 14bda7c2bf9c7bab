/*
 * Checks how advantages change the numbers the game works with, such as recipe times, prices,
 * capacities and travel times, and how long they last. A typical test starts a WorkshopGame, adds
 * a buff by name, parameters and value, and reads the result from the manager that applies it.
 * CloseFor and SaveAndKill take the game through a restart: a buff whose name ends in a star is
 * still there afterwards, while one without the star is gone until it is added again. RemoveBuff
 * or a timer ends a buff and is given the same name, parameters and value that AddBuff got.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using static BrindleCove.Game.Tests.Buildings.Workshops.WorkshopGame;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

/// <summary>
/// Advantages that the player was given for good: the sign in their names tells them from those whose owners grant them at every start.
/// </summary>
public sealed class BuffTests
{
    /// <summary>
    /// The value is the share of time taken off: 0.5 turns the 60 seconds of Feed into 30.
    /// </summary>
    private const string Faster = "SpeedUpProductions*";
    /// <summary>
    /// The value is a number of points, not a share: 7 raises the energy cap by 7.
    /// </summary>
    private const string Stronger = "IncreaseEnergyCap*";

    /// <summary>
    /// The timer has 100 seconds. After 50 closed ones the buff still holds; after 60 more, 110 in
    /// all, the next start has to end it.
    /// </summary>
    [Fact]
    public void An_advantage_ends_in_its_time_also_while_the_game_is_closed()
    {
        using var mill = new WorkshopGame();
        // Two calls are needed: AddBuff grants the advantage and StartTimer gives it an end. The
        // same name, parameters and value tie one to the other.
        Buffs(mill).AddBuff(Faster, Workshops, 0.5f);
        Buffs(mill).StartTimer(Faster, Workshops, 0.5f, 100);
        mill.Give(Wheat, 9);
        mill.Begin(Feed);
        // Plan gives the item and the seconds left for each order: Feed is 160, and 60 * (1 - 0.5)
        // = 30.
        Assert.Equal("160 30", mill.Plan);
        Assert.Equal(0, Buffs(mill).GetBuff(MapItemType.FarmBuilding, "Farmbed", BuffType.TimeMultiplier)); // it is for workshops

        mill.Game.CloseFor(50);
        Assert.Equal(30, mill.Production.GetRecipeTime(mill.Building, mill.Recipe(Feed)));
        mill.Game.CloseFor(60);
        mill.Seconds(1);
        Assert.Equal(60, mill.Production.GetRecipeTime(mill.Building, mill.Recipe(Feed)));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>Each step of each building, and what only the calendar or the makers give.</summary>
    [Theory]
    [InlineData("en")]
    [InlineData("de")]
    public void Every_advantage_can_explain_itself(string language)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<LocalizationManager>().ChangeLanguage(language);
        var buffs = game.Get<IBuffManager>();
        var workshops = game.Get<IBuildingUpgradeManager>().GetIUpgradeableBuildingManager(MapItemType.ProductionBuilding)!;
        List<BuffInfo> all =
        [
            .. game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Values
                .Where(item => item.ItemType == MapItemType.ProductionBuilding)
                .SelectMany(building => workshops.GetUpgradeInfoList(building)).SelectMany(step => step.Buffs),
            new() { BuffName = "IncreaseBackpackCap", Value = 0.5f }, new() { BuffName = "IncreaseEnergyCap", Value = 5 },
            new() { BuffName = "SetEnergyIncreasePeriod", Value = 60 }, new() { BuffName = "GiveRewardPackWithTimeout", Value = 3600 },
        ];
        // Assert.All passes on an empty list, so this makes sure that the buildings gave
        // something. Four entries are written out above, so at least seven must come from upgrade
        // steps.
        Assert.True(all.Count > 10, $"{all.Count}");
        // A bracket or a dot anywhere fails the text, and the text itself becomes the message. An
        // ordinary sentence with a full stop would fail as well.
        Assert.All(all, buff => Assert.All(
            (string[])[buffs.GetBubbleInfoTranslation(buff), buffs.GetInfoTranslation(buff), buffs.GetTitleTranslation(buff)],
            text => Assert.False(text.Contains('[', StringComparison.Ordinal) || text.Contains('.', StringComparison.Ordinal), text)));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// A quarter off 10 leaves 7.5, which becomes 8. One and a half times 10 off would leave -5,
    /// which has to stop at 0.
    /// </summary>
    [Theory]
    [InlineData(0.25f, 8)]
    [InlineData(1.5f, 0)] // from afar it can be made that strong
    public void No_price_falls_below_nothing(float share, int price)
    {
        using var mill = new WorkshopGame();
        Buffs(mill).AddBuff("DecreaseGemRequirement", new(), share);
        Assert.Equal(price, Buffs(mill).Reduce(BuffType.GemRequirement, 10));
    }

    /// <summary>The bank opens over a workshop's window, and the pass that it sells makes workshops faster.</summary>
    [Fact]
    public void An_open_workshop_tells_at_once_how_long_it_takes_now()
    {
        using var mill = new WorkshopGame();
        mill.Open();
        // The text object is kept while the buff comes and goes, and no time passes before it is
        // read again, so the open window must update it in place.
        var time = Scenes.First<ProductionPopup>()!.IngredientArea.TimeText;
        var usual = time.Text;
        Buffs(mill).AddBuff("SpeedUpProductions", Workshops, 0.5f);
        Assert.Equal(("01:00", "00:30"), (usual, time.Text));
        Buffs(mill).RemoveBuff("SpeedUpProductions", Workshops, 0.5f);
        Assert.Equal(usual, time.Text);
    }

    /// <summary>Whoever finishes something for gems doesn't wait longer for the rest, either.</summary>
    [Fact]
    public void What_waits_for_its_turn_gains_by_an_advantage_and_loses_nothing_at_its_end()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 11);
        // Feed takes 60 seconds and Flour 90, so without a buff the orders would end after 60, 150
        // and 240 seconds.
        mill.Begin(Feed, Flour, Flour);
        Buffs(mill).AddBuff("SpeedUpProductions", Workshops, 0.5f);
        // Only the waiting Flours shrink, to 45 seconds each: 60 + 45 = 105, and 105 + 45 = 150.
        Assert.Equal("160 60, 170 105, 170 150", mill.Plan); // what has begun keeps its time
        mill.Seconds(50);
        Buffs(mill).RemoveBuff("SpeedUpProductions", Workshops, 0.5f);
        Assert.True(mill.Production.CompleteSlotWithGem(mill.Building, mill.Slot(Feed)));
        // After 50 seconds 10, 55 and 100 were left. Paying ends Feed alone, and the Flours keep
        // their 55 and 100 although the buff that shortened them has been removed.
        Assert.Equal("160 0, 170 55, 170 100", mill.Plan);
    }

    /// <summary>A pass is for sale on every island, and workshops stand at home.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(70, 1)] // the first recipe is done by then, though nobody is there to see it
    public void What_waits_for_its_turn_gains_by_an_advantage_that_the_player_gets_on_another_island(float secondsAway, int atWork)
    {
        using var mill = new WorkshopGame("Base");
        mill.Give(Wheat, 11);
        mill.Begin(Feed, Flour, Flour);
        Sail("TreasureIsland");
        mill.Seconds(secondsAway);
        // A copy of the times before the buff, whereas each later call of Ends() measures anew.
        var usual = Ends();
        Buffs(mill).AddBuff("SpeedUpProductions", Workshops, 0.5f);
        // The last two orders are Flours, so the gap between their ends is one Flour: 90 seconds,
        // halved to 45.
        Assert.Equal(45, Ends()[2] - Ends()[1], tolerance: 0.1f);
        Assert.Equal(usual[atWork], Ends()[atWork], tolerance: 0.1f); // what has begun keeps its time
        // All three need at most 60 + 45 + 45 = 150 seconds, so their time is up after 200. They
        // still count as producing until the player is back at the Base.
        mill.Seconds(200);
        Assert.Equal(3, mill.Model.SlotsOf(ProductionSlotState.Producing).Count); // nobody hears them end there
        Sail("Base");
        Assert.Equal(3, mill.Model.SlotsOf(ProductionSlotState.Complete).Count);
        Assert.Empty(mill.Game.Errors);

        // Sorted by time left, so that an index means the place in the queue whatever the order of
        // the slots. A recipe that is done comes first, which is why the second case looks at
        // index 1.
        List<float> Ends() => [.. mill.Model.Slots.Select(slot => mill.Production.GetRemainingTime(mill.Building, slot)).Order()];

        // The journey ends in a callback, so the game has to run until it comes. Game time passes
        // meanwhile, and therefore the tests compare with times measured after arrival.
        void Sail(string island)
        {
            var isThere = false;
            mill.Game.Get<IExpeditionManager>().StartChangeExpedition(island, _ => isThere = true);
            mill.Game.RunUntil(() => isThere, maxSeconds: 30);
        }
    }

    [Fact]
    public void More_room_lasts_as_long_as_its_advantage()
    {
        const string Larger = "IncreaseBackpackCap*";
        using var mill = new WorkshopGame();
        var room = Room();
        Buffs(mill).AddBuff(Larger, new(), 0.5f);
        // Here the value is a share of the room: 0.5 gives half as much again.
        Assert.Equal(room * 3 / 2, Room());
        mill.Game.CloseFor(60);
        Assert.Equal(room * 3 / 2, Room());
        Buffs(mill).RemoveBuff(Larger, new(), 0.5f);
        Assert.Equal(room, Room());
        mill.Game.CloseFor(60);
        // The second restart shows that the removal was saved, too, and the buff doesn't return
        // from an older state.
        Assert.Equal(room, Room());
        Assert.Empty(mill.Game.Errors);

        int Room() => mill.Game.Get<IInventoryCapacityController>().Capacity;
    }

    [Fact]
    public void An_advantage_that_no_longer_exists_ends_without_a_word()
    {
        using var mill = new WorkshopGame();
        // Only the timer is started, for a name without a buff behind it. It runs out during the
        // 20 closed seconds, so the next start has to deal with its end.
        Buffs(mill).StartTimer("FlyingBoats*", new(), 1, 10);
        mill.Game.CloseFor(20);
        Assert.Equal(60, mill.Production.GetRecipeTime(mill.Building, mill.Recipe(Feed)));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>Else one damaged row would keep the whole game from starting.</summary>
    [Theory]
    [InlineData("SpeedUpProductions*", "MapItemType:ProductionBuilding_", "")]
    [InlineData("SpeedUpProductions*", "MapItemType:ProductionBuilding_", "much")]
    [InlineData("SpeedUpProductions*", "MapItemType:1_MapItemType:2_", "0.5")]
    [InlineData("GiveRewardPackWithTimeout*", "", "1")]
    [InlineData("FlyingBoats*", "", "1")]
    public void An_advantage_that_nobody_can_read_is_left_out(string name, string parameters, string value)
    {
        using var mill = new WorkshopGame();
        var record = mill.Game.Get<DataManager>().GetData<WispBuffsData>(WispDataConstants.WISPDATA_KEYWORD_BUFFS)!;
        // The rows cover an empty value, one that is no number, a parameter key that appears
        // twice, a gift without its pack and an unknown name. Written straight into the saved
        // data, they go round AddBuff and are first read at the next start.
        record.BuffsList.Add(new() { BuffName = name, BuffParameters = parameters, BuffValue = value });
        mill.Game.Get<DataManager>().SetData(WispDataConstants.WISPDATA_KEYWORD_BUFFS, record);
        mill.Game.SaveAndKill();
        Assert.Equal(60, mill.Production.GetRecipeTime(mill.Building, mill.Recipe(Feed)));
        mill.Give(Wheat, 9);
        mill.Begin(Feed);
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void What_lasts_is_given_once_however_often_the_game_starts()
    {
        using var mill = new WorkshopGame();
        var before = Most(mill);
        Buffs(mill).AddBuff(Stronger, new(), 7);
        Assert.Equal(before + 7, Most(mill));
        // A start that added the saved buff on top of the saved cap would show 14 more instead of
        // 7, and the second round would make it worse.
        for (var start = 0; start < 2; start++)
        {
            mill.Game.CloseFor(10);
            Assert.Equal(before + 7, Most(mill));
        }

        Buffs(mill).RemoveBuff(Stronger, new(), 7);
        Assert.Equal(before, Most(mill));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>A season that has ended grants nothing any more.</summary>
    [Fact]
    public void What_lasts_ends_once_nobody_grants_it()
    {
        using var mill = new WorkshopGame();
        var before = Most(mill);
        Buffs(mill).AddBuff("IncreaseEnergyCap", new(), 7);
        // This name has no star and nobody adds the buff again, so the raised cap must not outlive
        // the restart.
        for (var start = 0; start < 2; start++) mill.Game.CloseFor(10);
        Assert.Equal(before, Most(mill));
    }

    [Fact]
    public void Ships_come_back_sooner()
    {
        using var trade = new TradeGame();
        trade.Building(TradeGame.Port);
        var (ports, ship) = (trade.Get<ICargoPortManager>(), trade.Berths.Slots[0]);
        var usual = ports.GetTravelTime(trade.Berths, ship);
        trade.Get<IBuffManager>().AddBuff(
            "TravelTimeReduction", KeyValueParameters.Of((TaskParameterConstants.MAP_ITEM_TYPE, MapItemType.CargoPortBuilding)), 0.5f);
        Assert.Equal(usual / 2, ports.GetTravelTime(trade.Berths, ship));
    }

    [Fact]
    public void Energy_that_was_full_grows_on_if_there_may_be_more_of_it()
    {
        using var mill = new WorkshopGame();
        // Energy goes from one short to exactly full before the cap rises, so the growth has to
        // begin again from a full store.
        mill.Game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, Most(mill) - 1);
        mill.Game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, Most(mill));
        Buffs(mill).AddBuff(Stronger, new(), 7);
        mill.Seconds(mill.Game.Get<IEnergyCapacityManager>().GetEnergyAddPeriod() + 1);
        // The cap is now 7 higher and one period has brought one point: 7 - 1 = 6 are missing.
        Assert.Equal(Most(mill) - 6, mill.Game.Count(ExchangeType.Score, ScoreType.Energy));
    }

    [Fact]
    public void Energy_comes_back_faster_until_the_last_reason_for_it_ends()
    {
        const string FasterEnergy = "SetEnergyIncreasePeriod";
        using var mill = new WorkshopGame();
        // The usual period is read after this call. It can't be 0, because the range below needs
        // usual / 2 - 1 to be at least 1.
        mill.Game.Get<IEnergyCapacityManager>().SetEnergyAddPeriod(0);
        var (usual, promise) = (Period(), Explain());
        for (var start = 0; start < 2; start++)
        {
            Buffs(mill).AddBuff(FasterEnergy, new(), 0.5f);
            // A second round that halved an already shortened period would give a quarter. The
            // explanation must stay the same too, so it can't be worked out from the period in
            // force.
            Assert.Equal((usual / 2, promise), (Period(), Explain()));
            mill.Game.SaveAndKill();
        }

        Buffs(mill).AddBuff(FasterEnergy, new(), 0.5f);
        Buffs(mill).AddBuff(FasterEnergy, new(), 0.1f);
        // With both buffs the period is shorter than with 0.5 alone, but it stays at 1 or more.
        Assert.InRange(Period(), 1, (usual / 2) - 1);
        Buffs(mill).RemoveBuff(FasterEnergy, new(), 0.1f);
        Assert.Equal(usual / 2, Period());
        Buffs(mill).RemoveBuff(FasterEnergy, new(), 0.5f);
        Assert.Equal(usual, Period());

        int Period() => mill.Game.Get<IEnergyCapacityManager>().GetEnergyAddPeriod();
        string Explain() => Buffs(mill).GetBubbleInfoTranslation(new() { BuffName = FasterEnergy, Value = 0.5f });
    }

    [Fact]
    public void Of_two_equal_advantages_the_one_ends_whose_time_is_up()
    {
        using var mill = new WorkshopGame();
        Buffs(mill).AddBuff("SpeedUpProductions", Workshops, 0.25f); // as long as its owner grants it
        Buffs(mill).AddBuff(Faster, Workshops, 0.25f);
        Buffs(mill).StartTimer(Faster, Workshops, 0.25f, 10);
        // Equal buffs add up: 60 * (1 - 0.25 - 0.25) = 30. The timer then takes only the one with
        // the star, which leaves 45.
        Assert.Equal(30, mill.Production.GetRecipeTime(mill.Building, mill.Recipe(Feed)));
        mill.Seconds(11);
        Assert.Equal(45, mill.Production.GetRecipeTime(mill.Building, mill.Recipe(Feed)));
        // The remaining buff has no star, so even a short restart ends it.
        mill.Game.CloseFor(1);
        Assert.Equal(60, mill.Production.GetRecipeTime(mill.Building, mill.Recipe(Feed)));
    }

    [Fact]
    public void Gifts_come_again_only_to_those_who_are_still_granted_them()
    {
        const string Gifts = "GiveRewardPackWithTimeout";
        var pack = KeyValueParameters.Of(("RewardPackName", "DailyGift-1"));
        using var mill = new WorkshopGame();
        Grant();
        // Closed for longer than the 100 seconds between gifts, so one would be due if the buff
        // were still granted.
        mill.Game.CloseFor(150);
        mill.Seconds(5);
        Assert.False(IsGiven());

        Grant();
        Assert.False(IsGiven());
        // The buff is still granted this time, so the next gift comes once its 100 seconds are
        // over, within the 120 allowed here.
        mill.Game.RunUntil(IsGiven, maxSeconds: 120);
        Assert.Empty(mill.Game.Errors);

        // Adds the buff, waits for its gift and claims it. The popup has to be gone at the end,
        // because IsGiven() only looks at whether one is shown.
        void Grant()
        {
            Buffs(mill).AddBuff(Gifts, pack, 100);
            mill.Game.RunUntil(IsGiven);
            mill.Game.Get<PopupManager>().GetActivePopup<RewardPopup>()!.OnClaimButtonClick();
            mill.Seconds(5);
        }

        bool IsGiven() => mill.Game.IsShown(nameof(RewardPopup));
    }

    private static KeyValueParameters Workshops =>
        KeyValueParameters.Of((TaskParameterConstants.MAP_ITEM_TYPE, MapItemType.ProductionBuilding));
    /// <summary>
    /// Asked for on each call instead of kept, because the tests restart the game between calls.
    /// </summary>
    private static IBuffManager Buffs(WorkshopGame mill) => mill.Game.Get<IBuffManager>();
    private static int Most(WorkshopGame mill) => mill.Game.Count(ExchangeType.Score, ScoreType.MaxEnergy);
}
