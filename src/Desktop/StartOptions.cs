using BrindleCove.Backend;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Start;

namespace BrindleCove.Desktop;

/// <summary>What the player or a script chose at the start.</summary>
/// <param name="DataFolder">Where the saves are.</param>
/// <param name="Island">Where a new player begins, with the story behind them, or what a tool opens. None: at the beginning.</param>
/// <param name="Backend">The address of a backend that runs by itself on this machine. None: the game brings its own.</param>
/// <param name="Secrets">The folder with the secrets of that backend: the one in which it keeps its store.</param>
/// <param name="SendsLogs">The backend keeps the log records of the game for two weeks, once the player has agreed.</param>
/// <param name="Bundles">A folder of published content that is fetched in the place of the game's own.</param>
/// <param name="IsStaff">The game's own backend counts the player among those who work on the game.</param>
/// <param name="Tool">Runs in the place of the usual play.</param>
public sealed record StartOptions(
    string DataFolder, string? Island, string? Backend, string Secrets, bool SendsLogs, string? Bundles, bool IsStaff, string? Tool)
{
    /// <summary>Where the save of a new player begins. Tools lead to any island by themselves, also to one that no ship reaches.</summary>
    public string? SaveIsland => Tool != null && Island != null ? MapTypeHelper.BaseMapIndex : Island;

    private const string PlayersHelp = """
        Brindle Cove

          --data FOLDER      keeps the saves there
          --island NAME      starts a new player on that island, with a save of its own: Base, TreasureIsland, GardensOfGold, ...
          --backend ADDRESS  plays with a backend that runs by itself on this machine
          --secrets FOLDER   where that backend keeps its store, if it isn't the usual place
          --bundles FOLDER   fetches published content from there
          --no-logs          keeps the log records from the backend
          --help             says this
        """;

    private const string MakersHelp = """


        For those who work on the game, each with a save of its own:

          --staff            F1 opens the cheats, also together with --island; with --backend only if that one lends them
          --play-test NAME   the game at the first quest of that island, each time anew; people are at once where you send them
          --design NAME      that island, made anew while you change its files; a tap clears at once
          --scenes [NAME]    the scenes of the story on that island, to play while you write them; without a name, you choose
          --people           everybody from all sides, and all that they can do
          --flight           how rewards fly to their counters, to try other numbers
        """;

    private const string StaffOption = "--staff";
    private static readonly string[] WithoutIsland = [DesignerTool.People, DesignerTool.Flight];
    private static readonly string[] Tools = [DesignerTool.Design, DesignerTool.Scenes, DesignerTool.PlayTest, .. WithoutIsland];
    private const string HelpOption = "--help";
    private const string DataOption = "--data";
    private const string IslandOption = "--island";
    private const string BackendOption = "--backend";
    private const string SecretsOption = "--secrets";
    private const string BundlesOption = "--bundles";
    private const string NoLogsOption = "--no-logs";

    /// <summary>Some Macs add it when a program that was fetched from the net is opened for the first time.</summary>
    private const string MacsOwnWord = "-psn_";

    public static string Help => HelpWith(MakersTools.AreHere);

    /// <param name="hasTools">Players are told nothing of what only makers can do.</param>
    public static string HelpWith(bool hasTools) => hasTools ? PlayersHelp + MakersHelp : PlayersHelp;

    public static bool AsksForHelp(string[] args) => args.Contains(HelpOption);

    public static StartOptions Read(string[] args) => Read(args, MakersTools.AreHere);

    /// <param name="args">Of the program.</param>
    /// <param name="hasTools">Without them there are no options of theirs.</param>
    public static StartOptions Read(string[] args, bool hasTools)
    {
        RefuseUnknown(args, hasTools);
        RefuseTwoBeginnings(args);
        var tool = Array.Find(Tools, name => args.Contains("--" + name));
        if (tool == DesignerTool.Scenes && IsLastOrFollowedByOption(args, "--" + tool))
            return Read(WithIsland(args), hasTools) with { Tool = DesignerTool.Islands };
        var island = WithoutIsland.Contains(tool) ? null : ValueOf(args, tool == null ? IslandOption : "--" + tool, "a name");
        if (island != null) RefuseUnknownIsland(island, tool);
        var chosen = ValueOf(args, DataOption, "a folder");

        // Whoever looks at an island doesn't want to lose their own game.
        var isStaff = tool != null || args.Contains(StaffOption);
        var folder = chosen == null
            ? BackendOptions.UsualFolder() + (tool != null ? "-" + tool : isStaff ? "-staff" : "") + (island == null ? "" : "-" + island)
            : Path.TrimEndingDirectorySeparator(Path.GetFullPath(chosen)); // a second start may name it with a slash
        var backend = ValueOf(args, BackendOption, "an address");
        if (island != null && backend != null) // that one gives new players a beginning of its own
            throw new ArgumentException(
                $"{(tool == null ? IslandOption : "--" + tool)} needs the backend that the game brings along: leave out {BackendOption}");
        var bundles = ValueOf(args, BundlesOption, "a folder");
        if (bundles != null && backend != null) // that one hands out no content
            throw new ArgumentException($"{BundlesOption} needs the backend that the game brings along: leave out {BackendOption}");
        if (bundles != null && !BackendOptions.HoldsContent(bundles))
            throw new ArgumentException($"There is no published content in {Path.GetFullPath(bundles)}");

        // Not beside the data: what lies there is of the backend that this game has brought along when it was played alone.
        var secrets = Path.GetFullPath(
            ValueOf(args, SecretsOption, "a folder") ?? BackendOptions.FolderBeside(BackendOptions.UsualFolder()));
        return new(
            folder, island, backend == null ? null : AddressOf(backend), secrets, !args.Contains(NoLogsOption),
            bundles, isStaff, tool);
    }

    // The secrets that the game shares with its backend go there, so it mustn't be anybody else's machine.
    private static string AddressOf(string backend) =>
        Uri.TryCreate(backend.Contains("://", StringComparison.Ordinal) ? backend : "http://" + backend, UriKind.Absolute, out var address)
        && address is { Scheme: "http", IsLoopback: true }
            ? address.GetLeftPart(UriPartial.Authority)
            : throw new ArgumentException(
                $"{BackendOption} needs the address of a backend on this machine, such as 127.0.0.1:5070, not {backend}");

    private static bool IsLastOrFollowedByOption(string[] args, string option) =>
        args.ElementAtOrDefault(Array.IndexOf(args, option) + 1) is not { } next || IsOption(next);

    private static string[] WithIsland(string[] args)
    {
        var place = Array.IndexOf(args, "--" + DesignerTool.Scenes) + 1;
        return [.. args[..place], MapTypeHelper.BaseMapIndex, .. args[place..]];
    }

    /// <summary>
    /// A mistyped option would be ignored, as would the end of a folder's name after a space, and the game that opens wouldn't be the one
    /// that was meant.
    /// </summary>
    private static void RefuseUnknown(string[] args, bool hasTools)
    {
        string[] known = [DataOption, IslandOption, BackendOption, SecretsOption, BundlesOption, NoLogsOption, HelpOption];
        if (hasTools) known = [.. known, StaffOption, .. Tools.Select(tool => "--" + tool)];
        string[] withoutValue = [NoLogsOption, HelpOption, StaffOption, .. WithoutIsland.Select(tool => "--" + tool)];
        for (var i = 0; i < args.Length; i++)
        {
            var isValue = i > 0 && !IsOption(args[i]) && known.Except(withoutValue).Contains(args[i - 1]);
            if (isValue || known.Contains(args[i]) || args[i].StartsWith(MacsOwnWord, StringComparison.Ordinal)) continue;
            throw new ArgumentException(
                $"There is no option {args[i]}. {HelpOption} names them all, and a value with a space in it needs quotation marks");
        }
    }

    /// <summary>Only one of them can open, and nobody knows which was meant.</summary>
    private static void RefuseTwoBeginnings(string[] args)
    {
        string[] all = [IslandOption, .. Tools.Select(tool => "--" + tool)];
        if (args.Where(all.Contains).ToList() is [var first, var second, ..])
            throw new ArgumentException($"{first} and {second} don't go together: each says what the game opens");
    }

    /// <summary>Apart from the rest, since it needs libraries that hold up the window.</summary>
    private static void RefuseUnknownIsland(string island, string? tool)
    {
        IReadOnlyList<string> islands = tool == null ? [.. OpenIsland.Names] : MakersTools.Islands;
        if (islands.Count > 0 && !islands.Contains(island))
            throw new ArgumentException($"There is no island \"{island}\", only {string.Join(", ", islands)}");
    }

    private static bool IsOption(string arg) => arg.StartsWith("--", StringComparison.Ordinal);

    private static string? ValueOf(string[] args, string option, string what)
    {
        var place = Array.IndexOf(args, option);
        if (place < 0) return null;
        return args.ElementAtOrDefault(place + 1) is { Length: > 0 } value && !IsOption(value)
            ? value
            : throw new ArgumentException($"{option} needs {what}");
    }
}
