using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Story.Guides;

/// <summary>An arrow beside something on the screen. It goes along with it, also where the window changes its size.</summary>
public sealed class UIArrowComponent : Component
{
    private const float Size = 0.9f;

    [Inject] private readonly PopupManager _popupManager = null!;

    private Action? _onClickCallback;
    private RectTransform? _transformToFollow;
    private HudAreaBaseComponent? _area;
    private Vector2 _offset;

    public Button Button { get; set; } = null!; // set by the template

    public void Init(Action? onClickCallback) => _onClickCallback = onClickCallback;

    /// <param name="target">What it points at.</param>
    /// <param name="offset">From the middle of the target, as a share of its size.</param>
    public void SetTransformToFollow(RectTransform target, Vector2 offset)
    {
        (_transformToFollow, _offset, _area) = (target, offset, target.Object.GetAbove<HudAreaBaseComponent>());
        Transform.ScaleTo(Size, 0.5f).Eased(Ease.OutBack).On(Transform);
    }

    public void ClearTransformToFollow() => _transformToFollow = null;

    protected override void OnEnable() => Button.Clicked.Replace(OnButtonClick);

    protected override void OnDisable() => Button.Clicked.RemoveAll();

    protected override void OnUpdate()
    {
        if (!_transformToFollow.IsAlive()) return;
        var rect = UIUtils.GetWorldRect(_transformToFollow);
        Transform.Position = new(rect.Center + (_offset * rect.Size), 0);
        var isGoalSeen = _area?.IsShown() != false
            && (!_popupManager.IsAnyPopupOpen() || _transformToFollow.Object.GetAbove<BasePopup>() != null);
        Button.Object.SetActive(isGoalSeen);
    }

    /// <summary>It may be shown again later, and then it still belongs to its button.</summary>
    private void OnButtonClick()
    {
        Object.SetActive(false);
        _onClickCallback?.Invoke();
    }
}
