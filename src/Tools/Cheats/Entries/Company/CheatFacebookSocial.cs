/*
 * Lists friends and opens the exchange of gifts, all from buttons, so ApplyCheat does nothing.
 * FriendsAndSelf gathers the list anew at each click, and ShowSendPopup asks for the trade limit
 * before it opens the window. Both answer through Tell, which shows a text in the tooltip for
 * TipSeconds.
 */
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Company.Accounts;
using BrindleCove.Game.Company.Accounts.Facebook;
using BrindleCove.Game.Company.Friends;
using BrindleCove.Game.Company.Friends.Gifts;
using BrindleCove.Game.Company.Friends.Gifts.Popup;

namespace BrindleCove.Tools.Cheats.Entries.Company;

/// <summary>Friends by their level, and gifts between them.</summary>
public sealed class CheatFacebookSocial : BaseCheat
{
    private const float TipSeconds = 1;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly IFriendManager _friendManager = null!;
    [Inject] private readonly SocialApiManager _socialApiManager = null!;
    [Inject] private readonly SocialGiftReceiveManager _socialGiftReceiveManager = null!;
    [Inject] private readonly SocialInteractionManager _socialInteractionManager = null!;
    [Inject] private readonly TooltipComponent _topTooltip = null!;

    /// <summary>
    /// Needs only the dictionary, not the services, which aren't there yet in the constructor. The
    /// star is a hidden argument and outlasts each reset.
    /// </summary>
    public CheatFacebookSocial() => this.MarkAsStarred();

    public override string Icon => "friends";

    public override void Prepare()
    {
        // One id on each line, highest level first: levels 3, 12 and 7 come out as 12, 7, 3. On
        // equal levels the player stands before friends, as the sort keeps the given order.
        this.SetButtonArgument("ShowFriends", () =>
            Tell(string.Concat(FriendsAndSelf().OrderByDescending(friend => friend.CommonData.Level).Select(friend => friend.Id + "\n"))));
        this.SetButtonArgument("Get Rewards", _socialGiftReceiveManager.Greet);
        this.SetButtonArgument("Show Send Popup", ShowSendPopup);
        this.SetButtonArgument("Reset Temp Data", _socialInteractionManager.ResetGiftTempData);
    }

    public override void ApplyCheat() { }

    private IEnumerable<FriendInfo> FriendsAndSelf()
    {
        // Null if there is no Facebook API; the player is then listed without social data.
        var social = (_socialApiManager.GetSocialApi(VendorType.fb) as FacebookApi)?.SelfSocialData;
        var self = new FriendInfo(_userManager.GetWispAppUID(),
            _dataManager.GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON), social);
        // Until the friends are ready, the list holds the player alone.
        return _friendManager.IsReady() ? _friendManager.GetAllFriends().Prepend(self) : [self];
    }

    private void ShowSendPopup()
    {
        if (_socialInteractionManager.IsTradeLimitAvailable())
            _popupManager.Show(new SendSocialGiftPopupData(new ExchangeData(ExchangeType.Score, ScoreType.Gem, 1)));
        else Tell("Trade limit exceeded");
    }

    private void Tell(string text) => _topTooltip.AnimateShow(text, TipSeconds);
}
