/*
 * Checks, in a running game, how the counters at the edge of the screen behave: when they appear
 * and fade, how their numbers count, where rewards land and what a tap on them does. A test starts
 * its own game on an island, often at level 10, and taps the title away. It then changes the
 * inventory, pays through ExchangeManagerWrapper or sends a picture through ITweenManager, and
 * reads the alpha, text or place of the areas. Fading depends on the mouse, so tests that need
 * faded counters first report one in the middle of the screen and wait eight seconds. Many end by
 * checking that the game has logged no errors.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Tests.Hud;

public sealed class CounterTests
{
    /// <summary>The first evening is the island's.</summary>
    [Fact]
    public void Newcomers_see_gems_once_they_have_won_some_and_no_way_to_the_shop()
    {
        // Offers are wanted here on purpose: at level 1 the plus signs must stay away even so, and
        // the same setting lets them appear at level 20.
        using var game = TestGame.Start(options => (options.Island, options.Level, options.WantsGemOffers) = ("Base", 1, true));
        game.TapTitleAway();
        game.Seconds(3);
        Assert.Equal((true, false), (game.Get<CoinArea>().IsShown(), game.Get<GemArea>().IsShown()));
        // One gem is enough to bring the counter, though the way to the shop stays closed until
        // the level rises.
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Gem, 1), 0);
        game.Seconds(1);
        Assert.True(game.Get<GemArea>().IsShown());
        Assert.DoesNotContain(Scenes.All<PlusSign>(), plus => plus.Picture.Enabled);
        game.Get<LevelManager>().SetLevel(20);
        game.Seconds(1);
        Assert.All(Scenes.All<PlusSign>(), plus => Assert.True(plus.Picture.Enabled));
    }

    /// <summary>Without offers they say something only while some come or go, and beside a price.</summary>
    [Fact]
    public void Gems_and_numbers_of_experience_come_when_there_is_something_to_tell()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 10));
        game.TapTitleAway();
        var (gems, experience) = (game.Get<GemArea>(), game.Get<ExperienceArea>());
        AssertSeen(false);
        // Both rewards go through one exchange, so the gems and the numbers of experience have to
        // answer to the same moment.
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(
            [new ExchangeData(ExchangeType.Score, ScoreType.Gem, 1), new(ExchangeType.Score, ScoreType.Experience, 1)], 0);
        AssertSeen(true);
        game.Seconds(8);
        AssertSeen(false);

        // The place is taken while the counter is hidden. A picture may be sent there before the
        // counter is in view, so it must come up at that very place and not slide in.
        var place = UIUtils.GetWorldRect(gems.TweenTarget).Center;
        var gift = new RewardTweenData(new ExchangeData(ExchangeType.Score, ScoreType.Gem, 2));
        game.Get<ITweenManager>().CreateRewardTweenToTarget<UIRewardTween>(Vector3.Zero, gift, maxTweenCount: 2);
        game.Seconds(1);
        Assert.Equal((true, place), (gems.IsShown(), UIUtils.GetWorldRect(gems.TweenTarget).Center));
        game.Seconds(8);
        Assert.False(gems.IsShown());

        // The price hangs on the experience counter and still holds the gems, also long after an
        // arrival would have let them go. Disabling it is enough to release them; it needn't be
        // removed.
        var price = experience.Object.Add<AsksForGems>();
        game.Seconds(8);
        Assert.True(gems.IsShown());
        price.Enabled = false;
        game.Seconds(1);
        Assert.False(gems.IsShown());
        Assert.Empty(game.Errors);

        // A second passes before each look, because the alpha is compared with exactly 1 or 0 and
        // a fade that is still under way would fail.
        void AssertSeen(bool isSeen)
        {
            game.Seconds(1);
            Assert.Equal((isSeen, isSeen ? 1 : 0), (gems.IsShown(), experience.Numbers.Alpha));
        }
    }

    /// <summary>Whoever walks about with a mouse sees the island. Nothing moves: counters come back where they were.</summary>
    [Fact]
    public void Counters_fade_while_they_have_nothing_to_tell()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 10));
        game.TapTitleAway();
        var inventory = game.Get<InventoryManager>();
        var (road, energy, coins, storage) =
            (game.Get<ExperienceArea>(), game.Get<EnergyArea>(), game.Get<CoinArea>(), game.Get<InventoryArea>());
        // With 60 of 60 the energy has nothing to tell. Otherwise it might stay in view and spoil
        // the checks for an empty row.
        inventory.SetValue(ExchangeType.Score, ScoreType.MaxEnergy, 60);
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 60);
        game.Seconds(8);
        AssertSeen(road, energy, coins, storage); // fingers can't ask for them

        var place = UIUtils.GetWorldRect(coins.TweenTarget).Center;
        PointAt(0.5f);
        game.Seconds(8);
        AssertSeen();
        // Pointing near the upper edge brings all four at once, although the pointer is in the
        // middle of the width and not on each of them.
        PointAt(0.97f);
        AssertSeen(road, energy, coins, storage); // the row has no hole
        PointAt(0.5f);
        game.Seconds(8);

        // Of 60, an energy of 25 calls no counter, while 19 brings it and keeps it there after
        // eight seconds. The limit for a warning therefore lies between the two.
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 25);
        game.Seconds(1);
        AssertSeen();
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 19);
        game.Seconds(8);
        AssertSeen(energy);
        // Filling up again and waiting takes the energy out of view, so that the coins can be seen
        // alone next.
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 60);
        game.Seconds(8);

        var gift = new RewardTweenData(new ExchangeData(ExchangeType.Score, ScoreType.Coin, 2));
        game.Get<ITweenManager>().CreateRewardTweenToTarget<UIRewardTween>(Vector3.Zero, gift, maxTweenCount: 2);
        game.Seconds(1);
        AssertSeen(coins);
        // The counter was measured while it was in view, before any fading. It must come back to
        // the same spot for the flight to end on it.
        Assert.Equal(place, UIUtils.GetWorldRect(coins.TweenTarget).Center);
        Assert.Empty(game.Errors);

        // The height is a share of the screen from 0 to 1, so the tests don't depend on its size.
        // The second that follows is time for the counters to react.
        void PointAt(float height)
        {
            game.Loop.Window.Report(new PlatformEvent.MouseMoved(new Vector2(0.5f, height) * Screen.Size));
            game.Seconds(1);
        }

        // The sequences are compared in order, so callers must name the areas as road, energy,
        // coins, storage. Anything above 0 counts as seen, and a call without areas demands that
        // all four are gone.
        void AssertSeen(params HudAreaBaseComponent[] areas) => Assert.Equal(
            areas, new HudAreaBaseComponent[] { road, energy, coins, storage }.Where(area => area.Quiet!.Alpha > 0));
    }

    /// <summary>Whoever clears a meadow isn't showered with stars.</summary>
    [Fact]
    public void Numbers_earned_in_passing_rise_on_the_spot_and_call_no_counter()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 10));
        game.TapTitleAway();
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(Screen.Size / 2));
        game.Seconds(8);
        var (tweens, inventory, arrived) = (game.Get<ITweenManager>(), game.Get<InventoryManager>(), new List<ExchangeData>());
        // The amount from before is kept for two uses: to prove that 3 coins were paid, and later
        // to spend just those 3.
        var coins = inventory.GetValue(ExchangeType.Score, ScoreType.Coin);
        ExchangeData[] earned =
        [
            new(ExchangeType.Score, ScoreType.Energy, 5), // also for who has plenty: it was promised
            new(ExchangeType.Score, ScoreType.Experience, 2), new(ExchangeType.Score, ScoreType.Coin, 3),
        ];
        // The kind asked for is MapItemRewardTween, but IsInPassing turns the flight into numbers
        // that rise where they are. The callback does the paying, so a reward that didn't arrive
        // would also be missing from the inventory.
        tweens.CreateRewardTweenToTarget<MapItemRewardTween>(
            earned, new(Screen.Size / 2, 0), new(new()) { IsInPassing = true }, reward =>
            {
                arrived.Add(reward);
                game.Get<ExchangeManagerWrapper>().ProcessAtomic(reward, 0);
            }, maxTweenCount: 5);
        game.Seconds(0.3f);
        var numbers = Scenes.All<EarnedTween>();
        // The texts are sorted first, so the check doesn't depend on the order in which the
        // numbers are found.
        Assert.Equal(["+2", "+3", "+5"], numbers.Select(number => number.TweenText!.Text).Order());
        Assert.False(UIUtils.GetWorldRect(numbers[0].RectTransform).Overlaps(UIUtils.GetWorldRect(numbers[1].RectTransform)));
        Assert.Empty(Scenes.All<MapItemRewardTween>());
        game.Seconds(1.5f);
        // After 1.8 seconds in all, the rewards have been handed over in the order they were
        // given, while the numbers still stand at full strength. Paying doesn't wait for them to
        // go.
        Assert.Equal(earned, arrived);
        Assert.All(numbers, number => Assert.Equal(1, number.TweenText!.Color.A)); // three take a while to read
        game.Seconds(1.5f);
        Assert.Empty(Scenes.All<EarnedTween>());
        Assert.Equal(coins + 3, inventory.GetValue(ExchangeType.Score, ScoreType.Coin));
        // Coins and experience were really paid, and yet their counters stay at 0. A gain in
        // passing must not wake them.
        Assert.Equal((0, 0), (game.Get<CoinArea>().Quiet!.Alpha, game.Get<ExperienceArea>().Quiet!.Alpha));

        Assert.Equal(0, game.Get<EnergyArea>().Quiet!.Alpha);
        // The same energy is sent once more, this time without IsInPassing. The counter now
        // appears, so it is that flag and not the reward that keeps it quiet.
        tweens.CreateRewardTweenToTarget<UIRewardTween>(new(Screen.Size / 2, 0), new(earned[0]), maxTweenCount: 5);
        game.Seconds(1);
        Assert.Equal(1, game.Get<EnergyArea>().Quiet!.Alpha); // what flies needs to see where to

        // Going back to the old amount takes 3 coins away, which the counter must show although
        // the gain of the same 3 did not call it.
        inventory.SetValue(ExchangeType.Score, ScoreType.Coin, coins);
        game.Seconds(1);
        Assert.Equal(1, game.Get<CoinArea>().Quiet!.Alpha); // what is spent is counted
        Assert.Empty(game.Errors);
    }

    /// <summary>It flies to the energy, though its own button counts it.</summary>
    [Fact]
    public void Dynamite_that_is_won_lands_on_a_counter_that_can_be_seen()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 10));
        game.TapTitleAway();
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(Screen.Size / 2));
        game.Seconds(8);
        var energy = game.Get<EnergyArea>();
        Assert.Equal(0, energy.Quiet!.Alpha);
        var dynamite = new RewardTweenData(new ExchangeData(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 1));
        game.Get<ITweenManager>().CreateRewardTweenToTarget<UIRewardTween>(new(Screen.Size / 2, 0), dynamite, maxTweenCount: 1);
        // Half a second is short on purpose: the counter has to be fully there early, not just
        // after the picture has come.
        game.Seconds(0.5f);
        Assert.Equal(1, energy.Quiet!.Alpha);
    }

    /// <summary>They fly to the way home, which only those see who are away.</summary>
    [Theory]
    [InlineData("Base", 0)]
    [InlineData("TreasureIsland", 1)]
    public void A_decoration_that_is_won_flies_only_to_a_button_that_is_there(string island, int flying)
    {
        const int PearTub = 2011;
        using var game = TestGame.Start(options => options.Island = island);
        game.TapTitleAway();
        // The decoration is owned on both islands, as the count of 1 shows. Just the picture
        // depends on where the player is: none at "Base", one on "TreasureIsland".
        game.Get<FlyingRewards>().Give([new(ExchangeType.DecorationItem, PearTub, 1)], new(Screen.Size / 2, 0), 0);
        // The wait is short so that a picture which does fly is still on its way when it is
        // counted.
        game.Seconds(0.2f);
        Assert.Equal((1, flying), (game.Count(ExchangeType.DecorationItem, PearTub), Scenes.All<UIRewardTween>().Count()));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Numbers_of_two_quests_that_end_together_stand_side_by_side()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(1);
        ExchangeData[] earned = [new(ExchangeType.Score, ScoreType.Experience, 25), new(ExchangeType.Score, ScoreType.Coin, 15)];
        // The second quest ends 0.3 seconds after the first, while the first numbers can still be
        // read. The later pair must therefore find room beside the earlier one.
        for (var quest = 0; quest < 2; quest++)
        {
            foreach (var reward in earned)
            {
                game.Get<ITweenManager>().CreateRewardTweenToTarget<QuestFinishRewardTween>(
                    new(Screen.Size / 2, 0), new(reward) { IsInPassing = true }, maxTweenCount: 5);
            }

            game.Seconds(0.3f);
        }

        var numbers = Scenes.All<EarnedTween>().Select(number => UIUtils.GetWorldRect(number.RectTransform)).ToList();
        Assert.Equal(4, numbers.Count);
        // A rectangle overlaps itself, so exactly one hit means that a number touches none of the
        // other three.
        Assert.All(numbers, number => Assert.Single(numbers, other => other.Overlaps(number)));
        Assert.Empty(game.Errors);
    }

    /// <summary>A counter that comes under the pointer was not what the player clicked on.</summary>
    [Fact]
    public void Clicks_go_through_counters_that_are_hardly_there_and_open_no_shop_unasked()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 10));
        game.TapTitleAway();
        var (coins, road) = (game.Get<CoinArea>(), game.Get<ExperienceArea>());
        var place = UIUtils.GetWorldRect(coins.Button.RectTransform).Center;
        PointAt(Screen.Size / 2);
        game.Seconds(8);
        Assert.Equal((null, null),
            (EventSystem.TopUiAt(place), EventSystem.TopUiAt(UIUtils.GetWorldRect(road.InfoHeaderText.RectTransform).Center)));
        Assert.NotNull(EventSystem.TopUiAt(UIUtils.GetWorldRect(road.TweenTarget).Center)); // the star never fades

        // After 0.4 seconds the counter is fully visible but still lets clicks through. Being seen
        // and taking clicks are separate states, and the second comes later.
        PointAt(place);
        game.Seconds(0.4f);
        Assert.Equal((1, null), (coins.Quiet!.Alpha, EventSystem.TopUiAt(place)));
        game.Seconds(0.4f);
        // By now 0.8 seconds have passed and the tap is the counter's own. Without offers it
        // explains itself in a tooltip and opens no popup.
        game.Loop.Finger.Tap(place);
        game.Seconds(1);
        Assert.Equal((false, true), (game.Get<PopupManager>().IsAnyPopupOpen(), game.Get<TooltipComponent>().IsShowing));

        PointAt(Screen.Size / 2);
        // The pointer returns in the middle of the fade, while the counter is still partly
        // visible. The delay before it takes clicks must begin anew here too, or a leftover from
        // the last visit would catch the click.
        game.RunUntil(() => coins.Quiet.Alpha < 0.4f);
        PointAt(place);
        game.Seconds(0.4f);
        Assert.Equal((1, null), (coins.Quiet.Alpha, EventSystem.TopUiAt(place)));
        Assert.Empty(game.Errors);

        // No time passes in here, unlike in other tests' helpers of this name, since the checks
        // above depend on exact waits.
        void PointAt(Vector2 pixels) => game.Loop.Window.Report(new PlatformEvent.MouseMoved(pixels));
    }

    [Fact]
    public void Counters_stand_in_a_row_also_if_the_window_changes_while_they_move()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(1);
        var (hud, storage) = (game.Get<HudController>(), game.Get<InventoryArea>());
        // Hiding the coins makes the others move up. Four frames later they are still on their
        // way, and that is when the window changes its size.
        hud.AddHideLock("a", HudAreaType.Coin);
        game.Frames(4);
        game.Loop.Window.Resize(new(1024, 768));
        game.Seconds(1);
        var place = storage.Rect().AnchoredPosition;
        // Fitting once more by hand must change nothing. If it did, the counters would have come
        // to rest at places reckoned for the old window.
        hud.Object.Get<HudFit>()!.Fit();
        Assert.Equal(storage.Rect().AnchoredPosition, place);
    }

    [Fact]
    public void Coins_that_the_player_has_already_are_counted_when_they_arrive()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (counter, coins) = (game.Get<CoinArea>(), new ExchangeData(ExchangeType.Score, ScoreType.Coin, 500));
        var before = counter.CountText.Text;
        // The coins are in the inventory from here on, and OnlyShow then sends the pictures
        // without paying again. The counter has to lag behind what is owned until they land.
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(coins, LogConstants.LEVELUP_REWARD);
        game.Get<FlyingRewards>().OnlyShow([coins], new(500, 300, 0));
        game.Frames(30);
        Assert.Equal(before, counter.CountText.Text);

        game.Seconds(3);
        // The number is written with separators for thousands in the invariant culture, so the
        // expected text doesn't change with the machine's language.
        Assert.Equal(game.Count(ExchangeType.Score, ScoreType.Coin).ToString("N0", CultureInfo.InvariantCulture), counter.CountText.Text);
    }

    [Fact]
    public void Energy_counts_up_what_was_won_and_calls_for_patience_when_there_is_none()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (energy, inventory) = (game.Get<EnergyArea>(), game.Get<InventoryManager>());
        inventory.SetValue(ExchangeType.Score, ScoreType.MaxEnergy, 50);
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 10);
        game.Seconds(2);
        Assert.Equal("10/50", energy.EnergyText.Text);

        // One that grows back just appears.
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 11);
        Assert.Equal("11/50", energy.EnergyText.Text);

        // A gain of 29 is counted up and not set at once, unlike the single one before. It must be
        // under way after 0.9 seconds and done after two.
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 40);
        game.Seconds(0.9f);
        Assert.InRange(Shown(), 20, 31);
        game.Seconds(1.1f);
        Assert.Equal("40/50", energy.EnergyText.Text);

        // One that grows back while others are counted doesn't bring back what was paid.
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 20);
        game.Seconds(0.9f);
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 21);
        game.Frames(2);
        // The count down from 40 to 20 is interrupted by a gain of one. The number must go on from
        // where it was towards 21; starting again from 40 would put it above 31.
        Assert.InRange(Shown(), 21, 31);
        game.Seconds(2);
        Assert.Equal("21/50", energy.EnergyText.Text);

        var home = energy.Content.AnchoredPosition;
        // Too little energy makes the content move for a moment and shows the time to wait. It
        // must end exactly at home, or repeated signals would push the counter away bit by bit.
        game.Get<SignalBus>().Fire(new MapItemEnergyInsufficientSignal("test"));
        game.Frames(4);
        Assert.NotEqual(home, energy.Content.AnchoredPosition);
        Assert.True(energy.TimeArea.ActiveInHierarchy);
        game.Seconds(1);
        Assert.Equal(home, energy.Content.AnchoredPosition);

        // At 50 of 50 nothing grows back, so the time has to disappear.
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 50);
        game.Seconds(2);
        Assert.False(energy.TimeArea.ActiveInHierarchy);

        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 10);
        game.CloseFor(1, enters: false);
        // After the game was closed the scene holds another EnergyArea. It is looked up until its
        // text is right, because the variable from before still points to the old one.
        game.RunUntil(() => Scenes.First<EnergyArea>() is { EnergyText.Text: "10/50" });
        Assert.True(game.Get<EnergyArea>().TimeArea.ActiveSelf); // not only when the first one has grown back

        // The part before the slash is the number shown at this moment: "24/50" gives 24.
        int Shown() => int.Parse(energy.EnergyText.Text.Split('/')[0], CultureInfo.InvariantCulture);
    }

    /// <summary>Workshops hide the storage's counter while goods are fetched from them, and windows while some are on their way.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_storage_that_fills_while_its_counter_is_hidden_warns_afterwards(bool areOnTheirWay, bool wasJustUsed)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 10));
        game.TapTitleAway();
        var (hud, storage, capacity) = (game.Get<HudController>(), game.Get<InventoryArea>(), game.Get<IInventoryCapacityController>());
        Assert.False(storage.CapacityArea.ActiveSelf);
        // The cases differ in when the counter is hidden. It is either hidden before the goods
        // come, or after the exchange when they are on their way.
        if (!areOnTheirWay) hud.AddHideLock("a", HudAreaType.Inventory);
        game.Seconds(1);
        // Using one wheat first gives the counter something to tell just before it is filled. The
        // room left is read after this, so the exchange below still fills the storage exactly.
        if (wasJustUsed) game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, FarmGame.Wheat, game.Count(FarmGame.Wheat) - 1);
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(
            new ExchangeData(ExchangeType.ResourceItem, FarmGame.Wheat, capacity.Capacity - capacity.FilledCapacity), 0);
        hud.AddHideLock("a", HudAreaType.Inventory);
        game.Seconds(1);
        // In two of the cases the lock "a" has been added twice, and removing it once must be
        // enough to show the counter again.
        hud.RemoveHideLock("a", HudAreaType.Inventory);
        game.Seconds(5);
        Assert.Equal((true, true), (storage.IsShown(), storage.CapacityArea.ActiveInHierarchy));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_new_level_fills_its_bar_from_the_beginning()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (area, experience) = (game.Get<ExperienceArea>(), game.Get<ExperienceManager>());
        game.Get<LevelChangeListener>().AddLock("test"); // its window would hide the bar
        var target = experience.GetExperienceTargetForLevel(game.Get<LevelManager>().GetLevel());
        // Going 100 beyond the target ends the level and leaves 100 for the next one.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Experience, target + 100);
        game.Seconds(0.9f);
        // Halfway through, the number is near the middle between 0 and 100. Counting on from the
        // old level's number would not pass through this range in the same time.
        Assert.InRange(int.Parse(area.InfoHeaderText.Text.Split('/')[0], CultureInfo.InvariantCulture), 40, 60);
        game.Seconds(1);
        Assert.StartsWith("100/", area.InfoHeaderText.Text);
    }

    /// <summary>Those of what can be bought lead to the bank.</summary>
    [Fact]
    public void Counters_explain_themselves_or_lead_to_the_bank()
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        game.TapTitleAway();
        game.TapIn("ExperienceArea", "Touch");
        game.Seconds(0.3f);
        // The second tap comes 0.3 seconds after the first and must not close what that one
        // opened. A tap after a longer pause does close it.
        game.TapIn("ExperienceArea", "Touch"); // a double click
        game.Seconds(0.5f);
        Assert.True(game.Get<ExperienceArea>().InfoArea.ActiveInHierarchy);
        game.TapIn("ExperienceArea", "Touch");
        game.Seconds(0.5f);
        Assert.False(game.Get<ExperienceArea>().InfoArea.ActiveInHierarchy);
        // The explanation is opened once more so that the tap on the energy has something to close
        // when it leads to the bank.
        game.TapIn("ExperienceArea", "Touch");
        game.Seconds(0.5f);

        game.TapIn("EnergyArea", "Touch");
        game.Seconds(1);
        Assert.Equal((false, true), (game.Get<ExperienceArea>().InfoArea.ActiveInHierarchy, game.IsShown("BankPopup")));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Counters_at_rest_are_not_drawn_anew()
    {
        using var game = TestGame.Start(options => (options.Island, options.Picture) = ("Base", (640, 360)));
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 500);
        // The rise to 500 has to be over before anything is compared, since a number that still
        // counts is drawn again and again.
        game.Seconds(4);
        List<Canvas> canvases = [];
        game.Get<HudController>().Object.GetAll(canvases, below: true);
        // The counts are copied into a list of numbers. Keeping just the canvases would compare
        // each one with itself later and could find no difference.
        var before = canvases.ConvertAll(canvas => canvas.RecordCount);
        game.Seconds(2);
        Assert.Equal(before, canvases.ConvertAll(canvas => canvas.RecordCount));
    }
}
