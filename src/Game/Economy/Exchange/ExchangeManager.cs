using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange.Commits;
using BrindleCove.Game.Economy.Exchange.Handlers;

namespace BrindleCove.Game.Economy.Exchange;

/// <summary>
/// Gives and takes whatever the player earns and spends. Either at once, all or nothing; or in two steps: a commit promises a
/// gain and survives the end of the game, a submit applies it, usually when its icon arrives at the counter.
/// </summary>
public sealed class ExchangeManager : Manager
{
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly ExchangeCommitLog _commitLog = null!;
    [Inject] private readonly List<BaseExchangeHandler> _handlers = null!;

    private Dictionary<int, BaseExchangeHandler> _handlerDict = [];
    private bool _isSaveTriggered;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager];

    /// <summary>Whoever handles this type has started.</summary>
    public bool CanGiveType(int type) => _handlerDict.TryGetValue(type, out var handler) && handler.IsReady();

    public bool IsValid(ExchangeData? exchange, int reasonId, int reasonItemId) =>
        exchange != null && CanGiveType(exchange.Type) && _handlerDict[exchange.Type].IsValid(exchange, reasonId, reasonItemId);

    /// <summary>False for an empty list. Several costs of the same thing must be covered together.</summary>
    public bool IsValid(IReadOnlyList<ExchangeData>? exchanges, int reasonId, int reasonItemId) =>
        exchanges is { Count: > 0 } && AreAllValid(exchanges, reasonId, reasonItemId);

    /// <returns>What is owed from here on; none if that is nothing.</returns>
    public ExchangeCommit? Commit(
        ExchangeData? exchange, int reasonId, int reasonItemId, IReadOnlyDictionary<string, object?>? extra = null, string? title = null)
    {
        if (IsMissing(exchange) || exchange!.Value == 0) return null;
        var commit = new ExchangeCommit
        {
            Exchange = exchange.Clone(),
            ReasonId = reasonId,
            ReasonItemId = reasonItemId,
            Extra = extra?.ToDictionary(),
            Title = title,
        };
        _commitLog.Add(commit);
        TriggerSave();
        return commit;
    }

    public void Commit(IReadOnlyList<ExchangeData>? exchanges, int reasonId, int reasonItemId,
        IReadOnlyDictionary<string, object?>? extra = null)
    {
        if (exchanges == null)
        {
            LogManager.sendLogErrorEvent("exchanges cannot be null", LogPriority.LOW, nameof(ExchangeManager), nameof(Commit));
            return;
        }
        foreach (var exchange in exchanges) Commit(exchange, reasonId, reasonItemId, extra);
    }

    /// <summary>Applies what was committed with the same item, amount and reasons. False if it can't be given.</summary>
    /// <exception cref="InvalidOperationException">There is no such commit.</exception>
    public bool Submit(ExchangeData? exchange, int reasonId, int reasonItemId)
    {
        if (IsMissing(exchange)) return false;
        if (exchange!.Value == 0) return true;
        return SubmitInternal(Find(exchange, reasonId, reasonItemId) ?? throw NotCommitted(exchange, reasonId, reasonItemId));
    }

    /// <summary>Applies just this one. False if it can't be given, or isn't owed any more.</summary>
    public bool Submit(ExchangeCommit commit) => IsOwed(commit) && SubmitInternal(commit);

    /// <summary>As <see cref="Submit(ExchangeCommit)"/>, for what somebody else gives.</summary>
    public void Submit(ExchangeCommit commit, Action give)
    {
        if (!IsOwed(commit)) return;
        MarkApplied(commit);
        give();
    }

    /// <summary>Drops what was committed. False if there is no such commit.</summary>
    public bool Revert(ExchangeData? exchange, int reasonId, int reasonItemId)
    {
        if (IsMissing(exchange)) return false;
        if (exchange!.Value == 0) return true;
        if (Find(exchange, reasonId, reasonItemId) is { } commit) return Revert(commit);
        var missing = new ExchangeCommit { Exchange = exchange, ReasonId = reasonId, ReasonItemId = reasonItemId };
        LogManager.sendLogWarningEvent(
            "Cannot find committed exchange!", LogPriority.HIGH, nameof(ExchangeManager), nameof(Revert), missing.GetLogExtra());
        return false;
    }

    /// <summary>Drops just this one. False if it isn't owed any more.</summary>
    public bool Revert(ExchangeCommit commit)
    {
        if (!IsOwed(commit)) return false;
        _commitLog.Remove(commit);
        TriggerSave();
        return true;
    }

    /// <summary>What this run has committed for a reason and still owes, oldest first.</summary>
    public IReadOnlyList<ExchangeCommit> GetOwed(int reasonId) =>
        [.. _commitLog.GetCommits(CommitState.New).Where(commit => commit.ReasonId == reasonId)];

    /// <summary>What an earlier run has promised to show in a window, and didn't come to it. It isn't paid before.</summary>
    public IReadOnlyList<ExchangeCommit> GetUnseen() =>
        [.. _commitLog.GetCommits(CommitState.Old).Where(commit => commit.Title != null)];

    /// <summary>What an earlier run has promised and <see cref="ICountsGoods"/> have to hear of. <see cref="LateGoods"/> pays it.</summary>
    public IReadOnlyList<ExchangeCommit> GetUncounted() => [.. GetLeft().Where(commit => IsCounted(commit.Exchange))];

    /// <summary>How much of a thing has been committed and not been paid yet.</summary>
    public int GetPromised(int type, int subType) => GetOwed(type, subType).Sum(commit => commit.Exchange.Value);

    /// <summary>What this run or an earlier one has committed of a thing and still owes, oldest first.</summary>
    public IReadOnlyList<ExchangeCommit> GetOwed(int type, int subType) =>
        [.. _commitLog.Pending.Where(commit => commit.Exchange.Type == type && commit.Exchange.SubType == subType)];

    /// <summary>Applies it now. False, and nothing has changed, if that isn't possible.</summary>
    public bool ProcessAtomic(ExchangeData? exchange, int reasonId, int reasonItemId, IReadOnlyDictionary<string, object?>? extra = null) =>
        !IsMissing(exchange) && ProcessAtomic([exchange!], reasonId, reasonItemId, extra);

    /// <inheritdoc cref="ProcessAtomic(ExchangeData, int, int, IReadOnlyDictionary{string, object})"/>
    public bool ProcessAtomic(
        IReadOnlyList<ExchangeData>? exchanges, int reasonId, int reasonItemId, IReadOnlyDictionary<string, object?>? extra = null)
    {
        if (exchanges == null)
        {
            LogManager.sendLogErrorEvent("ExchangeList is null", LogPriority.HIGH, nameof(ExchangeManager), nameof(ProcessAtomic));
            return false;
        }

        var transaction = new ExchangeTransaction(_handlerDict, reasonId, reasonItemId);
        try
        {
            if (!AreAllValid(exchanges, reasonId, reasonItemId)) return false;
            transaction.Apply(exchanges, extra);
            return true;
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent(
                "Cannot process exchange", LogPriority.HIGH, nameof(ExchangeManager), nameof(ProcessAtomic), e.GetExtra());
            transaction.RollBack();
            return false;
        }
    }

    public override void SaveData(bool isImmediate) => _commitLog.Write();

    protected override IEnumerator InitializeManager()
    {
        _handlerDict = _handlers.ToDictionary(handler => handler.Type);
        StartRoutine(ResubmitOld());
        SetManagerReady();
        yield break;
    }

    private IEnumerable<ExchangeCommit> GetLeft() => _commitLog.GetCommits(CommitState.Old).Where(commit => commit.Title == null);

    /// <summary>
    /// Coins and the like are only held, and who adds up anything else looks at the start what there is. A second pass can't be seen then.
    /// </summary>
    private static bool IsCounted(ExchangeData exchange) =>
        exchange is { Type: ExchangeType.ResourceItem or ExchangeType.GoldPass }
            or { Type: ExchangeType.Score, SubType: ScoreType.EventToken };

    private bool AreAllValid(IReadOnlyList<ExchangeData> exchanges, int reasonId, int reasonItemId) =>
        ExchangeDataCombiner.GetCombinedListForSameExchanges(exchanges).TrueForAll(exchange => IsValid(exchange, reasonId, reasonItemId));

    private bool IsOwed(ExchangeCommit commit) => _commitLog.Pending.Contains(commit);

    private ExchangeCommit? Find(ExchangeData exchange, int reasonId, int reasonItemId) =>
        _commitLog.Pending.FirstOrDefault(commit => commit.IsFor(exchange, reasonId, reasonItemId));

    private bool SubmitInternal(ExchangeCommit commit)
    {
        if (!CanGiveType(commit.Exchange.Type)) return false;
        if (!IsValid(commit.Exchange, commit.ReasonId, commit.ReasonItemId))
        {
            _commitLog.Remove(commit);
            TriggerSave();
            LogRefusal(commit.GetLogExtra(CommitState.Invalid));
            return false;
        }

        MarkApplied(commit);
        try
        {
            _handlerDict[commit.Exchange.Type].Process(commit.Exchange, commit.ReasonId, commit.ReasonItemId, commit.Extra);
            return true;
        }
        catch (Exception e)
        {
            LogRefusal(commit.GetLogExtra(CommitState.Error).AppendExceptionExtra(e));
            return false;
        }
    }

    /// <summary>Before it is given: whoever hears of the gain may ask for a save.</summary>
    private void MarkApplied(ExchangeCommit commit)
    {
        _commitLog.MarkApplied(commit);
        TriggerSave();
    }

    /// <summary>
    /// Pays what an earlier run still owed, type by type as their handlers start. What is counted comes with <see cref="LateGoods"/>, and
    /// what has a title with its window.
    /// </summary>
    private IEnumerator ResubmitOld()
    {
        var owed = GetLeft().Where(commit => !IsCounted(commit.Exchange)).ToList();
        while (true)
        {
            // Paying may bring levels and with them new commits, so this mustn't be the log's own list.
            foreach (var commit in owed.Where(commit => CanGiveType(commit.Exchange.Type)).ToList())
            {
                owed.Remove(commit);
                Submit(commit); // somebody may have done so meanwhile
            }
            if (owed.Count == 0) yield break;
            yield return Wait.Seconds(1);
        }
    }

    private void TriggerSave()
    {
        if (_isSaveTriggered) return;
        _isSaveTriggered = true;
        StartRoutine(SaveAtEndOfFrame());
    }

    private IEnumerator SaveAtEndOfFrame()
    {
        yield return Wait.EndOfFrame;
        _isSaveTriggered = false;
        SaveData(false);
    }

    private static void LogRefusal(Dictionary<string, object?> extra) =>
        LogManager.sendLogErrorEvent("Cannot give exchange", LogPriority.HIGH, nameof(ExchangeManager), nameof(SubmitInternal), extra);

    private static bool IsMissing(ExchangeData? exchange)
    {
        if (exchange != null) return false;
        LogManager.sendLogErrorEvent("exchange cannot be null", LogPriority.LOW, nameof(ExchangeManager), "CheckData");
        return true;
    }

    private static InvalidOperationException NotCommitted(ExchangeData exchange, int reasonId, int reasonItemId)
    {
        var error = new InvalidOperationException(string.Format(
            CultureInfo.InvariantCulture, "Cannot find committed exchange. Reason {0}, Item {1}", reasonId, reasonItemId));
        error.Data["exchange"] = exchange.ExchangeToString();
        error.Data["reasonId"] = reasonId;
        error.Data["reasonItemId"] = reasonItemId;
        LogManager.sendLogErrorEvent(
            "Cannot find committed exchange!", LogPriority.HIGH, nameof(ExchangeManager), nameof(Submit), error.GetExtra());
        return error;
    }
}
