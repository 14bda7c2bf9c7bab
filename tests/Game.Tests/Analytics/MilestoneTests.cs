/*
 * Checks which logged actions reach the attribution and analytics services outside, and under
 * which event names. The tests start a framework through SessionTests.Start, log through the
 * static LogManager and read the lines that the game's log has gained, prefixed "Attribution: " or
 * "Analytics: ". WhatIsHeardOf joins such lines with '|', so one comparison covers names, order
 * and number. The test of returning players looks at record ids instead, over three starts on one
 * device folder.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Analytics.Sinks;

namespace BrindleCove.Game.Tests.Analytics;

public sealed class MilestoneTests
{
    /// <summary>
    /// An empty string means that no line at all may be written, as for level 6 and action 200500.
    /// With item 2 the numbered expedition event carries 1 and comes before the plain one.
    /// </summary>
    [Theory]
    [InlineData(LogConstants.LEVEL_UP, 6, "")]
    [InlineData(LogConstants.LEVEL_UP, 7, "level_up_7")]
    [InlineData(LogConstants.EXPEDITION_COMPLETE, 1, "expedition_complete")]
    [InlineData(LogConstants.EXPEDITION_COMPLETE, 2, "expedition_1_complete|expedition_complete")]
    [InlineData(LogConstants.CARGO_QUEST_SUCCESS, 0, "cargoship_complete")]
    [InlineData(VelLogConstants.PAYMENT_BUY_FIRSTTIME, 0, "first_payment")]
    [InlineData(200500, 0, "")]
    public void Services_outside_hear_of_milestones_by_name(int actionId, int itemId, string events)
    {
        Assert.Equal(events, WhatIsHeardOf(_ => LogManager.LogAction(actionId, itemId)));
    }

    [Theory]
    [InlineData(7, "facebook_connect_firsttime")]
    [InlineData(8, "facebook_connect_firsttime|player_fast")]
    [InlineData(9, "facebook_connect_firsttime")]
    public void Who_links_the_game_on_the_first_day_is_fast_at_one_level(int level, string events) =>
        Assert.Equal(events, WhatIsHeardOf(game =>
        {
            // The level must be stored before the action is logged, because this LogAction call
            // passes none. Level 8 adds player_fast, while its neighbours 7 and 9 don't.
            game.Get<DataManager>().SetData(WispDataConstants.WISPDATA_KEYWORD_COMMON, new WispCommonData { Level = level }, true);
            LogManager.LogAction(LogConstants.FACEBOOK_CONNECT_FIRSTTIME);
        }));

    [Fact]
    public void Services_outside_hear_what_was_paid() =>
        Assert.Equal("af_purchase (af_content_id 7, af_revenue 4.90, af_currency EUR)", WhatIsHeardOf(_ => Pay()));

    /// <summary>
    /// Leaves out the CheatKey preference that WhatIsHeardOf sets, so neither the quest nor the
    /// payment may produce an attribution line.
    /// </summary>
    [Fact]
    public void People_of_the_house_do_not_count()
    {
        using var game = SessionTests.Start();
        var before = game.Game.Log.Count;
        LogManager.LogAction(LogConstants.CARGO_QUEST_SUCCESS);
        Pay();
        Assert.DoesNotContain(game.Game.Log.Skip(before), line => line.Text.StartsWith("Attribution: ", StringComparison.Ordinal));
    }

    private static void Pay() => LogManager.LogPayment(7, 4.9, "EUR", null, null, 1, null, extra: null);

    private static string WhatIsHeardOf(Action<StartedFramework> action)
    {
        using var game = SessionTests.Start();
        Preferences.Set(AppsFlyerLogger.CheatKey, 1); // or only players of the released game count
        // The start has already written lines, so only those after this count are taken. They
        // aren't filtered by prefix: a stray line of another kind would fail the comparison.
        var before = game.Game.Log.Count;
        action(game);
        return string.Join('|', game.Game.Log.Skip(before).Select(line => line.Text.Replace("Attribution: ", "")));
    }

    [Fact]
    public void The_analytics_service_hears_of_levels_coins_and_all_actions_if_the_server_says_so()
    {
        using var game = SessionTests.Start(out _,
            settings: new() { ["FirebaseActionLogsEnable"] = "true", ["FirebaseSendAllActionLogs"] = "true" });
        var before = game.Game.Log.Count;
        LogManager.LogAction(LogConstants.LEVEL_UP, 7);
        LogManager.LogDiff(LogConstants.LEVEL_UP, ScoreType.Coin, -30, current: 70, level: 6, itemId: 2);
        // A gain of one gem adds nothing to the expected events, whereas the loss of 30 coins
        // above is reported as spending, with a positive 30.
        LogManager.LogDiff(LogConstants.LEVEL_UP, ScoreType.Gem, 1, current: 1, level: 6);
        LogManager.LogAction(LogConstants.FURNACE_POPUP_OPEN, 4, Enumerable.Range(1, 40).ToDictionary(i => $"word{i}", i => (object?)i));

        var heard = game.Game.Log.Skip(before).Select(line => line.Text).Where(text => text.StartsWith("Analytics: ", StringComparison.Ordinal))
            .Select(text => text["Analytics: ".Length..]).ToList();
        Assert.Equal(
            ["level_up_7", "level_up (level 7)", "spend_virtual_currency (item_name LEVEL_UP-2, virtual_currency_name Coin, value 30)"],
            heard[..3]);
        Assert.StartsWith($"action_{LogConstants.FURNACE_POPUP_OPEN} (actionName FURNACE_POPUP_OPEN, itemId 4, ", Assert.Single(heard[3..]),
            StringComparison.Ordinal);
        // Splitting at the commas gives one piece for each parameter, the first also holding the
        // event's name. The 40 extra words come on top of actionName and itemId, so 25 pieces show
        // that the surplus is cut off.
        Assert.Equal(25, heard[3].Split(", ").Length);
    }

    /// <summary>
    /// After 13 hours 300700 and 300701 are logged, a minute past 24 hours 300701 and 300702, and
    /// at 0 or 49 hours none of the three.
    /// </summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(13 * 3600, "300700 300701")]
    [InlineData((24 * 3600) + 60, "300701 300702")]
    [InlineData(49 * 3600, "")]
    public void New_players_are_counted_when_they_come_back(int secondsAfterInstallation, string actions)
    {
        using var device = new BrindleCove.Support.Saves.DeviceFolder();
        using (SessionTests.Start(device.Path)) { }
        // This second start only moves the stored time of installation back. The third start has
        // to read it, and its own logger holds nothing from the two before.
        using (var game = SessionTests.Start(device.Path))
            Preferences.Set("Brc.Installed", $"{new DateTimeOffset(Time.UtcNow).ToUnixTimeSeconds() - secondsAfterInstallation}");
        using (SessionTests.Start(out var log, device.Path))
        {
            var logged = log.Records.Where(record => record.Id is >= 300700 and <= 300702).Select(record => record.Id);
            Assert.Equal(actions, string.Join(' ', logged));
        }
    }
}
