using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Live.Islands.Popup;

public sealed class UntrackableInviteFriendsPopupData() : PopupData(nameof(UntrackableInviteFriendsPopup))
{
    /// <summary>The visit of an island that has brought the question. The next one may have begun before it is answered.</summary>
    public string Visit { get; init; } = "";
}

/// <summary>
/// Gives the player a few words about their island to pass on. Nobody looks whether they do: the present is theirs at once.
/// </summary>
public sealed class UntrackableInviteFriendsPopup : GamePopup<UntrackableInviteFriendsPopupData>
{
    public const string REWARD_PACK_KEY = "untrackable.invite.friends";
    private const string NATIVE_SHARE_SUBJECT_KEY = "untrackable.invite.friends.nativeShare.subject";
    private const string NATIVE_SHARE_TEXT_KEY = "untrackable.invite.friends.nativeShare.text";
    private const string REWARD_POPUP_HEADER = "untrackable.invite.friends.reward.popup.header";

    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly IRewardPackManager _rewardPackManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly RewardGiver _rewardGiver = null!;
    [Inject] private readonly UntrackableInviteFriendsTrigger _trigger = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private List<ExchangeData> _rewards = [];

    public VelButton InviteButton { get; set; } = null!; // these are set by the template
    public Image RewardImage { get; set; } = null!;
    public Label RewardAmountText { get; set; } = null!;

    public override void OnEscapePressed() => OnCloseButtonClicked();
    public override void OnOutsideClick() => OnCloseButtonClicked();
    public override void OnCrossPressed() => OnCloseButtonClicked();

    protected override void OnStart()
    {
        InviteButton.Clicked.Add(OnInviteButtonClicked);
        AcceptButton = InviteButton;
        InitRewardArea();
    }

    private void InitRewardArea()
    {
        _rewards = [.. _rewardPackManager.GetRewards(REWARD_PACK_KEY)];
        if (_rewards is not [var first, ..]) return;
        _inventoryInfoProvider.SetIcon(RewardImage, first);
        RewardAmountText.Text = string.Create(CultureInfo.InvariantCulture, $"+{first.Value}");
    }

    private void OnInviteButtonClicked()
    {
        if (IsClosing) return;
        LogManager.LogAction(LogConstants.UNTRACKABLE_INVITE_FRIENDS_CLICKED);
        var remark = CopiedWords.Copy(NATIVE_SHARE_SUBJECT_KEY, NATIVE_SHARE_TEXT_KEY, _localizationManager);
        // The window of the present would send the remark away, so it comes after that.
        _rewardGiver.Give(_rewards, LogConstants.UNTRACKABLE_INVITE_FRIENDS_REWARD, REWARD_POPUP_HEADER,
            onClosed: () => _tooltip.Alive()?.Say(remark));
        _trigger.NoteAnswer(Data.Visit);
        PopupManager.Hide(this);
    }

    private void OnCloseButtonClicked()
    {
        if (IsClosing) return;
        _trigger.NoteAnswer(Data.Visit);
        PopupManager.Hide(this);
        LogManager.LogAction(LogConstants.UNTRACKABLE_INVITE_FRIENDS_DISSMISSED);
    }
}
