using BrindleCove.Desktop;

namespace BrindleCove.Tests.Desktop;

public sealed class ReminderTests
{
    /// <summary>The game forgets what is due, and may hand over its new plan before the desktop was asked to show that.</summary>
    [Fact]
    public void A_reminder_comes_once_however_often_the_plan_changes()
    {
        var noon = new DateTime(2030, 5, 1, 12, 0, 0, DateTimeKind.Utc);
        var (early, late) = (new PlannedReminder(noon.AddMinutes(1), "Early", ""), new PlannedReminder(noon.AddHours(1), "Late", ""));
        var plan = new ReminderPlan();
        Assert.Empty(plan.Change([late, early], noon));
        Assert.Empty(plan.TakeDue(noon.AddSeconds(59)));

        Assert.Equal([early], plan.Change([late], early.When));
        Assert.Empty(plan.Change([early, late], early.When));
        Assert.Equal([late], plan.TakeDue(noon.AddDays(1)));
        Assert.Empty(plan.TakeDue(noon.AddDays(2)));
    }
}
