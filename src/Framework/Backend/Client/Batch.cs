using System.Text.Json.Serialization;
using BrindleCove.Framework.Backend.JsonTree;

namespace BrindleCove.Framework.Backend.Client;

/// <summary>A call that travels inside a batch.</summary>
public sealed class Request
{
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public string? method { get; set; }

    /// <summary>With its query.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public string? path { get; set; }

    /// <summary>JSON as a text.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public string? body { get; set; }
}

public sealed class BatchRequest
{
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public List<Request>? requests { get; set; }
}

/// <summary>A queued call and who waits for it.</summary>
internal sealed record BatchObject(Request request, Action<Response> callback)
{
    /// <summary>For logs; without the bodies, which hold saves and identities.</summary>
    public Dictionary<string, object?> GetLogExtra(Response response) => new()
    {
        ["BatchRequest"] = $"{request.method} {request.path}",
        ["BatchResponse"] = response.code,
    };
}

/// <summary>The answer to a batch: an entry for each call, in their order.</summary>
public sealed class SemiResponseList
{
    public string? status { get; set; }
    public int code { get; set; }
    public string? message { get; set; }
    public SemiResponses? data { get; set; } = new();
}

public sealed class SemiResponses
{
    public List<SemiResponse>? responses { get; set; } = [];
}

public sealed class SemiResponse
{
    private const int FailedWithoutCode = 499;

    public string? status { get; set; }
    public JsonObject? data { get; set; }
    public int code { get; set; }
    public string? message { get; set; }

    public Response toResponse()
    {
        var known = Math.Max(code, 200);
        return new Response
        {
            status = status,
            message = message,
            data = data?.ToString(),
            code = status == "error" && known == 200 ? FailedWithoutCode : known,
        };
    }
}
