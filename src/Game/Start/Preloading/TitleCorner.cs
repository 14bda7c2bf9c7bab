using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Game.Hud.Popup;

namespace BrindleCove.Game.Start.Preloading;

/// <summary>What else one may want before the game begins: to set something to one's liking, or to leave.</summary>
public sealed class TitleCorner : Component
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;

    public VelButton SettingsButton { get; set; } = null!; // both are set by the scene
    public VelButton QuitButton { get; set; } = null!;

    protected override void OnStart()
    {
        SettingsButton.Clicked.Add(() => _popupManager.Show(new SettingsPopupData()));
        QuitButton.Clicked.Add(() => _quitHelper.QuitGame("Title"));
    }
}
