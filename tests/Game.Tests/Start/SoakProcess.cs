using System.Diagnostics;

namespace BrindleCove.Game.Tests.Start;

/// <summary>A short round of what the soak test does for long, for tests that need a process of their own.</summary>
internal static class SoakProcess
{
    public static async Task AssertFine(string mode, int times)
    {
        string[] arguments = [Path.Combine(AppContext.BaseDirectory, "BrindleCove.Soak.dll"), mode, $"{times}"];
        using var soak = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
        var told = await soak.StandardOutput.ReadToEndAsync();
        await soak.WaitForExitAsync();
        Assert.True(soak.ExitCode == 0, told);
    }
}
