namespace BrindleCove.Framework.Backend.Client;

/// <summary>
/// Base of the operations of one backend service. Each operation is a line that names its road and what travels. The local backend answers
/// only what the game asks for; to all else it says that there is no such thing.
/// </summary>
/// <param name="RetryEnabled">
/// False: the transport doesn't repeat a call, unless it was refused for its token before, or travels in a batch.
/// </param>
public abstract class ServiceApi(ApiClient apiClient, bool RetryEnabled)
{
    /// <summary>Sends the calls of this service. Another one sends those that are made from then on.</summary>
    public ApiClient apiClient { get; set; } = apiClient;

    /// <summary>What a call begins to count its repeats from.</summary>
    public int currentRetry { get; } = RetryEnabled ? 0 : -1;

    /// <param name="path">
    /// Its parts in braces are replaced by the values, in their order. One that stands elsewhere names its value's place: "{2:clanID}".
    /// </param>
    /// <exception cref="ApiException">A value is missing.</exception>
    protected ServiceCall Operation(string name, Transport.Method method, string path, params ReadOnlySpan<object?> values) =>
        new(this.apiClient, currentRetry, name, method, path, values);
}
