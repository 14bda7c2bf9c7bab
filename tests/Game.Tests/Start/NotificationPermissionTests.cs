/*
 * Fires the signal of a completed restoration stage and checks when the player is asked about
 * reminders. The popup is queued if the restoration is finished, reminders are off and the window
 * can remind; one condition at a time is broken before all three hold. The test then waits for the
 * popup and confirms it, which leads to the settings.
 */
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Start.MainScene;

namespace BrindleCove.Game.Tests.Start;

public sealed class NotificationPermissionTests
{
    [Fact]
    public void Who_mends_the_cabin_is_asked_whether_it_may_call()
    {
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Settings[UnaskedWindows.SecondsOfRestKey] = "20";
        });
        game.TapTitleAway();
        game.Loop.Finger.Tap(new(5, 5));
        var cabin = game.Get<IFurnaceManager>().GetFishingFurnaceMapItemDefinition()!;
        bool IsAskedAfter(bool isFinished)
        {
            game.Get<SignalBus>().Fire(new RestorationStageCompletedSignal(cabin, 1, isFinished));
            game.Seconds(1);
            return game.Get<PopupManager>().IsInQueue("ConfirmationPopup");
        }

        game.Get<NotificationManager>().NotificationEnabled = true;
        Assert.False(IsAskedAfter(isFinished: true));

        // The refusals come before the one success, since a popup left in the queue would make
        // later checks true.
        game.Get<NotificationManager>().NotificationEnabled = false;
        Assert.False(IsAskedAfter(isFinished: false));
        game.Loop.Window.CanRemind = false;
        Assert.False(IsAskedAfter(isFinished: true)); // the desktop would let no call through
        game.Loop.Window.CanRemind = true;
        Assert.True(IsAskedAfter(isFinished: true));
        Assert.False(game.IsShown("ConfirmationPopup")); // they look at their cabin
        // The rest was set to 20 seconds above, so 30 leave room for it to pass.
        game.RunUntil(() => game.IsShown("ConfirmationPopup"), maxSeconds: 30);
        game.Seconds(1);
        game.Press(Key.Enter);
        game.Seconds(1);
        Assert.True(game.IsShown("SettingsPopup"));
        // Confirming opens the settings but leaves the switch itself to the player.
        Assert.False(game.Get<NotificationManager>().NotificationEnabled);
        Assert.Empty(game.Errors);
    }
}
