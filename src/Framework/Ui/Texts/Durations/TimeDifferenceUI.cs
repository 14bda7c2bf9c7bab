using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using static BrindleCove.Framework.Ui.Texts.Durations.CountdownRuleSystem;

namespace BrindleCove.Framework.Ui.Texts.Durations;

/// <summary>Counts down to a moment of the server's time, or up from one.</summary>
public sealed class TimeDifferenceUI : TimeSpanUI
{
    private Action<int>? _tickCallback;
    private Action? _completeCallback;
    private DateTime _targetTime;
    private Func<float>? _secondsLeft;
    private Routine? _updateRoutine;
    private float _updatePeriod = 1;
    private bool _isCountDown = true;
    private bool _isSet;
    private CountdownRuleSet? _ruleSet;

    /// <summary>Also shows the time at once.</summary>
    public void SetCountdown(double leftSeconds, float period = 1)
    {
        SetCountdown(Timestamp.GetServerDateTime().AddSeconds(leftSeconds), period);
        SetTimeSpan(TimeSpan.FromSeconds(Math.Ceiling(leftSeconds)));
    }

    public void SetCountdown(DateTime time, float period = 1)
    {
        _updateRoutine?.Stop();
        (_targetTime, _secondsLeft, _updatePeriod, _isSet) = (time, null, period, true);
        StartUpdater();
    }

    /// <summary>From then on it counts up, whatever is set.</summary>
    public void SetCountUp(DateTime startTime, float period = 1)
    {
        _isCountDown = false;
        SetCountdown(startTime, period);
    }

    public void SetCountdownRuleset(CountdownRuleSet set, double totalRemainingSeconds)
    {
        _ruleSet = set;
        CheckTimeFormat(totalRemainingSeconds);
        SetCountdown(totalRemainingSeconds, set.Period);
    }

    /// <param name="set">How it looks.</param>
    /// <param name="secondsLeft">Asked at every refresh: a timer begins anew if the clock was set back to before its beginning.</param>
    public void SetCountdownRuleset(CountdownRuleSet set, Func<float> secondsLeft)
    {
        SetCountdownRuleset(set, secondsLeft());
        _secondsLeft = secondsLeft;
    }

    /// <summary>Called at every refresh with the whole seconds that it shows.</summary>
    public void SetTickCallback(Action<int>? callback) => _tickCallback = callback;

    /// <summary>Called whenever a countdown reaches zero.</summary>
    public void SetCompleteCallback(Action? callback) => _completeCallback = callback;
    public TimeSpan GetDuration() => Duration;

    protected override void OnStart()
    {
        base.OnStart();
        StartUpdater();
    }

    // The routine ended when the object was switched off, and the label still shows that moment.
    protected override void OnEnable()
    {
        if (IsStarted && _isSet) Refresh();
        StartUpdater();
    }

    private void StartUpdater()
    {
        if (!IsStarted || !_isSet || !Object.ActiveInHierarchy) return;
        _updateRoutine?.Stop();
        _updateRoutine = StartRoutine(Update());
    }

    private IEnumerator Update()
    {
        while (true)
        {
            yield return Wait.Seconds(_updatePeriod);
            Refresh();
            _tickCallback?.Invoke((int)Duration.TotalSeconds);
            if (_isCountDown && Duration == TimeSpan.Zero) break;
        }

        // Before the call, which may set the next countdown.
        _isSet = false;
        _completeCallback?.Invoke();
    }

    private void Refresh()
    {
        var now = Timestamp.GetServerDateTime();
        var duration = _secondsLeft != null ? TimeSpan.FromSeconds(_secondsLeft())
            : _isCountDown ? _targetTime - now : now - _targetTime;
        if (duration < TimeSpan.Zero) duration = TimeSpan.Zero;
        if (_isCountDown) CheckTimeFormat((int)duration.TotalSeconds);
        SetTimeSpan(duration);
    }

    private void CheckTimeFormat(double remainingSeconds)
    {
        if (_ruleSet?.CheckTimeRule(remainingSeconds) is { } rule) SetLooks(rule);
    }
}
