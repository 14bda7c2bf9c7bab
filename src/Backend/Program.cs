using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using BrindleCove.Backend;

// The backend in a process of its own: dotnet run --project src/Backend -- --Address 127.0.0.1:5070 --StoreFolder ~/cove
var settings = new ConfigurationBuilder().AddCommandLine(args).Build();
var dataFolder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "BrindleCove");
var options = new BackendOptions
{
    Address = IPEndPoint.Parse(settings["Address"] ?? "127.0.0.1:5070"),
    StoreFolder = settings["StoreFolder"] ?? BackendOptions.FolderBeside(dataFolder),
    ContentFolder = settings["ContentFolder"],
    TakesLogs = settings["TakesLogs"] != "false",
    IsShared = true,
    Log = Console.WriteLine,
    LogFault = Console.Error.WriteLine,
};

// Goods for a player, to make up for a fault: --Give 1579834423.brindlecove --Goods 2:2:50,2:3:25 --Text "Sorry for the storm"
if (settings["Give"] is { } user)
{
    using var application = new BackendApplication(options);
    var gift = new SupportGift(settings["Text"] ?? "",
        [.. (settings["Goods"] ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(GiftItem.Parse)]);
    var isGiven = application.Give(user, gift);
    Console.WriteLine(isGiven ? "It will be there at the next start of the game." : "There is no such player.");
    return isGiven ? 0 : 1;
}

// Shuts an account, opens it again, or lends the makers' tools: --Player 1579834423.brindlecove --State banned --Role staff
if (settings["Player"] is { } player)
{
    using var application = new BackendApplication(options);
    var isChanged = application.Change(player, settings["State"], settings["Role"]);
    Console.WriteLine(isChanged ? "Their game hears of it with its next call." : "There is no such player.");
    return isChanged ? 0 : 1;
}

// What players have written, and an answer to one of them: --Letters open (or all), and --Letter 12 --Text "It's behind the mill."
if (settings["Letters"] is { } letters)
{
    using var application = new BackendApplication(options);
    foreach (var letter in application.ReadQuestions().Where(letter => letters == "all" || letter.Answer == null))
    {
        Console.WriteLine($"{letter.Id}  {letter.Written:yyyy-MM-dd HH:mm}  {letter.Player}\n{letter.Text}");
        foreach (var (name, value) in letter.Facts) Console.WriteLine($"    {name}: {value}");
        Console.WriteLine(letter.Answer == null ? "" : $"--> {letter.Answer}\n");
    }
    return 0;
}
if (settings["Letter"] is { } number)
{
    using var application = new BackendApplication(options);
    var isAnswered = application.AnswerQuestion(long.Parse(number, CultureInfo.InvariantCulture), settings["Text"] ?? "");
    Console.WriteLine(isAnswered ? "They find it under \"Answers\"." : "There is no such letter.");
    return isAnswered ? 0 : 1;
}

var end = new TaskCompletionSource();
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);

try
{
    await using var backend = LocalBackend.Start(options);
    await backend.Ready;
    Console.WriteLine($"{backend.Access.Address}, store in {options.StoreFolder}. Ctrl+C ends it.");
    await end.Task;
    return 0;
}
catch (Exception e) when (e is SocketException or IOException or UnauthorizedAccessException or ArgumentException)
{
    Console.Error.WriteLine($"The backend can't start at {options.Address}: {e.Message}");
    return 1;
}

void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    end.TrySetResult();
}
