/*
 * Plays the part of one player against a test backend, so that clan tests read as what people do.
 * A ClanPlayer adds its player once and sends its requests with the token of its latest login.
 * Wait moves the clock and logs in again, which replaces the player that Id, Me and Send read. The
 * clock belongs to the backend, so it moves for the other players there too. ChatEntry turns the
 * JSON of chat messages into records that tests can compare.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Tests;

/// <summary>What a game asks for its player's clan.</summary>
internal sealed class ClanPlayer
{
    private readonly string _uvid;
    private TestPlayer _player;

    public ClanPlayer(TestBackend backend, string uvid, int level = 15, string name = "Ada")
    {
        (Backend, _uvid) = (backend, uvid);
        _player = backend.AddPlayer(uvid);
        _player.Patch("Common", new { op = "replace", path = "/l", value = level }, new { op = "replace", path = "/na", value = name });
    }

    public TestBackend Backend { get; }
    public string Id => _player.Id;
    public string Me => _player.Me;

    /// <summary>Plays on after some time.</summary>
    public ClanPlayer Wait(long seconds)
    {
        // Zero leaves the time alone and just logs in again; a negative number turns the clock
        // back. Other players keep their old login until Wait is called on them, if only with 0.
        Backend.Clock.Advance(seconds);
        _player = Backend.LogIn(_uvid);
        return this;
    }

    /// <summary>
    /// A road with a leading slash goes out as it is. Others are taken below the clans: 15/requests
    /// becomes App/clans/15/requests.
    /// </summary>
    public TestAnswer Send(string method, string road, object? body = null, string? requestId = null) =>
        Backend.Send(method, road.StartsWith('/') ? road : $"{TestBackend.App}/clans/{road}", _player.Token, body, requestId);

    public TestAnswer Get(string road) => Send("GET", road);

    public TestAnswer Join(int clan) => Send("POST", $"{clan}/members", new { userId = Id });

    /// <summary>1: owner, 2: member, 3: moderator; 0: they don't live there.</summary>
    public int RankIn(int clan) => Get($"{clan}/members/{Id}") is { Status: 200 } answer ? answer.Data["type"]!.GetValue<int>() : 0;

    public TestAnswer Found(string name, string howToJoin = "open", int level = 1) => Send("POST", TestBackend.App + "/clans", new
    {
        name,
        description = "",
        emblem = """{"1":"3","2":"8"}""",
        howToJoin,
        country = "US",
        language = "en",
        requirements = new { level },
        createdBy = (string?)null,
    });

    /// <summary>
    /// The id has to be the sender's own, as the backend forbids text under somebody else's.
    /// </summary>
    public TestAnswer Say(int clan, string text) =>
        Send("POST", $"{clan}/messages",
            new { type = "ClanChatMessage", exp = 2592000, message = new { m = text, typ = 0, id = Id, name = "Ada", cd = "" } });

    /// <summary>What comes after they have said something.</summary>
    public List<ChatEntry> Answers(int clan, string text, int seconds)
    {
        // The time of the written line is the mark. Later lines must be strictly greater, so the
        // player's own line is left out.
        var written = ChatEntry.Read(Say(clan, text).Data);
        return [.. Wait(seconds).Chat(clan).Where(line => line.Time > written.Time)];
    }

    /// <summary>
    /// Runs for two days (172800 seconds) by the backend's clock. At 6 per user, the usual goal of
    /// 60 takes ten helpers.
    /// </summary>
    public TestAnswer AskForEnergy(int clan, string? requestId = null, int goal = 60, object? assets = null)
    {
        var now = Backend.Clock.GetUtcNow().ToUnixTimeSeconds();
        return Send("POST", $"{clan}/counters", new
        {
            type = "Request",
            phase = "New",
            startDate = now,
            endDate = now + 172800,
            exp = now + 172800,
            data = new { UserName = "Ada" },
            tasks = new[
                ] { new { goal, current = 0, conditions = new { maxAmountPerUser = 6 },
                on = new { progress = Array.Empty<object>(), complete = new[] { new { assets = assets ?? Array.Empty<object>() } } } } },
        }, requestId);
    }

    /// <summary>The newest ones, the oldest first.</summary>
    public List<ChatEntry> Chat(int clan, int count = 100) =>
        [.. Get($"{clan}/messages?_cursor=9999999999&_limit=-{count}").Data.AsArray().Select(ChatEntry.Read)];

    public List<JsonNode> Letters(string type) =>
        [.. Get(Me + "/messages").Data.AsArray().Where(letter => letter!["type"]!.GetValue<string>() == type).Select(letter => letter!)];
}

internal sealed record ChatEntry(string Id, string From, int Kind, string Name, string Text)
{
    /// <summary>
    /// The id doubles as the time. The invariant culture keeps its dot a decimal point whatever the
    /// machine's settings are.
    /// </summary>
    public double Time => double.Parse(Id, CultureInfo.InvariantCulture);
    /// <summary>
    /// Goes by length: 999.isle has eight characters and is a neighbour, 1000.isle has nine and is
    /// not.
    /// </summary>
    public bool IsFromNeighbour => From.Length < "1000.isle".Length;

    /// <summary>
    /// A missing field throws and so fails the test at once.
    /// </summary>
    public static ChatEntry Read(JsonNode? message) => new(
        message!["mid"]!.GetValue<string>(), message["from"]!.GetValue<string>(), message["message"]!["typ"]!.GetValue<int>(),
        message["message"]!["name"]!.GetValue<string>(), message["message"]!["m"]!.GetValue<string>());
}
