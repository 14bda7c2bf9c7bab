/*
 * Describes one clan and lets the player leave it, join it or ask to be let in, depending on whose
 * it is and how it takes people. Refresh fills the window once from the given ClanData and picks
 * the button. Joining goes from OnJoinButtonClicked through the checks for room, level and present
 * clan to Enter, which joins or applies. A player who already has a clan first confirms, then
 * Change leaves the old one, and Enter runs only after that has succeeded.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Company.Clans.Popup.Search;
using BrindleCove.Game.Company.Clans.Popup.Shared;

namespace BrindleCove.Game.Company.Clans.Popup.Members;

public sealed class ClanClubInfoPopupData(ClanData clan) : PopupData(nameof(ClanClubInfoPopup))
{
    public ClanData ClanData => clan;
}

/// <summary>
/// What a clan is like. The player can leave their own one here, or change to another. Nobody opens it for another today: who looks for a
/// clan joins it from <see cref="ClanJoinTabItem"/>.
/// </summary>
public sealed class ClanClubInfoPopup : GamePopup<ClanClubInfoPopupData>
{
    /// <summary>
    /// Asked both for leaving and for changing, since either way the player's own clan loses its
    /// last member.
    /// </summary>
    private const string LastMember = "ui.popup.clan.confirmation.lastmemberleave.message";

    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly IClanJoinController _clanJoinController = null!;
    [Inject] private readonly ClanEntrance _clanEntrance = null!;
    [Inject] private readonly ClanWait _clanWait = null!;
    [Inject] private readonly ClanErrorHandler _clanErrorHandler = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public ClanEmblem ClanEmblem { get; set; } = null!; // all of these are set by the template
    public Label ClanName { get; set; } = null!;
    public Label Description { get; set; } = null!;
    public Label MembersText { get; set; } = null!;
    public Label MinLevelText { get; set; } = null!;
    public Label TotalScoreText { get; set; } = null!;
    public Image JoinIcon { get; set; } = null!;
    public LocalizedLabelUI JoinText { get; set; } = null!;
    public VelButton InfoButton { get; set; } = null!;
    public VelButton LeaveButton { get; set; } = null!;
    public VelButton JoinButton { get; set; } = null!;
    public VelButton RequestToJoinButton { get; set; } = null!;

    private ClanData Clan => Data.ClanData;
    /// <summary>
    /// Every join method other than Open is treated as joining by request.
    /// </summary>
    private bool IsOpen => Clan.JoinMethod == ClanJoinMethods.Open;
    /// <summary>
    /// One member means that only the player is left. A count of 0, when nothing is cached, leads
    /// to the same question.
    /// </summary>
    private bool IsLastMember => HomeCount < 2;
    /// <summary>
    /// The last member gets their own question even if they are the owner, because that case is
    /// tested first.
    /// </summary>
    private string LeaveQuestion => IsLastMember ? LastMember
        : _clanManager.IsOwnerOfActiveClan ? "ui.popup.clan.confirmation.leave.owner.message" : "ui.popup.clan.confirmation.leave.message";

    /// <summary>How many live in the player's clan. Since the clan itself was read somebody may have come or gone.</summary>
    private int HomeCount => _clanManager.CachedMyClanMembers is { Count: > 0 } members ? members.Count
        : _clanManager.CachedClanData?.MemberCount ?? 0;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        InfoButton.Clicked.Add(() => PopupManager.Show<ClanGeneralInfoPopup>());
        LeaveButton.Clicked.Add(OpenLeaveConfirmation);
        JoinButton.Clicked.Add(OnJoinButtonClicked);
        RequestToJoinButton.Clicked.Add(OnJoinButtonClicked);
        // The player may lose their clan by another way than this window, and then what it shows
        // no longer holds.
        Listen<ClanLeaveSignal>(CloseIfOpen);
        Refresh();
    }

    private void Refresh()
    {
        ClanPieces.ShowClan(Clan, ClanEmblem, ClanName, Description);
        MinLevelText.Text = Clan.RequiredLevel.ToString(CultureInfo.InvariantCulture);
        TotalScoreText.Text = Clan.TotalScore.ToString(CultureInfo.InvariantCulture);
        ClanMembersTemplates.ShowJoinMethod(Clan, JoinIcon, JoinText);
        // Of the three buttons below exactly one is active, or none if the clan has no members.
        // For the player's own clan the fresher HomeCount is shown instead of the number in the
        // given data.
        var (isMine, isThere) = (_clanManager.IsMyClan(Clan), Clan.MemberCount > 0);
        MembersText.Text = ClanPieces.CountText(isMine ? HomeCount : Clan.MemberCount);
        LeaveButton.Object.SetActive(isThere && isMine);
        JoinButton.Object.SetActive(isThere && !isMine && IsOpen);
        RequestToJoinButton.Object.SetActive(isThere && !isMine && !IsOpen);
    }

    private void OpenLeaveConfirmation() =>
        PopupManager.Show(new ClanMemberLeaveConfirmationData(LeaveQuestion, () => LeaveClan(null)));

    private void OnJoinButtonClicked()
    {
        // The order decides which reason the player hears: a full clan comes before a level that
        // is too low, and both before the question whether to give up the present clan. So nobody
        // is asked to leave for a clan that wouldn't take them.
        if (Clan.IsFull) PlayClanFullTween();
        else if (!_clanEntrance.IsOpenAtThisLevel(Clan)) PlayLevelRequirementTween();
        else if (!_clanManager.HasClan) Enter();
        else PopupManager.Show(new ClanMemberLeaveConfirmationData(
            IsLastMember ? LastMember : IsOpen ? "ui.popup.clan.warning.join" : "ui.popup.clan.warning.apply", Change));
    }

    /// <summary>Who couldn't get in anywhere else today keeps the clan that they have.</summary>
    private void Change()
    {
        // Has to be tested before leaving, since a join refused afterwards would leave the player
        // without any clan. For a clan that takes requests the limit isn't asked here.
        if (IsOpen && !_clanJoinController.CanIJoin()) _clanErrorHandler.Handle(ClanManager.TooManyChanges());
        else LeaveClan(Enter);
    }

    /// <summary>
    /// The action may be null, as it is for simply leaving. It runs last, after the wait has ended
    /// and the window is closed; on failure it doesn't run and the window stays.
    /// </summary>
    private void LeaveClan(Action? successAction)
    {
        var answer = _clanWait.Begin();
        _clanManager.LeaveClan(() =>
        {
            answer.End();
            CloseIfOpen();
            successAction?.Invoke();
        }, answer.Fail);
    }

    private void Enter()
    {
        if (IsOpen) JoinClan();
        else RequestToJoin();
    }

    private void JoinClan() => _clanEntrance.Join(Clan, nameof(ClanClubInfoPopup), CloseIfOpen, CloseIfOpen);

    /// <summary>
    /// Somebody who has asked before gets a tooltip and keeps the window open. After success or any
    /// other error it closes.
    /// </summary>
    private void RequestToJoin() => _clanEntrance.Apply(Clan, nameof(ClanClubInfoPopup), CloseIfOpen, error =>
    {
        var hasAsked = error.Says(ClanApiResponses.AlreadyHaveRequest);
        if (hasAsked) ShowTween("ui.popup.clanenter.join.tween.applied");
        else CloseIfOpen();
        return hasAsked;
    });

    private void PlayClanFullTween() => ShowTween("ui.popup.clanenter.join.tween.clanfull");
    private void PlayLevelRequirementTween() => ShowTween(ClanEntrance.LevelKey, ClanEntrance.LevelOf(Clan));
    private void ShowTween(string key, params string[] replacements) => _tooltip.AnimateShow(key, replacements);
}
