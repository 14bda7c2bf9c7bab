/*
 * Reopens the ghost ship for players who had finished its last quest, then clears both quests and
 * the inner map from the save.
 */
using BrindleCove.Framework.Data.Records;
using static BrindleCove.Framework.Data.Patches.Versions.OldExpeditions;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>The ghost ship tells its end in another way: who had seen it goes back there.</summary>
public sealed class VersionPatch_0_40_21 : SavePatch
{
    private const int LastQuest = 547;
    private const int QuestInside = 624;

    public override Version PatchVersion { get; } = new(0, 40, 21);

    protected override void Change(IDataStorageModifier save)
    {
        var quests = save.Get<WispStoryQuestsData>();
        var expeditions = save.Get<WispExpeditionsData>().Expeditions;
        // Must run before the quest is removed below, since the finished list is the proof that
        // the end was seen. A ship in another state is left alone.
        if (quests.FinishedQuests.Contains(LastQuest)
            && expeditions.GetValueOrDefault("GhostShip") is { State: EXPEDITION_COMPLETED_STATE or EXPEDITION_FINISHED_STATE } ship)
            ship.State = EXPEDITION_PLAYING_STATE;
        quests.FinishedQuests.Remove(LastQuest);
        // Find has returned before Remove changes the list, and a quest that isn't open is
        // skipped.
        foreach (var id in new[] { LastQuest, QuestInside })
            if (quests.Quests.Find(quest => quest.QuestId == id) is { } open) quests.Quests.Remove(open);
        expeditions.Remove("InsideShip");
    }
}
