/*
 * Turns a stuck routine into an AutoPlayException whose text tells what went wrong and how things
 * stood. A reason is first looked up as a text; then both forms of ThrowException meet in the one
 * that takes a string, which adds GetCurrentStatus, keeps the whole in LastFailure and throws. The
 * status is put together from the map, quest, task, tooltip and job objects at that moment, before
 * the stack unwinds. Log is static and uses none of this state, so an error can be logged without
 * the handler.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Tools.Bot.Jobs;
using BrindleCove.Tools.Bot.Quests;
using BrindleCove.Tools.Bot.Remarks;

namespace BrindleCove.Tools.Bot.Reports;

/// <summary>Ends the routine that can't go on, and says what led there.</summary>
public sealed class AutoPlayFailureHandler
{
    /// <summary>
    /// ThrowException reads this with the indexer, so a reason without an entry would raise a
    /// KeyNotFoundException in place of the AutoPlayException that Log tells apart.
    /// </summary>
    private static readonly Dictionary<AutoPlayFailureReasons, string> _failLogDict = new()
    {
        [AutoPlayFailureReasons.PositionRevealFail] = "Path cannot be revealed!",
        [AutoPlayFailureReasons.ProductionItemIsNull] = "Production Select Item is Null!",
        [AutoPlayFailureReasons.LockedProductionItem] = "Production Select Item is Locked!",
        [AutoPlayFailureReasons.NotResourceItem] = "Given Item is Not Resource Item!",
        [AutoPlayFailureReasons.NeededItemIsNotCollected] = "Needed Item is not Collected!",
        [AutoPlayFailureReasons.ItemIsNotProduced] = "Needed Item could not be Produced!",
        [AutoPlayFailureReasons.MapItemIsNull] = "Map Item is Null!",
        [AutoPlayFailureReasons.BuildingIsNotRestored] = "Building could not be Restored!",
        [AutoPlayFailureReasons.ClickableIsNotCollected] = "Clickable Item could not be collected!",
        [AutoPlayFailureReasons.BuildingIsNotUpgraded] = "Building could not be Upgraded!",
        [AutoPlayFailureReasons.FurnaceNotCompleted] = "Furnace could not be Completed!",
        [AutoPlayFailureReasons.FurnaceNeededItemNotCooked] = "Needed item could not be Cooked in Furnace!",
        [AutoPlayFailureReasons.ExpectedPopupNotOpened] = "Expected popup could not be Opened!",
        [AutoPlayFailureReasons.EncounterNotCompleted] = "Encounter could not be Completed!",
    };

    [Inject] private readonly AutoPlayQuestHandler _questHandler = null!;
    [Inject] private readonly AutoPlayTaskController _taskController = null!;
    [Inject] private readonly AutoPlayJobController _jobController = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly AutoPlayToolTipHandler _toolTipHandler = null!;

    /// <summary>What went wrong last, and where. None since it got on.</summary>
    public string? LastFailure { get; private set; }

    /// <summary>
    /// Has to be called from outside once play goes on, as nothing in this class clears the text by
    /// itself.
    /// </summary>
    public void Forget() => LastFailure = null;

    /// <exception cref="AutoPlayException">Always.</exception>
    [DoesNotReturn]
    public void ThrowException(AutoPlayFailureReasons reason, string extra = "") =>
        ThrowException($"{_failLogDict[reason]}\n{extra}".Trim());

    /// <exception cref="AutoPlayException">Always.</exception>
    [DoesNotReturn]
    public void ThrowException(string what) => throw new AutoPlayException(LastFailure = $"{what}\n{GetCurrentStatus()}".Trim());

    /// <summary>Something has ended with it. One of ours is only a line in the log; any other error ends the game, as elsewhere.</summary>
    public static void Log(Exception error)
    {
        if (error is AutoPlayException) LogManager.sendLogErrorEvent(error.Message, extra: error.GetExtra());
        else App.Log(error, "the machine player");
    }

    public string GetCurrentStatus()
    {
        var jobs = _jobController.JobsOnProcess;
        // The active job is the last in the list, so this walks from it back to what began the
        // chain. Givers that are null or not IAutoPlayLockable drop out. If a task handler H gave
        // job A, and A gave job B, the trace reads "|| Active Job: B || <- A<- H".
        var givers = jobs.Reverse().Select(job => job.GetJobGiver()).OfType<IAutoPlayLockable>();
        var trace = jobs.Count == 0 ? "" : $"|| Active Job: {jobs[^1].GetType().Name} || "
            + string.Concat(givers.Select(giver => $"<- {giver.GetType().Name}"));
        // Without an active task the type stays blank, so a status can be had between tasks too.
        return string.Create(
            CultureInfo.InvariantCulture,
            $"Map: {_mapLoadManager.GetActiveMapIndex()}\nQuest ID: {_questHandler.CurrentQuestId}\nTask Type: {_taskController.ActiveTask?.TaskInfo.Type}\n"
            + $"Last Info: {_toolTipHandler.LastTip}\n-------------- \nJOB TRACE:\n{trace}");
    }
}

/// <summary>The machine player can't go on with what it was about.</summary>
public sealed class AutoPlayException(string message) : Exception(message);
