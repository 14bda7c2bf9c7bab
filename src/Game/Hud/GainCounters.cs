using System.Collections;

namespace BrindleCove.Game.Hud;

/// <summary>Hides all counters while its window is open, and brings some before it for as long as something flies there.</summary>
public sealed class GainCounters : Component
{
    internal const float FlightSeconds = 2.2f;

    [Inject] private readonly IHudController _hudController = null!;

    private Routine? _flight;
    private string _key = ""; // set by Hide

    public IReadOnlyList<HudAreaType> Areas { get; set; } = []; // set by the template

    /// <summary>The window is open.</summary>
    /// <param name="key">Its own.</param>
    public void Hide(string key)
    {
        _key = key;
        _hudController.AddHideLockToAll(key);
    }

    /// <summary>The window closes, and all are seen again.</summary>
    public void End()
    {
        Leave();
        _hudController.RemoveHideLockFromAll(_key);
    }

    /// <summary>Something begins to fly to <see cref="Areas"/>.</summary>
    public void Show()
    {
        if (_flight == null)
        {
            _hudController.SetHudLayerInFrontOfPopups();
            _hudController.AddInteractableLockToAll(_key);
            foreach (var area in Areas) _hudController.RemoveHideLock(_key, area);
        }

        _flight?.Stop();
        _flight = StartRoutine(HideAgain());
    }

    protected override void OnDisable() => Leave();

    private void Leave()
    {
        if (_flight == null) return;
        _flight.Stop();
        _flight = null;
        _hudController.RemoveInteractableLockFromAll(_key);
        _hudController.SetHudLayerToPrevious();
    }

    private IEnumerator HideAgain()
    {
        yield return Wait.Seconds(FlightSeconds);
        foreach (var area in Areas) _hudController.AddHideLock(_key, area);
        Leave();
    }
}
