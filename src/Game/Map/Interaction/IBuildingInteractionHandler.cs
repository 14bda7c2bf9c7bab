using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Claimables.OnMap;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>Brings taps to buildings, lets beds be held to move them, and keeps the bubbles over buildings that give something.</summary>
public interface IBuildingInteractionHandler
{
    void OnMapItemTouchSuccess(MapItemTouchSuccessSignal signal);
    void OnMapItemHoldStarted(MapItemHoldStartedSignal signal);
    void OnMapItemHoldSuccess(MapItemHoldSuccessSignal signal);
    void OnMapItemHoldCanceled(MapItemHoldCanceledSignal signal);
    void OnMapItemHoldEnded(MapItemHoldEndedSignal signal);
    void OnGroundTouchSuccess(GroundTouchSuccessSignal signal);
    void OnStaticItemTouchSuccess(StaticItemTouchSuccessSignal signal);
    void OnHudTouched(HudTouchUpSignal signal);
    void OnPopupStateChange(PopupStateChangeSignal signal);

    /// <summary>It is a bed on the home island.</summary>
    bool CheckIfInteractableFarmWithTouchHold(MapItem itemToCheck);

    /// <summary>Nothing grows on the bed, so it can be moved.</summary>
    bool CheckIfRelocatableFarm(MapItem farmToCheck);

    /// <summary>The canvas of the bubbles: under counters and windows.</summary>
    RectTransform CanvasRT { get; }

    /// <summary>On that canvas, from its middle.</summary>
    Vector2 GetUISpacePosition(Vector3 worldPosition);

    /// <summary>A new one, for whoever asks to fill. It belongs to the building until <see cref="RemoveClaimableUI"/>.</summary>
    ClaimableMapItemInteractionUI ShowClaimableMapItemInteractionUI(MapItem mapItem);

    /// <summary>Takes the ring away that fills while a bed is held.</summary>
    void Clear();

    void RemoveClaimableUI(MapItem mapItem);
}
