/*
 * Checks which copy of a save wins when this device and the cloud hold different ones, and that
 * the decision lasts. Most tests play a first game, close it, rewrite the cloud's records and
 * start again on the same SavedGame. Its Selection plays the part of the player: it counts the
 * questions and restarts and takes the cloud's copy when told to. A later start, often offline
 * after a kill, shows what was really stored on the device.
 */
using System.Globalization;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Data;

public sealed class ConflictTests
{
    private const string Common = WispDataConstants.WISPDATA_KEYWORD_COMMON;
    private const string AppInfo = WispDataConstants.WISPDATA_KEYWORD_APPINFO;

    // This device is at level 5 with 500 experience.
    [Theory]
    [InlineData("", 0, 9, 900, "this device")]                  // the cloud's was made offline
    [InlineData("developer", 0, 1, 0, "cloud")]
    [InlineData("this-device", 0, 5, 500, "this device")]
    [InlineData("this-device", 0, 1, 100, "this device")]       // the last minutes before the end didn't reach the cloud
    [InlineData("this-device", 0, 6, 100, "asks")]
    [InlineData("this-device", 0, 1, 501, "asks")]
    [InlineData("this-device", 1, 5, 500, "asks")]              // a second newer
    [InlineData("another", 0, 1, 0, "asks")]
    public void Two_copies_of_the_save_end_in_one(string lastDevice, int secondsNewer, int level, int experience, string outcome)
    {
        using var game = new SavedGame().Start();
        Set(game.Record<WispCommonData>(Common), game.Record<WispInventoryData>(WispDataConstants.WISPDATA_KEYWORD_INVENTORY), 5, 500);
        game.Data.SetData(Common, game.Record<WispCommonData>(Common));
        game.Data.SetData(WispDataConstants.WISPDATA_KEYWORD_INVENTORY,
            game.Record<WispInventoryData>(WispDataConstants.WISPDATA_KEYWORD_INVENTORY));
        // The cloud's copy is dated from this time, so that a difference of 0 or 1 seconds is
        // exact.
        var time = game.Record<WispAppInfoData>(AppInfo).LastUpdateTime;
        game.Close();

        game.Cloud.BeginEmpty();
        // With this device as the last one and equal times, the cloud needs to lead in only one
        // value to raise the question: level 6 with 100 experience does, and so does level 1 with
        // 501. Another device raises it even when its copy is behind in both.
        Set((WispCommonData)game.Cloud.Records![Common],
            (WispInventoryData)game.Cloud.Records[WispDataConstants.WISPDATA_KEYWORD_INVENTORY], level, experience);
        game.Cloud.Records[AppInfo] = new WispAppInfoData { LastDevice = lastDevice, LastUpdateTime = time + secondsNewer };
        // Whoever is asked takes the cloud's copy. That is why "asks" and "cloud" expect the same
        // level below and differ only in the number of questions.
        game.Selection.TakesCloud = true;
        game.User.MayPlayOffline = false;
        game.Start();

        Assert.Equal(outcome == "asks" ? 1 : 0, game.Selection.Questions);
        Assert.Equal(outcome == "this device" ? 5 : level, game.Record<WispCommonData>(Common).Level);
        Assert.Equal(outcome == "this device" ? 5 : level, ((WispCommonData)game.Cloud.Records[Common]).Level);

        game.Game.Frames(5);
        // A kill followed by a start offline leaves only what is on this device, so the level has
        // to have been written there and not just taken into memory.
        game.Kill();
        game.GoOffline();
        game.User.MayPlayOffline = true;
        game.Start();
        Assert.Equal(outcome == "this device" ? 5 : level, game.Record<WispCommonData>(Common).Level);
    }

    [Theory]
    [InlineData("another")]
    [InlineData("developer")]
    public void A_copy_that_was_taken_over_is_taken_once(string lastDevice)
    {
        using var game = new SavedGame().Start();
        game.Close();
        game.Cloud.BeginEmpty();
        ((WispCommonData)game.Cloud.Records![Common]).Level = 7;
        const long Ahead = 9_000_000_000; // by a clock that has been put right since
        game.Cloud.Records[AppInfo] = new WispAppInfoData { LastDevice = lastDevice, LastUpdateTime = Ahead };
        game.Selection.TakesCloud = true;
        game.Start();
        game.Game.Frames(10);
        // The device's own clock is far behind this time. The new time is therefore counted on
        // from the copy that was taken over, or the device would look older than what it already
        // has.
        Assert.Equal(Ahead + 1, ((WispAppInfoData)game.Cloud.Records[AppInfo]).LastUpdateTime); // by it the other game sees this one
        var (questions, restarts) = (game.Selection.Questions, game.Selection.Restarts);
        // Another device leads to a question, a developer's copy to a restart without one.
        Assert.Equal(lastDevice == "another" ? (1, 0) : (0, 1), (questions, restarts));

        game.Close();
        game.Start();
        game.Game.Frames(10);
        // The second start must find both copies in agreement: the counts stay as they were and
        // level 7 is kept.
        Assert.Equal((questions, restarts, 7),
            (game.Selection.Questions, game.Selection.Restarts, game.Record<WispCommonData>(Common).Level));
    }

    /// <summary>They have got no further by it, but they have it, as something bought.</summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void What_only_the_cloud_could_store_is_not_replaced_unasked(bool hasRoomAgain, int questions)
    {
        using var game = new SavedGame().Start();
        game.Game.Frames(5);
        // With writing switched off, the next record gets to the cloud but not to this device.
        JsonSupport.EnableWrite = false;
        game.Data.SetData(Common, new WispCommonData { Name = "Maren" }, sync: true);
        game.Game.Frames(5);
        // If there is room again, closing can write the record here too, and the copies agree at
        // the next start. If not, the cloud alone has it, and the player is asked once.
        JsonSupport.EnableWrite = hasRoomAgain;
        game.Close();
        game.Selection.TakesCloud = true;
        game.Start();
        game.Game.Frames(5);
        Assert.Equal((questions, "Maren"), (game.Selection.Questions, game.Record<WispCommonData>(Common).Name));
    }

    [Fact]
    public void Who_begins_again_at_an_earlier_place_is_not_asked_and_nothing_of_the_later_game_follows()
    {
        using var game = new SavedGame().Start();
        game.Data.SetData(Common, new WispCommonData { Level = 9 }, sync: true);
        game.Game.Frames(5);

        game.Data.SetData(Common, new WispCommonData { Level = 10 });
        game.Data.Save(); // the next write has to wait for this one
        game.Data.SetData(Common, new WispCommonData { Level = 2 });
        bool? isSaved = null;
        // Level 2 is the last state that counts. It has to get past the write of level 10 that is
        // still under way, and nothing handed over after this call may follow it.
        game.Data.SaveAndClose(isStored => isSaved = isStored);
        // Changes the held record in place, while the next line hands over a new one. Neither way
        // may bring level 9 back.
        game.Record<WispCommonData>(Common).Level = 9; // two services that don't know yet
        game.Data.SetData(Common, new WispCommonData { Level = 9 }, sync: true);
        game.Game.RunUntil(() => isSaved == true);
        game.Close();
        game.Start();
        game.Game.Frames(5);
        Assert.Equal((0, 2, 2),
            (game.Selection.Questions, game.Record<WispCommonData>(Common).Level, ((WispCommonData)game.Cloud.Records![Common]).Level));
    }

    [Fact]
    public void After_the_cloud_copy_was_chosen_services_cannot_write_the_old_records_back()
    {
        using var game = new SavedGame().Start();
        game.Close();
        game.Cloud.BeginEmpty();
        game.Cloud.Records![AppInfo] = new WispAppInfoData { LastDevice = "another" };
        game.Selection.TakesCloud = true;
        game.Start();
        game.Game.Frames(5);
        // Emptied after the choice has been carried out, so that anything found later comes from
        // the old records below.
        game.Cloud.Stored.Clear();
        var file = File.ReadAllText(game.SaveFile);

        game.Data.SetData(Common, new WispCommonData { Level = 50 });
        game.Data.SyncData(true);
        game.Game.Frames(5);

        Assert.Empty(game.Cloud.Stored);
        Assert.Equal(file, File.ReadAllText(game.SaveFile));
    }

    [Fact]
    public void The_chosen_cloud_copy_stays_whole_if_the_connection_is_gone_by_then()
    {
        using var game = new SavedGame().Start();
        game.Close();
        game.Cloud.BeginEmpty();
        ((WispCommonData)game.Cloud.Records![Common]).Level = 7;
        // The connection goes while the player is still thinking, after the cloud's copy was read
        // and before the choice is made.
        game.Cloud.Records[AppInfo] = new WispAppInfoData { LastDevice = "another" };
        (game.Selection.TakesCloud, game.Selection.Thinking) = (true, game.Cloud.Disconnect);
        game.Selection.Chosen = () =>
        {
            game.Data.SetData(Common, new WispCommonData { Level = 50 }); // services save once more before the game begins again
            game.Data.Dispose();
        };
        game.Start();
        game.Game.Frames(10);
        game.Kill();

        // Offline only the device's copy is left. It must be the chosen one with level 7, neither
        // the first game's nor the late record with level 50.
        game.GoOffline();
        game.Start();
        Assert.Equal((1, 7), (game.Selection.Questions, game.Record<WispCommonData>(Common).Level));
    }

    /// <summary>Whoever has to explain a replaced save has nothing else. Play goes on before the log is sent.</summary>
    [Fact]
    public void The_log_of_a_decision_tells_what_was_compared()
    {
        const string inventory = WispDataConstants.WISPDATA_KEYWORD_INVENTORY;
        using var game = new SavedGame().Start();
        game.Data.SetData(inventory, new WispInventoryData { Score = { ["1"] = 500 } });
        game.Close();
        game.Start();
        game.Game.Frames(5);
        var log = RecordingLogger.Add();
        // Changes the live record after the comparison. The log must still show 500, so it can't
        // refer to the record itself.
        game.Record<WispInventoryData>(inventory).Score["1"] = 777;

        var compared = (Dictionary<string, object?>)log.Dev("Update Server Data with Local Data").Single().Extra!["localInventory"]!;
        Assert.Equal(new Dictionary<string, int> { ["1"] = 500 }, compared["Score"]);
    }

    [Fact]
    public void Records_handed_over_in_one_frame_are_written_once()
    {
        using var game = new SavedGame().Start();
        game.Game.Frames(5);
        game.Cloud.Stored.Clear();
        for (var i = 0; i < 3; i++) game.Data.SetData(Common, new WispCommonData { Level = i }, sync: true);
        // Handing a record over with sync only marks it for the next frames. The three calls
        // therefore end in one write.
        Assert.Empty(game.Cloud.Stored);
        game.Game.Frames(2);
        Assert.Equal([Common], game.Cloud.Stored);
    }

    /// <summary>
    /// Changes the given records in place. For the device's records the caller still has to hand
    /// them to the DataManager; the cloud's are used as they are.
    /// </summary>
    private static void Set(WispCommonData common, WispInventoryData inventory, int level, int experience)
    {
        common.Level = level;
        // The score is kept under a text key, written with the invariant culture so that it is the
        // same on every machine.
        inventory.Score[ScoreType.Experience.ToString(CultureInfo.InvariantCulture)] = experience;
    }
}
