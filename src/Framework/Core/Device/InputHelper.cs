namespace BrindleCove.Framework.Core.Device;

/// <summary>The touches of this frame, for gestures that belong to no scene.</summary>
public static class InputHelper
{
    public static int TouchCount => Input.TouchCount;
    public static Touch GetTouch(int index) => Input.GetTouch(index);
    public static List<Touch> GetTouches() => [.. Enumerable.Range(0, TouchCount).Select(GetTouch)];
}
