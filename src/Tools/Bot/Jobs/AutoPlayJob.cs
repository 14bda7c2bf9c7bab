using System.Collections;
using System.Globalization;
using System.Runtime.ExceptionServices;
using BrindleCove.Framework.Data;
using BrindleCove.Tools.Bot.Remarks;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Bot.Jobs;

/// <summary>
/// One thing to reach on the island. It may give further jobs and wait for them. Its giver stays locked until it is done; if it fails,
/// that is for the manager to notice.
/// </summary>
public abstract class AutoPlayJob : AutoPlayLockable
{
    /// <summary>No loop tries the same more often.</summary>
    protected const int JOB_TRY_LIMIT = 20;

    [Inject] protected readonly AutoPlayToolTipHandler ToolTips = null!;
    [Inject] protected readonly AutoPlayPopupHandler _autoPlayPopupHandler = null!;
    [Inject] protected readonly AutoPlayFailureHandler _autoPlayFailureHandler = null!;
    [Inject] protected readonly AutoPlayUtils _autoPlayUtils = null!;
    [Inject] private readonly AutoPlayManager _manager = null!;

    private int _number;

    public Routine? ActiveProcess { get; private set; }

    /// <summary>The step that runs now, if it has a routine of its own.</summary>
    public Routine? ActiveJobSpecificProcess { get; private set; }
    public bool HasFailed { get; private set; }

    public override string LockHash => string.Create(CultureInfo.InvariantCulture, $"{GetType().Name}-{_number}");

    protected AutoPlayJobParameters? Parameters { get; private set; }

    public IAutoPlayLockable? GetJobGiver() => Parameters?.JobGiver;

    public void Init(AutoPlayJobParameters? parameters, int number) => (Parameters, _number) = (parameters, number);

    public Routine ProcessJob()
    {
        GetJobGiver()?.Lock(LockHash);
        return ActiveProcess = Start(JobRoutine());
    }

    /// <summary>The giver stays locked.</summary>
    public virtual void StopProcess()
    {
        ActiveProcess?.Stop();
        ActiveJobSpecificProcess?.Stop();
        (ActiveProcess, ActiveJobSpecificProcess) = (null, null);
    }

    protected abstract IEnumerator JobRoutine();
    protected abstract bool IsNeedSatisfied();
    protected abstract void AnimateJobStartToolTip();

    protected virtual void OnJobProcessDone()
    {
        GetJobGiver()?.Unlock(LockHash);
        Parameters?.OnFinish?.Invoke();
        _autoPlayJobController.RemoveFromQueue(this);
    }

    /// <summary>Runs a step of its own, to be waited for. If it fails, so does whoever waits.</summary>
    protected IEnumerator JobSpecificProcess(IEnumerator routine)
    {
        Exception? failure = null;
        ActiveJobSpecificProcess = _manager.StartRoutine(Attempt.Run(routine, error => failure = error));
        yield return ActiveJobSpecificProcess;
        ActiveJobSpecificProcess = null;
        if (failure != null) ExceptionDispatchInfo.Throw(failure);
    }

    /// <summary>Beside the main routine, which may have ended by now.</summary>
    protected void StartStep(IEnumerator routine) => Start(JobSpecificProcess(routine));

    private Routine Start(IEnumerator routine) => _manager.StartRoutine(Attempt.Run(routine, error =>
    {
        HasFailed = true;
        AutoPlayFailureHandler.Log(error);
    }));

    /// <summary>For remarks.</summary>
    protected string Tell(ExchangeData needed) => string.Create(
        CultureInfo.InvariantCulture, $"{_autoPlayUtils.GetItemName(needed.Type, needed.SubType)}, Needed Amount: {needed.Value}");
}

/// <summary>A job that knows what it is about.</summary>
public abstract class AutoPlayJob<TParameters> : AutoPlayJob where TParameters : AutoPlayJobParameters
{
    protected TParameters Job => (TParameters)Parameters!;
}
