using System.Collections;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Connection;

/// <summary>
/// Knows at any moment whether the backend answers. It asks regularly, more often from a fault until the network changes, and at once
/// when that changes or the player comes back; each change is an <see cref="InternetStatusChangedSignal"/>.
/// </summary>
public sealed class ConnectionManager : Service
{
    private const float _networkCheckPeriodSeconds = 5;
    private const float _internetCheckPeriodSeconds = 20;
    private const float _anomalyInternetCheckPeriodSeconds = 1;
    private const int _lateConnectionCheckPeriodSeconds = 5;

    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(9);

    /// <summary>Longer than the whole request may take, and meant so: how soon a loss is noticed is up to <see cref="Timeout"/>.</summary>
    private static readonly TimeSpan ConnectionTimeout = TimeSpan.FromSeconds(10);

    [Inject] private readonly WispConfig _config = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly INetworkProbe _networkProbe = null!;

    private RestClient _restClient = null!; // set by InitializeManager
    private RestRequest? _activeRequest;
    private Routine? _connectionLossTimer;
    private bool _isConnectionAnomaly;
    private double _lastNetworkChecked;
    private double _lastInternetChecked;

    public NetworkReachability NetworkStatus { get; private set; }
    public InternetReachability InternetStatus { get; private set; }
    public bool HasNetwork => NetworkStatus != NetworkReachability.NotReachable;

    /// <summary>The last answer didn't come from the backend.</summary>
    public bool IsNetworkIntercepted { get; private set; }

    /// <summary>Real seconds since the start, as all times here.</summary>
    public double NetworkChangedTime { get; private set; }
    public double InternetChangedTime { get; private set; }

    /// <summary>"none", "cellular" or "wifi", for logs.</summary>
    public string GetNetworkType() => NetworkStatus switch
    {
        NetworkReachability.NotReachable => "none",
        NetworkReachability.ReachableViaCarrierDataNetwork => "cellular",
        NetworkReachability.ReachableViaLocalAreaNetwork => "wifi",
        _ => "undefined",
    };

    /// <summary>For the log record of something that needs a connection and failed.</summary>
    public Dictionary<string, object?> GetExtra() => new()
    {
        ["localTime"] = Timestamp.GetSystemLocalTime(),
        ["networkType"] = GetNetworkType(),
        ["internetStatus"] = InternetStatus.ToCachedString(),
    };

    /// <summary>
    /// Calls back when a check that is under way has an answer. Where the status is known already, the routine ends
    /// without a call.
    /// </summary>
    public IEnumerator WaitForInternetCheck(Action<InternetReachability>? callback = null)
    {
        if (InternetStatus != InternetReachability.Checking) yield break;
        while (InternetStatus == InternetReachability.Checking) yield return null;
        callback?.Invoke(InternetStatus);
    }

    /// <summary>Looks at the network, and asks the backend if it changed, if it is time, or if forced.</summary>
    public void CheckNetworkStatus(bool forceInternetCheck)
    {
        var previous = NetworkStatus;
        SetNetworkStatus(_networkProbe.GetStatus());
        if (!HasNetwork) SetOffline();
        else if (forceInternetCheck || NetworkStatus != previous) CheckInternetConnection(true);
        else if (ShouldCheckInternet()) CheckInternetConnection(false);
    }

    /// <summary>Asks the backend. A reset forgets what was known and what is under way.</summary>
    public void CheckInternetConnection(bool resetState)
    {
        if (_activeRequest != null)
        {
            if (!resetState) return;
            var superseded = _activeRequest;
            _activeRequest = null;
            superseded.Abort();
        }
        if (!HasNetwork)
        {
            SetOffline();
            return;
        }
        if (resetState)
        {
            IsNetworkIntercepted = false;
            SetInternetStatus(InternetReachability.Checking);
        }
        SendHealthRequest();
    }

    public bool ShouldCheckInternet() => Time.RealNow - _lastInternetChecked
        > (_isConnectionAnomaly ? _anomalyInternetCheckPeriodSeconds : _internetCheckPeriodSeconds);

    protected override IEnumerator InitializeManager()
    {
        _restClient = new RestClient(_config.Endpoint, new ResponseValidator());
        _lastNetworkChecked = _lastInternetChecked = Time.RealNow;
        NetworkStatus = _networkProbe.GetStatus();
        InternetStatus = HasNetwork ? InternetReachability.Checking : InternetReachability.NoInternet;
        CheckNetworkStatus(true);
        SetManagerReady();
        yield break;
    }

    protected override void OnUpdate()
    {
        if (!IsReady()) return;
        if (Time.RealNow - _lastNetworkChecked > _networkCheckPeriodSeconds) CheckNetworkStatus(false);
        if (ShouldCheckInternet()) CheckInternetConnection(false);
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (!paused && IsReady()) CheckNetworkStatus(true);
    }

    private void SendHealthRequest()
    {
        var request = new RestRequest("/health", Method.HEAD) { Timeout = Timeout };
        request.SetMaxRetry(0);
        request.SetConnectionTimeout(ConnectionTimeout);
        _activeRequest = request;
        _restClient.ExecuteAsync(request, response => OnHealthResponse(request, response));
    }

    private void OnHealthResponse(RestRequest request, IRestResponse response)
    {
        // A newer request has taken its place and will know better.
        if (request != _activeRequest) return;
        _activeRequest = null;

        if (response.IsFakeResponse() || response.StatusCode == StatusCodes.Unwell)
        {
            if (HasNetwork) _isConnectionAnomaly = true;
            if (response.IsInterceptedError()) IsNetworkIntercepted = true;
            SetInternetStatus(InternetReachability.NoInternet);
        }
        else if (!HasNetwork)
        {
            CheckNetworkStatus(true);
        }
        else
        {
            IsNetworkIntercepted = false;
            SetInternetStatus(InternetReachability.Internet);
        }
    }

    private void SetOffline()
    {
        IsNetworkIntercepted = false;
        SetInternetStatus(InternetReachability.NoInternet);
    }

    private void SetNetworkStatus(NetworkReachability status)
    {
        _lastNetworkChecked = Time.RealNow;
        if (status == NetworkStatus) return;
        NetworkStatus = status;
        NetworkChangedTime = Time.RealNow;
        _isConnectionAnomaly = false;
    }

    private void SetInternetStatus(InternetReachability status)
    {
        _lastInternetChecked = Time.RealNow;
        if (status == InternetStatus) return;
        InternetStatus = status;
        InternetChangedTime = Time.RealNow;
        if (IsReady()) Announce();
    }

    private void Announce()
    {
        if (InternetStatus == InternetReachability.NoInternet) StartConnectionLossTimer();
        else if (InternetStatus == InternetReachability.Internet) StopConnectionLossTimer();

        try
        {
            _signalBus.Fire(new InternetStatusChangedSignal(NetworkStatus, InternetStatus, IsNetworkIntercepted));
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent("Internet status signal got exception. Check Details!", extra: e.GetExtra());
        }
    }

    private void StartConnectionLossTimer() => _connectionLossTimer ??= StartRoutine(CountLoss());

    private void StopConnectionLossTimer()
    {
        _connectionLossTimer?.Stop();
        _connectionLossTimer = null;
    }

    private IEnumerator CountLoss()
    {
        for (var seconds = _lateConnectionCheckPeriodSeconds; ; seconds += _lateConnectionCheckPeriodSeconds)
        {
            yield return Wait.RealSeconds(_lateConnectionCheckPeriodSeconds);
            _signalBus.Fire(new ConnectionLostSignal(seconds));
        }
    }

    /// <summary>For whoever looks for a fault of the line.</summary>
    public static class ConnectionDebug
    {
        public static void Log(string message) => App.Log(LogKind.Info, "ConnectionDebugLog : " + message);
    }
}
