using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Tests.Hud;

public sealed class HudTests
{
    private static readonly HudAreaType[] Money = [HudAreaType.Coin, HudAreaType.Gem];

    /// <summary>The first evening is the island's.</summary>
    [Fact]
    public void Newcomers_see_gems_once_they_have_won_some_and_no_way_to_the_shop()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.WantsGemOffers) = ("Base", 1, true));
        game.TapTitleAway();
        game.Seconds(3);
        Assert.Equal((true, false), (game.Get<CoinArea>().IsShown(), game.Get<GemArea>().IsShown()));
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
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(
            [new ExchangeData(ExchangeType.Score, ScoreType.Gem, 1), new(ExchangeType.Score, ScoreType.Experience, 1)], 0);
        AssertSeen(true);
        game.Seconds(8);
        AssertSeen(false);

        var place = UIUtils.GetWorldRect(gems.TweenTarget).Center;
        var gift = new RewardTweenData(new ExchangeData(ExchangeType.Score, ScoreType.Gem, 2));
        game.Get<ITweenManager>().CreateRewardTweenToTarget<UIRewardTween>(Vector3.Zero, gift, maxTweenCount: 2);
        game.Seconds(1);
        Assert.Equal((true, place), (gems.IsShown(), UIUtils.GetWorldRect(gems.TweenTarget).Center));
        game.Seconds(8);
        Assert.False(gems.IsShown());

        var price = experience.Object.Add<AsksForGems>();
        game.Seconds(8);
        Assert.True(gems.IsShown());
        price.Enabled = false;
        game.Seconds(1);
        Assert.False(gems.IsShown());
        Assert.Empty(game.Errors);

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
        inventory.SetValue(ExchangeType.Score, ScoreType.MaxEnergy, 60);
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 60);
        game.Seconds(8);
        AssertSeen(road, energy, coins, storage); // fingers can't ask for them

        var place = UIUtils.GetWorldRect(coins.TweenTarget).Center;
        PointAt(0.5f);
        game.Seconds(8);
        AssertSeen();
        PointAt(0.97f);
        AssertSeen(road, energy, coins, storage); // the row has no hole
        PointAt(0.5f);
        game.Seconds(8);

        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 25);
        game.Seconds(1);
        AssertSeen();
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 19);
        game.Seconds(8);
        AssertSeen(energy);
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 60);
        game.Seconds(8);

        var gift = new RewardTweenData(new ExchangeData(ExchangeType.Score, ScoreType.Coin, 2));
        game.Get<ITweenManager>().CreateRewardTweenToTarget<UIRewardTween>(Vector3.Zero, gift, maxTweenCount: 2);
        game.Seconds(1);
        AssertSeen(coins);
        Assert.Equal(place, UIUtils.GetWorldRect(coins.TweenTarget).Center);
        Assert.Empty(game.Errors);

        void PointAt(float height)
        {
            game.Loop.Window.Report(new PlatformEvent.MouseMoved(new Vector2(0.5f, height) * Screen.Size));
            game.Seconds(1);
        }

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
        var coins = inventory.GetValue(ExchangeType.Score, ScoreType.Coin);
        ExchangeData[] earned =
        [
            new(ExchangeType.Score, ScoreType.Energy, 5), // also for who has plenty: it was promised
            new(ExchangeType.Score, ScoreType.Experience, 2), new(ExchangeType.Score, ScoreType.Coin, 3),
        ];
        tweens.CreateRewardTweenToTarget<MapItemRewardTween>(
            earned, new(Screen.Size / 2, 0), new(new()) { IsInPassing = true }, reward =>
            {
                arrived.Add(reward);
                game.Get<ExchangeManagerWrapper>().ProcessAtomic(reward, 0);
            }, maxTweenCount: 5);
        game.Seconds(0.3f);
        var numbers = Scenes.All<EarnedTween>();
        Assert.Equal(["+2", "+3", "+5"], numbers.Select(number => number.TweenText!.Text).Order());
        Assert.False(UIUtils.GetWorldRect(numbers[0].RectTransform).Overlaps(UIUtils.GetWorldRect(numbers[1].RectTransform)));
        Assert.Empty(Scenes.All<MapItemRewardTween>());
        game.Seconds(2);
        Assert.Equal(earned, arrived);
        Assert.Equal(coins + 3, inventory.GetValue(ExchangeType.Score, ScoreType.Coin));
        Assert.Equal((0, 0), (game.Get<CoinArea>().Quiet!.Alpha, game.Get<ExperienceArea>().Quiet!.Alpha));

        Assert.Equal(0, game.Get<EnergyArea>().Quiet!.Alpha);
        tweens.CreateRewardTweenToTarget<UIRewardTween>(new(Screen.Size / 2, 0), new(earned[0]), maxTweenCount: 5);
        game.Seconds(1);
        Assert.Equal(1, game.Get<EnergyArea>().Quiet!.Alpha); // what flies needs to see where to

        inventory.SetValue(ExchangeType.Score, ScoreType.Coin, coins);
        game.Seconds(1);
        Assert.Equal(1, game.Get<CoinArea>().Quiet!.Alpha); // what is spent is counted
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
        Assert.Equal((null, null), (EventSystem.TopUiAt(place), EventSystem.TopUiAt(UIUtils.GetWorldRect(road.InfoHeaderText.RectTransform).Center)));
        Assert.NotNull(EventSystem.TopUiAt(UIUtils.GetWorldRect(road.TweenTarget).Center)); // the star never fades

        PointAt(place);
        game.Seconds(0.4f);
        Assert.Equal((1, null), (coins.Quiet!.Alpha, EventSystem.TopUiAt(place)));
        game.Seconds(0.4f);
        game.Loop.Finger.Tap(place);
        game.Seconds(1);
        Assert.Equal((false, true), (game.Get<PopupManager>().IsAnyPopupOpen(), game.Get<TooltipComponent>().IsShowing));
        Assert.Empty(game.Errors);

        void PointAt(Vector2 pixels) => game.Loop.Window.Report(new PlatformEvent.MouseMoved(pixels));
    }

    [Theory]
    [InlineData(-0.4f)]
    [InlineData(0)]
    [InlineData(0.4f)]
    public void A_setting_changes_wherever_its_switch_is_touched(float place)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<PopupManager>().Show<SettingsPopup>(new SettingsPopupData());
        game.Seconds(1);
        var reminders = Scenes.First<SettingsPopup>()!.NotificationsToggle;
        var area = UIUtils.GetWorldRect((RectTransform)reminders.Transform);
        for (var touch = 0; touch < 2; touch++)
        {
            var was = reminders.IsToggleEnabled();
            game.Loop.Finger.Tap(area.Center + new Vector2(place * area.Size.X, 0));
            game.Seconds(1);
            Assert.NotEqual(was, reminders.IsToggleEnabled());
        }
    }

    [Fact]
    public void The_settings_know_when_a_key_of_the_window_has_filled_the_screen()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<PopupManager>().Show<SettingsPopup>(new SettingsPopupData());
        game.Seconds(1);
        var fullScreen = Scenes.First<SettingsPopup>()!.FullScreenToggle;
        Screen.FullScreen = true;
        game.Seconds(1);
        Assert.True(fullScreen.IsToggleEnabled());
        game.Loop.Finger.Tap(UIUtils.GetWorldRect((RectTransform)fullScreen.Transform).Center);
        Assert.False(Screen.FullScreen);
    }

    [Fact]
    public void Music_has_a_volume_and_a_switch_which_follow_each_other()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<PopupManager>().Show<SettingsPopup>(new SettingsPopupData());
        game.Seconds(1);
        var (sounds, settings) = (game.Get<SoundManager>(), Scenes.First<SettingsPopup>()!);
        var (slider, icon) = (settings.MusicSlider, settings.MusicToggle);
        var area = UIUtils.GetWorldRect(slider.RectTransform);
        Assert.Equal((true, 1f), (sounds.MusicEnable, slider.Value));
        game.Loop.Finger.Tap(area.Center);
        Assert.Equal((true, 0.5f), (sounds.MusicEnable, MathF.Round(sounds.MusicVolume, 1)));
        game.Loop.Finger.Drag(area.Center, area.Center - new Vector2(area.Size.X, 0));
        Assert.Equal((false, false), (sounds.MusicEnable, icon.IsToggleEnabled()));
        game.Loop.Finger.Tap(area.Center);
        Assert.Equal((true, true), (sounds.MusicEnable, icon.IsToggleEnabled()));

        var iconPlace = UIUtils.GetWorldRect((RectTransform)icon.Transform).Center;
        game.Loop.Finger.Tap(iconPlace);
        Assert.Equal((false, 0f), (sounds.MusicEnable, slider.Value));
        game.Loop.Finger.Tap(iconPlace);
        Assert.Equal((true, 0.5f), (sounds.MusicEnable, MathF.Round(slider.Value, 1)));
        game.CloseFor(60);
        Assert.Equal((true, 0.5f), (game.Get<SoundManager>().MusicEnable, MathF.Round(game.Get<SoundManager>().MusicVolume, 1)));
    }

    [Fact]
    public void Counters_stand_in_a_row_also_if_the_window_changes_while_they_move()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(1);
        var (hud, storage) = (game.Get<HudController>(), game.Get<InventoryArea>());
        hud.AddHideLock("a", HudAreaType.Coin);
        game.Frames(4);
        game.Loop.Window.Resize(new(1024, 768));
        game.Seconds(1);
        var place = storage.Rect().AnchoredPosition;
        hud.Object.Get<HudFit>()!.Fit();
        Assert.Equal(storage.Rect().AnchoredPosition, place);
    }

    [Fact]
    public void Features_hide_keep_and_freeze_areas_without_knowing_of_each_other()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (hud, coins, energy) = (game.Get<IHudController>(), game.Get<CoinArea>(), game.Get<EnergyArea>());
        game.TapTitleAway();
        game.Seconds(1);

        // What comes and goes in one frame is never seen.
        hud.AddHideLockToAll("a");
        hud.RemoveHideLockFromAll("a");
        game.Frames(2);
        Assert.True(coins.IsCompletelyShown());

        hud.AddHideLockToOthers("a", Money);
        energy.ShowLockBin.Add("b");
        game.Frames(2);
        Assert.Equal((true, true, false), (coins.IsShown(), energy.IsShown(), game.Get<SettingsArea>().IsShown()));

        energy.ShowLockBin.Remove("b");
        game.Frames(2);
        Assert.False(energy.IsShown());

        // A hidden one stays hidden as long as anybody wants that, whoever wants to keep it.
        hud.AddHideLock("c", HudAreaType.Energy);
        energy.ShowLockBin.Add("b");
        hud.RemoveHideLockFromAll("a");
        game.Frames(2);
        Assert.False(energy.IsShown());
        hud.RemoveHideLock("c", HudAreaType.Energy);
        game.Frames(2);
        Assert.True(energy.IsShown());

        // Who looks for room on the screen doesn't count what this player doesn't have.
        Assert.Contains(energy, game.Get<HudController>().ShownAreas);
        energy.Object.SetActive(false);
        Assert.DoesNotContain(energy, game.Get<HudController>().ShownAreas);
        energy.Object.SetActive(true);

        hud.AddInteractableLockToAll("d");
        Assert.False(game.Get<SettingsArea>().Button.CanInteract);
        hud.RemoveInteractableLockFromAll("d");
        Assert.True(game.Get<SettingsArea>().Button.CanInteract);
    }

    /// <summary>Pictures of distant goals hang at the edge of the screen, where the buttons are.</summary>
    [Theory]
    [InlineData(0.95f, 0.1f)]
    [InlineData(0.87f, 0.05f)]
    [InlineData(0.96f, 0.92f)]
    public void What_would_hang_over_buttons_finds_a_free_place_nearby(float x, float y)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 12));
        game.Seconds(1);
        var room = game.Get<HudRoom>();
        var size = Screen.Size.Y * new Vector2(0.15f);
        var corner = (new Vector2(x, y) * Screen.Size) - (size / 2);
        var picture = new Rect(corner.X, corner.Y, size.X, size.Y);
        Assert.False(room.IsFree(picture));
        var way = room.FindWayOff(picture);
        Assert.InRange(way.Length(), 1, Screen.Size.Y / 2);
        Assert.True(room.IsFree(picture.MovedBy(way)));
    }

    [Fact]
    public void What_was_said_makes_room_for_a_window()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 3));
        game.TapTitleAway();
        game.Seconds(3);
        var remark = game.Get<TooltipComponent>();
        remark.AnimateShow("powerup.hud.unavailable");
        game.Seconds(0.5f);
        game.Press(Key.Escape);
        game.Seconds(0.3f);
        Assert.Equal((true, false, 0f), (game.Get<PopupManager>().IsAnyPopupOpen(), remark.IsShowing, remark.CanvasGroup.Alpha));

        // What belongs to the window comes along with it.
        game.Press(Key.Escape);
        game.Seconds(1);
        remark.AnimateShow("powerup.hud.unavailable");
        game.Get<PopupManager>().Show<SettingsPopup>(new SettingsPopupData());
        game.Seconds(0.5f);
        Assert.True(remark.IsShowing);
    }

    [Fact]
    public void While_an_island_is_named_nobody_touches_what_they_cant_see()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (card, place) =
            (game.Get<MapDescriptorCinematic>(), UIUtils.GetWorldRect(game.Get<SettingsArea>().Button.RectTransform).Center);
        game.RunUntil(() => card.IsWaitingForTouch);
        game.Loop.Finger.BeforePress = null;
        game.Loop.Finger.Tap(place);
        game.RunUntil(() => !card.IsPlaying);
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());

        game.Loop.Finger.Tap(place);
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<SettingsPopup>());
    }

    [Fact]
    public void An_island_is_named_after_the_window_that_came_before_its_name()
    {
        using var game = TestGame.Start(options => (options.Island, options.Enters) = ("Base", false));
        game.RunUntil(() => game.IsShown("PlayButton"), 60);
        game.Tap("PlayButton");
        game.RunUntil(() => game.IsInMainScene && game.Get<HudController>().CanvasGroup.Alpha < 1, 60);
        var (card, popups) = (game.Get<MapDescriptorCinematic>(), game.Get<PopupManager>());
        popups.Show<SettingsPopup>(new SettingsPopupData());
        game.Seconds(2);
        Assert.False(card.Content.Object.ActiveSelf);
        game.Press(Key.Escape);
        game.RunUntil(() => card.IsWaitingForTouch);
        Assert.False(popups.IsAnyPopupOpen());
    }

    [Fact]
    public void A_click_on_a_button_in_sight_counts_even_if_it_cant_open_yet()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (hud, popups, settings) = (game.Get<IHudController>(), game.Get<PopupManager>(), game.Get<SettingsArea>());
        game.TapTitleAway();
        game.Seconds(1);

        Click(secondsHeld: 2);
        Assert.True(popups.IsOpen<SettingsPopup>());
        popups.HideActivePopups();
        game.Seconds(1);

        // By then they have forgotten it.
        Click(secondsHeld: 8);
        Assert.False(popups.IsAnyPopupOpen());

        // They wanted something else since.
        hud.AddInteractableLockToAll("a");
        game.Loop.Finger.Tap(UIUtils.GetWorldRect(settings.Button.RectTransform).Center);
        game.Loop.Finger.Tap(new(400, 400));
        hud.RemoveInteractableLockFromAll("a");
        game.Seconds(1);
        Assert.False(popups.IsOpen<SettingsPopup>());

        void Click(float secondsHeld)
        {
            hud.AddInteractableLockToAll("a");
            game.Loop.Finger.Tap(UIUtils.GetWorldRect(settings.Button.RectTransform).Center);
            game.Seconds(secondsHeld);
            Assert.False(popups.IsOpen<SettingsPopup>());
            hud.RemoveInteractableLockFromAll("a");
            game.Seconds(1);
        }
    }

    [Fact]
    public void Counters_close_the_gap_that_a_hidden_one_leaves()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (hud, coins, energy) = (game.Get<IHudController>(), game.Get<CoinArea>(), game.Get<EnergyArea>());
        game.Seconds(0.5f);
        var (first, second) = (LeftOf(energy), LeftOf(coins));
        hud.AddHideLockToOthers("a", Money);
        game.Seconds(0.5f);
        Assert.Equal(first, LeftOf(coins), 0.5f);
        hud.RemoveHideLockFromAll("a");
        game.Seconds(0.5f);
        Assert.Equal((first, second), (LeftOf(energy), LeftOf(coins)));

        static float LeftOf(Component counter) => counter.Rect().AnchoredPosition.X - (counter.Rect().Rect.Width / 2);
    }

    [Fact]
    public void Areas_lent_to_a_window_come_back_to_their_places()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (hud, coins) = (game.Get<HudController>(), game.Get<CoinArea>());
        var (place, layer) = (coins.Transform.Position, hud.Transform.Parent);
        hud.SetHudLayerInFrontOfPopups();
        hud.SetHudLayerInFrontOfPopups();
        hud.SetHudAreasParent(hud.InFrontOfPopupsLayer, Money);
        coins.Transform.Position += new Vector3(50, -300, 0);

        hud.ResetHudAreasParent(Money);
        hud.SetHudLayerToPrevious();
        hud.SetHudLayerToPrevious();
        Assert.Equal(layer, hud.Transform.Parent);
        Assert.True(Vector3.Distance(place, coins.Transform.Position) < 0.1f, $"{place} became {coins.Transform.Position}");
    }

    [Fact]
    public void Coins_that_the_player_has_already_are_counted_when_they_arrive()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (counter, coins) = (game.Get<CoinArea>(), new ExchangeData(ExchangeType.Score, ScoreType.Coin, 500));
        var before = counter.CountText.Text;
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(coins, LogConstants.LEVELUP_REWARD);
        game.Get<FlyingRewards>().OnlyShow([coins], new(500, 300, 0));
        game.Frames(30);
        Assert.Equal(before, counter.CountText.Text);

        game.Seconds(3);
        Assert.Equal(game.Count(ExchangeType.Score, ScoreType.Coin).ToString("N0", CultureInfo.InvariantCulture), counter.CountText.Text);
    }

    [Theory]
    [InlineData("ClanGeneralInfoPopup")]
    [InlineData("TipsPopup")] // one more of the same kind
    public void The_island_does_not_flash_up_between_two_windows(string next)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var (popups, still) = (game.Get<PopupManager>(), game.Get<GameBackgroundUI>());
        popups.Queue(new PopupData("TipsPopup"));
        popups.Queue(new PopupData(next));
        game.Seconds(1);
        var first = popups.CurrentPopup;
        popups.HideActivePopup();
        for (var frame = 0; frame < 60; frame++)
        {
            game.Frames(1);
            Assert.Equal(1, still.GetCurrentAlpha());
        }

        Assert.NotSame(first, popups.CurrentPopup);
        popups.HideActivePopup();
        game.Seconds(1);
        Assert.Equal(0, still.GetCurrentAlpha());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_still_island_keeps_its_shape_when_the_window_changes_its_own()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<PopupManager>().Show(new PopupData("TipsPopup"));
        game.Seconds(1);
        game.Loop.Window.Resize(new(700, 900));
        game.Frames(3);
        Assert.Equal(new(350, 450), game.Get<GameBackgroundUI>().RawImage.Sprite!.Size);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_still_island_fades_back_from_where_it_is_when_a_window_closes_as_it_opens()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var (popups, still) = (game.Get<PopupManager>(), game.Get<GameBackgroundUI>());
        popups.Show(new PopupData("TipsPopup"));
        game.Frames(4);
        var reached = still.GetCurrentAlpha();
        Assert.InRange(reached, 0.01f, 0.9f);
        popups.HideActivePopup();
        for (var frame = 0; frame < 20; frame++)
        {
            Assert.InRange(still.GetCurrentAlpha(), 0, reached + 0.01f);
            game.Frames(1);
        }

        Assert.Equal(0, still.GetCurrentAlpha());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_makes_way_for_a_window_does_not_lie_over_it()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(1);
        var hud = game.Get<HudController>();
        hud.AddHideLockToOthers("Window", HudAreaType.Coin);
        hud.SetHudLayerInFrontOfPopups();
        game.Frames(1);
        Assert.Equal([HudAreaType.Coin], Scenes.All<HudAreaBaseComponent>(inactive: true).Where(area => area.CanvasGroup.Alpha > 0)
            .Select(area => area.HudAreaType));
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

        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 40);
        game.Seconds(0.9f);
        Assert.InRange(int.Parse(energy.EnergyText.Text.Split('/')[0], CultureInfo.InvariantCulture), 20, 31);
        game.Seconds(1.1f);
        Assert.Equal("40/50", energy.EnergyText.Text);

        var home = energy.Content.AnchoredPosition;
        game.Get<SignalBus>().Fire(new MapItemEnergyInsufficientSignal("test"));
        game.Frames(4);
        Assert.NotEqual(home, energy.Content.AnchoredPosition);
        Assert.True(energy.TimeArea.ActiveInHierarchy);
        game.Seconds(1);
        Assert.Equal(home, energy.Content.AnchoredPosition);

        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 50);
        game.Seconds(2);
        Assert.False(energy.TimeArea.ActiveInHierarchy);

        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 10);
        game.CloseFor(1, enters: false);
        game.RunUntil(() => Scenes.First<EnergyArea>() is { EnergyText.Text: "10/50" });
        Assert.True(game.Get<EnergyArea>().TimeArea.ActiveSelf); // not only when the first one has grown back
    }

    [Fact]
    public void A_new_level_fills_its_bar_from_the_beginning()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (area, experience) = (game.Get<ExperienceArea>(), game.Get<ExperienceManager>());
        game.Get<LevelChangeListener>().AddLock("test"); // its window would hide the bar
        var target = experience.GetExperienceTargetForLevel(game.Get<LevelManager>().GetLevel());
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Experience, target + 100);
        game.Seconds(0.9f);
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
        game.Seconds(0.5f);
        Assert.True(game.Get<ExperienceArea>().InfoArea.ActiveInHierarchy);
        game.TapIn("ExperienceArea", "Touch");
        game.Seconds(0.5f);
        Assert.False(game.Get<ExperienceArea>().InfoArea.ActiveInHierarchy);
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
        game.Seconds(4);
        List<Canvas> canvases = [];
        game.Get<HudController>().Object.GetAll(canvases, below: true);
        var before = canvases.ConvertAll(canvas => canvas.RecordCount);
        game.Seconds(2);
        Assert.Equal(before, canvases.ConvertAll(canvas => canvas.RecordCount));
    }
}
