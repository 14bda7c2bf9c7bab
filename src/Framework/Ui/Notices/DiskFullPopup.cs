using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>Tells the player that the disk is full. From here the game can only be ended.</summary>
public sealed class DiskFullPopup : BrcBasePopup
{
    [Inject] private readonly QuitHelper _quitHelper = null!;

    static DiskFullPopup() => ProcessState.Reset += () => IsFired = false;

    /// <summary>It has been asked for in this process, and once is enough.</summary>
    public static bool IsFired { get; internal set; }

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(DiskFullPopup), b =>
    {
        var popup = b.Popup<DiskFullPopup>(width: 760, height: 440, "ui.popup.diskfull.title");
        popup.Frame().CloseButton.Object.SetActive(false);
        b.Text(popup.Body, TextStyle.Body, "ui.popup.diskfull.text");
        b.Button<VelButton>(popup.Footer, ButtonColor.Red, "ui.popup.diskfull.quit").Clicked.Add(popup.OnOutsideClick);
        return popup;
    });

    public override void OnOutsideClick() => _quitHelper.QuitGame(nameof(DiskFullPopup));

    protected override void OnStart() =>
        LogManager.sendLogErrorEvent("Disk full popup opened with reason: " + ((DiskFullPopupData)Data).ErrorType);
}
