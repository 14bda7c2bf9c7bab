/*
 * Drives whole games with simulated taps, keys and mouse moves to check the dock: the bell, the
 * list it unfolds, and the remarks its buttons give. A test starts a game, gives buttons a look
 * with Show, lets game time pass so that animations and layout can follow, and reads the result
 * back. The fake buttons come from the installer at the end, and the tests that use them pass this
 * assembly in GameParts, mostly through Start. Each test disposes of its own game, so none depends
 * on another.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Company.Clans.Hud;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Expeditions.Hud;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Hud.Tweens.Targets;
using BrindleCove.Game.PowerUps.Hud;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Start.MainScene;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Hud;

public sealed class DockTests
{
    /// <summary>
    /// Looked up anew at each call, so it always reflects the game passed in. The tooltip hangs on
    /// the HUD's own object, which is why it is reached through HudController and not fetched on
    /// its own.
    /// </summary>
    private static TooltipComponent Remark(TestGame game) => game.Get<HudController>().Object.Get<AreaRemark>()!.Tooltip;

    /// <summary>
    /// Follows two buttons from the bell into the open list and back. The same token is looked up
    /// at each stage, because the place where a reward should fly changes with it: nowhere, then
    /// the bell, then the button itself.
    /// </summary>
    [Fact]
    public void What_comes_and_goes_lies_in_the_bell_until_the_player_opens_it()
    {
        using var game = Start();
        var (dock, bell, first, second) =
            (game.Get<ScreenDock>(), game.Get<DockBell>(), game.Get<FakeDockButton<int>>(), game.Get<FakeDockButton<long>>());
        // GoldPassEventScore is the score type the installer gives to the long button, so this
        // token belongs to second and not to first.
        var token = new ExchangeData(ExchangeType.Score, ScoreType.GoldPassEventScore, 1);
        Assert.False(bell.Content.ActiveSelf);
        Assert.Null(game.Get<HudTweenTargets>().FindArea(token));
        second.Show(DockLook.Now() with { IsAside = true });
        game.Seconds(0.5f);
        Assert.False(bell.Content.ActiveSelf); // nobody is called for a word from Pella

        second.Show(DockLook.Now());
        Assert.True(bell.Content.ActiveSelf);
        // The end time is in server seconds, here a minute ahead. Even a button that ends so soon
        // stays in the bell: after half a second the bell is active while neither button is shown.
        first.Show(DockLook.Now(Timestamp.GetServerTimeInSeconds() + 60));
        game.Seconds(0.5f);
        Assert.Equal((true, false, false), (bell.Content.ActiveSelf, first.IsShown(), second.IsShown()));
        Assert.Same(bell, game.Get<HudTweenTargets>().FindArea(token));
        game.Get<FlyingRewards>().OnlyShow([token], new(500, 300, 0));
        // The token flies to the bell because FindArea now answers with it. A bell that briefly
        // stops being completely shown is the sign that it has reacted; the wait gives up after 5
        // seconds.
        game.RunUntil(() => !bell.IsCompletelyShown(), 5); // it greets what arrives

        game.Press(Key.B);
        game.Seconds(0.5f);
        // Equal X and a smaller Y mean one column with second after first, which agrees with their
        // order numbers 10 and 11 in the installer.
        Assert.True(first.IsShown() && second.IsShown() && PlaceOf(second).X == PlaceOf(first).X && PlaceOf(second).Y < PlaceOf(first).Y);
        Assert.Same(second, game.Get<HudTweenTargets>().FindArea(token));
        var top = PlaceOf(first);
        // Show(null) takes a button away. With the list still open, second has to move into
        // exactly the place that first has left.
        first.Show(null);
        game.Seconds(0.5f);
        Assert.Equal(top, PlaceOf(second));

        // A tap in the middle of the screen, away from the list, folds the dock and hides its
        // buttons again.
        game.Loop.Finger.Tap(new(Screen.Size.X / 2, Screen.Size.Y / 2));
        game.Seconds(0.5f);
        Assert.Equal((false, false), (dock.IsUnfolded, second.IsShown()));
        game.TapInDock<FakeDockButton<long>>();
        game.Seconds(0.5f);
        // Opened counts how often the button was used. One tap must count once and also fold the
        // dock, so the list doesn't stay open beside what it led to.
        Assert.Equal((1, false), (second.Opened, dock.IsUnfolded));
        game.Press(Key.Tab);
        game.Press(Key.Escape);
        Assert.False(dock.IsUnfolded);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Checks that neither a near end nor waiting gifts bring a button out by themselves, and that
    /// an end time is told in words that don't count down.
    /// </summary>
    [Fact]
    public void Nothing_leaves_the_bell_or_ticks_in_it_however_soon_it_ends()
    {
        using var game = Start();
        var (ending, gifts, more) = (game.Get<FakeDockButton<int>>(), game.Get<FakeDockButton<long>>(), game.Get<FakeDockButton<short>>());
        ending.Show(DockLook.Now(Timestamp.GetServerTimeInSeconds() + 600));
        gifts.Show(DockLook.Now(gifts: 2));
        more.Show(DockLook.Now(gifts: 3));
        game.Seconds(30);
        Assert.Equal((false, false, false), (ending.IsShown(), gifts.IsShown(), more.IsShown()));
        // The badge adds up the gifts of the buttons, 2 + 3 = 5. The button with only an end time
        // adds nothing.
        Assert.Equal("5", game.Get<DockBell>().Badge.Text);

        game.OpenDock();
        game.Seconds(1);
        // Some 570 of the 600 seconds are left here and about 540 at the second reading. The text
        // must be the same both times and hold no digit, since a number would change under the
        // player's eyes.
        var before = ending.Parts.Time.Get<Label>()!.Text;
        game.Seconds(30);
        Assert.Equal(before, ending.Parts.Time.Get<Label>()!.Text);
        Assert.DoesNotContain(before, char.IsDigit);
    }

    /// <summary>Nor does a window come that nobody has asked for.</summary>
    [Fact]
    public void The_evening_after_the_story_belongs_to_the_player()
    {
        const int LastQuest = 2047;
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level, options.Parts) = ("Base", 5, new GameParts(typeof(DockTests).Assembly));
            // The peace lasts 240 seconds. That must stay well above the 60 seconds waited below,
            // or the check for silence would come after its end.
            options.Settings[PeaceAfterStory.SecondsKey] = "240";
        });
        game.TapTitleAway();
        game.Get<FakeDockButton<long>>().Show(DockLook.Now(gifts: 2));
        game.Seconds(1);
        var (bell, popups) = (game.Get<DockBell>(), game.Get<PopupManager>());
        Assert.Equal("2", Badge());

        game.Get<SignalBus>().Fire(new StoryQuestFinishedSignal(new(game.Get<IStoryQuestManager>().GetStoryQuestInfo(LastQuest)!)));
        // Marked as unasked, so it has to wait in the queue for as long as the peace holds. A
        // window the player asks for isn't what is tested here.
        popups.Queue(new PopupData("TipsPopup") { ComesUnasked = true });
        new Beachcomber(game).ListenToStory();
        game.Loop.Finger.Tap(new(3, 3)); // they have looked long enough
        game.Seconds(60);
        // The bell itself stays in sight; only its count is gone and no window has come.
        Assert.Equal((null, true, false), (Badge(), bell.Content.ActiveSelf, popups.IsAnyPopupOpen()));
        // At most 180 of the 240 seconds are left, so this limit leaves room to spare. Once the
        // window may open, the badge has to be back with its old count.
        game.RunUntil(() => popups.IsAnyPopupOpen(), maxSeconds: 240);
        Assert.Equal("2", Badge());

        // Whether the badge is seen depends on its parent object, and its text may remain set
        // while that is inactive. Null therefore stands for a hidden badge, whatever it says.
        string? Badge() => bell.Badge.Transform.Parent!.Object.ActiveSelf ? bell.Badge.Text : null;
    }

    /// <summary>
    /// Checks that buttons keep their places from one opening to the next, though others come or go
    /// while the dock is folded.
    /// </summary>
    [Fact]
    public void Whoever_knows_the_open_bell_finds_each_thing_where_it_was()
    {
        using var game = Start();
        // Inactive objects are included because the fake buttons haven't been given a look yet.
        // The filter leaves out the game's own dock buttons, which could come and go by rules of
        // their own.
        var buttons = Scenes.All<DockButton>(inactive: true).Where(button => button is IFakeDockButton).ToList();
        foreach (var button in buttons.Skip(1)) ((IFakeDockButton)button).Show(DockLook.Now());
        var before = Places();
        ((IFakeDockButton)buttons[0]).Show(DockLook.Now()); // it would stand above all others
        // Places never lists the first button, so its arrival could only be noticed by a shift of
        // the others.
        Assert.Equal(before, Places());
        ((IFakeDockButton)buttons[1]).Show(null);
        // The removed button headed the list, and Places leaves out what is no longer on. Skipping
        // one entry of the old list lines up the rest, which must not have moved.
        Assert.Equal(before.Skip(1), Places());

        // Opens the dock, waits for the layout to settle, measures, and folds it again. Folding
        // matters: each call then measures a fresh opening, and changes between calls happen while
        // the dock is closed.
        List<Vector2> Places()
        {
            game.OpenDock();
            game.Seconds(1);
            var places = buttons.Skip(1).Where(button => button.IsOn).Select(PlaceOf).ToList();
            game.Press(Key.Escape);
            return places;
        }
    }

    [Fact]
    public void The_bell_speaks_a_new_language_at_once()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(3);
        var texts = game.Get<LocalizationManager>();
        texts.ChangeLanguage("de");
        game.Seconds(1);
        var buttons = Scenes.All<DockButton>(inactive: true).Where(button => button.IsOn).ToList();
        // Assert.All passes on an empty list, so without this check a game with no button on would
        // prove nothing.
        Assert.NotEmpty(buttons);
        // The label is compared with the name looked up in the new language, so a text kept from
        // before the change fails.
        Assert.All(buttons, button => Assert.Equal(button.FindName(texts), button.Parts.Name.Text));
    }

    /// <summary>
    /// Runs once in each language, with the mouse only resting on buttons and never clicking.
    /// </summary>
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
        // The mouse has moved to a spot away from both buttons, and within a second the remark
        // must be gone.
        Assert.False(Remark(game).IsShowing);

        // Rests the mouse on the middle of an area and returns what the remark says. On the way it
        // checks that the remark doesn't cover the area and lies wholly on the screen.
        string NameOf(HudAreaBaseComponent area)
        {
            var place = UIUtils.GetWorldRect(area.Rect());
            game.Loop.Window.Report(new PlatformEvent.MouseMoved(place.Center));
            game.Seconds(1);
            Assert.True(Remark(game).IsShowing);
            var remark = UIUtils.GetWorldRect(Remark(game).Rect());
            Assert.True(!remark.Overlaps(place) && remark.X >= 0 && remark.XMax <= Screen.Size.X && remark.Y >= 0
                && remark.YMax <= Screen.Size.Y);
            return Remark(game).Text.Text.Trim();
        }
    }

    /// <summary>
    /// Checks that a locked button answers a tap with its reason, that the reason outlasts a small
    /// move of the mouse, and that the same tap opens the button once it is unlocked.
    /// </summary>
    [Fact]
    public void A_locked_button_says_why_and_opens_nothing()
    {
        using var game = Start();
        var button = game.Get<FakeDockButton<int>>();
        button.Show(DockLook.Waiting("Level 13", "On your way"));
        game.OpenDock();
        // The card around the button has to answer just as the button does. Opened stays 0 for
        // both.
        foreach (var part in (Component[])[button.Parts.Card, button.Parts.Button])
        {
            Tap(part);
            Assert.Equal((0, true, "On your way"), (button.Opened, Remark(game).IsShowing, Remark(game).Text.Text.Trim()));
            // Hidden by hand so that the next tap must bring the remark back itself and can't pass
            // on the one left over.
            Remark(game).Hide();
        }

        Tap(button.Parts.Button);

        // The mouse that has clicked slips a little and rests, while the player reads.
        var clicked = button.Parts.Button.Transform.Position;
        // One unit to the side is still on the button. Resting there for 3 seconds would normally
        // bring up the button's name, and that must not replace the reason.
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(new(clicked.X + 1, clicked.Y)));
        game.Seconds(3);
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

    /// <summary>
    /// Looks at two areas that aren't dock buttons, first without and then with the setting that
    /// shows locked buttons.
    /// </summary>
    [Fact]
    public void What_comes_later_is_out_of_sight_unless_the_settings_show_it_with_a_lock()
    {
        using var game = TestGame.Start(options => options.IsStaff = options.WantsCompany = true);
        game.JumpTo(2001);
        game.TapTitleAway();
        var (dynamite, clan) = (game.Get<PowerUpArea>(), game.Get<ClanArea>());
        game.Seconds(3);
        Assert.Equal((false, false), (dynamite.IsShown(), clan.IsShown()));

        game.Get<ConfigurationManager>().SetOverrideConfiguration("Hud.ShowsLockedButtons", "true");
        // Both areas are told to look again after the override, since their visibility was settled
        // before it.
        dynamite.Refresh();
        clan.RefreshView();
        // The tap below needs the button in its final place, so this waits for the end of its
        // entrance and not just for its start.
        game.RunUntil(dynamite.IsCompletelyShown);
        Assert.True(clan.IsShown());
        game.Loop.Finger.Tap(UIUtils.GetWorldRect(dynamite.Button.RectTransform).Center);
        game.Seconds(0.5f);
        Assert.Equal((true, "That comes later in the story."), (Remark(game).IsShowing, Remark(game).Text.Text.Trim()));
    }

    /// <summary>
    /// Runs into the first active lesson and taps three counters, which must each answer with the
    /// same remark.
    /// </summary>
    [Fact]
    public void A_button_that_a_lesson_keeps_shut_says_what_comes_first()
    {
        using var game = TestGame.Start();
        new Beachcomber(game).ListenToStory();
        game.RunUntil(game.Get<ITutorialManager>().IsAnyTutorialActive);
        game.Seconds(2);
        foreach (var area in (HudAreaBaseComponent[])[game.Get<CoinArea>(), game.Get<EnergyArea>(), game.Get<ExperienceArea>()])
        {
            game.Loop.Finger.Tap(UIUtils.GetWorldRect(area.Rect()).Center);
            game.Seconds(0.5f);
            Assert.Equal((true, "Let's do this one first."), (Remark(game).IsShowing, Remark(game).Text.Text.Trim()));
            game.Seconds(3);
        }

        var level = game.Get<ExperienceArea>();
        game.Loop.Finger.Tap(UIUtils.GetWorldRect(level.Rect()).Center);
        game.Seconds(0.5f);
        // Clears the locks and applies that at once, as if the lesson had ended right after the
        // click. A click that had been kept would now open the info area.
        level.InteractableLockBin.Reset();
        level.CheckLocks();
        game.Seconds(0.5f);
        Assert.False(level.InfoArea.ActiveSelf); // a lesson means it: that click isn't kept for later
        // Hiding the HUD must take the remark along, or it would hang beside a button that is
        // gone.
        game.Get<IHudController>().AddHideLockToAll("a scene");
        game.Seconds(0.5f);
        Assert.False(Remark(game).IsShowing);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Each row is a window size and the HUD scale expected for it, within 0.1: 1280 by 720 may
    /// give 1.1 to 1.3.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 1.2f)]
    [InlineData(1024, 768, 0.9f)]
    [InlineData(1920, 1080, 1)]
    public void The_open_bell_covers_no_other_button_and_a_lower_window_draws_all_larger(int width, int height, float scale)
    {
        using var game =
            TestGame.Start(options => (options.Island, options.Parts) = ("TreasureIsland", new GameParts(typeof(DockTests).Assembly)));
        game.Loop.Window.Resize(new(width, height));
        game.TapTitleAway();
        var buttons = Scenes.All<DockButton>(inactive: true);
        foreach (var button in buttons.OfType<IFakeDockButton>()) button.Show(DockLook.Now());
        game.OpenDock();
        var open = buttons.Where(button => button.IsOn).Select(button => UIUtils.GetWorldRect(button.Parts.Card.Rect())).ToList();
        // Dock buttons are measured among themselves below, and the quest list is left out of this
        // comparison.
        var others = game.Get<HudController>().ShownAreas.Where(area => area is not (DockButton or BaseQuestsArea)).ToList();
        // Seven fake buttons were shown, so fewer than seven open cards would mean that the checks
        // below run on an incomplete list.
        Assert.True(open.Count > 6);
        Assert.All(open, card => Assert.DoesNotContain(others, other => UIUtils.GetWorldRect(other.Rect()).Overlaps(card)));
        // Every card overlaps itself, so exactly one hit means that it touches no other card.
        Assert.All(open, card => Assert.Single(open, other => other.Overlaps(card)));
        Assert.Equal(scale, game.Get<HudController>().Rect().LocalScale.X, 0.1f);
    }

    /// <summary>While an island is named, everything at the edge of the screen makes way.</summary>
    [Fact]
    public void No_key_opens_a_bell_that_nobody_sees()
    {
        using var game = Start();
        var (dock, hud) = (game.Get<ScreenDock>(), game.Get<HudController>());
        game.Get<FakeDockButton<int>>().Show(DockLook.Now());
        game.Seconds(0.5f);
        hud.Fade(1);
        // The same key is pressed twice. After Fade(1) it must do nothing; after Fade(0) it
        // unfolds the dock, which proves that the key works and only the hidden HUD held it back.
        game.Press(Key.Tab);
        Assert.False(dock.IsUnfolded);
        hud.Fade(0);
        game.Press(Key.Tab);
        Assert.True(dock.IsUnfolded);
    }

    [Fact]
    public void Whatever_lies_in_the_bell_opens_a_window_of_its_own_that_closes_again()
    {
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level, options.WantsGemOffers, options.WantsCompany) = ("Base", 30, true, true);
            // A day has 86400 seconds, so this adds three whole days to the time until the given
            // point.
            options.Later = IslandTime.SecondsTo(1) + (3 * 86400);
            (options.Settings["TournamentEnabled"], options.Settings[UnaskedWindows.SecondsAloneKey]) = ("true", "36000");
        });
        game.TapTitleAway();
        game.Seconds(5);
        var (windows, buttons) = (game.Get<PopupManager>(), Scenes.All<DockButton>().Where(button => button.IsOn).ToList());
        var opened = new HashSet<string>();
        foreach (var button in buttons)
        {
            game.OpenDock();
            game.Loop.Finger.Tap(UIUtils.GetWorldRect(button.Parts.Button.RectTransform).Center);
            game.Seconds(1.5f);
            // Add returns false for a name already in the set, so two buttons that lead to the
            // same window fail here.
            Assert.True(opened.Add(windows.Uppermost?.Data.Name ?? ""), $"{button.GetType().Name} opens {windows.Uppermost?.Data.Name}");
            game.Press(Key.Escape);
            game.Seconds(1);
            Assert.False(windows.IsAnyPopupOpen(), $"{opened.Last()} stays open");
        }

        // Both ends count. The lower one guards against a loop that ran over too few buttons to
        // mean anything.
        Assert.InRange(opened.Count, 7, 20);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The usual setting for tests with fake buttons: the title is already tapped away, so the HUD
    /// can be used at once. The caller owns the game and has to dispose of it.
    /// </summary>
    private static TestGame Start()
    {
        var game = TestGame.Start(options =>
            (options.Island, options.Level, options.Parts) = ("Base", 5, new GameParts(typeof(DockTests).Assembly)));
        game.TapTitleAway();
        return game;
    }

    /// <summary>
    /// Measured from the button's anchor and not in screen units, so it serves to compare buttons
    /// with each other but not as a place to tap.
    /// </summary>
    private static Vector2 PlaceOf(DockButton button) => button.Rect().AnchoredPosition;
}

/// <summary>
/// Puts seven fake buttons into the HUD. The type arguments have no other use than to make seven
/// distinct types, so that a test can fetch one button by its type.
/// </summary>
public sealed class DockTestsInstaller : FeatureInstaller
{
    public override void AddToHud(SceneBuilder b, HudController hud)
    {
        b.DockButton<FakeDockButton<int>>(hud, HudAreaType.Event, "gift", 10);
        // The only button with a score type, which makes it the place where tokens of that score
        // fly once the dock is open.
        b.DockButton<FakeDockButton<long>>(hud, HudAreaType.GoldPass, "gift", 11, ScoreType.GoldPassEventScore);
        b.DockButton<FakeDockButton<short>>(hud, HudAreaType.Event, "gift", 12);
        b.DockButton<FakeDockButton<char>>(hud, HudAreaType.Event, "gift", 13);
        b.DockButton<FakeDockButton<byte>>(hud, HudAreaType.Offer, "gift", 14);
        b.DockButton<FakeDockButton<sbyte>>(hud, HudAreaType.Offer, "gift", 15);
        b.DockButton<FakeDockButton<uint>>(hud, HudAreaType.Offer, "gift", 16);
    }

    public override void InstallBindings() { }
}
