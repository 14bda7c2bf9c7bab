/*
 * Checks what the backend does with log records that games send to `/logs/<stream>`: which records
 * it takes, what it strikes out of them, and when their files go again. The tests work from
 * outside. They post base64 records through a `TestBackend`, move its clock, call `KeepHouse`, and
 * then look into the `logs` folder of a `TestFolder`. Files lose their place by age or by total
 * size only when `KeepHouse` runs, so moving the clock alone proves nothing.
 */
using System.Text;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Tests;

public sealed class LogTests
{
    [Fact]
    public void Records_are_kept_for_two_weeks_and_name_nobody()
    {
        using var folder = new TestFolder();
        using var backend = new TestBackend(folder.Path);
        var player = backend.AddPlayer("u");
        Assert.NotEmpty(
            backend.Send("POST", "/logs/identity", player.Token, new { pool = "games" }).Data["identityId"]!.GetValue<string>());

        // Only the first of the four records can be kept. The second isn't base64, the third is a
        // JSON array where an object is needed, and the fourth has the key `b` twice. One bad
        // record doesn't spoil the others: the answer counts 3 failures and has one entry for each
        // record, null where it was taken.
        var answer = backend.Send("POST", "/logs/action", player.Token, new
        {
            records = new[]
            {
                Encode("""{"actionId":7,"playerId":12,"clientIp":"10.0.0.1","LastDevice":"d","extra":{"accessToken":"t","device_guid":"g","HasLocalAPPUID":true,"step":"3","file":"HOME/a.txt","road":"/users/12.isle/data","leaderBoardId":"lb-1000007-12"}}""".Replace("HOME", Home, StringComparison.Ordinal)), "not base64!", Encode("[]"), Encode("""{"a":{"b":1,"b":2}}"""),
            },
        });
        Assert.Equal(3, answer.Data["failed"]!.GetValue<int>());
        Assert.Equal([true, false, false, false], answer.Data["errors"]!.AsArray().Select(error => error == null));

        var file = Assert.Single(Directory.GetFiles(Path.Combine(folder.Path, "logs")));
        // Keys that tell who or where somebody is are gone, also inside `extra`, while
        // `HasLocalAPPUID` stays. Within values, the home folder and `12.isle` become `~`, and so
        // does the whole leaderboard id that ends in the player's number.
        Assert.Equal("""{"actionId":7,"extra":{"HasLocalAPPUID":true,"step":"3","file":"~/a.txt","road":"/users/~/data","leaderBoardId":"~"}}""", File.ReadAllText(file).TrimEnd());
        var notes = Path.Combine(folder.Path, "logs", "notes.jsonl"); // of whoever looks after it
        File.WriteAllText(notes, "");
        // After 13 days the file must still be there, and one day more removes it. The notes stay,
        // as their name isn't that of a stream and a day.
        backend.Clock.Advance(13 * 86_400);
        backend.KeepHouse();
        Assert.True(File.Exists(file));
        backend.Clock.Advance(86_400);
        backend.KeepHouse();
        Assert.Equal([notes], Directory.GetFiles(Path.Combine(folder.Path, "logs")));
    }

    /// <summary>It may have waited for a connection. A clock that runs ahead keeps nothing for longer.</summary>
    [Theory]
    [InlineData(-13, 0)]
    [InlineData(1000, 13)]
    [InlineData(-20, -1)]
    public void Two_weeks_begin_when_the_game_writes_a_record(int writtenOnDay, int lastDay)
    {
        using var folder = new TestFolder();
        using var backend = new TestBackend(folder.Path);
        var written = backend.Clock.GetUtcNow().AddDays(writtenOnDay).ToUnixTimeSeconds();
        var answer = backend.Send(
            "POST", "/logs/dev", backend.AddPlayer("u").Token, new { records = new[] { Encode($$"""{"logTime":{{written}}}""") } });
        Assert.Equal(0, answer.Data["failed"]!.GetValue<int>());
        var days = 0;
        // Counts how often a day must pass before the folder is empty, so `days - 1` is the last
        // day on which the file was there. A record written 13 days ago goes at the first
        // housekeeping (0), one from 1000 days ahead counts as written today (13), and one 20 days
        // old is accepted but never gets a file (-1).
        for (; Directory.GetFiles(Path.Combine(folder.Path, "logs")).Length > 0; days++)
        {
            backend.Clock.Advance(86_400);
            backend.KeepHouse();
        }

        Assert.Equal(lastDay, days - 1);
    }

    /// <summary>One that runs would go on as before if they weren't named.</summary>
    [Fact]
    public void Games_are_told_whether_records_are_wanted()
    {
        using var folder = new TestFolder();
        foreach (var (store, answer) in (ReadOnlySpan<(string?, string)>)[(folder.Path, "true"), (null, "false")])
        {
            using var backend = new TestBackend(store);
            var settings = backend.AddPlayer("u").Get(TestBackend.App + "/settings");
            Assert.Equal((answer, answer), (settings.Text("FirehoseDevLogEnable"), settings.Text("FirehosePerformanceLogEnabled")));
        }
    }

    [Fact]
    public void Records_take_20_megabytes_at_most_and_the_newest_that_fit_stay()
    {
        using var folder = new TestFolder();
        using var backend = new TestBackend(folder.Path);
        var logs = Directory.CreateDirectory(Path.Combine(folder.Path, "logs")).FullName;
        // Today's `dev` file is too large by itself, yet older ones are still looked at: 9 and 9
        // make 18 megabytes and stay, and another 9 would make 27.
        foreach (var (stream, age, megabytes) in (ReadOnlySpan<(string, int, int)>)[("dev", 0, 30), ("action", 0, 9), ("dev", 1, 9), ("dev", 2, 9)])
        {
            using var file = File.Create(Path.Combine(logs, $"{stream}-{backend.Clock.Day(age)}.jsonl"));
            file.SetLength(megabytes << 20);
        }
        backend.KeepHouse();
        Assert.Equal([$"action-{backend.Clock.Day()}.jsonl", $"dev-{backend.Clock.Day(1)}.jsonl"],
            Directory.GetFiles(logs).Select(Path.GetFileName).Order());
    }

    [Theory]
    [InlineData("/logs/action", false, 401)]
    [InlineData("/logs/..%2Fx", true, 404)]
    [InlineData("/logs/diary", true, 404)]
    public void Strangers_and_other_streams_are_refused(string road, bool isPlayer, int status)
    {
        using var folder = new TestFolder();
        using var backend = new TestBackend(folder.Path);
        Assert.Equal(status,
            backend.Send("POST", road, isPlayer ? backend.AddPlayer("u").Token : null, new { records = new JsonArray() }).Status);
    }

    /// <summary>
    /// Backslashes are doubled because the path is put into JSON text, where a single one would
    /// begin an escape.
    /// </summary>
    private static string Home =>
        Environment.GetFolderPath(Environment.SpecialFolder.UserProfile).Replace("\\", "\\\\", StringComparison.Ordinal);

    private static string Encode(string record) => Convert.ToBase64String(Encoding.UTF8.GetBytes(record));
}
