namespace BrindleCove.Tools.Reports;

/// <summary>Where the tools leave what they have to tell: beside the build in a checkout, else in the data folder.</summary>
public static class ReportFiles
{
    /// <summary>Replaces an older one of that name.</summary>
    /// <returns>Why it can't be written, or null.</returns>
    public static string? Write(string name, string text)
    {
        try
        {
            var path = ReportFolder.PathOf(name);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            App.Log(error, "writing a report");
            return error.Message;
        }
    }
}
