/*
 * Shows a request for energy with its asker, a bar and a button that gives help or, on the
 * player's own request, collects. Refresh derives everything from Line: RefreshButtons finds one
 * state, which decides the button, the tick and which of two bars is seen. Help and Collect mark
 * the line as busy, start the work and let the list redraw the line when it ends. The busy mark
 * lives on the line and not on the row, because the row may have moved on to another line by then.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Objectives.Quests;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Company.Clans.Board;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Company.Clans.Popup.Shared;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>Somebody asks for energy. Others help; they themselves collect once it is full.</summary>
public sealed class ClanChatHelpItem : ChatRow
{
    private const float FillSeconds = 0.3f;

    /// <summary>For a request that doesn't say who asks.</summary>
    private static readonly HelpExtra DefaultExtra = new();

    [Inject] private readonly ClanHelpManager _clanHelpManager = null!;
    [Inject] private readonly EnergyCollection _energyCollection = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly MemberNames _memberNames = null!;
    [Inject] private readonly ClanErrorHandler _errorHandler = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    /// <summary>
    /// The line that the bars were last set up for. ShowBar compares it with Line to choose between
    /// gliding and starting afresh.
    /// </summary>
    private ChatLine? _shown;

    public Image BgImage { get; set; } = null!; // all of these are set by the template
    public Avatar Avatar { get; set; } = null!;
    public Label Name { get; set; } = null!;
    public TaskItemSlider Slider { get; set; } = null!;

    /// <summary>In the place of the other while there is nothing to do.</summary>
    public TaskItemSlider LongSlider { get; set; } = null!;
    public RowDeed Deed { get; set; } = null!;

    private ActiveClanCounter Request => Line.Entry.ActiveClanCounter!;
    private bool IsOwn => Request.CreatorId == _userManager.GetWispAppUID();
    private int Current => Request.FirstTask?.current ?? 0;

    /// <summary>
    /// One handler is enough for all lines the row comes to show, because Line and IsOwn are read
    /// at the tap.
    /// </summary>
    protected override void OnStart() => Deed.Button.Clicked.Add(() =>
    {
        if (IsOwn) Collect(Line);
        else Help(Line);
    });

    protected override void Refresh()
    {
        BgImage.Sprite = Pictures.Ui(FacePieces.RowPiece(IsOwn));
        Avatar.Init(Request.CreatorId);
        RefreshName();
        RefreshButtons();
    }

    /// <summary>
    /// The name written in the request is passed along for an asker who is no longer a member.
    /// </summary>
    private void RefreshName() => Name.Text = _memberNames.Of(Request.CreatorId, Request.GetData(DefaultExtra).UserName);

    private void RefreshButtons()
    {
        Deed.Name(IsOwn ? "clan.help.collect" : "clan.help.give", IsOwn ? "clan.help.collected" : "clan.help.given");
        // A line on its way out offers no button, but a settled one keeps its tick.
        var isGone = Line.IsLeaving && !_clanHelpManager.IsSettled(Request);
        // Busy comes first, so a line that waits for an answer can't be pressed again, whatever
        // its request says.
        var state = Line.IsBusy ? DeedState.Busy : isGone ? DeedState.None : IsOwn ? FindOwnState() : FindState();
        Deed.Show(state, IsOwn ? null : HelpRewards.Energy(_clanHelpManager.HelpReward));
        ShowBar(state == DeedState.None ? LongSlider : Slider);
    }

    /// <summary>
    /// A new request is ready once it is full and done once it is settled; until then there is only
    /// the bar. An accepted one should be full, so anything else is logged and shown without a
    /// button.
    /// </summary>
    private DeedState FindOwnState() => Request.Phase switch
    {
        QuestStateType.New when _clanHelpManager.IsSettled(Request) => DeedState.Done,
        QuestStateType.New => _clanHelpManager.IsFull(Request) ? DeedState.Ready : DeedState.None,
        QuestStateType.Accepted when _clanHelpManager.IsFull(Request) => DeedState.Done,
        QuestStateType.Accepted => Complain("Accepted Counter Phase does not meet target"),
        QuestStateType.Deleted => DeedState.None,
        _ => Complain("Invalid Request Energy Counter Phase"),
    };

    /// <summary>
    /// Returns None after logging, so that the row is still drawn, with the long bar alone.
    /// </summary>
    private DeedState Complain(string about)
    {
        LogManager.sendLogErrorEvent(
            about, LogPriority.HIGH, nameof(ClanChatHelpItem), "RefreshButtonsCo",
            new Dictionary<string, object?> { ["CounterId"] = Request.Id });
        return DeedState.None;
    }

    /// <summary>
    /// Settled is asked before full, so a player who has helped sees the tick even when the request
    /// has filled up.
    /// </summary>
    private DeedState FindState() => _clanHelpManager.IsSettled(Request) ? DeedState.Done
        : _clanHelpManager.IsFull(Request) ? DeedState.None : DeedState.Ready;

    private void ShowBar(TaskItemSlider bar)
    {
        Slider.Object.SetActive(bar == Slider);
        LongSlider.Object.SetActive(bar == LongSlider);
        // The same line again means that only its number may have changed: from 12 to 15 the bar
        // glides. For another line both bars jump, as gliding would start from a stranger's
        // progress.
        if (_shown == Line)
        {
            bar.MoveTo(Current, FillSeconds);
            return;
        }

        _shown = Line;
        var goal = _clanHelpManager.AskedFor(Request);
        // Both need Init, because MoveTo divides by the maximum that Init stored.
        Slider.Init(Current, goal);
        LongSlider.Init(Current, goal); // the same request may need the other one later
    }

    // The row may show another line when the answer comes.
    private void Help(ChatLine line)
    {
        // Taken before the call, since the answer must use the list, button position and request
        // of this tap.
        var (list, place, request) = (List, Deed.Button.Transform.Position, Request);
        SetBusy(line, true);
        _clanHelpManager.Help(request, (_, energy) =>
        {
            // The line is freed even if the list is gone; sound, flying energy and redrawing need
            // the list alive.
            line.IsBusy = false;
            if (!list.IsAlive()) return;
            _soundManager.PlaySoundIfExists("clanHelpGive");
            _flyingRewards.OnlyShow([energy], place);
            list.Redraw(line);
            // This help may have been the last one needed. A full request of somebody else has
            // nothing more to offer, so its line is sent away.
            if (_clanHelpManager.IsFull(request)) list.WaitAndRemove(line);
        }, error =>
        {
            SetBusy(line, false, list);
            _errorHandler.Handle(error);
        });
    }

    private void Collect(ChatLine line)
    {
        var list = List;
        SetBusy(line, true);
        // The callback lifts the busy mark from the line that was tapped, in the list it was
        // tapped in.
        _energyCollection.Collect(Request, Deed.Button.Transform.Position, list, () => SetBusy(line, false, list));
    }

    /// <summary>
    /// Late answers pass the list they began with, because List belongs to whatever the row shows
    /// now.
    /// </summary>
    private void SetBusy(ChatLine line, bool isBusy, ClanChatList? list = null)
    {
        line.IsBusy = isBusy;
        (list ?? List).Redraw(line);
    }
}
