using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Who had come to the end of the first story begins anew.</summary>
public sealed class VersionPatch_0_4_13 : SoftDataResetVersionPatchBase
{
    private const int LastQuestOfFirstStory = 65;

    public override Version PatchVersion { get; } = new(0, 4, 13);

    protected override bool CheckCondition() =>
        Save.Get<WispStoryQuestsData>().FinishedQuests.Contains(LastQuestOfFirstStory);
}
