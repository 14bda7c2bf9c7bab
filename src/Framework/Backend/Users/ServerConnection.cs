using System.Collections;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Sync;

namespace BrindleCove.Framework.Backend.Users;

/// <summary>
/// The client in use and whether it reaches the backend. The client is never replaced, since others hold it: a new login
/// hands its token to the old one.
/// </summary>
internal sealed class ServerConnection(SignalBus signalBus, ServerSettings settings, ConnectionManager network, Component host)
{
    /// <summary>So long a backend that gave no login or token is left alone.</summary>
    private const int BusySeconds = 20;
    private const int TokenMarginSeconds = 300;
    private const int SettingsPeriodSeconds = 300;
    private const int DefaultLossSeconds = 30;

    private Routine? _settingsLoop;
    private Routine? _nextTry;

    public event Action? Connected;
    public event Action? Disconnected;

    /// <summary>The backend now gives another player: the old id, the new one.</summary>
    public event Action<string, string>? OtherPlayer;

    /// <inheritdoc cref="WispCoreClient.PlayerRefused"/>
    public event Action? PlayerRefused;

    public PelkoStatus Status { get; set; }
    public WispCoreClient? Client { get; private set; }
    public UserHelper? UserHelper { get; private set; }
    public DataProvider? DataProvider { get; private set; }

    public void Use(WispCoreClient client)
    {
        if (Client != null) return;
        Client = client;
        client.PlayerRefused += () =>
        {
            _nextTry?.Stop(); // it would be refused, too, for as long as the game runs
            PlayerRefused?.Invoke();
        };
    }

    /// <summary>After a login, for the player it led to.</summary>
    public void MakeHelpers()
    {
        UserHelper = new UserHelper(Client!);
        DataProvider = new DataProvider(Client!);
    }

    public void ServerConnecting()
    {
        Status = PelkoStatus.Connecting;
        ForgetLoss();
    }

    public void ServerConnected()
    {
        Status = PelkoStatus.Online;
        ForgetLoss();
        StartSettingsSync();
        Tell(Connected, "Server connected signal got exception. Check Details!", nameof(ServerConnected));
    }

    public void ServerDisconnected()
    {
        Status = PelkoStatus.Offline;
        Client?.AbortAllRequests();
        _settingsLoop?.Stop();
        _settingsLoop = null;
        ForgetLoss();
        Tell(Disconnected, "Server disconnected signal got exception. Check Details!", nameof(ServerDisconnected));
    }

    /// <summary>From now on a loss that lasts ends the connection.</summary>
    public void WatchLoss()
    {
        ForgetLoss();
        signalBus.Subscribe<ConnectionLostSignal>(LateConnectionLoss);
    }

    /// <summary>Goes on with the token that is there, or with a new one.</summary>
    public void Reconnect()
    {
        if (Client is not { } client) return;
        if (!client.IsTokenExpireInSeconds(TokenMarginSeconds))
        {
            ServerConnected();
            return;
        }

        if (client.IsTokenExpired()) ServerConnecting();
        client.RefreshToken(uid =>
        {
            if (uid == client.appuid) ServerConnected();
            else if (!string.IsNullOrEmpty(uid)) OtherPlayer?.Invoke(client.appuid, uid);
            else
            {
                // The answer may have put the clock back, so that the old token counts again: this try has failed all the same.
                if (Status == PelkoStatus.Connecting || client.IsTokenExpired()) ServerDisconnected();
                if (Status == PelkoStatus.Offline) TryLater(Reconnect);
            }
        });
    }

    /// <summary>
    /// The backend gave no login or token. While the network is there, no change of it will call anybody; if it isn't, its return will.
    /// Only the last call counts: each return of the network has brought a try of its own.
    /// </summary>
    public void TryLater(Action connect)
    {
        _nextTry?.Stop();
        _nextTry = host.StartRoutine(WaitAndTry());

        IEnumerator WaitAndTry()
        {
            yield return Wait.RealSeconds(BusySeconds);
            if (Status == PelkoStatus.Offline && network.InternetStatus == InternetReachability.Internet) connect();
        }
    }

    private void ForgetLoss() => signalBus.TryUnsubscribe<ConnectionLostSignal>(LateConnectionLoss);

    private void LateConnectionLoss(ConnectionLostSignal signal)
    {
        if (signal.Seconds >= settings.GetNumber(ServerNumbers.SecondsToLoss, DefaultLossSeconds) && Status != PelkoStatus.Offline)
            ServerDisconnected();
    }

    private void StartSettingsSync()
    {
        _settingsLoop?.Stop();
        _settingsLoop = host.StartRoutine(SyncSettings());
    }

    private IEnumerator SyncSettings()
    {
        var isAsked = false;
        while (true)
        {
            yield return Wait.RealSeconds(SettingsPeriodSeconds);
            if (isAsked) continue; // the answer may take days, if the machine wakes only for moments
            isAsked = true;
            Client!.AppsApi.GetSettingsAsync(
                Client.config.AppId,
                found =>
                {
                    isAsked = false;
                    settings.ReadAndSaveSettings(found);
                },
                _ => isAsked = false);
        }
    }

    /// <summary>Each of them, also if another one fails: whoever isn't told goes on as before, and keeps nothing in the cloud.</summary>
    private static void Tell(Action? listeners, string message, string method)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener();
            }
            catch (Exception e)
            {
                LogManager.sendLogErrorEvent(message, LogPriority.HIGH, nameof(UserManager), method, e.GetExtra());
            }
        }
    }
}
