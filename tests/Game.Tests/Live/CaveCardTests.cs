/*
 * Plays the cards that a call to the cave can open, and checks that three alike pay once and that
 * closing, kills and later gifts neither lose nor double anything. Some tests open the cards
 * directly with StartHeist. The others use StartWithOneAnswer, where every call brings the same
 * symbol, so that a call surely leads to the cards or to a coin. Start, Dismiss, Open and Tokens
 * come from CaveGame. Where a gift is compared exactly, energy is left out or allowed for, since
 * it grows by itself.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Live.Cave.Cards;
using BrindleCove.Game.Live.Cave.Popup;
using static BrindleCove.Game.Tests.Live.CaveGame;

namespace BrindleCove.Game.Tests.Live;

public class CaveCardTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)] // the game ends while the cards fly
    public void Three_alike_are_paid_once(bool isKilled)
    {
        using var game = CaveGame.Start();
        game.Get<ISlotManager>().StartHeist(3);
        game.Seconds(1);
        game.Press(Key.Escape); // leaving gives nothing, so that doesn't lead out
        game.Seconds(1);
        var cards = game.Get<PopupManager>().GetActivePopup<HeistPopup>()!.GetAllUICardItems();
        Assert.Equal(9, cards.Count);
        // The cards are grouped by what they show, and the first group supplies the three that
        // win.
        var three = cards.GroupBy(card => card.Reward).First();
        var won = three.Key;
        var before = game.Count(won.Type, won.SubType);
        // The three are followed by a card of another kind, and each is pressed twice. Neither the
        // second press nor the late card may change what is paid.
        foreach (var card in three.Append(cards.First(card => card.Reward != won)))
        {
            card.Button.OnSubmit();
            card.Button.OnSubmit();
        }

        game.Seconds(1);
        if (isKilled)
        {
            game.Seconds(0.2f);
            game.Kill();
            game.Seconds(3);
            // A kill may come before or after the gift is saved, so both counts are right, but a
            // part of the gift or twice its value is not.
            Assert.Contains(game.Count(won.Type, won.SubType), (int[])[before, before + won.Value]);
            return;
        }

        game.RunUntil(() => game.IsShown(nameof(HeistRewardPopup)));
        game.Seconds(1);
        game.Loop.Finger.Tap(new(30, 30)); // there was nothing to click for so long
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(HeistRewardPopup)));
        game.Press(Key.Enter);
        // The second Enter meets a window that is already being left, and must not pay again.
        game.Press(Key.Enter);
        game.Seconds(2);
        Assert.InRange(game.Count(won.Type, won.SubType) - before, won.Value, won.Value + (won.SubType == ScoreType.Energy ? 1 : 0));
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_a_chat_adds_to_the_gift_of_the_cards_is_read_before_it_is_taken()
    {
        using var game = CaveGame.Start();
        game.Get<ISlotManager>().StartHeist(3);
        game.Seconds(1);
        var three = game.Get<PopupManager>().GetActivePopup<HeistPopup>()!.GetAllUICardItems().GroupBy(card => card.Reward)
            .First(cards => cards.Key.SubType != ScoreType.Energy); // which grows by itself
        var won = three.Key;
        var before = game.Count(won.Type, won.SubType);
        foreach (var card in three) card.Button.OnSubmit();
        game.RunUntil(() => game.IsShown(nameof(HeistRewardPopup)));
        game.Seconds(1);
        var chat = game.Get<PopupManager>().GetActivePopup<HeistRewardPopup>()!.RewardedAdButton;
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(chat.RectTransform));
        game.Seconds(1);
        game.Press(Key.Enter); // "Thank you!"
        game.Seconds(1);
        // Single also checks that the larger gift takes the place of the first on the screen and
        // isn't shown beside it.
        var larger = Scenes.All<RewardUIElement>().Single().ExchangeData.Value;
        Assert.True(larger > won.Value);
        Assert.False(chat.Object.ActiveSelf);
        game.Press(Key.Enter);
        game.Seconds(2);
        // The shown amount is the whole gift: if 10 became 20, the count grows by 20 and not by
        // 30.
        Assert.Equal((before + larger, false), (game.Count(won.Type, won.SubType), game.Get<PopupManager>().IsAnyPopupOpen()));
        game.CloseFor(60);
        Assert.Equal(before + larger, game.Count(won.Type, won.SubType)); // it doesn't bring the smaller one, too
        Assert.Empty(game.Errors);
    }

    /// <summary>A journey begins in that moment.</summary>
    [Fact]
    public void Cards_that_are_closed_while_they_fly_bring_their_gift_without_a_window()
    {
        using var game = CaveGame.Start();
        game.Get<ISlotManager>().StartHeist(3);
        game.Seconds(1);
        var popups = game.Get<PopupManager>();
        var cards = popups.GetActivePopup<HeistPopup>()!;
        var three = cards.GetAllUICardItems().GroupBy(card => card.Reward).First(kind => kind.Key.SubType != ScoreType.Energy);
        var (won, before) = (three.Key, game.Count(three.Key.Type, three.Key.SubType));
        foreach (var card in three) card.Button.OnSubmit();
        // The dark background marks the start of the flight. From there the test waits until 0.05
        // s before the icons arrive, so the windows close while the win is decided but not yet
        // shown.
        game.RunUntil(() => cards.MatchAnimation.BlackOut.Object.ActiveSelf);
        game.Seconds(HeistMatchAnimationController.IconMoveDuration - 0.05f);
        popups.HideActivePopups();
        game.Seconds(1);
        Assert.Equal((before + won.Value, false), (game.Count(won.Type, won.SubType), popups.IsAnyPopupOpen()));
        Assert.Empty(game.Errors);
    }

    /// <summary>Until somebody has won or left them.</summary>
    [Theory]
    [InlineData(0.3f)] // the word is still on its way
    [InlineData(4)]
    public void Cards_that_a_kill_has_shut_open_again(float seconds)
    {
        using var game = StartWithOneAnswer(ExchangeType.ResourceItem, Vault);
        Open(game);
        game.Seconds(25); // until the save is written
        game.Press(Key.Space);
        // Writes the call to the save before the kill. Without it the game could come back with
        // the state from before the call, with 9 tokens and no cards.
        game.Get<DataManager>().Save();
        game.Seconds(seconds);
        game.Kill();
        Dismiss(game);
        game.Seconds(2);
        // One of the 9 tokens paid for the call. It isn't given back by the kill, and the cards
        // that open again cost no other.
        Assert.Equal(8, Tokens(game));
        Open(game);
        Assert.True(game.IsShown(nameof(HeistPopup)));
        // Hiding the cards in the running game counts as leaving them. The 30 seconds let that be
        // saved, so after the next kill the cave opens without them.
        game.Get<PopupManager>().Hide<HeistPopup>();
        game.Seconds(30);
        game.Kill();
        Dismiss(game);
        Open(game);
        Assert.False(game.IsShown(nameof(HeistPopup)));
        Assert.Equal(8, Tokens(game));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Cards_that_are_won_when_the_game_ends_dont_open_again()
    {
        using var game = StartWithOneAnswer(ExchangeType.ResourceItem, Vault);
        Open(game);
        game.Press(Key.Space);
        game.RunUntil(() => game.IsShown(nameof(HeistPopup)));
        game.Seconds(1);
        var cards = game.Get<PopupManager>().GetActivePopup<HeistPopup>()!.GetAllUICardItems();
        foreach (var card in cards.GroupBy(card => card.Reward).First()) card.Button.OnSubmit();
        // Saves and ends right after the third card, before any window of the gift is awaited. The
        // win itself must already have cleared the waiting cards, which is what the 0 below says.
        game.SaveAndKill();
        Dismiss(game);
        Assert.Equal(0, game.Get<ISlotManager>().TakeWaitingHeist());
    }

    [Fact]
    public void Cards_that_a_kill_has_shut_are_worth_as_much_when_they_open_again()
    {
        using var game = StartWithOneAnswer(ExchangeType.ResourceItem, Vault);
        Assert.True(game.Get<ISlotManager>().TryCall(3)!.IsHeist);
        // The second round shows that taking the waiting cards doesn't use them up: killed again
        // before they are won or left, they still come back with the 3 they were called with.
        for (var start = 0; start < 2; start++)
        {
            game.SaveAndKill();
            Dismiss(game);
            Assert.Equal(3, game.Get<ISlotManager>().TakeWaitingHeist());
        }
    }

    /// <summary>An island that leaves closes all windows.</summary>
    [Fact]
    public void A_call_whose_window_somebody_else_closes_brings_what_it_was_to_bring()
    {
        using var game = StartWithOneAnswer(ExchangeType.Score, ScoreType.Coin);
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        Open(game);
        game.Press(Key.Space);
        game.Seconds(0.3f);
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(2);
        // All three echoes show the coin, and together they pay the 1 of TripleReward, not one
        // coin each.
        Assert.Equal(coins + 1, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(0.3f)]
    [InlineData(4)]
    public void Cards_whose_window_somebody_else_closes_open_again_once(float seconds)
    {
        using var game = StartWithOneAnswer(ExchangeType.ResourceItem, Vault);
        Open(game);
        game.Press(Key.Space);
        game.Seconds(seconds);
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(2);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        // Shown and closed without a frame between, the cave has no time to open the cards, so
        // they must go on waiting for the next visit.
        game.Get<PopupManager>().Show(new SlotPopupData(null));
        game.Get<PopupManager>().HideActivePopups(); // before it has begun
        game.Seconds(2);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Open(game);
        Assert.True(game.IsShown(nameof(HeistPopup)));
        // This closes the cards alone, unlike HideActivePopups above, and counts as leaving them.
        // The next visit therefore brings none.
        game.Get<PopupManager>().Hide<HeistPopup>();
        game.Seconds(2);
        game.Press(Key.Escape);
        game.Seconds(1);
        Open(game);
        Assert.False(game.IsShown(nameof(HeistPopup)));
        // One token was spent in all, and the vault is only the sign for the cards, so it never
        // lands among the player's things.
        Assert.Equal((8, 0), (Tokens(game), game.Count(ExchangeType.ResourceItem, Vault)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_cross_of_the_cards_asks_before_they_are_lost()
    {
        using var game = CaveGame.Start();
        game.Get<ISlotManager>().StartHeist(3);
        game.Seconds(1);
        var cards = game.Get<PopupManager>().GetActivePopup<HeistPopup>()!;
        Ask();
        game.Press(Key.Escape);
        game.Seconds(1);
        // Escape answers the question with no, and the same window must be on top again, not a new
        // one with other cards.
        Assert.Same(cards, game.Get<PopupManager>().Uppermost);
        Ask();
        Scenes.First<ConfirmationPopup>()!.RedButton.OnSubmit();
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Empty(game.Errors);

        void Ask()
        {
            cards.Frame().CloseButton.OnSubmit();
            game.Seconds(1);
            Assert.True(game.IsShown(nameof(ConfirmationPopup)));
        }
    }

    [Fact]
    public void Cards_that_a_louder_call_has_opened_bring_as_much_more()
    {
        using var game = CaveGame.Start();
        var coins = new HeistRewardInfo { Reward = new(ExchangeType.Score, ScoreType.Coin, 1), Weight = 1, MinValue = 7, MaxValue = 8 };
        var pool = new HeistRewardPoolInfo { NumberOfRewardsNeeded = 1, RewardInfos = [coins] };
        var deck = new HeistDeck(new() { GridWidth = 3, GridHeight = 3 }, pool, multiplier: 5, new(1, 1, 1));
        // All nine cards show 7 × 5 = 35. A single 40 would mean that 8 can be drawn, so MaxValue
        // itself lies outside the range.
        Assert.Equal(Enumerable.Repeat(35, 9), deck.Cards.Select(card => card.Value));
    }

    /// <summary>
    /// Values go down to a step that grows with their size: 37 to a multiple of 5, 149 to one of
    /// 10, 1260 to one of 100. The last two tell this from rounding to the nearest, which would
    /// give 150 and 1300, and 7 shows that small values stay as they are.
    /// </summary>
    [Theory]
    [InlineData(7, 7)]
    [InlineData(37, 35)]
    [InlineData(149, 140)]
    [InlineData(1260, 1200)]
    public void Gifts_of_the_cards_are_round(int value, int expected) => Assert.Equal(expected, new HeistRounding(5, 10, 100).Round(value));

    /// <summary>All three echoes always show this, and bring one of it.</summary>
    private static TestGame StartWithOneAnswer(int type, int subType)
    {
        // With a single symbol in the pool its weight doesn't matter, and levels 1 to 99 include
        // the 20 used here. The doubled braces insert type and subType, while single ones belong
        // to the JSON.
        var game = TestGame.Start(options =>
        {
            (options.Island, options.Level) = ("Base", 20);
            options.Content = content => content.Add("collections", new() { ["SlotInfoCollection"] = $$"""
                { "SlotRewardPoolInfos": [{ "MinLevel": 1, "MaxLevel": 99, "SlotRewardInfos": [{ "Reward": { "t": {{type}}, "st": {{subType}}, "v": 1 }, "Weight": 1, "TripleReward": 1 }] }] }
                """ });
        });
        Dismiss(game);
        // Set after the greetings are gone, so that the tests can count down from exactly 9.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.SlotToken, 9);
        return game;
    }
}
