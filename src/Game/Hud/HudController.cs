using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Moments;

namespace BrindleCove.Game.Hud;

/// <summary>Passes locks on to the areas below it, and knows in front of what they lie.</summary>
public sealed class HudController : Component, IHudController, IInterruptible
{
    public const string HudTag = "HUD";
    private const string HudControllerTestHide = nameof(HudControllerTestHide);
    private const string HudControllerTestInteractable = nameof(HudControllerTestInteractable);

    private readonly List<HudAreaBaseComponent> _hudAreaBaseComponents = [];
    private readonly Stack<Transform> _oldLayerStack = new();

    /// <summary>Where the areas belong that hang elsewhere for now.</summary>
    private readonly Dictionary<HudAreaBaseComponent, HudPlace> _homes = [];

    /// <summary>Fades all of them.</summary>
    public CanvasGroup CanvasGroup = null!; // all of these are set by the scene
    public RectTransform DefaultLayer = null!;
    public RectTransform InFrontOfPopupsLayer = null!;

    /// <summary>
    /// The player works on the island right where the counters stand: those neither come for the mouse nor take its clicks.
    /// </summary>
    public bool IsWorkUnderPointer { get; set; }

    /// <summary>The mouse is where the counters stand, and something on the island lies there, too.</summary>
    public Func<bool> IsItemUnderPointer { get; set; } = () => false;

    /// <summary>The object or something above it belongs to the counters and buttons.</summary>
    public static bool IsHudObject(SceneObject element)
    {
        for (var place = element.Transform; place != null; place = place.Parent)
            if (place.Object.Tag == HudTag) return true;
        return false;
    }

    /// <summary>False while a window has lifted them over itself.</summary>
    public bool IsBehindWindows => Transform.Parent == DefaultLayer;

    /// <summary>Without those that this player doesn't have yet.</summary>
    public IEnumerable<HudAreaBaseComponent> ShownAreas =>
        _hudAreaBaseComponents.Where(area => area.IsShown() && area.Object.ActiveInHierarchy);

    /// <summary>Where it lands. Buttons that came later go before the counters.</summary>
    public HudAreaBaseComponent? FindTaker(ExchangeData exchange) => _hudAreaBaseComponents.FindLast(area => area.Takes(exchange));

    public bool IsHudElement(SceneObject element) => IsHudObject(element);

    public void AddHideLock(string key, HudAreaType hudAreaType)
    {
        foreach (var area in _hudAreaBaseComponents)
            if (area.HudAreaType == hudAreaType) area.HideLockBin.Add(key);
    }

    public void RemoveHideLock(string key, HudAreaType hudAreaType)
    {
        foreach (var area in _hudAreaBaseComponents)
            if (area.HudAreaType == hudAreaType) area.HideLockBin.Remove(key);
    }

    public void AddHideLockToAll(string key) => AddHideLockToOthers(key);

    public void RemoveHideLockFromAll(string key)
    {
        foreach (var area in _hudAreaBaseComponents) area.HideLockBin.Remove(key);
    }

    public void AddHideLockToOthers(string key, params IReadOnlyList<HudAreaType> omittedHudAreaTypes)
    {
        foreach (var area in _hudAreaBaseComponents)
            if (!omittedHudAreaTypes.Contains(area.HudAreaType)) area.HideLockBin.Add(key);
    }

    public void AddInteractableLockToAll(string key) => AddInteractableLockToOthers(key);

    public void RemoveInteractableLockFromAll(string key)
    {
        foreach (var area in _hudAreaBaseComponents) area.InteractableLockBin.Remove(key);
    }

    public void AddInteractableLockToOthers(string key, params IReadOnlyList<HudAreaType> omittedHudAreaTypes)
    {
        foreach (var area in _hudAreaBaseComponents)
            if (!omittedHudAreaTypes.Contains(area.HudAreaType)) area.InteractableLockBin.Add(key);
    }

    public void AddInteractableLock(string key, HudAreaType hudAreaType)
    {
        foreach (var area in _hudAreaBaseComponents)
            if (area.HudAreaType == hudAreaType) area.InteractableLockBin.Add(key);
    }

    /// <summary>These and the following are for makers, as those of <see cref="HudAreaBaseComponent"/>.</summary>
    public void AddTestHideLock() => AddHideLockToAll(HudControllerTestHide);
    public void RemoveTestHideLock() => RemoveHideLockFromAll(HudControllerTestHide);
    public void AddTestInteractableLock() => AddInteractableLockToAll(HudControllerTestInteractable);
    public void RemoveTestInteractableLock() => RemoveInteractableLockFromAll(HudControllerTestInteractable);

    /// <summary>Lets go of everybody's locks without a transition.</summary>
    public void ResetAllLocks()
    {
        foreach (var area in _hudAreaBaseComponents)
        {
            area.HideLockBin.Reset();
            area.ShowLockBin.Reset();
            area.InteractableLockBin.Reset();
        }
    }

    /// <summary>The player asks what they have: counters that have faded or left come back for a while.</summary>
    public void CallCounters() => _hudAreaBaseComponents.ForEach(area => area.SpeakUp());

    public void SetShownAll() => _hudAreaBaseComponents.ForEach(area => area.SetShown());
    public void SetHiddenAll() => _hudAreaBaseComponents.ForEach(area => area.SetHidden());
    public void AnimateShowAll() => _hudAreaBaseComponents.ForEach(area => area.AnimateShow());
    public void AnimateHideAll() => _hudAreaBaseComponents.ForEach(area => area.AnimateHide());

    public bool IsHudAreaHidden(HudAreaType hudAreaType)
    {
        foreach (var area in _hudAreaBaseComponents)
            if (area.HudAreaType == hudAreaType) return area.HideLockBin.IsLocked();
        throw new ArgumentException($"No area \"{hudAreaType}\"");
    }

    public bool IsEveryHudAreaHidden() => _hudAreaBaseComponents.TrueForAll(area => area.HideLockBin.IsLocked());

    public void Fade(float share)
    {
        CanvasGroup.Alpha = 1 - share;
        CanvasGroup.BlocksTouches = CanvasGroup.Interactable = share < 0.5f; // buttons have keys, too
    }

    public void SetHudLayerInFrontOfPopups()
    {
        SetHudLayer(InFrontOfPopupsLayer);
        foreach (var area in _hudAreaBaseComponents)
            if (area.HideLockBin.IsLocked()) area.LeaveAtOnce(); // or it would lie over the window for which it makes way
    }

    public void SetHudLayerToDefault() => SetHudLayer(DefaultLayer);

    public void SetHudLayerToPrevious()
    {
        // When the game ends, the layer may be gone before the window that lifted the counters.
        if (_oldLayerStack.TryPop(out var layer) && layer.IsAlive()) Transform.SetParent(layer, keepWorld: false);
    }

    public void SetHudAreasParent(RectTransform parent, params IReadOnlyList<HudAreaType> hudAreaTypes)
    {
        foreach (var area in _hudAreaBaseComponents)
        {
            if (!hudAreaTypes.Contains(area.HudAreaType)) continue;
            Tween.Kill(area.Rect(), complete: true); // it may still be on its way in the row
            _homes.TryAdd(area, HudPlace.Of(area.Rect()));
            area.Transform.SetParent(parent);
            area.CheckLocks();
        }
    }

    public void ResetHudAreasParent(params IReadOnlyList<HudAreaType> hudAreaTypes)
    {
        foreach (var area in _hudAreaBaseComponents)
        {
            if (!hudAreaTypes.Contains(area.HudAreaType) || !_homes.Remove(area, out var home)) continue;
            area.Transform.SetParent(Transform, keepWorld: false);
            home.Restore(area.Rect());
            area.CheckLocks();
        }

        Object.Get<HudFit>()?.Fit(); // the window may have another size by now
    }

    /// <summary>Counters stay, but lead nowhere.</summary>
    public void LockInterrupt()
    {
        foreach (var area in _hudAreaBaseComponents)
            (area.IsCounter ? area.InteractableLockBin : area.HideLockBin).Add(IInterruptible.SCENE_INTERRUPT_LOCK_KEY);
    }

    public void UnlockInterrupt()
    {
        RemoveHideLockFromAll(IInterruptible.SCENE_INTERRUPT_LOCK_KEY);
        RemoveInteractableLockFromAll(IInterruptible.SCENE_INTERRUPT_LOCK_KEY);
    }

    protected override void OnEnable()
    {
        _hudAreaBaseComponents.Clear();
        Object.GetAll(_hudAreaBaseComponents, below: true, inactive: true);
        SetShownAll();
    }

    private void SetHudLayer(RectTransform layer)
    {
        _oldLayerStack.Push(Transform.Parent!);
        Transform.SetParent(layer, keepWorld: false);
    }

    private sealed record HudPlace(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 Position, Vector2 Size)
    {
        public static HudPlace Of(RectTransform rect) =>
            new(rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition, rect.SizeDelta);

        public void Restore(RectTransform rect)
        {
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (AnchorMin, AnchorMax, Pivot);
            (rect.SizeDelta, rect.AnchoredPosition) = (Size, Position);
            rect.LocalScale = Vector3.One; // a clip may have held another one when it left
        }
    }
}
