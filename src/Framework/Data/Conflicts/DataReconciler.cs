using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Data.Saving;

namespace BrindleCove.Framework.Data.Conflicts;

/// <summary>
/// Settles, once per start, which copy of the save counts when this device and the cloud disagree, and brings the other
/// side in line. Where the device stamps don't decide, the player does.
/// </summary>
internal sealed class DataReconciler(
    LiveData live, IDataStorage local, IDataStorage cloud, IUserManager userManager,
    IDataConflictController conflictController, IDataLogGenerator logGenerator, IDataSelectionController selectionController)
{
    /// <summary>The game already runs on the local records, so taking others means to begin again.</summary>
    public bool IsInPlay { get; set; }

    private WispAppInfoData? CloudInfo => cloud.GetData<WispAppInfoData>(WispDataConstants.WISPDATA_KEYWORD_APPINFO);

    public void CheckDataConflict(Action callback)
    {
        var here = LiveData.AppInfo;
        var there = CloudInfo ?? new WispAppInfoData();
        var device = userManager.GetUserDeviceID();

        if (!here.IsOfSave)
        {
            Log("New device", LogPriority.LOW);
            TakeCloudCopy(callback);
        }
        else if (!there.IsOfSave)
        {
            Log("Offline Created User", LogPriority.HIGH);
            PushLocalDataToServer(false, callback);
        }
        else if (there.IsMended)
        {
            Log("Overriden by developer", LogPriority.HIGH);
            TakeCloudCopy(callback);
        }
        else if (there.LastDevice != device)
        {
            AskPlayer("device", callback);
        }
        else
        {
            Log("Same Device", LogPriority.LOW);
            CheckSameDevice(here, there, callback);
        }
    }

    /// <summary>
    /// Notes in the save that this device has taken it over. The time is always later than the last one, also where a clock was put back:
    /// by it a game sees that another has come.
    /// </summary>
    private void UpdateLastDevice()
    {
        var info = LiveData.AppInfo;
        var former = Math.Max(info.LastUpdateTime, CloudInfo?.LastUpdateTime ?? 0);
        var time = Math.Max(Timestamp.GetServerTimeInSeconds(), former + 1);
        info.LastUpdateTime = time;
        info.LastDevice = userManager.GetUserDeviceID();
        info.UpdateHistory[info.LastDevice] = time;
        live.Set(WispDataConstants.WISPDATA_KEYWORD_APPINFO, info);
    }

    private void CheckSameDevice(WispAppInfoData here, WispAppInfoData there, Action callback)
    {
        if (there.LastUpdateTime > here.LastUpdateTime)
        {
            LogManager.sendLogErrorEvent(
                "Same Device but Server time is further", LogPriority.HIGH, nameof(DataManager), nameof(CheckDataConflict));
            AskPlayer("time", callback);
        }
        else if (conflictController.HasConflict(WispDataConstants.dataDict, CloudTable())) AskPlayer("data", callback);
        else PushLocalDataToServer(false, callback);
    }

    private void AskPlayer(string source, Action callback)
    {
        var extra = Compare();
        extra["ConflictSource"] = source;
        LogManager.sendLogEvent("Conflict Resolution", LogPriority.HIGH, nameof(DataManager), nameof(CheckDataConflict), extra);
        selectionController.DataSelection(WispDataConstants.dataDict, CloudTable(), (isLocal, done) =>
        {
            if (isLocal) PushLocalDataToServer(true, () => { callback(); done(); });
            else TakeChosenCloudCopy(() => { callback(); done(); });
        });
    }

    private void TakeCloudCopy(Action callback)
    {
        if (!IsInPlay)
        {
            PushServerDataToLocal(false, callback);
            return;
        }

        // First the cloud is told that its copy was taken over: until it knows, each start takes it again, and begins again.
        PushServerDataToLocal(false, () =>
        {
            callback();
            selectionController.OnDataReplaced();
        });
        live.Close();
    }

    // Whoever asked the player also begins the game again.
    private void TakeChosenCloudCopy(Action callback)
    {
        PushServerDataToLocal(true, callback);
        live.Close();
    }

    private void PushLocalDataToServer(bool isConflict, Action callback)
    {
        var extra = Compare();
        extra["IsSameDevice"] = CloudInfo?.LastDevice == userManager.GetUserDeviceID();
        extra["isConflict"] = isConflict;
        LogManager.sendLogEvent(
            "Update Server Data with Local Data", LogPriority.HIGH, nameof(DataManager), nameof(PushLocalDataToServer), extra);

        foreach (var keyword in WispDataConstants.dataSyncKeywords)
        {
            live.MarkCloud(keyword);
            live.MarkLocal(keyword);
        }
        Settle(callback);
    }

    private void PushServerDataToLocal(bool isConflict, Action callback)
    {
        var extra = Compare();
        // Not cleared: until the new document is written, the old file is the only one.
        local.InitEmpty(_ => { });
        foreach (var keyword in WispDataConstants.dataSyncKeywords)
        {
            LiveData.Adopt(keyword, cloud.GetData(keyword)!);
            live.MarkLocal(keyword);
        }
        extra["IsSameDevice"] = LiveData.AppInfo.LastDevice == userManager.GetUserDeviceID();
        extra["isConflict"] = isConflict;
        extra["isNewUser"] = userManager.BrandNewUser;
        LogManager.sendLogEvent(
            "Update Local Data with Server Data", LogPriority.HIGH, nameof(DataManager), nameof(PushServerDataToLocal), extra);
        Settle(callback);
    }

    private void Settle(Action callback)
    {
        live.OpenCloud();
        UpdateLastDevice();
        live.SyncDataInternal(true, cloudSaveCallback: _ => callback());
    }

    private Dictionary<string, object?> Compare()
    {
        var extra = new Dictionary<string, object?>();
        foreach (var keyword in WispDataConstants.dataSyncKeywords)
            foreach (var (key, value) in logGenerator.GetLogExtra(keyword, LiveData.Get(keyword), cloud.GetData(keyword)) ?? [])
                extra[key] = value;
        return extra;
    }

    private Dictionary<string, SerializableData> CloudTable()
    {
        var table = new Dictionary<string, SerializableData>();
        cloud.CopyAllData(table);
        return table;
    }

    private static void Log(string message, LogPriority priority) =>
        LogManager.sendLogEvent(message, priority, nameof(DataManager), nameof(CheckDataConflict));
}
