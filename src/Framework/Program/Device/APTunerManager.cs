using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Program.OutsideServices;

namespace BrindleCove.Framework.Program.Device;

/// <summary>Records how long scenes and maps load, if the server settings want it. Otherwise every handle is 0.</summary>
public sealed class APTunerManager : Manager
{
    private const string ENABLE_CHECK_KEY = "APTunerEnabled";

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly OutsideTelemetry _tuner = null!;

    private bool _isRemoteEnabled;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager];

    public ulong StartRecordingLoadingEvent(int sceneBuildIndex) => Begin($"Scene {sceneBuildIndex}");

    /// <summary>For a change of the map.</summary>
    public ulong StartRecordingLoadingEvent() => Begin("Expedition");

    public void StopRecordingLoadingEvent(ulong handle)
    {
        if (IsRecording) _tuner.End(handle);
    }

    public ulong StartRecordingLoadingGroup() => Begin("Loading group");
    public void StopRecordingLoadingGroup(ulong handle) => StopRecordingLoadingEvent(handle);

    protected override IEnumerator InitializeManager()
    {
        // A setting that can't be read must not hold up the loading screen, which waits for this service.
        _isRemoteEnabled = _userManager.IsSettingOn(ENABLE_CHECK_KEY);
        if (_isRemoteEnabled) _tuner.Start();
        SetManagerReady();
        yield break;
    }

    private ulong Begin(string what) => IsRecording ? _tuner.Begin(what) : 0;

    private bool IsRecording => _isRemoteEnabled && IsReady();
}
