namespace BrindleCove.Game.Common.Features;

/// <summary>
/// Has a row of its own in the settings, above the switches. Whatever of the main scene has this interface is asked when their window
/// opens.
/// </summary>
public interface ISettingsRow
{
    /// <param name="list">Where to make it. The window grows with it.</param>
    Component AddTo(RectTransform list);
}
