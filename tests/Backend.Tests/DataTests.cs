/*
 * Checks what a backend stores for a player: documents changed by lists of patches, slots that
 * expire, and the settings all players read. Each test writes through the player made in the
 * constructor and reads back over the same routes, so it judges stored state and not only the
 * status. Where time matters, the test moves the backend's clock instead of waiting. A second
 * player is added where it counts who may see what.
 */
using System.Diagnostics;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Tests;

public sealed class DataTests : IDisposable
{
    private readonly TestBackend _backend = new();
    private readonly TestPlayer _player;

    /// <summary>
    /// xUnit builds the class anew for each test case, so no case sees the documents or slots of
    /// another.
    /// </summary>
    public DataTests() => _player = _backend.AddPlayer("abc");

    public void Dispose() => _backend.Dispose();

    [Fact]
    public void A_new_player_starts_with_energy_and_sound_and_no_device()
    {
        var documents = _player.Get(_player.Me + "/data").Data.AsObject();
        Assert.Equal(50, documents["Inventory"]!["sc"]!["3"]!.GetValue<int>());
        Assert.Equal(1, documents["Settings"]!["so"]!.GetValue<int>());
        // It would name the device that saved last, and make players choose between two saves
        Assert.False(documents.ContainsKey("AppInfo"));
    }

    /// <summary>
    /// What follows the second slash is one key, taken as it stands: /m/~1/b sets the key ~1/b
    /// inside m, and /m/ sets the empty key. Replace creates what is missing, even the object
    /// around it, and remove accepts a key or object that isn't there.
    /// </summary>
    [Theory]
    [InlineData("""{"op":"replace","path":"/n","value":0}""", """{"a":1,"m":{"x":"1"},"n":0}""")]
    [InlineData("""{"op":"replace","path":"/m/y","value":"{\"d\":\"ä+ %2F\"}"}""", """{"a":1,"m":{"x":"1","y":"{\"d\":\"ä+ %2F\"}"}}""")]
    [InlineData("""{"op":"replace","path":"/m/","value":2}""", """{"a":1,"m":{"x":"1","":2}}""")]
    [InlineData("""{"op":"replace","path":"/m/~1/b","value":2}""", """{"a":1,"m":{"x":"1","~1/b":2}}""")]
    [InlineData("""{"op":"replace","path":"/new/k","value":[1,2]}""", """{"a":1,"m":{"x":"1"},"new":{"k":[1,2]}}""")]
    [InlineData("""{"op":"remove","path":"/a","value":null}""", """{"m":{"x":"1"}}""")]
    [InlineData("""{"op":"remove","path":"/m/x","value":null}""", """{"a":1,"m":{}}""")]
    [InlineData("""{"op":"remove","path":"/none/k","value":null}""", """{"a":1,"m":{"x":"1"}}""")]
    public void Patches_change_a_document_as_the_game_means_it(string patch, string expected)
    {
        // Each case starts from {"a":1,"m":{"x":"1"}}.
        _player.Patch("Event", new { op = "replace", path = "/a", value = 1 },
            new { op = "replace", path = "/m", value = new { x = "1" } });
        // The patch goes out as raw text, so that its escapes reach the backend just as the case
        // spells them.
        Assert.Equal(200, _backend.Send("PATCH", _player.Me + "/data/Event", _player.Token, $"[{patch}]").Status);
        Assert.True(JsonNode.DeepEquals(JsonNode.Parse(expected), _player.Get(_player.Me + "/data").Data["Event"]));
    }

    /// <summary>One after the other they took so long that nobody else was answered.</summary>
    [Fact]
    public void Many_patches_take_no_longer_than_as_many_single_ones()
    {
        RemoveAll(100); // the first time, code is translated
        Assert.InRange(RemoveAll(50_000), 0, 12); // half a second where nobody else works; a search through all for each took 15
        // Removing an absent key is accepted, so it is the number of patches that brings the 400.
        // The call before sent 50,001 and passed.
        Assert.Equal(400, _player.Patch("Event", [.. Enumerable.Repeat<object>(new { op = "remove", path = "/m/0" }, 100_001)]).Status);
    }

    /// <summary>
    /// Returns the seconds that one request with count + 1 patches takes. With a count of 3 it
    /// removes /m/1 and /m/2, adds x and then removes /m/0, which leaves {"x":1}. The insertion
    /// between removals checks that order is kept when both kinds are mixed.
    /// </summary>
    private double RemoveAll(int count)
    {
        var entries = Enumerable.Range(0, count).ToList();
        _player.Patch("Event", new { op = "replace", path = "/m", value = entries.ToDictionary(entry => $"{entry}", entry => entry) });
        object[] patches = [.. entries.Skip(1).Select(entry => new { op = "remove", path = $"/m/{entry}" }),
            new { op = "replace", path = "/m/x", value = 1 }, new { op = "remove", path = "/m/0" }];
        // Storing the entries and building the patches stay out of the measured time; reading the
        // document back is within it.
        var watch = Stopwatch.StartNew();
        Assert.Equal(200, _player.Patch("Event", patches).Status);
        Assert.Equal("""{"x":1}""", _player.Get(_player.Me + "/data").Data["Event"]!["m"]!.ToJsonString());
        return watch.Elapsed.TotalSeconds;
    }

    [Fact]
    public async Task A_backend_that_answers_nobody_says_that_it_is_unwell()
    {
        using var isAsked = new ManualResetEventSlim();
        using var mayGoOn = new ManualResetEventSlim();
        var isFirst = true;
        // The callback runs when the backend reads its clock, which lets the test stop a request
        // midway.
        _backend.Clock.Read = () =>
        {
            // Only the first read may block. The health checks below could otherwise hang in this
            // callback as well.
            if (!isFirst) return;
            isFirst = false;
            isAsked.Set();
            mayGoOn.Wait();
        };
        var asking = Task.Run(() => _player.Get(_player.Me + "/data"));
        // Without this wait, health could be asked before the request has got stuck, and the 503
        // would depend on timing.
        isAsked.Wait();
        Assert.Equal(200, _backend.Health);
        // Being busy is not yet being unwell: the same stuck request gives 200 before these eleven
        // seconds and 503 after them.
        _backend.Clock.Advance(11);
        Assert.Equal(503, _backend.Health);
        // The request has to be released before it is awaited, or the test would never end.
        mayGoOn.Set();
        Assert.Equal(200, (await asking).Status);
        Assert.Equal(200, _backend.Health);
    }

    /// <summary>
    /// The wrong patches are an unknown op, a path without its leading slash, an empty top-level
    /// key, half a surrogate pair in path or value, and something that is no object.
    /// </summary>
    [Theory]
    [InlineData("""{"op":"add","path":"/b","value":1}""")]
    [InlineData("""{"op":"replace","path":"b","value":1}""")]
    [InlineData("""{"op":"replace","path":"/","value":1}""")]
    [InlineData("""{"op":"replace","path":"/\ud800","value":1}""")]
    [InlineData("""{"op":"replace","path":"/b","value":"\ud800"}""")]
    [InlineData("17")]
    public void Nothing_of_a_list_counts_if_one_patch_is_wrong(string patch)
    {
        var answer = _backend.Send("PATCH", _player.Me + "/data/Event", _player.Token, $$"""[{"op":"replace","path":"/a","value":1},{{patch}}]""");
        Assert.Equal(400, answer.Status);
        // The valid first patch would have created Event, so null shows that the list is applied
        // whole or not at all.
        Assert.Null(_player.Get(_player.Me + "/data").Data["Event"]);
    }

    [Fact]
    public void Players_and_documents_have_their_limits()
    {
        Assert.Equal(400, _player.Patch("..%2Fx", new { op = "replace", path = "/a", value = 1 }).Status);
        // The text alone fills the 4 MiB, and the document around it goes over. In the same way
        // the quotes push the 64 KiB note below over its limit.
        Assert.Equal(413, _player.Patch("Event", new { op = "replace", path = "/a", value = new string('x', 4 * 1024 * 1024) }).Status);
        Assert.Equal(413, _player.Put("note", new string('x', 64 * 1024)).Status);
        Assert.Equal(414, _player.Get("/" + new string('x', 16 * 1024)).Status);
        Assert.Equal(413, _backend.Send("POST", "/batch", _player.Token, new string(' ', (16 * 1024 * 1024) + 1)).Status);
        // The refused note above takes up no place, so sixteen slots still fit. The seventeenth
        // name is refused, while writing to an existing one goes on working.
        for (var i = 0; i < 16; i++) Assert.Equal(200, _player.Put("slot" + i, i).Status);
        Assert.Equal(400, _player.Put("one.more", 1).Status);
        Assert.Equal(200, _player.Put("slot3", 4).Status);
    }

    [Fact]
    public void Others_see_a_players_profile_and_nothing_else()
    {
        var other = _backend.AddPlayer("other");
        _player.Patch("Common", new { op = "replace", path = "/na", value = new string('n', 50) },
            new { op = "replace", path = "/fbid", value = "secret" });

        var seen = other.Get(_player.Me + "/data").Data.AsObject();
        // The list may be parted by an encoded or a plain comma. Ids that lead to no player here
        // are left out and don't fail the request.
        var many = other.Get($"{TestBackend.App}/data/Common?users={_player.Id}%2C99999.isle,7.else").Data.AsObject();
        Assert.Equal(["Common"], seen.Select(document => document.Key));
        Assert.Equal([_player.Id], many.Select(player => player.Key));
        Assert.All([seen["Common"]!, many[_player.Id]!], profile =>
        {
            Assert.Equal(new string('n', 40), profile["na"]!.GetValue<string>());
            Assert.Null(profile["fbid"]);
        });
        Assert.Equal(403, other.Get($"{TestBackend.App}/data/Inventory?users={_player.Id}").Status);

        // The fox takes two chars, which makes 41. A cut at 40 would keep half of it, so the name
        // ends at 39.
        _player.Patch("Common", new { op = "replace", path = "/na", value = new string('n', 39) + "🦊" }); // it would be cut in two
        Assert.Equal(new string('n', 39), other.Get(_player.Me + "/data").Data["Common"]!["na"]!.GetValue<string>());
    }

    /// <summary>
    /// Each value has the wrong type or shape for its field; 1e20, for one, is beyond a 64-bit
    /// integer.
    /// </summary>
    [Theory]
    [InlineData("/l", "[]")]
    [InlineData("/l", "\"7\"")]
    [InlineData("/l/0", "1")]
    [InlineData("/na", "{}")]
    [InlineData("/aid", "1e20")]
    [InlineData("/optout", "true")]
    public void Nobody_puts_into_their_profile_what_the_games_of_others_can_not_read(string path, string value)
    {
        // The good name comes first, so finding default.name afterwards proves that the bad patch
        // undid it too.
        string[] patches = ["""{"op":"replace","path":"/na","value":"Maren"}""", $$"""{"op":"replace","path":"{{path}}","value":{{value}}}"""];
        Assert.Equal(400, _backend.Send("PATCH", _player.Me + "/data/Common", _player.Token, $"[{string.Join(',', patches)}]").Status);
        Assert.Equal("default.name", _player.Get(_player.Me + "/data").Data["Common"]!["na"]!.GetValue<string>());
    }

    [Fact]
    public void A_slot_gives_back_what_was_written_until_its_time_is_over()
    {
        Assert.Equal(404, _player.Get(_player.Me + "/tmpdata/session").Status);
        _player.Put("session", "game a", ttl: 60);
        // Written with a plain + and read as %2B, this key shows that a plus in a path is no
        // blank, and that the case of the hex digits in %2F doesn't matter.
        _player.Put("a%2Fb+c", new { list = new[] { 1 } });

        var slot = _player.Get(_player.Me + "/tmpdata/session").Data;
        Assert.Equal(("game a", 60), (slot["value"]!.GetValue<string>(), slot["ttl"]!.GetValue<int>()));
        Assert.Equal(1, _player.Get(_player.Me + "/tmpdata/a%2fb%2Bc").Data["value"]!["list"]![0]!.GetValue<int>());
        // A slot with a ttl of 60 is already gone at 60, not only after it.
        _backend.Clock.Advance(60);
        Assert.Equal(404, _player.Get(_player.Me + "/tmpdata/session").Status);
        Assert.Equal(403, _player.Put("clanMsgBlock", "").Status);
    }

    /// <summary>One without a mark is of a game that knows none yet.</summary>
    [Theory]
    [InlineData("", 200)]
    [InlineData("?session=a", 409)]
    [InlineData("?session=b", 200)]
    public void A_save_counts_only_as_long_as_no_other_game_has_begun(string mark, int status)
    {
        // No session is stored yet, so there is nothing for a mark to clash with and each of them
        // passes.
        Assert.Equal(200, Save());
        _player.Put("session", "a", ttl: 60);
        // This replaces a, so a save marked a is now refused. Once the slot has expired, the same
        // save counts again.
        _player.Put("session", "b", ttl: 60);
        Assert.Equal(status, Save());
        _backend.Clock.Advance(60);
        Assert.Equal(200, Save());

        int Save() =>
            _player.Do("PATCH", $"{_player.Me}/data/Event{mark}", new[] { new { op = "replace", path = "/a", value = 1 } }).Status;
    }

    [Fact]
    public void Settings_are_texts_whatever_they_hold()
    {
        // The values must be JSON strings even where they hold JSON, so versionCheckGgl is parsed
        // a second time below.
        var settings = _player.Get(TestBackend.App + "/settings").Data.AsObject();
        Assert.All(settings, setting => Assert.Equal(System.Text.Json.JsonValueKind.String, setting.Value!.GetValueKind()));
        // No save loads without it
        Assert.Equal("0.0.1", JsonNode.Parse(settings["versionCheckGgl"]!.GetValue<string>())!["minVer"]!.GetValue<string>());
    }

    [Fact]
    public void Whoever_asks_for_what_is_not_there_hears_so()
    {
        // A missing clan is a 404, but its requests are an empty list with a count of 0. A route
        // that doesn't exist carries an error code of its own.
        Assert.Equal(404, _player.Get(_player.Me + "/clan").Status);
        Assert.Equal(0, _player.Get(_player.Me + "/clans/requests?extend=1").Data["count"]!.GetValue<int>());
        Assert.Equal((404, "route-not-found"), (_player.Get("/apps/isle/leagues").Status, _player.Get("/apps/isle/leagues").ErrorCode));
        Assert.Equal(404, _player.Get("/apps/other/settings").Status);
    }
}
