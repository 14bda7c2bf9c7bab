namespace BrindleCove.Game.Tests.Analytics;

public sealed class MilestoneTests
{
    [Theory]
    [InlineData(LogConstants.LEVEL_UP, 6, "")]
    [InlineData(LogConstants.LEVEL_UP, 7, "level_up_7")]
    [InlineData(LogConstants.EXPEDITION_COMPLETE, 1, "expedition_complete")]
    [InlineData(LogConstants.EXPEDITION_COMPLETE, 2, "expedition_1_complete|expedition_complete")]
    [InlineData(LogConstants.CARGO_QUEST_SUCCESS, 0, "cargoship_complete")]
    [InlineData(1180, 0, "first_payment")]
    [InlineData(200500, 0, "")]
    public void Services_outside_hear_of_milestones_by_name(int actionId, int itemId, string events)
    {
        using var game = SessionTests.Start();
        Preferences.Set("Cheat.AppsFlyer.CanSendEventLog", 1); // or only players of the released game count
        var before = game.Game.Log.Count;
        LogManager.LogAction(actionId, itemId);
        Assert.Equal(events,
            string.Join('|', game.Game.Log.Skip(before).Select(line => line.Text.Replace("Attribution: ", "").Replace(" ()", ""))));
    }

    [Theory]
    [InlineData(0, "")]
    [InlineData(13 * 3600, "300700 300701")]
    [InlineData((24 * 3600) + 60, "300701 300702")]
    [InlineData(49 * 3600, "")]
    public void New_players_are_counted_when_they_come_back(int secondsAfterInstallation, string actions)
    {
        using var device = new BrindleCove.Support.Saves.DeviceFolder();
        using (SessionTests.Start(device.Path)) { }
        using (var game = SessionTests.Start(device.Path))
            Preferences.Set("Brc.Installed", $"{new DateTimeOffset(Time.UtcNow).ToUnixTimeSeconds() - secondsAfterInstallation}");
        using (SessionTests.Start(out var log, device.Path))
        {
            var logged = log.Records.Where(record => record.Id is >= 300700 and <= 300702).Select(record => record.Id);
            Assert.Equal(actions, string.Join(' ', logged));
        }
    }
}
