using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Content.RemoteValues;

/// <summary>The pinned values, and the player's test groups that came with them.</summary>
public sealed class RemoteConfigSyncModelCollection
{
    public Dictionary<string, RemoteConfigSyncModel> RemoteConfigSyncs { get; } = [];

    /// <summary>Keeps the first name of a group for the whole run.</summary>
    public Dictionary<string, string> RemoteConfigSyncsByTestGroupName { get; } = [];

    public static RemoteConfigSyncModelCollection FromRecord(WispRemoteConfigSyncListData? record)
    {
        var collection = new RemoteConfigSyncModelCollection();
        foreach (var (key, entry) in record?.RemoteConfigSyncs ?? [])
        {
            var model = RemoteConfigSyncModel.FromRecord(entry);
            collection.RemoteConfigSyncs.Add(key, model);
            if (!string.IsNullOrEmpty(model.ConfigTestGroupKey) && !string.IsNullOrEmpty(model.ConfigTestGroupValue))
                collection.RemoteConfigSyncsByTestGroupName.TryAdd(model.ConfigTestGroupKey, model.ConfigTestGroupValue);
        }

        return collection;
    }

    /// <summary>A value that is pinned already stays, and so does the name of a group.</summary>
    public void AddToCollection(string configKey, RemoteConfigSyncModel model)
    {
        if (!RemoteConfigSyncs.TryAdd(configKey, model)) App.Log(LogKind.Error, "Remote Config already exists!");
        var isTaken = !RemoteConfigSyncsByTestGroupName.TryAdd(model.ConfigTestGroupKey!, model.ConfigTestGroupValue!);
        if (isTaken && RemoteConfigSyncs.Any(pin => pin.Key != configKey && pin.Value.ConfigTestGroupKey == model.ConfigTestGroupKey))
            App.Log(LogKind.Error, "Remote Config group name already exists!");
    }

    public Dictionary<string, WispRemoteConfigSyncData> ConvertToWisp() =>
        RemoteConfigSyncs.ToDictionary(pin => pin.Key, pin => pin.Value.ConvertToWisp());
}
