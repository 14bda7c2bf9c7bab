/*
 * Brings cleared items back at once on the active map when somebody asks for them, either by type
 * and sub type or by the resource they yield. Both ways gather candidates from the definitions of
 * the map and hand them to Respawn, which shuffles them, drops what may not return and places up
 * to the configured number. Requests are refused until InitializeManager has read the settings and
 * marked the service ready.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Respawn;

/// <inheritdoc cref="IHintRespawnHandler"/>
public sealed class HintRespawnHandler : BaseRespawnHandler, IHintRespawnHandler
{
    internal const string RESPAWN_TRIGGER_COUNT_CONFIG_KEY = "Respawn.Hint.MapItem.Count";
    private const string ALL_RESPAWN_KEY = "AllRespawnActive";

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ResourceItemManager _resourceManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly ClearingQueue _clearingQueue = null!;

    private int _respawnTriggerCount;
    private bool _isAllRespawnActive;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [NavigationManager, _resourceManager, _configurationManager, _userManager];

    /// <summary>
    /// Nothing returns on loading, though MainRespawnManager calls this like the other handlers;
    /// this one answers requests.
    /// </summary>
    public override void RespawnMapItems(string mapIndex) { }

    public bool RespawnMapItem(string? mapIndex, MapItemType mapItemType, string? subType, bool ignoreForbiddenItems)
    {
        // IsActive refuses a null or empty map index, which is why mapIndex! holds further down.
        if (!IsActive(mapIndex) || string.IsNullOrEmpty(subType)) return false;
        var context = new Dictionary<string, object?> { ["MapIndex"] = mapIndex, ["MapItemType"] = mapItemType, ["SubType"] = subType };
        Log("MapItem can not found. Will try to respawn!", context);

        var map = MapOf(mapIndex!).MapDefinitionsRawData;
        // With the setting on, every definition of the type is a candidate; otherwise just those
        // listed as respawnable, and a type missing from that list gives no candidates.
        var all = _isAllRespawnActive
            ? map.MapItemDefinitions.Where(item => item.ItemType == mapItemType)
            : map.RespawnableMapItemDefinitionsByType.GetValueOrDefault(mapItemType) ?? [];
        List<MapItemDefinition> candidates = [.. all.Where(item => item.ItemSubType == subType)];
        if (candidates.Count == 0)
        {
            Log("MapItem is not exist in definitions!", context);
            return false;
        }

        // Candidates exist, but each may be blocked, out of reach or forbidden. That also ends in
        // false, without a log entry of its own.
        if (Respawn(candidates, ignoreForbiddenItems) == 0) return false;
        Log("MapItem is respawned!", context);
        return true;
    }

    public bool RespawnMapItemOfResourceItem(string? mapIndex, int resourceItemType)
    {
        if (!IsActive(mapIndex)) return false;
        var context = new Dictionary<string, object?> { ["MapIndex"] = mapIndex, ["ResourceItemType"] = resourceItemType };
        Log("Resource item can not found. Will try to respawn!", context);

        var map = MapOf(mapIndex!).MapDefinitionsRawData;
        var rewards = _isAllRespawnActive ? map.AllMapItemRewardDictsOfRewardType : map.RespawnableMapItemRewardDictsOfRewardType;
        if (!rewards.TryGetValue(ExchangeType.ResourceItem, out var resources))
        {
            Log("Exchange Type of Resource item is not included by rewards dict!", context);
            return false;
        }

        if (!resources.TryGetValue(resourceItemType, out var sources))
        {
            Log("Resource item is not included by rewards dict!", context);
            return false;
        }

        // Copied into a new list, because Respawn shuffles in place and the lists of the map
        // should keep their order. Forbidden items stay out on this path, whatever the caller
        // wants.
        var count = Respawn([.. sources], ignoreForbiddenItems: false);
        if (count == 0) return false;
        context["RespawnCount"] = count;
        Log("Resource item is respawned!", context);
        return true;
    }

    protected override IEnumerator InitializeManager()
    {
        // Both values are read once, here. A setting changed later has no effect until the service
        // is initialised again.
        _respawnTriggerCount = _configurationManager.GetIntConfiguration(RESPAWN_TRIGGER_COUNT_CONFIG_KEY, 1);
        _isAllRespawnActive = _userManager.IsSettingOn(ALL_RESPAWN_KEY);
        SetManagerReady();
        yield break;
    }

    /// <summary>
    /// The people are on the map now; where they stood last isn't enough. What they are just clearing has left the data, but is still seen.
    /// </summary>
    protected override bool CanReturn(MapItemDefinition definition)
    {
        // Checked before the base rules, as an item still being cleared is already missing from
        // the data and would pass them as gone.
        if (_clearingQueue.GetItemsAtWork().Exists(item => item.Definition == definition)) return false;
        foreach (var cell in definition.Rect)
        {
            if (_characterManager.HasCharacter(cell)) return false;
        }

        return base.CanReturn(definition);
    }

    private static void Log(string message, Dictionary<string, object?> context) =>
        LogManager.sendLogEvent(message, LogPriority.NORMAL, nameof(HintRespawnHandler), extra: context);

    private bool IsActive(string? mapIndex) =>
        IsReady() && !string.IsNullOrEmpty(mapIndex) && mapIndex == _mapLoadManager.GetActiveMapIndex();

    private int Respawn(List<MapItemDefinition> candidates, bool ignoreForbiddenItems)
    {
        // Shuffling decides which candidates come back: with five that may return and a count of
        // 1, chance picks the one.
        candidates.Shuffle();
        var count = 0;
        // Where and Take are lazy, so each candidate is checked only after the one before it was
        // placed. Two that overlap can't both return, since the second finds its cells taken.
        // Collecting the list first would check them all against the old map. Buildings stay out
        // even when forbidden items are allowed.
        foreach (var item in candidates.Where(item =>
            !item.ItemType.IsBuilding() && (ignoreForbiddenItems || !item.ItemType.IsRespawnIgnoreBasicItem())
            && CanReturn(item) && IsWithinReach(item, NavigationGroupType.EnergyAccessible)).Take(_respawnTriggerCount))
        {
            count++;
            RespawnMapItem(item);
            // The data comes first, then the object, then the signal. There is an active map here
            // because both callers went through IsActive.
            _mapLoadManager.GetActiveMap()!.MapItemsController.CreateMapItem(item);
            _signalBus.Fire(new MapItemDataAddedSignal(item)); // or people would stroll through it
        }

        return count;
    }
}
