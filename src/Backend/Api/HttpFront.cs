using System.Net;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Http.Features;

namespace BrindleCove.Backend.Api;

/// <summary>
/// Hands requests from the line to the application. Any web page of this machine's browser can reach a local port, so
/// what looks like one is turned away here.
/// </summary>
internal sealed class HttpFront(BackendApplication application, IPEndPoint address) : IHttpApplication<IFeatureCollection>
{
    private const string JsonType = "application/json";

    /// <summary>Clients leave it out.</summary>
    private const string UsualPort = ":80";

    private readonly string[] _names = [address.ToString(), $"localhost:{address.Port}"];

    public IFeatureCollection CreateContext(IFeatureCollection contextFeatures) => contextFeatures;

    public async Task ProcessRequestAsync(IFeatureCollection context)
    {
        var request = context.GetRequiredFeature<IHttpRequestFeature>();
        var answer = Refusal(request) is { } refusal
            ? application.Refuse(refusal)
            : application.Answer(await Read(request));

        var response = context.GetRequiredFeature<IHttpResponseFeature>();
        response.StatusCode = answer.Status;
        response.ReasonPhrase = answer.Reason;
        foreach (var (name, value) in answer.Headers) response.Headers[name] = value;
        if (request.Method == "HEAD") return;
        response.Headers.ContentType = JsonType;
        response.Headers.ContentLength = answer.Body.Length;
        await context.GetRequiredFeature<IHttpResponseBodyFeature>().Stream.WriteAsync(answer.Body);
    }

    public void DisposeContext(IFeatureCollection context, Exception? exception)
    {
    }

    private Outcome? Refusal(IHttpRequestFeature request)
    {
        // A page that reached us under a name of its own shows that name here.
        if (!IsOurs(request.Headers.Host.ToString()) || request.Headers.Origin.Count > 0) return Outcome.Forbidden;
        var hasBody = request.Headers.ContentLength > 0 || request.Headers.TransferEncoding.Count > 0;
        var type = request.Headers.ContentType.ToString().Split(';')[0].Trim();
        return hasBody && !type.Equals(JsonType, StringComparison.OrdinalIgnoreCase) ? Outcome.BadRequest : null;
    }

    private bool IsOurs(string host) => _names.Contains(host) || _names.Contains(host + UsualPort);

    private static async Task<ApiRequest> Read(IHttpRequestFeature request) => new(request.Method, request.RawTarget)
    {
        Body = await ReadBody(request.Body),
        Authorization = request.Headers.Authorization,
        RequestId = request.Headers["X-Request-ID"],
    };

    /// <summary>Of a body that is too long, just enough to see it.</summary>
    private static async Task<byte[]> ReadBody(Stream body)
    {
        using var bytes = new MemoryStream();
        var part = new byte[16 * 1024];
        while (bytes.Length <= Limits.BodyBytes && await body.ReadAsync(part) is var count and > 0) bytes.Write(part, 0, count);
        return bytes.ToArray();
    }
}
