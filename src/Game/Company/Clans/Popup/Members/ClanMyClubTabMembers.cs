using BrindleCove.Framework.Backend.Client;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Company.Clans.Popup.Shared;

namespace BrindleCove.Game.Company.Clans.Popup.Members;

/// <summary>Who lives in a clan, those with the highest level first. In the player's own, all others have a menu.</summary>
public sealed class ClanMyClubTabMembers : Component
{
    private const string Unknown = "-/-";

    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly ClanHelpManager _clanHelpManager = null!;
    [Inject] private readonly ClanErrorHandler _clanErrorHandler = null!;

    private ClanData? _clanData;
    private int _requestIndex;

    public VirtualList<ClanMember, ClanMyClubTabMembers> Scroll { get; set; } = null!; // all of these are set by the template
    public SceneObject Loading { get; set; } = null!;
    public SceneObject NoConnection { get; set; } = null!;
    public RectTransform Window { get; set; } = null!;

    /// <summary>None where the number isn't shown.</summary>
    public Label? CountText { get; set; }

    /// <summary>It is somebody else's clan: one only sees who lives there.</summary>
    public bool IsPeekMode { get; private set; }

    /// <summary>Told of everybody as soon as that is known anew; of nobody if it can't be known.</summary>
    public CallList<IReadOnlyList<ClanMember>> Filled { get; } = new();

    /// <summary>How many moderators there are.</summary>
    public int ModCount => Scroll.Items.Count(member => member.Type == ClanMemberType.Moderator);

    /// <summary>What can be done to the member that was tapped last.</summary>
    public DeedMenu? Menu { get; set; }

    public void Init(ClanData clan, bool peekMode) => (_clanData, IsPeekMode) = (clan, peekMode);

    /// <param name="useCache">What was heard a moment ago will do.</param>
    public void Refresh(bool useCache)
    {
        var requestIndex = ++_requestIndex;
        NoConnection.SetActive(false);
        Loading.SetActive(Scroll.Items.Count == 0);
        if (IsPeekMode)
            _clanManager.GetClanMembers(_clanData!.Id, Fill, Fail);
        else if (_clanManager.IsOnline())
            _clanManager.GetMyClanMembers(useCache, Fill, Fail);
        else if (_clanManager.CachedMyClanMembers is { Count: > 0 } known) FillClanMemberItems(requestIndex, known);
        else ShowNobody(isOffline: true);

        void Fill(IReadOnlyList<ClanMember> members) => FillClanMemberItems(requestIndex, members);
        void Fail(ApiException error) => ShowError(requestIndex, error);
    }

    /// <summary>Somebody may have come in. If nobody can tell, what is shown stays.</summary>
    public void LookAgain()
    {
        var requestIndex = _requestIndex;
        if (_clanManager.IsOnline())
            _clanManager.GetMyClanMembers(useCachedData: true, members => FillClanMemberItems(requestIndex, members), _ => { });
    }

    /// <summary>Something about a member has changed.</summary>
    public void Replace(ClanMember member) =>
        SetMembers([.. Scroll.Items.Select(item => item.UserId == member.UserId ? member : item)]);

    protected override void OnCreate() => Scroll.Context = this;

    private void FillClanMemberItems(int requestIndex, IReadOnlyList<ClanMember> members)
    {
        if (!this.IsAlive() || requestIndex != _requestIndex) return;
        if (!IsPeekMode && _clanHelpManager.IsHelpReady()) CountHelp(members);
        Loading.SetActive(false);
        NoConnection.SetActive(false);
        CountText?.Text = ClanPieces.CountText(members.Count);
        Filled.Invoke(members);
        SetMembers(
            [.. members.OrderByDescending(member => member.CommonData.Level).ThenByDescending(member => member.LocalHelpPoint)]);
    }

    /// <summary>The menu would hang beside somebody else, or offer what can't be done any more.</summary>
    private void SetMembers(IReadOnlyList<ClanMember> members)
    {
        if (!members.Select(RankOf).SequenceEqual(Scroll.Items.Select(RankOf))) Menu?.Hide();
        Scroll.SetItems(members);

        static (string, ClanMemberType) RankOf(ClanMember member) => (member.UserId, member.Type);
    }

    private void CountHelp(IReadOnlyList<ClanMember> members)
    {
        var points = _clanHelpManager.GetMemberHelpPoints();
        foreach (var member in members) member.LocalHelpPoint = points.GetValueOrDefault(member.UserId);
    }

    private void ShowError(int requestIndex, ApiException error)
    {
        if (!this.IsAlive() || requestIndex != _requestIndex) return;
        var isOffline = error.IsUnanswered();
        ShowNobody(isOffline);
        if (!isOffline) _clanErrorHandler.Handle(error);
    }

    private void ShowNobody(bool isOffline)
    {
        SetMembers([]);
        Loading.SetActive(false);
        NoConnection.SetActive(isOffline);
        CountText?.Text = Unknown;
        Filled.Invoke([]);
    }
}
