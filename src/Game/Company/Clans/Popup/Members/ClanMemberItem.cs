/*
 * Fills one row of the member list, both in the player's own clan and when peeking into another.
 * UpdateContent takes a member and writes every part of the row, with the list as Context deciding
 * whether help points, the block mark and the button for deeds appear. After that only the block
 * mark changes by itself, whenever a UserBlockSignal comes.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Blocking;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Company.Clans.Popup.Shared;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Clans.Popup.Members;

/// <summary>Somebody who lives in a clan.</summary>
public sealed class ClanMemberItem : Cell<ClanMember, ClanMyClubTabMembers>
{
    [Inject] private readonly MemberNames _memberNames = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly UserBlockManager _userBlockManager = null!;
    [Inject] private readonly MemberDeeds _memberDeeds = null!;

    /// <summary>
    /// Null until the first UpdateContent. The block mark can be refreshed before that, so
    /// IsUserBlocked has to allow for it.
    /// </summary>
    private ClanMember? _member;

    public Image Ground { get; set; } = null!; // all of these are set by the template
    public Avatar Avatar { get; set; } = null!;
    public Label Name { get; set; } = null!;
    public Label Level { get; set; } = null!;
    public SceneObject OwnerBadge { get; set; } = null!;
    public SceneObject ModeratorBadge { get; set; } = null!;

    /// <summary>How often they have helped.</summary>
    public SceneObject HelpArea { get; set; } = null!;
    public Label HelpPoint { get; set; } = null!;
    public SceneObject BlockMark { get; set; } = null!;
    public VelButton EditButton { get; set; } = null!;

    /// <summary>
    /// Sets each part both ways, shown and hidden, because a row that is given another member must
    /// keep nothing of the one before.
    /// </summary>
    public override void UpdateContent(ClanMember item)
    {
        _member = item;
        var isOwn = item.UserId == _userManager.GetWispAppUID();
        Object.Name = $"Member {item.CommonData.Name}";
        Ground.Sprite = Pictures.Ui(FacePieces.RowPiece(isOwn));
        Avatar.Init(item.UserId);
        Name.Text = _memberNames.Show(item.CommonData.Name);
        Level.Text = PlayerLook.LevelOf(item.CommonData);
        OwnerBadge.SetActive(item.Type == ClanMemberType.Owner);
        ModeratorBadge.SetActive(item.Type == ClanMemberType.Moderator);
        HelpArea.SetActive(!Context.IsPeekMode);
        HelpPoint.Text = item.LocalHelpPoint.ToString(CultureInfo.InvariantCulture);
        // Nobody has deeds to do to themselves, and in peek mode there are none for anybody.
        EditButton.Object.SetActive(!Context.IsPeekMode && !isOwn);
        ShowBlockMark();
    }

    protected override void OnStart()
    {
        EditButton.Clicked.Add(EnterEditMode);
        Listen<UserBlockSignal>(ShowBlockMark);
    }

    private bool IsUserBlocked() => _member != null && _userBlockManager.IsBlocked(_member.UserId);
    private void ShowBlockMark() => BlockMark.SetActive(!Context.IsPeekMode && IsUserBlocked());

    /// <summary>
    /// The bubble is kept in the list and not in the row. The button can only be pressed once a
    /// member has been set, which the forced _member relies on.
    /// </summary>
    private void EnterEditMode() =>
        Context.Menu = DeedMenu.Open(Context.Window, EditButton.RectTransform, isBeside: false, _memberDeeds.For(_member!, Context));
}
