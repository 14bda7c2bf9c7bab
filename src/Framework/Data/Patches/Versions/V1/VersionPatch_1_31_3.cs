using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>Two quests take a thing that can't be found any more: whoever stands there has at least one.</summary>
public sealed class VersionPatch_1_31_3 : SavePatch
{
    private const string Thing = "810";

    public override Version PatchVersion { get; } = new(1, 31, 3);

    protected override void Change(IDataStorageModifier save)
    {
        if (!save.Get<WispStoryQuestsData>().Quests.Exists(quest => quest.QuestId is 120 or 89)) return;
        var held = save.Get<WispInventoryData>().ResourceItem;
        held[Thing] = Math.Max(1, held.GetValueOrDefault(Thing));
    }
}
