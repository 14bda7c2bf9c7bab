using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Ui.Notices;

namespace BrindleCove.Framework.Ui.DataSelection;

/// <summary>The player links an account that belongs to another save.</summary>
internal sealed class AccountSelectionFlow(DataSelectionPopup popup, UserSelectionPopupData data) : ISelectionFlow
{
    private const string Texts = "ui.popup.confirmation.vendor.connection.";

    public string TitleKey => $"ui.popup.dataselection.{data.type.ToString().ToLowerInvariant()}.title";
    public string DescriptionKey => $"ui.popup.dataselection.{data.type.ToString().ToLowerInvariant()}.description";
    public string[] Replacements => ["VendorType", "VendorType." + data.vt.ToCachedString()];
    public bool CanClose => true;

    public void Begin() { }

    /// <summary>Switching back to what is here already loses nothing, so there is nothing to decline.</summary>
    public void ChooseLocal()
    {
        if (data.type == SelectionPopUpTypes.Switch) Inform("switch.choose.device", () => Choose(true));
        else Ask("merge.choose.device", () => Choose(true));
    }

    public void ChooseRemote() =>
        Ask(data switch
        {
            { type: SelectionPopUpTypes.Merge } => "merge.choose.remote",
            { IsLocalSafe: true } => "switch.choose.safe",
            _ => "switch.choose.remote",
        }, () => Choose(false));

    public void Cancel() => data.cancelFunction?.Invoke();

    private void Choose(bool isLocal)
    {
        data.chooseFunction(isLocal);
        popup.Close();
    }

    private void Ask(string texts, Action accepted) => popup.PopupManager.Show(new ConfirmationPopupData(
        $"{Texts}{texts}.title", $"{Texts}{texts}.definition", Replacements, Texts + "choose.button.ok", accepted, Texts + "choose.button.no", null,
        isReversedColor: true, ConfirmationPopupData.EscapeAction.CallDecline));

    private void Inform(string texts, Action accepted) => popup.PopupManager.Show(new ConfirmationPopupData(
        $"{Texts}{texts}.title", $"{Texts}{texts}.definition", Replacements, Texts + "choose.button.ok", accepted));
}
