using System.Net;

namespace BrindleCove.Backend;

/// <summary>What the host of a backend decides.</summary>
public sealed record BackendOptions
{
    /// <summary>Holds the store and the secrets. Null: everything is forgotten at the end.</summary>
    public string? StoreFolder { get; init; }

    /// <summary>Always one that only this machine can reach. Port 0: the system chooses a free one.</summary>
    public IPEndPoint Address { get; init; } = new(IPAddress.Loopback, 0);

    /// <summary>Ends every player's id, so it stays the same for ever and holds no point.</summary>
    public string AppId { get; init; } = "brindlecove";

    /// <summary>
    /// It runs for several games, and so for several people. Players are told that before they write to whoever looks after it.
    /// </summary>
    public bool IsShared { get; init; }

    /// <summary>"staff" gives every player of this backend the tools of the makers.</summary>
    public string Role { get; init; } = "";

    /// <summary>Server settings in the place of the usual ones.</summary>
    public IReadOnlyDictionary<string, string> Settings { get; init; } = new Dictionary<string, string>();

    /// <summary>Documents by keyword with which the saves of new players begin, beside the usual ones or in their place.</summary>
    public IReadOnlyDictionary<string, string> NewPlayer { get; init; } = new Dictionary<string, string>();

    /// <summary>Files of newer content, as the content tools publish them. None: games have all that there is.</summary>
    public string? ContentFolder { get; init; }

    /// <summary>Games send their log records here. They are kept for two weeks, without what says who played.</summary>
    public bool TakesLogs { get; init; }

    /// <summary>Decides all that is left to chance in the lives of made-up people. Null: each store draws its own.</summary>
    public string? Seed { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Gets a line for each call that the store answers.</summary>
    public Action<string>? Log { get; init; }

    /// <summary>Gets a line, or several, for each fault of the backend itself.</summary>
    public Action<string>? LogFault { get; init; }

    /// <summary>Whether a folder will do as <see cref="ContentFolder"/>.</summary>
    public static bool HoldsContent(string folder) => ContentServer.FindIndex(folder) != null;

    /// <summary>
    /// Where a game keeps its data if nobody chooses another place: below ~/.local/share on Linux, Application Support on a Mac, the local
    /// application data on Windows. Nobody makes it here: whoever has chosen another place may not even be able to.
    /// </summary>
    public static string UsualFolder() => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "BrindleCove");

    /// <summary>
    /// Where the store of a game belongs: not inside the game's own folder, which players and testers empty to begin anew.
    /// </summary>
    public static string FolderBeside(string dataFolder) => Path.TrimEndingDirectorySeparator(dataFolder) + "-backend";
}
