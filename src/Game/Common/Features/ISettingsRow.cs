namespace BrindleCove.Game.Common.Features;

/// <summary>
/// Has a row of its own in the settings, above the switches. Whatever of the main scene has this interface is asked when their window
/// opens.
/// </summary>
public interface ISettingsRow
{
    const float Width = 540;

    /// <summary>Of a usual row: all of them together fit into a low window.</summary>
    const float Height = 70;

    /// <param name="list">Where to make it. The window grows with it.</param>
    Component AddTo(RectTransform list);
}
