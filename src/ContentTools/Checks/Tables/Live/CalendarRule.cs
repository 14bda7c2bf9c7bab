/*
 * Holds the dates in the tables against the turns of the live calendar. Tracks and gangways have
 * dates of their own, which must fall exactly on a turn and come back as often as their row does;
 * IsRow decides that. Islands, seasons, weekends and weeks count from the start of their turn, so
 * Outside only asks whether they fit into its length. Winds looks for weekends whose chest buff
 * would find no island. The calendar counts in days and the tables in seconds, so lengths and
 * periods are multiplied by LiveCalendar.Day before they are compared.
 */
using BrindleCove.Calendar;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buffs.Events;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Live.Frame;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Live.Tides;
using BrindleCove.Game.Live.Winds;
using BrindleCove.Game.Shop.Offers.Chain;

namespace BrindleCove.ContentTools.Checks.Tables.Live;

/// <summary>
/// Some tracks and the gangway come and go with the calendar, though they have dates of their own. The winds of a weekend find what they
/// change.
/// </summary>
public sealed class CalendarRule : IContentRule
{
    /// <summary>
    /// Asked of the handler's class, so it is the same name by which the buffs are looked up
    /// elsewhere.
    /// </summary>
    private static readonly string DeepChests = BuffName.Of<IncreaseGiftBoxRewardsBuffHandler>();

    public IEnumerable<Mistake> Check(GameContent content) =>
    [
        .. content.Table<CascadeEventInfoCollection>().CascadeEventInfos.SelectMany(TracksOf),
        .. Gangways(content),
        .. Winds(content),
        .. Dates(content),
    ];

    /// <summary>The game counts them from the start of each turn.</summary>
    private static IEnumerable<Mistake> Dates(GameContent content)
    {
        var (islands, seasons) = (content.Events, content.Table<GoldPassEventCollection>().GoldPassEventData);
        var (weekends, weeks) = (content.Table<BuffEventCollection>().BuffEvents, content.Table<PeriodicQuestEventCollection>().Events);
        // A week is put before its own groups, so that both its dates and theirs are checked
        // against the same row. The name of a mistake carries start and end to tell them apart.
        return
        [
            .. islands.SelectMany(island => Outside<EventInfoCollection>(LiveRows.Island, $"Id {island.Id}", island)),
            .. seasons.SelectMany(season => Outside<GoldPassEventCollection>(LiveRows.Season, $"Id {season.Id}", season)),
            .. weekends.SelectMany(wind => Outside<BuffEventCollection>(LiveRows.LongWeekend, $"EventID {wind.EventID}", wind)),
            .. weeks.SelectMany(week => week.QuestGroups.Prepend<ILiveRow>(week).SelectMany(part =>
                Outside<PeriodicQuestEventCollection>(LiveRows.Tides, $"Id {week.Id}, {part.Start} to {part.End}", part))),
        ];
    }

    private static IEnumerable<Mistake> Outside<TTable>(string row, string name, ILiveRow part)
    {
        // The end may be equal to the length, but not above it, and the start may be 0. With a row
        // of 3 days, a part from 0 to 3 × Day fills the whole turn and passes.
        var length = LiveCalendar.Ours.Row(row).Length * LiveCalendar.Day;
        if (part.Start < 0 || part.End <= part.Start || part.End > length) yield return Mistake.InTable<TTable>(
            name, $"\"StartDate\" and \"EndDate\" count from the start of \"{row}\" in live/calendar.json, which lasts {length} seconds.");
    }

    /// <summary>
    /// Tracks hold only how long they run and rest, so their starts must be added up in the order
    /// of the list.
    /// </summary>
    private static IEnumerable<Mistake> TracksOf(CascadeEventInfo cascade)
    {
        long start = cascade.StartDate;
        foreach (var track in cascade.TrackInfos)
        {
            var (row, place) = (track.CalendarRow, $"CascadeId {cascade.CascadeId}, TrackId {track.TrackId}");
            // A row that several tracks share comes that many times in a round. If two tracks
            // share one in a cascade of 28 days, the row must come back every 14 days.
            var turns = cascade.TrackInfos.Count(other => other.CalendarRow == row); // in each round of the cascade
            if (row != "" && !LiveCalendar.Ours.HasRow(row))
                yield return Mistake.InTable<CascadeEventInfoCollection>(place, $"live/calendar.json has no row \"{row}\".");
            else if (row != "" && !IsRow(row, start, track.ActiveDuration, cascade.CalculateCyclePeriod() / turns))
                yield return Wrong<CascadeEventInfoCollection>(place, row);
            // Must be done for tracks without a row too, or those after them would be compared at
            // the wrong time. From 0, a track that runs for 100 and rests for 20 puts the next at
            // 120.
            start += track.ActiveDuration + track.SleepDuration;
        }
    }

    /// <summary>
    /// Interval is taken as the whole time from one start to the next, since IsRow compares it with
    /// the period of the row.
    /// </summary>
    private static IEnumerable<Mistake> Gangways(GameContent content) =>
        from offer in content.Table<ChainOfferCollection>().ChainOfferData
        where !IsRow(LiveRows.Gangway, offer.StartDate, offer.Duration, offer.Interval)
        select Wrong<ChainOfferCollection>($"Id {offer.Id}", LiveRows.Gangway);

    /// <summary>Only chests on islands that come and go hold more, and not every weekend has such an island.</summary>
    private static IEnumerable<Mistake> Winds(GameContent content)
    {
        var weekends = content.Table<BuffEventCollection>().BuffEvents;
        // Weekends name their winds by Id, which is the BuffKey here, so the buff's name must
        // first be turned into its keys.
        var deepChests = content.Table<BuffInfoExchangeMapCollection>().Buffs
            .Where(wind => wind.BuffInfo.GetCleanBuffName() == DeepChests).Select(wind => wind.BuffKey).ToHashSet();
        // If islands come on every other weekend, three weekends need six turns: the first of them
        // has turns 0 and 3, one of each sort. Of two weekends, the first has 0 and 2 and meets
        // the same sort each time. Distinct keeps a weekend from being reported twice.
        return Enumerable.Range(0, 2 * weekends.Count) // until each has met both kinds of weekends, if it ever does
            .Where(number => !HasIsland(LiveCalendar.Ours.Turn(LiveRows.LongWeekend, number).Start))
            .Select(number => weekends[LiveCalendar.PlaceInRound(number, weekends.Count)]).Distinct()
            .Where(weekend => weekend.Buffs.Exists(wind => deepChests.Contains(wind.Id)))
            .Select(weekend => Mistake.InTable<BuffEventCollection>($"EventID {weekend.EventID}",
                $"its \"{DeepChests}\" would also come while no island is there. Let it be the first of two rows, or the third of four."));
    }

    /// <summary>
    /// The turn found for a time need not be running then, as there can be a gap between turns.
    /// Callers give the start of a weekend, so only that moment counts.
    /// </summary>
    private static bool HasIsland(long time) => LiveCalendar.Ours.TurnAt(LiveRows.Island, time).IsRunning(time);

    private static bool IsRow(string row, long start, int length, int period)
    {
        // Start, end and period must all be the same. With the period left out, an offer of every
        // 15 days could match a row of every 14 at first and be a day late in the next round.
        var turn = LiveCalendar.Ours.TurnAt(row, start);
        return (turn.Start, turn.End) == (start, start + length) && period == LiveCalendar.Ours.Row(row).Period * LiveCalendar.Day;
    }

    private static Mistake Wrong<T>(string place, string row) =>
        Mistake.InTable<T>(place, $"it must come and go with \"{row}\" in live/calendar.json.");
}
