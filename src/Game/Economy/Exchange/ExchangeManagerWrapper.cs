using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange.Commits;

namespace BrindleCove.Game.Economy.Exchange;

/// <summary>
/// The way features give and take. As the <see cref="ExchangeManager"/>, and whoever counts what the player spends hears of
/// everything that succeeded.
/// </summary>
public sealed class ExchangeManagerWrapper : Manager
{
    [Inject] private readonly ExchangeManager _exchangeManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_exchangeManager];

    /// <summary>
    /// Owes it to the player until the promise is kept. It survives the end of the game, and is then given at the next start.
    /// </summary>
    /// <param name="exchanges">What the player gains or pays.</param>
    /// <param name="reasonId">For the log: one of <c>LogConstants</c>.</param>
    /// <param name="reasonItemId">For the log: what caused it.</param>
    /// <param name="extra">For the log: more about the cause.</param>
    /// <param name="title">For what waits for its window: the key of its title. The next start then brings such a window, too.</param>
    public IReadOnlyList<PromisedReward> Commit(
        IReadOnlyList<ExchangeData> exchanges, int reasonId, int reasonItemId = 0, IReadOnlyDictionary<string, object?>? extra = null,
        string? title = null) => [.. exchanges.Select(exchange => Commit(exchange, reasonId, reasonItemId, extra, title))];

    /// <inheritdoc cref="Commit(IReadOnlyList{ExchangeData}, int, int, IReadOnlyDictionary{string, object}, string)"/>
    public PromisedReward Commit(
        ExchangeData exchange, int reasonId, int reasonItemId = 0, IReadOnlyDictionary<string, object?>? extra = null,
        string? title = null) =>
        _exchangeManager.Commit(exchange, reasonId, reasonItemId, extra, title) is { } commit
            ? Hold(commit)
            : new(exchange, reasonId, reasonItemId);

    /// <summary>For what was committed elsewhere, or in an earlier run.</summary>
    public PromisedReward Hold(ExchangeCommit commit) => new(this, commit);

    /// <summary>
    /// Gives what was committed with the same item, amount and reasons. Nothing happens if there is no such commit. Whoever has the
    /// <see cref="PromisedReward"/> keeps it in place of this.
    /// </summary>
    public void Submit(
        ExchangeData exchange, int reasonId, int reasonItemId = 0, IReadOnlyDictionary<string, object?>? exchangeTransactionInfo = null)
    {
        try
        {
            if (_exchangeManager.Submit(exchange, reasonId, reasonItemId)) Announce([exchange], exchangeTransactionInfo);
        }
        catch (InvalidOperationException)
        {
            // Logged there.
        }
    }

    internal void Submit(ExchangeCommit commit)
    {
        if (_exchangeManager.Submit(commit)) Announce([commit.Exchange], null);
    }

    internal void Submit(ExchangeCommit commit, Action give) => _exchangeManager.Submit(commit, give);

    /// <summary>Drops what was committed. False if there is no such commit.</summary>
    public bool Revert(ExchangeData exchange, int reasonId, int reasonItemId = 0) =>
        _exchangeManager.Revert(exchange, reasonId, reasonItemId);
    internal bool Revert(ExchangeCommit commit) => _exchangeManager.Revert(commit);

    public bool CanGiveType(int type) => _exchangeManager.CanGiveType(type);

    /// <summary>Applies it now. False, and nothing has changed, if that isn't possible.</summary>
    public bool ProcessAtomic(
        ExchangeData exchange, int reasonId, int reasonItemId = 0, IReadOnlyDictionary<string, object?>? extra = null,
        IReadOnlyDictionary<string, object?>? exchangeTransactionInfo = null) =>
        ProcessAtomic([exchange], reasonId, reasonItemId, extra, exchangeTransactionInfo);

    /// <summary>Applies all of them now. False, and nothing has changed, if one of them isn't possible.</summary>
    public bool ProcessAtomic(
        IReadOnlyList<ExchangeData> exchanges, int reasonId, int reasonItemId = 0, IReadOnlyDictionary<string, object?>? extra = null,
        IReadOnlyDictionary<string, object?>? exchangeTransactionInfo = null)
    {
        if (!_exchangeManager.ProcessAtomic(exchanges, reasonId, reasonItemId, extra)) return false;
        Announce(exchanges, exchangeTransactionInfo);
        return true;
    }

    /// <summary>Rewards that the player has before they see them. Their icons bring nothing.</summary>
    public static bool IsGivenAtOnce(ExchangeData exchange) =>
        exchange.Type is ExchangeType.ResourceItem or ExchangeType.DecorationItem or ExchangeType.Avatar;

    /// <summary>
    /// For a reward that is shown: goods, decorations and avatars are given at once, everything else is owed until its icon
    /// arrives. Whoever shows it keeps the promise then, whatever it is.
    /// </summary>
    /// <param name="exchange">The reward.</param>
    /// <param name="reasonId">Why it is given.</param>
    /// <param name="reasonItemId">What caused it.</param>
    /// <param name="processCondition">True gives it at once, whatever it is.</param>
    /// <param name="forceProcess">As a condition that holds.</param>
    /// <param name="extra">For the log.</param>
    public PromisedReward HandleConditionalExchange(
        ExchangeData exchange, int reasonId, int reasonItemId = 0, Func<bool>? processCondition = null, bool forceProcess = false,
        IReadOnlyDictionary<string, object?>? extra = null)
    {
        var isGivenAtOnce = forceProcess || processCondition?.Invoke() == true || IsGivenAtOnce(exchange);

        // Committed, a reward that can't be given now is given later, at the latest at the next start.
        return isGivenAtOnce && ProcessAtomic(exchange, reasonId, reasonItemId, extra)
            ? new(exchange, reasonId, reasonItemId)
            : Commit(exchange, reasonId, reasonItemId, extra);
    }

    /// <inheritdoc cref="HandleConditionalExchange(ExchangeData, int, int, Func{bool}, bool, IReadOnlyDictionary{string, object})"/>
    public IReadOnlyList<PromisedReward> HandleConditionalExchange(
        IReadOnlyList<ExchangeData> exchanges, int reasonId, int reasonItemId = 0, Func<bool>? processCondition = null,
        bool forceProcess = false, IReadOnlyDictionary<string, object?>? extra = null) =>
        [.. exchanges.Select(exchange =>
            HandleConditionalExchange(exchange, reasonId, reasonItemId, processCondition, forceProcess, extra))];

    /// <summary>
    /// The other half of <see cref="HandleConditionalExchange(ExchangeData, int, int, Func{bool}, bool, IReadOnlyDictionary{string,
    /// object})"/>, for rewards without a causing item.
    /// </summary>
    public void TrySubmit(ExchangeData exchange, int logConstant)
    {
        if (!IsGivenAtOnce(exchange)) Submit(exchange, logConstant);
    }

    /// <summary>It has changed hands. If whoever counts that fails, the caller must still get to the deed that was paid for.</summary>
    private void Announce(IReadOnlyList<ExchangeData> exchanges, IReadOnlyDictionary<string, object?>? infos)
    {
        try
        {
            _signalBus.Fire(new ExchangeTransactionSignal(exchanges, infos));
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent(
                "Somebody can't count an exchange", LogPriority.HIGH, nameof(ExchangeManagerWrapper), nameof(Announce), e.GetExtra());
        }
    }
}
