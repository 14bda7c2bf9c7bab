/*
 * Checks that the map stops being drawn while windows cover it and is drawn again after the last
 * one closes. The first test writes windows as a small script of locks on the camera freezer and
 * compares the signals it hears with the expected ones; the second opens and closes a real popup.
 * Both take a camera mask other than Everything as the sign of a frozen map.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Tests.Map.Touch;

public sealed class FrozenMapTests
{
    /// <summary>"+" opens a window and "-" closes it within a second, "!" is a journey. A number waits for so many tenths of one.</summary>
    [Theory]
    [InlineData("+a 12 +b 12 -b 12", true, "freezes frozen")] // the one below is still open
    [InlineData("+a 12 +b 12 -a 12 -b 12", false, "freezes frozen thaws thawed")]
    [InlineData("+a 5 -a 12", false, "freezes thaws thawed")] // closed while it opened
    [InlineData("+a 12 -a 5 +b 12", true, "freezes frozen thaws freezes thawed frozen")]
    [InlineData("+a 12 -a 5 +b 5 -b 12", false, "freezes frozen thaws freezes thawed thaws thawed")]
    [InlineData("+a 12 !b 12 -a -b 12", false, "freezes frozen freezes frozen thaws thawed")]
    [InlineData("-a 12 +a -a 12", false, "freezes thaws thawed")]
    public void The_map_is_drawn_again_once_the_last_window_has_gone(string windows, bool isFrozen, string told)
    {
        using var game = new TouchGame(TouchGame.Island());
        var (freezer, heard) = (game.Get<ICameraFreezer>(), new List<string>());
        // All four are subscribed before the script starts, so the list holds every signal in the
        // order it came.
        game.Signals.Subscribe<CameraFreezeStarted>(() => heard.Add("freezes"));
        game.Signals.Subscribe<CameraFreezeCompleted>(() => heard.Add("frozen"));
        game.Signals.Subscribe<CameraUnfreezeStarted>(() => heard.Add("thaws"));
        game.Signals.Subscribe<CameraUnfreezeCompleted>(() => heard.Add("thawed"));

        foreach (var step in windows.Split(' '))
        {
            // A lock is named by the step that will remove it: "+a" adds "-a", and "-a" removes it
            // by its own text. Nothing is awaited, so the one-second changes run only while a
            // number passes time. After 12, or 1.2 seconds, a change is complete; after 5 it is
            // cut off halfway.
            if (step[0] == '-') freezer.RemoveLock(step, 1).Forget();
            else if (char.IsDigit(step[0])) game.Loop.Seconds(int.Parse(step, CultureInfo.InvariantCulture) / 10f);
            else freezer.AddLock("-" + step[1..], 1, forceDuration: step[0] == '!').Forget();
        }

        Assert.Equal(told, string.Join(' ', heard));
        Assert.Equal(isFrozen, game.Camera.GetCamera().Mask != LayerMask.Everything);
        Assert.Equal(isFrozen, game.Get<GameBackgroundUI>().Object.ActiveSelf);
        Assert.Empty(game.Loop.Errors);
    }

    [Fact]
    public void The_map_stands_still_behind_a_window_and_no_longer()
    {
        using var game = new TouchGame(TouchGame.Island());
        // The order matters: the second round closes the window that the first one opened.
        foreach (var isOpen in new[] { true, false })
        {
            if (isOpen) game.Get<PopupManager>().Show(new PopupData("MergeInfoPopup"));
            else game.Get<PopupManager>().HideActivePopups();
            game.Loop.Seconds(2);
            Assert.Equal(isOpen, game.Camera.GetCamera().Mask != LayerMask.Everything);
        }
    }
}
