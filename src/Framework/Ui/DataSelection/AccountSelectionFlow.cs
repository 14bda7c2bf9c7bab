using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Ui.DataSelection;

/// <summary>The player has signed in to an account that leads to another game.</summary>
internal sealed class AccountSelectionFlow(DataSelectionPopup popup, UserSelectionPopupData data) : ISelectionFlow
{
    private bool _isChosen;

    public string TitleKey => Texts + "title";
    public string DescriptionKey => Texts + "description";
    public string RemoteKey => "ui.popup.dataselection.account";
    public string[] Replacements => data.vt.GetNameReplacement();
    public bool CanClose => true;
    private string Texts => $"ui.popup.dataselection.{data.type.ToString().ToLowerInvariant()}.";

    public void Begin() { }

    /// <summary>Whoever could only switch and stays here loses nothing, so there is nothing to decline.</summary>
    public void ChooseLocal()
    {
        if (data.type == SelectionPopUpTypes.Switch) popup.Inform("switch.choose.device", Replacements, () => Choose(true));
        else AskToGive("merge.choose.device", () => Choose(true), data.dataRemote);
    }

    public void ChooseRemote()
    {
        if (data.type == SelectionPopUpTypes.Merge) AskToGive("merge.choose.remote", () => Choose(false), data.dataLocal);
        else if (data.IsLocalSafe) popup.AskBack("switch.choose.safe", Replacements, () => Choose(false), isLoss: false);
        else AskToGive("switch.choose.remote", () => Choose(false), data.dataLocal);
    }

    public void Cancel() => popup.CloseIfOpen();

    /// <summary>Also when somebody else has closed the window: the player must not stay signed in to half of an account.</summary>
    public void End()
    {
        if (!_isChosen) data.cancelFunction?.Invoke();
    }

    private void Choose(bool isLocal)
    {
        _isChosen = true;
        data.chooseFunction(isLocal);
        popup.CloseIfOpen();
    }

    /// <param name="given">The game that ends here. The question names its player.</param>
    private void AskToGive(string choice, Action accepted, IReadOnlyDictionary<string, SerializableData> given) =>
        popup.AskBack(
            choice, [.. Replacements, PlayerPlaceholders.Name, popup.NameOf(given)], accepted, message: "ui.popup.dataselection.given");
}
