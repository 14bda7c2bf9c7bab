/*
 * Puts one shared id in place of the bear's encounter and restoration ids on PiratesIsland, and
 * stores a clear count for it. Change acts only if the expedition there is activated, playing or
 * completed; a missing one is passed over. HasCome tells from the story quests how far the player
 * has got, and SetClearCount writes the result.
 */
using BrindleCove.Framework.Data.Records;
using static BrindleCove.Framework.Data.Patches.Versions.OldExpeditions;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>
/// On the pirates' island a bear is first fought and then mended. Both are one thing now, with one id and a count of what is done.
/// </summary>
public sealed class VersionPatch_1_12_7 : SavePatch
{
    private const string MAP_INDEX = "PiratesIsland";
    private const string ENCOUNTER_ITEM_ID = "Encounter_E11_Bear_12_2";
    private const string RESTORATION_ITEM_ID = "RestorableBuilding_E11_Bear_12_2";
    private const string MULTIPLE_ITEM_ID = "MultipleItems_E11_Bear_12_1";
    private const int ENCOUNTER_QUEST_ID = 306;
    private const int RESTORATION_QUEST_ID = 309;

    public override Version PatchVersion { get; } = new(1, 12, 7);

    protected override void Change(IDataStorageModifier save)
    {
        if (save.Get<WispExpeditionsData>().Expeditions.GetValueOrDefault(MAP_INDEX)?.State
            is not (EXPEDITION_ACTIVATED_STATE or EXPEDITION_PLAYING_STATE or EXPEDITION_COMPLETED_STATE)) return;

        var quests = save.Get<WispStoryQuestsData>();
        // Reaching the restoration quest shows that the fight is over, so the count becomes 1;
        // before that it is 0.
        var isFought = HasCome(quests, RESTORATION_QUEST_ID);
        if (HasCome(quests, ENCOUNTER_QUEST_ID))
            foreach (var bear in save.Get<WispEncountersByMapData>().EncountersOfMapDict.GetValueOrDefault(MAP_INDEX)?.Encounters ?? [])
                if (bear.MapItemDefinitionId == ENCOUNTER_ITEM_ID) bear.MapItemDefinitionId = MULTIPLE_ITEM_ID;
        if (isFought)
            foreach (var bear in save.Get<WispRestorationsByMapData>().RestorationsOfMap.GetValueOrDefault(MAP_INDEX)
                ?.MapItemRestorations ?? [])
                if (bear.MapItemDefinitionId == RESTORATION_ITEM_ID) bear.MapItemDefinitionId = MULTIPLE_ITEM_ID;
        SetClearCount(save.Get<WispMapClearDictData>().MapClears, isFought ? 1 : 0);
    }

    /// <summary>
    /// An open quest counts as well as a finished one, since either shows that the story has got
    /// there.
    /// </summary>
    private static bool HasCome(WispStoryQuestsData quests, int questId) =>
        quests.FinishedQuests.Contains(questId) || quests.Quests.Exists(quest => quest.QuestId == questId);

    private static void SetClearCount(Dictionary<string, WispMapClearData> maps, int count)
    {
        // A map without clear data gets a new entry, which must go into the dictionary or the
        // count would be lost.
        if (!maps.TryGetValue(MAP_INDEX, out var ground)) maps.Add(MAP_INDEX, ground = new() { MapIndex = MAP_INDEX });
        // Former entries for the shared id go first, so exactly one is left, with the new count.
        ground.PartiallyClearedPositions.RemoveAll(item => item.MapItemDefinitionId == MULTIPLE_ITEM_ID);
        ground.PartiallyClearedPositions.Add(new() { MapItemDefinitionId = MULTIPLE_ITEM_ID, ClearCount = count });
    }
}
