using System.Globalization;
using System.Reflection;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Exchange.Handlers;
using BrindleCove.Game.Economy.Inventory;
using Extra = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace BrindleCove.Support;

/// <summary>
/// Adds up what the game says it gives and takes, and finds what nobody has said anything about. Handed to
/// <see cref="TestGameOptions.Ledger"/>, it hears of every start of that game.
/// </summary>
public sealed class Ledger : ILogger
{
    private static readonly Dictionary<int, string> Things = NamesIn(typeof(DiffConstants));
    private static readonly Dictionary<int, string> Reasons = NamesIn(typeof(LogConstants));

    private readonly Dictionary<int, int> _balances = [];
    private readonly Dictionary<(int Thing, int Reason), int> _sums = [];
    private readonly List<string> _gaps = [];

    public bool IsMainLogger => false;

    public void LogDiff(
        int actionId, int diffType, int diff, int current, int level, int itemId, Extra? extra, int testId, LogPriority priority,
        long enterTime, long logTime)
    {
        if (IsCounted(diffType) && _balances.TryGetValue(diffType, out var known) && !IsExplained(diffType, known, current - diff))
            _gaps.Add($"{NameOf(diffType)}: {known} became {current - diff} before {ReasonOf(actionId)} made it {current}");
        _balances[diffType] = current;
        _sums[(diffType, actionId)] = _sums.GetValueOrDefault((diffType, actionId)) + diff;
    }

    /// <summary>Takes what the player holds at the beginning as given.</summary>
    public void Open(TestGame game)
    {
        foreach (var (thing, held) in HoldingsIn(game)) _balances.TryAdd(thing, held);
    }

    /// <summary>The game was killed, and what it hadn't saved is gone.</summary>
    public void Reopen(TestGame game)
    {
        _balances.Clear();
        _gaps.Clear();
        Open(game);
    }

    /// <summary>What the player has more or less of than all that was reported. Each is told once.</summary>
    public IReadOnlyList<string> TakeGaps(TestGame game)
    {
        var holdings = HoldingsIn(game);
        foreach (var thing in holdings.Keys.Union(_balances.Keys.Where(IsCounted)).ToList())
        {
            var (held, known) = (holdings.GetValueOrDefault(thing), _balances.GetValueOrDefault(thing));
            if (!IsExplained(thing, known, held)) _gaps.Add($"{NameOf(thing)}: {held} instead of {known}");
            _balances[thing] = held;
        }

        List<string> found = [.. _gaps];
        _gaps.Clear();
        return found;
    }

    /// <summary>Where everything came from and went to, a line for each of these things.</summary>
    /// <param name="things">See <see cref="DiffConstants"/>.</param>
    public IEnumerable<string> Describe(params int[] things) => things.Select(thing =>
        $"{NameOf(thing)} {_balances.GetValueOrDefault(thing)}: "
        + string.Join(", ", _sums.Where(sum => sum.Key.Thing == thing).OrderByDescending(sum => Math.Abs(sum.Value))
            .Select(sum => $"{sum.Value:+0;-0;0} {ReasonOf(sum.Key.Reason)}")));

    void ILogger.LogAccess(Extra? extra, int testId, long logTime) { }

    /// <summary>What only carries progress to a track is swept away with each of its turns.</summary>
    void ILogger.LogAction(
        int actionId, int itemId, Extra? extra, string? funnelName, int testId, LogPriority priority, long enterTime, long logTime)
    {
        if (actionId == LogConstants.CASCADE_INVENTORY_RESET) _balances[DiffConstants.FirstResourceItem + itemId] = 0;
    }

    void ILogger.LogDev(
        string message, LogPriority priority, DevLogLevel logType, string? className, string? methodName, int lineNumber, Extra? extra,
        int errorCode, long enterTime, long logTime)
    { }
    void ILogger.LogPayment(
        long itemId, double price, string? currencyCode, string? offerType, string? paymentVendorId, long orderId, string? status,
        Extra? extra, int testId, long logTime)
    { }
    void ILogger.LogState(int actionId, Extra? extra, int testId, LogPriority priority, long enterTime, long logTime) { }
    void ILogger.LogPerformance(int logType, string? contextName, Extra? extra, long logTime) { }

    /// <summary>
    /// Levels, passes and the points of a board are told, too, but nobody holds them. Faces come with the level, and a week at the merge
    /// table begins with all its energy: nobody tells.
    /// </summary>
    private static bool IsCounted(int thing) =>
        thing is not (
            DiffConstants.None or DiffConstants.Level or DiffConstants.GoldPass or DiffConstants.TournamentScore
            or DiffConstants.MergeEnergy or (>= DiffConstants.Avatar and < DiffConstants.FirstResourceItem));

    /// <summary>What counts for an event goes with it.</summary>
    private static bool IsExplained(int thing, int known, int held) =>
        held == known
            || (held == 0 && thing is (DiffConstants.EventToken or DiffConstants.GoldPassEventScore or DiffConstants.LeaderboardScore));

    private static Dictionary<int, int> HoldingsIn(TestGame game) => (
        from handler in game.Get<List<BaseExchangeHandler>>().OfType<InventoryExchangeHandler>()
        from held in game.Get<InventoryManager>().GetInventoryOfType(handler.Type)!
        let thing = handler.GetDiffType(int.Parse(held.Key, CultureInfo.InvariantCulture))
        where IsCounted(thing)
        select (thing, held.Value)).ToDictionary();

    private static string NameOf(int thing) => Things.GetValueOrDefault(thing)
        ?? (thing > DiffConstants.DecorationItem
            ? $"decoration {thing - DiffConstants.DecorationItem}"
            : $"item {thing - DiffConstants.FirstResourceItem}");

    private static string ReasonOf(int reason) => Reasons.GetValueOrDefault(reason) ?? $"{reason}";

    private static Dictionary<int, string> NamesIn(Type constants) => constants.GetFields(BindingFlags.Public | BindingFlags.Static)
        .DistinctBy(field => (int)field.GetValue(null)!).ToDictionary(field => (int)field.GetValue(null)!, field => field.Name);
}
