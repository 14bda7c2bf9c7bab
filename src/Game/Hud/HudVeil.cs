using System.Collections;
using BrindleCove.Framework.Ui.Animations;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Hud;

/// <summary>
/// Hides what lies behind a window that dims the game. A counter to which something flies from there comes forward for that long.
/// </summary>
public sealed class HudVeil : Component
{
    private const float FadeSeconds = 0.15f;
    private const float FlightSeconds = 2.2f;
    private const string LockName = nameof(HudVeil);

    [Inject] private readonly PopupManager _popupManager = null!;

    private readonly Dictionary<HudAreaBaseComponent, Routine> _forward = [];

    public HudController Hud { get; set; } = null!; // all three are set by the scene
    public HudFit Fit { get; set; } = null!;
    public CanvasGroup Layer { get; set; } = null!;

    private bool IsDrawn => _popupManager.HidesCounters || (Layer.Alpha == 0 && _popupManager.IsNextDue);

    /// <summary>Something sets off for this counter.</summary>
    public void Expect(HudAreaBaseComponent area)
    {
        if (_forward.Remove(area, out var flight)) flight.Stop();
        else if (IsDrawn && IsAtHome(area)) BringForward(area);
        else return;
        _forward.Add(area, StartRoutine(LetBack(area)));
    }

    protected override void OnUpdate()
    {
        var wanted = IsDrawn ? 0 : 1;
        if (Layer.Alpha != wanted) Layer.Alpha = Layer.Alpha.Toward(wanted, Time.UnscaledDelta / FadeSeconds);
    }

    /// <summary>A window that hid it may have closed in this frame.</summary>
    private bool IsAtHome(HudAreaBaseComponent area) => area is { MaySeeIt: true, IsLent: false } && Hud.IsBehindWindows;

    private void BringForward(HudAreaBaseComponent area)
    {
        area.InteractableLockBin.Add(LockName);
        Fit.BringForward(area);
        Hud.SetHudAreasParent(Hud.InFrontOfPopupsLayer, area.HudAreaType);
    }

    private IEnumerator LetBack(HudAreaBaseComponent area)
    {
        yield return Wait.RealSeconds(FlightSeconds);
        _forward.Remove(area);
        area.InteractableLockBin.Remove(LockName);
        // Or a window has borrowed it since
        if (area.Transform.Parent == Hud.InFrontOfPopupsLayer) Hud.ResetHudAreasParent(area.HudAreaType);
        if (_forward.Count == 0) Fit.PutAllBack();
    }
}
