using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>Who had done the old beginning of the story has done the new one.</summary>
public sealed class VersionPatch_1_31_1 : SavePatch
{
    private static readonly IEnumerable<int> NewOpening = Enumerable.Range(1137, 10);

    public override Version PatchVersion { get; } = new(1, 31, 1);

    protected override void Change(IDataStorageModifier save)
    {
        var finished = save.Get<WispStoryQuestsData>().FinishedQuests;
        if (OldOpening.Quests.All(finished.Contains)) finished.AddRange(NewOpening.Except(finished).ToList());
    }
}
