/*
 * Checks that a report whose file can't be written gives back a reason, and that the game goes on
 * without an error.
 */
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Tools.Reports;

namespace BrindleCove.Tools.Tests.Reports;

public sealed class ReportFilesTests
{
    /// <summary>Whoever asked for it reads the reason. The window for errors would end their game.</summary>
    [Fact]
    public void A_report_that_cannot_be_written_says_why_and_the_game_goes_on()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        // A folder under the report's own name makes the write fail; it is deleted even if the
        // check fails.
        var inItsPlace = Directory.CreateDirectory(ReportFiles.PathOf(nameof(ReportFilesTests) + ".txt"));
        try
        {
            Assert.NotNull(ReportFiles.Write(inItsPlace.Name, "What was seen"));
        }
        finally
        {
            inItsPlace.Delete();
        }

        Assert.Empty(Scenes.All<ExceptionPopup>());
        Assert.Empty(game.Errors);
    }
}
