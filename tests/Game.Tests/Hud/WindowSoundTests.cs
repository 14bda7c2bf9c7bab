/*
 * Checks which sounds are heard as windows open, turn and close in a running game. An Ears object
 * listens on the game's loop while simulated seconds pass. TakeHeard hands over what was heard and
 * forgets it, so an assertion covers only the stretch since the previous call. Two of the tests
 * create their Ears after the set-up, which keeps the sounds of the set-up out of the result.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.Taverns.Popup;
using BrindleCove.Game.Company.Clans.Popup.Search;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Tests.Buildings;
using BrindleCove.Game.Tests.Company;
using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests.Hud;

/// <summary>Whatever opens, turns or closes is heard once.</summary>
public sealed class WindowSoundTests
{
    [Fact]
    public void A_tab_is_heard_when_the_player_turns_to_it_and_two_windows_close_with_one_sound()
    {
        using var game = ClanGame.Start();
        var (ears, popups) = (new Ears(game.Loop), game.Get<PopupManager>());
        foreach (var window in (PopupData[])[new InventoryPopupData(default), new ClanEnterPopupData(joinTabEnabled: false)])
        {
            popups.Show(window);
            game.Seconds(1);
            // The tab a window opens with is on without the player's doing and has to stay silent.
            Assert.DoesNotContain(TabBuilders.TabSound, ears.TakeHeard());
            var tabs = new List<Toggle>();
            // The window of the first round is still open in the second, so the last Tabs found
            // are taken for the newest window.
            Scenes.All<Tabs>().Last().Object.GetAll(tabs, below: true);
            var other = tabs.First(tab => !tab.IsOn);
            for (var clicks = 0; clicks < 2; clicks++) game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(other.RectTransform)); // the second one changes nothing
            game.Seconds(1);
            // Single with a value counts the entries equal to it and lets other sounds pass, so
            // two taps with two tab sounds would fail.
            Assert.Single(ears.TakeHeard(), TabBuilders.TabSound);
        }

        // No time passes between the two closings, so they have to share one sound.
        foreach (var window in Scenes.All<BasePopup>().ToList()) popups.Hide(window);
        game.Seconds(1);
        Assert.Single(ears.TakeHeard(), "popupClose");
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_news_of_a_level_come_and_go_with_the_sound_of_its_star()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<SignalBus>().Fire<LevelCheatStartedSignal>();
        game.Get<LevelManager>().SetLevel(game.Get<IBuildingInfoManager>().GetLevelUnlockableBuildingInfo("Poultry")!.UnlockLevel);
        game.Seconds(1);
        var ears = new Ears(game.Loop);
        game.Tap(nameof(ExperienceArea));
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(LevelNewsPopup)));
        // The whole list is compared here, so a second sound of any kind would fail.
        Assert.Equal(["experienceOpen"], ears.TakeHeard());
        game.Tap(nameof(ExperienceArea));
        game.Seconds(1);
        Assert.False(game.IsShown(nameof(LevelNewsPopup)));
        Assert.Equal(["experienceClose"], ears.TakeHeard());
    }

    [Fact]
    public void A_kitchen_opens_with_its_own_door()
    {
        using var trade = new TradeGame();
        var (building, taverns) = (trade.Building(TradeGame.Tavern), trade.Get<ITavernManager>());
        taverns.CheckInitial(building.MapIndex, building.Id!, building.ItemSubType);
        var ears = new Ears(trade.Whole.Loop);
        trade.Get<PopupManager>().Show(new TavernPopupData(building));
        trade.Whole.Seconds(1);
        Assert.Single(ears.TakeHeard().Where(sound => sound is "tavernOpen" or "popupOpen"), "tavernOpen");
    }
}
