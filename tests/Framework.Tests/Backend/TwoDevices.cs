using System.Text;
using BrindleCove.Support.Saves;

namespace BrindleCove.Tests.Framework.Backend;

/// <summary>One account that is played on two devices.</summary>
internal sealed class TwoDevices(RealServer server) : IDisposable
{
    private readonly DeviceFolder _first = new();
    private DeviceFolder? _second;

    public string First => _first.Path;

    public void Dispose()
    {
        _first.Dispose();
        _second?.Dispose();
    }

    public static HttpAnswer? FindNoId(HttpRequest request) =>
        request.Method == "GET" && request.Url.EndsWith("/tmpdata/session", StringComparison.Ordinal)
            ? RealServer.Refusal(404, "not-found") : null;

    public static HttpAnswer? RefuseSave(HttpRequest request) =>
        request.Method == "GET" && request.Url.EndsWith("/data", StringComparison.Ordinal) ? RealServer.Refusal(400, "bad-request") : null;

    public static bool IsSessionWrite(HttpRequest request) =>
        request.Method == "PUT" && request.Url.EndsWith("/tmpdata/session", StringComparison.Ordinal);

    public List<string> IdsWritten() =>
        [.. server.Requests.Where(IsSessionWrite).Select(request => Encoding.UTF8.GetString(request.Body!))];

    /// <summary>Both know the player. The game is the one on the first.</summary>
    /// <param name="instead">What happens to its requests.</param>
    public OnlineGame Play(Func<HttpRequest, HttpAnswer?>? instead = null)
    {
        using (new OnlineGame(server, _first.Path).UntilReady())
        {
        }
        _second = _first.Copy();
        server.Instead = instead;
        return new OnlineGame(server, _first.Path).UntilReady();
    }

    /// <summary>Each game needs a thread of its own. This one ends before the other goes on.</summary>
    public void PlayElsewhere()
    {
        Exception? error = null;
        var thread = new Thread(() =>
        {
            try
            {
                using var newer = new OnlineGame(server, _second!.Path, isFirst: false);
                newer.Loop.Clock.Start -= TimeSpan.FromHours(1); // nobody's clock is right
                newer.UntilReady();
                newer.Loop.Seconds(20);
                Assert.False(newer.Data.ForceDisableLocalSync.IsLocked());
            }
            catch (Exception e)
            {
                error = e;
            }
        });
        thread.Start();
        thread.Join();
        Assert.Null(error);
    }
}
