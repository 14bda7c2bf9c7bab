/*
 * Plays one visit to the merge table, from opening it to leaving. Sit repeats Act until that
 * returns false; each round does the first deed that is possible and lets some seconds pass, so
 * the order of the branches in Act is the order of preference. FindPair only chooses two things to
 * push together, and TryMerge drops one on the other.
 */
using BrindleCove.Framework.Data;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.Tools.Bot.Hands.MergeTable;

/// <summary>
/// Uses all energy of the merge table, as long as there are customers. The tidy one keeps what they want and pushes the rest together; the
/// careless one pushes things together only when there is no room or no energy left, whatever is asked for.
/// </summary>
public sealed class TablePlayer(PlayerHands hands, bool isCareless)
{
    private const float SecondsPerThing = 0.12f, SecondsPerMerge = 1.4f, SecondsPerOrder = 4, SecondsOfLooking = 25;

    /// <summary>One visit.</summary>
    /// <param name="week">Where it is noted.</param>
    /// <param name="isLast">It uses up what would be cleared away.</param>
    public async ValueTask Sit(WeekRecord week, bool isLast = false)
    {
        using var table = new TableVisit(hands, week);
        await table.Open();
        await table.Pass(SecondsOfLooking);
        while (await Act(table)) { }
        if (isLast) await UseUpWhatIsLeft(table);
        // Taken once a visit, after the last deed and before leaving; 7 and then 3 leave 3.
        week.LeastFree = Math.Min(week.LeastFree, table.EmptyCells);
        await table.Leave();
    }

    private async ValueTask<bool> Act(TableVisit table)
    {
        if (table.Orders.GetActiveOrders().Count == 0) return false;
        if (table.TryHandIn()) return await Passed(table, SecondsPerOrder);
        var isFull = table.EmptyCells == 0;
        // With room and energy left, the careless one skips this and draws. Feeding is tried only
        // when no pair is found.
        if ((!isCareless || isFull || table.Energy == 0) && (TryMerge(table, keeps: !isCareless) || TryFeed(table)))
            return await Passed(table, SecondsPerMerge);
        if (table.TryDraw()) return await Passed(table, SecondsPerThing);
        if (Usable(table)
            .Find(element => table.UseOf(element) is { Type: ExchangeType.Score, SubType: ScoreType.MergeEnergy }) is { } snack)
            return await Use(table, snack);
        // The visit ends here while there is room; the steps below only serve to empty cells of a
        // full table.
        if (!isFull) return false;
        if (Usable(table).MaxBy(TableVisit.LevelOf) is { } purse) return await Use(table, purse);
        if (table.Energy == 0) return false;
        // For the tidy one this is a second search, which no longer spares what is wanted. The
        // careless one has already searched so in vain, and sells.
        if (!TryMerge(table, keeps: false)) table.Sell(table.Things.Where(IsFree).MinBy(TableVisit.LevelOf)!);
        return await Passed(table, SecondsPerMerge);
    }

    private static async ValueTask<bool> Passed(TableVisit table, float seconds)
    {
        await table.Pass(seconds);
        return true;
    }

    private static async ValueTask<bool> Use(TableVisit table, TileElement element)
    {
        element.OnTileDoubleClicked();
        return await Passed(table, 1);
    }

    /// <summary>
    /// The list is made anew after each use, so the loop ends only when nothing on the table has a
    /// use.
    /// </summary>
    private static async ValueTask UseUpWhatIsLeft(TableVisit table)
    {
        while (Usable(table) is [var element, ..]) await Use(table, element);
    }

    private static List<TileElement> Usable(TableVisit table) => table.Things.FindAll(element => table.UseOf(element) != null);
    private static bool IsFree(TileElement element) => element.SaveData!.State == TileElementState.None;

    private static bool TryMerge(TableVisit table, bool keeps)
    {
        // Without counts, spare is the number of free twins, which no pair can exceed.
        if (FindPair(table.Things, keeps ? table.CountWanted() : []) is not var (moved, target)) return false;
        table.Drop(moved, target);
        return true;
    }

    /// <summary>Bubbles first, for they burst; then what lies under a net; then the smallest things.</summary>
    private static (TileElement Moved, TileElement Target)? FindPair(List<TileElement> things, Dictionary<int, int> wanted)
    {
        ((TileElement, TileElement) Pair, (bool, bool, int) Rank)? best = null;
        foreach (var twins in things.GroupBy(element => element.SaveData!.DefinitionId).Select(twins => twins.ToList())
            .Where(twins => twins.Count > 1))
        {
            // Three free twins and two wanted leave 1: enough to join a free one with one that
            // isn't, too little for two free ones. None free and one wanted give -1, which rules
            // out every pair.
            var (spare, level) =
                (twins.Count(IsFree) - wanted.GetValueOrDefault(twins[0].SaveData!.DefinitionId), TableVisit.LevelOf(twins[0]));
            foreach (var moved in twins.Where(twin => twin.TileBehaviour.CanMove()))
            {
                foreach (var target in twins)
                {
                    // False sorts before true, so (false, true, 5) beats (true, false, 1); the
                    // level decides only between pairs that are equally free.
                    var rank = (IsFree(moved), IsFree(target), level);
                    var taken = (IsFree(moved) ? 1 : 0) + (IsFree(target) ? 1 : 0);
                    if (target == moved || taken > spare || rank.CompareTo(best?.Rank ?? (true, true, int.MaxValue)) >= 0) continue;
                    if (target.TileBehaviour.CanMerge(moved)) best = ((moved, target), rank);
                }
            }
        }

        return best?.Pair;
    }

    /// <summary>
    /// Takes whatever free thing the combiner accepts, even a wanted one, as no counts are asked
    /// for here.
    /// </summary>
    private static bool TryFeed(TableVisit table)
    {
        var things = table.Things;
        foreach (var basket in things.Where(element => element.SaveData!.Type == TileElementType.Combiner))
        {
            if (things.Find(element => element != basket && IsFree(element) && basket.TileBehaviour.CanMerge(element)) is not { } food)
                continue;
            table.Drop(food, basket);
            return true;
        }

        return false;
    }
}
