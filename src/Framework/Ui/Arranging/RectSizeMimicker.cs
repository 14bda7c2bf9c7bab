/*
 * Copies the source's size once at start, then again whenever the RectSizeWatcher on the source
 * reports a change.
 */
namespace BrindleCove.Framework.Ui.Arranging;

/// <summary>Is always as large as another rectangle.</summary>
public sealed class RectSizeMimicker : Component
{
    private readonly RectSizeSyncer _rectSizeSyncer = new();

    public RectTransform SourceRT = null!; // set by the template
    public bool SyncHorizontal = true;
    public bool SyncVertical = true;

    protected override void OnStart()
    {
        Copy(SourceRT);
        RectSizeWatcher.On(SourceRT).AddChangeCallback(Copy);
    }

    private void Copy(RectTransform source)
    {
        // The watcher holds on to this callback, so it may still be called after this component is
        // gone.
        if (this.IsAlive()) _rectSizeSyncer.Sync(source, (RectTransform)Transform, SyncHorizontal, SyncVertical);
    }
}
