/*
 * Counts the decoration quest as finished if at least one slot holds a decoration id that isn't
 * empty; otherwise the quests stay untouched.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>A new quest asks for a decoration. Who has one standing has done it.</summary>
public sealed class VersionPatch_1_31_15 : SavePatch
{
    private const int DecorationQuest = 992;

    public override Version PatchVersion { get; } = new(1, 31, 15);

    protected override void Change(IDataStorageModifier save)
    {
        var quests = save.Get<WispStoryQuestsData>();
        if (!save.Get<WispDecorationData>().DecorationItemSlots.Exists(stand => !string.IsNullOrEmpty(stand.DecorationItemDefinitionId)))
            return;
        if (!quests.FinishedQuests.Contains(DecorationQuest)) quests.FinishedQuests.Add(DecorationQuest);
        // Without this the quest would be finished and open at the same time.
        if (quests.Quests.Find(quest => quest.QuestId == DecorationQuest) is { } open) quests.Quests.Remove(open);
    }
}
