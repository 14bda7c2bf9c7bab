using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>
/// Tells the player that the disk is full. Whoever is in the game already may play on for a while, with the Escape key; the window comes
/// back and says what that costs. The loading screen goes no further: they have to make room and start again.
/// </summary>
public sealed class DiskFullPopup : GamePopup<DiskFullPopupData>
{
    /// <summary>For who plays on although nothing is saved.</summary>
    internal const string UnsavedText = "ui.popup.diskfull.unsaved";

    private static readonly PerGame<bool> Fired = new();

    [Inject] private readonly QuitHelper _quitHelper = null!;

    /// <summary>It is open or about to open, and once is enough.</summary>
    public static bool IsFired { get => Fired.Value; internal set => Fired.Value = value; }

    /// <summary>Whoever is clicking through the game just then doesn't mean to end it.</summary>
    public override bool ComesByItself => true;

    private LocalizedLabelUI Text { get; set; } = null!; // set by the template

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(DiskFullPopup), b =>
    {
        var popup = b.Popup<DiskFullPopup>(width: 760, height: 440, "ui.popup.diskfull.title");
        popup.Frame().CloseButton.Object.SetActive(false);
        popup.Text = b.Text(popup.Body, TextStyle.Body, "ui.popup.diskfull.text");
        // Only a click quits, as nothing may be saved: whoever closes windows with the Enter key hasn't read it.
        b.Button<VelButton>(popup.Footer, ButtonColor.Red, "ui.popup.diskfull.quit").Clicked.Add(popup.OnOutsideClick);
        return popup;
    });

    public override void OnOutsideClick() => _quitHelper.QuitGame(nameof(DiskFullPopup));

    public override void OnClose()
    {
        base.OnClose();
        IsFired = false;
    }

    protected override void OnStart()
    {
        if (!JsonSupport.EnableWrite && !Scenes.IsLoaded(SceneNames.Preloader)) Text.SetLocalizationTextKey(UnsavedText);
        LogManager.sendLogErrorEvent("Disk full popup opened with reason: " + Data.ErrorType);
    }
}

public sealed class DiskFullPopupData(DiskFullPopupData.Type errorType) : PopupData(nameof(DiskFullPopup))
{
    public enum Type
    {
        /// <summary>There is no room for the reserve.</summary>
        AllocationError = 0,

        /// <summary>A write needed a part of the reserve.</summary>
        BufferUsed = 1,
    }

    public Type ErrorType => errorType;
}
