/*
 * Marks side quests as completed by comparing the saved progress of their tasks with the targets
 * in a shipped table. Change pairs the saved maps with the table's islands by map index, Complete
 * goes through the quests of one map, and IsDone judges a single quest. Flags are only set to 1
 * here, never taken back.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>A save knows which side quests are done, and on which islands all of them.</summary>
public sealed class VersionPatch_0_56_3 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 56, 3);

    protected override void Change(IDataStorageModifier save)
    {
        if (save.Get<WispSideQuestsByMapData>().SideQuestsOfMapDict is not { Count: > 0 } progress) return;
        // The table must name an island once, since ToDictionary throws on a second one.
        var islands = ShippedTable.Read<SideQuests>("0_56_3").MapSideQuests.ToDictionary(island => island.MapIndex);
        foreach (var (map, done) in progress)
            if (islands.TryGetValue(map, out var island)) Complete(done, island);
    }

    private static void Complete(WispSideQuestsOfMapData done, Island island)
    {
        // A map without quests doesn't count as done.
        var isAllDone = done.Quests.Count > 0;
        foreach (var quest in done.Quests)
        {
            if (IsDone(quest, island.MapSideQuestInfos.Find(info => info.QuestId == quest.QuestId))) quest.IsCompleted = 1;
            else isAllDone = false;
        }
        if (isAllDone) done.IsCompleted = 1;
    }

    /// <summary>
    /// A quest or task the table doesn't know isn't done, nor is a quest without tasks. Progress 5
    /// is enough for target 5.
    /// </summary>
    private static bool IsDone(WispMapSideQuestProgressData quest, QuestInfo? info) =>
        info != null && quest.Tasks.Count > 0
        && quest.Tasks.TrueForAll(task => info.Tasks.Find(wanted => wanted.TaskId == task.TaskId) is { } wanted
            && task.Progress >= wanted.Target);

    private sealed record SideQuests(List<Island> MapSideQuests);

    private sealed record Island(string MapIndex, List<QuestInfo> MapSideQuestInfos);

    private sealed record QuestInfo(int QuestId, List<TaskTarget> Tasks);

    private sealed record TaskTarget(int TaskId, int Target);
}
