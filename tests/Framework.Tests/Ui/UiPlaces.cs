using BrindleCove.Framework.Ui.Arranging;

namespace BrindleCove.Framework.Tests.Ui;

internal static class UiPlaces
{
    /// <summary>Where a finger has to touch it, in pixels.</summary>
    public static Vector2 MiddleOf(Component component) => UIUtils.GetWorldRectCenter(component.Rect());
}
