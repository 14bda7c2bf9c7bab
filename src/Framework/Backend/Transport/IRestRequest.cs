namespace BrindleCove.Framework.Backend.Transport;

/// <summary>What an answer tells about the request it belongs to.</summary>
public interface IRestRequest
{
    /// <summary>The same for all tries, so that the backend can tell a repeat from a new request.</summary>
    string ReqId { get; }
    string Path { get; }

    /// <summary>When it was last sent, by the local clock.</summary>
    DateTime RequestTime { get; }
    TimeSpan Timeout { get; set; }
    string? GetHeader(string name);
    IReadOnlyDictionary<string, string> GetHeaders();
    Method GetMethod();
    string GetAbsoluteUri();
    string? GetRequestBody();
}
