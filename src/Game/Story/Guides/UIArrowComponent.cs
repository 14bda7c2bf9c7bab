using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Story.Guides;

/// <summary>An arrow beside something on the screen. It goes along with it.</summary>
public sealed class UIArrowComponent : Component
{
    private const float Size = 0.9f;

    [Inject] private readonly PopupManager _popupManager = null!;

    private Action? _onClickCallback;
    private Transform? _transformToFollow;
    private Vector3 _offset;

    public Button Button { get; set; } = null!; // set by the template

    public void Init(Action? onClickCallback) => _onClickCallback = onClickCallback;

    public void SetTransformToFollow(Transform target, Vector3 offset)
    {
        (_transformToFollow, _offset) = (target, offset);
        Transform.ScaleTo(Size, 0.5f).Eased(Ease.OutBack).On(Transform);
    }

    public void ClearTransformToFollow() => _transformToFollow = null;

    protected override void OnEnable()
    {
        Button.Clicked.RemoveAll();
        Button.Clicked.Add(OnButtonClick);
    }

    protected override void OnDisable() => Button.Clicked.RemoveAll();

    protected override void OnUpdate()
    {
        if (!_transformToFollow.IsAlive()) return;
        Transform.Position = _transformToFollow!.Position + _offset;
        Button.Object.SetActive(!_popupManager.IsAnyPopupOpen() || _transformToFollow.Object.GetAbove<BasePopup>() != null); // no window lies over its goal
    }

    private void OnButtonClick()
    {
        Object.SetActive(false);
        ClearTransformToFollow();
        _onClickCallback?.Invoke();
    }
}
