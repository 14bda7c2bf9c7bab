/*
 * Checks the counters and buttons at the edge of the screen against a running game: who may hide
 * or freeze them, how they are lent to windows, and how they share the screen with tooltips and
 * title cards. Features act through locks under a name of their own, and an area's state follows
 * from all locks together, so tests add and remove them in varying order. Most changes show only
 * after some frames or seconds, hence the waits before reading. Each test starts and disposes of
 * its own game.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Buildings.Teasers;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Expeditions.Hud;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Tests.Hud;

public sealed class HudTests
{
    /// <summary>
    /// The counters a window typically keeps: exempt when the others are hidden, and lent to the
    /// layer in front of popups.
    /// </summary>
    private static readonly HudAreaType[] Money = [HudAreaType.Coin, HudAreaType.Gem];

    /// <summary>
    /// Letters stand for independent features. The test walks through their locks step by step, and
    /// each step builds on the locks left by the one before.
    /// </summary>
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
        // Adding and removing the lock leaves nothing to do by the time visibility is worked out.
        // Had hiding begun at once, the counter would no longer be completely shown.
        game.Frames(2);
        Assert.True(coins.IsCompletelyShown());

        hud.AddHideLockToOthers("a", Money);
        // Energy isn't in Money, so lock "a" would hide it. The show lock makes it an exception,
        // while the settings button, which has none, goes.
        energy.ShowLockBin.Add("b");
        game.Frames(2);
        Assert.Equal((true, true, false), (coins.IsShown(), energy.IsShown(), game.Get<SettingsArea>().IsShown()));

        // With the exception gone, the hide lock of "a" is still there and takes effect.
        energy.ShowLockBin.Remove("b");
        game.Frames(2);
        Assert.False(energy.IsShown());

        // A hidden one stays hidden as long as anybody wants that, whoever wants to keep it.
        hud.AddHideLock("c", HudAreaType.Energy);
        energy.ShowLockBin.Add("b");
        // Now "c" alone hides the counter and "b" alone wants to keep it. The hide lock wins, so
        // energy comes back only when "c" lets go.
        hud.RemoveHideLockFromAll("a");
        game.Frames(2);
        Assert.False(energy.IsShown());
        hud.RemoveHideLock("c", HudAreaType.Energy);
        game.Frames(2);
        Assert.True(energy.IsShown());

        // Who looks for room on the screen doesn't count what this player doesn't have.
        Assert.Contains(energy, game.Get<HudController>().ShownAreas);
        // Switched off directly, without a lock, as for a player who doesn't have this counter.
        // ShownAreas is read without a frame in between, so it must look at the present state.
        energy.Object.SetActive(false);
        Assert.DoesNotContain(energy, game.Get<HudController>().ShownAreas);
        energy.Object.SetActive(true);

        hud.AddInteractableLockToAll("d");
        // Read right after the call: unlike hiding, freezing a button doesn't wait for the next
        // frames.
        Assert.False(game.Get<SettingsArea>().Button.CanInteract);
        hud.RemoveInteractableLockFromAll("d");
        Assert.True(game.Get<SettingsArea>().Button.CanInteract);
    }

    /// <summary>What the player wins at the merge table flies to them.</summary>
    [Fact]
    public void Counters_stay_while_something_else_is_played_over_the_island_but_lead_nowhere()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (hud, coins, settings) = (game.Get<HudController>(), game.Get<CoinArea>(), game.Get<SettingsArea>());
        game.TapTitleAway();
        game.Seconds(1);
        hud.LockInterrupt();
        game.Frames(2);
        // An interrupt treats areas differently. Coins stay in sight but can't be clicked, while
        // the settings button disappears; unlocking brings back both.
        Assert.Equal((true, false, false), (coins.IsShown(), coins.Button.CanInteract, settings.IsShown()));
        hud.UnlockInterrupt();
        game.Frames(2);
        Assert.Equal((true, true, true), (coins.IsShown(), coins.Button.CanInteract, settings.IsShown()));
    }

    /// <summary>
    /// Tries the test locks on one counter and on the whole HUD. They follow the same rule as other
    /// locks, so a show lock keeps a counter through a hide lock on all.
    /// </summary>
    [Fact]
    public void Makers_can_try_how_a_counter_comes_and_goes()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (hud, coins) = (game.Get<HudController>(), game.Get<CoinArea>());
        game.TapTitleAway();
        game.Seconds(1);
        coins.AddTestHideLock();
        game.Frames(2);
        Assert.False(coins.IsShown());
        coins.Test(); // takes its lock back
        game.Seconds(1);
        Assert.True(coins.IsCompletelyShown());

        hud.AddTestHideLock();
        // The hide lock covers the whole HUD, yet coins stay because of their own show lock.
        // Removing that hides them, and removing the hide lock shows them again.
        coins.AddTestShowLock();
        game.Frames(2);
        Assert.True(coins.IsShown());
        coins.RemoveTestShowLock();
        game.Frames(2);
        Assert.False(coins.IsShown());
        hud.RemoveTestHideLock();
        game.Frames(2);
        Assert.True(coins.IsShown());
    }

    /// <summary>The layers of the screen and the services of the island go before it.</summary>
    [Theory]
    [InlineData(nameof(RestorationPopup))] // puts back the counters as it closes
    [InlineData(nameof(TeaserPopup))] // leads on as it closes
    public void The_game_ends_quietly_in_front_of_a_window(string window)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // The teaser needs only its name, but the restoration window needs a building to speak of,
        // so one is revealed on the map first.
        game.Get<PopupManager>().Show(window == nameof(TeaserPopup)
            ? new PopupData(window)
            : new RestorationPopupData(game.Reveal("TavernBuilding_BaseTavern_1_1")));
        game.Seconds(1);
        Assert.True(game.IsShown(window));
        // Asks to quit the way the platform's window does, with the popup still open, so that
        // everything the popup does on closing runs during shutdown. An error there would end up
        // in Errors.
        game.Loop.Window.Report(new PlatformEvent.QuitRequested());
        game.RunUntil(() => game.Loop.Loop.IsQuitting, 30);
        Assert.Empty(game.Errors);
    }

    /// <summary>Pictures of distant goals hang at the edge of the screen, where the buttons are.</summary>
    [Theory]
    [InlineData(0.95f, 0.1f)]
    [InlineData(0.87f, 0.05f)]
    [InlineData(0.96f, 0.92f)]
    public void What_would_hang_over_buttons_finds_a_free_place_nearby(float x, float y)
    {
        // x and y are shares of the screen at which the middle of the picture would hang. At 1920
        // by 1080, 0.95 and 0.1 give the point (1824, 108).
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 12));
        game.Seconds(1);
        var room = game.Get<HudRoom>();
        // A square with sides of 15% of the screen's height. At a height of 1080 that is 162
        // units, and the gap below is 10.8.
        var size = Screen.Size.Y * new Vector2(0.15f);
        var (middle, gap) = (new Vector2(x, y) * Screen.Size, new Vector2(0.01f * Screen.Size.Y));
        var picture = Rect.Between(middle - (size / 2), middle + (size / 2));
        // The start has to be blocked, or a way off would prove nothing.
        Assert.False(room.IsFree(picture));
        var way = room.FindWayOff(picture);
        // At least 1, so the picture really moves, and at most half the screen's height, so it
        // stays near the thing it points to.
        Assert.InRange(way.Length(), 1, Screen.Size.Y / 2);
        // The moved picture is widened by the gap on all four sides before it is tested, so it may
        // not even come close to a button.
        Assert.True(room.IsFree(Rect.Between(picture.Position + way - gap, picture.Position + picture.Size + way + gap)));
    }

    /// <summary>Quests stand only at a part of the left edge, buttons only in the corners.</summary>
    [Fact]
    public void Words_on_the_map_keep_off_quests_and_buttons_and_else_stay_where_they_belong()
    {
        // The same long words are shown at three places: beside a quest, beside a button, and in
        // the open, where nothing should push them aside.
        const string Words = "A boot in full bloom. The other one is jealous.";
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2008);
        game.AnswerGreetings();
        game.Seconds(2);
        var (tooltip, camera) = (game.Get<TooltipComponent>(), game.Get<ICameraController>().GetCamera());
        var quest = UIUtils.GetWorldRect(game.Get<StoryQuestsArea>().Rows.All.First().Button.Rect());
        // A rectangle without width or height is a mere point, here the middle of the quest's
        // right edge. The tooltip must start there or at most 2% of the screen's height further
        // right.
        tooltip.ShowAt(() => new(quest.XMax, quest.Center.Y, 0, 0), Words);
        game.Frames(2);
        Assert.InRange(UIUtils.GetWorldRect(tooltip.Rect()).X, quest.XMax, quest.XMax + (0.02f * Screen.Size.Y));

        var button = UIUtils.GetWorldRect(game.Get<ExpeditionArea>().Button.Rect());
        tooltip.ShowAt(() => new(button.X, button.Center.Y, 0, 0), Words);
        game.Frames(2);
        // At this button the words have to stand on the left: their right edge may touch the
        // button but not pass it, and may keep off by up to 30% of the screen's height.
        Assert.InRange(UIUtils.GetWorldRect(tooltip.Rect()).XMax, button.X - (0.3f * Screen.Size.Y), button.X);

        var place = Screen.Size * new Vector2(0.2f, 0.45f);
        // OnGround turns the point on the screen into one on the map, and the words are placed
        // from there. They must come out centred on the same X, give or take 2 units.
        game.Get<MapWords>().Show(camera.OnGround(place), Words);
        game.Frames(2);
        Assert.Equal(place.X, UIUtils.GetWorldRect(tooltip.Rect()).Center.X, 2f);
    }

    /// <summary>
    /// Tells apart a remark made before a window opens, which has to go, and one made together with
    /// it, which has to stay.
    /// </summary>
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
        // The alpha is checked too because the flag alone doesn't tell whether the remark can
        // still be seen while it fades.
        Assert.Equal((true, false, 0f), (game.Get<PopupManager>().IsAnyPopupOpen(), remark.IsShowing, remark.CanvasGroup.Alpha));

        // What belongs to the window comes along with it.
        game.Press(Key.Escape);
        game.Seconds(1);
        remark.AnimateShow("powerup.hud.unavailable");
        // No time passes between remark and window here, whereas half a second lay between them
        // above. That is what lets this remark count as part of the window.
        game.Get<PopupManager>().Show<SettingsPopup>(new SettingsPopupData());
        game.Seconds(0.5f);
        Assert.True(remark.IsShowing);
    }

    /// <summary>
    /// Taps the same spot twice: once while the title card covers the settings button, and once
    /// after it has gone.
    /// </summary>
    [Fact]
    public void While_an_island_is_named_nobody_touches_what_they_cant_see()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (card, place) =
            (game.Get<MapDescriptorCinematic>(), UIUtils.GetWorldRect(game.Get<SettingsArea>().Button.RectTransform).Center);
        game.RunUntil(() => card.IsWaitingForTouch);
        game.Loop.Finger.BeforePress = null;
        // This tap ends the card. It must be used up by that and not reach the button underneath.
        game.Loop.Finger.Tap(place);
        game.RunUntil(() => !card.IsPlaying);
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());

        // The same place now opens the settings, which shows that the first tap was aimed at the
        // button and was held back by the card alone.
        game.Loop.Finger.Tap(place);
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<SettingsPopup>());
    }

    /// <summary>Who reaches for the key as a window goes by itself wanted to close that.</summary>
    [Theory]
    [InlineData(1.5f, false)]
    [InlineData(2.5f, true)]
    public void Escape_leads_out_only_a_while_after_a_window(float seconds, bool leadsOut)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(3);
        var popups = game.Get<PopupManager>();
        popups.Show<SettingsPopup>(new SettingsPopupData());
        game.Seconds(2);
        popups.HideActivePopups();
        // The seconds of the test count from the moment the window is really gone and not from the
        // request to hide it.
        game.RunUntil(() => !popups.IsAnyPopupOpen());
        game.Seconds(seconds);
        game.Press(Key.Escape);
        game.Seconds(0.3f);
        // Escape with no window open brings one up, but 1.5 seconds after the last window it must
        // still do nothing, and after 2.5 it must work. The limit lies between the two.
        Assert.Equal(leadsOut, popups.IsAnyPopupOpen());
    }

    /// <summary>
    /// Opens a window in the short time between entering the island and its title card. The card
    /// has to wait for the window and then still come.
    /// </summary>
    [Fact]
    public void An_island_is_named_after_the_window_that_came_before_its_name()
    {
        // The game stops before the island, so that the test can enter it through the play button
        // and catch the moment of arrival.
        using var game = TestGame.Start(options => (options.Island, options.Enters) = ("Base", false));
        game.RunUntil(() => game.IsShown("PlayButton"), 60);
        game.Tap("PlayButton");
        // An alpha below 1 in the main scene means that the HUD has made way for a name that isn't
        // shown yet. A window opened later would miss the case.
        game.RunUntil(() => game.IsInMainScene && game.Get<HudController>().CanvasGroup.Alpha < 1, 60);
        var (card, popups) = (game.Get<MapDescriptorCinematic>(), game.Get<PopupManager>());
        popups.Show<SettingsPopup>(new SettingsPopupData());
        game.Seconds(2);
        // Two seconds on, the card still shows nothing. It appears only after Escape has closed
        // the window.
        Assert.False(card.Content.Object.ActiveSelf);
        game.Press(Key.Escape);
        game.RunUntil(() => card.IsWaitingForTouch);
        Assert.False(popups.IsAnyPopupOpen());
    }

    /// <summary>
    /// A click on a visible but frozen button is kept for a while and carried out when the lock
    /// goes. It lapses if the lock lasts too long or the player taps elsewhere.
    /// </summary>
    [Fact]
    public void A_click_on_a_button_in_sight_counts_even_if_it_cant_open_yet()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (hud, popups, settings) = (game.Get<IHudController>(), game.Get<PopupManager>(), game.Get<SettingsArea>());
        game.TapTitleAway();
        game.Seconds(1);

        // Held for 2 seconds, the click still counts; held for 8, it no longer does. The time it
        // is kept lies between.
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
        // A tap elsewhere while the lock still holds. It replaces the kept click, so nothing opens
        // although hardly any time has passed.
        game.Loop.Finger.Tap(new(400, 400));
        hud.RemoveInteractableLockFromAll("a");
        game.Seconds(1);
        Assert.False(popups.IsOpen<SettingsPopup>());

        // Clicks the settings button under a lock, checks that nothing opens while it lasts, then
        // releases it and waits a second. The caller judges what has come of the click.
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

    /// <summary>After an island's last wish, for example.</summary>
    [Fact]
    public void A_window_that_has_to_wait_comes_once_however_often_it_was_asked_for()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 10));
        game.TapTitleAway();
        game.Seconds(1);
        var popups = game.Get<PopupManager>();
        AskTwice(game.Get<SettingsArea>().Button, nameof(SettingsPopup));
        AskTwice(game.Get<InventoryArea>().Button, nameof(InventoryPopup));

        // Clicks twice while the queue is locked, so both wishes have to wait. After the release
        // one window must open, and once it is hidden there must be no second one open or in the
        // queue.
        void AskTwice(Button button, string window)
        {
            popups.AddQueueLock("a");
            for (var click = 0; click < 2; click++)
            {
                game.Loop.Finger.Tap(UIUtils.GetWorldRect(button.RectTransform).Center);
                game.Seconds(1);
            }

            popups.RemoveQueueLock("a");
            game.Seconds(1);
            Assert.True(popups.IsOpen(window));
            popups.HideActivePopup();
            game.Seconds(1);
            Assert.False(popups.IsOpenOrInQueue(window));
        }
    }

    [Fact]
    public void Counters_close_the_gap_that_a_hidden_one_leaves()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (hud, coins, energy) = (game.Get<IHudController>(), game.Get<CoinArea>(), game.Get<EnergyArea>());
        game.Seconds(0.5f);
        // Energy stands first in the row and coins after it. Both places are noted before anything
        // is hidden.
        var (first, second) = (LeftOf(energy), LeftOf(coins));
        hud.AddHideLockToOthers("a", Money);
        game.Seconds(0.5f);
        // With energy hidden, coins must move up to where energy began. Half a unit is allowed
        // here, while the return below has to be exact.
        Assert.Equal(first, LeftOf(coins), 0.5f);
        hud.RemoveHideLockFromAll("a");
        game.Seconds(0.5f);
        Assert.Equal((first, second), (LeftOf(energy), LeftOf(coins)));

        // Counters may differ in width, so their middles wouldn't match even without a gap. The
        // left edge is the middle less half the width: a counter at 100 with a width of 60 begins
        // at 70.
        static float LeftOf(Component counter) => counter.Rect().AnchoredPosition.X - (counter.Rect().Rect.Width / 2);
    }

    /// <summary>
    /// Lends the HUD and two counters to the front layer and gives them back in reverse order.
    /// </summary>
    [Fact]
    public void Areas_lent_to_a_window_come_back_to_their_places()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (hud, coins) = (game.Get<HudController>(), game.Get<CoinArea>());
        var (place, layer) = (coins.Transform.Position, hud.Transform.Parent);
        hud.SetHudLayerInFrontOfPopups();
        // Asked for twice on purpose, as by two windows at once. Each call needs its own return
        // below, and only the second return has to bring back the first layer.
        hud.SetHudLayerInFrontOfPopups();
        hud.SetHudAreasParent(hud.InFrontOfPopupsLayer, Money);
        // Moves the counter while it is lent, as a window might. Giving it back must therefore
        // restore its place and not just its parent.
        coins.Transform.Position += new Vector3(50, -300, 0);

        hud.ResetHudAreasParent(Money);
        hud.SetHudLayerToPrevious();
        hud.SetHudLayerToPrevious();
        Assert.Equal(layer, hud.Transform.Parent);
        Assert.True(Vector3.Distance(place, coins.Transform.Position) < 0.1f, $"{place} became {coins.Transform.Position}");
    }

    /// <summary>
    /// Lends a counter in the middle of its greeting, when its scale isn't 1. If that scale were
    /// taken for its normal one, the counter would stay too large.
    /// </summary>
    [Fact]
    public void A_counter_lent_while_it_greets_a_gain_comes_back_as_large_as_ever()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(1);
        var (hud, coins) = (game.Get<HudController>(), game.Get<CoinArea>());
        coins.AnimateTweenReach();
        // Waits until the growth is well under way; lending it before that would miss the case.
        game.RunUntil(() => coins.Transform.LocalScale.X > 1.05f);
        hud.SetHudAreasParent(hud.InFrontOfPopupsLayer, Money);
        game.Seconds(1);
        hud.ResetHudAreasParent(Money);
        game.Seconds(1);
        Assert.Equal(Vector3.One, coins.Transform.LocalScale);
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
        // A single frame leaves no time for a fade. The other areas have to be invisible at once,
        // or they would be seen in front of the window.
        game.Frames(1);
        // Inactive areas are searched as well, so the list holds whatever has an alpha above 0,
        // and coins must be alone in it.
        Assert.Equal([HudAreaType.Coin], Scenes.All<HudAreaBaseComponent>(inactive: true).Where(area => area.CanvasGroup.Alpha > 0)
            .Select(area => area.HudAreaType));
    }

    /// <summary>Nobody needs to click for it.</summary>
    [Fact]
    public void The_mouse_over_the_level_shows_how_far_the_next_one_is()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var area = game.Get<ExperienceArea>();
        // First with the mouse on the level, then with it in the middle of the screen, so the
        // second pass checks that the numbers go away again.
        foreach (var isOver in (bool[])[true, false])
        {
            game.Loop.Window.Report(new PlatformEvent.MouseMoved(isOver ? game.PlaceOf("ExperienceArea") : Screen.Size / 2));
            game.Seconds(4);
            Assert.Equal(isOver ? 1 : 0, area.Numbers.Alpha);
        }
    }

    [Theory]
    [InlineData(10, "Energy clears the way")]
    [InlineData(5000, "You're rested")]
    public void The_mouse_over_the_energy_tells_what_it_is_for_or_that_there_is_enough(int energy, string said)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        // Sets the amount directly, so the wording depends on the row's number alone and not on
        // what a new game starts with.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, energy);
        game.Seconds(1);
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(game.PlaceOf("EnergyArea")));
        game.Seconds(2);
        // Single throws unless exactly one tooltip is showing, so a second remark left open would
        // fail the test too.
        var remark = Scenes.All<TooltipComponent>().Single(tooltip => tooltip.IsShowing).Text.Text;
        Assert.StartsWith(said, remark, StringComparison.Ordinal);
        Assert.DoesNotContain("[[", remark, StringComparison.Ordinal);
        // The remark has to name a number, and one with a digit other than 0.
        Assert.Matches("[1-9]", remark);
    }
}
