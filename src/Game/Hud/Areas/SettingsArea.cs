using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Hud.Popup;

namespace BrindleCove.Game.Hud.Areas;

/// <summary>Leads to the settings.</summary>
public sealed class SettingsArea : HudAreaBaseComponent
{
    [Inject] private readonly PopupManager _popupManager = null!;

    public Button Button = null!; // set by the scene

    public override void RefreshView() { }

    protected override void OnEnable() => StartRoutine(Activate());

    protected override void OnDisable()
    {
        base.OnDisable();
        Button.Clicked.RemoveAll();
    }

    private IEnumerator Activate()
    {
        while (!_popupManager.IsReady()) yield return null;
        Button.Clicked.RemoveAll();
        Button.Clicked.Add(() => _popupManager.Queue(new SettingsPopupData()));
    }
}
