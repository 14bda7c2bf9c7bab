using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Mines.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Unlocks.Popup;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Buildings.Mines;

/// <summary>A mine on the map: a tap fetches what was found, or opens the choice of tools.</summary>
public sealed class MineBuildingItemBehaviour : BuildingMapItemBehaviour
{
    public const string Digging = "Producing";

    internal const float DigSeconds = 1.8f;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IMineManager _mineManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly LockedFeatures _lockedFeatures = null!;

    private bool _isMining;

    public StatePlayer Player { get; set; } = null!; // both are set by the template

    /// <summary>Flies out of it while somebody digs.</summary>
    public ParticleEmitter Dust { get; set; } = null!;

    public override bool IsReadyForPlayer => IsInitialized && HasFinds;

    public override void Init()
    {
        _mineManager.CheckInitial(MapItem.Definition);
        SubscribeSignals();
        IsInitialized = true;
    }

    public override void Dispose()
    {
        base.Dispose();
        UnsubscribeSignals();
        _isMining = false;
    }

    public override bool MapItemOnClickHandler()
    {
        if (!IsLevelUnlocked() || _isMining) return false;
        MapItem.OnClick();
        if (HasFinds) _mineManager.TryClaimAllRewards(MapItem, out _, OnRewardClaimed);
        else _popupManager.Queue(new MinePopupData(MapItem));
        return true;
    }

    /// <summary>What was found flies out of the mine.</summary>
    public void OnRewardClaimed(MineSlotReward slotReward)
    {
        foreach (var reward in slotReward.Rewards)
            _tweenManager.CreateRewardTweenFromWorldPosition<MineClaimRewardTween>(GetMineAnchorPosition(), new(reward));
    }

    public Vector3 GetMineAnchorPosition() => MapItem.GetRectCenterWorldPosition();

    public override void SubscribeSignals()
    {
        UnsubscribeSignals();
        _signalBus.Subscribe<MineStartedSignal>(OnStarted);
        _signalBus.Subscribe<MineCollectUIButtonClickedSignal>(OnCallTapped);
        _signalBus.Subscribe<RestorationFinishedSignal>(OnRestored);
    }

    public override void UnsubscribeSignals()
    {
        _signalBus.TryUnsubscribe<MineStartedSignal>(OnStarted);
        _signalBus.TryUnsubscribe<MineCollectUIButtonClickedSignal>(OnCallTapped);
        _signalBus.TryUnsubscribe<RestorationFinishedSignal>(OnRestored);
    }

    public override void QuestRequireAction(int requiredQuestId) => ShowFeaturePopup();

    public override void RefreshView() { }
    public override void ExecuteRefreshInteractionArrow() { }

    protected override void ExplainLevel(LevelUnlockableBuildingInfo buildingInfo) => ShowFeaturePopup();

    private bool HasFinds => _mineManager.GetMineModel(MapItem.Definition) is { WaitingClaimsRewards.Count: > 0 };

    private void ShowFeaturePopup() => _lockedFeatures.Explain(FeatureType.Mine, LevelUnlockableBuildingInfo?.UnlockLevel ?? 0);

    private void OnStarted(MineStartedSignal signal)
    {
        if (signal.MapItemDefinition == MapItem.Definition) StartRoutine(Dig());
    }

    private void OnCallTapped()
    {
        if (HasFinds) MapItemOnClickHandler();
    }

    private void OnRestored(RestorationFinishedSignal signal)
    {
        if (signal.MapItemDefinition == MapItem.Definition) _mineManager.CheckInitial(MapItem.Definition);
    }

    private IEnumerator Dig()
    {
        _isMining = true;
        Player.Play(Digging, from: 0);
        Dust.Play();
        yield return Wait.Seconds(DigSeconds);
        _isMining = false;
        _signalBus.Fire(new MineCompletedSignal(MapItem.Definition));
    }
}
