using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Cameras;

/// <summary>How near and how far one can look at a map: its own limits, unless those of the settings are switched on.</summary>
public sealed class MapZoomWrapper : Service
{
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;

    private Limits? _remoteValues;
    private Limits? _cheatOverrideValues;

    public override IReadOnlyList<IService?> GetDependencies() => [_configurationManager, _remoteConfig];

    /// <param name="rawLimits">Those of the map: the nearest view, then the farthest.</param>
    /// <param name="isBaseMap">It is the home island.</param>
    public Vector2 GetFilteredMapZoomLimits(Vector2 rawLimits, bool isBaseMap) =>
        (_cheatOverrideValues ?? _remoteValues)?.For(isBaseMap) ?? rawLimits;

    public void ResetCheatOverride() => _cheatOverrideValues = null;

    protected override IEnumerator InitializeManager()
    {
        if (_remoteConfig.GetBool("map_zoom_cms_values", false)) _remoteValues = new(ReadLimits("Base"), ReadLimits("Exp"));
        Listen<CheatMapZoomSignal>(OnCheatMapZoom);
        SetManagerReady();
        yield break;
    }

    private Vector2 ReadLimits(string maps) => new(
        _configurationManager.GetFloatConfiguration($"Camera.Zoom.{maps}.Min", 5),
        _configurationManager.GetFloatConfiguration($"Camera.Zoom.{maps}.Max", 10));

    private void OnCheatMapZoom(CheatMapZoomSignal signal) => _cheatOverrideValues = new(signal.BaseZoomValues, signal.ExpZoomValues);

    private sealed record Limits(Vector2 Base, Vector2 Others)
    {
        public Vector2 For(bool isBaseMap) => isBaseMap ? Base : Others;
    }
}
