/*
 * Tests the cave window: what a call costs, which input starts one, when the track of gifts moves
 * on, and how the ways to the market, the gift list and the help behave. Most tests take a game
 * from Open, which swaps in a pool with one reward and a track with two stages, sets nine tokens
 * and shows SlotPopup. They press keys, tap or let game time pass, and then read the token count,
 * the shown texts or the uppermost popup. Sing pays echoes through the exchange manager, so the
 * track can move without a call.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Live.Cascades.Progress;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Live.Cave.Popup;
using BrindleCove.Game.Live.Cave.Tokens;

namespace BrindleCove.Game.Tests.Live;

public class CaveWindowTests
{
    /// <summary>
    /// One entry covers levels 1 to 99 and nothing competes with its weight, so a draw gives the
    /// same reward each time and the token counts below don't hang on luck.
    /// </summary>
    private const string OnlyCoins = """
        { "SlotRewardPoolInfos": [{ "MinLevel": 1, "MaxLevel": 99,
            "SlotRewardInfos": [{ "Reward": { "t": 2, "st": 1, "v": 1 }, "Weight": 1, "TripleReward": 1 }] }] }
        """;

    /// <summary>
    /// Each stage counts from zero: after 10 echoes the bar stands at 0/20, and 3 more make it
    /// 3/20. Sing pays the same item 1290, so the two have to change together. EndDate is the
    /// largest 32-bit integer, which keeps the event from running out.
    /// </summary>
    private const string Song = """
        { "CascadeEventInfos": [{ "CascadeId": "echo", "FeatureType": "Slot", "EndDate": 2147483647, "TrackInfos": [{
            "TrackId": "song", "ActiveDuration": 1000000, "TokenType": { "t": 3, "st": 1290, "v": 1 }, "StageInfos": [
                { "TargetProgress": 10, "Rewards": [{ "t": 2, "st": 2, "v": 3 }] },
                { "TargetProgress": 20, "Rewards": [{ "t": 2, "st": 2, "v": 3 }] }] }] }] }
        """;

    [Fact]
    public void What_a_louder_call_costs_stands_there_all_the_time()
    {
        using var game = Open();
        var cave = game.Get<PopupManager>().GetActivePopup<SlotPopup>()!;
        // Nine tokens are nine calls at x1 and 9 / 3 = 3 at x3. The call by key takes three of
        // them, which leaves 6 / 3 = 2.
        AssertShown("x1", "9");
        game.Tap("MultiplierButton");
        AssertShown("x3", "3");
        Assert.Contains("3", cave.SlotRewardAreaController.Reply.Text);
        game.Press(Key.Space);
        game.Seconds(0.5f);
        AssertShown("x3", "2");
        game.Seconds(8);
        Assert.Contains("3", cave.SlotRewardAreaController.Reply.Text);
        // Two tokens are below the price of three, so the choice made with the button has to fall
        // back to x1, where they are two calls.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.SlotToken, 2);
        AssertShown("x1", "2"); // nobody is offered a call that they can't pay
        Assert.Empty(game.Errors);

        void AssertShown(string price, string calls)
        {
            Assert.Equal(price, cave.SlotMultiplierController.MultiplierButton.Face().Label.Text);
            Assert.Contains(calls, cave.SlotAmount.Text);
        }
    }

    [Fact]
    public void A_louder_call_carries_the_song_as_much_further()
    {
        using var game = Open();
        // The progress is read with no game time in between, so the call has to book it at once.
        // Five is less than the first target of 10, so no stage ends and the 5 can be read as it
        // is.
        game.Get<ISlotManager>().TryCall(5);
        var song = game.Get<CascadeManager>().GetActiveCascadeProgressModelByFeature(CascadeFeatureConstants.CASCADE_SLOT_FEATURE)!;
        Assert.Equal((5, 0), (song.StageProgress, game.Count(1290))); // nobody keeps the echoes themselves
    }

    [Fact]
    public void Nobody_calls_behind_a_screen_that_waits()
    {
        using var game = Open();
        LoadingPanel.Show();
        game.Press(Key.Space);
        game.Seconds(0.5f);
        Assert.Equal(9, game.Count(ExchangeType.Score, ScoreType.SlotToken));
        LoadingPanel.Hide();
        game.Press(Key.Space);
        game.Seconds(0.5f);
        Assert.Equal(8, game.Count(ExchangeType.Score, ScoreType.SlotToken));
    }

    [Fact]
    public void A_key_for_what_was_just_clicked_through_calls_nobody()
    {
        using var game = Open();
        var popups = game.Get<PopupManager>();
        popups.HideActivePopups();
        game.Seconds(1);
        // Has to come before the window is shown: the press 0.3 seconds after the opening is then
        // swallowed, while one a second later counts and takes the tokens from 9 to 8.
        popups.AwaitLateClicks();
        popups.Show(new SlotPopupData(null));
        game.Seconds(0.3f);
        game.Press(Key.Space);
        game.Seconds(1);
        Assert.Equal(9, game.Count(ExchangeType.Score, ScoreType.SlotToken));
        game.Press(Key.Space);
        game.Seconds(0.5f);
        Assert.Equal(8, game.Count(ExchangeType.Score, ScoreType.SlotToken));
    }

    [Fact]
    public void Whoever_slides_off_the_button_calls_nobody_however_long_they_hold()
    {
        using var game = Open();
        var button = game.PlaceOf("SpinButton");
        game.Loop.Finger.Press(button);
        // The finger stays down for two seconds away from the button and is lifted there, so
        // neither the long hold nor the release may count as a call.
        game.Loop.Finger.SlideTo(button - new Vector2(0, 200), seconds: 0.2f);
        game.Seconds(2);
        game.Loop.Finger.Release();
        game.Seconds(2);
        Assert.Equal(9, game.Count(ExchangeType.Score, ScoreType.SlotToken));
        game.Tap("SpinButton");
        game.Seconds(10);
        Assert.Equal(8, game.Count(ExchangeType.Score, ScoreType.SlotToken));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void No_call_follows_another_while_the_player_reads_something_else()
    {
        using var game = Open();
        game.Loop.Finger.Press(game.PlaceOf("SpinButton"));
        game.Seconds(1);
        game.Loop.Finger.Release();
        game.Tap("InfoButton");
        // One call was paid, 9 to 8. These ten seconds check that none follows under the info
        // window, the ten after Escape that closing it doesn't take the calling up again.
        game.Seconds(10);
        Assert.Equal(8, game.Count(ExchangeType.Score, ScoreType.SlotToken));
        game.Press(Key.Escape);
        game.Seconds(10);
        Assert.Equal(8, game.Count(ExchangeType.Score, ScoreType.SlotToken));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_song_tells_nothing_before_the_echoes_have()
    {
        using var game = Open();
        var (bar, popups) = (game.Get<PopupManager>().GetActivePopup<SlotPopup>()!.SlotProgressBar, game.Get<PopupManager>());
        // Fills the first stage exactly, which opens the gift. The gift is closed before the bar
        // is held, so the next echoes fall on the second stage.
        Sing(game, 10);
        game.RunUntil(() => popups.IsOpen<RewardPopup>());
        game.Seconds(1);
        popups.Hide<RewardPopup>();
        bar.IsHeld = true; // the player calls while the next gift is put there
        Sing(game, 3);
        game.Seconds(3);
        Assert.Equal("0/20", bar.CascadeSlider.Text.Text);
        bar.IsHeld = false;
        game.Seconds(2);
        Assert.Equal("3/20", bar.CascadeSlider.Text.Text);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Three echoes don't reach the first target of 10, so the tap on the chest is answered late
    /// with the list of gifts; ten reach it, and the gift opens instead.
    /// </summary>
    [Theory]
    [InlineData(3, nameof(MilestoneRewardsPopup))]
    [InlineData(10, nameof(RewardPopup))] // a gift that has been earned comes in its place
    public void The_window_with_all_gifts_of_the_song_waits_for_the_echoes_too(int echoes, string window)
    {
        using var game = Open();
        var bar = game.Get<PopupManager>().GetActivePopup<SlotPopup>()!.SlotProgressBar;
        bar.IsHeld = true; // the call isn't answered yet
        Sing(game, echoes);
        game.TapIn(nameof(SlotPopup), "Chest");
        game.Seconds(1);
        Assert.False(game.IsShown(nameof(MilestoneRewardsPopup)));
        bar.IsHeld = false;
        game.Seconds(3);
        Assert.Equal(window, game.Get<PopupManager>().Uppermost?.Data.Name);
        // One Escape has to lead back to the cave in both cases, so the list doesn't come up
        // behind the gift either.
        game.Press(Key.Escape);
        game.Seconds(4);
        Assert.IsType<SlotPopup>(game.Get<PopupManager>().Uppermost);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_knows_the_market_can_go_there_while_their_last_call_is_answered()
    {
        using var game = Open();
        // The first visit makes the market known; the second tap is the one under test. It comes
        // half a second after the last token was spent, while the answer still runs.
        game.Tap("MarketButton");
        game.Seconds(1);
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.SlotToken, 1);
        game.Press(Key.Space);
        game.Seconds(0.5f);
        game.Tap("MarketButton");
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(SlotShopPopup)));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The two sides of the limit: the same 10 energy brings nothing at level 21 and one token at
    /// level 22.
    /// </summary>
    [Theory]
    [InlineData(21, 0)]
    [InlineData(22, 1)]
    public void Energy_brings_tokens_from_the_level_of_the_cave_on(int level, int tokens)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 7));
        game.Get<LevelManager>().SetLevel(level);
        game.Get<ExchangeManagerWrapper>()
            .ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Energy, -10), LogConstants.ENERGY_SPENT_ON_MAPITEM);
        Assert.Equal(tokens, game.Count(ExchangeType.Score, ScoreType.SlotToken));
    }

    [Fact]
    public void Bought_tokens_are_seen_to_come()
    {
        using var game = Open();
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 1000);
        var shop = game.Get<PopupManager>().Show<SlotShopPopup>()!;
        game.Seconds(1);
        shop.ItemRoot.Children.Last().Object.Get<SlotShopItem>()!.PurchaseButton.OnSubmit();
        game.Seconds(1);
        game.AgreeToSpendGems();
        game.RunUntil(() => Scenes.First<UIRewardTween>() != null, maxSeconds: 1);
        // Open gave nine, so more than that means the purchase has arrived; how many tokens the
        // item holds doesn't matter here.
        Assert.True(game.Count(ExchangeType.Score, ScoreType.SlotToken) > 9);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("Chest")] // much of it stands beside the sign
    [InlineData("GrandReward")]
    public void The_chest_and_its_sign_show_the_gifts_of_the_song(string part)
    {
        using var game = Open();
        game.TapIn(nameof(SlotPopup), part);
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(MilestoneRewardsPopup)));
    }

    [Fact]
    public void Whoever_is_out_of_breath_is_led_to_the_market_and_calls_for_nothing()
    {
        using var game = CaveGame.Start(tokens: 0);
        // The shop's introduction is ended before the cave opens, so that the key can lead to the
        // market itself.
        game.Get<Introductions>().End(nameof(SlotShopPopup));
        CaveGame.Open(game);
        game.Press(Key.Space);
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(SlotShopPopup)));
        Assert.Equal(0, CaveGame.Tokens(game));
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.IsType<SlotPopup>(game.Get<PopupManager>().Uppermost);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_help_says_how_often_each_thing_comes()
    {
        // Open wouldn't do here: its pool has a single entry and can't hold both rewards that
        // IsHeistReward accepts and others.
        using var game = CaveGame.Start(tokens: 0);
        game.Get<PopupManager>().Show<SlotInfoPopup>();
        game.Seconds(1);
        var cave = game.Get<ISlotManager>();
        var things = cave.GetRewardInfoPool()!;
        // Keeps what stands before the first colon. A line that begins with a colon gives an empty
        // text, which is counted among the ordinary things below.
        var starts = Scenes.All<ChanceRow>().Select(row => row.Lines[0].Text.Split(':')[0]).ToList();
        Assert.Equal(things.Count(thing => cave.IsHeistReward([thing.Reward])), starts.Count(start => start == "Cards"));
        Assert.Equal(things.Count(thing => !cave.IsHeistReward([thing.Reward])), starts.Count(start => start is "One" or ""));
    }

    /// <summary>
    /// Pays the token item of Song, so the progress moves while the count of SlotToken stays as it
    /// is.
    /// </summary>
    private static void Sing(TestGame game, int echoes) => game.Get<ExchangeManagerWrapper>()
        .ProcessAtomic(new ExchangeData(ExchangeType.ResourceItem, 1290, echoes), LogConstants.SLOT_REWARD_EARNED);

    /// <summary>With breath for nine calls.</summary>
    private static TestGame Open()
    {
        var game = TestGame.Start(options =>
        {
            (options.Island, options.Level, options.WantsGemOffers) = ("Base", 20, true);
            options.Content = content => content.Add("collections", new()
            {
                ["SlotInfoCollection"] = OnlyCoins,
                ["CascadeEvents"] = Song,
            });
        });
        // Whatever the start has queued is waited for and closed, or it could lie over the cave
        // and take the keys and taps. The tokens are then set as an absolute number, so it doesn't
        // matter what the start itself has brought.
        game.RunUntil(() => game.Get<PopupManager>().IsQueueEmpty());
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.SlotToken, 9);
        game.Get<PopupManager>().Show(new SlotPopupData(null));
        game.Seconds(1);
        return game;
    }
}
