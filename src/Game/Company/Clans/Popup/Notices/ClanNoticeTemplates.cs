/*
 * Builds the small clan windows in code and registers a builder for each under the path made of
 * the popup template folder and the class name. Register has to run before a popup is shown, since
 * that name is how the popup data asks for its template. The Make methods create a window, place
 * its parts by fixed offsets and hand the parts that need filling later to the popup's properties.
 * AddReader, AddView and Neighbour are pieces that they share or that keep them short.
 */
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Popup.Shared;

namespace BrindleCove.Game.Company.Clans.Popup.Notices;

/// <summary>How the small windows about clans look.</summary>
public static class ClanNoticeTemplates
{
    private const float SceneWidth = 800;
    private const float SceneHeight = 320;
    /// <summary>
    /// Used both in the table and in the test in MakeGeneralInfo, so the row is known by its key
    /// and may be moved within Rules.
    /// </summary>
    private const string WhoTheyAre = "clan.info.4";

    /// <summary>
    /// One row each, from top to bottom. The window's height is fixed, so a sixth rule needs a
    /// taller window or lower rows.
    /// </summary>
    private static readonly (string Picture, string Key)[] Rules =
        [("energy", "clan.info.1"), ("heart", "clan.info.2"), ("calendar", "clan.info.3"), ("friends", WhoTheyAre),
            ("home", "clan.info.5")];

    /// <summary>Avatar, size, place. From the sides inwards: the last one stands in front.</summary>
    private static readonly (string Avatar, float Size, float X, float Y)[] Neighbours =
    [
        ("avatar-514", 116, -318, 74), ("avatar-512", 116, 320, 76), ("avatar-505", 122, -214, 146), ("avatar-518", 122, 216, 150),
        ("avatar-513", 142, -114, 82), ("avatar-520", 142, 118, 84), ("avatar-522", 170, 0, 142),
    ];

    public static void Register()
    {
        Add(b => NoticeTemplates.Confirmation<ClanMemberLeaveConfirmationPopup>(b));
        Add(b => NoticeTemplates.Confirmation<ClanMemberRemoveConfirmationPopup>(b));
        Add(MakeWait);
        Add(MakeNotAvailable);
        Add(MakeBlocked);
        Add(MakeGeneralInfo);
        Add(MakeInvitation);
        // A bare overlay is enough: this popup hides itself in OnStart and shows a confirmation in
        // its place.
        Add(b => b.Overlay<ClanKickedPopup>());
    }

    /// <summary>
    /// The type comes from what the builder returns, so a Make method must return the exact popup
    /// class. With a base class as its return type the template would get the wrong name, and
    /// nameof in the popup data would not match it.
    /// </summary>
    private static void Add<T>(Func<Builder, T> make) where T : BasePopup =>
        Templates.Add(PopupTemplateManager.Path + typeof(T).Name, make);

    private static ClanLoadPopup MakeWait(Builder b)
    {
        var popup = b.Overlay<ClanLoadPopup>();
        var panel = b.Slice(popup.Body, "panel", 280, 180).CenteredAt(Align.MiddleCenter);
        b.Icon(panel, "waiting", 116).CenteredAt(Align.MiddleCenter, 0, 2).Object.Add<Hourglass>();
        return popup;
    }

    private static ClanNotAvailablePopup MakeNotAvailable(Builder b)
    {
        var popup = b.Popup<ClanNotAvailablePopup>(700, 290, "clan.notavailable.title", RibbonColor.Teal, footer: false);
        b.AddReader(popup, "clan.notavailable");
        return popup;
    }

    private static ClanChatBlockedPopup MakeBlocked(Builder b)
    {
        var popup = b.Popup<ClanChatBlockedPopup>(700, 290, "clan.chatblocked.title", RibbonColor.Teal, footer: false);
        b.AddReader(popup, "clan.chatblocked.info");
        return popup;
    }

    /// <summary>A gull behind its newspaper, and a text beside it.</summary>
    private static void AddReader(this Builder b, BasePopup popup, string key)
    {
        // The offsets fit a window 700 wide: the picture covers 59 to 185 from the left, the text
        // 210 to 666. Both callers use that width.
        var window = popup.Frame().Window;
        b.Picture(window, Pictures.Avatar("avatar-default"), 126).CenteredAt(Align.MiddleLeft, 122, -14);
        b.Text(window, TextStyle.Body.Sized(28).Aligned(Align.MiddleLeft), key, 456, 110).At(Align.MiddleLeft, 210, -14);
    }

    private static ClanGeneralInfoPopup MakeGeneralInfo(Builder b)
    {
        var popup = b.Popup<ClanGeneralInfoPopup>(860, 920, "clan.info.title", RibbonColor.Purple, footer: false);
        for (var i = 0; i < Rules.Length; i++)
        {
            // Rows are 146 high and begin 158 apart, which leaves gaps of 12. The fifth begins at
            // 84 + 4 * 158 = 716 and ends at 862, inside the 920 of the window.
            var row = b.Inset(popup.Frame().Window, 766, 146).At(Align.UpperCenter, 0, -84 - (i * 158));
            b.Icon(row, Rules[i].Picture, 92).CenteredAt(Align.MiddleLeft, 78, 0);
            var rule = b.Text(row, TextStyle.Body.Sized(28).Aligned(Align.MiddleLeft), Rules[i].Key, 590, 116).At(Align.MiddleLeft, 148, 0);
            if (Rules[i].Key == WhoTheyAre) rule.Object.Add<HonestText>().SharedKey = "clan.info.4.shared";
            else rule.Object.Add<HelpNumbersText>();
        }
        return popup;
    }

    private static ClanJoinPopup MakeInvitation(Builder b)
    {
        var popup = b.Popup<ClanJoinPopup>(900, 830, "clan.invite.title", RibbonColor.Purple);
        var window = popup.Frame().Window;
        // The mask cuts whatever reaches beyond the scene. The view goes in first, because the
        // faces added after it have to stand in front.
        var scene = b.New<RectMask>("Scene", window).Sized(SceneWidth, SceneHeight).At(Align.UpperCenter, 0, -78);
        scene.CornerRadius = 22;
        b.AddView(scene);
        // Faces keeps the order of Neighbours, from the sides to the middle, and not from left to
        // right.
        popup.Faces = [.. Neighbours.Select(who => b.Neighbour(scene, who.Avatar, who.Size).CenteredAt(Align.LowerCenter, who.X, who.Y))];
        // Belongs to the window and not to the scene, or the mask would cut it. Its centre lies on
        // the scene's lower edge, 78 + 320 = 398 down, so it covers that edge and stands out by 10
        // on either side.
        b.Slice(window, "header-plate", SceneWidth + 20, 74).CenteredAt(Align.UpperCenter, 0, -78 - SceneHeight);

        b.Text(window, TextStyle.Heading.Sized(31), "clan.invite.text", 590, 84).CenteredAt(Align.UpperCenter, 0, -490);
        b.Text(window, TextStyle.Hint.Sized(26), "clan.invite.honest", 780, 40)
            .CenteredAt(Align.UpperCenter, 0, -568).Object.Add<HonestText>();
        // The row takes its width from what is in it, so it fits however long the number in
        // EarnText gets. That label is empty until the popup fills it.
        var gift = b.Row(window, 18).CenteredAt(Align.UpperCenter, 0, -634);
        (gift.SizesWidth, popup.Gift) = (true, gift.RectTransform);
        b.Text(gift, TextStyle.Heading.Sized(29).OneLine, "clan.earn.text", 200, 44);
        b.Icon(gift, "coin", 50).KeepingWidth(50);
        popup.EarnText = b.Label(gift, TextStyle.Number.Sized(38).OneLine, "", 90, 50);
        popup.AcceptButton = b.Button(popup.Footer, ButtonColor.Green, "clan.invite.look", 400, 92);
        return popup;
    }

    /// <summary>Sky, sea and a shore.</summary>
    private static void AddView(this Builder b, Component scene)
    {
        var view = Pictures.Ui("stall-view");
        // The height that the view has at the full width of the scene: one of 1600 by 800 would be
        // 800 * 800 / 1600 = 400 high, and the mask would hide 40 above and 40 below.
        b.Picture(scene, view, SceneWidth * view.Size.Y / view.Size.X).CenteredAt(Align.MiddleCenter);
    }

    private static RectTransform Neighbour(this Builder b, Component scene, string avatar, float size)
    {
        var face = b.PlainFace(scene, size);
        face.Sprite = Pictures.Avatar(avatar);
        // The picture sits inside a frame. The frame is returned, so that placing or moving a
        // neighbour takes both along.
        return face.Transform.Parent!.Rect();
    }
}
