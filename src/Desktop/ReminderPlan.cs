namespace BrindleCove.Desktop;

/// <summary>Reminders that wait for their time.</summary>
public sealed class ReminderPlan
{
    private IReadOnlyList<PlannedReminder> _planned = [];
    private DateTime _next = DateTime.MaxValue;

    /// <summary>
    /// Takes other reminders in the place of these. The game forgets one as soon as it is due, and that may be before the next frame looks
    /// here. So what is due by now is still handed out, and what came already doesn't come again.
    /// </summary>
    /// <param name="reminders">In any order.</param>
    /// <param name="now">UTC.</param>
    public IReadOnlyList<PlannedReminder> Change(IReadOnlyList<PlannedReminder> reminders, DateTime now)
    {
        var due = TakeDue(now);
        Keep(reminders.Where(reminder => reminder.When > now));
        return due;
    }

    /// <summary>Hands out what is due, once and in order.</summary>
    public IReadOnlyList<PlannedReminder> TakeDue(DateTime now)
    {
        if (now < _next) return [];
        PlannedReminder[] due = [.. _planned.TakeWhile(reminder => reminder.When <= now)];
        Keep(_planned.Skip(due.Length));
        return due;
    }

    private void Keep(IEnumerable<PlannedReminder> reminders)
    {
        _planned = [.. reminders.OrderBy(reminder => reminder.When)];
        _next = _planned is [var first, ..] ? first.When : DateTime.MaxValue;
    }
}
