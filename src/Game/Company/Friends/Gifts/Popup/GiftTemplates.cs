/*
 * Builds the windows in which friends' gifts are opened and sent. Register files each builder
 * under the popup path plus the class name, which the parcel and sending data carry too. The
 * builders only lay out parts and hand them to the popup's properties; senders, friends and icons
 * come when the popup starts and fills one Gift or FriendRow for each entry.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Rewards.Popup;

namespace BrindleCove.Game.Company.Friends.Gifts.Popup;

/// <summary>How the windows about gifts look.</summary>
public static class GiftTemplates
{
    private const float CardWidth = 160;
    private const float CardHeight = 180;
    private const float FaceAbove = 26; // so far the face of the sender and its frame stand out over the card
    private const float FaceAside = 20;
    private const float ParcelWidth = 880;
    private const float RowWidth = 654;
    /// <summary>
    /// Just three friend rows of 92 with two gaps of 16: 276 + 32 = 308.
    /// </summary>
    private const float ListHeight = 308;

    public static Template<SocialFriendTabItem> FriendRow { get; } = new(nameof(SocialFriendTabItem), b =>
    {
        var ground = b.Slice(null, "list-row", RowWidth, 92).Named(nameof(SocialFriendTabItem));
        var row = ground.Object.Add<SocialFriendTabItem>();
        row.Face = b.Face(ground, 74).CenteredAt(Align.MiddleLeft, 56, 3);
        row.playerNameText = b.Label(ground, TextStyle.Heading.Sized(30).Aligned(Align.MiddleLeft), "", 330, 44).AsName()
            .At(Align.MiddleLeft, 112, 3);
        row.GreenButton = b.Button(ground, ButtonColor.Green, "friends.send", 176, 68).CenteredAt(Align.MiddleRight, -104, 3);
        // Shares its centre with the button, as Refresh of the row hides the button whenever it
        // shows the tick.
        row.GreenTick = b.Icon(ground, "check", 58).CenteredAt(Align.MiddleRight, -104, 3).Object;
        return row;
    });

    /// <summary>
    /// Has to make a GiftOfFriend, though typed more broadly: GiftParcelPopup casts each reward
    /// item to that and would throw on another.
    /// </summary>
    private static Template<RewardUIElement> Gift { get; } = new(nameof(GiftOfFriend), b =>
    {
        var gift = b.New<GiftOfFriend>(nameof(GiftOfFriend)).Sized(CardWidth, CardHeight);
        gift.Parts = b.RewardItem(gift, null, "", CardWidth, CardHeight);
        // Half the face is 38, so it reaches 38 - 16 = 22 over the card and 38 - 22 = 16 beside
        // it. FaceAbove and FaceAside leave 4 more for the frame.
        gift.Sender = b.Face(gift, 76).CenteredAt(Align.UpperLeft, 22, -16);
        return gift;
    });

    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(GiftParcelPopup), MakeParcel);
        Templates.Add(PopupTemplateManager.Path + nameof(SendSocialGiftPopup), MakeSending);
        Templates.Add(PopupTemplateManager.Path + nameof(SocialRequestPopup),
            b => b.Popup<SocialRequestPopup>(760, 400, "friends.request"));
    }

    private static GiftParcelPopup MakeParcel(Builder b)
    {
        var popup = b.Popup<GiftParcelPopup>(990, 0, ribbon: RibbonColor.Gold);
        popup.Frame().WidenRibbon(by: 110);
        b.AddRewards(popup, ParcelWidth);
        popup.RewardUIElementTemplate = Gift;
        var rows = popup.GridItemRoot.Object.Get<Grid>()!;
        (rows.CellSize, rows.Columns, rows.Spacing) = (new(CardWidth, CardHeight), 5, new(18));
        // One row of cards and the room for faces above it, with as much below: 180 + 2 * 26 =
        // 232.
        popup.ScrollArea.Sized(ParcelWidth, CardHeight + (2 * FaceAbove));
        popup.ScrollArea.Content.Object.Get<Row>()!.Padding = new(FaceAside, 0, 0, 0);
        return popup;
    }

    private static SendSocialGiftPopup MakeSending(Builder b)
    {
        var popup = b.Popup<SendSocialGiftPopup>(990, 432, "friends.send.title", footer: false);
        var window = popup.Frame().Window;
        b.Glow(window, 90).CenteredAt(Align.MiddleLeft, 148, -22);
        popup.ResourceIcon = b.Picture(window, null, 136).CenteredAt(Align.MiddleLeft, 148, -22);
        var list = b.ScrollList(window, RowWidth, ListHeight, 16).At(Align.MiddleRight, -52, -22);
        popup.LayoutRoot = list.Content;
        return popup;
    }
}
