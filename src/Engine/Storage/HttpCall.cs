using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Storage;

/// <summary>A request on its way, and its answer once it is done.</summary>
public sealed class HttpCall : Operation
{
    internal HttpCall(HttpRequest request) => Request = request;

    public HttpRequest Request { get; }
    public HttpEnd End => throw new NotImplementedException();
    public int Status => throw new NotImplementedException();
    public string Reason => throw new NotImplementedException();
    public byte[] Body => throw new NotImplementedException();

    /// <summary>Bytes of the body so far.</summary>
    public long Received => throw new NotImplementedException();

    /// <summary>Names are found in any case.</summary>
    public IReadOnlyDictionary<string, string> Headers => throw new NotImplementedException();

    /// <summary>Ends with <see cref="HttpEnd.Aborted"/> in a later frame, unless it is over.</summary>
    public void Abort() => throw new NotImplementedException();
}
