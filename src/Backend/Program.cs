using System.Data.Common;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using BrindleCove.Backend;

// The backend in a process of its own: dotnet run --project src/Backend -- --Address 127.0.0.1:5070 --StoreFolder ~/cove
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
CommandLine settings;
try
{
    settings = CommandLine.Read(args);
    var options = new BackendOptions
    {
        Address = IPEndPoint.Parse(settings["Address"] ?? "127.0.0.1:5070"),
        StoreFolder = settings["StoreFolder"] ?? BackendOptions.FolderBeside(BackendOptions.UsualFolder()),
        TakesLogs = settings.Choice("TakesLogs", "true", "false") ?? true,
        IsShared = true,
        Log = Terminal.Tell,
        LogFault = Terminal.Complain,
    };
    if (settings["Give"] is { } user) return Give(options, user);
    if (settings["Player"] is { } player) return Change(options, player);
    if (settings.Choice("Letters", "all", "open") is { } isAll) return ShowLetters(options, isAll);
    if (settings["Letter"] is { } number) return Answer(options, long.Parse(number, CultureInfo.InvariantCulture));
    return await Serve(options);
}
catch (Exception e) when (e is ArgumentException or FormatException or OverflowException
    or IOException or UnauthorizedAccessException or DbException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

// Goods for a player, to make up for a fault: --Give 1579834423.brindlecove --Goods 2:2:50,2:3:25 --Text "Sorry for the storm"
int Give(BackendOptions options, string user)
{
    if (string.IsNullOrEmpty(settings["Goods"])) throw new ArgumentException("A gift needs --Goods");
    var gift = new SupportGift(settings["Text"] ?? "", [.. settings["Goods"]!.Split(',').Select(Goods.Parse)]);
    using var application = Open(options);
    return Tell(application.Give(user, gift), "Their game will show it in a quiet moment.", "There is no such player.");
}

// Shuts an account, opens it again, or lends the makers' tools: --Player 1579834423.brindlecove --State banned --Role staff
int Change(BackendOptions options, string player)
{
    using var application = Open(options);
    var next = settings["State"] is null or AccountState.Active ? "start" : "call";
    return Tell(application.Change(player, settings["State"], settings["Role"]),
        $"Their game hears of it with its next {next}.", "There is no such player.");
}

// What players have written, and reported of each other: --Letters open (or all)
int ShowLetters(BackendOptions options, bool isAll)
{
    using var application = Open(options);
    var letters = application.ReadQuestions().Where(letter => isAll || letter.Answer == null).ToList();
    if (letters.Count == 0) Console.WriteLine(isAll ? "Nobody has written." : "No letter waits for an answer.");
    foreach (var letter in letters) Console.WriteLine(LetterSheet.Of(letter));
    foreach (var line in application.ReadReports()) Console.WriteLine(LetterSheet.Of(line));
    return 0;
}

// An answer to one of them: --Letter 12 --Text "It's behind the mill."
int Answer(BackendOptions options, long letter)
{
    if (string.IsNullOrWhiteSpace(settings["Text"])) throw new ArgumentException("An answer needs a --Text");
    using var application = Open(options);
    return Tell(application.AnswerQuestion(letter, settings["Text"]!), "They find it under \"Answers\".", "There is no such letter.");
}

// Only who serves begins a new store: an empty one would answer that nobody is there.
static BackendApplication Open(BackendOptions options) => Store.IsIn(options.StoreFolder!)
    ? new(options)
    : throw new IOException($"There is no store in {options.StoreFolder}. Name its folder with --StoreFolder.");

static int Tell(bool isDone, string done, string failed)
{
    Console.WriteLine(isDone ? done : failed);
    return isDone ? 0 : 1;
}

static async Task<int> Serve(BackendOptions options)
{
    var end = new TaskCompletionSource();
    using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
    using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
    try
    {
        await using var backend = LocalBackend.Start(options);
        await backend.Ready.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        if (backend.Ready.IsFaulted) return 1; // LogFault has told why
        Terminal.Tell($"{backend.Access.Address}, store in {options.StoreFolder}. Ctrl+C ends it.");
        await end.Task;
        return 0;
    }
    catch (SocketException e)
    {
        Console.Error.WriteLine($"The backend can't start at {options.Address}: {e.Message}");
        return 1;
    }

    void End(PosixSignalContext signal)
    {
        signal.Cancel = true;
        end.TrySetResult();
    }
}
