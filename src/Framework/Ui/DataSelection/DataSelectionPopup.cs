/*
 * Shows two versions of a save and leaves the meaning of a choice to an ISelectionFlow. OnStart
 * picks the flow by the type of Data, takes the texts from it, fills both summaries and connects
 * the buttons. Clicks then go straight to the flow; the account flow comes back through AskBack or
 * Inform, and acts only when the player accepts. Closing ends the flow first and then runs the
 * callback of the data.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Ui.DataSelection;

/// <summary>Shows two copies of the save side by side. The player keeps one.</summary>
public sealed class DataSelectionPopup : GamePopup<DataSelectionPopupDataBase>
{
    [Inject] private UserManager _userManager = null!;
    [Inject] private FreshStart _freshStart = null!;
    [Inject] private LocalizationManager _localizationManager = null!;
    /// <summary>
    /// Without a binding, NameOf returns an empty name and Describe leaves face, name and level
    /// untouched; coins and gems are still filled in.
    /// </summary>
    [Inject(Optional = true)] private IPlayerFaces? _faces = null;

    private ISelectionFlow? _flow;

    public VelButton ChooseLocalButton = null!; // all of these are set by the template
    public VelButton ChooseCloudButton = null!;
    public LocalizedLabelUI TitleLocalizedLabelUI = null!;
    public LocalizedLabelUI InfoLocalizedLabelUI = null!;
    public SaveSummary Local = null!;
    public SaveSummary Remote = null!;
    public Button CloseButton = null!;

    /// <summary>What a player knows a save by.</summary>
    public sealed record SaveSummary(LocalizedLabelUI Heading, Image Face, Label NameText, Label LevelText, Label CoinText, Label GemText);

    /// <summary>
    /// Doesn't close the window itself but asks the flow, and does nothing until OnStart has set
    /// one.
    /// </summary>
    public override void OnCrossPressed() => _flow?.Cancel();
    public override void OnEscapePressed() => _flow?.Cancel();

    public override void OnClose()
    {
        base.OnClose();
        // The flow settles here what was left undecided: the account flow calls its cancelFunction
        // unless a choice was made. That is skipped when the popup is being destroyed.
        if (!IsDestroying) _flow?.End();
        // Runs even while destroying, and after End. DataSelectionController relies on it to ask
        // an unanswered question again.
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        // A new kind of data needs its own arm here, or opening throws before a text or button is
        // set.
        _flow = Data switch
        {
            LoadDataSelectionPopupData load => new LoadSelectionFlow(this, load, _userManager, _freshStart),
            UserSelectionPopupData user => new AccountSelectionFlow(this, user),
            _ => throw new InvalidOperationException($"Nobody knows what to do with a {Data.GetType().Name}"),
        };

        TitleLocalizedLabelUI.SetLocalizationTextKey(_flow.TitleKey, _flow.Replacements);
        InfoLocalizedLabelUI.SetLocalizationTextKey(_flow.DescriptionKey, _flow.Replacements);
        Remote.Heading.SetLocalizationTextKey(_flow.RemoteKey);
        Describe(Data.dataLocal, Local);
        Describe(Data.dataRemote, Remote);
        Wire(_flow);
        // Comes last, so that a flow which acts at once finds texts, summaries and buttons in
        // place.
        _flow.Begin();
    }

    private void Wire(ISelectionFlow flow)
    {
        ChooseLocalButton.Clicked.Add(flow.ChooseLocal);
        ChooseCloudButton.Clicked.Add(flow.ChooseRemote);
        CloseButton.Object.SetActive(flow.CanClose);
    }

    /// <summary>By which the player knows whose save it is.</summary>
    internal string NameOf(IReadOnlyDictionary<string, SerializableData> records) => _faces?.NameOf(CommonOf(records)) ?? "";

    /// <summary>Before a choice holds.</summary>
    /// <param name="choice">Names it in the keys of the texts.</param>
    /// <param name="replacements">For the placeholders of the message.</param>
    /// <param name="accepted">The player means it.</param>
    /// <param name="message">Its key, if it isn't the choice's own.</param>
    /// <param name="isLoss">A game ends with it.</param>
    internal void AskBack(string choice, string[] replacements, Action accepted, string? message = null, bool isLoss = true) =>
        PopupManager.Show(new ConfirmationPopupData(
            TitleOf(choice), message ?? MessageOf(choice), replacements, QuestionTexts.Accept, accepted, QuestionTexts.Decline, null,
            isReversedColor: isLoss));

    /// <summary>For a choice with which nothing is lost.</summary>
    internal void Inform(string choice, string[] replacements, Action accepted) =>
        PopupManager.Show(new ConfirmationPopupData(TitleOf(choice), MessageOf(choice), replacements, QuestionTexts.Accept, accepted));

    /// <summary>
    /// For "switch.choose.safe" the key is the Connection prefix followed by
    /// "switch.choose.safe.title"; the message ends in ".definition" instead.
    /// </summary>
    private static string TitleOf(string choice) => $"{QuestionTexts.Connection}{choice}.title";
    private static string MessageOf(string choice) => $"{QuestionTexts.Connection}{choice}.definition";

    private void Describe(IReadOnlyDictionary<string, SerializableData> records, SaveSummary summary)
    {
        _faces?.Show(CommonOf(records), summary.Face, summary.NameText, summary.LevelText);
        // Null if the save has no inventory record or one of another type; both amounts then show
        // as 0.
        var score = (records.GetValueOrDefault(WispDataConstants.WISPDATA_KEYWORD_INVENTORY) as WispInventoryData)?.Score;
        summary.CoinText.Text = AmountOf(score, ScoreType.Coin);
        summary.GemText.Text = AmountOf(score, ScoreType.Gem);
    }

    private static WispCommonData? CommonOf(IReadOnlyDictionary<string, SerializableData> records) =>
        records.GetValueOrDefault(WispDataConstants.WISPDATA_KEYWORD_COMMON) as WispCommonData;

    /// <summary>
    /// Two ways lead to 0: a null score through the ??, and a score without this key through the
    /// default of int.
    /// </summary>
    private string AmountOf(Dictionary<string, int>? score, int type) =>
        _localizationManager.GetLocalizedNumber(score?.GetValueOrDefault(InventoryKeys.Of(type)) ?? 0);
}
