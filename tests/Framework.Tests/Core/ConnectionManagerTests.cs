/*
 * Drives ConnectionManager with a network and a backend that the tests control, and records what
 * it signals. The test class is itself the INetworkProbe, and the server hands out whatever
 * _answer holds, so changing _network or _answer changes the world under a running game. Start
 * binds all this, subscribes to both signals and runs the first frames, after which the first
 * check is done. The tests then let game time pass and compare status, signals and the number of
 * requests.
 */
using System.Text;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Support.Headless;

namespace BrindleCove.Framework.Tests.Core;

public sealed class ConnectionManagerTests : INetworkProbe
{
    /// <summary>
    /// The header x-gateway-version is what marks an answer as coming from the real backend.
    /// </summary>
    private static readonly HttpAnswer Healthy = Answer(new() { ["x-gateway-version"] = "1" });

    /// <summary>
    /// xUnit creates a new instance for every test case, so these lists start empty each time.
    /// </summary>
    private readonly List<InternetReachability> _changes = [];
    private readonly List<int> _losses = [];

    private NetworkReachability _network = NetworkReachability.ReachableViaLocalAreaNetwork;
    private HttpAnswer _answer = Healthy;

    [Fact]
    public void A_lost_connection_is_told_with_its_length_and_noticed_when_it_is_back()
    {
        using var project = Start();
        var connection = project.Get<ConnectionManager>();
        Assert.Equal(InternetReachability.Internet, connection.InternetStatus);

        _answer = OrderlyHttp.Unreachable;
        // A healthy backend is asked only now and then, so a loss may go unnoticed for up to about
        // twenty seconds. Once it is lost, the return must be seen within two.
        project.Game.RunUntil(() => connection.InternetStatus == InternetReachability.NoInternet, maxSeconds: 21);
        project.Game.Seconds(16);
        _answer = Healthy;
        project.Game.RunUntil(() => connection.InternetStatus == InternetReachability.Internet, maxSeconds: 2);
        // Ten more seconds show that no loss is reported once the connection is back.
        project.Game.Seconds(10);

        Assert.Equal([InternetReachability.Internet, InternetReachability.NoInternet, InternetReachability.Internet], _changes);
        // The length is told in steps of five seconds. 16 seconds plus at most 2 until the return
        // reach 15 but not 20.
        Assert.Equal([5, 10, 15], _losses);
    }

    [Fact]
    public void An_answer_without_our_header_comes_from_somebody_else()
    {
        // Has to be set before Start, which already runs the first check. The status is 200, so
        // only the missing header gives the stranger away.
        _answer = Answer([]);
        using var project = Start();
        var connection = project.Get<ConnectionManager>();

        Assert.Equal((InternetReachability.NoInternet, true), (connection.InternetStatus, connection.IsNetworkIntercepted));

        _answer = Healthy;
        connection.CheckInternetConnection(resetState: true);
        project.Game.Frames(2);
        Assert.Equal((InternetReachability.Internet, false), (connection.InternetStatus, connection.IsNetworkIntercepted));
    }

    /// <summary>It says so itself, while somebody else's request holds it up. The game goes on alone meanwhile.</summary>
    [Fact]
    public void A_backend_that_is_unwell_is_as_good_as_gone()
    {
        using var project = Start();
        var connection = project.Get<ConnectionManager>();
        // The header is still there, so the 503 counts as the backend's own word: no internet, but
        // nothing intercepted.
        _answer = Healthy with { Status = 503 };
        project.Game.RunUntil(() => connection.InternetStatus == InternetReachability.NoInternet, maxSeconds: 21);
        Assert.False(connection.IsNetworkIntercepted);

        _answer = Healthy;
        project.Game.RunUntil(() => connection.InternetStatus == InternetReachability.Internet, maxSeconds: 2);
    }

    [Fact]
    public void Without_a_network_nobody_is_asked_until_there_is_one()
    {
        using var project = Start();
        var connection = project.Get<ConnectionManager>();

        _network = NetworkReachability.NotReachable;
        project.Game.RunUntil(() => !connection.HasNetwork, maxSeconds: 6);
        // Counted only after the loss of the network has been noticed, since a request before that
        // would be legitimate. From here on the number must stay the same for a whole minute.
        var asked = project.Game.Http.Requests.Count;
        project.Game.Seconds(60);
        Assert.Equal((InternetReachability.NoInternet, "none", asked),
            (connection.InternetStatus, connection.GetNetworkType(), project.Game.Http.Requests.Count));

        _network = NetworkReachability.ReachableViaCarrierDataNetwork;
        // Coming back from the background triggers a new look at the network, so two frames are
        // enough and no waiting time has to pass.
        project.Game.Minimize(1);
        project.Game.Frames(2);
        Assert.Equal((InternetReachability.Internet, "cellular"), (connection.InternetStatus, connection.GetNetworkType()));
    }

    [Fact]
    public void Who_comes_back_hears_at_once_whether_the_backend_is_there()
    {
        using var project = Start();
        // The backend goes away unnoticed, as the healthy answer from Start is still fresh. Only
        // the return from the background brings it to light.
        _answer = OrderlyHttp.Unreachable;
        project.Game.Minimize(1);
        project.Game.Frames(2);
        Assert.Equal(InternetReachability.NoInternet, project.Get<ConnectionManager>().InternetStatus);
    }

    /// <summary>Many may play on one backend.</summary>
    [Fact]
    public void A_backend_that_answers_is_asked_only_a_few_times_a_minute()
    {
        using var project = Start();
        var asked = project.Game.Http.Requests.Count;
        project.Game.Seconds(60);
        // Two to four requests a minute means one every 15 to 30 seconds.
        Assert.InRange(project.Game.Http.Requests.Count - asked, 2, 4);
    }

    [Theory]
    [InlineData("http://127.0.0.1:5080", false, true)] // on this very machine
    [InlineData("http://localhost:5080", false, true)]
    [InlineData("http://192.168.1.7:5080", false, false)]
    [InlineData("http://192.168.1.7:5080", true, true)]
    public void Without_a_cable_only_the_own_backend_can_be_reached(string address, bool isNetworkUp, bool isReachable)
    {
        var probe = new NetworkProbe(new WispConfig { Endpoint = address }) { IsNetworkUp = () => isNetworkUp };
        Assert.Equal(isReachable, probe.GetStatus() != NetworkReachability.NotReachable);
    }

    [Fact]
    public void The_answer_to_an_older_question_counts_for_nothing()
    {
        using var project = Start();
        var connection = project.Get<ConnectionManager>();
        _answer = OrderlyHttp.Unreachable;
        // No frame runs between the two questions, so the second replaces the first before its
        // answer has been dealt with. A late "unreachable" would otherwise show up in _changes.
        connection.CheckInternetConnection(resetState: true);
        _answer = Healthy;
        connection.CheckInternetConnection(resetState: true);
        project.Game.Frames(3);

        Assert.DoesNotContain(InternetReachability.NoInternet, _changes);
        Assert.Equal(InternetReachability.Internet, connection.InternetStatus);
    }

    NetworkReachability INetworkProbe.GetStatus() => _network;

    /// <summary>
    /// Builds the project that most tests play in. The manager is created eagerly, and the
    /// subscriptions are made before any frame runs, so that the very first status is recorded too.
    /// </summary>
    private TestProject Start()
    {
        var project = TestProject.Start(
            container =>
            {
                container.BindSelf<WispConfig>().AsInstance(new WispConfig { Endpoint = "http://localhost" });
                container.Bind<INetworkProbe>().AsInstance(this);
                container.BindSelfAndInterfaces<ConnectionManager>().AsComponent().Single().Eager();
            },
            new HeadlessOptions { Server = _ => _ => _answer });
        project.Signals.Subscribe<InternetStatusChangedSignal>(signal => _changes.Add(signal.InternetStatus));
        project.Signals.Subscribe<ConnectionLostSignal>(signal => _losses.Add(signal.Seconds));
        project.Game.Frames(4);
        return project;
    }

    /// <summary>
    /// Answers with status 200 and the given headers, whose names are compared without regard to
    /// case as HTTP demands.
    /// </summary>
    private static HttpAnswer Answer(Dictionary<string, string> headers) =>
        new(HttpEnd.Finished, 200, "OK", Encoding.UTF8.GetBytes("fine"),
            new Dictionary<string, string>(headers, StringComparer.OrdinalIgnoreCase));
}
