using System.Collections;

namespace BrindleCove.Game.Hud;

/// <summary>Brings counters before a window that hides them, for as long as something flies there.</summary>
public sealed class GainCounters : Component
{
    internal const float FlightSeconds = 2.2f;

    [Inject] private readonly IHudController _hudController = null!;

    private Routine? _flight;

    public IReadOnlyList<HudAreaType> Areas { get; set; } = []; // set by the template

    /// <summary>By which the window hides them.</summary>
    public string HideLock { get; set; } = "";

    public void Show()
    {
        if (_flight == null)
        {
            _hudController.SetHudLayerInFrontOfPopups();
            _hudController.AddInteractableLockToAll(HideLock);
            foreach (var area in Areas) _hudController.RemoveHideLock(HideLock, area);
        }

        _flight?.Stop();
        _flight = StartRoutine(HideAgain());
    }

    /// <summary>For a window that closes earlier, before it shows all counters again.</summary>
    public void Leave()
    {
        if (_flight == null) return;
        _flight.Stop();
        _flight = null;
        _hudController.RemoveInteractableLockFromAll(HideLock);
        _hudController.SetHudLayerToPrevious();
    }

    protected override void OnDisable() => Leave();

    private IEnumerator HideAgain()
    {
        yield return Wait.Seconds(FlightSeconds);
        foreach (var area in Areas) _hudController.AddHideLock(HideLock, area);
        Leave();
    }
}
