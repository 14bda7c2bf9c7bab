/*
 * Turns the single event record into a group with one event, which takes over its name, map order,
 * start date and quests. The name also becomes the group's starter and current event.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>Several events can have islands at once; the one there was becomes the first of them.</summary>
public sealed class VersionPatch_1_28_1 : SavePatch
{
    public override Version PatchVersion { get; } = new(1, 28, 1);

    protected override void Change(IDataStorageModifier save)
    {
        var former = save.Get<WispEventData>();
        save.Replace(new WispEventGroupData
        {
            StarterEventName = former.EventTemplateName,
            CurrentEventName = former.EventTemplateName,
            Events =
            [
                new()
                {
                    EventTemplateName = former.EventTemplateName,
                    CurrentMapOrder = former.CurrentMapOrder,
                    LastStartDate = former.LastStartDate,
                    Quests = former.Quests,
                },
            ],
        });
        // The old record is replaced, not emptied, as the new event took over its quests object.
        save.Replace(new WispEventData());
    }
}
