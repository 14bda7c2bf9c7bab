using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Company.Friends.Gifts.Popup;

/// <param name="itemToSend">What a gift costs. The friend gets one piece of it.</param>
public sealed class SendSocialGiftPopupData(ExchangeData itemToSend) : PopupData(nameof(SendSocialGiftPopup))
{
    public ExchangeData ItemToSend => itemToSend;
}

/// <summary>The player's friends, to whom they may send something. Only the makers' tools open it.</summary>
public sealed class SendSocialGiftPopup : GamePopup<SendSocialGiftPopupData>
{
    [Inject] private readonly IFriendManager _friendManager = null!;
    [Inject] private readonly SocialInteractionManager _socialInteractionManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    private readonly List<SocialFriendTabItem> _rows = [];

    public RectTransform LayoutRoot { get; set; } = null!; // these are set by the template
    public Image ResourceIcon { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        _inventoryInfoProvider.SetIcon(ResourceIcon, Data.ItemToSend);
        foreach (var friend in _friendManager.GetAllFriends())
        {
            var row = GiftTemplates.FriendRow.Create(LayoutRoot);
            row.Init(friend, OnSendButtonPressed);
            _rows.Add(row);
        }
        Refresh();
    }

    private void OnSendButtonPressed(FriendInfo friendInfo)
    {
        _socialInteractionManager.SendGift(friendInfo.Id, Data.ItemToSend, _ =>
        {
            if (this.IsAlive()) Refresh();
        });
        Refresh();
    }

    private void Refresh()
    {
        var sendEnabled = _socialInteractionManager.IsGiftSendable(Data.ItemToSend);
        foreach (var row in _rows) row.Refresh(sendEnabled, _socialInteractionManager.HasGiftSend(row.Friend.Id));
    }
}

/// <summary>A friend who may get something.</summary>
public sealed class SocialFriendTabItem : Component
{
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public Avatar Face { get; set; } = null!; // all of these are set by the template
    public Label playerNameText { get; set; } = null!;
    public VelButton GreenButton { get; set; } = null!;
    public SceneObject GreenTick { get; set; } = null!;

    public FriendInfo Friend { get; private set; } = null!; // set by Init

    public void Init(FriendInfo friendInfo, Action<FriendInfo> onClick)
    {
        Friend = friendInfo;
        Face.Init(friendInfo.Id);
        playerNameText.Text = PlayerLook.NameOf(friendInfo.CommonData.Name, _localizationManager);
        GreenButton.Clicked.Add(() => onClick(friendInfo));
    }

    /// <param name="isSent">They have got theirs in this period.</param>
    public void Refresh(bool sendEnabled, bool isSent)
    {
        GreenButton.Object.SetActive(sendEnabled && !isSent);
        GreenTick.SetActive(isSent);
    }
}
