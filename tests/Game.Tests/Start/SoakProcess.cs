using System.Diagnostics;

namespace BrindleCove.Game.Tests.Start;

/// <summary>A short round of what the soak test does for long, for tests that need a process of their own.</summary>
internal static class SoakProcess
{
    /// <summary>Of tests.runsettings. A single game that runs for some seconds is slower with them.</summary>
    private static readonly string[] ForManyGames = ["DOTNET_gcServer", "DOTNET_GCgen0size", "DOTNET_TC_CallCountingDelayMs"];

    public static async Task AssertFine(string mode, int times)
    {
        string[] arguments = [Path.Combine(AppContext.BaseDirectory, "BrindleCove.Soak.dll"), mode, $"{times}"];
        var start = new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true };
        foreach (var setting in ForManyGames) start.Environment.Remove(setting);
        using var soak = Process.Start(start)!;
        var told = await soak.StandardOutput.ReadToEndAsync();
        await soak.WaitForExitAsync();
        Assert.True(soak.ExitCode == 0, told);
    }
}
