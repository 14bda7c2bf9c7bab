/*
 * Checks requests that come in a batch, and requests that come twice. Each entry of a batch gets
 * its own code and is checked for its owner, while all entries share a limit on the length of the
 * answer. A repeated request id gets the stored answer for a while, unless the first attempt was
 * refused.
 */
namespace BrindleCove.Backend.Tests;

public sealed class BatchTests : IDisposable
{
    private readonly TestBackend _backend = new();
    private readonly TestPlayer _player;

    public BatchTests() => _player = _backend.AddPlayer("abc");

    public void Dispose() => _backend.Dispose();

    [Fact]
    public void An_entry_that_fails_undoes_only_itself()
    {
        var entries = _player.Batch(
            Patch("Event", """[{"op":"replace","path":"/a","value":1}]"""),
            Patch("Quests", """[{"op":"replace","path":"/a","value":1},{"op":"move"}]"""),
            new { method = "GET", path = _player.Me + "/tmpdata/none" },
            new { method = "GET", path = _player.Me + "/data" },
            new { method = "POST", path = "/batch", body = """{"requests":[]}""" },
            new { method = "POST", path = "/oauth2/token", body = "{}" },
            Patch("Event", "[{"),
            new { nonsense = 1 });

        // In the order of the entries. A batch within a batch, a login within a batch and an entry
        // without method and path all get 400, and the others go on.
        Assert.Equal([200, 400, 404, 200, 400, 400, 400, 400], entries.Select(entry => entry["code"]!.GetValue<int>()));
        Assert.Equal("slot-not-found", entries[2]["data"]!["error"]!["code"]!.GetValue<string>());
        Assert.NotNull(entries[3]["data"]!["Event"]);
        // The first operation for Quests was valid, the second wasn't, so neither is kept. Event,
        // from an earlier entry, can already be read.
        Assert.Null(entries[3]["data"]!["Quests"]);
        Assert.All(entries, entry => Assert.NotNull(entry["data"]));
    }

    [Fact]
    public void A_short_request_can_not_ask_for_an_endless_answer()
    {
        // Together 12 million letters, so each read of all data is that long. Three reads, 36
        // million, still fit; the fourth gets 413, and so do all after it.
        for (var i = 0; i < 3; i++)
            Assert.Equal(200,
                _player.Patch("Event" + (char)('a' + i), new { op = "replace", path = "/a", value = new string('x', 4_000_000) }).Status);
        var read = new { method = "GET", path = _player.Me + "/data" };
        var codes = _player.Batch([.. Enumerable.Repeat(read, 200)]).ConvertAll(entry => entry["code"]!.GetValue<int>());
        Assert.Equal([.. Enumerable.Repeat(200, 3), .. Enumerable.Repeat(413, 197)], codes);
    }

    [Fact]
    public void Each_entry_is_checked_for_its_owner()
    {
        var other = _backend.AddPlayer("other");
        var entry = other.Batch(Patch("Event", """[{"op":"replace","path":"/a","value":1}]""")).Single();
        Assert.Equal(403, entry["code"]!.GetValue<int>());
        Assert.Null(_player.Get(_player.Me + "/data").Data["Event"]);
    }

    [Fact]
    public void A_repeated_request_is_answered_and_not_done_again()
    {
        // Without the id the second request would get 409, as the one with id B does. After 900
        // seconds id A is forgotten, too.
        var first = _backend.CreateUser("new", requestId: "A");
        var repeated = _backend.CreateUser("new", requestId: "A");
        Assert.Equal((200, first.Body.ToJsonString()), (repeated.Status, repeated.Body.ToJsonString()));
        Assert.Equal(409, _backend.CreateUser("new", requestId: "B").Status);

        _backend.Clock.Advance(900);
        Assert.Equal(409, _backend.CreateUser("new", requestId: "A").Status);
    }

    [Fact]
    public void A_request_that_was_refused_may_be_tried_again()
    {
        var road = _player.Me + "/data/Event";
        // The same id with another body is carried out, since refusals aren't kept.
        Assert.Equal(400, _backend.Send("PATCH", road, _player.Token, "[1]", "A").Status);
        Assert.Equal(200, _backend.Send("PATCH", road, _player.Token, "[]", "A").Status);
    }

    /// <summary>
    /// The body is JSON as text, not a nested object, so tests can also send broken JSON.
    /// </summary>
    private object Patch(string keyword, string body) => new { method = "PATCH", path = $"{_player.Me}/data/{keyword}", body };
}
