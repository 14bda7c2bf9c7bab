namespace BrindleCove.Framework.Backend.Clock;

/// <summary>The state behind <see cref="Timestamp"/>: one per running game, so it outlives a restart inside the process.</summary>
internal sealed class ServerClock : EngineSystem
{
    internal const string LastKnownKey = "timestampLastKnown";
    private const float SecondsBetweenNotes = 60;

    private int _serverTimeOffset;
    private int _localTimeOffset;
    private int _timeJumpCount;
    private bool _isTimeInitialized;
    private bool _isPaused;
    private long StartupLocalTime;
    private long StartupSystemTick;
    private double _referencedScreenOnTime;
    private double _deviceLead; // of the device's clock before the monotonic one, when the game last began, went or came
    private DateTime _lastKnown;
    private double _lastKnownAt;

    public event Action<long, int>? TimeJumped;
    public event Action<int>? ServerOffsetChanged;
    public event Action<int>? LocalOffsetChanged;

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Update];

    public long EnterServerTime { get; private set; }
    public double ScreenOnTime { get; private set; }
    public int CheatOffset { get; set; }

    /// <summary>
    /// What the device's clock says. While that is surely wrong, as with an empty battery, time goes on from where it was last known:
    /// nothing begins, ends or ripens by a date that nobody can believe.
    /// </summary>
    public DateTime DeviceTime
    {
        get
        {
            var time = Loop.Host.Clock.UtcNow;
            return time >= Timestamp.FirstDay ? time : _lastKnown.AddSeconds(Loop.Host.Clock.Boot - _lastKnownAt);
        }
    }

    public int ServerOffset
    {
        get => _serverTimeOffset;
        set
        {
            if (_serverTimeOffset == value) return;
            _serverTimeOffset = value;
            Preferences.Set(Timestamp.TimeCheckKey, value);
            ServerOffsetChanged?.Invoke(value);
        }
    }

    /// <summary>
    /// The device's clock was moved while the game was away; or it was wrong when the game ended, and may have been put right since. Only
    /// the backend's next answer tells whether the offset is right.
    /// </summary>
    public bool IsOffsetUnconfirmed { get; private set; }

    public int LocalOffset
    {
        get => _localTimeOffset;
        set
        {
            if (_localTimeOffset == value) return;
            _localTimeOffset = value;
            LocalOffsetChanged?.Invoke(value);
        }
    }

    public override void OnCreate()
    {
        _lastKnown =
            TimeUtils.SecondsToDateTime(Math.Max(Preferences.GetLong(LastKnownKey), TimeUtils.DateTimeToSeconds(Timestamp.FirstDay)));
        _lastKnownAt = Loop.Host.Clock.Boot;
        NoteTime();
        _serverTimeOffset = Preferences.GetInt(Timestamp.TimeCheckKey);
        IsOffsetUnconfirmed = Math.Abs((long)_serverTimeOffset) >= Timestamp.TimeJumpThreshold;
        CheatOffset = Preferences.GetInt(Timestamp.TimeCheatKey);
        StartupLocalTime = TimeUtils.DateTimeToSeconds(DeviceTime);
        StartupSystemTick = Timestamp.GetSystemTick();
        EnterServerTime = StartupLocalTime + _serverTimeOffset;
        _referencedScreenOnTime = Loop.Host.Clock.Real;
        _deviceLead = MeasureLead();
        MonoEventSignaller.EnsureInstance();
        MonoEventSignaller.OnMonoPause += OnPause;
        MonoEventSignaller.OnMonoQuit += NoteTime;
    }

    public override void OnShutdown()
    {
        MonoEventSignaller.OnMonoPause -= OnPause;
        MonoEventSignaller.OnMonoQuit -= NoteTime;
    }

    public override void Run(FrameStep step)
    {
        if (_isPaused) return;
        var now = Loop.Host.Clock.Real;
        ScreenOnTime += now - _referencedScreenOnTime;
        _referencedScreenOnTime = now;
        if (Loop.Host.Clock.Boot - _lastKnownAt >= SecondsBetweenNotes) NoteTime();
    }

    public void UpdateServerTime(long serverTime)
    {
        var (before, wasUnconfirmed) = (_serverTimeOffset, IsOffsetUnconfirmed);
        IsOffsetUnconfirmed = false;
        var offset = ToOffset(serverTime - Timestamp.GetSystemLocalTime());
        if (!_isTimeInitialized)
        {
            _isTimeInitialized = true;
            EnterServerTime = serverTime;
            ServerOffset = offset;
        }

        var jump = (long)_serverTimeOffset - offset;
        if (Math.Abs(jump) < Timestamp.TimeJumpThreshold)
        {
            if (wasUnconfirmed && _serverTimeOffset == before) ServerOffsetChanged?.Invoke(_serverTimeOffset);
            return;
        }

        _timeJumpCount++;
        ServerOffset = offset;
        TimeJumped?.Invoke(jump, _timeJumpCount);
    }

    private void NoteTime()
    {
        (_lastKnown, _lastKnownAt) = (DeviceTime, Loop.Host.Clock.Boot);
        Preferences.Set(LastKnownKey, TimeUtils.DateTimeToSeconds(_lastKnown));
    }

    /// <summary>
    /// On return both clocks go on with the monotonic one, so that a device clock moved meanwhile changes nothing until the backend's next
    /// answer, which usually has the device's time.
    /// </summary>
    private void OnPause(bool isPaused)
    {
        _isPaused = isPaused;
        NoteTime();
        _referencedScreenOnTime = Loop.Host.Clock.Real;
        var leadBefore = _deviceLead;
        _deviceLead = MeasureLead();
        if (isPaused) return;

        LocalOffset = ToOffset(Timestamp.GetSystemTick() + StartupLocalTime - Timestamp.GetSystemLocalTime() - StartupSystemTick);

        // Only what was moved meanwhile: the game has lived by any earlier change since, and would leap by it now.
        var moved = (long)Math.Round(_deviceLead - leadBefore);
        IsOffsetUnconfirmed |= Math.Abs(moved) >= Timestamp.TimeJumpThreshold;
        ServerOffset = ToOffset(ServerOffset - moved);
    }

    /// <summary>No offset reaches further than 68 years. Beyond that it stays there, and doesn't turn round.</summary>
    private static int ToOffset(long seconds) => (int)Math.Clamp(seconds, int.MinValue, int.MaxValue);

    private double MeasureLead() => (DeviceTime - TimeUtils.EpochStart).TotalSeconds - Loop.Host.Clock.Boot;
}
