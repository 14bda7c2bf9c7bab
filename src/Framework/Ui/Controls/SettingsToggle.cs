namespace BrindleCove.Framework.Ui.Controls;

/// <summary>A switch whose two looks fade into each other. A button that has room between the rims glides along.</summary>
public sealed class SettingsToggle : Component
{
    /// <summary>Left free at each end.</summary>
    public const float RimWidth = 4;
    private const float AnimationSeconds = 0.32f;

    private readonly List<Tweener> _running = [];
    private Action? _onClick;
    private bool _isEnabled;

    public Graphic ButtonOnImage = null!; // all of these are set by the template
    public Graphic ButtonOffImage = null!;
    public Button Button = null!;

    public void Initialize()
    {
        _isEnabled = true;
        Button.Clicked.Add(OnClick);
    }

    /// <summary>Called after each click.</summary>
    public void RegisterOnClick(Action onClick) => _onClick = onClick;
    public bool IsToggleEnabled() => _isEnabled;

    public void OnClick()
    {
        EnableToggle(!_isEnabled);
        _onClick?.Invoke();
    }

    /// <summary>Changes the state without telling anybody.</summary>
    public void EnableToggle(bool isEnabled)
    {
        _isEnabled = isEnabled;
        StopMoving();
        var knob = (RectTransform)Button.Transform;
        var reach = (((RectTransform)Transform).Rect.Width / 2) - (knob.Rect.Width / 2) - RimWidth;
        _running.Add(knob.AnchorTo(new(isEnabled ? reach : -reach, 0), AnimationSeconds)); // wherever the pivot of the switch is
        _running.Add(ButtonOnImage.FadeTo(isEnabled ? 1 : 0, AnimationSeconds));
        _running.Add(ButtonOffImage.FadeTo(isEnabled ? 0 : 1, AnimationSeconds));
    }

    protected override void OnDestroy() => StopMoving();

    private void StopMoving()
    {
        foreach (var tween in _running) tween.Kill();
        _running.Clear();
    }
}
