using BrindleCove.Game.MiniGames;

namespace BrindleCove.Game.Hud;

/// <summary>Passes locks on to the areas below it, and knows in front of what they lie.</summary>
public sealed class HudController : Component, IHudController, IInterruptible
{
    public const string HudTag = "HUD";
    private const string SceneInterrupt = "SceneInterrupt";

    private readonly List<HudAreaBaseComponent> _hudAreaBaseComponents = [];
    private readonly Stack<Transform> _oldLayerStack = new();

    /// <summary>Fades all of them.</summary>
    public CanvasGroup CanvasGroup = null!; // all of these are set by the scene
    public RectTransform DefaultLayer = null!;
    public RectTransform InFrontOfPopupsLayer = null!;

    /// <summary>The object or something above it belongs to the counters and buttons.</summary>
    public static bool IsHudObject(SceneObject element)
    {
        for (var place = element.Transform; place != null; place = place.Parent)
            if (place.Object.Tag == HudTag) return true;
        return false;
    }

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

    public void SetShownAll() => _hudAreaBaseComponents.ForEach(area => area.SetShown());
    public void SetHiddenAll() => _hudAreaBaseComponents.ForEach(area => area.SetHidden());
    public void AnimateShowAll() => _hudAreaBaseComponents.ForEach(area => area.AnimateShow());
    public void AnimateHideAll() => _hudAreaBaseComponents.ForEach(area => area.AnimateHide());

    public bool IsHudAreaHidden(HudAreaType hudAreaType) =>
        (_hudAreaBaseComponents.Find(area => area.HudAreaType == hudAreaType) ?? throw new ArgumentException($"No area \"{hudAreaType}\""))
        .HideLockBin.IsLocked();

    public bool IsEveryHudAreaHidden() => _hudAreaBaseComponents.TrueForAll(area => area.HideLockBin.IsLocked());

    public void SetHudLayerInFrontOfPopups() => SetHudLayer(InFrontOfPopupsLayer);
    public void SetHudLayerToDefault() => SetHudLayer(DefaultLayer);

    public void SetHudLayerToPrevious()
    {
        if (_oldLayerStack.TryPop(out var layer)) Transform.SetParent(layer, keepWorld: false);
    }

    public void SetHudAreasParent(RectTransform parent, params IReadOnlyList<HudAreaType> hudAreaTypes)
    {
        foreach (var area in _hudAreaBaseComponents)
            if (hudAreaTypes.Contains(area.HudAreaType)) area.Transform.SetParent(parent);
    }

    public void ResetHudAreasParent(params IReadOnlyList<HudAreaType> hudAreaTypes) => SetHudAreasParent((RectTransform)Transform, hudAreaTypes);

    public void LockInterrupt() => AddHideLockToAll(SceneInterrupt);
    public void UnlockInterrupt() => RemoveHideLockFromAll(SceneInterrupt);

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
}
