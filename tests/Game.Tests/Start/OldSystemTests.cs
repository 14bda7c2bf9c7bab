/*
 * Checks two notices, the warning about an unsupported device and the mention of a newer version.
 * The warning is forced before the island is entered, must then show, and closes by its button.
 * The mention depends on the player's level and on the level kept in the preferences, and it must
 * survive restarts until its cross is pressed.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Start.OldSystems;

namespace BrindleCove.Game.Tests.Start;

public class OldSystemTests
{
    [Fact]
    public void The_warning_comes_with_the_island_and_goes_by_its_cross()
    {
        using var game = TestGame.Start(options => (options.Island, options.Enters) = ("Base", false));
        // Has to come between Start, which was told not to enter, and Enter, after which the
        // warning is expected.
        UnsupportedDeviceManager.SetForceUnsupported(true);
        game.Enter();
        game.RunUntil(() => game.IsShown(nameof(UnsupportedDeviceWarningPopup)));
        game.Seconds(1);
        game.TapIn(nameof(UnsupportedDeviceWarningPopup), "CloseButton");
        game.RunUntil(() => !game.IsShown(nameof(UnsupportedDeviceWarningPopup)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_newer_version_is_mentioned_until_the_player_has_read_of_it()
    {
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level) = ("Base", 65);
            options.Settings["versionLimitGgl"] = "99";
        });
        // Level 65 is 25 above the stored 40, which is enough for a reminder.
        game.Get<PlayerPreferences>().Set("VersionReminder.LastLevel", 40);
        // The second start shows that merely waiting in the queue does not count as having read
        // it.
        for (var start = 0; start < 2; start++)
        {
            game.CloseFor(60);
            Assert.True(game.Get<PopupManager>().IsInQueue<VersionReminderPopup>());
        }

        // Here the popup is seen but not closed, so the next Open must be able to show it again.
        Open();
        game.CloseFor(60); // the window goes with the game
        Open();
        game.Seconds(1);
        game.TapIn(nameof(VersionReminderPopup), "CloseButton");
        game.Seconds(1);
        game.CloseFor(60);
        Assert.False(game.Get<PopupManager>().IsInQueue<VersionReminderPopup>());
        Assert.Empty(game.Errors);

        void Open()
        {
            game.Get<PopupManager>().CallIn(nameof(VersionReminderPopup));
            game.RunUntil(() => game.IsShown(nameof(VersionReminderPopup)));
        }
    }

    /// <summary>
    /// In the first case 5 levels have passed since the last mention, too few. In the second 29
    /// have, more than the 25 that suffice above, so level 30 itself must hold it back.
    /// </summary>
    [Theory]
    [InlineData(65, 60)] // they know it
    [InlineData(30, 1)] // they have hardly begun
    public void Nobody_hears_of_a_newer_version_too_often_or_too_early(int level, int lastTime)
    {
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level) = ("Base", level);
            options.Settings["versionLimitGgl"] = "99";
        });
        game.Get<PlayerPreferences>().Set("VersionReminder.LastLevel", lastTime);
        game.CloseFor(60);
        Assert.False(game.Get<PopupManager>().IsInQueue<VersionReminderPopup>());
    }
}
