namespace BrindleCove.Tools.Reports;

/// <summary>
/// What somebody wants to take along: it lies in a folder of the checkout that its history leaves out, else in the data folder.
/// </summary>
public static class ReportFiles
{
    /// <summary>Replaces an older one of that name.</summary>
    /// <returns>Why it can't be written, or null.</returns>
    public static string? Write(string name, string text)
    {
        try
        {
            var path = PathOf(name);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            App.Log(LogKind.Warning, $"A report can't be written: {error.Message}"); // as an error it would end the game
            return error.Message;
        }
    }

    public static string PathOf(string name) => Path.GetFullPath(Path.Combine(
        ContentFolder.FindSources() is { } sources ? Path.Combine(sources, "..", "artifacts") : Files.DataFolder, "reports", name));
}
