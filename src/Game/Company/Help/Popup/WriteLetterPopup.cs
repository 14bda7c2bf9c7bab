using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Company.Help.Popup;

/// <summary>A letter to whoever looks after the backend. It says who that is, and what goes along.</summary>
public sealed class WriteLetterPopup : BrcBasePopup
{
    [Inject] private readonly ZendeskManager _zendeskManager = null!;
    [Inject] private readonly IUserManager _userManager = null!;

    private bool _isSending;

    /// <summary>It goes out with what it is about, which has nothing to do with other letters.</summary>
    private bool _isReport;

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
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        _isReport = _zendeskManager.IsCustomFieldSet(ZendeskTicketKeys.REPORT_INFO);
        if (!_isReport) Field.SetQuietly(_zendeskManager.Draft);
        SendButton.Clicked.Add(Send);
        Field.Changed.Add(text =>
        {
            Keep(text);
            SendButton.Interactable = !_isSending; // after a letter, for the next one
        });
        Number.Object.SetActive(_userManager.IsBackendShared());
        Remark.Object.SetActive(false);
    }

    private void Send()
    {
        var text = Field.Text;
        if (string.IsNullOrWhiteSpace(text))
        {
            Say("support.write.empty");
            return;
        }
        _isSending = true;
        SendButton.Interactable = false; // Enter would send it again
        _zendeskManager.Write(text.Trim(), isSent =>
        {
            // On a bad line that takes minutes. What was written since is for the next letter.
            _isSending = false;
            if (isSent && _zendeskManager.Draft == text) Keep("");
            if (!this.IsAlive() || IsClosing) return;
            Say(isSent ? "support.write.sent" : "support.write.failed");
            if (isSent && Field.Text == text) Field.SetQuietly("");
            SendButton.Interactable = Field.Text != "";
        });
    }

    private void Keep(string text)
    {
        if (!_isReport) _zendeskManager.Draft = text;
    }

    private void Say(string key)
    {
        Remark.Object.SetActive(true);
        Remark.SetLocalizationTextKey(key);
    }
}
