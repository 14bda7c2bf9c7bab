/*
 * Keeps one group of special chests on a base map, chosen at random among the groups within reach.
 * RespawnMapItems decides: below the visible level the chests are removed, while the timer exists
 * nothing changes, and otherwise PlaceGroup swaps the groups. The timer starts in
 * OnMapItemDataRemoved when a special chest leaves the map data, unless this class removed it
 * itself, which _itemRemovedSilently tells.
 */
using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Map.Respawn;

/// <summary>
/// The tide leaves special chests somewhere on the home island: one group of places at a time. Until the player opens one of them, each new
/// look at the island may find them elsewhere. A day after that the next group comes.
/// </summary>
public sealed class SpecialChestRespawnHandler : BaseRespawnHandler, ITimerSubscriber
{
    private const string VISIBLE_LEVEL_KEY = "specialchest.visible.level";
    private const string RESPAWN_INTERVAL_KEY = "specialchest.respawn.interval";
    private const string TIMER_GROUP_NAME = "SpecialChestRespawnHandler";
    private const string TIMER_KEY_NAME = "SpecialChest";

    /// <summary>
    /// One timer serves all special chests together, not one per chest.
    /// </summary>
    public static readonly TimerIdentifier TimerIdentifier = new(TIMER_GROUP_NAME, TIMER_KEY_NAME);

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;

    private int _chestRespawnInterval;
    private int _chestVisibleLevel;
    private bool _itemRemovedSilently;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [MapPlacementDataManager, _configurationManager, _levelManager, _timerManager];

    public override void RespawnMapItems(string mapIndex)
    {
        if (!MapTypeHelper.IsBaseMap(mapIndex)) return;
        var map = MapOf(mapIndex).MapDefinitionsRawData;
        if (map.RespawnableMapItemDefinitionsByType.GetValueOrDefault(MapItemType.SpecialChest) is not { } chests)
        {
            App.Log(LogKind.Warning, "No special chest definition is found! Respawned Skipped!");
        }
        else if (_levelManager.GetLevel() < _chestVisibleLevel)
        {
            App.Log(LogKind.Warning, "Level is not enough to see chests! Respawned Skipped!");
            // Silently, or hiding chests from a low-level player would start the wait.
            RemoveSilently(chests);
        }
        else if (_timerManager.IsTimerExist(TimerIdentifier))
        {
            // Chests of the group that are still standing stay where they are and can be opened
            // during the wait.
            App.Log(LogKind.Warning, "Respawn interval not completed! Respawned Skipped!");
        }
        else
        {
            PlaceGroup(map, chests);
        }
    }

    /// <summary>The next look at the island finds the timer gone.</summary>
    public void TimerFinished(TimerIdentifier identifier, int callTimes) { }

    protected override IEnumerator InitializeManager()
    {
        // Without configured values the wait is 86400, the day named above, and chests show from
        // level 10 on.
        _chestRespawnInterval = _configurationManager.GetIntConfiguration(RESPAWN_INTERVAL_KEY, 86400);
        _chestVisibleLevel = _configurationManager.GetIntConfiguration(VISIBLE_LEVEL_KEY, 10);
        _timerManager.BindAllUnboundedTimers(this, TIMER_GROUP_NAME);
        Listen<MapItemDataRemovedSignal>(signal => OnMapItemDataRemoved(signal.MapItemDefinition));
        SetManagerReady();
        yield break;
    }

    private void PlaceGroup(MapDefinitions map, List<MapItemDefinition> chests)
    {
        // Chests without a group are skipped here: this method neither places nor removes them.
        var groups = chests.Where(chest => map.SpecialChestGroups.ContainsKey(chest.Id!))
            .GroupBy(chest => map.SpecialChestGroups[chest.Id!])
            .Select(group => group.ToList()).ToList();
        // A single chest out of reach rules out its whole group. With groups A, B and C, D, if B
        // can't be reached only C and D can be chosen.
        var reachable = groups.FindAll(group => group.TrueForAll(chest => IsWithinReach(chest, NavigationGroupType.Reachable)));
        // With no group to choose, the grouped chests that are standing go as well.
        if (reachable.GetRandomElement() is not { } chosen) RemoveSilently(groups.SelectMany(group => group));
        else
        {
            // The other groups go first, so that their cells are free when CanReturn looks. If the
            // chosen group is the one already standing, its chests are present, CanReturn is false
            // for them and they simply stay.
            RemoveSilently(groups.Where(group => group != chosen).SelectMany(group => group));
            foreach (var chest in chosen.Where(CanReturn)) RespawnMapItem(chest);
        }
    }

    private void RemoveSilently(IEnumerable<MapItemDefinition> chests)
    {
        // OnMapItemDataRemoved reads this flag, so it works only if the signal arrives while
        // RemoveMapItem runs. A signal delivered later would find it false and start the timer.
        _itemRemovedSilently = true;
        foreach (var chest in chests.Where(IsPresent)) MapPlacementDataManager.RemoveMapItem(chest);
        _itemRemovedSilently = false;
    }

    private void OnMapItemDataRemoved(MapItemDefinition definition)
    {
        // The first chest opened sets the time. If a second is opened ten hours later, the running
        // timer is kept and the next group isn't delayed.
        if (!definition.ItemType.IsSpecialChest() || _itemRemovedSilently || _timerManager.IsTimerExist(TimerIdentifier)) return;
        _timerManager.StartTimer(this, TimerIdentifier, _chestRespawnInterval, isRepeating: false);
    }
}
