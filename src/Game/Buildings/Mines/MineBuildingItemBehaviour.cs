/*
 * Plays a mine's part on the map: a tap claims waiting finds through IMineManager or, if there are
 * none, queues the popup with the tools. MineStartedSignal sets off Dig, which plays the animation
 * and dust and then fires MineCompletedSignal, upon which MineCollectUIHandler shows the finds.
 * The manager has stored the finds before the digging starts, so the routine in _work is only for
 * show, and IsAtWork holds taps back until it ends.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Mines.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Unlocks.Popup;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Buildings.Mines;

/// <summary>A mine on the map: a tap fetches what was found, or opens the choice of tools.</summary>
public sealed class MineBuildingItemBehaviour : BuildingMapItemBehaviour
{
    public const string Digging = "Producing";

    internal const float DigSeconds = 1.8f;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IMineManager _mineManager = null!;
    [Inject] private readonly ItemTaps _itemTaps = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly LockedFeatures _lockedFeatures = null!;

    private readonly SecondClick _secondClick = new();
    private Routine? _work;

    public StatePlayer MineAnimation { get; set; } = null!; // both are set by the template

    /// <summary>Flies out of it while somebody digs.</summary>
    public ParticleEmitter Dust { get; set; } = null!;

    /// <summary>
    /// HasFinds is true from the moment the digging starts, so IsAtWork has to be asked as well.
    /// </summary>
    public override bool IsReadyForPlayer => IsInitialized && HasFinds && !IsAtWork;

    public override void Init()
    {
        // Comes first because HasFinds and mining rely on the model that this creates.
        _mineManager.CheckInitial(MapItem.Definition);
        SubscribeSignals();
        IsInitialized = true;
    }

    public override bool MapItemOnClickHandler()
    {
        if (!IsLevelUnlocked() || IsAtWork) return false;
        // A second click soon after fetching counts as handled, but must not go on to the popup,
        // as HasFinds may be false by now.
        if (_secondClick.IsDue) return true;
        MapItem.OnClick();
        if (HasFinds)
        {
            // The reason for a failure isn't needed here: finds that didn't fit stay in the model,
            // and the next tap tries them again.
            _mineManager.TryClaimAllRewards(MapItem, out _, OnRewardClaimed);
            _secondClick.Await(); // whoever fetches them by a double click doesn't ask for the tools
        }
        else _popupManager.Queue(new MinePopupData(MapItem));
        return true;
    }

    /// <summary>Goods fly out of the mine, and money rises over it.</summary>
    public void OnRewardClaimed(MineSlotReward slotReward)
    {
        foreach (var reward in slotReward.Rewards)
            _tweenManager.CreateRewardTweenFromWorldPosition<MineClaimRewardTween>(
                GetMineAnchorPosition(), new(reward) { IsInPassing = true });
    }

    public Vector3 GetMineAnchorPosition() => MapItem.GetRectCenterWorldPosition();

    public override void SubscribeSignals()
    {
        Listen<MineStartedSignal>(OnStarted);
        Listen<MineCollectUIButtonClickedSignal>(OnCallTapped);
        Listen<RestorationFinishedSignal>(OnRestored);
    }

    public override void QuestRequireAction(int requiredQuestId) => ShowFeaturePopup();

    public override void RefreshView() { }
    public override void ExecuteRefreshInteractionArrow() { }

    protected override void ExplainLevel(LevelUnlockableBuildingInfo buildingInfo) => ShowFeaturePopup();

    private bool IsAtWork => _work is { IsRunning: true };
    private bool HasFinds => _mineManager.GetMineModel(MapItem.Definition) is { WaitingClaimsRewards.Count: > 0 };

    private void ShowFeaturePopup() => _lockedFeatures.Explain(FeatureType.Mine, LevelUnlockableBuildingInfo?.UnlockLevel ?? 0);

    private void OnStarted(MineStartedSignal signal)
    {
        // The signal may concern another mine, so the definition decides whether this one digs.
        if (signal.MapItemDefinition == MapItem.Definition) _work = StartRoutine(Dig());
    }

    /// <summary>It counts as a tap on the mine, so that whoever is led there has arrived.</summary>
    private void OnCallTapped()
    {
        // The signal names no mine. Without this check one that has nothing to fetch would be
        // tapped too.
        if (HasFinds) _itemTaps.Tap(MapItem);
    }

    private void OnRestored(RestorationFinishedSignal signal)
    {
        if (signal.MapItemDefinition == MapItem.Definition) _mineManager.CheckInitial(MapItem.Definition);
    }

    private IEnumerator Dig()
    {
        MineAnimation.Play(Digging, from: 0);
        Dust.Play();
        yield return Wait.Seconds(DigSeconds);
        // The finds were saved before the digging began, so if the routine is cut short they are
        // still in the model.
        _signalBus.Fire(new MineCompletedSignal(MapItem.Definition));
    }
}
