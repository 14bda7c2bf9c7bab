using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>A quest gives a decoration, also to those who had done it before.</summary>
public sealed class VersionPatch_0_51_20 : SavePatch
{
    private const int STORY_QUEST_ID = 82;
    private const string DECORATION_TYPE = "60";

    public override Version PatchVersion { get; } = new(0, 51, 20);

    protected override void Change(IDataStorageModifier save)
    {
        var inventory = save.Get<WispInventoryData>();
        if (save.Get<WispStoryQuestsData>().FinishedQuests.Contains(STORY_QUEST_ID)) inventory.DecorationItem.TryAdd(DECORATION_TYPE, 1);
    }
}
