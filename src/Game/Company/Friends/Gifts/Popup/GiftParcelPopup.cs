using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Popup;

namespace BrindleCove.Game.Company.Friends.Gifts.Popup;

public sealed class GiftParcelPopupData() : RewardPopupData(nameof(GiftParcelPopup))
{
    /// <summary>Who has sent each of the rewards: their ids.</summary>
    public required IReadOnlyList<string> Senders { get; init; }
}

/// <summary>What friends have sent. Each gift bears the face of its sender.</summary>
public sealed class GiftParcelPopup : RewardPopup
{
    protected override bool Takes(BasePopupData data) => data is GiftParcelPopupData;

    protected override void OnStart()
    {
        base.OnStart();
        foreach (var (item, sender) in RewardItems.Zip(((GiftParcelPopupData)Data).Senders)) ((GiftOfFriend)item).ShowSender(sender);
    }
}

/// <summary>It tells also who thought of the player.</summary>
public sealed class GiftOfFriend : RewardUIElement
{
    [Inject] private readonly IFriendManager _friendManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private string _senderId = ""; // set by ShowSender

    public Avatar Sender { get; set; } = null!; // set by the template

    public void ShowSender(string id)
    {
        _senderId = id;
        Sender.Init(id);
    }

    /// <summary>Below the card, whose upper corner bears the face.</summary>
    protected override void Tell(string name, string use, TooltipComponent tooltip)
    {
        var sender = _friendManager.GetFriend(_senderId)?.CommonData.Name;
        var title = _localizationManager.GetLocalizedString(
            "friends.gift", "goods", name, PlayerPlaceholders.Name, PlayerLook.NameOf(sender, _localizationManager));
        tooltip.ShowAt(this.Rect(), $"{title}\n{use}", TooltipComponent.UntilHidden, isBelow: true);
    }
}
