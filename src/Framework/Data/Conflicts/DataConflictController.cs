/*
 * Tells whether the cloud's copy of the save is ahead of this device's, by level or by experience.
 * DataReconciler asks when both copies come from the same device and the cloud's time isn't later:
 * true lets the player choose, false sends the local copy up.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Conflicts;

public sealed class DataConflictController : IDataConflictController
{
    private static readonly string ExperienceKey = InventoryKeys.Of(ScoreType.Experience);

    public bool HasConflict(IReadOnlyDictionary<string, SerializableData> current, IReadOnlyDictionary<string, SerializableData> cloud) =>
        IsLevelHigher(current, cloud) || IsExperienceHigher(current, cloud);

    private static bool IsLevelHigher(IReadOnlyDictionary<string, SerializableData> current,
        IReadOnlyDictionary<string, SerializableData> cloud)
    {
        const string keyword = WispDataConstants.WISPDATA_KEYWORD_COMMON;
        return GetData<WispCommonData>(current, keyword) is { } here && GetData<WispCommonData>(cloud, keyword) is { } there
            && here.Level < there.Level;
    }

    /// <summary>
    /// Level 12 on both sides with experience 340 here and 360 there is a conflict; equal scores,
    /// or one missing on either side, are none.
    /// </summary>
    private static bool IsExperienceHigher(IReadOnlyDictionary<string, SerializableData> current,
        IReadOnlyDictionary<string, SerializableData> cloud)
    {
        const string keyword = WispDataConstants.WISPDATA_KEYWORD_INVENTORY;
        return GetData<WispInventoryData>(current, keyword) is { } here && GetData<WispInventoryData>(cloud, keyword) is { } there
            && here.Score.TryGetValue(ExperienceKey, out var experienceHere)
            && there.Score.TryGetValue(ExperienceKey, out var experienceThere)
            && experienceHere < experienceThere;
    }

    /// <summary>
    /// A missing keyword and a record of another type both give null, which the callers count as
    /// not higher.
    /// </summary>
    private static T? GetData<T>(IReadOnlyDictionary<string, SerializableData> table, string keyword) where T : SerializableData =>
        table.GetValueOrDefault(keyword) as T;
}
