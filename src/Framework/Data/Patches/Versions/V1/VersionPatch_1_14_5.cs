using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>Between two quests the story takes a hearth of fire that some no longer had.</summary>
public sealed class VersionPatch_1_14_5 : SavePatch
{
    private const string HearthSubtype = OldGoods.RESOURCE_ITEM_HEARTH_OF_FIRE;

    public override Version PatchVersion { get; } = new(1, 14, 5);

    protected override void Change(IDataStorageModifier save)
    {
        var finished = save.Get<WispStoryQuestsData>().FinishedQuests;
        if (finished.Contains(965) && !finished.Contains(997))
            save.Get<WispInventoryData>().ResourceItem.AddOne(HearthSubtype);
    }
}
