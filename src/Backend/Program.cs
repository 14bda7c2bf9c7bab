using System.Net;
using System.Runtime.InteropServices;
using BrindleCove.Backend;
using Microsoft.Extensions.Configuration;

// The backend in a process of its own: dotnet run --project src/Backend -- --Address 127.0.0.1:5070 --StoreFolder ~/cove
var settings = new ConfigurationBuilder().AddCommandLine(args).Build();
var dataFolder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "BrindleCove");
var options = new BackendOptions
{
    Address = IPEndPoint.Parse(settings["Address"] ?? "127.0.0.1:5070"),
    StoreFolder = settings["StoreFolder"] ?? BackendOptions.FolderBeside(dataFolder),
    TakesLogs = settings["TakesLogs"] == "true",
    Log = Console.WriteLine,
    LogFault = Console.Error.WriteLine,
};

var end = new TaskCompletionSource();
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);

await using var backend = LocalBackend.Start(options);
await backend.Ready;
Console.WriteLine($"{backend.Access.Address}, store in {options.StoreFolder}. Ctrl+C ends it.");
await end.Task;

void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    end.TrySetResult();
}
