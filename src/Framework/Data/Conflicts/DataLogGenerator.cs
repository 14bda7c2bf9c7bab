/*
 * Describes for the log how this device's copy of a record differs from the cloud's. A keyword
 * picks a generator, which gives Describe the two result keys and the fields to show; Describe
 * lists the local fields in full and, of the cloud's, only those that differ. DataReconciler
 * merges the results of the keywords into one table, so the result keys must differ between
 * records, or one would overwrite another.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Conflicts;

public sealed class DataLogGenerator : IDataLogGenerator
{
    public Dictionary<string, object?>? GetLogExtra(string keyword, SerializableData? currentData, SerializableData? cloudData) =>
        keyword switch
        {
            WispDataConstants.WISPDATA_KEYWORD_COMMON => CommonExtraGenerator(currentData, cloudData),
            WispDataConstants.WISPDATA_KEYWORD_INVENTORY => InventoryExtraGenerator(currentData, cloudData),
            WispDataConstants.WISPDATA_KEYWORD_APPINFO => AppInfoExtraGenerator(currentData, cloudData),
            _ => null,
        };

    public static Dictionary<string, object?> CommonExtraGenerator(SerializableData? local, SerializableData? server) =>
        Describe<WispCommonData>(
            "localCommon", "conflictCommon", local, server,
            common => new() { ["Level"] = common.Level, ["Name"] = common.Name });

    public static Dictionary<string, object?> InventoryExtraGenerator(SerializableData? local, SerializableData? server) =>
        Describe<WispInventoryData>(
            "localInventory", "serverInventory", local, server,
            inventory => new() { ["Score"] = new Dictionary<string, int>(inventory.Score) }); // play goes on before the log is sent

    /// <summary>
    /// The first version has another name on each side, so this record needs a second describer for
    /// the cloud.
    /// </summary>
    public static Dictionary<string, object?> AppInfoExtraGenerator(SerializableData? local, SerializableData? server) =>
        Describe<WispAppInfoData>(
            "localAppInfo", "conflictAppInfo", local, server,
            here => new()
            {
                ["LocalFirstVersion"] = here.FirstVersion,
                ["LastUpdateTime"] = here.LastUpdateTime,
                ["LastDevice"] = here.LastDevice,
            },
            there => new()
            {
                ["LastUpdateTime"] = there.LastUpdateTime,
                ["LastDevice"] = there.LastDevice,
                ["FirstVersion"] = there.FirstVersion,
            });

    /// <summary>What the second has in place of the first's; -1 for what it doesn't have.</summary>
    public static Dictionary<string, int> GetConflict(Dictionary<string, int> dic1, Dictionary<string, int> dic2) =>
        dic1.Keys.Union(dic2.Keys)
            .Where(key => !dic1.TryGetValue(key, out var one) || !dic2.TryGetValue(key, out var other) || one != other)
            .ToDictionary(key => key, key => dic2.GetValueOrDefault(key, -1));

    /// <summary>
    /// Without a local record of type T both parts stay empty, even if the cloud has one; without a
    /// cloud record only the local part is filled.
    /// </summary>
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
            // The cloud's describer is run on both records, so that both tables have the same keys
            // and Differences can look each one up.
            if (cloudData is T cloud) conflict = Differences(describeCloud(current), describeCloud(cloud));
        }
        return new() { [localKey] = local, [conflictKey] = conflict };
    }

    /// <summary>
    /// Keeps the cloud's value: level 5 here and 7 there gives Level = 7, equal levels give no
    /// entry. A key missing from the local table would throw.
    /// </summary>
    private static Dictionary<string, object?> Differences(Dictionary<string, object?> local, Dictionary<string, object?> cloud) =>
        cloud.Where(entry => !IsSame(entry.Value, local[entry.Key])).ToDictionary();

    /// <summary>
    /// Equals compares dictionaries by reference, and each Score is a fresh copy, so equal scores
    /// would seem different without the comparison by content.
    /// </summary>
    private static bool IsSame(object? x, object? y) =>
        x is Dictionary<string, int> counts && y is Dictionary<string, int> others ? GetConflict(counts, others).Count == 0 : Equals(x, y);
}
