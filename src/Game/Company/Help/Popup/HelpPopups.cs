/*
 * Runs the help popups: a window of ways to go on, pages of tips, the list of letters with their
 * answers, and the form for a new letter. ZendeskSupportPopup opens the other three through
 * PopupManager, and each sets up its buttons or first content in OnStart, by when its template
 * must have set the parts used there. Letters are read and sent through ZendeskManager, which
 * replies by callback, so a callback that changes its popup first checks that the popup is still
 * there.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Services.SupportService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.AccountDeletion;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Economy.Gems;

namespace BrindleCove.Game.Company.Help.Popup;

/// <summary>The ways to help: tips, answers, a letter, and the pages of the house.</summary>
public sealed class ZendeskSupportPopup : BrcBasePopup
{
    private const string DeletionSetting = "DeleteAccountEnableAndroid";

    [Inject] private readonly ZendeskManager _zendeskManager = null!;
    [Inject] private readonly UserManager _userManager = null!;

    public VelButton InfoAndTipsButton { get; set; } = null!; // all of these are set by the template
    public VelButton MyTicketsButton { get; set; } = null!;
    public VelButton SendATicketButton { get; set; } = null!;
    public VelButton TermOfUseButton { get; set; } = null!;
    public VelButton PrivacyPolicyButton { get; set; } = null!;
    public VelButton DeleteAccountButton { get; set; } = null!;

    /// <summary>On the red disc.</summary>
    public Label NewCommentText { get; set; } = null!;
    public Label VersionText { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        InfoAndTipsButton.Clicked.Add(() => PopupManager.Show<TipsPopup>());
        MyTicketsButton.Clicked.Add(() => PopupManager.Show<AnswersPopup>());
        SendATicketButton.Clicked.Add(() => PopupManager.Show<WriteLetterPopup>());
        TermOfUseButton.Clicked.Add(() => PopupManager.Show(new HousePagePopupData("ui.popup.terms")));
        PrivacyPolicyButton.Clicked.Add(() => PopupManager.Show(new HousePagePopupData("ui.popup.privacy")));
        DeleteAccountButton.Clicked.Add(() => PopupManager.Show(new PopupData(nameof(DeleteAccountPopup))));
        // The setting is read once, as the popup starts, so a later change shows only when the
        // popup is opened anew.
        DeleteAccountButton.Object.SetActive(_userManager.IsSettingOn(DeletionSetting));
        VersionText.Text = "Brindle Cove " + App.Version;
        Listen<ZendeskCommentUpdatedSignal>(ShowCount);
        ShowCount();
        // The list itself is not needed here. This window shows only what the manager keeps,
        // HasWritten and UpdateCount, and draws them again when the signal comes.
        _zendeskManager.ReadLetters(_ => { });
    }

    /// <summary>There is no way to an empty letterbox.</summary>
    private void ShowCount()
    {
        MyTicketsButton.Object.SetActive(_zendeskManager.HasWritten);
        // The label sits on the disc, so its parent is switched off at a count of zero and no disc
        // with "0" is seen.
        NewCommentText.Transform.Parent!.Object.SetActive(_zendeskManager.UpdateCount > 0);
        NewCommentText.Text = _zendeskManager.UpdateCount.ToString(CultureInfo.InvariantCulture);
    }
}

/// <summary>Short pages about how things work here.</summary>
public sealed class TipsPopup : BrcBasePopup
{
    private const string TipKey = "support.tip.";

    /// <summary>It speaks of neighbours, and is kept from whoever wants none.</summary>
    private const int TipOfCompany = 11;

    /// <summary>It leads to a setting that only those have to whom gems are offered.</summary>
    private const int TipOfGems = 12;

    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly CompanySwitch _companySwitch = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    /// <summary>
    /// An index into _tips that starts at 0, whereas the tips themselves are numbered from 1.
    /// </summary>
    private int _page;
    private List<int> _tips = [];

    public Label TipTitle { get; set; } = null!; // all of these are set by the template
    public Label TipText { get; set; } = null!;
    public Label PageText { get; set; } = null!;
    public VelButton NextButton { get; set; } = null!;
    public VelButton PreviousButton { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        // Each tip has a title key and a text key, so only the titles are counted. The range below
        // takes the tips to be numbered from 1 without a gap.
        var count = (_localizationManager.GetLocalizationKeysWithPrefix(TipKey) ?? [])
            .Count(key => key.EndsWith(".title", StringComparison.Ordinal));
        // Tips left out here take no page. With 12 titles, company off and gems on, _tips holds 1
        // to 10 and 12, so tip 12 is at index 10 and its page reads "11/11".
        _tips = [.. Enumerable.Range(1, count)
            .Where(tip => (tip != TipOfCompany || _companySwitch.IsOn) && (tip != TipOfGems || _gemOffers.AreOn))];
        NextButton.Clicked.Add(() => Show(_page + 1));
        PreviousButton.Clicked.Add(() => Show(_page - 1));
        Show(0);
    }

    protected override void OnUpdate()
    {
        // Keys count only while no other popup lies on top. Show hides the button at either end,
        // so asking whether it is active also keeps the page within range.
        if (PopupManager.Uppermost != this) return;
        if (Input.KeyDown(Key.Right) && NextButton.Object.ActiveSelf) Show(_page + 1);
        else if (Input.KeyDown(Key.Left) && PreviousButton.Object.ActiveSelf) Show(_page - 1);
    }

    /// <summary>
    /// The index is not checked here, so callers must keep it between 0 and the last tip.
    /// </summary>
    private void Show(int page)
    {
        _page = page;
        // The key is built from the tip's own number, not from the page: tip 12 gives
        // "support.tip.12", to which ".title" and ".text" are added.
        var key = string.Create(CultureInfo.InvariantCulture, $"{TipKey}{_tips[page]}");
        TipTitle.Text = _localizationManager.GetLocalizedString(key + ".title");
        TipText.Text = _localizationManager.GetLocalizedString(key + ".text");
        PageText.Text = string.Create(CultureInfo.InvariantCulture, $"{page + 1}/{_tips.Count}");
        NextButton.Object.SetActive(page < _tips.Count - 1);
        PreviousButton.Object.SetActive(page > 0);
    }
}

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
        // By the time the reply comes the popup may be closing or gone, and then no row is made
        // and nothing is noted as read.
        if (!this.IsAlive() || IsClosing) return;
        var questions = list?.questions ?? [];
        Remark.Object.SetActive(questions.Count == 0);
        Remark.SetLocalizationTextKey(list == null ? "ui.popup.noconnection.text" : "support.answers.none");
        foreach (var question in questions) Add(question);
        this.ShrinkTo(Letters);
        // This comes after the rows, whose flags are taken from isNew. After a failed read it is
        // left out, since the player has seen no answers.
        if (list != null) _zendeskManager.NoteRead();
    });

    private void Add(Question question)
    {
        var letter = HelpTemplates.Letter.Create(Letters.Content);
        letter.Asked.Text = question.text ?? "";
        // A null answer means that none has come yet: the row says so in the colour of a hint. An
        // empty answer would count as one and be shown as it is.
        letter.Answered.Text = question.answer ?? _localizationManager.GetLocalizedString(Waiting);
        letter.Answered.Color = question.answer == null ? Ink.Hint : Ink.Paper;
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

/// <summary>A letter to whoever looks after the backend. It says who that is, and what goes along.</summary>
public sealed class WriteLetterPopup : BrcBasePopup
{
    [Inject] private readonly ZendeskManager _zendeskManager = null!;

    /// <summary>
    /// True from the moment a letter is handed over until the reply. It keeps typing in the
    /// meantime from enabling the button.
    /// </summary>
    private bool _isSending;

    public InputField Field { get; set; } = null!; // all of these are set by the template
    public VelButton SendButton { get; set; } = null!;
    public LocalizedLabelUI Honest { get; set; } = null!;
    public LocalizedLabelUI HonestAnswer { get; set; } = null!;

    /// <summary>For games that share their backend: how its keeper finds this one.</summary>
    public LocalizedLabelUI Number { get; set; } = null!;
    public PlayerNumber OwnNumber { get; set; } = null!;

    /// <summary>What came of it.</summary>
    public LocalizedLabelUI Remark { get; set; } = null!;

    /// <summary>
    /// Whoever opened the popup may have left a callback in its data. It runs on closing whether or
    /// not a letter was sent.
    /// </summary>
    public override void OnClose()
    {
        base.OnClose();
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        SendButton.Clicked.Add(Send);
        Field.Changed.Add(_ => SendButton.Interactable = !_isSending); // after a letter, for the next one
        // Both stay hidden until there is something to say: the number until the backend proves to
        // be shared, the remark until the first call of Say.
        Number.Object.SetActive(false);
        Remark.Object.SetActive(false);
        _zendeskManager.ReadLetters(list =>
        {
            // A failed read, an isShared of null and one of false all end here, and the popup
            // keeps the texts it began with.
            if (!this.IsAlive() || list?.isShared != true) return;
            Honest.SetLocalizationTextKey("support.write.shared");
            HonestAnswer.SetLocalizationTextKey("support.write.back");
            Number.Object.SetActive(true);
        });
    }

    private void Send()
    {
        // Blanks at both ends are dropped, so a letter of nothing but spaces counts as empty and
        // is not sent.
        var text = Field.Text.Trim();
        if (text.Length == 0)
        {
            Say("support.write.empty");
            return;
        }
        LoadingPanel.Show();
        _isSending = true;
        SendButton.Interactable = false; // Enter would send it again
        _zendeskManager.Write(text, isSent =>
        {
            // These two steps come before the check below, because the loading panel is not part
            // of this popup and would stay up if the popup had closed in the meantime.
            _isSending = false;
            LoadingPanel.Hide();
            if (!this.IsAlive() || IsClosing) return;
            Say(isSent ? "support.write.sent" : "support.write.failed");
            // After a success the button stays off until the player types again. After a failure
            // it comes back at once for another try.
            SendButton.Interactable = !isSent; // every word is still there
            // The field must be emptied without raising Changed, as its handler would enable the
            // button again over an empty field.
            if (isSent) Field.SetQuietly("");
        });
    }

    private void Say(string key)
    {
        Remark.Object.SetActive(true);
        Remark.SetLocalizationTextKey(key);
    }
}
