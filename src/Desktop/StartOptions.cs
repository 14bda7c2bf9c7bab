namespace BrindleCove.Desktop;

/// <summary>What the player or a script chose at the start.</summary>
public sealed record StartOptions(string DataFolder)
{
    private const string DataOption = "--data";
    private const string DataVariable = "BRINDLECOVE_DATA";

    public static StartOptions Read(string[] args)
    {
        var option = Array.IndexOf(args, DataOption);
        if (option >= 0 && option + 1 == args.Length) throw new ArgumentException($"{DataOption} needs a folder");

        var chosen = option >= 0 ? args[option + 1] : Environment.GetEnvironmentVariable(DataVariable);
        return new(string.IsNullOrEmpty(chosen) ? UsualFolder() : Path.GetFullPath(chosen));
    }

    // ~/.local/share on Linux, Application Support on a Mac, the local application data on Windows.
    private static string UsualFolder() => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "BrindleCove");
}
