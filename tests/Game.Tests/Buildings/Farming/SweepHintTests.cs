/*
 * Checks where the tutorial hand leads a player who opens a bed and then does nothing. The beds
 * are set before the first tap, 12 seconds pass, and then either the way of the one visible hand
 * is compared with the places of the beds, or no hand may be visible.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Tutorial.Lessons;
using BrindleCove.Game.Tutorial.Overlay;
using static BrindleCove.Support.FarmGame;

namespace BrindleCove.Game.Tests.Buildings.Farming;

/// <summary>The player hesitates before the first bed that they open since the game began.</summary>
public sealed class SweepHintTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each has a fresh game, which Dispose ends.
    /// </summary>
    private readonly FarmGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Seeds_are_led_over_empty_beds_only()
    {
        // Bed 1 grows and bed 2 is ripe, so only beds 0 and 3 remain as stops.
        Prepare(FarmState.Empty, FarmState.Producing, FarmState.Complete, FarmState.Empty);
        _game.Whole.Tap(Bed(0));
        _game.Whole.Seconds(12);
        var hand = Assert.Single(Scenes.All<TutorialHandController>(), hand => hand.IsShown);
        Assert.Equal([Spot.On(_game.ItemOf(0)), Spot.On(_game.ItemOf(3))], hand.Way);
    }

    [Fact]
    public void Seeds_are_led_from_each_bed_to_the_next_one()
    {
        Prepare(FarmState.Empty, FarmState.Empty, FarmState.Empty, FarmState.Empty);
        _game.Whole.Tap(Bed(0));
        _game.Whole.Seconds(12);
        var hand = Assert.Single(Scenes.All<TutorialHandController>(), hand => hand.IsShown);
        Assert.Equal(AllBeds.Select(bed => Spot.On(_game.ItemOf(bed))), hand.Way);
    }

    [Fact]
    public void Seeds_that_cant_be_paid_are_led_nowhere()
    {
        Prepare(FarmState.Empty, FarmState.Empty, FarmState.Empty, FarmState.Empty);
        _game.Give(ExchangeType.Score, ScoreType.Coin, 0);
        _game.Whole.Tap(Bed(0));
        _game.Whole.Seconds(1);
        _game.Whole.Tap($"Crop_{Carrot}"); // a finger only chooses it
        _game.Whole.Seconds(12);
        // The seeds must still hang there, or a missing hand would only prove that the window had
        // closed.
        Assert.True(_game.Whole.IsShown($"Crop_{Carrot}"));
        AssertNobodyShowsAnything();
    }

    [Fact]
    public void The_basket_is_led_nowhere_while_the_storage_is_full()
    {
        // Wheat fills the storage to its capacity, so the tap on the ripe bed brings in nothing
        // and the basket stays.
        _game.Give(ExchangeType.ResourceItem, Wheat, _game.Get<IInventoryCapacityController>().Capacity);
        _game.Whole.Tap(Bed(0));
        _game.Whole.Seconds(12);
        Assert.True(_game.Whole.IsShown("FarmPopupCollectArea"));
        AssertNobodyShowsAnything();
    }

    private static void AssertNobodyShowsAnything() => Assert.DoesNotContain(Scenes.All<TutorialHandController>(), hand => hand.IsShown);

    private void Prepare(params FarmState[] states)
    {
        // The position of a state in the list is the number of its bed.
        foreach (var (bed, state) in states.Index()) _game.Farms.GetFarmModel(_game.ItemOf(bed).Definition).State = state;
    }
}
