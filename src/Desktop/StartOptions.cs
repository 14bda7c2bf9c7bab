namespace BrindleCove.Desktop;

/// <summary>What the player or a script chose at the start.</summary>
/// <param name="DataFolder">Where the saves are.</param>
/// <param name="Island">Where a new player begins, with the story behind him. None: at the beginning.</param>
public sealed record StartOptions(string DataFolder, string? Island = null)
{
    private const string DataOption = "--data";
    private const string DataVariable = "BRINDLECOVE_DATA";
    private const string IslandOption = "--island";

    public static StartOptions Read(string[] args)
    {
        var island = ValueOf(args, IslandOption, "a name");
        var chosen = ValueOf(args, DataOption, "a folder") ?? Environment.GetEnvironmentVariable(DataVariable);

        // Whoever looks at an island doesn't want to lose his own game.
        var folder = string.IsNullOrEmpty(chosen) ? UsualFolder() + (island == null ? "" : "-" + island) : Path.GetFullPath(chosen);
        return new(folder, island);
    }

    private static string? ValueOf(string[] args, string option, string what)
    {
        var place = Array.IndexOf(args, option);
        if (place < 0) return null;
        return place + 1 < args.Length ? args[place + 1] : throw new ArgumentException($"{option} needs {what}");
    }

    // ~/.local/share on Linux, Application Support on a Mac, the local application data on Windows.
    private static string UsualFolder() => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "BrindleCove");
}
