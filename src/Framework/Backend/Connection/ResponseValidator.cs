using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Connection;

/// <summary>An answer without the gateway's header came from something between us and the backend.</summary>
public sealed class ResponseValidator : IResponseValidator
{
    internal const string GatewayHeader = "X-Gateway-Version";

    public bool Validate(IRestResponse response) => response.Headers.ContainsKey(GatewayHeader);
}
