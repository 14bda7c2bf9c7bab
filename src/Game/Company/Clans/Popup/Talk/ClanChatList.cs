using System.Collections;
using BrindleCove.Framework.Backend.Blocking;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Popup.Shared;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>
/// The chat as it scrolls, the newest line below. Only what can be seen has a row, so its length costs nothing. Older lines come as soon
/// as the player reaches the first one.
/// </summary>
public sealed class ClanChatList : Component
{
    private const int PageSize = 10;
    private const int FirstPages = 5;
    private const int RowsPerFrame = 2;
    private const int MostNew = 100;
    private const float SlideSeconds = 0.25f;
    private const float FadeSeconds = 0.12f;
    private const float SecondsBeforeShrinking = 1.5f;
    private const float ShrinkSeconds = 0.3f;
    private const float NearEnd = ClanChatTemplates.RowHeight;

    [Inject] private readonly ClanChatManager _clanChatManager = null!;
    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly UserBlockManager _userBlockManager = null!;
    [Inject] private readonly ChatLineReader _reader = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    private readonly HandOnChat _hand = new();
    private readonly List<ChatLine> _leaving = []; // these wait for it, too
    private ChatLines _lines = null!; // set by OnCreate
    private bool _isFilled;
    private bool _hasOlder;
    private bool _isSliding;
    private bool _hasNewer; // they wait for the player's hand

    public VirtualList<ChatLine, ClanChatList> ChatScroll { get; set; } = null!; // all of these are set by the template
    public CanvasGroup Fade { get; set; } = null!;
    public Label Ruler { get; set; } = null!;
    public SceneObject NoMessageArea { get; set; } = null!;
    public LocalizedLabelUI NoMessageText { get; set; } = null!;
    public SceneObject Loading { get; set; } = null!;

    /// <summary>Bubbles stay within it.</summary>
    public RectTransform Window { get; set; } = null!;

    /// <summary>The bubble with what can be done to somebody.</summary>
    public DeedMenu? ChatContextItem { get; set; }

    /// <summary>How much of the chat can't be seen at a time.</summary>
    private float HiddenHeight => ChatScroll.Content.Rect.Height - ChatScroll.Viewport.Rect.Height;

    /// <summary>The player reaches for a row, or has opened the menu beside one.</summary>
    private bool IsHeld => _hand.IsAiming || ChatContextItem.IsAlive();

    /// <summary>Whoever says something wants to see it.</summary>
    private bool HasSpoken =>
        _clanChatManager.GetNewChatMessages(MostNew).Any(entry => _reader.Read(entry)?.Kind == ChatLineKind.OwnTalk);

    private bool IsAtEnd => _isSliding || ChatScroll.NormalizedPosition.Y * HiddenHeight <= NearEnd;

    /// <summary>Reads the chat as soon as it is there: a few rows in each frame, unseen until all stand.</summary>
    public IEnumerator Fill()
    {
        Loading.SetActive(true);
        Fade.Alpha = 0;
        while (!_clanChatManager.IsChatReady()) yield return null;
        _clanChatManager.ResetCursors();
        _lines.Clear();
        _isFilled = true;
        for (var page = 0; page < FirstPages; page++)
        {
            Measure(_lines.Add(_clanChatManager.GetChatContentsBefore(PageSize)));
            ChatScroll.SetItems([.. _lines.GetShown().TakeLast((page + 1) * RowsPerFrame)]);
            yield return null;
        }
        Loading.SetActive(false);
        _hasOlder = true;
        ComeIntoSight();
    }

    /// <summary>Takes in what has been said since, as soon as the player isn't about to press a button that it would push away.</summary>
    public void AddNewer()
    {
        if (!_isFilled) return;
        _hasNewer = IsHeld && !HasSpoken;
        if (_hasNewer) return;
        if (Object.ActiveInHierarchy) _clanChatManager.NoteAllRead();
        var lines = _lines.Add(_clanChatManager.GetChatContentsAfter(MostNew));
        if (lines.Count == 0) return;
        if (lines.Exists(line => line.Kind == ChatLineKind.Talk && _lines.IsShown(line))) _soundManager.PlaySoundIfExists("clanMessage");
        Measure(lines);
        var follows = IsAtEnd || lines.Exists(line => line.Kind == ChatLineKind.OwnTalk);
        Arrange();
        if (!follows) return;
        _isSliding = true;
        ChatScroll.ScrollTo(Vector2.Zero, SlideSeconds).Eased(Ease.OutQuad).OnComplete(() => _isSliding = false);
    }

    /// <summary>Something about a line has changed.</summary>
    public void Redraw(ChatLine line)
    {
        if (this.IsAlive()) CellOf(line)?.UpdateContent(line);
    }

    /// <summary>It has done its work: the player sees that, then it goes, as soon as it pulls no button from under their hand.</summary>
    public void WaitAndRemove(ChatLine line)
    {
        if (!this.IsAlive() || line.IsLeaving) return;
        line.IsLeaving = true; // the clan may tell of it once more meanwhile
        Tween.Delay(SecondsBeforeShrinking, () => _leaving.Add(line)).On(this);
    }

    protected override void OnCreate()
    {
        _lines = new(_reader, _userBlockManager);
        ChatScroll.Context = this;
        ChatScroll.LengthOf = line => line.Height;
    }

    protected override void OnStart()
    {
        Listen<ClanMessageArrivedSignal>(AddNewer);
        Listen<ClanHelpCreateSignal>(AddNewer);
        Listen<ClanHelpUpdateSignal>(CounterUpdated);
        Listen<ClanHelpDeletedSignal>(CounterDeleted);
        Listen<ClanHelpFilterSignal>(OnHelpOnlyFilter);
        Listen<UserBlockSignal>(Arrange);
        _messageManager.MessageArrived += OnMessageArrived;
    }

    // Another room hides this one, and that ends what runs here.
    protected override void OnEnable() => StartRoutine(KeepTime());

    protected override void OnDestroy() => _messageManager.MessageArrived -= OnMessageArrived;

    protected override void OnUpdate()
    {
        _hand.Follow();
        if ((_hasNewer || _leaving.Count > 0) && !IsHeld) CatchUp();
        if (_hasOlder && ChatScroll.NormalizedPosition.Y >= 1) AddOlder();
    }

    /// <summary>What has waited for the player's hand happens now.</summary>
    private void CatchUp()
    {
        if (_hasNewer) AddNewer();
        _leaving.ForEach(Shrink);
        _leaving.Clear();
    }

    private void Shrink(ChatLine line) => Tween.Value(1f, 0f, ShrinkSeconds, share =>
    {
        line.Share = share;
        CellOf(line)?.ShowShare(line);
        PushDown(ChatScroll.Items);
        ChatScroll.MeasureAgain();
    }).On(this).OnComplete(() => Remove(line));

    /// <summary>None while it is out of sight.</summary>
    private ChatCell? CellOf(ChatLine line)
    {
        for (var i = 0; i < ChatScroll.Items.Count; i++)
            if (ChatScroll.Items[i] == line) return (ChatCell?)ChatScroll.CellOf(i);
        return null;
    }

    private void ComeIntoSight()
    {
        Arrange();
        ChatScroll.NormalizedPosition = Vector2.Zero;
        Fade.FadeTo(1, FadeSeconds).On(this);
    }

    private void AddOlder()
    {
        var entries = _clanChatManager.GetChatContentsBefore(PageSize);
        _hasOlder = entries.Count > 0;
        var lines = _lines.Add(entries);
        if (lines.Count == 0) return;
        Measure(lines);
        var (before, wasShort) = (ChatScroll.Items.Count, _isSliding || HiddenHeight <= 0);
        Arrange();
        if (wasShort) ChatScroll.NormalizedPosition = Vector2.Zero;
        else if (ChatScroll.Items.Count > before)
            ChatScroll.JumpTo(ChatScroll.Items.Count - before); // what they were reading stays where it was
    }

    private void OnMessageArrived(IReadOnlyList<WispMessageInfo> messages) => AddNewer();

    private void OnHelpOnlyFilter(ClanHelpFilterSignal signal)
    {
        if (_lines.RequestsOnly == signal.HelpOnly) return;
        _lines.RequestsOnly = signal.HelpOnly;
        if (!_isFilled) return;
        _lines.Add(_clanChatManager.GetAllCountersBefore());
        Fade.FadeTo(0, FadeSeconds).On(this).OnComplete(ComeIntoSight);
    }

    private void CounterUpdated(ClanHelpUpdateSignal signal)
    {
        if (_lines.FindRequest(signal.ActiveClanCounter.Id) is not { } line) return;
        line.Entry = new(signal.ActiveClanCounter);
        Redraw(line);
        if (_reader.Read(line.Entry) == null) WaitAndRemove(line); // others have filled it
    }

    private void CounterDeleted(ClanHelpDeletedSignal signal)
    {
        if (_lines.FindRequest(signal.ActiveClanCounter.Id) is not { IsLeaving: false } line) return;
        if (!IsHeld)
        {
            Remove(line);
            return;
        }
        line.IsLeaving = true;
        Redraw(line); // without its button
        _leaving.Add(line);
    }

    private void Remove(ChatLine line)
    {
        _lines.Remove(line);
        Arrange();
    }

    private void Arrange()
    {
        if (!_isFilled) return;
        var shown = _lines.GetShown();
        PushDown(shown);
        ChatScroll.SetItems(shown);
        NoMessageArea.SetActive(shown.Count == 0);
        if (shown.Count == 0) NoMessageText.SetLocalizationTextKey(_lines.RequestsOnly ? "clan.chat.norequests" : "clan.chat.empty");
    }

    /// <summary>A few lines stand at the lower end, too.</summary>
    private void PushDown(IReadOnlyList<ChatLine> shown)
    {
        var (margin, gap) = (ChatScroll.Padding.Bottom, ChatScroll.Spacing.Y);
        var left = ChatScroll.Viewport.Rect.Height - margin + gap;
        for (var i = 0; i < shown.Count; i++) left -= shown[i].Height + gap;
        ChatScroll.Padding = ChatScroll.Padding with { Top = Math.Max(margin, left) };
    }

    private void Measure(List<ChatLine> lines)
    {
        foreach (var line in lines)
        {
            if (line.Kind is not (ChatLineKind.Talk or ChatLineKind.OwnTalk)) continue;
            Ruler.Text = ClanChatItem.TextOf(line);
            var size = Ruler.PreferredSize;
            line.TextSize = size with { X = Math.Min(size.X, Ruler.RectTransform.Rect.Width) };
        }
    }

    private IEnumerator KeepTime()
    {
        while (true)
        {
            for (var i = 0; i < ChatScroll.Items.Count; i++) (ChatScroll.CellOf(i) as ChatCell)?.ShowAge();
            yield return Wait.Seconds(1);
        }
    }
}
