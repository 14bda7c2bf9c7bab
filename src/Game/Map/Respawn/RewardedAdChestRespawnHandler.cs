using System.Collections;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.Game.Map.Respawn;

/// <summary>
/// Chests that open for a film stand there while there are films. Each comes back some time after it went, whether somebody has opened it
/// or there was no film for it. If films are off when the game starts, no time runs.
/// </summary>
public sealed class RewardedAdChestRespawnHandler : BaseRespawnHandler, ITimerSubscriber
{
    private const string TIMER_GROUP_NAME = "RewardedAdChestRespawnHandler";
    private const string TIMER_KEY_NAME = "RewardedAdChest";
    private const string CHEST_AD_KEY = AdKeys.CHEST_AD;

    [Inject] private readonly IAdActivationManager _adActivationManager = null!;
    [Inject] private readonly RewardedAdInfoManager _rewardedAdInfoManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;

    private int _adChestRespawnInterval;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [MapPlacementDataManager, _adActivationManager, _rewardedAdInfoManager, _timerManager];

    public override void RespawnMapItems(string mapIndex)
    {
        if (!ServiceState.IsTerminalState()) return; // films may only be known after the island: until then the chests stay as they are
        App.Log(LogKind.Warning, "Trying to respawn ad chests!");
        if (MapOf(mapIndex).MapDefinitionsRawData.RespawnableMapItemDefinitionsByType.GetValueOrDefault(
            MapItemType.RewardedAdChest) is not { } chests)
        {
            App.Log(LogKind.Warning, "No RewardedAdChest definition is found! Respawned Skipped!");
            return;
        }

        if (_adActivationManager.AdsAvailable() && _adActivationManager.IsAdActivateable(CHEST_AD_KEY))
        {
            foreach (var chest in chests.Where(chest => !_timerManager.IsTimerExist(TimerOf(chest)) && CanReturn(chest)))
                RespawnMapItem(chest);
        }
        else
        {
            // Not silently, unlike special chests: it is meant that their time starts here, too.
            foreach (var chest in chests.Where(IsPresent)) MapPlacementDataManager.RemoveMapItem(chest);
        }
    }

    /// <summary>The next look at the island finds the timer gone.</summary>
    public void TimerFinished(TimerIdentifier identifier, int callTimes) { }

    protected override IEnumerator InitializeManager()
    {
        if (_adActivationManager.AdsAvailable()) ListenToOpenedChests();
        SetManagerReady();
        yield break;
    }

    private static TimerIdentifier TimerOf(MapItemDefinition chest) => new(TIMER_GROUP_NAME, TIMER_KEY_NAME + chest.Id);

    private void ListenToOpenedChests()
    {
        if (_rewardedAdInfoManager.GetRewardedAdInfo(CHEST_AD_KEY) is not { } info)
        {
            App.Log(LogKind.Warning, "Rewarded ad info not found");
            return;
        }

        _adChestRespawnInterval = info.TimeBetweenInSeconds;
        _timerManager.BindAllUnboundedTimers(this, TIMER_GROUP_NAME);
        Listen<MapItemDataRemovedSignal>(signal => OnMapItemDataRemoved(signal.MapItemDefinition));
    }

    private void OnMapItemDataRemoved(MapItemDefinition definition)
    {
        if (!definition.ItemType.IsRewardedChest() || !definition.IsRespawnable || _timerManager.IsTimerExist(TimerOf(definition))) return;
        _timerManager.StartTimer(this, TimerOf(definition), _adChestRespawnInterval, isRepeating: false);
    }
}
