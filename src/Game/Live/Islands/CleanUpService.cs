using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Live.Islands;

/// <summary>At each start takes out of the save what was kept of islands that nobody can reach any more.</summary>
public sealed class CleanUpService : Service
{
    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly MapEventManager _mapEventManager = null!;
    [Inject] private readonly List<IDynamicMapData> _dynamicMapData = [];

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_userManager, _expeditionManager, _mapEventManager, .. _dynamicMapData.OfType<IService>()];

    public void CleanUpFinishedMaps()
    {
        var maps = _expeditionManager.GetFinishedExpeditionMapIndexes().Union(GetExpiredEventMaps()).ToList();
        var removed = maps.Count(RemoveMapData);
        if (removed == 0) return;
        LogManager.sendLogEvent(
            "Cleaned up finished maps.", LogPriority.LOW, nameof(CleanUpService), nameof(CleanUpFinishedMaps),
            new Dictionary<string, object?> { ["finishedMapCount"] = maps.Count, ["removedDataCount"] = removed });
    }

    /// <summary>But not the islands that are played now.</summary>
    public IReadOnlySet<string> GetExpiredEventMaps() => _mapEventManager.GetOldEvents().SelectMany(island => island.MapEventInfo)
        .Select(map => map.TemplateName).Except(_mapEventManager.GetCurrentEventInfo()?.MapEventInfo.Select(map => map.TemplateName) ?? [])
            .ToHashSet();

    /// <summary>All who keep something of islands forget this one. True if anybody did.</summary>
    public bool RemoveMapData(string mapIndex) => _dynamicMapData.Count(keeper => keeper.RemoveMapData(mapIndex)) > 0;

    protected override IEnumerator InitializeManager()
    {
        if (_userManager.IsSettingOn("CleanUpServiceEnabled", usual: true)) CleanUpFinishedMaps();
        SetManagerReady();
        yield break;
    }
}
