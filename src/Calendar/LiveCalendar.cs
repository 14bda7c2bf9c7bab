using System.Text.Json;

namespace BrindleCove.Calendar;

/// <summary>
/// The year that game and backend play for ever, each from the server's clock. Both ask here, so that no date can differ.
/// </summary>
public sealed class LiveCalendar
{
    public const int Day = 86400;

    /// <summary>So long after its end a contest can still be asked how it ended.</summary>
    public const int DaysOfResults = 60;

    private static readonly JsonSerializerOptions Reading = new(JsonSerializerDefaults.Web);

    private readonly long _anchor;
    private readonly IReadOnlyDictionary<string, CalendarRow> _rows;

    private LiveCalendar(long anchor, IEnumerable<CalendarRow> rows) =>
        (_anchor, _rows) = (anchor, rows.ToDictionary(row => row.Name, StringComparer.Ordinal));

    /// <summary>The one that players live by.</summary>
    public static LiveCalendar Ours { get; } = ReadOurs();

    public IEnumerable<CalendarRow> Rows => _rows.Values;

    /// <summary>Where all counting begins. No clock that is right says less.</summary>
    public long FirstDay => _anchor;

    public bool HasRow(string name) => _rows.ContainsKey(name);

    /// <exception cref="ArgumentException">The calendar has no such row.</exception>
    public CalendarRow Row(string name) =>
        _rows.GetValueOrDefault(name) ?? throw new ArgumentException($"The calendar has no row \"{name}\"");

    /// <summary>The turn that runs at that time, or else the one that ran last.</summary>
    public Turn TurnAt(string row, long time)
    {
        var (period, offset) = (Row(row).Period * (long)Day, Row(row).Offset * (long)Day);
        return Turn(row, (int)Math.Floor((time - _anchor - offset) / (double)period));
    }

    public Turn Turn(string row, int number)
    {
        var found = Row(row);
        var start = _anchor + (found.Offset + (long)number * found.Period) * Day;
        return new(number, start, start + (long)found.Length * Day);
    }

    /// <summary>The turn that runs now, or else the next one.</summary>
    public Turn RunningOrNext(string row, long time)
    {
        var turn = TurnAt(row, time);
        return turn.IsRunning(time) ? turn : Turn(row, turn.Number + 1);
    }

    /// <summary>Where in its round a turn stands, if so many rows take turns for ever. Also before the anchor.</summary>
    public static int PlaceInRound(long number, int rows) => (int)(((number % rows) + rows) % rows);

    /// <summary>Days since the anchor, from 8:00 to 8:00.</summary>
    public int DayAt(long time) => (int)Math.Floor((time - _anchor) / (double)Day);

    private static LiveCalendar ReadOurs()
    {
        using var text = typeof(LiveCalendar).Assembly.GetManifestResourceStream("calendar.json")!;
        var file = JsonSerializer.Deserialize<CalendarFile>(text, Reading)!;
        return new(file.Anchor, file.Rows);
    }

    private sealed record CalendarFile(long Anchor, IReadOnlyList<CalendarRow> Rows);
}
