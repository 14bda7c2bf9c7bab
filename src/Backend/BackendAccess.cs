namespace BrindleCove.Backend;

/// <summary>What a game needs to know to play with a backend. It holds secrets: keep it in memory.</summary>
/// <param name="Address">Without a slash at the end.</param>
/// <param name="IdentitySecret">Signs the identity of a device.</param>
public sealed record BackendAccess(string Address, string AppId, string ClientId, string ClientSecret, string IdentitySecret)
{
    /// <summary>
    /// For a game that plays with a backend in a process of its own, on the same machine. Only that one draws its secrets: none if there
    /// are none in the folder.
    /// </summary>
    public static BackendAccess? Find(string address, BackendOptions options) =>
        BackendSecrets.Find(options.StoreFolder!)?.AccessTo(address, options.AppId);

    // The generated text would show the secrets.
    public override string ToString() => $"{nameof(BackendAccess)} {Address}";
}
