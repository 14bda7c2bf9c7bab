/*
 * Finds one map item, by its id or else by its kind, reveals its place and fires the signal of a
 * successful touch on it, without going through any real input.
 */
using System.Collections;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Touches something.</summary>
public sealed class AutoPlayInteractMapItemTaskHandler : AutoPlayTaskHandler
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly AutoPlayFailureHandler _failureHandler = null!;

    public override TaskType TaskType => TaskType.InteractMapItem;

    protected override IEnumerator Play(QuestTaskModel task, TaskInfo info)
    {
        // A task without an id gets the empty text, and then the closest item of the type and
        // subtype is taken.
        var id = info.TaskParameters.GetOptionalParam(TaskParameterConstants.MAP_ITEM_DEFINITION_ID, "");
        var found = id == ""
            ? Searcher.FindAllMapItemsInMap(info.MapIndex(), info.ItemType(), info.SubType())
            : Searcher.FindMapItem(info.MapIndex(), id);
        var target = _autoPlayUtils.GetClosestDefinitionFromSearchResult(found);
        if (target == null) _failureHandler.ThrowException(AutoPlayFailureReasons.MapItemIsNull);
        yield return Reveal(info.MapIndex(), target.Rect.Position);
        // The search gives a definition, while the signal needs the item itself. If there is none
        // after the reveal, the task ends without a touch and without an error.
        if (_autoPlayUtils.GetMapItemById(target.Id) is not { } item) yield break;
        _signalBus.Fire(new MapItemTouchSuccessSignal(item));
        yield return Wait.Seconds(0.75f);
    }
}
