using System.Collections;
using System.Text.Json;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Routines;
using BrindleCove.Framework.Backend.Sync;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Game.Common.Timers;

/// <summary>
/// A value that begins anew at fixed moments for everybody, such as what a player got today. The backend keeps it and forgets
/// it on time; a copy here serves while there is no backend. Whoever asks for one gets their own.
/// </summary>
public sealed class TmpCounterHelper : IDisposable
{
    private const string LocalKey = "TmpCounterHelper_";
    private const float SecondsBetweenLooks = 1;

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly RoutineManager _routines = null!;

    private string _key = "";
    private string _localSavekey = "";
    private long _period = 1;
    private long _remaining;

    /// <summary>Number of the period in which the owner's value counts. None: it has ended, or not begun yet.</summary>
    private long? _valuePeriod;
    private Action _resetInGameCallback = () => { };
    private bool _isDisposed;

    private Routine? CountDownRoutine { get; set; }
    private bool IsOnline => _userManager.PelkoStatus == PelkoStatus.Online;
    private TmpDataSyncer Slot => new(_key, _userManager.client!);

    /// <param name="period">Seconds between two new beginnings.</param>
    /// <param name="key">Names the value on the backend.</param>
    /// <param name="resetInGameCallback">Told whenever it begins anew.</param>
    public void Initialize(long period, string key, Action resetInGameCallback)
    {
        (_period, _key, _resetInGameCallback) = (period, key, resetInGameCallback);
        _localSavekey = LocalKey + key + "_" + _userManager.GetWispAppUID();
    }

    /// <summary>Holds until the period ends.</summary>
    /// <param name="callback">
    /// Called as soon as it is kept. Without a connection the copy here will do; if the backend fails, only where the game may be played
    /// offline.
    /// </param>
    public void SetData(object value, Action<object>? callback = null)
    {
        StartCountDown(); // whatever the backend answers, and even if the period ends before
        RefreshRemaining();
        var copy = new TmpPlayerPrefData { time = Timestamp.GetServerTimeInSeconds(), ttl = _remaining, data = value };
        Preferences.Set(_localSavekey, JsonSupport.Serialize(copy));
        if (!IsOnline)
        {
            callback?.Invoke(value);
            return;
        }

        Slot.SetAsync(value, _remaining, _ => callback?.Invoke(value), e =>
        {
            if (_userManager.IsOfflineModeEnabled()) callback?.Invoke(value);
            else LogManager.sendLogEvent(
                "Remaining Seconds could not be syncronized to server on online mode", LogPriority.HIGH, nameof(TmpCounterHelper),
                nameof(SetData), e.GetExtra());
        });
    }

    /// <summary>What the backend says, or without a connection the copy that lies here. None if there is none, or no answer.</summary>
    public void GetCurrent<T>(Action<T?> callback) where T : class
    {
        if (!IsOnline)
        {
            callback(ReadCopy<T>());
            return;
        }

        Slot.loadAsync<T>(value =>
        {
            StartCountDown();
            callback(value);
        }, _ => callback(null));
    }

    /// <summary>The value at the owner's start: from the backend, else the copy that lies here. An error if there is neither.</summary>
    public void Load<T>(Action<T> callback, Action<ApiException> error) where T : class
    {
        if (IsOnline) Slot.loadAsync<T>(Found, UseCopy);
        else UseCopy(new ApiException());

        void UseCopy(ApiException e)
        {
            if (ReadCopy<T>() is { } copy) Found(copy);
            else error(e);
        }

        void Found(T value)
        {
            StartCountDown();
            callback(value);
        }
    }

    public void RefreshRemaining() => _remaining = _period - (Timestamp.GetServerTimeInSeconds() % _period);

    /// <summary>For a value that comes now. If the one before it has had its time, its owner hears that first.</summary>
    public void StartCountDown()
    {
        if (_isDisposed) return;
        if (_valuePeriod != null && _valuePeriod != PresentPeriod) EndPeriod();
        StopCountDown();
        _valuePeriod = PresentPeriod;
        CountDownRoutine = _routines.StartRoutine(AwaitNextPeriod());
    }

    public void StopCountDown() => CountDownRoutine?.Stop();

    public void Dispose()
    {
        _isDisposed = true;
        StopCountDown();
    }

    private long PresentPeriod => Timestamp.GetServerTimeInSeconds() / _period;

    /// <summary>By the server's clock, which also runs while the window is minimised or the machine sleeps.</summary>
    private IEnumerator AwaitNextPeriod()
    {
        while (PresentPeriod == _valuePeriod) yield return Wait.RealSeconds(SecondsBetweenLooks);
        EndPeriod();
    }

    private void EndPeriod()
    {
        _valuePeriod = null;
        Preferences.Delete(_localSavekey);
        _resetInGameCallback();
    }

    private T? ReadCopy<T>() where T : class
    {
        if (!Preferences.Has(_localSavekey)) return null;
        try
        {
            var copy = JsonSupport.LoadFromString<TmpPlayerPrefData>(Preferences.GetText(_localSavekey));
            if (copy.time + copy.ttl > Timestamp.GetServerTimeInSeconds())
                return JsonSupport.LoadFromString<T>(JsonSupport.Serialize(copy.data));
        }
        catch (JsonException)
        {
            // As good as none: who waits for the value must get an answer.
        }

        Preferences.Delete(_localSavekey);
        return null;
    }

    private sealed class TmpPlayerPrefData
    {
        public long time { get; set; }
        public long ttl { get; set; }
        public object? data { get; set; }
    }
}
