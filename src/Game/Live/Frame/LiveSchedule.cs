using System.Collections;
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;

namespace BrindleCove.Game.Live.Frame;

/// <summary>
/// Says which row of a live feature's table runs now, and tells the feature when that changes, wherever the change came from: the hour,
/// days in which the game was closed, the machine's sleep, a table that was made anew. It keeps no timers in the save, only looks at the
/// clock, so nothing has to be put right after a kill.
/// </summary>
/// <param name="rows">Asked whenever something may have changed.</param>
/// <param name="turned">
/// Told once for each change, with the row that runs from now on, if any. Whatever belonged to the turn before is over: pay what is
/// owed, reset the rest and save, all in this one call.
/// </param>
public sealed class LiveSchedule<TRow>(Func<IEnumerable<TRow>> rows, Action<TRow?> turned) where TRow : class, ILiveRow
{
    /// <summary>
    /// A clock that stood further ahead than this was simply wrong, and nobody shall wait for it to be right. What the player had of the
    /// turn that comes back then is in the <see cref="FormerTurns{TRecord}"/>. A feature with pauses needs them as soon as it pays
    /// anything: in a pause no turn has begun, and any step back of the clock brings the last one back.
    /// </summary>
    private const long LongestWaitSeconds = 2 * LiveCalendar.Day;
    private const float SecondsBetweenLooks = 1;

    private long _begun;
    private long _lastLook;
    private long _nextChange;

    public TRow? Running { get; private set; }

    /// <summary>The one that begins next.</summary>
    public TRow? Next
    {
        get
        {
            var now = Now;
            return rows().Where(row => row.Start > now).MinBy(row => row.Start);
        }
    }

    /// <summary>
    /// The server's time, but not before the turn that has begun, unless that lies days ahead.
    /// </summary>
    public long Now
    {
        get
        {
            var time = Timestamp.GetServerTimeInSeconds();
            return _begun > time && _begun - time <= LongestWaitSeconds ? _begun : time;
        }
    }

    /// <summary>Until the running row ends.</summary>
    public long SecondsLeft => Running == null ? 0 : Math.Max(0, Running.End - Now);

    /// <summary>For features that need <see cref="Now"/> to read their save: when the turn in there began.</summary>
    public void Recall(long savedStart) => _begun = savedStart;

    /// <summary>Starts it, with what the save knows. The feature isn't told if that turn still runs.</summary>
    /// <param name="savedStart">When the turn in the save began; 0 for none.</param>
    public void Begin(long savedStart)
    {
        _begun = savedStart;
        Running = Find();
        if ((Running?.Start ?? 0) == savedStart) return;
        _begun = Running?.Start ?? 0;
        turned(Running);
    }

    /// <summary>Looks at the clock and the table now. Call it when the table may have changed.</summary>
    public void Look()
    {
        var row = Find();
        if (row?.Start == Running?.Start)
        {
            Running = row; // perhaps of a new table
            return;
        }
        Running = row;
        _begun = row?.Start ?? 0; // or a turn that only a wrong clock has seen would begin days early
        turned(row);
    }

    /// <summary>A routine for the feature's service: looks on as long as that lives.</summary>
    public IEnumerator Follow()
    {
        while (true)
        {
            yield return Wait.RealSeconds(SecondsBetweenLooks);
            var now = Now;
            if (now >= _nextChange || now < _lastLook) Look(); // earlier than it was: the clock has been put right
        }
    }

    /// <summary>If several run, the one that began last.</summary>
    private TRow? Find()
    {
        var (now, all) = (Now, rows().ToList());
        _lastLook = now;
        _nextChange = all.SelectMany(row => (long[])[row.Start, row.End]).Where(time => time > now).DefaultIfEmpty(long.MaxValue).Min();
        return all.Where(row => row.Start <= now && now < row.End).MaxBy(row => row.Start);
    }
}
