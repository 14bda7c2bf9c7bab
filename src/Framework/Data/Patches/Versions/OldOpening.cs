using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions;

/// <summary>The quests with which the story once began.</summary>
internal static class OldOpening
{
    public static readonly int[] Quests = [1, 2, 3, 4, 5, 6, 7, 8, 9, 11];

    public static bool IsOpen(IDataStorageModifier save) =>
        save.Get<WispStoryQuestsData>().Quests.Exists(quest => Quests.Contains(quest.QuestId));
}
