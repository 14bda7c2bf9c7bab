using System.Collections;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Hud.Areas;

public sealed class SettingsArea : HudAreaBaseComponent
{
    /// <summary>Large windows are closed just where the button lies. A second click there isn't meant for the settings.</summary>
    private const float SecondsOfDoubleClick = 0.8f;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ISupportDesk _supportDesk = null!;

    private Vector2 _touched;
    private double _closedHereAt = double.MinValue;
    private bool _isSecondClick;

    public Button Button = null!; // both are set by the scene

    /// <summary>Somebody has answered the player, and they haven't read it.</summary>
    public SceneObject SupportMessageWarning = null!;

    public override void RefreshView() => SupportMessageWarning.SetActive(_supportDesk.UpdateCount > 0);

    protected override void OnEnable()
    {
        Listen<ZendeskCommentUpdatedSignal>(RefreshView);
        Listen<AnyScreenInteractionStartedSignal>(signal =>
            (_touched, _isSecondClick) = (signal.TouchedPos, Time.UnscaledNow < _closedHereAt + SecondsOfDoubleClick));
        Listen<PopupHideStartedSignal>(signal =>
        {
            var buttons = new List<VelButton>();
            signal.Popup.Object.GetAll(buttons, below: true);
            if (IsTouched(Button) && buttons.Exists(IsTouched)) _closedHereAt = Time.UnscaledNow;
        });
        StartRoutine(Activate());
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Button.Clicked.RemoveAll();
    }

    private bool IsTouched(Button button) => UIUtils.GetWorldRect(button.RectTransform).Contains(_touched);

    private void Open()
    {
        if (!_isSecondClick) _popupManager.QueueOnce(new SettingsPopupData());
        _isSecondClick = false;
    }

    private IEnumerator Activate()
    {
        while (!_popupManager.IsReady()) yield return null;
        Button.Clicked.Replace(Open);
        RefreshView();
    }
}
