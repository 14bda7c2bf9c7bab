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
    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private bool _isSending;

    /// <summary>What a complaint is about. That goes out with it, and has nothing to do with other letters, which have none.</summary>
    private string? _report;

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
        _report = _zendeskManager.GetCustomFields().GetValueOrDefault(ZendeskTicketKeys.REPORT_INFO);
        ShowDraft();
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
        if (PlayersWords.IsBlank(text))
        {
            Say("support.write.empty");
            return;
        }
        _isSending = true;
        SendButton.Interactable = false; // Enter would send it again
        Keep(""); // and so would a window that is opened meanwhile
        _zendeskManager.Write(text.Trim(), isSent =>
        {
            // On a bad line that takes minutes. What was written since is for the next letter.
            _isSending = false;
            if (isSent && _zendeskManager.Draft == text) Keep("");
            if (!this.IsAlive() || IsClosing)
            {
                if (!isSent) TakeBack(text);
                return;
            }
            if (!isSent) Keep(Field.Text);
            Say(isSent ? "support.write.sent" : "support.write.failed");
            if (isSent && Field.Text == text) Field.SetQuietly("");
            SendButton.Interactable = Field.Text != "";
        });
    }

    private void Keep(string text)
    {
        if (_report == null) _zendeskManager.Draft = text;
    }

    /// <summary>After the window was closed: it waits before what was written since. A complaint says by itself what it is about.</summary>
    private void TakeBack(string text)
    {
        var open = PopupManager.GetActivePopup<WriteLetterPopup>();
        var since = open is { _report: null } ? open.Field.Text : _zendeskManager.Draft; // another letter may be on its way from there
        string?[] parts = [text, _report, since];
        _zendeskManager.Draft = string.Join("\n\n", parts.Where(part => !string.IsNullOrEmpty(part)));
        open?.ShowDraft();
        if (_tooltip.IsAlive()) _tooltip.AnimateShow("support.write.failed");
    }

    private void ShowDraft()
    {
        if (_report != null) return;
        Field.SetQuietly(_zendeskManager.Draft);
        SendButton.Interactable = !_isSending;
    }

    private void Say(string key)
    {
        Remark.Object.SetActive(true);
        Remark.SetLocalizationTextKey(key);
    }
}
