using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Hud;

/// <summary>
/// Lets a counter fade while it has nothing to tell: whoever just walks about sees the island. It comes back when something flies to it,
/// when a window or a lesson needs it, and when the mouse nears the upper edge. It keeps its place meanwhile.
/// </summary>
public sealed class QuietCounter : Component
{
    private const float StaysSeconds = 4;
    private const float ComeSeconds = 0.2f;
    private const float GoSeconds = 0.8f;

    /// <summary>As a share of the height of the screen.</summary>
    private const float NearEdge = 0.1f;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly HudController _hudController = null!;

    private double _leavesAt;

    public HudAreaBaseComponent Area { get; set; } = null!; // set by the scene

    /// <summary>What of it fades.</summary>
    public List<CanvasGroup> Sights { get; } = [];

    public float Alpha { get; private set; } = 1;

    /// <summary>It has something to tell, and stays long enough to be read.</summary>
    public void Speak() => _leavesAt = Time.UnscaledNow + StaysSeconds;

    /// <summary>Whoever arrives sees first what they have.</summary>
    protected override void OnEnable() => Speak();

    protected override void OnUpdate()
    {
        if (IsNeeded) Speak();
        var (wanted, seconds) = Time.UnscaledNow < _leavesAt ? (1, ComeSeconds) : (0, GoSeconds);
        if (Alpha == wanted) return;
        Alpha = Math.Clamp(Alpha + (MathF.Sign(wanted - Alpha) * Time.UnscaledDelta / seconds), 0, 1);
        foreach (var sight in Sights) sight.Alpha = Alpha;
    }

    /// <summary>Fingers can't ask for it by coming near.</summary>
    private bool IsNeeded => !Input.HasMouse || Area.HasNews || IsMouseNear || IsPartOfWindow;

    private static bool IsMouseNear => Input.MousePosition.Y > Screen.Size.Y * (1 - NearEdge);

    private bool IsPartOfWindow => Area.Transform.Parent != _hudController.Transform
        || _hudController.Transform.Parent != _hudController.DefaultLayer
        || (Area.IsShown() && _popupManager.IsAnyPopupOpen() && !_popupManager.HidesCounters);
}
