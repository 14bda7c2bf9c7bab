/*
 * Fires restoration signals into a running game and checks when the player is asked about
 * notifications. The question appears for a finished stage while notifications are off and the
 * window can remind. The steps share one game and its switches, so their order matters.
 */
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Restoration;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

public sealed class NotificationPermissionTests
{
    [Fact]
    public void Who_mends_the_cabin_is_asked_whether_it_may_call()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var cabin = game.Get<IFurnaceManager>().GetFishingFurnaceMapItemDefinition()!;
        void Mend(bool isFinished)
        {
            game.Get<SignalBus>().Fire(new RestorationStageCompletedSignal(cabin, 1, isFinished));
            // A popup needs game time to appear, so the assertions after Mend would look too early
            // without this second.
            game.Seconds(1);
        }

        game.Get<NotificationManager>().NotificationEnabled = true;
        Mend(isFinished: true);
        Assert.False(game.IsShown("ConfirmationPopup"));

        game.Get<NotificationManager>().NotificationEnabled = false;
        Mend(isFinished: false);
        Assert.False(game.IsShown("ConfirmationPopup"));
        game.Loop.Window.CanRemind = false;
        Mend(isFinished: true);
        Assert.False(game.IsShown("ConfirmationPopup")); // the desktop would let no call through
        game.Loop.Window.CanRemind = true;
        Mend(isFinished: true);
        Assert.True(game.IsShown("ConfirmationPopup"));
        game.Press(Key.Enter);
        game.Seconds(1);
        Assert.True(game.IsShown("SettingsPopup"));
        // Agreeing leads to the settings window and leaves the switch itself off.
        Assert.False(game.Get<NotificationManager>().NotificationEnabled);
        Assert.Empty(game.Errors);
    }
}
