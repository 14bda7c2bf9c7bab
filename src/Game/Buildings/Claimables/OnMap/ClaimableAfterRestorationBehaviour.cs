/*
 * Lets the player take a reward pack from a building whose restoration is finished. A click on the
 * collider reaches OnClick, which takes it at once or starts a routine that waits a short while
 * for the way to clear. Take first marks the building as claimed in the map's custom states, then
 * gives the rewards in flight or through a popup. That state is what decides whether the object is
 * shown, so RefreshView must follow each change to it. The collider, object and pack name have to
 * be set before they are used.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Story.Retelling;

namespace BrindleCove.Game.Buildings.Claimables.OnMap;

/// <summary>Something lies on a building for whoever has restored it. It can be taken once.</summary>
public sealed class ClaimableAfterRestorationBehaviour : BuildingMapItemBehaviour
{
    public const string CUSTOM_STATE_KEY = "IsClaimed";
    public const string CUSTOM_STATE_VALUE = "Claimed";
    private const float CameraSeconds = 0.5f;

    /// <summary>Whoever clicks while a window leaves or a scene ends needn't click again.</summary>
    private const float LongestWaitSeconds = 2;

    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly IMapItemCustomStateDataManager _customStates = null!;
    [Inject] private readonly RewardGiver _rewardGiver = null!;
    [Inject] private readonly IRewardPackManager _rewardPackManager = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly LetterReader _letterReader = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly MapWords _mapWords = null!;

    private Routine? _lateClick;

    // Set by the template.
    public ClickableBoxCollider ColliderListener { get; set; } = null!;
    public SceneObject ClaimableObject { get; set; } = null!;
    public string RewardPackName { get; set; } = "";
    public bool ShowRewardPopup { get; set; }
    public string RewardPopupTitleTranslationKey { get; set; } = "";

    public override void Init()
    {
        ColliderListener.Init(OnClick, isReady: () => true, hearsLateClicks: true); // only seen while there is something to take
        RefreshView();
        IsInitialized = true;
    }

    /// <summary>
    /// Only the presence of the state counts, not its value.
    /// </summary>
    public bool IsClaimed() => _customStates.GetCustomState(MapItem.Definition.MapIndex, MapItem.Definition.Id!, CUSTOM_STATE_KEY) != null;

    /// <summary>
    /// TakeSoon asks this anew each frame, so an open window or a lock may pass while a click
    /// waits.
    /// </summary>
    public bool CanClaim() => !IsClaimed() && !_popupManager.IsAnyPopupOpen()
        && !_mapInteractionManager.GetOtherInteractionsLockBin().IsLocked()
        && _restorationManager.IsRestorationFinished(MapItem.Definition);

    /// <summary>Remembered before anything is given, so that it is never given twice.</summary>
    public void Claim()
    {
        _customStates.AddCustomState(MapItem.Definition.MapIndex, MapItem.Definition.Id!, CUSTOM_STATE_KEY, CUSTOM_STATE_VALUE, true);
        RefreshView();
    }

    public void OnClick()
    {
        // While one click waits, further clicks start no second routine.
        if (CanClaim()) Take();
        else if (_lateClick is not { IsRunning: true }) _lateClick = StartRoutine(TakeSoon());
    }

    private IEnumerator TakeSoon()
    {
        // Ends as soon as it can be taken or the time is up. If a window closes half a second
        // after the click, the reward is taken then, without another click.
        for (var end = Time.SceneNow + LongestWaitSeconds; Time.SceneNow < end && !CanClaim();) yield return null;
        // Both ends of the loop lead here, so it has to be asked once more.
        if (CanClaim()) Take();
    }

    private void Take()
    {
        // Has to stay first: from here on CanClaim is false, so neither a new click nor a waiting
        // one gets through.
        Claim();
        var rewards = _rewardPackManager.GetRewards(RewardPackName);
        var (reason, type) = (LogConstants.EARNED_RESOURCES_FROM_MAPITEM, (int)MapItem.Definition.ItemType);
        _mapWords.Show(MapItem.Definition.GetRectCenterWorldPosition(), _goodsNames.Count(rewards));
        _letterReader.Take(MapItem.Definition);
        // Each way gives the rewards itself, hence the return: going on to the popup would give
        // them a second time.
        if (!ShowRewardPopup)
        {
            _flyingRewards.GiveFromMap(rewards, MapItem.Definition.GetRectCenterWorldPosition(), reason, type);
            return;
        }

        _cameraController.CameraPositionController.MoveToPosition(MapItem.Definition.GetRectCenterWorldPosition(), CameraSeconds, null);
        _rewardGiver.Give(rewards, reason, RewardPopupTitleTranslationKey, type);
    }

    /// <summary>A click on the building itself is the building's.</summary>
    public override bool IsEligibleToCheckClickRequirements() => false;

    public override void RefreshView() => ClaimableObject.SetActive(!IsClaimed());
    public override void ExecuteRefreshInteractionArrow() { }
}
