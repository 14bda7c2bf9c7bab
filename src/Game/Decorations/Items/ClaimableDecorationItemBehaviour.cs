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

    public override bool OnClick()
    {
        if (_bubble == null || DecorationItem.DecorationItemModel is not { } model) return false;
        var id = model.DecorationItemDefinitionId;
        if (model.RemainClaimLimit < 1)
        {
            _popupManager.Show<DecorationPopup>(new DecorationPopupData(DecorationItem.DecorationSlotMapItem));
            return true;
        }

        if (DecorationManager.CanClaimDecorationItemReward(id))
        {
            DecorationManager.ClaimDecorationItemReward(id, DecorationItem.Type,
                DecorationItem.DecorationSlotMapItem.GetRectCenterWorldPosition());
            return true;
        }

        _bubble.ShowCooldownBubble();
        return true;
    }

    protected override void OnInit()
    {
        if (DecorationManager.GetDecorationItemInfoByType(DecorationItem.Type) is not { IsClaimable: true }) return;
        _bubble ??= _interactionHandler.ShowClaimableMapItemInteractionUI(DecorationItem);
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
        _bubble = null;
    }

    private void Refresh()
    {
        if (_bubble == null || DecorationItem.DecorationItemModel is not { } model) return;
        var isReady = DecorationItem.IsVisible && !_popupManager.IsOpen<DecorationPopup>() && model.RemainClaimLimit > 0
            && DecorationManager.GetRemainingCooldownTimeOfDecorationItem(model.DecorationItemDefinitionId) < 1;
        if (isReady) _bubble.ShowClaimBubble();
        else _bubble.HideUI();
    }

    private void OnClaimed(DecorationItemRewardClaimedSignal signal)
    {
        if (_bubble == null || signal.DecorationItemModel.DecorationItemDefinitionId != DecorationItem.DecorationItemId) return;
        if (signal.DecorationItemModel.RemainClaimLimit < 1) _bubble.HideUI();
        else if (DecorationManager.GetRemainingCooldownTimeOfDecorationItem(DecorationItem.DecorationItemId) > 0)
            _bubble.ShowCooldownBubble();
    }
}
