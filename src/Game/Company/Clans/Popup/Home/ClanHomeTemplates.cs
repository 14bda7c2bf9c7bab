using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Game.Company.Clans.Popup.Board;
using BrindleCove.Game.Company.Clans.Popup.Members;
using BrindleCove.Game.Company.Clans.Popup.Shared;
using BrindleCove.Game.Company.Clans.Popup.Talk;

namespace BrindleCove.Game.Company.Clans.Popup.Home;

/// <summary>The frame of a clan's house: crest and name over a narrow column, and the room beside it.</summary>
public static class ClanHomeTemplates
{
    /// <summary>The middle of the column at the left.</summary>
    public const float Left = 226;

    /// <summary>Where the room begins, and how wide it is.</summary>
    public const float RoomX = 446;
    public const float RoomY = -34;
    public const float RoomWidth = 1116;

    private const float ColumnWidth = 350;
    private const float ButtonY = 92;
    private const float ButtonStep = 52;

    /// <summary>In the order of <see cref="ClanTab"/>.</summary>
    public static IReadOnlyList<ITemplate> Rooms { get; } = [ClanChatTemplates.Tab, ClanMembersTemplates.Tab, ClanBoardTemplates.Tab];

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(ClanPopup), b =>
    {
        var popup = b.Popup<ClanPopup>(1600, 850, ribbon: RibbonColor.Purple, footer: false).At(Align.MiddleCenter, 0, -56);
        var (window, frame) = (popup.Frame().Window, popup.Frame());
        popup.Tabs = b.Tabs(window, "clan.tab.chat", "clan.tab.members", "clan.tab.board").At(Align.UpperLeft, 470, 66);
        popup.Room = b.Group(window, "Room").Filling();
        popup.ChatToogleOnlineMemberCountText = b.ChatToogleOnlineMemberCountText(window);

        popup.clanEmblem = b.Emblem(window, 160).CenteredAt(Align.UpperLeft, Left, 92);
        var ribbon = (RectTransform)frame.Title.Transform.Parent!;
        ribbon.Sized(456, 122).CenteredAt(Align.UpperLeft, Left, -2);
        ribbon.MoveToFront();
        popup.ClanName = frame.Title.Sized(290, 70).AsName();

        popup.Description = b.Written(window, TextStyle.Hint.Sized(27), ColumnWidth - 10, 84).CenteredAt(Align.UpperLeft, Left, -104);
        popup.InfoButton = b.InfoButton(window);
        popup.EditButton = b.RoundButton<VelButton>(window, "pencil", 82).Named("EditButton");
        frame.CloseButton.Transform.MoveToFront();
        return popup;
    });

    /// <summary>One stands in the middle of the column, two beside each other.</summary>
    internal static void PlaceButtons(VelButton info, VelButton edit)
    {
        info.CenteredAt(Align.LowerLeft, edit.Object.ActiveSelf ? Left - ButtonStep : Left, ButtonY);
        edit.CenteredAt(Align.LowerLeft, Left + ButtonStep, ButtonY);
    }

    /// <summary>A card in the column at the left.</summary>
    public static Image ColumnCard(this Builder b, Component room, float height, float y = -160) =>
        b.Card(room, ColumnWidth, height).At(Align.UpperLeft, Left - (ColumnWidth / 2), y);

    private static Label ChatToogleOnlineMemberCountText(this Builder b, Component window)
    {
        var capsule = b.Slice(window, "counter", 164, 40, 0.7f).Named("Online").CenteredAt(Align.UpperLeft, 583, 66);
        capsule.TakesTouches = false;
        capsule.Object.SetActive(false); // until somebody knows who is there
        return b.Label(capsule, TextStyle.Counter.Sized(23).OneLine, "", 138, 32).At(Align.MiddleCenter, 0, 1);
    }
}
