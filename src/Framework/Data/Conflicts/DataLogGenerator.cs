using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Conflicts;

public sealed class DataLogGenerator : IDataLogGenerator
{
    public Dictionary<string, object?>? GetLogExtra(string keyword, SerializableData? currentData, SerializableData? cloudData) =>
        keyword switch
        {
            WispDataConstants.WISPDATA_KEYWORD_COMMON => Describe<WispCommonData>(
                "localCommon", "conflictCommon", currentData, cloudData,
                common => new() { ["Level"] = common.Level, ["Name"] = common.Name }),
            WispDataConstants.WISPDATA_KEYWORD_INVENTORY => Describe<WispInventoryData>(
                "localInventory", "serverInventory", currentData, cloudData,
                inventory => new() { ["Score"] = inventory.Score }),
            WispDataConstants.WISPDATA_KEYWORD_APPINFO => Describe<WispAppInfoData>(
                "localAppInfo", "conflictAppInfo", currentData, cloudData,
                local => new()
                {
                    ["LocalFirstVersion"] = local.FirstVersion,
                    ["LastUpdateTime"] = local.LastUpdateTime,
                    ["LastDevice"] = local.LastDevice,
                },
                cloud => new()
                {
                    ["LastUpdateTime"] = cloud.LastUpdateTime,
                    ["LastDevice"] = cloud.LastDevice,
                    ["FirstVersion"] = cloud.FirstVersion,
                }),
            _ => null,
        };

    private static Dictionary<string, object?> Describe<T>(
        string localKey, string conflictKey, SerializableData? currentData, SerializableData? cloudData,
        Func<T, Dictionary<string, object?>> describeLocal, Func<T, Dictionary<string, object?>>? describeCloud = null)
        where T : SerializableData
    {
        describeCloud ??= describeLocal;
        Dictionary<string, object?> local = [], conflict = [];
        if (currentData is T current)
        {
            local = describeLocal(current);
            if (cloudData is T cloud) conflict = Differences(describeCloud(current), describeCloud(cloud));
        }
        return new() { [localKey] = local, [conflictKey] = conflict };
    }

    private static Dictionary<string, object?> Differences(Dictionary<string, object?> local, Dictionary<string, object?> cloud) =>
        cloud.Where(entry => !IsSame(entry.Value, local[entry.Key])).ToDictionary();

    private static bool IsSame(object? x, object? y) =>
        x is Dictionary<string, int> counts && y is Dictionary<string, int> others
            ? counts.Count == others.Count && counts.All(entry => others.TryGetValue(entry.Key, out var value) && value == entry.Value)
            : Equals(x, y);
}
