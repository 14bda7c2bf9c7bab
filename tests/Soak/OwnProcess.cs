using System.Diagnostics;

namespace BrindleCove.Soak;

/// <summary>This program once more, for what is to be killed or must be alone in its process.</summary>
public static class OwnProcess
{
    /// <summary>Of tests.runsettings. A single game that runs for some seconds is slower with them.</summary>
    private static readonly string[] ForManyGames = ["DOTNET_gcServer", "DOTNET_GCgen0size", "DOTNET_TC_CallCountingDelayMs"];

    /// <summary>What it writes is for the caller.</summary>
    public static ProcessStartInfo With(params string[] arguments)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(OwnProcess).Assembly.Location, .. arguments]) { RedirectStandardOutput = true };
        foreach (var setting in ForManyGames) start.Environment.Remove(setting);
        return start;
    }
}
