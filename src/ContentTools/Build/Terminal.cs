namespace BrindleCove.ContentTools.Build;

/// <summary>The person in front of the screen, past everything that catches the program's output.</summary>
internal static class Terminal
{
    /// <summary>"dotnet run" hides what a build says, and a long silence would look as if it hung.</summary>
    public static void Tell(string line)
    {
        try
        {
            using var screen =
                new StreamWriter(File.Open(OperatingSystem.IsWindows() ? "CONOUT$" : "/dev/tty", FileMode.Open, FileAccess.Write));
            screen.WriteLine(line);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or NotSupportedException)
        {
            // Nobody is there: a server builds. Or the system keeps programs from writing past their output.
        }
    }
}
