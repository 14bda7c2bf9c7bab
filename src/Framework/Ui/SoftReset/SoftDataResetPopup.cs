/*
 * Shows what a soft reset gives the player and reports back when it is closed. Register builds the
 * template with an empty row and an OK button, OnStart fills the row with one item per reward, and
 * OnClose invokes the callback in Data.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.SoftReset;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.SoftReset;

/// <summary>Tells a player that they begin anew, and what they got for it.</summary>
public sealed class SoftDataResetPopup : BrcBasePopup
{
    [Inject] private readonly DataManager _dataManager = null!;

    public VelButton OkButton = null!; // both are set by the template
    public Row ItemRoot = null!;

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(SoftDataResetPopup), b =>
    {
        var popup = b.Popup<SoftDataResetPopup>(760, 0, "ui.popup.softreset.title", RibbonColor.Teal);
        popup.Frame().CloseButton.Object.SetActive(false);
        b.Text(popup.Body, TextStyle.Body, "ui.popup.softreset.text");
        popup.ItemRoot = b.Row(popup.Body, 24);
        popup.OkButton = b.Button(popup.Footer, ButtonColor.Green, "ui.popup.generic.text.ok");
        popup.AcceptButton = popup.OkButton;
        return popup;
    });

    /// <summary>
    /// Empty, so that Escape doesn't dismiss the popup. The close button is hidden for the same
    /// effect, which leaves OK to confirm it.
    /// </summary>
    public override void OnEscapePressed() { }

    public override void OnClose()
    {
        base.OnClose();
        if (!IsDestroying) Data.Callback?.Invoke(); // the game ends: they may not have read it
    }

    protected override void OnStart()
    {
        OkButton.Clicked.Add(OnOkButtonClick);
        // The rewards are worked out from the data as it stands when the popup starts.
        foreach (var reward in SoftDataReset.GetResetRewards(_dataManager))
            SoftDataResetPopupItem.Template.Create(ItemRoot.Transform).Show(reward);
    }

    private void OnOkButtonClick() => PopupManager.Hide(this);
}
