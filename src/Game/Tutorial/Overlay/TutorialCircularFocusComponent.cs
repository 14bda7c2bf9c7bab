using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>Lays a round ring about something.</summary>
public sealed class TutorialCircularFocusComponent : TutorialFocusComponent
{
    [Inject] private readonly ICameraController _cameraController = null!;

    private float _sizeOffset;

    /// <param name="rectTransformTarget">Something on the screen.</param>
    /// <param name="sizeOffset">Added to the radius, as a share of the screen's width.</param>
    /// <param name="onComplete">The hole has closed. Called each time it has aimed anew.</param>
    public void PlayFadeIn(RectTransform rectTransformTarget, float sizeOffset, Action? onComplete = null)
    {
        _sizeOffset = sizeOffset;
        Begin(() => rectTransformTarget.IsAlive() ? UIUtils.GetWorldRect(rectTransformTarget) : null, onComplete);
    }

    /// <summary>The same for something on the map.</summary>
    public void PlayFadeIn(MapItem mapItem, float sizeOffset, Action? onComplete = null)
    {
        _sizeOffset = sizeOffset;
        Begin(() => mapItem.IsValidObj() ? _cameraController.GetCamera().PlaceOf(mapItem.Definition.Rect) : null, onComplete);
    }

    protected override Rect HoleOver(Rect target)
    {
        var radius = (target.Width / 2) + (_sizeOffset * Screen.Size.X);
        var corner = (target.Center - new Vector2(radius)) / Screen.Size;
        var size = new Vector2(radius * 2) / Screen.Size;
        return new(corner.X, corner.Y, size.X, size.Y);
    }
}
