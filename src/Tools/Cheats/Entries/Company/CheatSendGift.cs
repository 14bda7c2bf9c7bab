using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Company.Friends.Gifts.Popup;

namespace BrindleCove.Tools.Cheats.Entries.Company;

/// <summary>Sends goods to friends.</summary>
public sealed class CheatSendGift : BaseCheat
{
    private const string Item = "Item";
    private const string Price = "Price";
    private const int UsualItem = 40;

    [Inject] private readonly PopupManager _popupManager = null!;

    public override string Icon => "friends";

    public override void Prepare()
    {
        this.SetIntArgument(Item, UsualItem);
        this.SetIntArgument(Price, 1);
    }

    public override void ApplyCheat() => _popupManager.Show(new SendSocialGiftPopupData(
        new ExchangeData(ExchangeType.ResourceItem, this.GetIntArgument(Item) ?? UsualItem, this.GetIntArgument(Price) ?? 1)));
}
