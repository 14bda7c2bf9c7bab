/*
 * The same store is opened with three clocks in turn, and the contests that the player gets are
 * compared. An hour after the start of 1970 can't be true, so the running contests must stay.
 */
namespace BrindleCove.Backend.Tests;

public sealed class KnownTimeTests
{
    /// <summary>A machine with an empty battery begins with its first day.</summary>
    [Fact]
    public void A_date_that_nobody_can_believe_ends_no_contest()
    {
        using var folder = new TestFolder();
        string contests;
        using (var before = new TestBackend(folder.Path))
        {
            before.AddPlayer("abc").Patch("Event", new { op = "replace", path = "/a", value = 1 });
            contests = ContestsOf(before);
        }

        using (var wrong = new TestBackend(folder.Path, ManualTime.At(3600))) Assert.Equal(contests, ContestsOf(wrong));
        // Thirty days ahead can be believed, so other contests have to be running by then.
        using var later = new TestBackend(folder.Path, ManualTime.At(new ManualTime().GetUtcNow().ToUnixTimeSeconds() + (30 * 86_400)));
        Assert.NotEqual(contests, ContestsOf(later));
    }

    private static string ContestsOf(TestBackend backend) =>
        backend.LogIn("abc").Get(TestBackend.App + "/multievents/current").Data.ToJsonString();
}
