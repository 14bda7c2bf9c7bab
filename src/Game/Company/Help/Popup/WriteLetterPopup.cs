using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Help.Popup;

/// <summary>A letter to whoever looks after the backend. It says who that is, and what goes along.</summary>
public sealed class WriteLetterPopup : BrcBasePopup
{
    [Inject] private readonly ZendeskManager _zendeskManager = null!;
    [Inject] private readonly UnsentLetters _unsentLetters = null!;
    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private bool _isSending;

    /// <summary>The letter that is on its way, as long as the field shows it or what the player has made of it since.</summary>
    private string? _sent;

    /// <summary>What a complaint is about. That goes out with it, and has nothing to do with other letters, which have none.</summary>
    private string? _report;

    /// <summary>A complaint that couldn't be sent. The field shows it until the player closes the window.</summary>
    private string? _unsentReport;

    public InputField Field { get; set; } = null!; // all of these are set by the template
    public VelButton SendButton { get; set; } = null!;

    /// <summary>For games that share their backend: how its keeper finds this one.</summary>
    public LocalizedLabelUI Number { get; set; } = null!;
    public PlayerNumber OwnNumber { get; set; } = null!;

    /// <summary>What came of it.</summary>
    public LocalizedLabelUI Remark { get; set; } = null!;

    public override void OnClose()
    {
        base.OnClose();
        if (_unsentReport is { } report)
        {
            _unsentLetters.Forget(report);
            if (!PlayersWords.IsBlank(Field.Text)) _unsentLetters.TakeBack(_unsentLetters.SetOut(Field.Text, _report));
        }

        _unsentLetters.Save();
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        _report = _zendeskManager.GetCustomFields().GetValueOrDefault(ZendeskTicketKeys.REPORT_INFO);
        ShowDraft();
        SendButton.Clicked.Add(Send);
        Field.Changed.Add(_ =>
        {
            Keep();
            if (Field.Text == "") ShowDraft();
            SendButton.Interactable = !_isSending; // after a letter, for the next one
        });
        Number.Object.SetActive(_userManager.IsBackendShared());
        Remark.Object.SetActive(false);
    }

    private DraftField DraftField => field ??= new(Field);

    private void Send()
    {
        var text = Field.Text;
        if (PlayersWords.IsBlank(text))
        {
            Say("support.write.empty");
            return;
        }
        (_isSending, _sent) = (true, text);
        SendButton.Interactable = false; // Enter would send it again
        Keep(); // or a window that is opened meanwhile would do so, too
        if (_unsentReport is { } before) _unsentLetters.Forget(before);
        _unsentReport = null;
        var letter = _unsentLetters.SetOut(text, _report);
        _zendeskManager.Write(text.Trim(), isSent => OnAnswer(letter, isSent));
    }

    /// <summary>On a bad line that takes minutes. What was written since is for the next letter.</summary>
    private void OnAnswer(string letter, bool isSent)
    {
        var (isOpen, sent) = (this.IsAlive() && !IsClosing, _sent);
        (_isSending, _sent) = (false, null);
        if (!isSent && (!isOpen || sent == null)) TakeBack(letter);
        else if (!isSent && _report != null) _unsentReport = letter;
        else
        {
            if (!isSent) Keep(); // first: forgetting writes the disk, which has to hold the letter in one way or the other
            _unsentLetters.Forget(letter);
            if (isSent && isOpen) TakeOut(sent);
        }
        if (!isOpen) return;
        Say(isSent ? "support.write.sent" : "support.write.failed");
        SendButton.Interactable = Field.Text != "";
    }

    /// <summary>What was written behind it stays, and so does what the player has made of it.</summary>
    private void TakeOut(string? sent)
    {
        var since = DraftField.After(sent);
        if (since != DraftField.Text) DraftField.Show(since);
    }

    private void Keep()
    {
        if (_report == null) _unsentLetters.Draft = DraftField.After(_sent);
    }

    /// <summary>The field no longer shows it.</summary>
    private void TakeBack(string letter)
    {
        _unsentLetters.TakeBack(letter);
        if (PopupManager.GetActivePopup<WriteLetterPopup>() is { _report: null } open) open.ShowDraft();
        if (_tooltip.IsAlive()) _tooltip.AnimateShow("support.write.failed");
    }

    private void ShowDraft()
    {
        _sent = null;
        DraftField.Show(_report == null ? _unsentLetters.Draft : "");
        SendButton.Interactable = !_isSending;
    }

    private void Say(string key)
    {
        Remark.Object.SetActive(true);
        Remark.SetLocalizationTextKey(key);
    }
}
