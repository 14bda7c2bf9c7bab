using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Routines;

namespace BrindleCove.Framework.Backend.Users;

/// <summary>
/// One way from an identity to a connection: log in, take the client over, fetch details and settings. A player who
/// began without the backend gets their account on it.
/// </summary>
internal sealed class Login(
    SignalBus signalBus, WispConfig config, PlayerIdentity identity, PlayerDetails details, ServerSettings settings,
    ServerConnection connection, bool giveExisting)
{
    private WispCoreClient? _tried; // by the last try, until one succeeds

    /// <summary>The backend can't be used, for whatever reason.</summary>
    public event Action? Failed;

    /// <summary>Details and settings were there at least once on this start.</summary>
    public bool HasSucceeded { get; private set; }

    /// <summary>The last try ended for no reason that would stay: the backend was too busy, had a fault, or gave no answer.</summary>
    public bool MayBeRepeated { get; private set; }

    /// <param name="callback">Runs once details and settings are there, before anybody hears of the connection.</param>
    /// <param name="isRepeat">The game tries again by itself, and needn't say each time that there is no connection.</param>
    public void Start(Action? callback, bool isRepeat = false)
    {
        connection.ServerConnecting();
        MayBeRepeated = false;
        var wasLost = _tried is { IsMadeAnew: true };
        _tried = WispInitializer.Init(
            UserManager.DefaultVendorType, identity.GetUniqueId(), FindFormerNumber(), brandNew: !identity.HadAccount,
            giveExisting, config, settings.GetNumber(ServerNumbers.MostRetries, 0), client => Continue(client, callback),
            reason => Fail(reason, isRepeat));
        _tried.IsMadeAnew = wasLost; // that try may have made them, and only the answers got lost
    }

    /// <summary>The backend now gives another player than before. Whoever hears it restarts the game.</summary>
    public void ReportOtherPlayer(string oldId, string newId)
    {
        identity.ForgetPlayerId();
        signalBus.Fire(new AppUserIdConflictSignal(oldId, newId));
    }

    private void Continue(WispCoreClient newClient, Action? callback)
    {
        _tried = null;
        if (!CheckAndSetClient(newClient)) return;
        if (identity.TakeRestoredMark()) LogManager.LogAction(VelLogReason.RETURNING_USER);
        GetInitialData(isComplete =>
        {
            if (isComplete) Succeed(callback);
            else
            {
                connection.ServerDisconnected();
                MayBeRepeated = true;
                Failed?.Invoke();
            }
        });
    }

    private void Succeed(Action? callback)
    {
        if (identity.IsBanned) identity.SetBanned(false);
        if (identity.IsLocked) identity.SetLocked(false);
        HasSucceeded = true;

        // A client made before the first settings came knows nothing of it yet.
        connection.Client!.ApiRetryCount = settings.GetNumber(ServerNumbers.MostRetries, 0);
        callback?.Invoke();
        connection.ServerConnected();
    }

    /// <summary>False if the login led to another player than the one who plays.</summary>
    private bool CheckAndSetClient(WispCoreClient newClient)
    {
        var isFirst = connection.Client == null;
        connection.Use(newClient);
        var client = connection.Client!;
        var (oldId, newId) = (client.appuid, newClient.appuid);

        if (oldId != newId && !identity.IsOfflinePlayer && !newClient.IsMadeAnew)
        {
            ReportOtherPlayer(oldId, newId);
            return false;
        }

        if (!isFirst) client.TakeOver(newClient);
        if (oldId != newId)
        {
            // The save moves to the new player first: a start after a crash in between looks for it where the old id says.
            signalBus.Fire(new RealUserCreatedSignal(oldId, newId));
            // Should the game be killed between these two, the next login drops the mark. The other way round it would find a stranger.
            identity.SetPlayerId(newId);
            identity.EndOffline();
        }
        else
        {
            DeleteFalseMockUser(isFirst);
            identity.SetPlayerId(newId);
        }

        Debugger.debug("AppUserId", "-->" + newId);
        connection.MakeHelpers();
        return true;
    }

    private void DeleteFalseMockUser(bool clientNotSet)
    {
        if (!identity.IsOfflinePlayer || !ServerSwitches.IsOn(settings.Get("deleteMockUserFlag", null), usual: true)) return;
        identity.EndOffline();
        LogManager.sendLogErrorEvent(
            "False Mock User Flag found and deleted", LogPriority.HIGH, nameof(UserManager), nameof(DeleteFalseMockUser),
            new Dictionary<string, object?> { ["clientNotSet"] = clientNotSet });
    }

    private void GetInitialData(Action<bool> callback)
    {
        var isComplete = true;
        var client = connection.Client!;
        client.startBatch();
        connection.UserHelper!.getUserDetails(answer => details.Details = answer, e => Note(e, "Cannot get user details"));
        client.AppsApi.GetSettingsAsync(config.AppId, settings.ReadAndSaveSettings, e => Note(e, "Cannot get settings"));
        client.sendBatchAsync(() => callback(isComplete), _ => callback(false));

        void Note(ApiException e, string message)
        {
            isComplete = false;
            if (e.IsUnanswered() || e.IsBatchError()) return;
            LogManager.sendLogErrorEvent(message, LogPriority.HIGH, nameof(UserManager), nameof(GetInitialData), e.GetExtra());
        }
    }

    private void Fail(WispInitializer.FailReason reason, bool isRepeat)
    {
        // The marks stand before anybody hears of it: the start-up screen reads them.
        switch (reason)
        {
            case WispInitializer.FailReason.Banned:
                identity.SetBanned(true);
                signalBus.Fire<BannedUserSignal>();
                break;
            case WispInitializer.FailReason.Locked:
                identity.SetLocked(true);
                signalBus.Fire<LockedUserSignal>();
                break;
            case WispInitializer.FailReason.UserOptOut:
                identity.OptOut();
                signalBus.Fire<UserOptOutSignal>();
                break;
            case WispInitializer.FailReason.PermissionError:
                signalBus.Fire<UnknownPermissionErrorSignal>();
                break;
            case WispInitializer.FailReason.Offline:
                MayBeRepeated = true;
                if (!isRepeat) signalBus.Fire<OfflineErrorSignal>();
                break;
            default:
                MayBeRepeated = true;
                signalBus.Fire<UnknownErrorSignal>();
                break;
        }
        connection.Status = PelkoStatus.Offline;
        Failed?.Invoke();
    }

    /// <summary>
    /// The number under which the player has played so far, or -1. A backend that doesn't know them gives it back to them, unless the game
    /// had made it up for a start without one.
    /// </summary>
    private long FindFormerNumber()
    {
        if (!identity.IsOfflinePlayer) return identity.FormerNumber;
        if (connection.Client is { } client) return client.GetLongAppUserId();
        LogManager.sendLogErrorEvent(
            "Cannot get offline id. Check Details!", LogPriority.HIGH, nameof(UserManager), nameof(UserManager.ConnectServer),
            new Dictionary<string, object?>
            {
                ["HasUserDetail"] = PlayerDetails.HasCopy,
                ["HasSettings"] = ServerSettings.HasCopy,
                ["HasLocalAPPUID"] = identity.HasPlayerId,
            });
        return -1;
    }
}
