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
    protected override void OnStart()
    {
        base.OnStart();
        foreach (var (item, sender) in RewardItems.Zip(((GiftParcelPopupData)Data).Senders)) ((GiftOfFriend)item).Sender.Init(sender);
    }
}

public sealed class GiftOfFriend : RewardUIElement
{
    public Avatar Sender { get; set; } = null!; // set by the template
}
