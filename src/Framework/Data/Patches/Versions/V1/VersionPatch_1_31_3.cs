using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>Two quests take a thing that can't be found any more.</summary>
public sealed class VersionPatch_1_31_3 : SavePatch
{
    public override Version PatchVersion { get; } = new(1, 31, 3);

    protected override void Change(IDataStorageModifier save)
    {
        if (save.Find<WispStoryQuestsData>()?.Quests.Exists(quest => quest.QuestId is 120 or 89) == true)
            save.Get<WispInventoryData>().ResourceItem["810"] = 1;
    }
}
