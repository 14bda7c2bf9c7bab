using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Notices;

namespace BrindleCove.Framework.Ui.DataSelection;

/// <summary>The player links an account that belongs to another save.</summary>
internal sealed class AccountSelectionFlow(DataSelectionPopup popup, UserSelectionPopupData data) : ISelectionFlow
{
    private const string Texts = DataSelectionPopup.QuestionTexts;

    private bool _isChosen;

    public string TitleKey => $"ui.popup.dataselection.{data.type.ToString().ToLowerInvariant()}.title";
    public string DescriptionKey => $"ui.popup.dataselection.{data.type.ToString().ToLowerInvariant()}.description";
    public string RemoteKey => "ui.popup.dataselection.account";
    public string[] Replacements => data.vt.GetNameReplacement();
    public bool CanClose => true;

    public void Begin() { }

    /// <summary>Switching back to what is here already loses nothing, so there is nothing to decline.</summary>
    public void ChooseLocal()
    {
        if (data.type == SelectionPopUpTypes.Switch) Inform("switch.choose.device", () => Choose(true));
        else AskToGive("merge.choose.device", () => Choose(true), data.dataRemote);
    }

    public void ChooseRemote()
    {
        if (data.type == SelectionPopUpTypes.Merge) AskToGive("merge.choose.remote", () => Choose(false), data.dataLocal);
        else if (data.IsLocalSafe)
            popup.AskBack("switch.choose.safe", Texts + "switch.choose.safe.definition", Replacements, () => Choose(false), isLoss: false);
        else AskToGive("switch.choose.remote", () => Choose(false), data.dataLocal);
    }

    public void Cancel() => popup.Close();

    /// <summary>Also when somebody else has closed the window: the player must not stay signed in to half of an account.</summary>
    public void End()
    {
        if (!_isChosen) data.cancelFunction?.Invoke();
    }

    private void Choose(bool isLocal)
    {
        _isChosen = true;
        data.chooseFunction(isLocal);
        popup.Close();
    }

    /// <param name="given">The game that ends here. The question names its player.</param>
    private void AskToGive(string texts, Action accepted, IReadOnlyDictionary<string, SerializableData> given) =>
        popup.AskBack(texts, "ui.popup.dataselection.given", [.. Replacements, "Player", popup.NameOf(given)], accepted);

    private void Inform(string texts, Action accepted) => popup.PopupManager.Show(new ConfirmationPopupData(
        $"{Texts}{texts}.title", $"{Texts}{texts}.definition", Replacements, Texts + "choose.button.ok", accepted));
}
