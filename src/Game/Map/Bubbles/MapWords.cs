using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Map.Bubbles;

/// <summary>A few words over a place on the map. They go along with it.</summary>
public sealed class MapWords
{
    /// <summary>So far over the place, in pixels of a screen that is 1080 high.</summary>
    public const float Above = 60;

    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    /// <summary>For as many seconds at least, and long enough for a slow reader.</summary>
    public void Show(Vector3 place, string text, float seconds = 0, float above = Above) => _tooltip.ShowAt(
        () =>
        {
            var (point, height) = (_cameraController.GetCamera().WorldToScreen(place), above * Screen.Size.Y / 1080);
            return new(point.X, point.Y - height, 0, 2 * height);
        },
        text, ReadingTime.Of(text, seconds));
}
