using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Network;

/// <summary>Sends requests. Each is answered exactly once, in a later frame, unless the game starts again before.</summary>
public static class Http
{
    private static HttpSystem System => GameLoop.Current.Get<HttpSystem>();

    public static HttpCall Send(HttpRequest request, Action<HttpCall> done) => System.Send(request, done);
}
