/*
 * Sets a target's size from a source's; both overloads end in one SetSize call.
 */
namespace BrindleCove.Framework.Ui.Arranging;

/// <summary>Gives a rectangle the size of another one.</summary>
public interface IRectSyncer
{
    void Sync(RectTransform source, RectTransform target);

    /// <summary>Only along the chosen axes.</summary>
    void Sync(RectTransform source, RectTransform target, bool horizontal, bool vertical);
}

public sealed class RectSizeSyncer : IRectSyncer
{
    public void Sync(RectTransform source, RectTransform target) => Sync(source, target, horizontal: true, vertical: true);

    /// <summary>
    /// An axis that isn't chosen gets the target's own present size, so with both off the target is
    /// set to the size it has.
    /// </summary>
    public void Sync(RectTransform source, RectTransform target, bool horizontal, bool vertical) => target.SetSize(
        new(horizontal ? source.Rect.Width : target.Rect.Width, vertical ? source.Rect.Height : target.Rect.Height));
}
