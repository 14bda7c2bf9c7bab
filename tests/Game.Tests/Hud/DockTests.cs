using BrindleCove.Engine.Hosting;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Company.Clans.Hud;
using BrindleCove.Game.Expeditions.Hud;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Hud.Tweens.Targets;
using BrindleCove.Game.PowerUps.Hud;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Tutorial;

namespace BrindleCove.Game.Tests.Hud;

public sealed class DockTests
{
    private static TooltipComponent Remark(TestGame game) => game.Get<HudController>().Object.Get<AreaRemark>()!.Tooltip;

    [Fact]
    public void Buttons_close_the_gap_of_those_that_are_off_and_take_their_tokens()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Parts) = ("Base", 5, new GameParts(typeof(DockTests).Assembly)));
        var (first, second, inner) = (game.Get<FakeDockButton<int>>(), game.Get<FakeDockButton<long>>(), game.Get<FakeDockButton<byte>>());
        var token = new ExchangeData(ExchangeType.Score, ScoreType.GoldPassEventScore, 1);
        Assert.Null(game.Get<HudTweenTargets>().FindArea(token));

        second.Show(DockLook.Now());
        inner.Show(DockLook.Now());
        game.Seconds(0.5f);
        var top = PlaceOf(second);
        Assert.True(PlaceOf(inner).X < top.X && PlaceOf(inner).Y == top.Y);
        Assert.Same(second, game.Get<HudTweenTargets>().FindArea(token));

        first.Show(DockLook.Now(Timestamp.GetServerTimeInSeconds() + 60));
        game.Seconds(0.5f);
        Assert.Equal(top, PlaceOf(first));
        Assert.True(PlaceOf(second).Y < top.Y);
        first.Show(null);
        game.Seconds(0.5f);
        Assert.Equal(top, PlaceOf(second));
    }

    [Theory]
    [InlineData("en", "Settings", "Where shall we sail?")]
    [InlineData("de", "Einstellungen", "Wohin segeln wir?")]
    public void Buttons_tell_their_name_to_a_mouse_that_rests_on_them(string language, string settings, string chart)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<LocalizationManager>().ChangeLanguage(language);
        Assert.Equal((settings, chart), (NameOf(game.Get<SettingsArea>()), NameOf(game.Get<ExpeditionArea>())));

        game.Loop.Window.Report(new PlatformEvent.MouseMoved(new(800, 500)));
        game.Seconds(1);
        Assert.False(Remark(game).IsShowing);

        string NameOf(HudAreaBaseComponent area)
        {
            var place = UIUtils.GetWorldRect(area.Rect());
            game.Loop.Window.Report(new PlatformEvent.MouseMoved(place.Center));
            game.Seconds(1);
            Assert.True(Remark(game).IsShowing);
            var remark = UIUtils.GetWorldRect(Remark(game).Rect());
            Assert.True(!remark.Overlaps(place) && remark.X >= 0 && remark.XMax <= Screen.Size.X && remark.Y >= 0 && remark.YMax <= Screen.Size.Y);
            return Remark(game).Text.Text.Trim();
        }
    }

    [Fact]
    public void A_locked_button_says_why_and_opens_nothing()
    {
        using var game = TestGame.Start(options => (options.Island, options.Parts) = ("Base", new GameParts(typeof(DockTests).Assembly)));
        game.TapTitleAway();
        var button = game.Get<FakeDockButton<int>>();
        button.Show(DockLook.Waiting("Level 13", "On your way"));
        game.Seconds(0.5f);
        foreach (var part in (Component[])[button.Parts.Capsule.Transform, button.Parts.Button])
        {
            Tap(part);
            Assert.Equal((0, true, "On your way"), (button.Opened, Remark(game).IsShowing, Remark(game).Text.Text.Trim()));
            Remark(game).Hide();
        }

        Tap(button.Parts.Button);

        // The mouse that has clicked slips a little and rests.
        var clicked = button.Parts.Button.Transform.Position;
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(new(clicked.X + 1, clicked.Y)));
        game.Seconds(0.7f);
        Assert.Equal((true, "On your way"), (Remark(game).IsShowing, Remark(game).Text.Text.Trim()));
        button.Show(DockLook.Now());
        Tap(button.Parts.Button);
        Assert.Equal(1, button.Opened);

        void Tap(Component part)
        {
            var place = part.Transform.Position;
            game.Loop.Finger.Tap(new(place.X, place.Y));
            game.Seconds(0.3f);
        }
    }

    [Fact]
    public void What_comes_later_is_out_of_sight_unless_the_settings_show_it_with_a_lock()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2001);
        game.TapTitleAway();
        var (dynamite, clan) = (game.Get<PowerUpArea>(), game.Get<ClanArea>());
        game.Seconds(3);
        Assert.Equal((false, false), (dynamite.IsShown(), clan.IsShown()));

        game.Get<ConfigurationManager>().SetOverrideConfiguration("Hud.ShowsLockedButtons", "true");
        dynamite.Refresh();
        clan.RefreshView();
        game.RunUntil(dynamite.IsCompletelyShown);
        Assert.True(clan.IsShown());
        game.Loop.Finger.Tap(UIUtils.GetWorldRect(dynamite.Button.RectTransform).Center);
        game.Seconds(0.5f);
        Assert.Equal((true, "That comes later in the story."), (Remark(game).IsShowing, Remark(game).Text.Text.Trim()));
    }

    [Fact]
    public void A_button_that_a_lesson_keeps_shut_says_what_comes_first()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(12);
        game.RunUntil(game.Get<ITutorialManager>().IsAnyTutorialActive);
        game.Seconds(2);
        foreach (var area in (HudAreaBaseComponent[])[game.Get<CoinArea>(), game.Get<EnergyArea>(), game.Get<ExperienceArea>()])
        {
            game.Loop.Finger.Tap(UIUtils.GetWorldRect(area.Rect()).Center);
            game.Seconds(0.5f);
            Assert.Equal((true, "Let's do this one first."), (Remark(game).IsShowing, Remark(game).Text.Text.Trim()));
            game.Seconds(3);
        }

        game.Loop.Finger.Tap(UIUtils.GetWorldRect(game.Get<ExperienceArea>().Rect()).Center);
        game.Seconds(0.5f);
        game.Get<IHudController>().AddHideLockToAll("a scene");
        game.Seconds(0.5f);
        Assert.False(Remark(game).IsShowing);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_way_home_stays_free_in_a_low_window_and_a_larger_one_draws_buttons_smaller()
    {
        using var game = TestGame.Start(options => (options.Island, options.Parts) = ("TreasureIsland", new GameParts(typeof(DockTests).Assembly)));
        game.Loop.Window.Resize(new(1280, 720));
        DockButton[] buttons = [game.Get<FakeDockButton<int>>(), game.Get<FakeDockButton<long>>(), game.Get<FakeDockButton<short>>(), game.Get<FakeDockButton<char>>()];
        game.Get<FakeDockButton<int>>().Show(DockLook.Now());
        game.Get<FakeDockButton<long>>().Show(DockLook.Now());
        game.Get<FakeDockButton<short>>().Show(DockLook.Now());
        game.Get<FakeDockButton<char>>().Show(DockLook.Now());
        game.Seconds(1);
        var (hud, home) = (game.Get<HudController>().Rect(), game.Get<HomeArea>().Rect().AnchoredPosition);
        Assert.All(buttons, button => Assert.True(
            MathF.Abs(PlaceOf(button).X - home.X) > 100 || hud.Rect.Height + PlaceOf(button).Y - home.Y > 138, $"{PlaceOf(button)} lies on {home}"));

        // Nor does anything lie on the film beside them.
        game.Get<FakeDockButton<byte>>().Show(DockLook.Now());
        game.Seconds(1);
        var film = game.Get<RewardedAdHudButtonWrapper>().Rect().AnchoredPosition;
        Assert.All([.. buttons, game.Get<FakeDockButton<byte>>()], button => Assert.True(PlaceOf(button).X - film.X > 100, $"{PlaceOf(button)} lies on {film}"));

        Assert.True(hud.LocalScale.X > 1.1f);
        game.Loop.Window.Resize(new(1920, 1080));
        game.Seconds(0.5f);
        Assert.Equal(1, hud.LocalScale.X);
    }

    private static Vector2 PlaceOf(DockButton button) => button.Rect().AnchoredPosition;
}

public sealed class DockTestsInstaller : FeatureInstaller
{
    public override void AddToHud(SceneBuilder b, HudController hud)
    {
        b.DockButton<FakeDockButton<long>>(hud, HudAreaType.GoldPass, "gift", DockColumn.Outer, 11, ScoreType.GoldPassEventScore);
        b.DockButton<FakeDockButton<int>>(hud, HudAreaType.Event, "gift", DockColumn.Outer, 10);
        b.DockButton<FakeDockButton<short>>(hud, HudAreaType.Event, "gift", DockColumn.Outer, 12);
        b.DockButton<FakeDockButton<char>>(hud, HudAreaType.Event, "gift", DockColumn.Outer, 13);
        b.DockButton<FakeDockButton<byte>>(hud, HudAreaType.Offer, "gift", DockColumn.Inner, 10);
    }

    public override void InstallBindings() { }
}
