/*
 * Lists the player's letters once ZendeskManager has replied. The callback in OnStart sets the
 * remark, adds a row for each question, fits the popup to the rows and last of all hands the list
 * to NoteRead.
 */
using BrindleCove.Framework.Backend.Services.SupportService;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Company.Help.Popup;

/// <summary>The player's letters, and what they were answered.</summary>
public sealed class AnswersPopup : BrcBasePopup
{
    private const string Waiting = "support.answers.waiting";

    [Inject] private readonly ZendeskManager _zendeskManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public ScrollView Letters { get; set; } = null!; // both are set by the template
    public LocalizedLabelUI Remark { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart() => _zendeskManager.ReadLetters(list =>
    {
        // The reply may come after the player has closed the popup. Going on would touch parts
        // that are gone and note letters as read that were not shown.
        if (!this.IsAlive() || IsClosing) return;
        var questions = list?.questions ?? [];
        Remark.Object.SetActive(questions.Count == 0);
        // A null list gets the text for a missing connection, an empty one the text for no
        // letters. With questions the remark is hidden.
        Remark.SetLocalizationTextKey(list == null ? "ui.popup.noconnection.text" : "support.answers.none");
        foreach (var question in questions) Add(question);
        this.ShrinkTo(Letters);
        if (list != null) _zendeskManager.NoteRead(list);
    });

    private void Add(Question question)
    {
        var letter = HelpTemplates.Letter.Create(Letters.Content);
        letter.Asked.Text = question.text ?? "";
        letter.Answered.Text = question.answer ?? _localizationManager.GetLocalizedString(Waiting);
        letter.Answered.Color = question.answer == null ? Ink.Hint : Ink.Paper;
        // isNew may be null, which counts as not new.
        letter.NewFlag.SetActive(question.isNew == true);
    }
}

/// <summary>A letter and its answer in the list.</summary>
public sealed class LetterRow : Component
{
    public Label Asked { get; set; } = null!; // all of these are set by the template
    public Label Answered { get; set; } = null!;
    public SceneObject NewFlag { get; set; } = null!;
}
