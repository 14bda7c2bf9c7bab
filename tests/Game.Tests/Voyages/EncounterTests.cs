/*
 * Plays the window in which an animal is helped, from the first turn to the thanks, including the
 * awkward moments at which a player may leave it. Apart from two tests that start a game of their
 * own, they get one from FoxGame.Meet, with the fox revealed and his window open. A test then sets
 * energy or potions in the inventory, presses buttons and lets game time pass before it looks.
 * What it expects is mostly worked out from counts and health read before the first tap, and from
 * the same encounter data that the game uses.
 */
using System.Text.RegularExpressions;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Energy.Rest;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Encounters.Popup;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using static BrindleCove.Game.Tests.Voyages.FoxGame;

namespace BrindleCove.Game.Tests.Voyages;

public class EncounterTests
{
    [Fact]
    public void One_turn_is_enough_for_the_story_and_brings_something_along()
    {
        // Without changed content the actions keep their own amounts, so a single turn can fill
        // the fox's health. The table that Meet otherwise puts in would make several turns
        // necessary.
        using var game = Meet(out var fox, content: null);
        // Exactly the price of one turn, so that the energy must be at 0 afterwards and a second
        // turn couldn't have been paid for.
        SetEnergy(game, Info(game).EnergyBasedPlayerActionPool.Requirement.Value);
        Assert.False(game.IsShown("PotionButton"));

        game.Tap("EnergySpendButton");
        game.RunUntil(() => game.IsShown("ClaimButton"));

        Assert.Equal(0, Energy(game));
        Assert.True(game.Get<IEncounterManager>().IsEncounterCompleted(fox.Definition));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_first_one_of_several_turns_is_explained_once()
    {
        // Meet has marked the explanation as seen, so the mark has to be deleted before the window
        // is opened again.
        using var game = Meet(out var fox);
        game.Get<PlayerPreferences>().Delete(Explained);
        // MeetAgain closes the window and opens a new one. The first pass expects the explanation;
        // showing it must set the mark again, because the second pass expects none.
        foreach (var isFirst in (bool[])[true, false]) Assert.Equal(isFirst, MeetAgain(game, fox).InfoViewRoot.Object.ActiveSelf);
    }

    [Fact]
    public void Each_turn_costs_energy_and_brings_what_is_seen()
    {
        // The turn is drawn by chance, so the test can't name one result. It accepts a gain in
        // health that equals the amount of any action in the pool.
        using var game = Meet(out var fox);
        SetEnergy(game, 50);
        var (before, health) = (Energy(game), Health(game, fox));

        game.Tap("EnergySpendButton");
        // A fifth of a second is enough, as cost and gain are booked early in the turn and don't
        // wait for its end.
        game.Seconds(0.2f);

        Assert.Equal(before - Info(game).EnergyBasedPlayerActionPool.Requirement.Value, Energy(game));
        Assert.Contains(Health(game, fox) - health,
            Info(game).EnergyBasedPlayerActionPool.EnergyBasedPlayerActionDetails.Select(detail => detail.ActionAmount));
        Assert.Empty(game.Errors);
    }

    /// <summary>The storage isn't seen beside this window.</summary>
    [Fact]
    public void What_a_turn_brings_for_the_cave_flies_to_a_counter_that_one_sees()
    {
        using var game = Meet(out _);
        SetEnergy(game, 300);
        var (hud, storage, tokens) = (game.Get<HudController>(), game.Get<InventoryArea>(), Tokens());
        // Chance decides which turn brings a token, so it goes on until the count moves. The 300
        // energy has to pay for all of these turns.
        while (Tokens() == tokens)
        {
            game.Tap("EnergySpendButton");
            game.Seconds(0.2f);
        }

        // While the window is open, the storage hangs in the layer in front of the popups. Under
        // its usual parent it would be hidden along with the rest of the display.
        Assert.Equal((true, hud.InFrontOfPopupsLayer), (storage.IsShown(), storage.Transform.Parent));
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(3);
        // Once the window is gone, the storage must be back under the display itself and the veil
        // fully opaque again. Otherwise the borrowed counter would stay behind in the wrong layer.
        Assert.Equal((1, hud.Transform), (game.Get<HudVeil>().Layer.Alpha, storage.Transform.Parent));
        Assert.Empty(game.Errors);

        int Tokens() => game.Count(ExchangeType.Score, ScoreType.SlotToken);
    }

    [Fact]
    public void Whoever_cant_wait_clicks_on()
    {
        // Three taps, but only two turns are paid for. With 50 energy and a cost of c, the count
        // reads 50 - c after the first tap, still 50 - c after the second, and 50 - 2c after the
        // third.
        using var game = Meet(out var fox);
        SetEnergy(game, 50);
        var (before, cost) = (Energy(game), Info(game).EnergyBasedPlayerActionPool.Requirement.Value);
        game.Tap("EnergySpendButton");
        game.Seconds(0.3f);
        game.Tap("EnergySpendButton"); // hurries them, and costs nothing
        game.Seconds(0.1f);
        Assert.Equal(before - cost, Energy(game));
        game.Tap("EnergySpendButton");
        game.Seconds(0.1f);
        Assert.Equal(before - (2 * cost), Energy(game));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_player_guesses_what_they_like_and_is_answered_and_remembers_it()
    {
        using var game = Meet(out var fox);
        SetEnergy(game, 300);
        var popup = Scenes.First<EncounterPopup>()!;
        Assert.Equal("A sore paw. But why does he look at our feet?", popup.Thanks.Text);
        (bool IsFavourite, string Deed, string Answer)[] gifts =
            [(false, "Bandage his paw", "Much better."), (true, "Give him the boot", "He wears it")];
        // The wrong gift comes first, so that no heart may be seen after it. The right one follows
        // and must light exactly one.
        foreach (var (isFavourite, deed, answer) in gifts)
        {
            var thing = Scenes.All<PrizeItem>().Single(item => item.Data.IsFavourite == isFavourite);
            thing.Button.OnSubmit();
            // Choosing a gift already changes the words on the button, before anything is spent.
            Assert.Equal(deed, popup.EnergySpendButton.Face().Verb!.Text);
            game.Tap("EnergySpendButton");
            game.Seconds(2);
            Assert.StartsWith(answer, popup.Thanks.Text, StringComparison.Ordinal);
            // The wheel has to stop at the gift that was chosen, or the answer would belong to
            // another one.
            Assert.Equal(thing, Scenes.First<SpinWheel>()!.GetEarnedPrizeItem());
            Assert.Equal(isFavourite ? 1 : 0, Scenes.All<PrizeItem>().Count(item => item.Heart.ActiveSelf));
        }

        // The window is a new one here, so both the words and the heart must come from what was
        // remembered and not from the old window's state.
        Assert.Equal("You know what they like.", MeetAgain(game, fox).Thanks.Text);
        Assert.True(Scenes.All<PrizeItem>().Single(item => item.Heart.ActiveSelf).Data.IsFavourite);
        // What was learnt from the fox also counts for the snow fox, whom the player hasn't met in
        // this test: the hint found for him is the one for a reunion.
        var cousin = game.Get<IEncounterManager>().GetEncounterInfo("SnowFox");
        Assert.Equal(cousin.ReunionTranslationKey, game.Get<Likings>().FindHintKey(cousin));
        Assert.Empty(game.Errors);
    }

    /// <summary>Either fills them. But only one of the two makes them dance.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_end_shows_whether_the_player_has_guessed_right(bool isFavourite)
    {
        using var game = Meet(out _);
        SetEnergy(game, 300);
        var popup = Scenes.First<EncounterPopup>()!;
        Scenes.All<PrizeItem>().Single(item => item.Data.IsFavourite == isFavourite).Button.OnSubmit();
        // At most 30 rounds of 1.5 seconds, that is 45 seconds of game time, so a window that
        // never gets to its end fails the assertion below instead of hanging the test.
        for (var i = 0; i < 30 && !popup.RewardStateRoot.Object.ActiveSelf; i++)
        {
            // The button isn't there in every phase of a turn, and is only pressed while it can be
            // seen.
            if (popup.EnergySpendButton.Object.ActiveInHierarchy) popup.EnergySpendButton.OnSubmit();
            game.Seconds(1.5f);
        }

        Assert.True(popup.RewardStateRoot.Object.ActiveSelf);
        // The plain thanks belong to the wrong guess alone. For the right one, any other text will
        // do.
        Assert.Equal(!isFavourite, popup.RewardStateText.Text == "Thank you kindly.");
        Assert.Empty(game.Errors);
    }

    /// <summary>A mouse may lie anywhere until then.</summary>
    [Fact]
    public void The_button_tells_what_help_costs_before_it_is_pressed()
    {
        using var game = Meet(out _);
        var face = Scenes.First<EncounterPopup>()!.EnergySpendButton.Face();
        var cost = Info(game).EnergyBasedPlayerActionPool.Requirement.Value;
        // Seven turns' worth, so that the single turn started by Enter leaves six. This shows that
        // the price on the button is also the one that is taken.
        SetEnergy(game, 7 * cost);
        // Puts the pointer at its default position, so that the price can't be there merely
        // because the mouse rests on the button.
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(default));
        game.Frames(2);
        Assert.Equal(($"{cost}", true, true), (face.Label.Text, face.Label.Object.ActiveInHierarchy, face.Icon!.Object.ActiveInHierarchy));
        game.Press(Key.Enter);
        game.Seconds(1);
        Assert.Equal(6 * cost, Energy(game));
    }

    [Fact]
    public void A_tap_from_afar_is_told_that_the_way_is_closed()
    {
        // Meet would reveal the fox and open his window. Here his place has to stay closed, so the
        // game is started without it.
        using var game = TestGame.Start(options => options.Island = "TreasureIsland");
        game.TapTitleAway();
        // The signal is fired by hand, as if the touch had hit the fox. Some map items have no
        // definition, hence the question mark in the search.
        game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(Scenes.All<MapItem>().First(item => item.Definition?.Id == Fox)));
        Assert.True(game.Get<TooltipComponent>().IsShowing);
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
    }

    [Fact]
    public void A_lucky_turn_brings_coins_too()
    {
        // BringLuck leaves one action with a chance above zero, so the outcome is certain and can
        // be worked out in advance.
        using var game = Meet(out var fox, BringLuck);
        SetEnergy(game, 50);
        var (coins, health) = (game.Count(ExchangeType.Score, ScoreType.Coin), Health(game, fox));

        game.Tap("EnergySpendButton");
        game.RunUntil(() => Scenes.First<SpinWheelBonusRewardTween>() != null); // they jump out of the card that has won
        game.Seconds(8);

        // Single also guards the setup: it throws if the changed table leaves none or several
        // actions that can be drawn. Health and coins must then both rise by what this one action
        // promises.
        var lucky = Info(game).EnergyBasedPlayerActionPool.EnergyBasedPlayerActionDetails.Single(detail => detail.Probability > 0);
        Assert.Equal((coins + lucky.BonusReward!.Value, health + lucky.ActionAmount),
            (game.Count(ExchangeType.Score, ScoreType.Coin), Health(game, fox)));
    }

    [Fact]
    public void Without_energy_the_shop_opens_and_nothing_is_taken()
    {
        using var game = Meet(out var fox);
        // Has to stay below the price of a turn, or the tap would simply start one.
        SetEnergy(game, 2);
        var health = Health(game, fox);

        game.Tap("EnergySpendButton");
        game.Seconds(1);

        Assert.Equal((2, health), (Energy(game), Health(game, fox)));
    }

    [Fact]
    public void Whoever_would_rather_sit_down_a_while_leaves_them_for_now()
    {
        using var game = Meet(out _);
        SetEnergy(game, 2);
        game.Tap("EnergySpendButton");
        game.Seconds(1);
        // Resting closes the offer and the fox's window beneath it, so no popup at all may be
        // left.
        game.Get<PopupManager>().GetActivePopup<RestPopup>()!.RestButton.Clicked.Invoke();
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_turn_counts_though_the_game_ends_in_it()
    {
        // The game is closed a tenth of a second after the potion was used, long before the turn
        // has been shown. Both halves must have been saved by then: the potion is gone and the
        // health has risen.
        using var game = Meet(out var fox);
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.EncounterPotion, 1);
        var health = Health(game, fox);

        game.Tap("PotionButton"); // says what it is
        game.Seconds(1);
        Assert.Equal((1, health), (game.Count(ExchangeType.PowerUp, PowerUpType.EncounterPotion), Health(game, fox)));
        game.Tap("PotionButton");
        game.Seconds(0.1f);
        game.CloseFor(10);

        // The fox is revealed anew after the break, and his health is read through the item found
        // now instead of the earlier one.
        var again = game.Reveal(Fox);
        Assert.True(Health(game, again) > health);
        Assert.Equal(0, game.Count(ExchangeType.PowerUp, PowerUpType.EncounterPotion));
    }

    [Fact]
    public void A_double_click_spends_one_potion()
    {
        using var game = Meet(out _);
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.EncounterPotion, 5);
        game.Tap("PotionButton"); // says what it is
        game.Seconds(1);
        // No time passes between these two taps. The first takes the count from 5 to 4, and the
        // second must find the turn under way and leave it at 4.
        foreach (var left in (int[])[4, 4])
        {
            game.Tap("PotionButton");
            Assert.Equal(left, game.Count(ExchangeType.PowerUp, PowerUpType.EncounterPotion));
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_is_well_again_gives_thanks_once_and_goes(bool claims)
    {
        // With a claim, the reward is collected by the button and the fox leaves the map. Without
        // one, the game ends before the button is pressed. Either way the coins must have grown by
        // one reward after the return, neither none nor two.
        using var game = Meet(out var fox);
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        Heal(game, fox);
        if (claims)
        {
            game.RunUntil(() => game.IsShown("ClaimButton"));
            game.Seconds(1);
            game.Tap("ClaimButton");
            game.Seconds(1);
            var (energy, money) = (game.Get<EnergyArea>(), game.Get<CoinArea>()); // one comes back from the window, one greets the thanks
            Assert.True(energy.IsShown() && money.IsShown());
            // Both counters are on screen at the same moment, so their places mustn't cover each
            // other.
            Assert.False(UIUtils.GetWorldRect(energy.Rect()).Overlaps(UIUtils.GetWorldRect(money.Rect())));
            game.Seconds(3);
            Assert.False(game.IsOnMap(Fox));
        }

        game.CloseFor(10);
        Assert.Equal(coins + Info(game).Rewards.Single().Value, game.Count(ExchangeType.Score, ScoreType.Coin));
        game.Seconds(2);
        Assert.False(game.IsOnMap(Fox));
    }

    /// <summary>Several quests may end by themselves, and the way to a place leads over all of its cells.</summary>
    [Theory]
    [InlineData("TreasureIsland", 1)]
    [InlineData("GardensOfGold", 0)] // the player has sailed on
    public void Whoever_is_helped_without_the_player_gives_thanks_once(string lastIsland, int times)
    {
        using var game = Meet(out var fox);
        game.Get<ExpeditionLog>().LastUnlockedMapIndex = lastIsland;
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        // Completed twice on purpose, as two causes may report the same encounter. With a reward
        // of r the coins grow by r and not by 2r, or by nothing if the last unlocked island is
        // another one.
        for (var i = 0; i < 2; i++) game.Get<IEncounterManager>().AutoCompleteEncounter("TreasureIsland", fox.Definition);
        Assert.Equal(coins + (times * Info(game).Rewards.Single().Value), game.Count(ExchangeType.Score, ScoreType.Coin));
    }

    [Theory]
    [InlineData(0)] // nothing has been shown yet
    [InlineData(6)]
    public void Thanks_are_paid_though_a_journey_closes_the_window(float seconds)
    {
        using var game = Meet(out var fox);
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        // Heal returns right after the potion that completes the encounter, without waiting. So at
        // 0 seconds the claim button isn't there yet, while after 6 it is, and the reward must be
        // paid in both cases.
        Heal(game, fox);
        game.Seconds(seconds);
        Assert.Equal(seconds > 0, game.IsShown("ClaimButton"));
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        Assert.Equal(coins + Info(game).Rewards.Single().Value, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.Empty(game.Errors);
    }

    /// <summary>A journey sets off in the very moment in which it opens.</summary>
    [Fact]
    public void A_window_that_closes_before_it_has_begun_takes_no_counter_with_it()
    {
        using var game = Meet(out var fox);
        var (popups, zoom) = (game.Get<PopupManager>(), game.Get<CameraZoomController>());
        popups.HideActivePopups();
        game.Seconds(1);
        // A value that is neither end of the range, so that a zoom which isn't put back after the
        // window shows up in the last assertion.
        zoom.SetNormalizedZoom(0.5f);
        var progress = game.Get<IEncounterManager>().GetOrCreateEncounterModel(fox.Definition);
        // Shown and hidden with no frame in between, so that closing begins before the window's
        // opening has had time to run.
        popups.Hide(popups.Show(new EncounterPopupData(fox, Info(game), progress)));
        game.Seconds(2);
        Assert.True(game.IsShown("EnergyArea"));
        Assert.Equal(0.5f, zoom.GetNormalizedZoom(), 0.01f);
    }

    [Fact]
    public void Whoever_closes_the_explanation_twice_can_open_it_again()
    {
        using var game = Meet(out _);
        var popup = Scenes.First<EncounterPopup>()!;
        popup.InfoButton.OnSubmit();
        game.Seconds(1);
        // The second Escape follows after 0.2 seconds and the button 0.1 seconds later. Whatever
        // the two closings still have to do mustn't switch off the view that has just been opened
        // again.
        popup.OnEscapePressed();
        game.Seconds(0.2f);
        popup.OnEscapePressed();
        game.Seconds(0.1f);
        popup.InfoButton.OnSubmit();
        game.Seconds(0.5f);
        Assert.True(popup.InfoViewRoot.Object.ActiveSelf);
    }

    [Fact]
    public void Who_turned_up_with_the_story_looks_happy_as_soon_as_they_are()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var crab = game.Reveal("Encounter_HungryCrab_1_1");
        // The state is reported only after she has been switched off and on again, so her looks
        // must still react after such a pause. Of the two, the second must then be the one that is
        // seen.
        crab.Object.SetActive(false); // as long as the story hides her
        game.Seconds(0.1f);
        crab.Object.SetActive(true);
        game.Get<IEncounterManager>().NotifyEncounterVisualState(crab.Definition, EncounterVisualStateConstants.COMPLETED);
        Assert.Equal([false, true], crab.StageRoots.Select(look => look.ActiveSelf));
    }

    /// <summary>The last outcome is the lucky one. Here all are.</summary>
    private static void BringLuck(TestContent content) =>
        Change(content, text => Regex.Replace(text, @"(?<=""Probability"":)\d+", chance => chance.Value is "5" or "10" ? "100" : "0"));
}
