using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Decorations.Items;

/// <summary>Brings taps and holds to slots, and keeps the bubbles over decorations that have something to give.</summary>
public interface IDecorationInteractionHandler
{
    void OnMapItemTouchSuccess(MapItemTouchSuccessSignal signal);
    void OnMapItemHoldStarted(MapItemHoldStartedSignal signal);
    void OnMapItemHoldSuccess(MapItemHoldSuccessSignal signal);
    void OnMapItemHoldCanceled(MapItemHoldCanceledSignal signal);
    void OnMapItemHoldEnded(MapItemHoldEndedSignal signal);

    /// <summary>On the canvas of the bubbles, from its middle.</summary>
    Vector2 GetUISpacePosition(Vector3 worldPosition);

    /// <summary>A new bubble over this decoration, which still shows nothing.</summary>
    DecorationClaimInteractionUI ShowClaimableMapItemInteractionUI(DecorationItem decorationItem);
    void RemoveClaimableUI(DecorationItem decorationItem);

    /// <summary>Takes away the ring that fills while a slot is held.</summary>
    void Clear();
    void ShowClaimableUIs();
    void HideClaimableUIs();
}
