using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Map.Respawn;

/// <summary>
/// There is always some wood, stone and whatever else one needs every day. Nothing grows again right after the player has cleared
/// something on the island: whoever starts the game again would take it for work that was lost.
/// </summary>
public sealed class ResourceRespawnHandler : BaseRespawnHandler, ITimerSubscriber
{
    private const string RESPAWN_TRIGGER_COUNT_CONFIG_KEY = "Respawn.MapItem.Count";
    private const string RESPAWN_REST_KEY = "Respawn.MapItem.RestSeconds";
    private const string TIMER_GROUP_NAME = "ResourceRespawnHandler";

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ResourceItemManager _resourceManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;

    private List<ResourceItemInfo> _resourcesNeedRespawn = [];
    private int _respawnTriggerCount;
    private int _restSeconds;

    public override IReadOnlyList<IService?> GetDependencies() => [MapPlacementDataManager, _resourceManager, _configurationManager, _timerManager];

    public override void RespawnMapItems(string mapIndex)
    {
        if (_timerManager.GetSecondsToFinish(RestOf(mapIndex)) > 0) return;
        var map = MapOf(mapIndex).MapDefinitionsRawData;
        foreach (var resource in _resourcesNeedRespawn)
        {
            var left = SourcesOf(map.AllMapItemRewardDictsOfRewardType, resource)
                .Count(item => item.ItemType.IsBasicMapItem() && IsPresent(item) && IsWithinReach(item, NavigationGroupType.EnergyAccessible));
            if (left < _respawnTriggerCount) Respawn(SourcesOf(map.RespawnableMapItemRewardDictsOfRewardType, resource), _respawnTriggerCount - left);
        }
    }

    /// <summary>The next look at the island finds the timer gone.</summary>
    public void TimerFinished(TimerIdentifier identifier, int callTimes) { }

    protected override IEnumerator InitializeManager()
    {
        _respawnTriggerCount = _configurationManager.GetIntConfiguration(RESPAWN_TRIGGER_COUNT_CONFIG_KEY, 3);
        _resourcesNeedRespawn = [.. _resourceManager.GetAllResourceItemInfos().Where(item => item is { Category: ResourceItemCategory.Raw, IsExpeditionItem: false })];
        _restSeconds = _configurationManager.GetIntConfiguration(RESPAWN_REST_KEY, 1800);
        _timerManager.BindAllUnboundedTimers(this, TIMER_GROUP_NAME);
        _signalBus.Subscribe<MapItemDataRemovedSignal>(signal => Rest(signal.MapItemDefinition));
        SetManagerReady();
        yield break;
    }

    private static TimerIdentifier RestOf(string mapIndex) => new(TIMER_GROUP_NAME, mapIndex);

    private static List<MapItemDefinition> SourcesOf(Dictionary<int, MapItemsOfRewardSubType> rewards, ResourceItemInfo resource) =>
        [.. (rewards.GetValueOrDefault(ExchangeType.ResourceItem)?.GetValueOrDefault(resource.Type) ?? []).Where(item => !item.ItemType.IsSpecialChest())];

    /// <summary>Begins anew with everything that is cleared.</summary>
    private void Rest(MapItemDefinition cleared)
    {
        if (!cleared.IsRespawnable || cleared.ItemType.IsSpecialChest() || cleared.ItemType.IsRewardedChest()) return;
        _timerManager.DeleteTimer(RestOf(cleared.MapIndex));
        _timerManager.StartTimer(this, RestOf(cleared.MapIndex), _restSeconds, isRepeating: false);
    }

    private void Respawn(List<MapItemDefinition> sources, int count)
    {
        sources.Shuffle();
        foreach (var item in sources.Where(item => CanReturn(item) && IsWithinReach(item, NavigationGroupType.EnergyAccessible)).Take(count))
            RespawnMapItem(item);
    }
}
