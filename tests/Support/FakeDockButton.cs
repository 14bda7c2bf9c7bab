using BrindleCove.Game.Hud.Dock;

namespace BrindleCove.Support;

/// <summary>A button of any kind, see <see cref="FakeDockButton{TKind}"/>.</summary>
public interface IFakeDockButton
{
    /// <param name="look">None: it is off.</param>
    void Show(DockLook? look);
}

/// <summary>A button of the dock that shows what a test says. Each kind is another button.</summary>
public sealed class FakeDockButton<TKind> : DockButton, IFakeDockButton
{
    private DockLook? _look;

    public int Opened { get; private set; }

    public void Show(DockLook? look)
    {
        _look = look;
        RefreshView();
    }

    protected override bool IsReady => true;
    protected override DockLook? GetLook() => _look;
    protected override void Open() => Opened++;
}
