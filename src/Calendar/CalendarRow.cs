namespace BrindleCove.Calendar;

/// <summary>What comes round again and again: every so many days, for so many days. Days are counted from the calendar's anchor.</summary>
/// <param name="Level">From which level on players meet it; 0 where the feature's own table or setting says so.</param>
public sealed record CalendarRow(string Name, int Period, int Offset, int Length, int Level = 0);
