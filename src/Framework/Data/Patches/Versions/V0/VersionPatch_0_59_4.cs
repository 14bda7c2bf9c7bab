using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Who stood at a quest that is gone begins anew.</summary>
public sealed class VersionPatch_0_59_4 : SoftDataResetVersionPatchBase
{
    public override Version PatchVersion { get; } = new(0, 59, 4);

    protected override bool CheckCondition() => Save.Get<WispStoryQuestsData>().Quests.Exists(quest => quest.QuestId == 899);
}
