/*
 * Goes through the matching encounters on the active map and gives a job for each that is still
 * open, until the task's target is reached or the list runs out.
 */
using System.Collections;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Tools.Bot.Jobs;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Helps those who wait on the island, the easiest first.</summary>
public sealed class AutoPlayCompleteEncounterTaskHandler : AutoPlayTaskHandler
{
    [Inject] private readonly IEncounterManager _encounterManager = null!;

    public override TaskType TaskType => TaskType.CompleteEncounter;

    protected override IEnumerator Play(QuestTaskModel task, TaskInfo info)
    {
        GameHandlerOf(task).ShowHint(task);
        yield return Wait.Seconds(1);
        foreach (var encounter in _autoPlayUtils.GetGuidableDefinitions(FindHere(info.ItemType(), info.SubType())))
        {
            // Asked again before each encounter, because the one before may have brought the
            // progress up to the target.
            if (TrueProgressOf(task) >= info.Target) yield break;
            yield return Wait.Seconds(0.5f);
            // One that is already completed needs no job; only its visual state is set, with a
            // notification, and the loop goes on to the next.
            if (_encounterManager.IsEncounterCompleted(encounter))
            {
                _encounterManager.SetEncounterVisualState(encounter, EncounterVisualStateConstants.COMPLETED, notify: true);
                continue;
            }

            yield return Give<AutoPlayCompleteEncounterJob>(new AutoPlayCompleteEncounterJobParameters(ActiveMap, encounter, this));
        }
    }
}
