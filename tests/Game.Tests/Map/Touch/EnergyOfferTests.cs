/*
 * Plays what happens when a player taps something they cannot pay for: after a short delay a
 * button offers energy for gems. The tests follow the offer to its end, by buying, touching
 * elsewhere, gaining energy, declining or pressing Escape. Start puts one thing at (6, 6) and
 * switches the offer on, so each test begins with a tap there and then waits for the button.
 */
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Tests.Map.Touch;

public sealed class EnergyOfferTests
{
    /// <summary>Brambles cost 100, more than anybody can have at first; pines cost 10.</summary>
    [Theory]
    [InlineData(MapItemType.Bush, "Bramble", 25, 100, 12)]
    [InlineData(MapItemType.Tree, "Pine", 5, 52, 8)]
    public void Who_lacks_energy_for_what_they_have_chosen_may_buy_it(MapItemType type, string subType, int energy, int after, int gems)
    {
        using var game = Start(type, subType, energy);
        game.Tap(6, 6);
        // The button must not be there right after the tap. It comes within the next 2 seconds.
        Assert.False(game.Whole.IsShown("EnergyOfferButton"));
        game.Loop.Seconds(2);
        // Counted just before buying, so the difference is the price in gems alone.
        var before = game.Whole.Count(ExchangeType.Score, ScoreType.Gem);
        game.Whole.Tap("EnergyOfferButton");
        game.Loop.Seconds(0.5f);
        game.Whole.AgreeToSpendGems();
        game.Loop.Seconds(4);
        Assert.Equal((after, before - gems), (game.Energy, game.Whole.Count(ExchangeType.Score, ScoreType.Gem)));
        Assert.False(game.Whole.IsShown("EnergyOfferButton"));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>
    /// After 2 seconds the offer is open and has to close. After half a second it is still on its
    /// way, and the touch elsewhere must keep it from opening at all.
    /// </summary>
    [Theory]
    [InlineData(2, true)]
    [InlineData(0.5f, false)] // it was about to open
    public void A_touch_elsewhere_ends_the_offer(float seconds, bool isOpen)
    {
        using var game = Start(MapItemType.Tree, "Pine", energy: 5);
        game.Tap(6, 6);
        game.Loop.Seconds(seconds);
        Assert.Equal(isOpen, game.Whole.IsShown("EnergyOfferButton"));
        game.Tap(12, 10);
        game.Loop.Seconds(2);
        Assert.False(game.Whole.IsShown("EnergyOfferButton"));
    }

    [Fact]
    public void Who_has_just_enough_meanwhile_is_offered_none()
    {
        using var game = Start(MapItemType.Tree, "Pine", energy: 5);
        game.Tap(6, 6);
        game.Loop.Seconds(2);
        Assert.True(game.Whole.IsShown("EnergyOfferButton"));
        // Exactly the price of a pine, so this tests the edge. No time runs before the check: the
        // change itself has to take the offer away.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 10);
        Assert.False(game.Whole.IsShown("EnergyOfferButton"));
    }

    [Fact]
    public void Who_declines_has_the_offer_out_of_their_way()
    {
        using var game = Start(MapItemType.Tree, "Pine", energy: 5);
        game.Tap(6, 6);
        game.Loop.Seconds(2);
        game.Whole.Tap("EnergyOfferButton");
        game.Loop.Seconds(0.5f);
        Assert.True(game.Whole.IsShown("GemSpendConfirmationPopup"));
        // Escape answers the question about gems with no, and the offer must not come back from
        // behind it.
        game.Whole.Press(Key.Escape);
        game.Loop.Seconds(0.5f);
        Assert.False(game.Whole.IsShown("EnergyOfferButton"));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Escape_closes_the_offer_before_it_asks_whether_to_leave()
    {
        using var game = Start(MapItemType.Tree, "Pine", energy: 5);
        game.Tap(6, 6);
        game.Loop.Seconds(2);
        // The price and the offer are closed one by one: the first Escape leaves the offer up, the
        // second closes it without asking whether to leave.
        game.Whole.Press(Key.Escape); // that was for the price
        game.Loop.Seconds(0.5f);
        Assert.True(game.Whole.IsShown("EnergyOfferButton"));
        game.Whole.Press(Key.Escape);
        game.Loop.Seconds(0.5f);
        Assert.Equal((false, false), (game.Whole.IsShown("EnergyOfferButton"), game.Whole.IsShown("ConfirmationPopup")));
    }

    private static TouchGame Start(MapItemType type, string subType, int energy)
    {
        var game = new TouchGame(TouchGame.Island().With(type, subType, 6, 6), energy);
        var remote = game.Get<FirebaseRemoteConfigWrapper>();
        // The value is in place before simulation is turned on, and both are done before any tap.
        // The caller disposes of the game.
        remote.SetSimulationValue("energy_fill_offer_enabled", true);
        remote.SetSimulationMode(true);
        return game;
    }
}
