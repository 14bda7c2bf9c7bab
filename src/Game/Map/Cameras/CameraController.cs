/*
 * Joins the position and the zoom controller, so that locks, stops, jumps and moves reach both. A
 * combined move starts the two side by side and gives onComplete to the position controller alone,
 * so the callback tells of the end of the move, not of the zoom. NoteView, ReturnTo and ForgetView
 * share one noted view, which OwnView prefers to where the camera is heading. LockInterrupt and
 * UnlockInterrupt decide whether GetCamera may answer with the main camera of the moment.
 */
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Cameras;

/// <inheritdoc cref="ICameraController"/>
public sealed class CameraController : Component, ICameraController, IInterruptible
{
    private const float SecondsBack = 0.5f;

    /// <summary>
    /// Goes to the zoom controller as its callback, since the caller's own one is already with the
    /// position controller.
    /// </summary>
    private static readonly Action Nothing = () => { };

    private bool _getLiveCamera;
    /// <summary>
    /// Null while nothing is noted. If only Place is null, the zoom alone is noted and the place is
    /// still read from the position controller.
    /// </summary>
    private (Vector3? Place, float Zoom)? _notedView;

    public CameraPositionController CameraPositionController { get; set; } = null!; // both set by whoever builds the scene
    public CameraZoomController CameraZoomController { get; set; } = null!;

    public void LockMove(string name)
    {
        CameraPositionController.UpdateLockBin.Add(name);
        CameraZoomController.UpdateLockBin.Add(name);
    }

    public void UnlockMove(string name)
    {
        CameraPositionController.UpdateLockBin.Remove(name);
        CameraZoomController.UpdateLockBin.Remove(name);
    }

    public void Stop()
    {
        CameraPositionController.Stop();
        CameraZoomController.Stop();
    }

    public void SetEnabled(bool enable)
    {
        CameraPositionController.SetEnabled(enable);
        CameraZoomController.SetEnabled(enable);
    }

    public void SetZoomLimits(float min, float max) => CameraZoomController.SetZoomLimits(min, max);

    public void SetPositionAndZoom(Vector2I cell, float normalizedZoom)
    {
        CameraPositionController.SetPosition(cell);
        CameraZoomController.SetNormalizedZoom(normalizedZoom);
    }

    public void SetFromLastState(CameraLastState cameraLastState) =>
        SetPositionAndZoom(cameraLastState.LastPosition, cameraLastState.NormalizedZoom);

    public void MoveAndNormalizedZoom(Vector2I cell, float duration, float normalizedZoom, Action? onComplete)
    {
        CameraPositionController.MoveToCell(cell, duration, onComplete);
        CameraZoomController.NormalizedZoom(normalizedZoom, Nothing, ease: Ease.OutSine);
    }

    public void MoveAndNormalizedZoom(Vector3 worldPosition, float duration, float normalizedZoom, Action? onComplete)
    {
        CameraPositionController.MoveToPosition(worldPosition, duration, onComplete);
        CameraZoomController.NormalizedZoom(normalizedZoom, Nothing, duration);
    }

    public void MoveAndZoom(Vector2I cell, float duration, float zoom, Action? onComplete)
    {
        CameraPositionController.MoveToCell(cell, duration, onComplete);
        CameraZoomController.Zoom(zoom, Nothing, duration);
    }

    public void MoveAndZoom(Vector3 worldPosition, float duration, float zoom, Action? onComplete)
    {
        CameraPositionController.MoveToPosition(worldPosition, duration, onComplete);
        CameraZoomController.Zoom(zoom, Nothing, duration);
    }

    public void MoveAndZoomIntoMapItemShownInPane(MapItem mapItem, RectTransform pane, float duration, Action? onComplete,
        float zoomMultiplier)
    {
        // Without an active collider there is nothing to frame: the camera stays, and onComplete
        // isn't called.
        if (mapItem.GetActiveMapItemCollider() is not { } collider) return;
        var (center, size) = collider.GetLocalBox();
        Span<Vector3> corners = stackalloc Vector3[4]; // from the lower left one clockwise
        pane.WorldCorners(corners);
        var camera = CameraPositionController.Cam; // also while the merge table lies over the island
        var (screenHeight, height) = (camera.PixelSize.Y, corners[1].Y - corners[0].Y);
        // The longer side of the box decides, and a lower pane needs a larger zoom. With a box of
        // 4 by 3, a multiplier of 1 and a pane 540 high on a screen of 1080, this gives 4 * 2 *
        // 0.5 = 4; a pane of 270 gives 8.
        var zoom = Math.Max(size.X, size.Y) * zoomMultiplier * (screenHeight / height) * 0.5f;

        // The pane's middle is rarely that of the screen.
        var shift = ((screenHeight * 0.5f) - (corners[0].Y + (height * 0.5f))) / height;
        // A pane from 540 to 1080 on a screen of 1080 has its middle at 810, so shift is (540 -
        // 810) / 540 = -0.5. The camera then aims half a box below the centre, which lifts the
        // item towards the pane.
        var focus = mapItem.GetProjectionOntoMapItemGrid(camera, new(center.X, center.Y + (size.Y * shift), 0));
        MoveAndZoom(focus, duration, zoom, onComplete);
    }

    public (Vector3 Place, float Zoom) NoteView(bool staysThere)
    {
        // An older note has to go first, or OwnView would return it instead of the camera's
        // present destination.
        _notedView = null;
        var view = OwnView;
        _notedView = (staysThere ? null : view.Place, view.Zoom);
        return view;
    }

    public void ReturnTo((Vector3 Place, float Zoom) view, bool staysThere)
    {
        // From here on OwnView must follow the destination of the way back, not the note. The view
        // itself comes from the caller.
        ForgetView();
        if (staysThere) CameraZoomController.NormalizedZoom(view.Zoom, Nothing, ease: Ease.OutSine);
        else MoveAndNormalizedZoom(view.Place, SecondsBack, view.Zoom, null);
    }

    public void ForgetView() => _notedView = null;

    /// <summary>
    /// Destinations count, not the present state, so a camera still on its way is treated as if it
    /// had arrived.
    /// </summary>
    public (Vector3 Place, float Zoom) OwnView =>
        (_notedView?.Place ?? CameraPositionController.Destination, _notedView?.Zoom ?? CameraZoomController.NormalizedDestination);

    public Camera GetCamera() => _getLiveCamera && Camera.Main is { } live ? live : CameraPositionController.Cam;

    public Vector3 GetProjectionOntoMapItemGrid(Vector3 point)
    {
        var direction = CameraPositionController.Cam.Forward; // that of a small game over the island never meets the ground
        // Slides the point along the line of sight until its height is 0. At height 10 with a
        // direction whose Y is -0.5 the factor is -20, so the point goes 20 directions forward and
        // sinks by 10.
        return point - (direction * (point.Y / direction.Y));
    }

    public void LockInterrupt() => _getLiveCamera = true;
    public void UnlockInterrupt() => _getLiveCamera = false;
}
