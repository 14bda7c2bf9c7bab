using BrindleCove.Backend;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Game.Start;

namespace BrindleCove.Desktop;

/// <summary>
/// The backend that runs along in the game's process, unless the player has one that runs by itself. It gets up on other
/// threads while the game loads. Dispose it after the game, whose last save it still takes.
/// </summary>
public sealed class OwnBackend : IDisposable
{
    private readonly StartOptions _options;
    private readonly BackendAccess? _foreign;
    private Task<LocalBackend?>? _backend;

    private OwnBackend(StartOptions options)
    {
        _options = options;
        _foreign = options.Backend is { } address ? FindSecrets(options.Secrets, address) : null;
    }

    /// <summary>
    /// What the game must know of it. If it can't run, the address leads nowhere and the game is played without a
    /// backend. Each new start of the game within this process tries again: the player may have made room on the disk.
    /// </summary>
    public WispConfig Config
    {
        get
        {
            if (Access is not { } access) return new WispConfig { Endpoint = "http://127.0.0.1:0" };
            var (address, appId, clientId, clientSecret, identitySecret) = access;
            return new WispConfig
            {
                Endpoint = address,
                AppId = appId,
                ClientId = clientId,
                ClientSecret = clientSecret,
                AnonVendor = identitySecret,
                SendsLogs = _options.SendsLogs,
                ContentUrl = _options.Bundles == null ? null : address + "/content/",
            };
        }
    }

    private BackendAccess? Access => _foreign ?? Running()?.Access;

    /// <exception cref="ArgumentException">Nobody knows the secrets of the backend that the player has chosen.</exception>
    public static OwnBackend For(StartOptions options) => new(options);

    /// <summary>Whoever asks for its <see cref="Config"/> waits for it; so begin before.</summary>
    public void GetUp()
    {
        if (_foreign == null) _backend = Task.Run(() => Open(_options));
    }

    public void Dispose() => _backend?.GetAwaiter().GetResult()?.DisposeAsync().AsTask().GetAwaiter().GetResult();

    private LocalBackend? Running()
    {
        if (_backend == null || HasFailed(_backend))
        {
            Dispose();
            GetUp();
        }

        return _backend!.GetAwaiter().GetResult();
    }

    private static bool HasFailed(Task<LocalBackend?> backend) =>
        backend.IsCompleted && backend.GetAwaiter().GetResult() is not { Ready.IsFaulted: false };

    private static BackendAccess FindSecrets(string folder, string address) =>
        BackendAccess.Find(address, new BackendOptions { StoreFolder = folder })
        ?? throw new ArgumentException($"No backend keeps its secrets in {folder}. Name the folder of its store with --secrets.");

    private static LocalBackend? Open(StartOptions options)
    {
        try
        {
            return LocalBackend.Start(new BackendOptions
            {
                StoreFolder = BackendOptions.FolderBeside(options.DataFolder),
                NewPlayer = options.SaveIsland is { } island
                    ? OpenIsland.SaveFor(island, ContentFolder.Find())
                    : new Dictionary<string, string>(),
                Role = options.IsStaff ? "staff" : "",
                TakesLogs = options.SendsLogs,
                ContentFolder = options.Bundles,
                LogFault = Terminal.Complain,
            });
        }
        catch (Exception error)
        {
            Terminal.Complain($"The backend can't start: {error.Message}");
            return null;
        }
    }
}
