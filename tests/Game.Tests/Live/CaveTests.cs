/*
 * Checks the cave from its chances to its place on the map: what calls pay, what they cost, and
 * whether the window can be left whatever happens meanwhile. Calls are made through ISlotManager
 * where amounts matter, and through keys and taps where the window matters. Many tests compare
 * Holdings, the counts of what a call can change, before and after. The song is a cascade that
 * grows with the calls and gives gifts of its own, so tests that add up gifts must include it or
 * give it known stages with StartWithSong.
 */
using System.Text.Json;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Live.Cave;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Live.Cave.Cards;
using BrindleCove.Game.Live.Cave.Popup;
using BrindleCove.Game.Live.Cave.Tokens;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.LongPlay;
using static BrindleCove.Game.Tests.Live.CaveGame;

namespace BrindleCove.Game.Tests.Live;

public class CaveTests
{
    private const int Wood = 30;
    private const int Week = 604800;
    /// <summary>
    /// Ends in the cell where StartBesideCave puts the cave, so the two have to move together.
    /// </summary>
    private const string CaveOnMap = "GameBuilding_EchoCave_2_10-12";

    /// <summary>In gems, as the plan of the year reckons. The vault stands for the cards behind it.</summary>
    private static readonly (int Type, int SubType, double Gems)[] Worth =
    [
        (ExchangeType.Score, ScoreType.Coin, 0.01), (ExchangeType.Score, ScoreType.Energy, 0.17), (ExchangeType.Score, ScoreType.Gem, 1),
        (ExchangeType.ResourceItem, Wood, 0.01), (ExchangeType.ResourceItem, 810, 0.1), (ExchangeType.ResourceItem, 1200, 2),
        (ExchangeType.ResourceItem, Vault, 2.1),
    ];

    /// <summary>What the player may read of the chances is what they get, and nothing but the weights decides.</summary>
    [Fact]
    public void A_million_calls_bring_what_the_weights_say_at_every_level()
    {
        const int calls = 1_000_000;
        using var game = CaveGame.Start();
        var (infos, draw) = (game.Get<SlotInfoManager>(), game.Get<ISlotManager>().Chances);
        // The cave has no symbols below level 18, and the pools are looked up from there to level
        // 97. Distinct leaves each pool once, as a million draws for every level would take far
        // too long.
        Assert.Null(infos.GetSlotRewardInfos(17));
        foreach (var pool in Enumerable.Range(18, 80).Select(level => infos.GetSlotRewardInfos(level)!).Distinct())
        {
            // Counts for each symbol in how many calls it came 0, 1, 2 or more times, with the
            // number of echoes as the index. That is why the array has one place more than there
            // are echoes.
            var drawn = pool.ToDictionary(symbol => symbol, _ => new int[SlotDraw.Echoes + 1]);
            for (var i = 0; i < calls; i++)
            {
                var picks = draw.Draw(pool)!;
                foreach (var symbol in pool) drawn[symbol][picks.Count(symbol.Equals)]++;
            }

            // Gives the mean amount of a symbol per call: 200,000 calls that pay 5 each add 1.0.
            // The cast keeps the sum and the division from being done in whole numbers. Multiplied
            // by Worth and added up, a call has to bring between 0.24 and 0.28 gems.
            double Average(SlotRewardInfo symbol) =>
                Enumerable.Range(1, SlotDraw.Echoes).Sum(echoes => drawn[symbol][echoes] * (double)symbol.GetAmount(echoes)) / calls;
            // The chances shown to the player are compared with the counts for one, two and three
            // echoes separately, so an error in one can't be hidden by another.
            foreach (var chance in SlotChances.Of(draw, pool))
            {
                AssertShare(chance.One, drawn[chance.Symbol][1]);
                AssertShare(chance.Two, drawn[chance.Symbol][2]);
                AssertShare(chance.Three, drawn[chance.Symbol][3]);
            }

            // Worth more than the cheapest token in the shop costs.
            Assert.Equal(0.26,
                Worth.Sum(thing => thing.Gems * Average(
                pool.Single(symbol => symbol.Reward.SubType == thing.SubType && symbol.Reward.Type == thing.Type))), 0.02);
            // The tolerance admits chances from about 1 in 308 to 1 in 274, so a small change of
            // the weights already fails here.
            Assert.Equal(1 / 290.0, SlotChances.OfNothing(draw, pool), 0.0002);
            Assert.Equal(1 / 139.0, SlotChances.Of(draw, pool).Single(chance => chance.Symbol.Reward.SubType == Vault).Three, 0.0002);
        }

        // Five standard deviations: one false alarm in a million.
        static void AssertShare(double chance, int count) => Assert.InRange(count / (double)calls - chance, -Error(chance), Error(chance));
        // The standard deviation of a share among so many calls, times five. For a chance of 0.25
        // it is about 0.0022, or some 2,200 calls around 250,000. For a chance of 0 it is 0, and a
        // single hit fails.
        static double Error(double chance) => 5 * Math.Sqrt(chance * (1 - chance) / calls);
    }

    /// <summary>What designers try out is what a player hears, and costs nobody anything.</summary>
    [Fact]
    public void Calls_on_trial_bring_what_their_symbols_say_and_leave_everything_as_it_was()
    {
        using var game = CaveGame.Start(tokens: 3);
        // Makes sure that a song is running, since a trial call that moved it on would otherwise
        // go unnoticed. This comes before the holdings are read, as time passes with it.
        if (Stage(game) == 0 && game.Get<CascadeInfoManager>().ActiveTracks.Count == 0) game.CloseFor(Week);
        var (before, pool) = (Holdings(game), game.Get<ISlotManager>().GetRewardInfoPool()!);
        var calls = game.Get<ISlotManager>().GenerateBulkOrders(500);
        Assert.Equal(500, calls.Count);
        Assert.All(calls, call =>
        {
            Assert.Equal(SlotDraw.Echoes, call.RollResult.Count);
            // Echoes that are alike pay together: for A, A, B the rewards must hold the amount of
            // A for two and that of B for one. A missing reward sums to 0, so it passes only where
            // the symbol pays nothing for that number.
            foreach (var alike in call.RollResult.GroupBy(symbol => (symbol.Type, symbol.SubType)))
            {
                var paid = call.Rewards.Where(reward => Is(reward, alike.Key)).Sum(reward => reward.Value);
                Assert.Equal(pool.Single(info => Is(info.Reward, alike.Key)).GetAmount(alike.Count()), paid);
            }
        });
        Assert.Equal(before, Holdings(game));
    }

    /// <summary>Whenever the game ends, either both the token and its answer are in the save, or neither.</summary>
    [Fact]
    public void A_kill_leaves_a_call_whole()
    {
        // Seven moments with calls of 5 tokens need 35, so 40 last to the end even if every call
        // is saved.
        using var game = CaveGame.Start(tokens: 40);
        foreach (var seconds in (float[])[0, 0.1f, 0.9f, 1.6f, 2.4f, 6, 12])
        {
            game.Seconds(25); // until the save is written
            var (before, stage) = (Holdings(game), Stage(game));
            var call = game.Get<ISlotManager>().TryCall(5)!;
            // Collects the gifts of the stages that this call has passed: from stage 1 to 3 these
            // are numbers 1 and 2. Both readings must come from the same run of the song. The
            // rewards of a call that opens cards are left out, because those gifts are still to be
            // won.
            var gifts = Enumerable.Range(stage, Stage(game) - stage).SelectMany(i => SongGift(game, i))
                .Concat(call.IsHeist ? [] : call.Rewards).ToList();
            var expected = before.ToDictionary(thing => thing.Key,
                thing => thing.Value + gifts.Where(reward => Is(reward, thing.Key)).Sum(reward => reward.Value));
            // The price of the call goes off after the gifts are added, so tokens among the gifts
            // are kept in the sum.
            expected[(ExchangeType.Score, ScoreType.SlotToken)] -= 5;
            // Sends the gifts flying as the window would, so that the kill can also strike during
            // their flight. Cards have nothing to fly yet.
            if (!call.IsHeist) game.Get<ISlotManager>().CreateRewardTweens(call.Gifts, new(400, 400, 0));
            game.Seconds(seconds);
            game.Kill();
            game.Seconds(3);
            var after = Holdings(game);
            // All these dictionaries take their keys in the order of Holdings, so they can be
            // compared one after the other. What is forbidden is a mixture, such as a token gone
            // without its gift.
            Assert.True(after.SequenceEqual(before) || after.SequenceEqual(expected),
                $"Killed after {seconds} s: {Describe(before)} became {Describe(after)}, not {Describe(expected)}");
        }
    }

    [Fact]
    public void Held_down_the_cave_is_called_until_no_token_is_left_and_then_tells_where_there_are_more()
    {
        using var game = CaveGame.Start(tokens: 4);
        Open(game);
        var button = game.PlaceOf("SpinButton");
        // One second of holding is enough to start a row of calls, which goes on after the finger
        // is lifted. Either the shop or cards may end the wait.
        game.Loop.Finger.Press(button);
        game.Seconds(1);
        game.Loop.Finger.Release();
        game.RunUntil(() => game.IsShown(nameof(SlotShopPopup)) || game.IsShown(nameof(HeistPopup)), 40);
        Assert.Equal(0, Tokens(game));
        game.Press(Key.Escape); // it was meant for the cave, and leaves them time to read
        game.Seconds(1);
        // The first Escape must not have closed the window that has only just come. The next one
        // closes it, and the third leaves the cave.
        Assert.True(game.IsShown(nameof(SlotShopPopup)) || game.IsShown(nameof(HeistPopup)));
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.False(game.IsShown(nameof(SlotPopup)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nobody_hears_the_same_twice_in_an_evening()
    {
        using var game = CaveGame.Start(tokens: 40);
        Open(game);
        var (slot, popups, heard) = (game.Get<ISlotManager>(), game.Get<PopupManager>(), new List<string>());
        // A round is either a call or the closing of something that a call brought, so there are
        // more rounds than tokens. The limit ends the loop if the tokens stop falling.
        for (var i = 0; i < 100 && Tokens(game) > 1; i++)
        {
            var before = slot.SpinAmountInCurrentSession;
            // Cards that are already closing are not hidden a second time.
            if (popups.CurrentPopup is HeistPopup { IsClosing: false } cards) popups.Hide(cards);
            else game.Press(Key.Enter); // calls, or takes a gift
            game.Seconds(2.5f);
            // The sentence is read only if this round was a call. Otherwise the one from the call
            // before would be noted twice and look like a repetition.
            if (slot.SpinAmountInCurrentSession > before)
                heard.Add(popups.GetActivePopup<SlotPopup>()!.SlotRewardAreaController.Reply.Text);
            game.Seconds(1);
        }

        heard.RemoveAll(sentence => sentence == "");
        // The lower bound matters for the next check, which an empty list would pass as well.
        Assert.InRange(heard.Count, 30, 40);
        // Distinct keeps the first of each in its order, so one repeated sentence makes the two
        // lists differ.
        Assert.Equal(heard.Distinct(), heard);
        Assert.Empty(game.Errors);
    }

    /// <summary>Whatever is pressed while the echoes come, each call costs what it says, and the window can be left in the end.</summary>
    [Fact]
    public void Wild_tapping_takes_no_token_twice_and_leaves_no_lock()
    {
        using var game = CaveGame.Start(tokens: 30);
        if (game.Get<CascadeInfoManager>().ActiveTracks.Count == 0) game.CloseFor(Week);
        // Sets the tokens again, because the week of closing may have changed their number, and
        // with it the song is sure to run while the keys are pressed.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.SlotToken, 30);
        Open(game);
        var slot = game.Get<ISlotManager>();
        // Six keys meet waits of 0 to 4 frames. As 6 and 5 have no common divisor, 30 rounds bring
        // each place in the row together with each wait.
        Key[] keys = [Key.Space, Key.Enter, Key.Space, Key.Escape, Key.Space, Key.Enter];
        for (var i = 0; i < 700; i++)
        {
            // Escape may have left the cave, and then it is opened again, as the presses would
            // otherwise reach nothing of it.
            if (!game.IsShown(nameof(SlotPopup)))
            {
                game.Seconds(1);
                Open(game);
            }

            var (tokens, counted) = (Tokens(game), slot.SpinAmountInCurrentSession);
            game.Press(keys[i % keys.Length]);
            game.Frames(i % 5);
            // Tokens and calls must move by the same number, such as 12 to 11 while the counter
            // goes from 4 to 5. A counter that has fallen belongs to a new visit, and can't be
            // compared with the old one.
            if (slot.SpinAmountInCurrentSession >= counted) Assert.Equal(tokens - Tokens(game), slot.SpinAmountInCurrentSession - counted);
        }

        for (var i = 0; i < 30 && game.Get<PopupManager>().IsAnyPopupOpen(); i++)
        {
            // Cards are hidden directly, since Escape doesn't lead out of them.
            if (game.Get<PopupManager>().GetActivePopup<HeistPopup>() is { IsClosing: false } cards) game.Get<PopupManager>().Hide(cards);
            game.Press(Key.Escape);
            game.Seconds(1);
        }

        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.True(game.Get<CascadeManager>().GetActiveCascadeProgressModelByFeature("Slot") is { TrackStage: > 0 });
        Assert.Empty(game.Errors);
    }

    /// <summary>It changes again and again while the echoes come, while its bar fills and while a gift is looked at.</summary>
    [Fact]
    public void The_song_may_end_in_the_middle_of_a_call()
    {
        const int planks = 60;
        // A round of this song takes 11 + 3 = 14 seconds, and the loop below runs for 160 × 0.7 =
        // 112, so the song ends and begins about eight times among the calls.
        using var game = StartWithSong(seconds: 11);
        var (stages, before, popups) = (0, game.Count(planks), game.Get<PopupManager>());
        // One signal can report several stages, so their number is added and not the signals. It
        // is subscribed before the first call, or the first gift would be missing from the sum.
        game.Get<SignalBus>().Subscribe<CascadeMultipleProgressEndedSignal>(signal => stages += signal.CascadeProgressEndedSignals.Count);
        Open(game);
        for (var i = 0; i < 160; i++)
        {
            if (popups.CurrentPopup is HeistPopup { IsClosing: false } cards) popups.Hide(cards);
            else game.Press(Key.Enter); // calls, or takes a gift
            game.Seconds(0.7f);
        }

        // Each call costs one token of the 60, also those during which the song ended.
        Assert.Equal(60 - Tokens(game), game.Get<ISlotManager>().SpinAmountInCurrentSession);
        for (var i = 0; i < 20 && popups.IsAnyPopupOpen(); i++)
        {
            game.Press(popups.CurrentPopup is SlotPopup ? Key.Escape : Key.Enter);
            game.Seconds(1);
        }

        Assert.False(popups.IsAnyPopupOpen());
        Assert.InRange(stages, 8, 20);
        // Each stage gives one plank, so the planks must grow by the very number of stages
        // reported: a gift lost at the end of a song or paid twice shows here.
        Assert.Equal(before + stages, game.Count(planks));
        Assert.Empty(game.Errors);
    }

    /// <summary>Such as those of a film, which the player may have asked for in the middle of a call.</summary>
    [Fact]
    public void The_cave_can_be_left_also_if_the_song_has_a_gift_while_the_player_looks_at_others()
    {
        using var game = StartWithSong(seconds: 1_000_000);
        var planks = game.Count(60);
        Open(game);
        game.Press(Key.Space);
        game.Seconds(1);
        // Opens a window with other gifts while the echoes are still coming, so that the gift of
        // the song has to wait its turn or appear behind it.
        game.Get<RewardGiver>().Give([new(ExchangeType.Score, ScoreType.SlotToken, 5)], 1, "rewardpopup.heist.title", isAtOnce: true);
        game.Seconds(10);
        // One call fills the first stage, whose target is 1, and brings its single plank even
        // though nobody has closed the other window.
        Assert.Equal(planks + 1, game.Count(60));
        for (var i = 0; i < 4; i++)
        {
            game.Press(Key.Escape);
            game.Seconds(1);
        }

        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(17, "FeatureUnlockPopup")]
    [InlineData(18, "SlotPopup")]
    public void The_cave_on_the_map_opens_from_its_level_on(int level, string window)
    {
        using var game = StartBesideCave(level);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.SlotToken, 3);
        game.Seconds(4);
        // The cave covers 4 by 4 cells from (10, 12), so (11, 13) lies inside it and not just at
        // its corner.
        var cave = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(11, 13))!;
        Assert.Equal(level >= 18, game.Get<IStationaryGuideManager>().HasStationaryGuide(cave));
        game.Tap(CaveOnMap);
        game.Seconds(1);
        Assert.True(game.IsShown(window));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Makers_can_open_a_cave_that_is_switched_off()
    {
        using var game = StartBesideCave(level: 18, content => content.SetRemoteValue("slot_game_enabled", false));
        game.Seconds(4);
        game.Tap(CaveOnMap);
        game.Seconds(1);
        Assert.False(game.IsShown(nameof(SlotPopup)));
        // The same cave is tapped again without a new start, so the switch has to work in the
        // running game.
        game.Get<ISlotManager>().SetSlotActiveOnRemote();
        game.Tap(CaveOnMap);
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(SlotPopup)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Far_from_home_a_button_leads_to_the_cave_and_counts_the_tokens_that_energy_brings()
    {
        // Keeps the content that the game reads, so that it can be changed after the start, as is
        // done near the end.
        TestContent content = null!;
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Later, options.Content) =
            ("Base", 20, IslandTime.SecondsTo(2, 0), copy => content = copy));
        Dismiss(game);
        // At home the button stays hidden, since the cave itself can be reached there.
        Assert.False(game.Get<SlotArea>().IsOn);
        game.Get<EventTravel>().LoadCurrentMap();
        // The map may be loaded while the journey is still being finished, so both are awaited
        // before anything is pressed.
        game.RunUntil(() => game.Get<MapEventManager>().IsEventMapLoaded() && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
        new Beachcomber(game).ListenToStory();
        Dismiss(game);
        Assert.True(game.Get<SlotArea>().IsOn);
        // A token comes for every 10 energy: 7 brings none and is carried over, and 7 + 18 = 25
        // brings two. If the 7 were forgotten, 18 would bring only one.
        foreach (var energy in (int[])[7, 18]) // 25 in all, of which 5 count for the next one
            Assert.True(game.Get<ExchangeManagerWrapper>()
                .ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Energy, -energy), LogConstants.ENERGY_SPENT_ON_MAPITEM));
        game.Seconds(3);
        Assert.Equal(2, Tokens(game));
        Assert.Equal(2, game.Get<SlotArea>().Look!.Stock);
        Dismiss(game); // the island has introduced itself meanwhile
        game.Get<SlotArea>().Parts.Button.OnSubmit();
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(SlotPopup)));
        Assert.Empty(game.Errors);

        content.Add("collections", new() { ["CascadeEvents"] = "" }); // it can be read no more, and the cave does without its song
        game.CloseFor(10, enters: false);
        game.RunUntil(() => game.IsShown("PlayButton"), 60);
        game.Seconds(1);
        Assert.True(game.Get<SlotArea>().IsOn);
    }

    /// <summary>On a small island that has nothing else.</summary>
    private static TestGame StartBesideCave(int level, Action<TestContent>? change = null)
    {
        const string index = "TreasureIsland";
        var island = new SmallIsland(index, 2).Square(20).With(MapItemType.GameBuilding, "EchoCave", 10, 12, width: 4, height: 4);
        var game = TestGame.Start(options =>
        {
            (options.Island, options.Level) = (index, level);
            options.Content = content =>
            {
                island.AddTo(content);
                content.AddRow("generated-map-items", new("GameBuilding-EchoCave", BundleRowKind.Template)
                {
                    Use = CaveInstaller.Kind,
                    Arguments = new() { ["picture"] = JsonSerializer.SerializeToElement("echo-cave") },
                });
                // Comes last, so that a test can override what has been set up for the island.
                change?.Invoke(content);
            };
        });
        Dismiss(game);
        return game;
    }

    /// <summary>Its first two gifts are a plank each.</summary>
    private static TestGame StartWithSong(int seconds)
    {
        // The targets of 1 and 2 let both gifts come after a few calls, and three seconds of sleep
        // soon lead to the next run. With seconds the caller decides whether the song ends during
        // the test.
        var game = TestGame.Start(options =>
        {
            (options.Island, options.Level) = ("Base", 20);
            options.Content = content => content.Add("collections", new() { ["CascadeEvents"] = $$"""
                { "CascadeEventInfos": [{ "CascadeId": "echo", "FeatureType": "Slot", "StartDate": 0, "EndDate": 2147483647, "LevelRequirement": 18, "TrackInfos": [{
                    "TrackId": "song", "OrderId": 1, "ActiveDuration": {{seconds}}, "SleepDuration": 3, "TokenType": { "t": 3, "st": 1290, "v": 1 },
                    "StageInfos": [{ "TargetProgress": 1, "Rewards": [{ "t": 3, "st": 60, "v": 1 }] }, { "TargetProgress": 2, "Rewards": [{ "t": 3, "st": 60, "v": 1 }] }] }] }] }
                """ });
        });
        Dismiss(game);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.SlotToken, 60);
        return game;
    }

    /// <summary>
    /// Gives 0 both in the first stage and when no song runs, so whoever must tell them apart has
    /// to ask for the active tracks.
    /// </summary>
    private static int Stage(TestGame game) => game.Get<CascadeManager>().GetActiveCascadeProgressModelByFeature("Slot")?.TrackStage ?? 0;

    /// <summary>
    /// Reads the song that runs now, so the stage must have been counted in that same run. Without
    /// a song there are no gifts.
    /// </summary>
    private static IReadOnlyList<ExchangeData> SongGift(TestGame game, int stage) =>
        game.Get<CascadeManager>().GetActiveCascadeProgressModelByFeature("Slot") is { } song
            ? game.Get<CascadeManager>().GetStageRewards(song.CascadeId, song.TrackId, stage)! : [];

    /// <summary>Energy grows by itself.</summary>
    private static Dictionary<(int Type, int SubType), int> Holdings(TestGame game) =>
        new[] { (ExchangeType.Score, ScoreType.SlotToken), (ExchangeType.Score, ScoreType.Coin), (ExchangeType.Score,
            ScoreType.Gem), (ExchangeType.ResourceItem, Wood), (ExchangeType.ResourceItem, 810), (ExchangeType.ResourceItem, 1200) }
            .ToDictionary(thing => thing, thing => game.Count(thing.Item1, thing.Item2));

    private static bool Is(ExchangeData reward, (int Type, int SubType) thing) => (reward.Type, reward.SubType) == thing;
    /// <summary>
    /// Prints the counts without names, in the order of Holdings: tokens, coins, gems, wood, 810
    /// and 1200.
    /// </summary>
    private static string Describe(Dictionary<(int Type, int SubType), int> holdings) => string.Join(' ', holdings.Values);
}
