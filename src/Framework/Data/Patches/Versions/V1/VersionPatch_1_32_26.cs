using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>
/// The other path into the story was closed for those who have played since before 1.32.0: they go on from its end. Who began later stays
/// on the path that they were given.
/// </summary>
public sealed class VersionPatch_1_32_26 : SavePatch
{
    private const string UsualPath = "default";
    private static readonly Version FirstWithOtherPaths = new(1, 32, 0);
    private static readonly int[] QuestsOfOtherPath =
        [1123, 1124, 1125, 1126, 1127, 1128, 1129, 1130, 1131, 1132, 1147, 1148, 1150, 1151, 1136, 1152];

    public override Version PatchVersion { get; } = new(1, 32, 26);

    protected override void Change(IDataStorageModifier save)
    {
        var path = save.Get<WispRemoteConfigSyncListData>().RemoteConfigSyncs.GetValueOrDefault("base_tutorial_scenario");
        if (path == null || path.ConfigValue == UsualPath
            || Version.Parse(save.Get<WispAppInfoData>().FirstVersion!) >= FirstWithOtherPaths) return;

        path.ConfigValue = UsualPath;
        var quests = save.Get<WispStoryQuestsData>();
        quests.Quests.RemoveAll(quest => QuestsOfOtherPath.Contains(quest.QuestId));
        quests.FinishedQuests.AddRange(QuestsOfOtherPath.Except(quests.FinishedQuests).ToList());
    }
}
