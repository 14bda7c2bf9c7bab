using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

namespace BrindleCove.Backend;

/// <summary>
/// A backend for this machine only, inside the game's process or in one of its own. Its address is known at once, while
/// it still gets up on other threads: what is asked meanwhile waits for its answer.
/// </summary>
public sealed class LocalBackend : IAsyncDisposable
{
    private static readonly TimeSpan HousekeepingPeriod = TimeSpan.FromHours(1);
    private static readonly TimeSpan TimeForOpenRequests = TimeSpan.FromSeconds(2);

    private readonly Socket _door;
    private readonly Task<Running> _running;

    private LocalBackend(BackendOptions options)
    {
        if (!IPAddress.IsLoopback(options.Address.Address))
            throw new ArgumentException($"{options.Address} can be reached from other machines");
        _door = new Socket(options.Address.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        try
        {
            _door.Bind(options.Address);
            _door.Listen();
            var secrets = BackendSecrets.LoadOrMake(options.StoreFolder);
            Access = secrets.AccessTo($"http://{_door.LocalEndPoint}", options.AppId);
            _running = Task.Run(() => GetUp(options, secrets));
        }
        catch
        {
            _door.Dispose();
            throw;
        }
    }

    public BackendAccess Access { get; }

    /// <summary>Done when it answers. If it can't, this fails and the address refuses connections.</summary>
    public Task Ready => _running;

    /// <exception cref="SocketException">The port is taken.</exception>
    /// <exception cref="IOException">The store's folder can't be used.</exception>
    /// <exception cref="UnauthorizedAccessException">The store's folder can't be used.</exception>
    /// <exception cref="ArgumentException">The address can be reached from other machines.</exception>
    public static LocalBackend Start(BackendOptions options) => new(options);

    /// <summary>Takes no more requests, gives open ones two seconds and closes the store.</summary>
    public ValueTask DisposeAsync() => new(Task.Run(Close)); // on no thread that may be waiting for it

    private async Task Close()
    {
        try
        {
            await (await _running).Stop();
        }
        catch (Exception) when (_running.IsFaulted)
        {
            // It never ran, which Ready has told.
        }
        _door.Dispose();
    }

    private async Task<Running> GetUp(BackendOptions options, BackendSecrets secrets)
    {
        Database? database = null;
        try
        {
            database = Store.Open(options.StoreFolder, options.Clock, options.LogFault);
            var application = new BackendApplication(options, secrets, database);
            var server = MakeServer();
            await server.StartAsync(new HttpFront(application, (IPEndPoint)_door.LocalEndPoint!), CancellationToken.None);
            return new Running(server, application, options.Clock);
        }
        catch (Exception e)
        {
            options.LogFault?.Invoke($"The backend can't start: {e.Message}");
            database?.Dispose();
            _door.Dispose();
            throw;
        }
    }

    private KestrelServer MakeServer()
    {
        var options = new KestrelServerOptions { AddServerHeader = false };

        // Longer requests reach the application, whose refusals the game understands.
        options.Limits.MaxRequestLineSize = 4 * Limits.TargetCharacters;
        options.Limits.MaxRequestBufferSize = 8 * Limits.TargetCharacters;
        options.Limits.MaxRequestBodySize = null;
        options.Listen((IPEndPoint)_door.LocalEndPoint!, listen => listen.Protocols = HttpProtocols.Http1);
        var sockets = new SocketTransportOptions { CreateBoundListenSocket = _ => _door };
        return new KestrelServer(
            Options.Create(options), new SocketTransportFactory(Options.Create(sockets), NullLoggerFactory.Instance),
            NullLoggerFactory.Instance);
    }

    private sealed class Running
    {
        private readonly KestrelServer _server;
        private readonly BackendApplication _application;
        private readonly ITimer _housekeeping;

        public Running(KestrelServer server, BackendApplication application, TimeProvider clock)
        {
            _server = server;
            _application = application;
            _housekeeping = clock.CreateTimer(_ => _application.KeepHouse(), null, TimeSpan.FromMinutes(1), HousekeepingPeriod);
        }

        public async Task Stop()
        {
            await _housekeeping.DisposeAsync();
            using var patience = new CancellationTokenSource(TimeForOpenRequests);
            await _server.StopAsync(patience.Token);
            _server.Dispose();
            _application.Dispose();
        }
    }
}
