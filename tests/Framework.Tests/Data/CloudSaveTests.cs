/*
 * Runs a whole framework against the local backend and checks when records reach the cloud, what
 * happens if they don't, and who is told. Start has to come first, because the other helpers work
 * on the framework it stores in a shared field. Watch then puts an interceptor before the backend
 * that notes the patched documents and can make requests fail. Rename changes a record, and the
 * tests let game time pass or call Sync, then compare the notes and the answers.
 */
using System.Text;
using System.Text.Json;
using BrindleCove.Framework.Backend.Services.UserService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Support.Headless;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Data;

/// <summary>The save and the local backend, with everything between them.</summary>
public sealed class CloudSaveTests
{
    private const string Common = WispDataConstants.WISPDATA_KEYWORD_COMMON;
    private const string Badge = WispDataConstants.WISPDATA_KEYWORD_BADGE;

    /// <summary>
    /// Filled when a request goes out, so refused and unreachable ones count as well. Tests clear
    /// it before the stretch they want to measure.
    /// </summary>
    private readonly List<string> _patched = [];
    private StartedFramework _framework = null!; // set by Start

    private DataManager Data => _framework.Get<DataManager>();

    [Fact]
    public void A_changed_record_reaches_the_cloud_once()
    {
        using var framework = Start();
        Watch();
        Rename("Maren");
        Assert.True(Sync());
        // Nothing has changed since the first call, so this one succeeds without a request. That
        // is why a single entry is expected below.
        Assert.True(Sync());
        Assert.Equal([Common], _patched);
    }

    [Theory]
    [InlineData("no network")]
    [InlineData("the whole batch is refused")]
    [InlineData("one record is refused")]
    public void What_did_not_arrive_is_not_reported_as_saved_and_goes_again(string failure)
    {
        using var framework = Start();
        Watch(failure);
        Rename("Maren");
        Data.SetData(Badge, new WispBadgeData { Badges = { ["gift"] = 1 } });
        Assert.False(Sync());

        _patched.Clear();
        Watch();
        Assert.True(Sync());
        // If one record is refused, the badge has arrived and only the common record goes again.
        // After the other two failures nothing has arrived, so both go.
        Assert.Equal(failure == "one record is refused" ? [Common] : [Common, Badge], _patched);
    }

    [Fact]
    public void Who_fails_at_hearing_of_a_save_keeps_nobody_else_from_it()
    {
        using var framework = Start();
        Watch();
        Rename("Maren");
        // The second argument hears of the write on this device, the third of the cloud. This
        // listener throws, and the one after it must still be called.
        Data.SyncData(true, _ => throw new InvalidOperationException("They have a fault"));
        var hasHeard = false;
        Data.SyncData(false, isStored => hasHeard = isStored);
        framework.Game.Seconds(1);
        Assert.True(hasHeard);
        Assert.Equal([Common], _patched);
    }

    /// <summary>Somebody else is about to go on here.</summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("the disk takes nothing for a moment", true)]
    [InlineData("the disk takes nothing", false)]
    [InlineData("the cloud refuses for a moment", true)]
    [InlineData("the cloud refuses", false)]
    public void Whoever_leaves_hears_that_all_is_saved_as_soon_as_both_places_have_it(string obstacle, bool isSaved)
    {
        using var framework = Start();
        Rename("Maren");
        JsonSupport.EnableWrite = !obstacle.StartsWith("the disk", StringComparison.Ordinal);
        Watch(obstacle.StartsWith("the cloud", StringComparison.Ordinal) ? "the whole batch is refused" : "");
        bool? answer = null;
        Data.SaveEverywhere(isSuccess => answer = isSuccess);
        framework.Game.Seconds(0.4f);
        // An obstacle doesn't bring a quick false. The answer stays open while saving is tried
        // again, and only the row without an obstacle has one after 0.4 seconds.
        Assert.Equal(obstacle == "" ? true : null, answer);
        framework.Game.Seconds(2);
        // The lower bound holds for the rows with a full disk too: the cloud is sent the record
        // even while this device can't store it.
        Assert.InRange(_patched.Count(keyword => keyword == Common), 1, 6); // a cloud that refuses isn't asked in every frame

        if (obstacle.EndsWith("for a moment", StringComparison.Ordinal))
        {
            JsonSupport.EnableWrite = true;
            Watch();
        }
        framework.Game.Seconds(10);
        Assert.Equal(isSaved, answer);
    }

    [Theory]
    [InlineData("1.anon 1.ggl", 60)]
    [InlineData("1.anon 1.ggs", 30)] // goes on with other devices
    [InlineData("1.ggs", 60)]
    public void The_cloud_copy_follows_the_game_at_its_own_pace_and_at_once_when_the_scene_changes(string accounts, int period)
    {
        using var framework = Start();
        framework.Get<UserManager>().UserDetail = new() { vendors = [.. accounts.Split(' ').Select(id => new UserVendor { vuid = id })] };
        Watch();
        var saves = new List<int>();
        // A new name every second means there is always something to send, so the gaps between
        // uploads show the pace of the game and not a lack of changes. The notes are cleared each
        // time, and any entry therefore belongs to this second.
        for (var second = 0; second < 240; second++)
        {
            Rename("Maren " + second);
            _patched.Clear();
            framework.Game.Seconds(1);
            if (_patched.Count > 0) saves.Add(second);
        }
        Assert.All(saves.Skip(1).Zip(saves, (later, earlier) => later - earlier), pause => Assert.InRange(pause, period - 1, period + 1));
        // With a period of 60, 240 seconds hold 3 or 4 uploads; with 30 they hold 7 or 8. The
        // first may come late, as the check above looks only at the pauses between them.
        Assert.InRange(saves.Count, 240 / period - 1, 240 / period);

        Scenes.Define("Other", _ => { });
        Rename("Maren at last");
        _patched.Clear();
        Scenes.Load("Other");
        // One second is far shorter than either period, so the upload is put down to the change of
        // scene.
        framework.Game.Seconds(1);
        Assert.Equal([Common], _patched);
    }

    [Fact]
    public void Who_plays_already_hears_nothing_of_a_cloud_that_cannot_answer_and_it_gets_the_save_later()
    {
        using var device = new DeviceFolder();
        // The first run leaves a finished save in the folder. With it the second run can begin
        // although the cloud doesn't answer.
        using (new StartedFramework(device.Path).UntilReady()) { }

        var isBroken = true;
        // Only the reading of the cloud's data fails. For anything else the interceptor returns
        // null, which lets the request go on to the backend.
        using var framework = new StartedFramework(device.Path)
        {
            Interceptor = request =>
                isBroken && request.Method == "GET" && request.Url.EndsWith("/data", StringComparison.Ordinal) ? Answer(503, "{}") : null,
        };
        _framework = framework;
        var errors = new List<DataErrorType>();
        // Subscribed before the framework gets ready, so that errors during the start are counted
        // too.
        DataManager.OnDataError += errors.Add;
        framework.UntilReady();
        framework.Game.Seconds(30);
        Assert.False(Sync());

        isBroken = false;
        framework.Game.Seconds(60);
        Assert.True(Sync());
        Assert.Empty(errors);
    }

    [Theory]
    [InlineData("a damaged document", true, true)]
    [InlineData("their save", true, false)] // they may have played on elsewhere since
    [InlineData("nothing, and the file here is held", false, false)] // an older copy mustn't go in its place
    public void Who_does_not_play_just_now_has_their_save_brought_to_a_cloud_without_one(string there, bool isDone, bool isSent)
    {
        using var framework = Start();
        Rename("Maren");
        Data.Save();
        // Gives the write time to end. The delivery below works from the file on the disk, as the
        // row with the held file shows.
        framework.Game.Seconds(1);
        Watch();
        // Setting the interceptor replaces the one from Watch. It is kept here and called for
        // whatever isn't a GET, otherwise nothing would be noted.
        var watch = framework.Interceptor!;
        if (there != "their save")
        {
            // The damaged document is a text where an object belongs. In the last row the cloud
            // answers properly but has no documents at all.
            var documents = there == "a damaged document" ? $"\"{Common}\":\"damaged\"" : "";
            framework.Interceptor = request => request.Method == "GET"
                ? Answer(200, $$$"""{"status":"success","code":200,"data":{{{{documents}}}}}""")
                : watch(request);
        }

        var client = framework.Get<UserManager>().client!;
        var file = JsonSupport.GetPersistentFilePath($"PelkoSave/{client.appuid}_data.json");
        // Opened without sharing, the file can't be read by the delivery until the test ends.
        using var holder = isDone ? null : File.Open(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        bool? answer = null;
        CloudDelivery.Run(client, isComplete => answer = isComplete);
        framework.Game.RunUntil(() => answer != null);
        // With their save in the cloud the delivery counts as done although it sends nothing.
        Assert.Equal((isDone, isSent), (answer, _patched.Contains(Common)));
    }

    /// <summary>
    /// What the start itself has changed is stored already. Not for the constructor: the engine takes over the thread, and the test runner
    /// would wait for it.
    /// </summary>
    private StartedFramework Start()
    {
        _framework = new StartedFramework().UntilReady();
        _framework.Game.Seconds(2);
        Assert.True(Sync());
        return _framework;
    }

    private void Rename(string name)
    {
        var record = Data.GetData<WispCommonData>(Common)!;
        record.Name = name;
        Data.SetData(Common, record);
    }

    private bool Sync()
    {
        bool? answer = null;
        Data.SyncData(true, null, isSuccess => answer = isSuccess);
        // The answer comes from within the game loop, so frames have to run until it is there.
        _framework.Game.RunUntil(() => answer != null, maxSeconds: 120);
        return answer!.Value;
    }

    /// <summary>Notes which documents are patched, and lets some of it fail.</summary>
    private void Watch(string failure = "") => _framework.Interceptor = request =>
    {
        // Null leaves the request to the backend. Only batches are noted and made to fail.
        if (request.Method != "POST" || !request.Url.EndsWith("/batch", StringComparison.Ordinal)) return null;
        // The document's name is the last part of the path without its query: "x/y/name?q=1" gives
        // "name".
        var calls = JsonDocument.Parse(request.Body!).RootElement.GetProperty("requests").EnumerateArray()
            .Select(call => call.GetProperty("path").GetString()!.Split('/')[^1].Split('?')[0]).ToList();
        _patched.AddRange(calls);
        // A refused batch fails as an HTTP answer. With one refused record the answer itself is a
        // 200, and the error stands in that record's entry, one entry for each call in the order
        // of the calls.
        return failure switch
        {
            "no network" => OrderlyHttp.Unreachable,
            "the whole batch is refused" => Answer(400, """{"status":"error","code":400,"message":"no"}"""),
            "one record is refused" => Answer(200, $$$"""{"status":"success","data":{"responses":[{{{string.Join(',', calls.Select(Entry))}}}]}}"""),
            _ => null,
        };
    };

    private static string Entry(string keyword) =>
        keyword == Common ? """{"status":"error","code":400,"message":"no"}""" : """{"status":"success","code":200,"data":{}}""";

    private static HttpAnswer Answer(int status, string body) => new(
        HttpEnd.Finished, status, "", Encoding.UTF8.GetBytes(body),
        new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase) { ["X-Gateway-Version"] = "1" });
}
