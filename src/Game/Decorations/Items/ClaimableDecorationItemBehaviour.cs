/*
 * Gives a claimable decoration its bubble and decides what that shows. OnInit fetches the bubble
 * from the interaction handler, the signals listened to in OnEnable update it, and OnDisable has
 * it removed. Without a bubble, taps and signals change nothing here.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Decorations.Items;

/// <summary>Has something for the player now and then. A bubble calls them; after a tap too early it says how long it takes.</summary>
public sealed class ClaimableDecorationItemBehaviour : DecorationItemBehaviour
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IDecorationInteractionHandler _interactionHandler = null!;

    private DecorationClaimInteractionUI? _bubble;

    private bool CanClaim => DecorationManager.CanClaimDecorationItemReward(DecorationItem.DecorationItemId);

    public override bool OnClick()
    {
        // False hands the tap to the next behaviour, such as IdleDecorationItemBehaviour: when
        // there is no bubble, no model because it is only tried out, or no claims left.
        if (_bubble == null || DecorationItem.DecorationItemModel is not { RemainClaimLimit: > 0 }) return false;
        if (!CanClaim) _bubble.ShowCooldownBubble();
        else DecorationManager.ClaimDecorationItemReward(DecorationItem.DecorationItemId, DecorationItem.Type,
            DecorationItem.DecorationSlotMapItem.GetRectCenterWorldPosition());
        return true;
    }

    protected override void OnInit()
    {
        if (DecorationManager.GetDecorationItemInfoByType(DecorationItem.Type) is not { IsClaimable: true }) return;
        _bubble ??= _interactionHandler.ShowClaimableMapItemInteractionUI(DecorationItem);
        // The bubble's tap and a tap on the decoration both end in OnClick, so they follow the
        // same rules.
        _bubble.Init(DecorationItem, () => OnClick());
        Refresh();
    }

    protected override void OnEnable()
    {
        Listen<DecorationItemRewardClaimedSignal>(OnClaimed);
        Listen<GroundTouchSuccessSignal>(_ => _bubble?.CloseCooldownBubble());
        Listen<DecorationItemCooldownFinishedSignal>(_ => Refresh());
        Listen<DecorationItemVisibilityChangedSignal>(_ => Refresh());
        Listen<PopupStateChangeSignal>(_ => Refresh());
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (_bubble != null) _interactionHandler.RemoveClaimableUI(DecorationItem);
        // Forgotten, so that the next OnInit asks for a new bubble instead of using one already
        // removed.
        _bubble = null;
    }

    private void Refresh()
    {
        if (_bubble == null) return;
        // Hiding also ends a countdown that is still open.
        if (DecorationItem.IsVisible && !_popupManager.IsOpen<DecorationPopup>() && CanClaim) _bubble.ShowClaimBubble();
        else _bubble.HideUI();
    }

    private void OnClaimed(DecorationItemRewardClaimedSignal signal)
    {
        if (_bubble == null || signal.DecorationItemModel.DecorationItemDefinitionId != DecorationItem.DecorationItemId) return;
        // With 0 claims left the bubble goes. With some left and a rest to wait for, the countdown
        // takes its place.
        if (signal.DecorationItemModel.RemainClaimLimit < 1) _bubble.HideUI();
        else if (DecorationManager.GetRemainingCooldownTimeOfDecorationItem(DecorationItem.DecorationItemId) > 0)
            _bubble.ShowCooldownBubble();
    }
}
