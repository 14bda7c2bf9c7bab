/*
 * Runs a backend within the test process and plays the game's part towards it. Send turns its
 * arguments into an ApiRequest, hands that straight to the BackendApplication and parses the
 * answer as JSON; tokens, users, batches and stored data go through it. A player comes about in
 * three steps: a client token, a user created with it, then a token of the user's own, which
 * TestPlayer adds to its requests. The application, its clock and its log live as long as the
 * TestBackend, which must be disposed.
 */
using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Tests;

/// <summary>A backend without a network, and what a game does to talk to it.</summary>
internal sealed class TestBackend : IDisposable
{
    public const string App = "/apps/isle";

    private readonly BackendApplication _application;

    public TestBackend(string? storeFolder = null, ManualTime? clock = null, BackendOptions? options = null)
    {
        // The test and the backend hold the same clock object, so a test that moves Clock moves
        // the backend's time.
        Clock = clock ?? new ManualTime();
        // What is set here wins over the caller's options: a Seed or Clock in them is replaced.
        // Logs are taken only if there is a folder to store them in.
        _application = new BackendApplication((options ?? new BackendOptions()) with
        {
            AppId = "isle",
            StoreFolder = storeFolder,
            TakesLogs = storeFolder != null,
            Seed = "test",
            Clock = Clock,
            Log = Keep,
            LogFault = Keep,
        });
        Access = _application.AccessAt("http://test");
    }

    public ManualTime Clock { get; }
    public BackendAccess Access { get; }
    public List<string> Log { get; } = [];

    public TestAnswer Send(string method, string target, string? token = null, object? body = null, string? requestId = null)
    {
        // A string goes out as it is, which lets a test send broken JSON; null becomes an empty
        // body, and other objects are serialized.
        var text = body as string ?? (body == null ? "" : JsonSerializer.Serialize(body));
        var answer = _application.Answer(new Api.ApiRequest(method, target)
        {
            Body = Encoding.UTF8.GetBytes(text),
            Authorization = token == null ? null : "bearer " + token,
            RequestId = requestId,
        });
        // The body has to be a JSON object, or this throws. Health therefore asks the application
        // itself and looks at the status alone.
        return new TestAnswer(answer.Status, JsonNode.Parse(answer.Body)!.AsObject());
    }

    /// <summary>The status with which it says how it is.</summary>
    public int Health => _application.Answer(new Api.ApiRequest("HEAD", "/health")).Status;

    public TestAnswer RequestToken(string? uvid = null, string? credential = null, string? secret = null, string vid = "anon") =>
        Send("POST", "/oauth2/token", body: new
        {
            client_id = Access.ClientId,
            client_secret = secret ?? Access.ClientSecret,
            scope = "user:app.isle",
            grant_type = uvid == null ? "client_credentials" : "password",
            username = $"{uvid}@{vid}",
            password = credential ?? Prove(uvid ?? ""),
        });

    public TestAnswer CreateUser(string uvid, int? crm = null, string? requestId = null) => Send(
        "POST", App + "/users", RequestToken()
            .Text("access_token"), new { uvid, vid = "anon", credentials = Prove(uvid), crm, type = "1" }, requestId);

    /// <summary>A new player, logged in.</summary>
    public TestPlayer AddPlayer(string uvid)
    {
        // The answer is dropped here; a test about refused users has to call CreateUser itself.
        CreateUser(uvid);
        return LogIn(uvid);
    }

    public TestPlayer LogIn(string uvid)
    {
        var token = RequestToken(uvid);
        return new TestPlayer(this, token.Text("uid"), token.Text("access_token"));
    }

    /// <summary>
    /// The time of issue is fixed, so the same uvid and secret give the same proof each time.
    /// </summary>
    public string Prove(string uvid) => Sign(JsonSerializer.Serialize(new { user_id = uvid, algorithm = "HMAC-SHA256", issued_at = 1 }));

    public string Sign(string identity)
    {
        var payload = Convert.ToBase64String(Encoding.UTF8.GetBytes(identity));
        // The signature covers the Base64 text, not the JSON within it. It is written in the URL
        // alphabet, the payload in the ordinary one, with a dot between them.
        return Base64Url.EncodeToString(
            HMACSHA256.HashData(Encoding.UTF8.GetBytes(Access.IdentitySecret), Encoding.UTF8.GetBytes(payload))) + "." + payload;
    }

    public bool Give(string user, Messages.SupportGift gift) => _application.Give(user, gift);
    public bool Change(string user, string? state, string? role = null) => _application.Change(user, state, role);
    public void KeepHouse() => _application.KeepHouse();
    public void Dispose() => _application.Dispose();

    // The backend answers on many threads.
    private void Keep(string line)
    {
        lock (Log) Log.Add(line);
    }
}

internal sealed record TestPlayer(TestBackend Backend, string Id, string Token)
{
    public string Me => $"{TestBackend.App}/users/{Id}";

    public TestAnswer Get(string target) => Backend.Send("GET", target, Token);

    /// <summary>
    /// The patches go out as a JSON array, even a single one; none at all makes "[]".
    /// </summary>
    public TestAnswer Patch(string keyword, params object[] patches) => Backend.Send("PATCH", $"{Me}/data/{keyword}", Token, patches);

    public TestAnswer Do(string method, string target, object? body = null) => Backend.Send(method, target, Token, body);

    public TestAnswer Put(string slot, object value, long ttl = 100) =>
        Backend.Send("PUT", $"{Me}/tmpdata/{slot}", Token, new { ttl, value });

    /// <summary>The entries of the answer.</summary>
    public List<JsonObject> Batch(params object[] requests) =>
        [.. Backend.Send("POST", "/batch", Token, new { requests }).Data["responses"]!.AsArray().Select(entry => entry!.AsObject())];
}

internal sealed record TestAnswer(int Status, JsonObject Body)
{
    public JsonNode Data => Body["data"]!;
    /// <summary>
    /// Null if the answer holds no error, so a test can also assert that nothing was refused.
    /// </summary>
    public string? ErrorCode => Body["error"]?["code"]?.GetValue<string>();
    public string Text(string member) => Data[member]!.GetValue<string>();
}
