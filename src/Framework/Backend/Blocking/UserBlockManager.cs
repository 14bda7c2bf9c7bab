using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Sync;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Backend.Blocking;

/// <summary>
/// Whom the player doesn't want to hear. The list lies on this device and, as soon as the backend is there, also on the
/// player's account, from where their other devices take it up.
/// </summary>
public sealed class UserBlockManager : Manager
{
    private const string PrefKey = "UserBlockManager_BlockedUsers";
    private const string UnsentKey = "UserBlockManager_Unsent";
    private const string TempKey = "blockedUsers";
    private const long TempSaveDuration = 360 * 24 * 60 * 60; // seconds

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly WispConfig _config = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private TmpDataSyncer _tmpDataSyncer = null!; // set by InitializeManager
    private HashSet<int> _blockedUsers = [];

    // Whose state the backend doesn't know yet. What it says about them is old.
    private HashSet<int> _unsent = [];
    private int _changes;
    private bool _isDirty;
    private bool _isSending;
    private bool _onlineDataFetched;

    /// <summary>
    /// This device had none, as after its preferences were lost, and hasn't seen that of the account since. What it writes meanwhile bears
    /// no device, so that the next start knows it, too.
    /// </summary>
    private bool _isListMissing;

    protected override bool IsUseAssetLoader => false;

    private UserBlockData Record => new()
    {
        BlockedUsers = [.. _blockedUsers],
        DeviceId = _isListMissing ? null : _userManager.GetUserDeviceID(),
    };

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager];

    public void BlockUser(int userId) => Change(userId, isBlocked: true);
    public void BlockUser(string userId) => BlockUser(StringUserIdToInt(userId));
    public void UnblockUser(int userId) => Change(userId, isBlocked: false);
    public void UnblockUser(string userId) => UnblockUser(StringUserIdToInt(userId));

    public bool IsBlocked(int userId) => _blockedUsers.Contains(userId);
    public bool IsBlocked(string userId) => IsBlocked(StringUserIdToInt(userId));

    /// <summary>The number of a player, also out of their app user id. 0 if there is none.</summary>
    public static int StringUserIdToInt(string userId)
    {
        var number = userId.Split('.')[0];
        if (int.TryParse(number, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id)) return id;
        App.Log(LogKind.Error, "Invalid user id for UserBlockManager:" + number);
        return 0;
    }

    public override void LoadData()
    {
        var known = JsonSupport.LoadFromString<UserBlockData>(_playerPreferences.GetText(PrefKey));
        _isListMissing = known.DeviceId == null && !_userManager.BrandNewUser;
        _blockedUsers = [.. known.BlockedUsers];
        _unsent = [.. JsonSupport.LoadFromString<List<int>>(_playerPreferences.GetText(UnsentKey))];
    }

    public override void SaveData(bool isImmediate)
    {
        if (!_isDirty) return;
        _isDirty = false;
        WriteList();
        WriteUnsent();
        SyncWithAccount();
    }

    public override void Dispose()
    {
        _userManager.OnWispConnect -= SyncWithAccount;
        base.Dispose();
    }

    protected override IEnumerator InitializeManager()
    {
        _tmpDataSyncer = new(TempKey, _userManager.client!);
        LoadData();
        _userManager.OnWispConnect += SyncWithAccount;
        SyncWithAccount();
        SetManagerReady();
        yield break;
    }

    private void Change(int userId, bool isBlocked)
    {
        if (isBlocked) _blockedUsers.Add(userId);
        else _blockedUsers.Remove(userId);
        _unsent.Add(userId);
        _changes++;
        _isDirty = true;
        _signalBus.Fire(new UserBlockSignal(userId, isBlocked, _config.AppId));
        Save();
    }

    /// <summary>Reads what other devices wrote before anything is written over it.</summary>
    private void SyncWithAccount()
    {
        if (_userManager.PelkoStatus != PelkoStatus.Online) return;
        if (_onlineDataFetched || _userManager.BrandNewUser) Upload(); // who is new has no other device
        else LoadRemoteData();
    }

    private void LoadRemoteData() => _tmpDataSyncer.loadAsync<UserBlockData>(Merge, e =>
    {
        if (!e.IsNotFound()) return;
        _unsent.UnionWith(_blockedUsers); // the backend may have lost them
        Merge(new UserBlockData());
    });

    private void Merge(UserBlockData remote)
    {
        if (_onlineDataFetched) return; // asked twice, and the list may have been sent since
        _onlineDataFetched = true;
        var isNews = _isListMissing || remote.DeviceId != _userManager.GetUserDeviceID();
        _isListMissing = false;
        if (isNews)
        {
            _blockedUsers.IntersectWith(_unsent);
            _blockedUsers.UnionWith(remote.BlockedUsers.Except(_unsent));
        }
        if (isNews || _unsent.Count > 0)
        {
            WriteList(); // the account may lose it, and what it has in this device's name is not read back
            Preferences.FlushLater();
        }
        Upload();
    }

    /// <summary>One list at a time: one that has to be sent again would replace a newer one.</summary>
    private void Upload()
    {
        if (_isSending || _unsent.Count == 0) return;
        _isSending = true;
        var sent = _changes;
        _tmpDataSyncer.SetAsync(Record, TempSaveDuration, _ =>
        {
            if (sent == _changes)
            {
                _unsent.Clear();
                WriteUnsent();
            }
            EndUpload(sent);
        }, e =>
        {
            LogManager.sendLogErrorEvent(e.Message, LogPriority.HIGH, nameof(UserBlockManager), "OnError");
            EndUpload(sent);
        });
    }

    private void EndUpload(int sent)
    {
        _isSending = false;
        if (sent != _changes) SyncWithAccount();
    }

    private void WriteList() => _playerPreferences.Set(PrefKey, JsonSupport.Serialize(Record));

    private void WriteUnsent()
    {
        _playerPreferences.Set(UnsentKey, JsonSupport.Serialize(_unsent));
        Preferences.FlushLater();
    }
}
