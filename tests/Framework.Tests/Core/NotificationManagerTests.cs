/*
 * Follows reminders from AddNotification to the window and to the signal that one has come. They
 * are handed to the window when the game loses focus, and one that falls due fires a
 * NotificationReceivedSignal, also at the next start if the game was closed meanwhile. Tests reach
 * the next start by opening a second framework on the same folder with its clock moved on, and
 * they subscribe before it is ready so that no signal is missed.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Support.Headless;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Core;

public sealed class NotificationManagerTests
{
    /// <summary>
    /// The reminders name these keys instead of texts. The part in double brackets is filled in
    /// from the replacement list.
    /// </summary>
    private static readonly Dictionary<string, Dictionary<string, string>> Texts = new()
    {
        ["en"] = new() { ["energy.title"] = "Full of energy", ["energy.body"] = "[[name]] waits for you" },
    };

    [Fact]
    public void Reminders_come_once_each_and_only_while_the_player_wants_them()
    {
        using var framework = new StartedFramework(texts: Texts).UntilReady();
        var notifications = framework.Get<NotificationManager>();
        notifications.NotificationEnabled = true;
        var received = new List<int>();
        framework.Project.Signals.Subscribe<NotificationReceivedSignal>(signal => received.Add(signal.NotificationId));

        Assert.True(notifications.AddNotification(Reminder(1010, delay: 900)));
        // The same id again replaces the earlier reminder, so 1010 is due after 60 seconds and not
        // after 900.
        Assert.True(notifications.AddNotification(Reminder(1010, delay: 60)));
        Assert.True(notifications.AddNotification(Reminder(1011, delay: 1)));
        Assert.True(notifications.AddNotification(Reminder(1012, delay: 60)));
        notifications.EndNotification(1012);
        // Nothing is planned with the window while the player is looking at the game. Of the three
        // ids only 1010 is planned later: 1012 has been ended, and 1011, with its delay of one
        // second, is accepted but does not come.
        Assert.Empty(framework.Game.Window.PlannedReminders);
        LookAway(framework.Game);
        Assert.Equal("Maren waits for you", Assert.Single(framework.Game.Window.PlannedReminders).Text);
        framework.Game.Seconds(60);
        Assert.Equal([1010], received);
        Assert.Single(framework.Game.Log, line => line.Text == "Notification: Full of energy - Maren waits for you");

        notifications.AddNotification(Reminder(1010, delay: 60));
        // Switching off also drops the reminder that was accepted just before, and a new one is
        // refused with false.
        notifications.NotificationEnabled = false;
        Assert.False(notifications.AddNotification(Reminder(1011, delay: 60)));
        LookAway(framework.Game);
        framework.Game.Seconds(100);
        Assert.Equal([1010], received);
        Assert.Empty(framework.Game.Window.PlannedReminders);
    }

    [Fact]
    public void What_fell_due_while_the_game_was_closed_is_known_at_the_next_start()
    {
        using var folder = new DeviceFolder();
        using (var framework = new StartedFramework(folder.Path, texts: Texts).UntilReady())
        {
            var notifications = framework.Get<NotificationManager>();
            notifications.NotificationEnabled = true;
            notifications.AddNotification(Reminder(NotificationConstants.NOTIFICATION_ID_ENERGY_FULL, delay: 5));
            notifications.AddNotification(Reminder(NotificationConstants.NOTIFICATION_ID_COMEBACK, delay: 5000));
            LookAway(framework.Game);
        }
        var received = new List<int>();
        // The clock is moved 60 seconds on while the framework is being set up. That is past the
        // delay of 5 seconds but well short of 5000, so only the first reminder has come due.
        using (var framework = new StartedFramework(folder.Path, install: _ => ((FakeClock)GameLoop.Current.Host.Clock).Skip(60)))
        {
            framework.Project.Signals.Subscribe<NotificationReceivedSignal>(signal => received.Add(signal.NotificationId));
            framework.UntilReady();
        }
        Assert.Equal([NotificationConstants.NOTIFICATION_ID_ENERGY_FULL], received);
    }

    [Theory]
    [InlineData("same", 1)]
    [InlineData("other", 0)]
    [InlineData("unknown", 0)] // the last one has deleted their account, and all that was known of them
    public void Nobody_is_called_for_what_waits_in_another_players_game(string player, int reminders)
    {
        using var folder = new DeviceFolder();
        using (var framework = new StartedFramework(folder.Path, texts: Texts).UntilReady())
        {
            var notifications = framework.Get<NotificationManager>();
            notifications.NotificationEnabled = true;
            // One reminder still lies ahead at the next start and the other has come due by then.
            // The same player gets both, one planned and one as a signal; for another or an
            // unknown player both counts are zero.
            notifications.AddNotification(Reminder(NotificationConstants.NOTIFICATION_ID_FISH_FURNACE, delay: 5000));
            notifications.AddNotification(Reminder(NotificationConstants.NOTIFICATION_ID_ENERGY_FULL, delay: 5));
            LookAway(framework.Game);
            // The player changes after the reminders were handed over, so what is left in the
            // folder belongs to somebody else at the next start.
            if (player == "other") framework.Get<UserManager>().ChangeWispUniqueIdentifier("other");
            if (player == "unknown") Preferences.Delete("Notifications.Player");
        }

        using var next = new StartedFramework(
            folder.Path, texts: Texts, install: _ => ((FakeClock)GameLoop.Current.Host.Clock).Skip(60));
        var missed = 0; // while the game was closed
        next.Project.Signals.Subscribe<NotificationReceivedSignal>(_ => missed++);
        next.UntilReady();
        next.Get<NotificationManager>().NotificationEnabled = true;
        LookAway(next.Game);
        Assert.Equal((reminders, reminders), (next.Game.Window.PlannedReminders.Count, missed));
    }

    private static void LookAway(TestLoop game)
    {
        // The report only queues the event; the frame after it lets the game act on the lost
        // focus.
        game.Window.Report(new PlatformEvent.Focused(false));
        game.Frames(1);
    }

    /// <summary>
    /// The delay is in seconds. The replacement list alternates between a name and its value, so
    /// name becomes Maren in the body.
    /// </summary>
    private static NotificationData Reminder(int id, int delay) =>
        new() { Id = id, Delay = delay, TitleText = "energy.title", BodyText = "energy.body", ReplacementList = ["name", "Maren"] };
}
