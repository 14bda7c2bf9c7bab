using BrindleCove.Framework.Ui.Animations;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Hud;

/// <summary>
/// Lets a counter fade while it has nothing to tell: whoever just walks about sees the island. It comes back when something flies to it,
/// when a window or a lesson needs it, when the mouse nears the upper edge, and after a click on the star. It keeps its place meanwhile,
/// but clicks there are for the island.
/// </summary>
public sealed class QuietCounter : Component
{
    private const float StaysSeconds = 4;
    private const float ComeSeconds = 0.2f;
    private const float GoSeconds = 0.8f;

    /// <summary>Whoever clicks on it sooner means what was there before.</summary>
    public const float SecondsToSee = 0.5f;

    /// <summary>So long a mouse that lies still means the thing to which it came, and not what has come up over that.</summary>
    private const float SecondsToAim = 4;

    /// <summary>As a share of its full sight. Whatever is fainter comes anew.</summary>
    private const float HardlyThere = 0.5f;

    /// <summary>As a share of the height of the screen.</summary>
    private const float NearEdge = 0.1f;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly HudController _hudController = null!;

    private double _leavesAt;
    private double _cameAt = double.NegativeInfinity;
    private Vector2? _aim; // where the mouse was then, unless it was about a window
    private bool _isLeft = true;

    public HudAreaBaseComponent Area { get; set; } = null!; // set by the scene

    /// <summary>What of it fades, and what takes its clicks.</summary>
    public List<CanvasGroup> Sights { get; } = [];

    public float Alpha { get; private set; } = 1;

    /// <summary>Nothing keeps it any longer than it takes to read it.</summary>
    public bool IsLeaving => Alpha > 0 && !IsNeeded;

    /// <summary>It comes for news, for lessons, into windows that ask for it and to whoever looks for it, not for each change.</summary>
    public bool IsShy { get; set; }

    /// <summary>Windows ask for what it counts, so it stands beside them.</summary>
    public bool IsSpent { get; set; } = true;

    /// <summary>It has something to tell, and stays long enough to be read.</summary>
    public void Speak() => _leavesAt = Time.UnscaledNow + StaysSeconds;

    /// <summary>What it counts comes or goes.</summary>
    public void TellChange()
    {
        if (!IsShy) Speak();
    }

    /// <summary>Whoever arrives sees first what they have.</summary>
    protected override void OnEnable() => TellChange();

    protected override void OnUpdate()
    {
        if (IsNeeded) Speak();
        var (wanted, seconds) = Time.UnscaledNow < _leavesAt ? (1, ComeSeconds) : (0, GoSeconds);
        if (_isLeft && wanted == 1 && Alpha < HardlyThere)
            (_cameAt, _aim) = (Time.UnscaledNow, _popupManager.IsAnyPopupOpen() ? null : Input.MousePosition);
        _isLeft = wanted == 0;
        if (Alpha != wanted) Alpha = Alpha.Toward(wanted, Time.UnscaledDelta / seconds);
        var takesClicks = Alpha == 1 && Time.UnscaledNow >= _cameAt + SecondsToSee && !IsMeantForIsland;
        foreach (var sight in Sights) (sight.Alpha, sight.BlocksTouches) = (Alpha, takesClicks);
    }

    private bool IsMeantForIsland => _hudController.IsWorkUnderPointer || (HasComeUnderMouse && _hudController.IsItemUnderPointer());

    /// <summary>Asked first: whatever lies on the island is searched for the other answer.</summary>
    private bool HasComeUnderMouse => Input.MousePosition == _aim && Time.UnscaledNow < _cameAt + SecondsToAim
        && Sights.Exists(static sight => UIUtils.GetWorldRect(sight.Rect()).Contains(Input.MousePosition));

    /// <summary>Fingers can't ask for it by coming near.</summary>
    private bool IsNeeded => !Input.HasMouse || Area.HasNews || IsInWindow || IsMouseNear || (!IsShy && IsSpent && IsBesideWindow);

    /// <summary>Up there a mouse calls for the counters.</summary>
    public static bool IsNearEdge(Vector2 pixels) => pixels.Y > Screen.Size.Y * (1 - NearEdge);

    private bool IsMouseNear => IsNearEdge(Input.MousePosition) && !_hudController.IsWorkUnderPointer;

    private bool IsInWindow => Area.IsLent || (IsSpent && !_hudController.IsBehindWindows);

    private bool IsBesideWindow => Area.IsShown() && _popupManager.IsAnyPopupOpen() && !_popupManager.HidesCounters;
}
