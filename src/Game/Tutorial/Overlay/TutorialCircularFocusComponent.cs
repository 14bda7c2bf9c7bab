using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>Lights something with a disc.</summary>
public sealed class TutorialCircularFocusComponent : TutorialFocusComponent
{
    private static readonly Rect Open = new(-1, -1.8f, 3, 4.6f);

    [Inject] private readonly ICameraController _cameraController = null!;

    private float _sizeOffset;

    /// <param name="rectTransformTarget">Something on the screen.</param>
    /// <param name="sizeOffset">Added to the radius, as a share of the screen's width.</param>
    /// <param name="onComplete">The hole has closed. Called each time it has aimed anew.</param>
    public void PlayFadeIn(RectTransform rectTransformTarget, float sizeOffset, Action? onComplete = null)
    {
        _sizeOffset = sizeOffset;
        Begin(() => rectTransformTarget.IsAlive() ? UIUtils.GetWorldRect(rectTransformTarget) : null, Open, onComplete);
    }

    /// <summary>The same for something on the map.</summary>
    public void PlayFadeIn(MapItem mapItem, float sizeOffset, Action? onComplete = null)
    {
        _sizeOffset = sizeOffset;
        Begin(() => mapItem.IsValidObj() ? PlaceOf(mapItem) : null, Open, onComplete);
    }

    protected override Rect HoleOver(Rect target)
    {
        var radius = (target.Width / 2) + (_sizeOffset * Screen.Size.X);
        var corner = (target.Center - new Vector2(radius)) / Screen.Size;
        var size = new Vector2(radius * 2) / Screen.Size;
        return new(corner.X, corner.Y, size.X, size.Y);
    }

    private Rect PlaceOf(MapItem mapItem)
    {
        var (cells, camera) = (mapItem.Definition.Rect, _cameraController.GetCamera());
        var (left, right) = (camera.WorldToScreen(new(cells.X, 0, cells.YMax)).X, camera.WorldToScreen(new(cells.XMax, 0, cells.Y)).X);
        var (bottom, top) = (camera.WorldToScreen(new(cells.X, 0, cells.Y)).Y, camera.WorldToScreen(new(cells.XMax, 0, cells.YMax)).Y);
        return new(Math.Min(left, right), Math.Min(bottom, top), Math.Abs(right - left), Math.Abs(top - bottom));
    }
}
