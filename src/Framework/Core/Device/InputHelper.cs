namespace BrindleCove.Framework.Core.Device;

/// <summary>The touches of this frame.</summary>
public static class InputHelper
{
    /// <summary>The first one, in the frame in which it begins.</summary>
    public static Touch? NewTouch => TouchCount > 0 && GetTouch(0) is { Phase: TouchPhase.Began } touch ? touch : null;

    public static int TouchCount => Input.TouchCount;
    public static Touch GetTouch(int index) => Input.GetTouch(index);
    public static List<Touch> GetTouches() => [.. Enumerable.Range(0, TouchCount).Select(GetTouch)];
}
