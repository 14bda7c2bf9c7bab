using BrindleCove.Game.Hud.Dock;

namespace BrindleCove.Support;

/// <summary>A button at the edge of the screen that shows what a test says. Each kind is another button.</summary>
public sealed class FakeDockButton<TKind> : DockButton
{
    private DockLook? _look;

    public int Opened { get; private set; }

    /// <param name="look">None: it is off.</param>
    public void Show(DockLook? look)
    {
        _look = look;
        RefreshView();
    }

    protected override bool IsReady => true;
    protected override DockLook? GetLook() => _look;
    protected override void Open() => Opened++;
}
