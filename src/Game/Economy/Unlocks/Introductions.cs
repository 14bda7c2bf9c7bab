using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Economy.Unlocks;

/// <summary>
/// What the cove has beside its story introduces itself once in a player's life. From then on it waits until somebody looks for it.
/// </summary>
public sealed class Introductions : IInitializable
{
    private const string Prefix = "Introduced";

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>Under what they are noted, by the name of their window.</summary>
    private readonly Dictionary<string, string> _waiting = new(StringComparer.Ordinal);

    public void Initialize() => _signalBus.Subscribe<PopupShowStartedSignal>(signal =>
    {
        if (!_waiting.Remove(signal.Popup.Data.Name, out var topic)) return;
        End(topic);
        _popupManager.RemoveAllPopupTypeFromQueue(signal.Popup.Data.Name); // the player may have found it before it came
    });

    /// <param name="topic">The name of its window, or what it was queued as.</param>
    public bool IsOver(string topic) => _unlockManager.IsUnlocked(Prefix, topic);

    /// <summary>From now on this waits to be looked for.</summary>
    public void End(string topic) => _unlockManager.SetUnlocked(Prefix, topic);

    /// <summary>Shows the window when the player has a moment for it, unless they know what it is about.</summary>
    /// <param name="window">Comes unasked from now on.</param>
    /// <param name="topic">Where one window speaks of several things, each has a name of its own.</param>
    /// <returns>False: they do, or look at it just now.</returns>
    public bool Queue(BasePopupData window, string? topic = null)
    {
        topic ??= window.Name;
        _waiting.Remove(window.Name); // what it was to speak of before may have gone without a moment
        if (IsOver(topic) || _popupManager.IsOpen(window.Name)) return false;
        _popupManager.RemoveAllPopupTypeFromQueue(window.Name);
        _waiting[window.Name] = topic;
        window.ComesUnasked = true;
        _popupManager.Queue(window);
        return true;
    }
}
