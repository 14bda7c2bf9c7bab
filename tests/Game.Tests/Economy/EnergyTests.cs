/*
 * Checks how energy grows with time and how its maximum rises. The first tests run on EconomyGame,
 * set energy and maximum directly and let seconds pass, in play or between a close or kill and the
 * next start. Later ones add up the maximum from base, level reward and stages, and check that a
 * part payment survives a restart. The last ones open the popups for more room in a TestGame and
 * check what they show, take and give.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Energy.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Tests.Economy;

/// <summary>One energy takes 100 seconds.</summary>
public sealed class EnergyTests
{
    // 100, 20 and 35 are seconds until the next one arrives.
    [Theory]
    [InlineData(40, 1_020, 50, 0)]
    [InlineData(40, 480, 44, 20)]
    [InlineData(40, 10 * 86_400, 50, 0)]
    [InlineData(60, 1_000, 60, 0)]
    [InlineData(49, 65, 49, 35)]
    public void Energy_grows_while_the_game_is_closed(int before, int secondsAway, int after, int secondsToNext)
    {
        // From 40, 480 seconds hold four whole periods and 80 seconds of a fifth: 44, with 20 to
        // go. From 49, 65 seconds are too few, so 35 remain. Growth stops at 50, while 60 is above
        // the maximum and stays as it is; in both cases nothing is awaited and the remaining time
        // is 0.
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.MaxEnergy, 50);
        game.Set(ExchangeType.Score, ScoreType.Energy, before);
        game.Close(secondsAway).Start();

        Assert.Equal(after, game.Energy);
        // The tolerance of two seconds takes in the time that the start itself needs.
        Assert.Equal(secondsToNext, game.Get<EnergyManager>().GetNextUpdateRemainingTime(ScoreType.Energy), 2f);
    }

    [Fact]
    public void It_grows_in_play_and_stops_at_the_maximum()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.MaxEnergy, 50);
        game.Set(ExchangeType.Score, ScoreType.Energy, 48);
        // One second over the period, so that the result doesn't hang on the last frame.
        game.Game.Seconds(101);
        Assert.Equal(49, game.Energy);
        game.Game.Seconds(300);
        Assert.Equal(50, game.Energy);

        // The next period begins when energy is spent.
        game.Set(ExchangeType.Score, ScoreType.Energy, 49);
        // Time spent at the maximum doesn't count for the next one: 90 seconds after spending
        // nothing has come, after 90 + 11 it has.
        game.Game.Seconds(90);
        Assert.Equal(49, game.Energy);
        game.Game.Seconds(11);
        Assert.Equal(50, game.Energy);

        // Or when there is more room, as after a level.
        game.Set(ExchangeType.Score, ScoreType.MaxEnergy, 52);
        game.Game.Seconds(101);
        Assert.Equal(51, game.Energy);
    }

    [Fact]
    public void A_killed_game_doesnt_gain_the_same_time_twice()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.MaxEnergy, 50);
        game.Set(ExchangeType.Score, ScoreType.Energy, 10);
        game.Save();
        // 1,050 seconds give ten energy and leave 50 seconds over.
        game.Kill(secondsAway: 1_050).Start();
        Assert.Equal(20, game.Energy);
        // No save was asked for after the growth. The amount and the time it was reckoned at have
        // to come from the same state, or the ten would be added again and give 30.
        game.Kill().Start();
        Assert.Equal(20, game.Energy);
        game.Save();
        game.Kill().Start();
        Assert.Equal(20, game.Energy);
    }

    [Fact]
    public void A_shorter_period_counts_for_the_time_that_has_passed()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.MaxEnergy, 50);
        game.Set(ExchangeType.Score, ScoreType.Energy, 10);
        game.Game.Seconds(70);
        var capacity = game.Get<IEnergyCapacityManager>();
        // 70 seconds have passed. With a period of 50 that is one energy at once and 20 seconds
        // towards the next; 31 more make 51, enough for the second.
        capacity.SetEnergyAddPeriod(50);
        Assert.Equal(11, game.Energy);
        game.Game.Seconds(31);
        Assert.Equal(12, game.Energy);
        // Zero isn't taken as a period; it brings back the 100 of the settings.
        capacity.SetEnergyAddPeriod(0);
        Assert.Equal(100, capacity.GetEnergyAddPeriod());
    }

    [Fact]
    public void Without_a_period_nothing_grows_and_nothing_breaks()
    {
        using var game = new EconomyGame().With("Settings", """{"Settings":[]}""").Start();
        game.Set(ExchangeType.Score, ScoreType.MaxEnergy, 50);
        game.Set(ExchangeType.Score, ScoreType.Energy, 10);
        game.Game.Seconds(5);
        game.Close(secondsAway: 500).Start();
        Assert.Equal(10, game.Energy);
    }

    [Fact]
    public void The_maximum_is_what_levels_and_stages_add_up_to()
    {
        using var game = new EconomyGame().Start();
        var capacity = game.Get<IEnergyCapacityManager>();
        game.Set(ExchangeType.Score, ScoreType.Experience, 30);
        game.Exchanges.Submit(new ExchangeData(ExchangeType.Score, ScoreType.MaxEnergy, 5), LogConstants.LEVELUP_REWARD, 3);
        // A wrong maximum on purpose: FixMaxEnergy has to work it out anew, 50 from the settings +
        // 5 from a level reward = 55. The single stage adds 5 more, and a second call must keep
        // those 60.
        game.Set(ExchangeType.Score, ScoreType.MaxEnergy, 40);
        capacity.FixMaxEnergy(null);
        Assert.Equal(55, capacity.GetEnergyCapacity());
        capacity.UpgradeEnergyCapacity();
        Assert.Equal(60, capacity.GetEnergyCapacity());
        capacity.FixMaxEnergy(null);
        Assert.Equal((60, true), (capacity.GetEnergyCapacity(), capacity.IsMaxStageReached()));
    }

    [Fact]
    public void More_room_and_what_is_paid_for_the_next_step_outlive_the_game()
    {
        using var game = new EconomyGame().With("EnergyCapacityStageInfos", """
            {"EnergyCapacityStageInfos":[{"Stage":1,"CapacityIncrease":5},
            {"Stage":2,"CapacityIncrease":5,"UpgradeRequirements":[{"t":3,"st":1001,"v":10}]}]}
            """).Start();
        // The value is 0 since it names just the kind to pay with. What the player holds is taken,
        // so 4 wood become a filled value of 4 and a stock of 0.
        var wood = new ExchangeData(ExchangeType.ResourceItem, EconomyGame.Wood, 0);
        game.Get<IEnergyCapacityManager>().UpgradeEnergyCapacity();
        game.Set(wood.Type, wood.SubType, 4);
        game.Get<IEnergyCapacityManager>().PartialGiveIngredients(null, wood);
        game.Close().Start();
        var capacity = game.Get<IEnergyCapacityManager>();
        capacity.FixMaxEnergy(null);
        Assert.Equal((55, 4, 0), (capacity.GetEnergyCapacity(),
            capacity.GetPartialProgressModel(null)!.GetFilledValue(wood.Type, wood.SubType), game.Count(wood.Type, wood.SubType)));
    }

    [Theory]
    [InlineData(10, "more energy.", "Well rested!")]
    [InlineData(200, "When it runs out", "For tired days")] // there is no joy in what one can't feel
    public void More_room_for_energy_is_praised_to_whoever_can_feel_it(int energy, string text, string title)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, energy);
        game.Get<PopupManager>().Show(new EnergyCapacityUpgradeRewardPopupData(5));
        game.Seconds(1);
        var popup = Scenes.First<EnergyCapacityUpgradeRewardPopup>()!;
        Assert.Contains(text, popup.InfoText.GetText(), StringComparison.Ordinal);
        Assert.Equal(title, popup.Frame().Title.Text);
    }

    /// <summary>With everything there, one button takes it all.</summary>
    [Fact]
    public void All_that_more_room_costs_floats_away()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 12));
        var capacities = game.Get<IEnergyCapacityManager>();
        var price = capacities.GetNextStageUpgradeRequirements()!;
        // Gives just the price, so nothing is missing and the tap on the button pays at once.
        foreach (var part in price) game.Get<InventoryManager>().SetValue(part.Type, part.SubType, part.Value);
        game.Get<PopupManager>().Show(new EnergyCapacityUpgradePopupData(price));
        game.Seconds(1);
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(Scenes.First<EnergyCapacityUpgradePopup>()!.UpgradeButton.UpgradeButton.Rect()));
        game.Seconds(0.5f);
        Assert.Equal(1, capacities.Stage);
        // Both sides are sorted, as the order in which the texts take off doesn't matter. Those at
        // scale 0 can't be seen and don't count.
        Assert.Equal(price.Select(part => $"{-part.Value}").Order(StringComparer.Ordinal), Scenes.All<FloatingExchangeTween>()
            .Where(paid => paid.Transform.LocalScale.X > 0).Select(paid => paid.Text.Text).Order(StringComparer.Ordinal));
        game.Seconds(1);
        Assert.True(game.Get<PopupManager>().IsOpen<EnergyCapacityUpgradeRewardPopup>());
        Assert.Empty(game.Errors);
    }

    /// <summary>What the player has already isn't counted twice.</summary>
    [Fact]
    public void Gems_buy_all_that_more_room_still_needs()
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        var capacities = game.Get<IEnergyCapacityManager>();
        capacities.UpgradeEnergyCapacity();
        var price = capacities.GetNextStageUpgradeRequirements()!;
        // Scores are there in full, goods with one piece each, so gems have to fill the gap. A
        // part that needs 10 lacks 9; if gems bought all 10, one piece would be left over and the
        // check for 0 at the end would fail.
        foreach (var part in price)
            game.Get<InventoryManager>().SetValue(part.Type, part.SubType, part.Type == ExchangeType.Score ? part.Value : 1);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 500);
        game.Get<PopupManager>().Show(new EnergyCapacityUpgradePopupData(price));
        game.Seconds(1);
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(Scenes.First<EnergyCapacityUpgradePopup>()!.UpgradeButton.UpgradeButton.Rect()));
        game.Seconds(1);
        // Its ribbon would show behind the other one
        Assert.Equal(0, Scenes.First<EnergyCapacityUpgradePopup>()!.Frame().Window.Object.Get<CanvasGroup>()!.Alpha);
        game.Tap("BuyMissingItemsButton");
        game.Seconds(1);
        game.AgreeToSpendGems();
        game.Seconds(1);
        Assert.Equal(2, capacities.Stage);
        Assert.All(price, part => Assert.Equal(0, game.Count(part.Type, part.SubType)));
        Assert.Empty(game.Errors);
    }
}
