/*
 * Joins the chat list, the energy card, the request filter and the message field into one tab.
 * OnEnable starts InitializeUI until one run has finished, and from then on only fetches newer
 * lines. What is typed goes into the message manager's draft with each change, leaves through
 * Submit, and comes back through TakeBack when sending fails. While the player may not write, a
 * countdown stands in place of the field and its button.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Company.Clans.Popup.Shared;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>Where the clan talks, and where one asks for energy.</summary>
public sealed class ClanChatTab : ClanPopupTab
{
    private const float PaleAlpha = 0.45f;
    private const int LinesOfFullChat = 200;

    [Inject] private readonly ClanMessageManager _clanMessageManager = null!;
    [Inject] private readonly ClanReportManager _clanReportManager = null!;
    [Inject] private readonly ClanErrorHandler _errorHandler = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    /// <summary>
    /// Turns true only after Fill has run to its end. Hiding the tab midway leaves it false, so the
    /// next OnEnable fills the list from the start.
    /// </summary>
    private bool _isUIInitialized;

    public ClanChatList List { get; set; } = null!; // all of these are set by the template
    public ClanEnergyCard EnergyCard { get; set; } = null!;
    public Toggle RequestFilterToggle { get; set; } = null!;
    public InputField MessageField { get; set; } = null!;
    public VelButton SendMessageButton { get; set; } = null!;
    public SceneObject ChatBlocked { get; set; } = null!;
    public ClockParts ChatBlockedCountdown { get; set; } = null!;
    public VelButton ChatBlockedInfoButton { get; set; } = null!;

    protected override DeedMenu? Menu => List.ChatContextItem;

    /// <summary>
    /// Made on first use, because the template sets MessageField only after this object has been
    /// constructed.
    /// </summary>
    private DraftField DraftField => field ??= new(MessageField);

    /// <summary>For makers, like <see cref="DebugFillChat"/>: says what stands in the field, or else what time it is.</summary>
    public void DebugSubmit() =>
        Submit(PlayersWords.IsBlank(MessageField.Text) ? Write(Timestamp.GetServerTimeInSeconds()) : MessageField.Text);

    /// <summary>Says so much that one has to scroll.</summary>
    public void DebugFillChat()
    {
        // Says "0" to "199", each through Submit like a typed line.
        for (var line = 0; line < LinesOfFullChat; line++) Submit(Write(line));
    }

    protected override void OnStart()
    {
        // Comes before KeepDraft listens, so filling the field here isn't taken for typing.
        ShowDraft();
        MessageField.Changed.Add(KeepDraft);
        MessageField.Submitted.Add(_ => SubmitMessageField());
        SendMessageButton.Clicked.Add(SubmitMessageField);
        RequestFilterToggle.Changed.Add(FilterRequests);
        ChatBlockedInfoButton.Clicked.Add(ChatBlockedInfoClicked);
        Listen<ClanMessageBlockSignal>(CheckMessageBlocking);
        // The signal tells only of later changes, so the present state is asked for once here.
        CheckMessageBlocking();
    }

    // An unfinished start ended with the hidden room.
    protected override void OnEnable()
    {
        if (_isUIInitialized) List.AddNewer();
        else StartRoutine(InitializeUI());
    }

    protected override void OnDestroy() => _signalBus.Fire(new ClanAreaRefreshNotificationTriggerSignal());

    private static string Write(long number) => number.ToString(CultureInfo.InvariantCulture);

    private IEnumerator InitializeUI()
    {
        yield return null;
        yield return List.Fill();
        _isUIInitialized = true;
        EnergyCard.NoteSeen();
    }

    private void FilterRequests(bool isOn) => _signalBus.Fire(new ClanHelpFilterSignal(isOn));
    private void ChatBlockedInfoClicked() => _popupManager.Show<ClanChatBlockedPopup>();

    /// <summary>Who writes a line may want to write another.</summary>
    private void SubmitMessageField()
    {
        Submit(MessageField.Text);
        StartRoutine(FocusField());
    }

    private IEnumerator FocusField()
    {
        yield return null;
        if (_popupManager.Uppermost is ClanPopup) MessageField.Focus(); // else they read that it couldn't be sent
    }

    private void Submit(string text)
    {
        if (PlayersWords.IsBlank(text)) return;
        // A filter left on would keep the list to requests, and the player wouldn't see the line
        // they send.
        RequestFilterToggle.IsOn = false;
        // Has to come before Say: a failure reported at once puts the words back into the field,
        // and clearing it afterwards would wipe them.
        MessageField.Text = "";
        _soundManager.PlaySoundIfExists("clanMessageSend");
        var line = text.Trim();
        // The callback keeps its own trimmed line, so each failure gives back the right words even
        // when several lines are under way.
        _clanMessageManager.Say(line, error => TakeBack(line, error));
    }

    private void TakeBack(string line, ApiException error)
    {
        // The draft outlives this tab. If no tab exists when the error comes, the words wait there
        // until the next one's OnStart shows them.
        _clanMessageManager.Draft.TakeBack(line);
        Scenes.First<ClanChatTab>(inactive: true)?.ShowDraft(); // they may have opened the window anew
        _errorHandler.Handle(error);
    }

    private void KeepDraft(string text)
    {
        _clanMessageManager.Draft.Text = DraftField.Text;
        // ShowDraft refreshes the send button as well, so its look follows the field on both
        // branches.
        if (text == "") ShowDraft();
        else RefreshMessageButton();
    }

    private void ShowDraft()
    {
        DraftField.Show(_clanMessageManager.Draft.Text);
        RefreshMessageButton();
    }

    private void RefreshMessageButton()
    {
        var plane = SendMessageButton.Object.Get<Image>()!;
        // Only the look changes. A pale button still takes clicks, and Submit itself turns blank
        // text away.
        plane.Color = Color.White.WithAlpha(PlayersWords.IsBlank(MessageField.Text) ? PaleAlpha : 1);
    }

    private void CheckMessageBlocking()
    {
        var isBlocked = _clanReportManager.IsClanMessageBlocked();
        ChatBlocked.SetActive(isBlocked);
        MessageField.Object.SetActive(!isBlocked);
        SendMessageButton.Object.SetActive(!isBlocked);
        // The end of the countdown asks the manager again instead of taking the block for over; if
        // it still holds, a new countdown starts.
        if (isBlocked) ChatBlockedCountdown.Count(_clanReportManager.GetRemainingClanMessageBlockDuration(), CheckMessageBlocking);
    }
}
