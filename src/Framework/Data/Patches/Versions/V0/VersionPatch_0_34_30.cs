using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>A new quest of the story lies behind those who have done one of five others.</summary>
public sealed class VersionPatch_0_34_30 : SavePatch
{
    private static readonly int[] Later = [104, 293, 132, 133, 134];

    public override Version PatchVersion { get; } = new(0, 34, 30);

    protected override void Change(IDataStorageModifier save)
    {
        var finished = save.Get<WispStoryQuestsData>().FinishedQuests;
        if (Later.Any(finished.Contains)) finished.Add(551);
    }
}
