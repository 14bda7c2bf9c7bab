/*
 * Checks what clearing costs in energy, gems and goods, when that is taken, and which price holds
 * if it changes in between. The price is agreed when somebody is sent and paid on arrival. Where
 * the energy covers only a part, that part is cleared and rewarded, and the rest stays owed at the
 * price of the day less what was paid already. Gems are different: they are taken only after the
 * player agrees. A bush of bramble costs 100 energy and gives 10 wood, a pine costs 10, and the
 * wind in these tests is a buff that lowers the energy price by a fraction.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation.Reachability;
using BrindleCove.Game.Quests.Tasks.Clearing;

namespace BrindleCove.Game.Tests.Map.Touch;

/// <summary>What is paid for clearing, and when.</summary>
public sealed class ClearingPriceTests
{
    [Fact]
    public void What_costs_gems_is_bought_once_and_opens_at_once()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Rock, "Marble", 6, 6), energy: 0);
        game.Give(ExchangeType.Score, ScoreType.Gem, 7);
        game.Tap(6, 6);
        game.Loop.Seconds(1);
        game.Tap(6, 6);
        game.Loop.Seconds(1);
        // Two taps have opened the bubble and given the order, but all 7 gems are still there
        // until the player agrees. Then 3 are taken once, which leaves 4, and the rock goes
        // although there is no energy.
        Assert.Equal(7, game.Whole.Count(ExchangeType.Score, ScoreType.Gem));
        game.Whole.AgreeToSpendGems();
        game.Loop.Seconds(4);
        Assert.Equal((null, 4, TouchGame.CoinsAtFirst + 9),
            (game.ItemAt(6, 6), game.Whole.Count(ExchangeType.Score, ScoreType.Gem), game.Coins));
        game.AssertQuiet();
    }

    /// <param name="gone">What is no longer there when the player agrees.</param>
    /// <param name="gems">That are left of seven.</param>
    /// <param name="keys">Of one.</param>
    [Theory]
    [InlineData(null, 4, 0)]
    [InlineData("key", 7, 0)]
    [InlineData("rock", 7, 1)]
    public void What_costs_gems_and_goods_takes_both_or_nothing(string? gone, int gems, int keys)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Rock, "Jade", 6, 6));
        game.Give(ExchangeType.Score, ScoreType.Gem, 7);
        game.Give(ExchangeType.ResourceItem, TouchGame.Key, 1);
        var rock = game.ItemAt(6, 6)!;
        game.Removals.TryRemoveMapItem(rock, isApplicationQuiting: false, partialRemovable: true);
        game.Loop.Seconds(1);
        // Give sets the amount and doesn't add to it, so 0 takes the key away. Both changes happen
        // while the question about the gems is still open, so the price has to be checked again
        // after the answer.
        if (gone == "key") game.Give(ExchangeType.ResourceItem, TouchGame.Key, 0);
        if (gone == "rock") game.Removals.RemoveMapItemWithNoAction(rock);
        game.Whole.AgreeToSpendGems();
        game.Loop.Seconds(4);
        Assert.Equal((gems, keys), (game.Whole.Count(ExchangeType.Score, ScoreType.Gem), game.Count(TouchGame.Key)));
        // The rock is left only where the key was missing. In the other cases it was bought or had
        // been removed before.
        Assert.Equal(gone == "key", game.ItemAt(6, 6) != null);
        game.AssertQuiet();
    }

    [Fact]
    public void Too_little_energy_clears_a_part()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Bush, "Bramble", 6, 6));
        // A quarter of the price earns a quarter of 10 wood, rounded down from 2.5 to 2, and the
        // next quarter 2 more. The last half gives the 6 that remain, so nothing is lost by
        // rounding.
        foreach (var (energy, owed, wood) in new[] { (25, 75, 2), (25, 50, 4), (75, 0, 10) })
        {
            game.Give(ExchangeType.Score, ScoreType.Energy, energy);
            // Only the first round needs a tap to open the bubble. After a part is cleared the
            // bush has its bubble again, and one tap orders the next part.
            if (game.Bubbles.FocusedBubble == null) game.Tap(6, 6);
            game.Tap(6, 6);
            game.UntilCleared();
            Assert.Equal(wood, game.Count(TouchGame.Wood));
            Assert.Equal(owed, game.ItemAt(6, 6) is { } bush ? game.Removals.GetRequiredEnergy(bush.Definition) : 0);
            if (owed > 0) Assert.Equal($"{owed}", game.Bubbles.FocusedBubble?.EnergyAmountText.Text);
        }

        // The last round started with 75 and only 50 were owed, so the rest is not taken.
        Assert.Equal(25, game.Energy);
        game.AssertQuiet();
    }

    [Theory]
    [InlineData("blast")]
    [InlineData("path")] // it stands in the way of something that the game opens
    [InlineData("quest")] // one that ends by itself
    public void What_goes_at_once_gives_only_what_it_still_owes(string reason)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Bush, "Bramble", 6, 6), energy: 25);
        game.Tap(6, 6);
        game.Tap(6, 6);
        game.UntilCleared();
        Assert.Equal(2, game.Count(TouchGame.Wood));

        var bush = game.ItemAt(6, 6)!;
        bush.Definition.IsEssential = true; // others in the way give nothing
        if (reason == "blast") game.Removals.RemoveMapItemsWithPowerUp([bush]);
        else if (reason == "path") game.Get<ObstacleRemoval>().Remove(bush.Definition);
        else game.Get<AutomaticClearing>().Clear("Base", bush.Definition);
        game.Loop.Seconds(5);
        // The first part gave 2 wood, so each of the three ways must add the 8 still owed. A full
        // reward on top would make 12.
        Assert.Equal(10, game.Count(TouchGame.Wood));
        game.AssertQuiet();
    }

    /// <summary>Who was sent pays the old price, and the rest costs what clearing costs by then.</summary>
    [Fact]
    public void What_is_still_owed_follows_the_price_of_today()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Bush, "Bramble", 6, 6), energy: 25);
        game.Tap(6, 6);
        game.Tap(6, 6);
        // Halves the price after the bush was ordered at 100. The 25 energy still count against
        // the old price and earn 2 wood, not the 5 that half of a price of 50 would give.
        game.Get<IBuffManager>().AddBuff("DecreaseEnergyRequirement", new(), 0.5f);
        game.UntilCleared();
        // The rest is the price of today less what was paid, 50 - 25 = 25, and not half of the 75
        // that were owed before.
        Assert.Equal((0, 2, "25"), (game.Energy, game.Count(TouchGame.Wood), game.Bubbles.FocusedBubble?.EnergyAmountText.Text));
    }

    [Fact]
    public void Whoever_is_called_away_comes_back_at_the_price_that_was_agreed()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 15, 15), energy: 25, people: ["Arlen"]);
        var (buffs, wind) = (game.Get<IBuffManager>(), new KeyValueParameters());
        buffs.AddBuff("DecreaseEnergyRequirement", wind, 0.5f);
        game.Removals.TryRemoveMapItem(game.ItemAt(15, 15)!, false, true);
        game.Loop.Seconds(0.3f);
        // The wind ends while Arlen is walking, and then he is called away. His order keeps the
        // price of 5 through both, so 25 energy end as 20 and not as 15.
        buffs.RemoveBuff("DecreaseEnergyRequirement", wind, 0.5f);
        game.Get<ICharacterMoveManager>()
            .MoveCharacter(game.Get<ICharacterManager>().GetCharacterController("Arlen")!, new(1, 8), false, false, true, true, null);
        game.UntilCleared();
        Assert.Equal((null, 20), (game.ItemAt(15, 15), game.Energy));
        game.AssertQuiet();
    }

    /// <summary>There was energy for one of them only, so nobody goes to the other one any more.</summary>
    [Fact]
    public void What_was_ordered_in_vain_costs_what_it_costs_by_then()
    {
        using var game = new TouchGame(
            TouchGame.Island().With(MapItemType.Tree, "Pine", 4, 6).With(MapItemType.Tree, "Pine", 8, 6), energy: 5, people: ["Arlen"]);
        var (buffs, wind) = (game.Get<IBuffManager>(), new KeyValueParameters());
        buffs.AddBuff("DecreaseEnergyRequirement", wind, 0.5f);
        foreach (var x in new[] { 4, 8 }) game.Removals.TryRemoveMapItem(game.ItemAt(x, 6)!, false, true);
        game.UntilCleared();
        buffs.RemoveBuff("DecreaseEnergyRequirement", wind, 0.5f);
        // The first pine took all 5 energy at half price, and the order for the second ended
        // unpaid. An agreed price lasts only as long as its order, so the second costs 10 again.
        Assert.Equal((0, null, 10), (game.Energy, game.ItemAt(4, 6), game.Removals.GetRequiredEnergy(game.ItemAt(8, 6)!.Definition)));
    }

    [Fact]
    public void Nobody_pays_for_what_the_story_has_hidden_before_they_get_there()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 15, 15));
        var tree = game.ItemAt(15, 15)!;
        game.Removals.TryRemoveMapItem(tree, false, true);
        game.Loop.Seconds(0.3f);
        // Hides the tree while somebody is on the way. The order has to end by itself, without
        // payment or wood, or the queue would not empty.
        tree.Object.SetActive(false);
        game.UntilCleared();
        Assert.Equal((50, 0), (game.Energy, game.Count(TouchGame.Wood)));
        game.AssertQuiet();
    }

    /// <summary>Half of the price was paid, and then all of it is only half as much.</summary>
    [Fact]
    public void What_a_wind_has_made_free_needs_no_energy()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Bush, "Bramble", 6, 6), energy: 50);
        game.Tap(6, 6);
        game.Tap(6, 6);
        game.UntilCleared();
        var (buffs, wind, bubble) = (game.Get<IBuffManager>(), new KeyValueParameters(), game.Bubbles.FocusedBubble!);
        Assert.Equal((0, "50", true), (game.Energy, bubble.EnergyAmountText.Text, bubble.EnergyArea.ActiveSelf));
        buffs.AddBuff("DecreaseEnergyRequirement", wind, 0.5f);
        // The open bubble follows the wind without a tap: 100 * 0.5 - 50 already paid leaves 0, so
        // the hand is shown. When the wind ends, 50 are owed again.
        Assert.True(bubble.HandArea.ActiveSelf);
        buffs.RemoveBuff("DecreaseEnergyRequirement", wind, 0.5f);
        Assert.Equal(("50", true), (bubble.EnergyAmountText.Text, bubble.EnergyArea.ActiveSelf));

        buffs.AddBuff("DecreaseEnergyRequirement", wind, 0.5f);
        // One tap is enough because the bubble is still open. Energy is at 0 here, so the bush can
        // only go if the rest is really free, and it gives the wood that is still owed.
        game.Tap(6, 6);
        game.UntilCleared();
        Assert.Equal((null, 10), (game.ItemAt(6, 6), game.Count(TouchGame.Wood)));
        game.AssertQuiet();
    }

    [Theory]
    [InlineData(MapItemType.Tree, "Pine")]
    [InlineData(MapItemType.Chest, "Sea-Chest")]
    public void What_a_wind_has_made_free_has_its_price_again_when_that_ends(MapItemType type, string kind)
    {
        var island = TouchGame.Island().With(type, kind, 6, 6);
        using var game = new TouchGame(island, change: content => content.ChangeTable("MapItems", table =>
        {
            // Gives each kind of item a price of 10, so that the tree and the chest can be held to
            // the same text.
            foreach (var row in table["MapItemInfos"]!.AsArray()) row!["EnergyRequirement"] = 10;
        }));
        var (buffs, wind) = (game.Get<IBuffManager>(), new KeyValueParameters());
        // A decrease of 1 takes off the whole price. The bubble is therefore built without its
        // energy area, which has to appear in that same bubble once the wind ends.
        buffs.AddBuff("DecreaseEnergyRequirement", wind, 1);
        var bubble = game.Handler.ShowFocusedBasicMapItemUI(game.ItemAt(6, 6))!;
        Assert.False(bubble.EnergyArea.ActiveSelf);
        buffs.RemoveBuff("DecreaseEnergyRequirement", wind, 1);
        Assert.Equal(("10", true), (bubble.EnergyAmountText.Text, bubble.EnergyArea.ActiveSelf));
    }

    [Fact]
    public void Some_things_cost_goods_and_some_nothing()
    {
        var island = TouchGame.Island().With(MapItemType.Tree, "Oak", 6, 6).With(MapItemType.Chest, "Sea-Chest", 9, 6)
            .With(MapItemType.Flower, "Daisies", 6, 9);
        using var game = new TouchGame(island, energy: 0);
        game.Give(ExchangeType.ResourceItem, TouchGame.Key, 2);

        game.Tap(9, 6); // a chest opens at once
        Assert.Null(game.ItemAt(9, 6));
        game.Loop.Seconds(2);
        Assert.Equal(TouchGame.CoinsAtFirst + 20, game.Coins);
        game.Handler.ClearAll();

        foreach (var (x, y) in new[] { (6, 6), (6, 9) })
        {
            game.Tap(x, y);
            game.Tap(x, y);
            game.UntilCleared();
            Assert.Null(game.ItemAt(x, y));
            game.Handler.ClearAll();
        }

        // The oak took one of the two keys, the chest and the daisies took none, and all three
        // went without any energy.
        Assert.Equal((1, 6), (game.Count(TouchGame.Key), game.Count(TouchGame.Wood)));
        game.AssertQuiet();
    }

    [Theory]
    [InlineData(MapItemType.Tree, "Pine", 10, 1)]
    [InlineData(MapItemType.Flower, "Daisies", 0, 0)] // they cost nothing
    public void The_log_tells_of_the_last_energy_only_where_some_was_needed(MapItemType type, string subType, int energy, int times)
    {
        using var game = new TouchGame(TouchGame.Island().With(type, subType, 6, 6), energy);
        var log = RecordingLogger.Add(isMain: false);
        game.Tap(6, 6);
        game.Tap(6, 6);
        game.UntilCleared();
        // Energy is 0 at the end in both cases. The log therefore can't go by the balance alone:
        // only the pine, which used up the last 10, may be recorded.
        Assert.Equal((null, 0), (game.ItemAt(6, 6), game.Energy));
        Assert.Equal(times, log.Records.Count(record => record is { Kind: LogTypes.Action, Id: LogConstants.ENERGY_FINISHED }));
    }

    [Fact]
    public void Nobody_goes_where_goods_are_missing_by_now()
    {
        using var game = new TouchGame(
            TouchGame.Island().With(MapItemType.Tree, "Oak", 4, 6).With(MapItemType.Tree, "Oak", 8, 6), people: ["Arlen"]);
        game.Give(ExchangeType.ResourceItem, TouchGame.Key, 1);
        var orders = 0;
        game.Signals.Subscribe<MapItemRemoveProcessStartedSignal>(() => orders++);
        // Both orders are accepted although there is one key, since it isn't spent until somebody
        // arrives.
        foreach (var x in new[] { 4, 8 }) Assert.True(game.Removals.TryRemoveMapItem(game.ItemAt(x, 6)!, false, true));
        game.UntilCleared();
        // By the time the second oak's turn comes the key is gone, so Arlen isn't even sent. The
        // oak drops out of the queue and is back in its normal state.
        Assert.Equal((1, null, 0), (orders, game.ItemAt(4, 6), game.Count(TouchGame.Key)));
        Assert.Equal(MapItemViewState.Normal, game.ItemAt(8, 6)!.ViewState);
        game.AssertQuiet();
    }

    [Fact]
    public void What_may_not_be_cleared_in_part_is_refused()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6), energy: 9);
        string? reason = null;
        game.Signals.Subscribe<MapItemEnergyInsufficientSignal>(signal => reason = signal.Reason);
        // Nine energy is one short of a pine. An order that doesn't allow a part is refused on the
        // spot, and the signal carries the reason.
        Assert.False(game.Removals.TryRemoveMapItem(game.ItemAt(6, 6)!, false, partialRemovable: false));
        Assert.Equal("MapItem.NonPartial.Remove", reason);
    }
}
