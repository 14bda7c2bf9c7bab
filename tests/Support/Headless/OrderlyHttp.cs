namespace BrindleCove.Support.Headless;

/// <summary>
/// Carries out one request after the other, inside the call, and hands the answers over a set number of frames later.
/// So a run repeats exactly, whatever the speed of the machine.
/// </summary>
/// <param name="answer">Whoever plays the server.</param>
public sealed class OrderlyHttp(Func<HttpRequest, HttpAnswer> answer) : IHttpTransport
{
    private readonly List<(long Frame, Action Deliver)> _onTheirWay = [];
    private long _frame;

    /// <summary>Everything that was sent.</summary>
    public List<HttpRequest> Requests { get; } = [];

    /// <summary>How long each answer takes from now on; 1 is the next frame. Quick ones overtake slow ones.</summary>
    public int FramesUnderWay { get; set; } = 1;

    /// <summary>Without a network no request reaches anybody.</summary>
    public bool IsOnline { get; set; } = true;

    /// <summary>What the server's work has taken. Players' games leave it to other threads.</summary>
    public double ServerMilliseconds { get; private set; }

    public static HttpAnswer Unreachable { get; } = new(HttpEnd.Error, 0, "No connection", [], new Dictionary<string, string>());

    public void Send(HttpRequest request, Action<HttpAnswer> done, CancellationToken abort)
    {
        Requests.Add(request with { Progress = null }); // or whoever asked would live as long as this list
        var start = ThreadTime.Milliseconds;
        var answered = IsOnline ? answer(request) : Unreachable;
        ServerMilliseconds += ThreadTime.Milliseconds - start;
        _onTheirWay.Add((_frame + FramesUnderWay, () => done(answered)));
    }

    internal void BeginFrame()
    {
        _frame++;
        while (_onTheirWay.Count > 0 && _onTheirWay.FindIndex(answer => answer.Frame <= _frame) is >= 0 and var next)
        {
            var deliver = _onTheirWay[next].Deliver;
            _onTheirWay.RemoveAt(next);
            deliver();
        }
    }
}
