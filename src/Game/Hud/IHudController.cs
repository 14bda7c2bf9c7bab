namespace BrindleCove.Game.Hud;

/// <summary>
/// The counters and buttons round the screen. Whoever wants some of them hidden or untouched adds a lock under a name of their
/// own, and removes it when they are done.
/// </summary>
public interface IHudController
{
    /// <summary>While anybody holds a lock, nothing there can be touched.</summary>
    void AddInteractableLockToAll(string key);
    void RemoveInteractableLockFromAll(string key);

    /// <summary>Undone with <see cref="RemoveInteractableLockFromAll"/>.</summary>
    void AddInteractableLockToOthers(string key, params IReadOnlyList<HudAreaType> omittedHudAreaTypes);

    /// <inheritdoc cref="AddInteractableLockToOthers"/>
    void AddInteractableLock(string key, HudAreaType hudAreaType);

    /// <summary>While anybody holds a lock, they are out of sight.</summary>
    void AddHideLockToAll(string key);
    void RemoveHideLockFromAll(string key);

    /// <summary>Out of sight at once, without a movement. A lock must keep them there.</summary>
    void SetHiddenAll();

    /// <summary>Into sight at once, but for those that are locked.</summary>
    void SetShownAll();

    /// <summary>Undone with <see cref="RemoveHideLockFromAll"/>.</summary>
    void AddHideLockToOthers(string key, params IReadOnlyList<HudAreaType> omittedHudAreaTypes);
    void AddHideLock(string key, HudAreaType hudAreaType);
    void RemoveHideLock(string key, HudAreaType hudAreaType);

    /// <summary>Somebody wants it hidden. What is seen follows a frame later.</summary>
    bool IsHudAreaHidden(HudAreaType hudAreaType);
    bool IsEveryHudAreaHidden();

    /// <summary>They give way to what stands before the island. Who can't see them can't touch them.</summary>
    /// <param name="share">1: nothing of them is left to see.</param>
    void Fade(float share);

    /// <summary>
    /// Lifts the counters over open windows, until <see cref="SetHudLayerToPrevious"/>. Those that are to be hidden vanish at once.
    /// </summary>
    void SetHudLayerInFrontOfPopups();

    /// <summary>
    /// Lowers them under open windows, also until <see cref="SetHudLayerToPrevious"/>: only that takes back either of the two.
    /// </summary>
    void SetHudLayerToDefault();
    void SetHudLayerToPrevious();

    /// <summary>Lends areas to a window that has a place for them.</summary>
    void SetHudAreasParent(RectTransform parent, params IReadOnlyList<HudAreaType> hudAreaTypes);
    void ResetHudAreasParent(params IReadOnlyList<HudAreaType> hudAreaTypes);

    /// <summary>It is one of them, or part of one.</summary>
    bool IsHudElement(SceneObject element);
}

public static class HudExtensions
{
    /// <summary>While a window is open, these counters lie before it, and all others are out of sight.</summary>
    public static void ShowOverWindow(this IHudController hud, string key, params IReadOnlyList<HudAreaType> counters)
    {
        hud.AddHideLockToOthers(key, counters);
        hud.SetHudLayerInFrontOfPopups();
    }

    /// <summary>That window closes.</summary>
    public static void LeaveWindow(this IHudController hud, string key)
    {
        hud.RemoveHideLockFromAll(key);
        hud.SetHudLayerToPrevious();
    }
}
