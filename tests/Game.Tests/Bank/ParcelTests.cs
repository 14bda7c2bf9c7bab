/*
 * Plays the finding of a parcel from the tap on the map to the payout, and compares coins and
 * dynamite with what was there before. StartBesideParcels builds a small island with parcels in
 * one row and brings the camera there, and Find taps one of them. The present then shows as a
 * window, or waits as a card if the window was hidden or the game was killed, and TapPresent takes
 * it from the card. Amounts are read before the first Find, so the assertions speak of gains and
 * not of totals.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Shop.Offers.Present;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>Presents that lie on an island, for whoever finds them.</summary>
public class ParcelTests
{
    /// <summary>If a journey closes its window, it waits on a card.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_parcel_in_the_grass_is_for_whoever_finds_it(bool isInterrupted)
    {
        using var game = StartBesideParcels(10);
        var (dynamite, coins) =
            (game.Count(ExchangeType.PowerUp, PowerUpType.DynamiteSmall), game.Count(ExchangeType.Score, ScoreType.Coin));
        Find(game, 10);
        game.RunUntil(() => game.IsShown(OfferTemplates.Gift), 60);
        game.Seconds(1);
        if (isInterrupted)
        {
            // Hiding the popups stands in for the journey. The gift is not lost by it: its card
            // has to show within 5 seconds, and the payout is then taken from there.
            game.Get<PopupManager>().HideActivePopups();
            game.RunUntil(() => game.IsShown(OfferTemplates.GiftCard), 5);
            game.Seconds(1);
            game.TapPresent(OfferTemplates.GiftCard);
        }
        else
        {
            game.Loop.Finger.Tap(new(30, 30)); // meant for what lay there before
            game.Seconds(1);
            // The stray tap must not have opened a question. The window is still there to be taken
            // with Enter, which leads to the same gain as the card.
            Assert.False(game.Get<PopupManager>().IsOpen<ConfirmationPopup>());
            game.Press(Key.Enter);
        }

        game.Seconds(3);
        Assert.Equal((dynamite + 1, coins + 40),
            (game.Count(ExchangeType.PowerUp, PowerUpType.DynamiteSmall), game.Count(ExchangeType.Score, ScoreType.Coin)));
        Assert.Empty(game.Errors);
    }

    /// <summary>The parcel is gone for good as soon as it is paid for, long before it is open.</summary>
    [Fact]
    public void A_parcel_that_was_being_opened_when_the_game_was_killed_waits_on_a_card()
    {
        using var game = StartBesideParcels(10);
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        var gone = false;
        // The signal marks the moment when the parcel leaves the map data, which comes before the
        // window. Waiting for the window instead would miss the gap that this test is about.
        game.Get<SignalBus>().Subscribe<MapItemDataRemovedSignal>(() => gone = true);
        Find(game, 10);
        game.RunUntil(() => gone, 60);
        // The save has to come after the removal and before the kill, so that the next start finds
        // no parcel on the map and has to know of the present from elsewhere.
        game.Get<DataManager>().Save();
        game.Frames(2);
        Assert.False(game.IsShown(OfferTemplates.Gift));
        game.Kill();
        game.RunUntil(() => game.IsShown(OfferTemplates.GiftCard), 60);
        game.Seconds(1);
        game.TapPresent(OfferTemplates.GiftCard);
        game.Seconds(3);
        Assert.Equal(coins + 40, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_finds_another_parcel_before_they_have_opened_the_first_gets_both(bool restarts)
    {
        using var game = StartBesideParcels(10, 13);
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        Find(game, 10);
        game.RunUntil(() => game.IsShown(OfferTemplates.Gift), 60);
        game.Get<PopupManager>().HideActivePopups(); // as a journey does
        game.RunUntil(() => game.IsShown(OfferTemplates.GiftCard), 5);
        Find(game, 13);
        // The second present must join the first, not replace it, so two cards have to be waiting
        // before any is taken.
        game.RunUntil(() => game.Get<WaitingPresents>().Cards.Count == 2, 60);
        if (restarts)
        {
            game.CloseFor(60);
            game.AnswerGreetings();
        }

        // The cards are taken one by one: 40 coins after the first, 80 after the second. A card
        // that paid for both, or for nothing, would fail at its own step.
        for (var taken = 1; taken <= 2; taken++)
        {
            game.TapPresent(OfferTemplates.GiftCard);
            game.Seconds(3);
            Assert.Equal(coins + (40 * taken), game.Count(ExchangeType.Score, ScoreType.Coin));
        }

        Assert.False(game.IsShown(OfferTemplates.GiftCard));
        Assert.Empty(game.Errors);
    }

    private static TestGame StartBesideParcels(params IReadOnlyList<int> places)
    {
        const string index = "TreasureIsland";
        var island = new SmallIsland(index, 2).Square(20);
        foreach (var x in places) island.With(MapItemType.OfferItem, "LostParcel", x, 12);
        var game =
            TestGame.Start(options => (options.Island, options.Level, options.Content) = (index, 20, content => island.AddTo(content)));
        game.AnswerGreetings();
        game.Get<ICameraController>().SetPositionAndZoom(new(10, 12), 0.5f);
        return game;
    }

    private static void Find(TestGame game, int place)
    {
        // Place 10 gives OfferItem_LostParcel_2_10-12. The 12 is the row in which
        // StartBesideParcels lays the parcels, so the two must change together.
        var parcel = $"OfferItem_LostParcel_2_{place}-12";
        game.Tap(parcel);
        game.Seconds(1);
        game.Tap(parcel);
    }
}
