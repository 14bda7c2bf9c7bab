using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend;

/// <summary>Drawn at the first run and kept beside the store, readable for its owner only.</summary>
internal sealed record BackendSecrets(string ClientSecret, string IdentitySecret, string StoreKey)
{
    private const string ClientId = "game";
    private const string FileName = "secrets.json";

    public static BackendSecrets LoadOrMake(string? folder)
    {
        if (folder == null) return Make();
        var path = Path.Combine(folder, FileName);
        if (Load(path) is { } known) return known;

        // Another backend may begin here at the same moment: both go on with what the first of them has written.
        PrivateFiles.CreateFolder(folder);
        using var turn = PrivateFiles.TakeTurn(folder);
        if (Load(path) is { } theirs) return theirs;
        var secrets = Make();
        PrivateFiles.Begin(path, Encoding.UTF8.GetBytes(secrets.ToJson()));
        return secrets;
    }

    public static BackendSecrets? Find(string folder) => Load(Path.Combine(folder, FileName));

    /// <summary>Signs for the pages of the harbour book. No game knows it, and it can be lost no sooner than the others.</summary>
    public string BookSecret => Convert.ToBase64String(HMACSHA256.HashData(Encoding.UTF8.GetBytes(StoreKey), "harbour book"u8));

    public BackendAccess AccessTo(string address, string appId) => new(address, appId, ClientId, ClientSecret, IdentitySecret);

    public bool AreOfClient(string? clientId, string? clientSecret) =>
        clientId == ClientId && clientSecret != null && SecretText.AreEqual(clientSecret, ClientSecret);

    public override string ToString() => nameof(BackendSecrets);

    private static BackendSecrets Make() => new(Draw(), Draw(), Draw());

    private static string Draw() => Convert.ToBase64String(RandomNumberGenerator.GetBytes(32));

    private string ToJson() => new JsonObject
    {
        [nameof(ClientSecret)] = ClientSecret,
        [nameof(IdentitySecret)] = IdentitySecret,
        [nameof(StoreKey)] = StoreKey,
    }.ToJsonString();

    // Lost or damaged secrets cost nothing but a new login: players are found by what the game knows of them.
    private static BackendSecrets? Load(string path)
    {
        if (!File.Exists(path)) return null;
        try
        {
            return StrictJson.Parse(File.ReadAllBytes(path)) is JsonObject stored
                && stored.Text(nameof(ClientSecret)) is { Length: > 0 } client
                && stored.Text(nameof(IdentitySecret)) is { Length: > 0 } identity
                && stored.Text(nameof(StoreKey)) is { Length: > 0 } store
                    ? new BackendSecrets(client, identity, store)
                    : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
