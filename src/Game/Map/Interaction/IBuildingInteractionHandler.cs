using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>Brings taps to buildings, and lets beds be held to move them.</summary>
public interface IBuildingInteractionHandler
{
    void OnMapItemTouchSuccess(MapItemTouchSuccessSignal signal);

    /// <summary>It is a bed on the home island.</summary>
    bool CheckIfInteractableFarmWithTouchHold(MapItem itemToCheck);

    /// <summary>Nothing grows on the bed, so it can be moved.</summary>
    bool CheckIfRelocatableFarm(MapItem farmToCheck);

    /// <summary>The canvas of the bubbles: under counters and windows.</summary>
    RectTransform CanvasRT { get; }

    /// <summary>On that canvas, from its middle.</summary>
    Vector2 GetUISpacePosition(Vector3 worldPosition);

    /// <summary>Takes the ring away that fills while a bed is held.</summary>
    void Clear();
}
