using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Cameras;

/// <summary>
/// The camera that looks at the map. Zoom is half the visible height in units; a normalised zoom is 0 for the nearest view
/// and 1 for the farthest. <c>onComplete</c> is called on arrival, never for a move that was stopped, by the player's finger
/// or by another move.
/// </summary>
public interface ICameraController
{
    CameraPositionController CameraPositionController { get; }
    CameraZoomController CameraZoomController { get; }

    /// <summary>The player can neither pan nor zoom while anybody holds a name.</summary>
    void LockMove(string name);
    void UnlockMove(string name);
    void Stop();

    /// <summary>Off: the map isn't drawn.</summary>
    void SetEnabled(bool enable);

    /// <summary>The nearest view and the farthest one.</summary>
    void SetZoomLimits(float min, float max);

    /// <summary>At once.</summary>
    void SetPositionAndZoom(Vector2I cell, float normalizedZoom);
    void SetFromLastState(CameraLastState cameraLastState);

    /// <summary>To a cell it zooms within half a second, however long the way takes. All others below do both in the same time.</summary>
    void MoveAndNormalizedZoom(Vector2I cell, float duration, float normalizedZoom, Action? onComplete);
    void MoveAndNormalizedZoom(Vector3 worldPosition, float duration, float normalizedZoom, Action? onComplete);
    void MoveAndZoom(Vector2I cell, float duration, float zoom, Action? onComplete);
    void MoveAndZoom(Vector3 worldPosition, float duration, float zoom, Action? onComplete);

    /// <summary>Shows an item in the middle of a part of the interface.</summary>
    /// <param name="mapItem">The item.</param>
    /// <param name="pane">Where it shall be seen.</param>
    /// <param name="duration">Seconds.</param>
    /// <param name="onComplete">It is seen there.</param>
    /// <param name="zoomMultiplier">1 lets the item fill the pane; more leaves room round it.</param>
    void MoveAndZoomIntoMapItemShownInPane(MapItem mapItem, RectTransform pane, float duration, Action? onComplete, float zoomMultiplier);

    /// <summary>
    /// For <see cref="ReturnTo"/>, before a window brings something into sight. Whoever goes from one window to the next comes back to
    /// where they were before the first.
    /// </summary>
    /// <param name="staysThere">As <see cref="ReturnTo"/> will get it.</param>
    (Vector3 Place, float Zoom) NoteView(bool staysThere = false);

    /// <param name="view">From <see cref="NoteView"/>.</param>
    /// <param name="staysThere">Only as far away as before: who has mended a building sees what becomes of it.</param>
    void ReturnTo((Vector3 Place, float Zoom) view, bool staysThere = false);

    /// <summary>The player has moved on, and wants to come back to nothing.</summary>
    void ForgetView();

    /// <summary>What the player looks at; while a window shows them something, what they come back to.</summary>
    (Vector3 Place, float Zoom) OwnView { get; }

    /// <summary>For turning points of the world into pixels and back.</summary>
    Camera GetCamera();

    /// <summary>Where the line of sight through a point meets the ground.</summary>
    Vector3 GetProjectionOntoMapItemGrid(Vector3 point);
}
