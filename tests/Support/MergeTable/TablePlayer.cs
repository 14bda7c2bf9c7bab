/*
 * Plays the merge table by fixed rules for seven days and gathers the outcome in one WeekRecord.
 * PlayWeek moves the clock to each day's visit, sets the day in the record and calls Sit. Sit
 * opens a TableVisit and repeats Act, which makes one move per call and lets time pass for it,
 * until Act finds nothing more to do. The order of the checks in Act is the strategy, so changing
 * it changes the numbers in the record.
 */
using BrindleCove.Framework.Data;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.Support.MergeTable;

/// <summary>
/// Comes to the merge table once a day and uses all its energy. The tidy one keeps what customers want and pushes the rest
/// together; the careless one pushes things together only when there is no room, whatever is asked for.
/// </summary>
public sealed class TablePlayer(TestGame game, bool isCareless)
{
    private const float SecondsPerThing = 0.12f, SecondsPerMerge = 1.4f, SecondsPerOrder = 4, SecondsOfLooking = 25;
    private const int Days = 7;
    private const double DaySeconds = 24 * 60 * 60;
    private const double FirstVisit = 11 * 60 * 60;

    /// <summary>Begins with the week, and ends with it.</summary>
    public WeekRecord PlayWeek()
    {
        var (week, start) = (new WeekRecord(), Time.RealNow);
        for (var day = 0; day < Days; day++)
        {
            WaitUntil(start + (day * DaySeconds) + FirstVisit);
            week.Today = day + 1;
            Sit(week, isLast: day == Days - 1);
        }

        WaitUntil(start + (Days * DaySeconds) + 1);
        return week;
    }

    /// <summary>One visit.</summary>
    /// <param name="week">Where it is noted.</param>
    /// <param name="isLast">He uses up what would be cleared away.</param>
    public void Sit(WeekRecord week, bool isLast = false)
    {
        using var table = new TableVisit(game, week);
        table.Pass(SecondsOfLooking);
        while (Act(table)) { }
        if (isLast) UseUpWhatIsLeft(table);
        week.LeastFree = Math.Min(week.LeastFree, table.EmptyCells);
    }

    /// <summary>
    /// Moments are counted from the start of the week, so a long visit doesn't shift the later
    /// days. If the moment has passed already, the game is minimized for 0 seconds.
    /// </summary>
    private void WaitUntil(double time)
    {
        game.Minimize((float)Math.Max(0, time - Time.RealNow));
        game.Seconds(1);
    }

    private bool Act(TableVisit table)
    {
        if (table.Orders.GetActiveOrders().Count == 0) return false;
        if (table.TryHandIn()) return Passed(table, SecondsPerOrder);
        var isFull = table.EmptyCells == 0;
        // The tidy one merges whenever a pair can be spared, the careless one only with a full
        // table or without energy. A basket is fed only when no pair merges.
        if ((!isCareless || isFull || table.Energy == 0) && (TryMerge(table, keeps: !isCareless) || TryFeed(table))) return Passed(table, SecondsPerMerge);
        if (table.TryDraw()) return Passed(table, SecondsPerThing);
        // Energy from a snack may let the next call draw again.
        if (Usable(table).Find(element => table.UseOf(element) is { Type: ExchangeType.Score, SubType: ScoreType.MergeEnergy }) is { } snack) return Use(table, snack);
        // With cells still free, it wasn't room that the draw lacked, so clearing the table
        // wouldn't help.
        if (!isFull) return false;
        if (Usable(table).MaxBy(TableVisit.LevelOf) is { } purse) return Use(table, purse);
        // Without energy the trunk couldn't fill a freed cell, so nothing is given up for one.
        if (table.Energy == 0) return false;
        // Now even things that orders ask for are merged; if no pair is left, the free thing of
        // the lowest level is sold.
        if (!TryMerge(table, keeps: false)) table.Sell(table.Things.Where(IsFree).MinBy(TableVisit.LevelOf)!);
        return Passed(table, SecondsPerMerge);
    }

    private static bool Passed(TableVisit table, float seconds)
    {
        table.Pass(seconds);
        return true;
    }

    private static bool Use(TableVisit table, TileElement element)
    {
        element.OnTileDoubleClicked();
        return Passed(table, 1);
    }

    private static void UseUpWhatIsLeft(TableVisit table)
    {
        while (Usable(table) is [var element, ..]) Use(table, element);
    }

    private static List<TileElement> Usable(TableVisit table) => table.Things.FindAll(element => table.UseOf(element) != null);
    private static bool IsFree(TileElement element) => element.SaveData!.State == TileElementState.None;

    /// <summary>Bubbles first, for they burst; then what lies under a net; then the smallest things.</summary>
    private static bool TryMerge(TableVisit table, bool keeps)
    {
        // Adds up what the active orders ask for, by definition. Orders for 1 and 2 of a thing
        // reserve 3: with 5 free, merging two leaves 3 and is allowed; with 4 it isn't. An empty
        // dictionary reserves nothing.
        var wanted = keeps
            ? table.Orders.GetActiveOrders().SelectMany(order => table.Orders.GetRequirements(table.Orders.GetMergeOrderInfo(order)))
                .GroupBy(ask => ask.DefinitionId).ToDictionary(asks => asks.Key, asks => asks.Sum(ask => ask.Count))
            : [];
        // Only free things count towards the reserve, so a netted thing merged with a free one
        // takes 1 from it, not 2.
        var pairs = from things in table.Things.GroupBy(element => element.SaveData!.DefinitionId)
                    let free = things.Count(IsFree)
                    from moved in things
                    where moved.TileBehaviour.CanMove()
                    from target in things
                    where target != moved && target.TileBehaviour.CanMerge(moved)
                    let taken = (IsFree(moved) ? 1 : 0) + (IsFree(target) ? 1 : 0)
                    where free - taken >= wanted.GetValueOrDefault(things.Key)
                    orderby !IsFree(moved) descending, !IsFree(target) descending, TableVisit.LevelOf(moved)
                    select (Moved: moved, Target: target);
        // One pair at most, because the board is different after a drop; without a pair the loop
        // is skipped.
        foreach (var (moved, target) in pairs.Take(1).ToList())
        {
            table.Drop(moved, target);
            return true;
        }

        return false;
    }

    private static bool TryFeed(TableVisit table)
    {
        var things = table.Things;
        foreach (var basket in things.Where(element => element.SaveData!.Type == TileElementType.Combiner))
        {
            // The basket itself is left out, and a basket without food gives way to the next one.
            if (things.Find(element => element != basket && IsFree(element) && basket.TileBehaviour.CanMerge(element)) is not { } food) continue;
            table.Drop(food, basket);
            return true;
        }

        return false;
    }
}
