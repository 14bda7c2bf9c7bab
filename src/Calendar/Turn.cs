namespace BrindleCove.Calendar;

/// <summary>One time that a row of the calendar comes round. Times are server seconds.</summary>
/// <param name="Number">Counted from the calendar's anchor, so the same everywhere and for ever.</param>
/// <param name="End">The first second in which it is over.</param>
public readonly record struct Turn(int Number, long Start, long End)
{
    public bool IsRunning(long time) => time >= Start && time < End;
}
