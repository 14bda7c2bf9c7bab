using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Game.Start;

namespace BrindleCove.Game.Tests.Start;

public sealed class ReminderTests
{
    private const double Day = 24 * 3600;

    [Theory]
    [InlineData(6, false, false)]
    [InlineData(8, true, false)]
    [InlineData(15, true, true)]
    public void Who_stays_away_for_a_week_is_asked_back(int days, bool isAsked, bool isAskedAgain)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(1);
        game.CloseFor(days * Day, enters: false);
        game.RunUntil(() => Scenes.IsLoaded(SceneNames.Preloader));
        var reminded = new List<int>();
        Contexts.Project.Resolve<SignalBus>().Subscribe<NotificationReceivedSignal>(signal => reminded.Add(signal.NotificationId));
        game.Enter();
        Assert.Contains(NotificationConstants.NOTIFICATION_ID_DAY_5_REMINDER, reminded);
        Assert.Equal(isAsked, reminded.Contains(NotificationConstants.NOTIFICATION_ID_COMEBACK));
        Assert.Equal(isAskedAgain, reminded.Contains(NotificationConstants.NOTIFICATION_ID_COMEBACK_SECOND));
    }

    [Fact]
    public void Who_is_back_is_not_asked_back()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(1);
        game.CloseFor(3600);
        var reminded = new List<int>();
        game.Get<SignalBus>().Subscribe<NotificationReceivedSignal>(signal => reminded.Add(signal.NotificationId));
        game.Seconds(1);
        game.Loop.Clock.Skip(4 * 3600);
        game.Seconds(1);
        Assert.DoesNotContain(NotificationConstants.NOTIFICATION_ID_HOUR_4_REMINDER, reminded);
    }
}
