/*
 * Goes by the quests of the former island to choose what becomes of a save. If one of them is
 * open, MakeAnew takes all of them out of the finished ones and removes what is stored for the
 * island. If none is open and all are finished, Pay hands out two goods and ends the expedition's
 * timer. A save with neither, such as one with only some of them finished, stays as it is.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>
/// The treasure island is another one. Who was there finds it as it was at first, and goes on with the quest that they had open; who had
/// finished it is paid for what is new.
/// </summary>
public sealed class VersionPatch_1_6_7 : SavePatch
{
    private const string TREASURE_ISLAND_GENERIC_DICT_KEY = "TreasureIsland";
    private const string TIMER_EXPEDITION_CLIENT_NAME = "ExpeditionTimer-MapTreasureIsland";
    private const string DECORATION_ITEM_ID = "310";

    private static readonly int[] FormerQuests = [47, 49, 50, 51, 52, 53, 54, 55, 56, 58, 59, 60, 61, 62, 64, 67, 84, 154, 798];

    public override Version PatchVersion { get; } = new(1, 6, 7);

    protected override void Change(IDataStorageModifier save)
    {
        var quests = save.Get<WispStoryQuestsData>();
        // The open quest is asked for first, so no save is both set back and paid.
        if (quests.Quests.Exists(quest => FormerQuests.Contains(quest.QuestId))) MakeAnew(save, quests);
        else if (FormerQuests.All(quests.FinishedQuests.Contains)) Pay(save);
    }

    private static void MakeAnew(IDataStorageModifier save, WispStoryQuestsData quests)
    {
        foreach (var quest in FormerQuests) quests.FinishedQuests.Remove(quest);
        // These records are kept by map, so only the island's entry goes and other maps keep
        // theirs.
        save.Get<WispMapClearDictData>().MapClears.Remove(TREASURE_ISLAND_GENERIC_DICT_KEY);
        save.Get<WispRestorationsByMapData>().RestorationsOfMap.Remove(TREASURE_ISLAND_GENERIC_DICT_KEY);
        save.Get<WispCameraLastStatesByMapData>().CameraLastStatesOfMap.Remove(TREASURE_ISLAND_GENERIC_DICT_KEY);
        save.Get<WispCharacterLastStatesByMapData>().CharacterLastStatesOfMap.Remove(TREASURE_ISLAND_GENERIC_DICT_KEY);
        LogManager.LogAction(LogConstants.TREASURE_ISLAND_DATA_REMOVED);
    }

    private static void Pay(IDataStorageModifier save)
    {
        var inventory = save.Get<WispInventoryData>();
        inventory.ResourceItem.AddOne(OldGoods.RESOURCE_ITEM_HEARTH_OF_FIRE);
        inventory.DecorationItem.AddOne(DECORATION_ITEM_ID);
        // The first timer of that name is set to zero; without one, the goods are still given.
        if (save.Get<WispTimeEntryData>().TimeEntryList.Values.FirstOrDefault(timer =>
            timer.ClientName == TIMER_EXPEDITION_CLIENT_NAME) is { } timer)
            timer.DurationSeconds = 0;
        LogManager.LogAction(LogConstants.TREASURE_ISLAND_ALREADY_COMPLETED);
    }
}
