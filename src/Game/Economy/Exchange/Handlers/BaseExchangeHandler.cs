using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Exchange.Handlers;

/// <summary>
/// Knows one type of exchange: what the player holds of it, whether a change is allowed and how far it goes. All
/// changes come from the exchange manager.
/// </summary>
public abstract class BaseExchangeHandler
{
    [Inject] private readonly ILevelGetter _levelGetter = null!;

    /// <summary>
    /// Whoever hears of a change may answer it with another one before this one is logged. Each has its place here from its
    /// beginning, and they are logged when the first one is over.
    /// </summary>
    private readonly List<LoggedChange?> _log = [];

    /// <summary>The <see cref="ExchangeType"/> it serves.</summary>
    public abstract int Type { get; }

    public abstract bool IsReady();

    public abstract bool IsValid(ExchangeData exchange, int reasonId, int reasonItemId);

    public abstract int GetValue(int subType);

    /// <summary>Applies the exchange and returns what the player holds then.</summary>
    public abstract int SetValue(ExchangeData exchange, int reasonId, int reasonItemId);

    /// <summary>What the log calls the change.</summary>
    public abstract int GetDiffType(int subType);

    /// <summary>Puts back what <see cref="GetHolding"/> gave before, whatever has happened since.</summary>
    public abstract void Restore(int subType, int holding);

    /// <summary>What has to be remembered to undo a change.</summary>
    public virtual int GetHolding(int subType) => GetValue(subType);

    public void Process(ExchangeData exchange, int reasonId, int reasonItemId, IReadOnlyDictionary<string, object?>? extra)
    {
        if (exchange.Value != 0) Change(exchange.SubType, () => SetValue(exchange, reasonId, reasonItemId), reasonId, reasonItemId, extra);
    }

    public void Rollback(int subType, int holding, int reasonId, int reasonItemId)
    {
        if (GetHolding(subType) == holding) return;
        Change(subType, () =>
        {
            Restore(subType, holding);
            return GetValue(subType);
        }, reasonId, reasonItemId, null);
    }

    private void Change(int subType, Func<int> change, int reasonId, int reasonItemId, IReadOnlyDictionary<string, object?>? extra)
    {
        var place = _log.Count;
        _log.Add(null);
        try
        {
            var before = GetValue(subType);
            try
            {
                Note(change());
            }
            catch
            {
                Note(GetValue(subType) - SumOfAnswers()); // somebody who heard of it has failed, but it has happened
                throw;
            }

            void Note(int after)
            {
                var level = _levelGetter.GetLevel();
                if (after == before) return;
                _log[place] = new(subType, after - before,
                    () => LogManager.LogDiff(reasonId, GetDiffType(subType), after - before, after, level, reasonItemId, extra));
            }
        }
        finally
        {
            if (place == 0) WriteLog();
        }

        int SumOfAnswers() => _log.Skip(place + 1).Sum(answer => answer?.SubType == subType ? answer.Difference : 0);
    }

    private void WriteLog()
    {
        var all = _log.ToList();
        _log.Clear();
        foreach (var change in all) change?.Write();
    }

    private sealed record LoggedChange(int SubType, int Difference, Action Write);
}
