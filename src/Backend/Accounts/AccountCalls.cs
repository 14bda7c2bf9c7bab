/*
 * Answers the calls by which a game gets a token, creates a player, reads their details and
 * deletes them. CreateToken issues a token for no player, or hands over to LogIn, which proves an
 * identity and finds its account first. CreateUser proves the identity the same way but gives no
 * token, so a password login has to follow. Details and Delete take their player from the login of
 * the call, not from its body.
 */
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Accounts;

/// <summary>Logging in, making a player, and what a player may know of themselves.</summary>
/// <param name="onJoined">Hears which player has begun with an identity, and of which vendor.</param>
/// <param name="sayGoodbye">Told of a player who goes for good, while they are still there.</param>
internal sealed class AccountCalls(
    AccountStore accounts, TokenStore tokens, DocumentStore documents, Credentials credentials, BackendSecrets secrets,
    Action<long, string> onJoined, Action<long> sayGoodbye, BackendOptions options)
{
    private const int GivenBack = 2000;

    private string Scope => "user:app." + options.AppId;

    public Outcome CreateToken(Call call)
    {
        var body = call.ReadObject();
        if (!secrets.AreOfClient(body.Text("client_id"), body.Text("client_secret")) || body.Text("scope") != Scope)
            return Outcome.InvalidCredentials;
        return body.Text("grant_type") switch
        {
            "client_credentials" => Issue(0),
            "password" => LogIn(body.Text("username") ?? "", body.Text("password")),
            _ => Outcome.BadRequest,
        };
    }

    public Outcome CreateUser(Call call)
    {
        var body = call.ReadObject();
        var (vid, uvid) = (body.Text("vid"), body.Text("uvid") ?? "");
        if (!credentials.Prove(vid, uvid, body.Text("credentials"))) return Outcome.InvalidCredentials;
        // A deleted player's identity keeps its digest and is still found here, so it never begins
        // a new player; LogIn then refuses it.
        if (accounts.Find(vid!, uvid) is { } known)
            return body.Number("crm") == 1 ? Outcome.Ok(Describe(known, GivenBack)) : Outcome.Refused(409, "user-exists");

        // The number sent as offlineId is kept only if it is free and in range; otherwise one is
        // derived from the identity.
        var account = accounts.Create(vid!, uvid, body.Text("lang"), body.Number("offlineId"));
        documents.Begin(account.Number);
        onJoined(account.Number, vid!);
        return Outcome.Ok(Describe(account, null));
    }

    public Outcome Details(Call call)
    {
        // Needs the login of a player: numbers start at 100000, so 0 finds no account. Deleted
        // accounts keep their row.
        var account = accounts.Find(call.Player)!;
        var app = new JsonObject
        {
            ["appuid"] = IdOf(account),
            ["cntc"] = Account.Country,
            ["dvc"] = new JsonArray(),
            ["sut"] = account.RoleOr(options.Role),
            ["tmc"] = WireText.Of(account.Created),
        };
        if (account.Language != null) app["lang"] = account.Language;
        // Device ids work like passwords, so a login by page doesn't get them. Marks still go out,
        // as they are only the first 16 hex digits of a digest.
        return Outcome.Secret(new JsonObject
        {
            ["apps"] = new JsonArray(app),
            ["vendors"] = new JsonArray([.. accounts.IdentitiesOf(account.Number)
                .Where(identity => !call.Login.IsByPage || identity.Vid != Vendors.Device).Select(Describe)]),
            ["marks"] = new JsonArray([.. accounts.MarksOf(account.Number).Select(mark => JsonValue.Create(mark))]),
        });
    }

    /// <summary>Devices aren't kept: the game only wants to hear that it told.</summary>
    public Outcome RegisterDevice(Call call) => Outcome.Ok(new JsonObject { ["deviceid"] = "", ["tmc"] = "0", ["vid"] = "" });

    /// <summary>The player's own wish, and for good.</summary>
    public Outcome Delete(Call call)
    {
        if (call.Login.IsByPage) return Outcome.Forbidden;
        // Must come before the deletion, which removes the rows that tie the player to others.
        sayGoodbye(call.Player);
        accounts.Delete(call.Player);
        return Outcome.Ok();
    }

    private Outcome LogIn(string username, string? password)
    {
        // The last @ divides, so an id may contain one: "a@b@ggs" gives "a@b" at "ggs". Without
        // any, the id is empty and Prove fails.
        var at = username.LastIndexOf('@');
        var (vid, uvid) = (username[(at + 1)..], username[..Math.Max(at, 0)]);
        if (!credentials.Prove(vid, uvid, password)) return Outcome.InvalidCredentials;
        if (accounts.Find(vid, uvid) is not { } account) return Outcome.UnknownUser;
        // Checked only after the proof, so the state of an account is told to nobody else.
        if (account.Refusal is { } refusal) return refusal;

        accounts.Refresh(vid, uvid);
        return Issue(account.Number, vid);
    }

    private Outcome Issue(long player, string? vid = null)
    {
        // The vendor is stored with the token; from it TokenStore.Find later tells a login by
        // page.
        var token = new JsonObject
        {
            ["access_token"] = tokens.Issue(player, vid),
            ["expires_in"] = WireText.Of(TokenStore.LifetimeSeconds),
            ["token_type"] = "bearer",
            ["scope"] = Scope,
        };
        if (player != 0) token["uid"] = AppUserId.Format(player, options.AppId);
        return Outcome.Ok(token);
    }

    private JsonObject Describe(Account account, int? status)
    {
        var answer = new JsonObject { ["appuid"] = IdOf(account), ["tmc"] = WireText.Of(account.Created) };
        if (status != null) answer["crs"] = status;
        return answer;
    }

    /// <summary>
    /// Here id and vendor are joined by a point, while LogIn expects an @.
    /// </summary>
    private static JsonNode Describe(Identity identity) =>
        new JsonObject { ["vuid"] = $"{identity.Uvid}.{identity.Vid}", ["tmc"] = WireText.Of(identity.Added) };

    private string IdOf(Account account) => AppUserId.Format(account.Number, options.AppId);
}
