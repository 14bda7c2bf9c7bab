using System.Diagnostics;

namespace BrindleCove.Game.Tests.Start;

public sealed class KilledProcessTests
{
    /// <summary>A few rounds of what "Soak kill" does for minutes.</summary>
    [Fact]
    public async Task A_game_killed_while_it_plays_and_saves_loses_nothing()
    {
        string[] arguments = [Path.Combine(AppContext.BaseDirectory, "BrindleCove.Soak.dll"), "kill", "4"];
        using var soak = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
        var told = await soak.StandardOutput.ReadToEndAsync();
        await soak.WaitForExitAsync();
        Assert.True(soak.ExitCode == 0, told);
    }
}
