/*
 * Moves what the save holds of events out of the group's list into four dictionaries: map order
 * and start date by the event's template name, quests by their id. The dictionaries are emptied
 * first and the list last, so that they hold only what the list gave them.
 */
using System.Globalization;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>What events have in common is kept together, by quest and by event. Of two with one name the first counts.</summary>
public sealed class VersionPatch_1_33_8 : SavePatch
{
    private const int Activated = 0;
    private const int Finished = 1;
    private const int Claimed = 2;

    public override Version PatchVersion { get; } = new(1, 33, 8);

    protected override void Change(IDataStorageModifier save)
    {
        var group = save.Get<WispEventGroupData>();
        group.ActiveQuestDict.Clear();
        group.CompletedQuestStateDict.Clear();
        group.CurrentMapOrderDict.Clear();
        group.LastStartDateDict.Clear();
        foreach (var mapEvent in group.Events)
        {
            // An entry without a name has no key to stand under. It goes with its quests when the
            // list is cleared.
            if (string.IsNullOrEmpty(mapEvent?.EventTemplateName)) continue;
            group.CurrentMapOrderDict.TryAdd(mapEvent.EventTemplateName, mapEvent.CurrentMapOrder);
            group.LastStartDateDict.TryAdd(mapEvent.EventTemplateName, mapEvent.LastStartDate!);
            foreach (var quest in mapEvent.Quests) Sort(group, quest);
        }
        group.Events.Clear();
    }

    private static void Sort(WispEventGroupData group, WispEventQuestProgressData quest)
    {
        var key = quest.QuestId.ToString(CultureInfo.InvariantCulture);
        // A finished or claimed quest keeps only its state, an activated one its whole record. Any
        // other state is dropped.
        if (quest.State is Finished or Claimed) group.CompletedQuestStateDict.TryAdd(key, quest.State);
        else if (quest.State == Activated) group.ActiveQuestDict.TryAdd(key, quest);
    }
}
