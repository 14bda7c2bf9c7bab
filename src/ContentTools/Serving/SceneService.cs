using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;

namespace BrindleCove.ContentTools.Serving;

/// <summary>Gives the scenes of the story to the designers' desk and takes them back. It listens on this computer only.</summary>
public sealed class SceneService : IDisposable
{
    public const string Path = "/api/cutsceneseditor";

    private const string JsonType = "application/json";

    private readonly ContentFolders _folders;
    private readonly SceneFiles _files;
    private readonly HttpListener _listener = new();
    private readonly TaskCompletionSource _end = new(TaskCreationOptions.RunContinuationsAsynchronously);

    public SceneService(ContentFolders folders)
    {
        (_folders, _files) = (folders, new(folders));
        Address = $"http://127.0.0.1:{FreePort()}";
        _listener.Prefixes.Add(Address + "/");
        _listener.Start();
    }

    public string Address { get; }

    /// <summary>Answers one after the other, until this is disposed.</summary>
    public async Task Run()
    {
        while (_listener.IsListening)
        {
            HttpListenerContext call;
            try
            {
                var next = _listener.GetContextAsync();
                if (await Task.WhenAny(next, _end.Task) != next) return; // one that is asked for while the listener closes never comes
                call = await next;
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException)
            {
                return;
            }

            var (status, body, type) = await Answer(call.Request);
            try
            {
                (call.Response.StatusCode, call.Response.ContentType) = (status, type);
                await call.Response.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(body));
                call.Response.Close();
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException)
            {
                // Nobody waits for it any more, or this was disposed in the meantime.
            }
        }
    }

    public void Dispose()
    {
        _end.TrySetResult();
        _listener.Close();
    }

    private async Task<(int Status, string Body, string Type)> Answer(HttpListenerRequest request)
    {
        try
        {
            var data = await Do(request);
            return data == null ? (
                (int)HttpStatusCode.NotFound, $"{request.HttpMethod} {request.Url!.AbsolutePath} isn't known here.", "text/plain")
                : ((int)HttpStatusCode.OK, new JsonObject { ["error"] = false, ["message"] = "", ["Data"] = data }.ToJsonString(),
                    JsonType);
        }
        catch (Exception error)
        {
            // Whatever it is: a scene that somebody has written wrongly by hand would else leave all who ask later without an answer.
            return ((int)HttpStatusCode.BadRequest, AuthorMistakes.ShortenNames(error.Message, _folders), "text/plain");
        }
    }

    private async Task<JsonNode?> Do(HttpListenerRequest request)
    {
        var path = request.Url!.AbsolutePath;
        if (path == Path)
        {
            return request.HttpMethod switch
            {
                "GET" => _files.ReadAll(),
                "POST" => _files.Create(await Body(request)),
                _ => null,
            };
        }

        if (!path.StartsWith(Path + "/", StringComparison.Ordinal)
            || !int.TryParse(path[(Path.Length + 1)..], NumberStyles.None, CultureInfo.InvariantCulture, out var id))
            return null;
        return request.HttpMethod switch
        {
            "GET" => _files.Read(id),
            "PUT" => _files.Update(id, await Body(request)),
            "DELETE" => _files.Delete(id),
            _ => null,
        };
    }

    /// <summary>A page in a browser could send other types without asking first, so only JSON is written anywhere.</summary>
    private static async Task<JsonObject> Body(HttpListenerRequest request)
    {
        if (request.ContentType?.StartsWith(JsonType, StringComparison.OrdinalIgnoreCase) != true)
            throw new ContentException("The scene must be sent as " + JsonType + ".");
        using var reader = new StreamReader(request.InputStream, Encoding.UTF8);
        return JsonNode.Parse(await reader.ReadToEndAsync()) as JsonObject ?? throw new ContentException("A scene is expected.");
    }

    private static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
