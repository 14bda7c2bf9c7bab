using BrindleCove.Framework.Ui.Arranging;

namespace BrindleCove.Game.Story.Guides;

/// <summary>An arrow that hangs over something on the map.</summary>
public sealed class WorldArrowComponent : Component
{
    private Action? _onClickCallback;
    private Vector3 _place;

    public Button Button { get; set; } = null!; // set by the template

    /// <summary>Shows what lies there under the fog; not every arrow does.</summary>
    public Image? Goal { get; set; }

    public void Init(Action? onClickCallback, Vector3 place) => (_onClickCallback, _place) = (onClickCallback, place);

    public void Follow(Camera camera, Vector2 canvasSize) =>
        this.Rect().AnchoredPosition = UIUtils.WorldToCanvasPointAnchoredCenter(_place, camera, canvasSize);

    protected override void OnEnable()
    {
        Button.Clicked.RemoveAll();
        Button.Clicked.Add(OnButtonClick);
    }

    protected override void OnDisable() => Button.Clicked.RemoveAll();

    private void OnButtonClick() => _onClickCallback?.Invoke();
}
