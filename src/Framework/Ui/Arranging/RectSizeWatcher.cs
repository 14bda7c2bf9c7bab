/*
 * Hands the size callback of its object on to the subscribers, with its own rectangle as the
 * argument.
 */
using BrindleCove.Framework.Core.SceneObjects;

namespace BrindleCove.Framework.Ui.Arranging;

/// <summary>Tells when the rectangle of its object has another size.</summary>
public sealed class RectSizeWatcher : Component
{
    private Action<RectTransform>? _onSizeChange;

    /// <summary>
    /// Callers for the same rectangle share one watcher.
    /// </summary>
    public static RectSizeWatcher On(RectTransform rect) => rect.GetOrAddComponent<RectSizeWatcher>();

    /// <summary>
    /// Nothing is called at once, so subscribers apply the present size themselves.
    /// </summary>
    public void AddChangeCallback(Action<RectTransform> callback) => _onSizeChange += callback;

    protected override void OnSizeChanged() => _onSizeChange?.Invoke((RectTransform)Transform);
}
