namespace BrindleCove.Framework.Ui.Arranging;

/// <summary>A look for screens or rectangles that are wider than this.</summary>
public sealed record AspectStateInfo(float AspectThreshold, SceneObject RootObject);

/// <summary>Shows one of several looks, by the shape of the screen or of a rectangle.</summary>
public sealed class AspectStateSelector : Component
{
    private Vector2 _lastScreen;

    public List<AspectStateInfo> StateInfos = [];

    /// <summary>None: the screen.</summary>
    public RectTransform? AspectSourceRT;

    protected override void OnStart()
    {
        if (AspectSourceRT != null) RectSizeWatcher.On(AspectSourceRT).AddChangeCallback(_ => Refresh());
        Refresh();
    }

    // A window can take another shape at any time.
    protected override void OnUpdate()
    {
        if (AspectSourceRT == null && Screen.Size != _lastScreen) Refresh();
    }

    private void Refresh()
    {
        if (!this.IsAlive()) return;
        _lastScreen = Screen.Size;
        var size = AspectSourceRT?.Rect.Size ?? _lastScreen;
        var fitting = StateInfos.OrderByDescending(state => state.AspectThreshold)
            .FirstOrDefault(state => state.AspectThreshold < size.X / size.Y);
        foreach (var state in StateInfos) state.RootObject.SetActive(state == fitting);
    }
}
