/*
 * Checks winds, the buffs that long weekends bring or an exchange grants for some seconds, along
 * with the prices, windows and timers that hang on them. Tests of the weekend reckon with the
 * turns of LiveCalendar, often through GoToWeekend, and move the clock across their borders. Many
 * others remove what blows and grant one wind through ExchangeManagerWrapper, so that the
 * calendar's own winds don't mix with it. ProcessAtomic lets the wind blow at once, while Commit
 * leaves it owed until the next start.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Live.Cave.Tokens;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Winds;
using BrindleCove.Game.Live.Winds.Popup;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Start.MainScene;
using BrindleCove.Game.Tests.Map.Touch;

namespace BrindleCove.Game.Tests.Live;

public class WindTests
{
    /// <summary>
    /// A key for an exchange of type Buff. This wind lowers the energy for clearing, by 34% unless
    /// the backend sets another value.
    /// </summary>
    private const int Tailwind = 3001;
    /// <summary>
    /// Lowers prices in gems; its buff carries the name DecreaseGemRequirement.
    /// </summary>
    private const int LightPurse = 3002;
    /// <summary>
    /// Makes the energy in chests one and a half times as much.
    /// </summary>
    private const int DeepChests = 3003;
    private const int Day = 86400;

    /// <summary>
    /// For four weeks, every twelve hours: the winds of the calendar blow, no others, and each clock ends with its weekend.
    /// </summary>
    [Fact]
    public void Winds_come_and_go_with_the_long_weekends()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        var seen = new HashSet<string>();
        for (var i = 0; i < 56; i++)
        {
            var now = Timestamp.GetServerTimeInSeconds();
            var turn = LiveCalendar.Ours.TurnAt(LiveRows.LongWeekend, now);
            var winds = game.Get<IBuffManager>().GetActiveEventBuffs();
            // Outside a weekend nothing may blow. A weekend with an even number has two winds, one
            // with an odd number has one, and together they have to show the three different ones
            // counted at the end.
            Assert.Equal(turn.IsRunning(now) ? (turn.Number % 2 == 0 ? 2 : 1) : 0, winds.Count);
            foreach (var wind in winds)
            {
                seen.Add(wind.CleanName);
                // The clock of a wind is measured against the end of the weekend, not against a
                // length of its own, with two seconds of leeway.
                Assert.InRange(game.Get<IBuffManager>().GetRemainingTimeInSeconds(wind.ToInfo()), turn.End - now - 2, turn.End - now + 2);
            }

            // Steps 4, 13, 22, 31, 40 and 49 kill the game instead of closing it, so the winds
            // have to be right after that too.
            if (i % 9 == 4) game.Kill();
            else game.CloseFor(Day / 2);
        }

        Assert.Equal(3, seen.Count);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Both borders are crossed while the game runs. CloseFor only leads to a minute before each;
    /// the 90 seconds then played end half a minute behind it.
    /// </summary>
    [Fact]
    public void Nobody_needs_to_start_anew_to_feel_the_wind()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        var next = LiveCalendar.Ours.RunningOrNext(LiveRows.LongWeekend, Timestamp.GetServerTimeInSeconds());
        // A weekend that is already running has no beginning left to watch, so the one after it is
        // taken.
        if (next.IsRunning(Timestamp.GetServerTimeInSeconds())) next = LiveCalendar.Ours.Turn(LiveRows.LongWeekend, next.Number + 1);
        game.CloseFor(next.Start - Timestamp.GetServerTimeInSeconds() - 60);
        Assert.Empty(game.Get<IBuffManager>().GetActiveEventBuffs());
        game.Seconds(90);
        Assert.NotEmpty(game.Get<IBuffManager>().GetActiveEventBuffs());
        game.CloseFor(next.End - Timestamp.GetServerTimeInSeconds() - 60);
        Assert.NotEmpty(game.Get<IBuffManager>().GetActiveEventBuffs());
        game.Seconds(90);
        Assert.Empty(game.Get<IBuffManager>().GetActiveEventBuffs());
    }

    /// <summary>Two systems on one machine may disagree about the time zone, and one of them puts the clock right only later.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_wind_blows_to_the_end_of_its_weekend_though_the_clock_was_behind(bool isStarting)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        // GoToWeekend has to come first in the tuple, as it may close the game and move the time;
        // the start of the clock is noted after that.
        var (turn, right) = (GoToWeekend(game), game.Loop.Clock.Start);
        if (isStarting) game.CloseFor(-8 * 3600);
        else game.Loop.Clock.Start = right.AddHours(-8);
        game.Seconds(3);
        // In the starting case CloseFor took the eight hours away, so Start is moved eight hours
        // on to make up for them. In the other case Start itself was moved and is simply put back.
        game.Loop.Clock.Start = isStarting ? right.AddHours(8) : right;
        game.Seconds(3);
        var left = turn.End - Timestamp.GetServerTimeInSeconds();
        Assert.All(game.Get<IBuffManager>().GetActiveEventBuffs(),
            wind => Assert.InRange(game.Get<IBuffManager>().GetRemainingTimeInSeconds(wind.ToInfo()), left - 2, left + 2));
        // Assert.All is content with an empty list, so this makes sure that there was a wind to
        // measure.
        Assert.NotEmpty(game.Get<IBuffManager>().GetActiveEventBuffs());
    }

    /// <summary>Else the save would keep them, and another weekend would take itself for one that has begun before.</summary>
    [Fact]
    public void No_timer_is_left_of_a_weekend_that_ended_while_the_game_was_closed()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        var turn = GoToWeekend(game);
        // The id in the name is the number of the turn plus one. The name is built by hand here,
        // so the first check has to find the timer; with a wrong name the last one would pass
        // without proving anything.
        var timer = new TimerIdentifier(
            "BuffEventManager", string.Create(CultureInfo.InvariantCulture, $"--BuffEventID={turn.Number + 1}"));
        Assert.True(game.Get<TimerManager>().IsTimerExist(timer));
        game.CloseFor(5 * Day);
        Assert.False(game.Get<TimerManager>().IsTimerExist(timer));
    }

    /// <summary>The bubble follows the wind, and whoever has ordered something pays what stood there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_paid_is_what_was_shown(bool isWindEnding)
    {
        var island = TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6);
        using var game = new TouchGame(island);
        // This tap opens the bubble with the price; the same tap further down places the order.
        game.Tap(6, 6);
        game.Loop.Seconds(1);
        if (isWindEnding)
        {
            Blow(game);
            game.Loop.Seconds(0.5f);
        }

        var shown = game.Bubbles.BubbleOf(game.ItemAt(6, 6)!)!.EnergyAmountText.Text;
        // Clearing costs 10 here. Less 34% that is 6.6, which the bubble shows as 7.
        Assert.Equal(isWindEnding ? "7" : "10", shown);
        var before = game.Energy;
        game.Tap(6, 6);
        // The order has to be taken before the wind changes. From then on the price is fixed, and
        // neither a wind that falls nor one that rises may alter it before the tree is cleared.
        game.Loop.Frames(3);
        if (isWindEnding) foreach (var wind in game.Get<IBuffManager>().GetActiveEventBuffs()) game.Get<IBuffManager>().RemoveBuff(wind);
        else Blow(game);
        game.UntilCleared();
        Assert.Equal(shown, (before - game.Energy).ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Whoever runs the backend can change what a wind is worth.</summary>
    [Theory]
    [InlineData(0, "A third less", "Clearing takes 34% less energy")]
    [InlineData(0.5, "50%", "Clearing takes 50% less energy")]
    public void The_window_tells_what_a_wind_is_worth_now(double valueFromAfar, string amount, string description)
    {
        // With 0 the window keeps the wind's own wording and its 34%, although the override is
        // switched on. With 0.5 both texts have to follow the new value.
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level) = ("Base", 20);
            options.Content = content =>
            {
                content.SetRemoteValue("override_energy_decrease", true);
                content.SetRemoteValue("energy_decrease_value", valueFromAfar);
            };
        });
        // The start may have brought winds of its own. With them gone, the granted one is the wind
        // on page 0, which the window opens with.
        foreach (var wind in game.Get<IBuffManager>().GetActiveEventBuffs()) game.Get<IBuffManager>().RemoveBuff(wind);
        game.Get<ExchangeManagerWrapper>()
            .ProcessAtomic(new ExchangeData(ExchangeType.Buff, Tailwind, 3600), LogConstants.EXCHANGE_BUFF_EARNED);
        var winds = game.Get<IBuffManager>().GetActiveEventBuffs().ConvertAll(wind => wind.ToInfo());
        var window = game.Get<PopupManager>().Show<BuffEventInfoPopup>(new BuffInfoPopupData(winds, 0))!;
        game.Seconds(1);
        Assert.Equal((amount, description), (window.Page.BuffAmount.Text, window.Page.BuffDescription.Text));
    }

    /// <summary>Whoever runs the backend can fill them more, on every island of the calendar or on one.</summary>
    [Theory]
    [InlineData("event_chest_energy_reward_multiplier", "1", 1)]
    [InlineData("event_chest_energy_reward_multiplier", "1.3", 1.3)]
    [InlineData("map_chest_energy_reward_multipliers", """{"Event_SnowglobeIsle":2,"Event_KiteHill":3}""", 2)]
    public void The_window_tells_what_chests_hold_in_the_wind(string setting, string value, double share)
    {
        // The third case sets different numbers for two islands and expects 2, so the one for
        // Event_SnowglobeIsle has to be used and not the 3 of the other.
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Later, options.Content) =
            ("Base", 20, IslandTime.SecondsTo(1), content => content.SetRemoteValue(setting, value)));
        foreach (var wind in game.Get<IBuffManager>().GetActiveEventBuffs()) game.Get<IBuffManager>().RemoveBuff(wind);
        game.Get<ExchangeManagerWrapper>()
            .ProcessAtomic(new ExchangeData(ExchangeType.Buff, DeepChests, 3600), LogConstants.EXCHANGE_BUFF_EARNED);
        var winds = game.Get<IBuffManager>().GetActiveEventBuffs().ConvertAll(wind => wind.ToInfo());
        var window = game.Get<PopupManager>().Show<BuffEventInfoPopup>(new BuffInfoPopupData(winds, 0))!;
        game.Seconds(1);
        var amounts = FindEnergyInChestsOfCalendar(game);
        Assert.NotEmpty(amounts);
        // Both amounts are rounded up from the exact product, not one from the other. With a share
        // of 1.3 a chest of 5 would hold 6.5, shown as 7, and in the wind 9.75, shown as 10;
        // reckoned from the rounded 7 it would be 11. The sequences are compared as a whole, so
        // the active examples have to match in number and in rising order.
        Assert.Equal(amounts.Select(energy => ($"{Math.Ceiling(energy * share)}", $"{Math.Ceiling(energy * share * 1.5)}")),
            window.Page.ExampleParts.Where(example => example.Field.Object.ActiveSelf)
                .Select(example => (example.Before.Text, example.After.Text)));
    }

    /// <summary>The wind reaches no other islands.</summary>
    private static List<int> FindEnergyInChestsOfCalendar(TestGame game)
    {
        var maps = game.Get<IMapPlacementDataManager>();
        var islands = game.Get<EventInfoManager>().GetAllEvents().SelectMany(turn => turn.MapEventInfo)
            .Select(island => island.TemplateName).Distinct().ToList();
        // The callback does nothing, so the wait below asks for the models again and again until
        // none is missing.
        foreach (var island in islands) maps.AddMapToUnifiedData(island, () => { });
        game.RunUntil(() => islands.TrueForAll(island => maps.GetMapDataModel(island) != null));
        // Chests often repeat an amount and the window gives one example for each, hence Distinct.
        // Order brings the rising sequence in which the examples stand.
        return [.. islands.SelectMany(island => maps.GetMapDataModel(island)!.MapDefinitionsRawData.MapItemDefinitions)
            .Where(item => item.ItemType == MapItemType.Chest)
            .SelectMany(chest => game.Get<MapItemInfoManager>().GetInfo(chest)!.BaseRewards)
            .Where(reward => reward is { Type: ExchangeType.Score, SubType: ScoreType.Energy })
            .Select(reward => reward.Value).Distinct().Order()];
    }

    /// <summary>
    /// The order of the two purchases matters. In the first the wind comes up while the shop is
    /// open; in the second it still blows, since it was given for an hour. The price is therefore 9
    /// both times, and 100 gems are enough for both.
    /// </summary>
    [Fact]
    public void Gems_are_paid_as_the_button_says_also_if_the_wind_comes_up_in_between()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.WantsGemOffers) = ("Base", 20, true));
        game.Get<PopupManager>().HideActivePopups();
        foreach (var wind in game.Get<IBuffManager>().GetActiveEventBuffs()) game.Get<IBuffManager>().RemoveBuff(wind);
        game.Seconds(1);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 100);
        Assert.Equal((9, 9), BuyTokens(game, isWindRising: true));
        Assert.Equal((9, 9), BuyTokens(game, isWindRising: false));
        Assert.Equal(160, game.Count(ExchangeType.Score, ScoreType.SlotToken));
        Assert.Empty(game.Errors);
    }

    /// <summary>It is owed from the first moment of the next start, but only the island has winds.</summary>
    [Fact]
    public void A_wind_that_was_promised_blows_at_the_next_start()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        foreach (var wind in game.Get<IBuffManager>().GetActiveEventBuffs()) game.Get<IBuffManager>().RemoveBuff(wind);
        // Commit only notes what is owed. A second later GetBuff still gives 0, its value when no
        // buff of this kind blows.
        game.Get<ExchangeManagerWrapper>()
            .Commit(new ExchangeData(ExchangeType.Buff, LightPurse, 3600), LogConstants.EXCHANGE_BUFF_EARNED);
        game.Seconds(1);
        Assert.Equal(0, game.Get<IBuffManager>().GetBuff(BuffType.GemRequirement));
        game.CloseFor(10);
        // The wind need not be there at the first moment after the start, so it is waited for, ten
        // seconds at most.
        game.RunUntil(() => game.Get<IBuffManager>().GetBuff(BuffType.GemRequirement) > 0, 10);
    }

    /// <summary>
    /// Both checks come after SaveAndKill: first the buff has to return from the save with time
    /// left, then a buff whose time is up must not return. It is given 60 seconds, and 61 are
    /// played.
    /// </summary>
    [Fact]
    public void A_buff_from_a_reward_outlives_a_kill_but_not_its_clock()
    {
        const int Haste = 3010;
        // The buff is added to the table under the key that the exchange further down asks for, so
        // the test brings its own values.
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content =>
            content.ChangeTable("BuffExchangeInfos", table => table["Buffs"]!.AsArray().Add(JsonNode.Parse("""
                {"BuffKey":3010,"BuffInfo":{"BuffName":"SpeedUpProductions","Value":0.2,
                "BuffParameters":{"KeyList":["MapItemType"],"ValueList":["ProductionBuilding"]}}}
                """)))));
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Buff, Haste, 60), LogConstants.EXCHANGE_BUFF_EARNED);
        game.SaveAndKill();
        Assert.True(game.Get<IBuffManager>().IsBuffExists("SpeedUpProductions"));
        game.Seconds(61);
        game.SaveAndKill();
        Assert.False(game.Get<IBuffManager>().IsBuffExists("SpeedUpProductions"));
    }

    /// <summary>
    /// With this setting the window waits in the queue and does not open by itself here. As long as
    /// the player hasn't seen the winds, each start has to queue it again. Once Show has opened it,
    /// the next start has to leave it out.
    /// </summary>
    [Fact]
    public void Whoever_had_no_moment_for_the_winds_hears_of_them_at_the_next_start()
    {
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level) = ("Base", 20);
            options.Settings[UnaskedWindows.SecondsAloneKey] = "3600";
        });
        GoToWeekend(game);
        for (var start = 0; start < 2; start++)
        {
            Assert.True(game.Get<PopupManager>().IsInQueue<BuffEventInfoPopup>());
            game.CloseFor(60);
        }

        var winds = game.Get<IBuffManager>().GetActiveEventBuffs().ConvertAll(wind => wind.ToInfo());
        game.Get<PopupManager>().Show(new BuffInfoPopupData(winds, 0)); // they have found them by themselves
        game.CloseFor(60);
        Assert.False(game.Get<PopupManager>().IsInQueue<BuffEventInfoPopup>());
    }

    /// <summary>
    /// The lock keeps the window that the signal asks for waiting in the queue, while Show opens
    /// another past the lock. When no wind is left, the waiting one has to be dropped and the open
    /// one has to close.
    /// </summary>
    [Fact]
    public void Nobody_is_told_of_winds_that_have_fallen_meanwhile()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        var (popups, buffs) = (game.Get<PopupManager>(), game.Get<IBuffManager>());
        popups.AddQueueLock("Test");
        game.Get<ExchangeManagerWrapper>()
            .ProcessAtomic(new ExchangeData(ExchangeType.Buff, LightPurse, 3600), LogConstants.EXCHANGE_BUFF_EARNED);
        game.Get<SignalBus>().Fire<BuffEventStartedSignal>();
        Assert.True(popups.IsInQueue<BuffEventInfoPopup>());
        var winds = buffs.GetActiveEventBuffs().ConvertAll(wind => wind.ToInfo());
        var reading = popups.Show<BuffEventInfoPopup>(new BuffInfoPopupData(winds, 0))!;
        game.Seconds(1);
        foreach (var wind in buffs.GetActiveEventBuffs()) buffs.RemoveBuff(wind);
        Assert.Equal((false, true), (popups.IsInQueue<BuffEventInfoPopup>(), reading.IsClosing));
    }

    /// <summary>
    /// An empty list leaves the window without a page to show. It has to close by itself within a
    /// second and without an error.
    /// </summary>
    [Fact]
    public void A_window_that_has_no_wind_to_tell_of_closes()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        game.Get<PopupManager>().Show(new BuffInfoPopupData([], 0));
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsOpen<BuffEventInfoPopup>());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// A granted wind whose timer is deleted would have nothing to end it. The next start has to
    /// remove it and keep the winds of the weekend, which is still running then.
    /// </summary>
    [Fact]
    public void A_wind_without_a_clock_ends_at_the_next_start()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        GoToWeekend(game);
        var buffs = game.Get<IBuffManager>();
        var usual = Names(game);
        // Picks a wind that the weekend doesn't bring: LightPurse, or Tailwind if LightPurse blows
        // already.
        var other = usual.Contains("DecreaseGemRequirement") ? Tailwind : LightPurse;
        game.Get<ExchangeManagerWrapper>()
            .ProcessAtomic(new ExchangeData(ExchangeType.Buff, other, 3600), LogConstants.EXCHANGE_BUFF_EARNED);
        // Single throws unless exactly one name is new, so a wind that the weekend had already
        // would be noticed here.
        var stray = buffs.GetActiveEventBuffs().Single(wind => !usual.Contains(wind.CleanName));
        game.Get<TimerManager>().DeleteTimer(buffs.GenerateTimerIdentifier(stray));
        game.CloseFor(60);
        Assert.Equal(usual, Names(game));
    }

    /// <summary>
    /// One more wind is granted on top of those of the weekend, which makes two or three pages.
    /// With a single page, going round would prove nothing.
    /// </summary>
    [Fact]
    public void The_pages_of_the_winds_go_round()
    {
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level) = ("Base", 20);
            // Keeps the unasked window waiting, so that the one opened from the dock is the one
            // under test.
            options.Settings[UnaskedWindows.SecondsAloneKey] = "3600";
        });
        GoToWeekend(game);
        var other = Names(game).Contains("DecreaseGemRequirement") ? Tailwind : LightPurse;
        game.Get<ExchangeManagerWrapper>()
            .ProcessAtomic(new ExchangeData(ExchangeType.Buff, other, 3600), LogConstants.EXCHANGE_BUFF_EARNED);
        game.Seconds(1);
        game.TapInDock<BuffEventArea>();
        game.Seconds(1);
        var window = game.Get<PopupManager>().GetActivePopup<BuffEventInfoPopup>()!;
        var (count, first) = (window.Data.Buffs.Count, Title());
        Assert.InRange(count, 2, 3);
        foreach (var button in (Button[])[window.Pager.Next, window.Pager.Previous])
        {
            var seen = new HashSet<string>();
            // There are as many presses as pages. Each has to bring a title not yet seen in this
            // round, and the last has to lead back to the first page. With three pages Next shows
            // 2, 3, 1 and Previous 3, 2, 1. This works only as long as the titles differ.
            for (var page = 0; page < count; page++)
            {
                button.OnSubmit();
                game.Seconds(0.5f);
                Assert.True(seen.Add(Title()));
            }

            Assert.Equal(first, Title());
        }

        Assert.Empty(game.Errors);

        string Title() => window.Page.Header.Text;
    }

    /// <summary>
    /// The longest time is given neither first nor last. A later, shorter gift must not cut the
    /// wind down to 60 seconds, and the three must not add up to 4260; what counts is the end
    /// furthest away.
    /// </summary>
    [Fact]
    public void A_wind_that_is_given_twice_is_told_once_with_its_later_end()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(1);
        foreach (var wind in game.Get<IBuffManager>().GetActiveEventBuffs()) game.Get<IBuffManager>().RemoveBuff(wind);
        foreach (var seconds in (int[])[600, 3600, 60])
            game.Get<ExchangeManagerWrapper>()
                .ProcessAtomic(new ExchangeData(ExchangeType.Buff, Tailwind, seconds), LogConstants.EXCHANGE_BUFF_EARNED);
        game.Seconds(1);
        game.TapInDock<BuffEventArea>();
        game.Seconds(1);
        var told = Assert.Single(game.Get<PopupManager>().GetActivePopup<BuffEventInfoPopup>()!.Data.Buffs);
        Assert.InRange(game.Get<IBuffManager>().GetRemainingTimeInSeconds(told), 3500, 3600);
    }

    /// <summary>
    /// The picture may come later than the call that asks for it, so the sprite is checked only
    /// after a second.
    /// </summary>
    [Fact]
    public void A_wind_that_is_given_has_its_picture()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        var image = new SceneObject("Picture").Add<Image>();
        game.Get<InventoryInfoProvider>().SetIcon(image, new ExchangeData(ExchangeType.Buff, LightPurse, 3600));
        game.Seconds(1);
        Assert.NotNull(image.Sprite);
        Assert.Empty(game.Errors);
    }

    private static List<string> Names(TestGame game) => game.Get<IBuffManager>().GetActiveEventBuffs().ConvertAll(wind => wind.CleanName);

    /// <summary>
    /// Brings the game into a long weekend and returns its turn. If one is running already nothing
    /// moves, and the time left is whatever it is; else the game is closed until a minute after the
    /// next one begins. A test that needs the distance to a border has to reckon it from the turn.
    /// </summary>
    private static Turn GoToWeekend(TestGame game)
    {
        var now = Timestamp.GetServerTimeInSeconds();
        var turn = LiveCalendar.Ours.RunningOrNext(LiveRows.LongWeekend, now);
        if (!turn.IsRunning(now)) game.CloseFor(turn.Start - now + 60);
        return turn;
    }

    private static (int Shown, int Paid) BuyTokens(TestGame game, bool isWindRising)
    {
        var shop = game.Get<PopupManager>().Show<SlotShopPopup>()!;
        game.Seconds(1);
        if (isWindRising)
            game.Get<ExchangeManagerWrapper>()
                .ProcessAtomic(new ExchangeData(ExchangeType.Buff, LightPurse, 3600), LogConstants.EXCHANGE_BUFF_EARNED);
        var button = shop.ItemRoot.Children.Last().Object.Get<SlotShopItem>()!.PurchaseButton;
        // Tag and gems are read before the press. No time is played after the wind has come up, so
        // the tag has to show the new price at once.
        var (shown, gems) = (int.Parse(button.PriceTag.Text, CultureInfo.InvariantCulture), game.Count(ExchangeType.Score, ScoreType.Gem));
        button.OnSubmit();
        game.Seconds(1);
        game.AgreeToSpendGems();
        game.Seconds(1);
        // Closes the shop, so that the next purchase opens it anew and reads a fresh price.
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        return (shown, gems - game.Count(ExchangeType.Score, ScoreType.Gem));
    }

    /// <summary>
    /// An hour lasts longer than the clearing, so within the test only RemoveBuff ends this wind.
    /// </summary>
    private static void Blow(TouchGame game) =>
        game.Get<ExchangeManagerWrapper>()
            .ProcessAtomic(new ExchangeData(ExchangeType.Buff, Tailwind, 3600), LogConstants.EXCHANGE_BUFF_EARNED);
}
