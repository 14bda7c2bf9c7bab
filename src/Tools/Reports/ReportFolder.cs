namespace BrindleCove.Tools.Reports;

/// <summary>Where tools write what somebody wants to take along: a folder of the checkout that its history leaves out.</summary>
public static class ReportFolder
{
    public static string PathOf(string file) => Path.GetFullPath(Path.Combine(
        ContentFolder.FindSources() is { } sources ? Path.Combine(sources, "..", "artifacts") : Files.DataFolder, "reports", file));
}
