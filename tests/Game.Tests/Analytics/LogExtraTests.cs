/*
 * Pins down the field names that each kind of analytics record carries, and checks that finishing
 * one particular story quest logs a record of its own.
 */
using BrindleCove.Game.Analytics;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Tests.Buildings;

namespace BrindleCove.Game.Tests.Analytics;

public sealed class LogExtraTests
{
    /// <summary>
    /// Ends with a space, as Play does, so that more names can be appended. The split below drops
    /// the empty entry which that leaves for GetDiffExtra.
    /// </summary>
    private const string All = "appVersion platform totalPayment sessionIndex activeMap lastUnlockedMap ";
    private const string Play = All + "bundleVersion settingVersionCode dataVersion level coin gem energy maxEnergy experience ";

    /// <summary>Whoever reads the records finds the same in each of a kind.</summary>
    [Fact]
    public void Each_kind_of_record_has_its_common_fields()
    {
        using var game = SessionTests.Start();
        var extras = game.Get<LogExtraHandler>();
        // Both sides are sorted, so the order of the fields is free, but a missing or additional
        // name fails. The values are not looked at.
        foreach (var (fields, expected) in ((IReadOnlyDictionary<string, object?>, string)[])
        [
            (extras.GetAccessExtra(), Play + "appLang"),
            (extras.GetPerformanceExtra(), Play + "appLang"),
            (extras.GetActionExtra(), Play + "levelVersionCode levelUpdateTime firebaseTestParameters"),
            (extras.GetStateExtra(), Play + "levelVersionCode levelUpdateTime appLang sessionNo sessionTotalDuration"),
            (extras.GetPaymentExtra(), Play + "levelVersionCode appLang"),
            (extras.GetDevExtra(), All + "level scene device_guid"),
            (extras.GetDiffExtra(), All),
        ])
            Assert.Equal(expected.Split(' ', StringSplitOptions.RemoveEmptyEntries).Order(), fields.Keys.Order());
    }

    [Fact]
    public void The_end_of_the_ports_quest_has_a_record_of_its_own()
    {
        using var trade = new TradeGame();
        // Has to listen before the quest is finished. Other records may arrive as well; just one
        // may have this id.
        var log = RecordingLogger.Add(isMain: false);
        trade.Whole.Reopen(288);
        var story = trade.Get<StoryQuestManager>();
        story.FinishQuest(story.GetStoryQuestModel(288)!);
        Assert.Single(log.Records, record => record.Id == LogConstants.CARGO_QUEST_SUCCESS);
    }
}
