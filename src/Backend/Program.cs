using System.Net;
using System.Runtime.InteropServices;
using BrindleCove.Backend;
using BrindleCove.Backend.Messages;
using Microsoft.Extensions.Configuration;

// The backend in a process of its own: dotnet run --project src/Backend -- --Address 127.0.0.1:5070 --StoreFolder ~/cove
var settings = new ConfigurationBuilder().AddCommandLine(args).Build();
var dataFolder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "BrindleCove");
var options = new BackendOptions
{
    Address = IPEndPoint.Parse(settings["Address"] ?? "127.0.0.1:5070"),
    StoreFolder = settings["StoreFolder"] ?? BackendOptions.FolderBeside(dataFolder),
    ContentFolder = settings["ContentFolder"],
    TakesLogs = settings["TakesLogs"] != "false",
    Log = Console.WriteLine,
    LogFault = Console.Error.WriteLine,
};

// Goods for a player, to make up for a fault: --Give 1579834423.brindlecove --Goods 2:2:50,2:3:25 --Text "Sorry for the storm"
if (settings["Give"] is { } user)
{
    using var application = new BackendApplication(options);
    var gift = new SupportGift(settings["Text"] ?? "", [.. (settings["Goods"] ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(GiftItem.Parse)]);
    var isGiven = application.Give(user, gift);
    Console.WriteLine(isGiven ? "It will be there at the next start of the game." : "There is no such player.");
    return isGiven ? 0 : 1;
}

// Shuts an account, opens it again, or lends the makers' tools: --Player 1579834423.brindlecove --State banned --Role staff
if (settings["Player"] is { } player)
{
    using var application = new BackendApplication(options);
    var isChanged = application.Change(player, settings["State"], settings["Role"]);
    Console.WriteLine(isChanged ? "His game hears of it with its next call." : "There is no such player.");
    return isChanged ? 0 : 1;
}

var end = new TaskCompletionSource();
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);

await using var backend = LocalBackend.Start(options);
await backend.Ready;
Console.WriteLine($"{backend.Access.Address}, store in {options.StoreFolder}. Ctrl+C ends it.");
await end.Task;
return 0;

void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    end.TrySetResult();
}
