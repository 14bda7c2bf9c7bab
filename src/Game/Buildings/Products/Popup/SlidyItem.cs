using BrindleCove.Framework.Content.Configuration;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>Rises and grows under the finger, and goes back when it is let go.</summary>
public class SlidyItem : Component
{
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    private Vector2? _defaultPos; // both are known once it has risen
    private Vector3? _defaultScale;
    private bool _isUp;

    public RectTransform SlidyTransform { get; set; } = null!; // what moves; both are set by the template

    /// <summary>If it can't be seen when the finger leaves, everything is back at once.</summary>
    public SceneObject Icon { get; set; } = null!;

    /// <summary>How far it rises.</summary>
    public float UpScaler { get; set; } = 50;
    public float ScaleMultiplier { get; set; } = 1.2f;
    public float Duration { get; set; } = 0.15f;

    public void MoveUp()
    {
        if (_isUp) return;
        _isUp = true;
        _defaultPos ??= SlidyTransform.AnchoredPosition;
        _defaultScale ??= SlidyTransform.LocalScale;
        MoveTo(_defaultPos.Value + new Vector2(0, UpScaler), _defaultScale.Value * ScaleMultiplier);
    }

    public void MoveDown()
    {
        _isUp = false;
        if (_defaultPos is not { } place || _defaultScale is not { } scale) return;
        if (Icon.ActiveInHierarchy) MoveTo(place, scale);
        else SnapBack();
    }

    protected override void OnStart()
    {
        if (!_configurationManager.IsReady()) return;
        UpScaler = _configurationManager.GetFloatConfiguration("Slidy.Up.Scale", UpScaler);
        ScaleMultiplier = _configurationManager.GetFloatConfiguration("Slidy.Scale.Multiplier", ScaleMultiplier);
        Duration = _configurationManager.GetFloatConfiguration("Slidy.Up.Duration", Duration);
    }

    protected override void OnEnable() => SnapBack();
    protected override void OnDisable() => SnapBack();

    private void MoveTo(Vector2 place, Vector3 scale)
    {
        Tween.Kill(SlidyTransform);
        SlidyTransform.AnchorTo(place, Duration);
        SlidyTransform.ScaleTo(scale, Duration);
    }

    private void SnapBack()
    {
        _isUp = false;
        if (_defaultPos is not { } place || _defaultScale is not { } scale) return;
        Tween.Kill(SlidyTransform);
        (SlidyTransform.AnchoredPosition, SlidyTransform.LocalScale) = (place, scale);
    }
}

/// <summary>Feels the finger itself.</summary>
public sealed class SlidyItemWithEvents : SlidyItem, IPointerDown, IPointerUp
{
    public void OnPointerDown(PointerEvent e) => MoveUp();
    public void OnPointerUp(PointerEvent e) => MoveDown();
}
