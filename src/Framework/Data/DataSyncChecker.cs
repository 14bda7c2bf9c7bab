using System.Collections;
using System.Diagnostics;
using System.Globalization;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Texts;

namespace BrindleCove.Framework.Data;

/// <summary>The clock of the save: to this device every few seconds, to the cloud more rarely and at each change of the scene.</summary>
public sealed class DataSyncChecker : Component, IDisposable
{
    // Whoever has one of these, such as a page in the harbour book, may take up the game from the cloud's copy.
    private static readonly VendorType[] SocialAccounts = [VendorType.fb, VendorType.ggs, VendorType.apl, VendorType.aps];

    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;

    private float _syncPeriod = 15;
    private float _cloudSyncPeriod = 60;
    private float _hasSocialCloudSyncPeriod = 30;
    private double _lastCloudSync;

    public void SyncCheck(bool forceCloud)
    {
        var isCloudDue = forceCloud || Time.RealNow - _lastCloudSync >= CloudPeriod;
        var toCloud = isCloudDue && _userManager.PelkoStatus == PelkoStatus.Online;
        DataSyncDebug.Log(toCloud
            ? string.Create(
                CultureInfo.InvariantCulture, $"Cloud Data Sync Start, triggered period: {CloudPeriod} Force Cloud :{forceCloud}")
            : string.Create(CultureInfo.InvariantCulture, $"Local Data Sync Start, triggered period: {_syncPeriod}"));
        if (toCloud) _lastCloudSync = Time.RealNow;
        _dataManager.SyncData(toCloud);
    }

    public void Dispose() => Scenes.ActiveChanged -= OnActiveSceneChanged;

    protected override void OnStart() => StartRoutine(SyncCheckRoutine());

    private float CloudPeriod
    {
        get
        {
            var accounts = _userManager.GetVendorUserIds();
            var isSocial = accounts.Count > 1
                && accounts.Any(id => SocialAccounts.Any(type => type.IsVendorOf(id)));
            return isSocial ? _hasSocialCloudSyncPeriod : _cloudSyncPeriod;
        }
    }

    private IEnumerator SyncCheckRoutine()
    {
        while (!_userManager.IsReady() || !_dataManager.IsReady()) yield return null;
        OnUserSettingsUpdated();
        Listen<SettingsUpdatedSignal>(OnUserSettingsUpdated);
        Scenes.ActiveChanged += OnActiveSceneChanged;

        var period = Wait.RealSeconds(_syncPeriod); // another one counts from the next start on
        while (true)
        {
            SyncCheck(false);
            yield return period;
        }
    }

    private void OnActiveSceneChanged(Scene previous, Scene next) => SyncCheck(true);

    private void OnUserSettingsUpdated()
    {
        _syncPeriod = Read(ServerNumbers.SecondsToSave, _syncPeriod);
        _cloudSyncPeriod = Read(ServerNumbers.SecondsToCloudSave, _cloudSyncPeriod);
        _hasSocialCloudSyncPeriod = Read(ServerNumbers.SecondsToSharedCloudSave, _hasSocialCloudSyncPeriod);
    }

    /// <summary>Seconds; what is no number, or would save without pause, leaves the period as it was.</summary>
    private float Read(string key, float period) =>
        _userManager.getSettings(key).ParseOrDefaultFloat() is > 0 and var seconds ? seconds : period;

    /// <summary>Tells whoever works on the game when it saves, and why. What players get is built without these lines.</summary>
    public static class DataSyncDebug
    {
        [Conditional("DEBUG")]
        public static void Log(string text) => App.Log(LogKind.Info, "DataSyncDebugLog : " + text);
    }
}
