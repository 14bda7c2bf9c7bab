/*
 * Tops up the raw resources of a map to a configured number of sources within reach. For each
 * resource RespawnMapItems counts what still stands, and Respawn puts back as many as are missing,
 * picked at random from the respawnable definitions. InitializeManager fills the list of resources
 * and the target number; before it has run the list is empty and nothing comes back.
 */
using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Map.Respawn;

/// <summary>Whoever comes to an island finds some wood, stone and whatever else one needs every day, if it ever grew there.</summary>
public sealed class ResourceRespawnHandler : BaseRespawnHandler
{
    internal const string RESPAWN_TRIGGER_COUNT_CONFIG_KEY = "Respawn.MapItem.Count";

    [Inject] private readonly ResourceItemManager _resourceManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    private List<ResourceItemInfo> _resourcesNeedRespawn = [];
    private int _respawnTriggerCount;

    public override IReadOnlyList<IService?> GetDependencies() => [MapPlacementDataManager, _resourceManager, _configurationManager];

    public override void RespawnMapItems(string mapIndex)
    {
        var map = MapOf(mapIndex).MapDefinitionsRawData;
        foreach (var resource in _resourcesNeedRespawn)
        {
            // All definitions count here, respawnable or not, but only basic items that are
            // present and within reach. With a target of 3, one tree in reach and two behind a
            // barrier, left is 1 and up to two sources return.
            var left = SourcesOf(map.AllMapItemRewardDictsOfRewardType, resource)
                .Count(item => item.ItemType.IsBasicMapItem() && IsPresent(item)
                    && IsWithinReach(item, NavigationGroupType.EnergyAccessible));
            if (left < _respawnTriggerCount)
                Respawn(SourcesOf(map.RespawnableMapItemRewardDictsOfRewardType, resource), _respawnTriggerCount - left);
        }
    }

    protected override IEnumerator InitializeManager()
    {
        _respawnTriggerCount = _configurationManager.GetIntConfiguration(RESPAWN_TRIGGER_COUNT_CONFIG_KEY, 3);
        // Expedition items are left out, so no map is topped up with them.
        _resourcesNeedRespawn = [.. _resourceManager.GetAllResourceItemInfos()
            .Where(item => item is { Category: ResourceItemCategory.Raw, IsExpeditionItem: false })];
        SetManagerReady();
        yield break;
    }

    /// <summary>
    /// A resource that nothing on the map yields gives an empty list, not an error. The list is new
    /// each time, so Respawn may shuffle it.
    /// </summary>
    private static List<MapItemDefinition> SourcesOf(Dictionary<int, MapItemsOfRewardSubType> rewards, ResourceItemInfo resource) =>
        [.. (rewards.GetValueOrDefault(ExchangeType.ResourceItem)?.GetValueOrDefault(resource.Type) ?? [])
            .Where(item => !item.ItemType.IsSpecialChest())];

    private void Respawn(List<MapItemDefinition> sources, int count)
    {
        sources.Shuffle();
        // Evaluated lazily, so each source is checked after the one before it was placed. Fewer
        // than count return if too few pass.
        foreach (var item in sources.Where(item => CanReturn(item) && IsWithinReach(item, NavigationGroupType.EnergyAccessible))
            .Take(count))
            RespawnMapItem(item);
    }
}
