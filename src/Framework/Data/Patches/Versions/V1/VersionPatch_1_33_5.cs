/*
 * Copies the finished quests from the list into a dictionary keyed by the invariant text of each
 * id, so 47 stands under "47"; the list itself stays.
 */
using System.Globalization;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>Finished quests are looked up, no longer searched for.</summary>
public sealed class VersionPatch_1_33_5 : SavePatch
{
    public override Version PatchVersion { get; } = new(1, 33, 5);

    protected override void Change(IDataStorageModifier save)
    {
        var quests = save.Get<WispStoryQuestsData>();
        foreach (var quest in quests.FinishedQuests) quests.FinishedQuestsDict.TryAdd(quest.ToString(CultureInfo.InvariantCulture), quest);
    }
}
