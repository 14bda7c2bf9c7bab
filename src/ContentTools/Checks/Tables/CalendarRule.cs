/*
 * Compares the dates in the tables of cascades and chain offers with the turns in the live
 * calendar. TracksOf walks the tracks of a cascade in their order and works out when each begins,
 * while Gangways takes the dates of an offer as they stand. Both leave the comparison to IsRow.
 */
using BrindleCove.Calendar;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Shop.Offers.Chain;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>Tracks and the gangway have dates of their own, and come and go when the calendar says so.</summary>
public sealed class CalendarRule : IContentRule
{
    /// <summary>
    /// Two tracks share the row of the fair, which matters for the period in TracksOf. Tracks that
    /// aren't named here have no row and aren't compared.
    /// </summary>
    private static readonly (string Track, string Row)[] Tracks =
        [("song", LiveRows.EchoDays), ("table-4", LiveRows.Fair), ("table-8", LiveRows.Fair)];

    public IEnumerable<Mistake> Check(GameContent content) =>
        [.. content.Table<CascadeEventInfoCollection>().CascadeEventInfos.SelectMany(TracksOf), .. Gangways(content)];

    private static IEnumerable<Mistake> TracksOf(CascadeEventInfo cascade)
    {
        long start = cascade.StartDate;
        foreach (var track in cascade.TrackInfos)
        {
            var row = RowOf(track);
            // Two tracks of one row in a cascade of 40 days mean that the row must come back every
            // 20 days. The track counts itself, so this is at least 1 and can divide.
            var turns = cascade.TrackInfos.Count(other => RowOf(other) == row); // in each round of the cascade
            if (row != null && !IsRow(row, start, track.ActiveDuration, cascade.CyclePeriod / turns))
                yield return Wrong<CascadeEventInfoCollection>($"TrackId {track.TrackId}", row);
            // Tracks without a row move the start on, too, for those after them begin later by
            // their duration and their rest.
            start += track.ActiveDuration + track.SleepDuration;
        }
    }

    private static IEnumerable<Mistake> Gangways(GameContent content) =>
        from offer in content.Table<ChainOfferCollection>().ChainOfferData
        where !IsRow(LiveRows.Gangway, offer.StartDate, offer.Duration, offer.Interval)
        select Wrong<ChainOfferCollection>($"Id {offer.Id}", LiveRows.Gangway);

    /// <summary>
    /// Without a match Array.Find gives the default pair, whose Row is null.
    /// </summary>
    private static string? RowOf(CascadeEventTrackInfo track) => Array.Find(Tracks, known => known.Track == track.TrackId).Row;

    private static bool IsRow(string row, long start, int length, int period)
    {
        // The start must be the very first moment of a turn, not just lie within it, and the
        // length must reach exactly to its end.
        var turn = LiveCalendar.Ours.TurnAt(row, start);
        return (turn.Start, turn.End) == (start, start + length) && period == LiveCalendar.Ours.Row(row).Period * LiveCalendar.Day;
    }

    private static Mistake Wrong<T>(string place, string row) =>
        Mistake.InTable<T>(place, $"it must come and go with \"{row}\" in live/calendar.json.");
}
