using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Sync;
using BrindleCove.Framework.Backend.Transport;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Data.Saving;

namespace BrindleCove.Framework.Backend.Session;

/// <summary>
/// Keeps one account from being played twice at a time: the game that reached the backend last wins, the other stops saving. At its
/// first connection each writes an id of its own there, and looks again and again whether it still stands.
/// </summary>
public sealed class SessionManager : Service
{
    private const string SlotId = "session";
    private const string MultipleSessionLock = "MultipleSession";
    private const string SessionCheckLock = "SessionCheck";
    private const float CheckPeriod = 15;
    private const int DefaultSeconds = 86_400;
    private const int IdPartLength = 10;

    /// <summary>Both lines about saving are logged under this name, whatever has led to them.</summary>
    private const string PauseInLogs = nameof(OnApplicationPause);

    private static readonly PerGame<Action?> MultipleSessionListener = new();

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;

    private TmpDataSyncer _sessionSyncer = null!; // set by Init, before the first check
    private CancellationTokenSource _writing = new();
    private string _sessionId = "";
    private string? _newId; // the same at each try: one that seemed lost may still arrive
    private bool _creatingSession;
    private bool _isAsked;
    private int _latestLook; // at the save: what an older one tells is out of date
    private bool _isSavingOnHold;
    private bool _isMultipleSessionErrorSent;

    /// <summary>What the player sees when another game has taken over.</summary>
    public static Action? onMultipleSession { get => MultipleSessionListener.Value; set => MultipleSessionListener.Value = value; }

    public override bool MayWaitForConnection => true;

    /// <summary>It has tried to write its id, and the backend hasn't refused it. From then on its saves bear it.</summary>
    private bool HasBegun => _userManager.client?.SessionId != null;

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager];

    public override void Dispose()
    {
        _userManager.OnWispConnect -= Init;
        _userManager.OnWispConnect -= CheckBeforeSaving;
    }

    /// <summary>Reports that another game plays on this account.</summary>
    public static void TriggerMultipleSessionError(string? localSessionId, string? serverSessionId)
    {
        LogManager.sendLogErrorEvent(
            "Multiple session error. Check Details!", LogPriority.HIGH, nameof(SessionManager), nameof(CheckSession),
            new Dictionary<string, object?> { ["localSessionId"] = localSessionId, ["serverSessionId"] = serverSessionId });
        onMultipleSession?.Invoke();
    }

    /// <summary>Looks whether this game may still save. Where the backend refuses to tell of the session, it may.</summary>
    /// <param name="onSessionOk">
    /// Not called when another game has taken over, as long as the backend can't answer, while our first id is on its way there, or where
    /// the id is missing and the save can't be read or never was. Without a login, and if no id was sent yet or it was refused, it is
    /// called at once.
    /// </param>
    public void CheckSession(Action? onSessionOk = null)
    {
        // The other game's id runs out one day. Ours in its place would end that game, too.
        if (_isMultipleSessionErrorSent) return;

        if (_userManager.PelkoStatus != PelkoStatus.Online)
        {
            onSessionOk?.Invoke();
            return;
        }
        if (!HasBegun)
        {
            onSessionOk?.Invoke();
            InitSession();
            return;
        }
        if (_sessionId.Length == 0)
        {
            // Nobody knows whether our id has ever stood there. Written once more, it could end a game that has begun since.
            if (_creatingSession) return;
            _isAsked = true;
            CheckSave(onSessionOk);
            return;
        }

        _isAsked = true;
        _sessionSyncer.loadAsync(slot =>
        {
            _isAsked = false;
            var found = TmpDataSyncer.TextOf(slot);
            if (found == null || found == _sessionId) onSessionOk?.Invoke();
            else StopSaving(found);
        }, e =>
        {
            if (e.IsNotFound())
            {
                CheckSave(onSessionOk);
                return;
            }

            _isAsked = false;
            if (e.IsUnanswered()) return; // the next check may be answered
            LogManager.sendLogErrorEvent("Session can't be checked", LogPriority.LOW, extra: e.GetExtra());
            if (e.ErrorCode <= StatusCodes.ClientError) onSessionOk?.Invoke(); // above it, somebody on the way was too busy to ask
        });
    }

    protected override IEnumerator InitializeManager()
    {
        if (_userManager.PelkoStatus == PelkoStatus.Online)
        {
            Init(); // Ready once the id stands on the backend
            yield break;
        }

        _userManager.OnWispConnect += Init;
        SetManagerReady();
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (paused || !HasBegun) return;

        _dataManager.InterruptCloudSave(); // or it would be repeated, however long this game slept
        CheckBeforeSaving();
    }

    /// <summary>Or the first that gets through would be a save, and only then the question whether this game still may.</summary>
    private void OnInternetChanged(InternetStatusChangedSignal signal)
    {
        if (signal.InternetStatus == InternetReachability.NoInternet && HasBegun) HoldSaving();
    }

    /// <summary>Another game may have started while this one slept or had no connection.</summary>
    private void CheckBeforeSaving()
    {
        if (!HasBegun) return;
        _latestLook++;
        HoldSaving();
        CheckSession(AllowSaving);
    }

    /// <summary>Until a check with <see cref="AllowSaving"/> passes, even one that was asked before.</summary>
    private void HoldSaving()
    {
        _isSavingOnHold = true;
        _writing.Cancel(); // or our id would be repeated, and end a game that has begun since
        _dataManager.ForceDisableCloudSync.Add(SessionCheckLock);
        LogManager.sendLogEvent("Disable Cloud Sync", LogPriority.LOW, methodName: PauseInLogs);
    }

    private void AllowSaving()
    {
        if (_userManager.PelkoStatus != PelkoStatus.Online) return; // nobody was asked: the next connection does it
        _isSavingOnHold = false;
        _dataManager.ForceDisableCloudSync.Remove(SessionCheckLock);
        LogManager.sendLogEvent("Enable Cloud Sync", LogPriority.LOW, methodName: PauseInLogs);
    }

    /// <summary>
    /// This game's id has run out, or never arrived. So may that of another one have, which came and went while this one slept. The save
    /// still tells: each game that takes it over notes the time there.
    /// </summary>
    private void CheckSave(Action? onSessionOk)
    {
        if (!_dataManager.HasReadCloud)
        {
            _isAsked = false; // without an earlier time to compare with, the save tells nothing
            return;
        }

        var look = ++_latestLook;
        _userManager.DataProvider!.getDataAsync(documents =>
        {
            _isAsked = false;
            if (look != _latestLook) return;
            var appInfo = new DataSyncer(WispDataConstants.WISPDATA_KEYWORD_APPINFO, _userManager.client!);
            var there = (WispAppInfoData)CloudDataStorage.ReadRecord(appInfo, documents);
            if (_dataManager.IsTakenOver(there))
            {
                StopSaving(null);
                return;
            }

            onSessionOk?.Invoke();
            InitSession();
        }, e =>
        {
            _isAsked = false;
            HoldSaving(); // the next check looks at the save again: the id is still missing
            if (!e.IsUnanswered()) LogManager.sendLogErrorEvent("Save can't be checked", LogPriority.LOW, extra: e.GetExtra());
        });
    }

    private void Init()
    {
        _userManager.OnWispConnect -= Init;
        _userManager.OnWispConnect += CheckBeforeSaving;
        Listen<InternetStatusChangedSignal>(OnInternetChanged);
        _sessionSyncer = new TmpDataSyncer(SlotId, _userManager.client!);
        StartRoutine(CheckAgainAndAgain());
    }

    private IEnumerator CheckAgainAndAgain()
    {
        while (true)
        {
            // Or questions would pile up on a machine that wakes only for moments
            if (!_isAsked) CheckSession(_isSavingOnHold ? AllowSaving : null);
            yield return Wait.RealSeconds(CheckPeriod);
        }
    }

    /// <summary>
    /// Another game goes on saving until our id stands, which may be after we have loaded, or, if it bears no mark, until it looks whether
    /// it still may. By then it has.
    /// </summary>
    private IEnumerator PutCloudRight()
    {
        _dataManager.CompareWithCloud();
        yield return Wait.RealSeconds(2 * CheckPeriod);
        CheckSession(_dataManager.CompareWithCloud);
    }

    private void InitSession()
    {
        if (_creatingSession) return;
        _creatingSession = true;
        _writing = new();
        var id = _userManager.client!.SessionId = _newId ??= CreateSessionId();
        _sessionSyncer.SetAsync(id, Duration(), _ =>
        {
            _creatingSession = false;
            if (_sessionId.Length == 0) StartRoutine(PutCloudRight());
            _sessionId = id;
            if (!ServiceState.IsTerminalState()) SetManagerReady();
        }, e =>
        {
            _creatingSession = false;
            if (e.IsUnanswered()) return;

            // Or no save would count while the id of an earlier run stands there
            if (_sessionId.Length == 0) _userManager.client!.SessionId = null;
            LogManager.sendLogErrorEvent("Session is not created", LogPriority.LOW, extra: e.GetExtra());
        }, _writing.Token);
    }

    /// <param name="serverSessionId">Of the game that has taken over; none if it has run out.</param>
    private void StopSaving(string? serverSessionId)
    {
        if (_isMultipleSessionErrorSent) return;
        _isMultipleSessionErrorSent = true;
        _writing.Cancel();
        _dataManager.ForceDisableLocalSync.Add(MultipleSessionLock);
        _dataManager.ForceDisableCloudSync.Add(MultipleSessionLock);
        _dataManager.InterruptCloudSave();
        TriggerMultipleSessionError(_newId, serverSessionId);
    }

    private int Duration() => _userManager.getSettings(ServerNumbers.SessionSeconds).ParseOrDefault(DefaultSeconds);

    private string CreateSessionId()
    {
        string[] parts =
        [
            _userManager.client!.uvid,
            _userManager.client.appuid,
            Timestamp.GetServerTimeInSeconds().ToString(CultureInfo.InvariantCulture),
            Chance.Play.Next(0, 1000).ToString(CultureInfo.InvariantCulture),
        ];
        return string.Join('-', parts.Select(part => Md5.GetMd5Hash(part)[..IdPartLength]));
    }
}
