/*
 * Starts a process of its own with "restarts" and "100" and passes when that exits with 0;
 * otherwise its output is the failure message.
 */
using System.Diagnostics;
using BrindleCove.Soak;

namespace BrindleCove.Game.Tests.Start;

public sealed class RestartTests
{
    [Fact]
    public async Task A_hundred_restarts_leave_nothing_behind()
    {
        using var soak = Process.Start(OwnProcess.With("restarts", "100"))!;
        // Read before the wait: a process whose full output pipe nobody empties would hang.
        var told = await soak.StandardOutput.ReadToEndAsync();
        await soak.WaitForExitAsync();
        Assert.True(soak.ExitCode == 0, told);
    }
}
