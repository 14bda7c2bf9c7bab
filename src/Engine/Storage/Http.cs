namespace BrindleCove.Engine.Storage;

/// <summary>Sends requests. Each is answered exactly once, in a later frame, whatever happens to it.</summary>
public static class Http
{
    public static HttpCall Send(HttpRequest request, Action<HttpCall> done) => throw new NotImplementedException();
    public static void AbortAll() => throw new NotImplementedException();
}
