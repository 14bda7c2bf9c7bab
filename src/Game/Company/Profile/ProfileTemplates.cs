/*
 * Registers and builds the layouts of the two popups about the player. Register stores MakeProfile
 * and MakeName under the popup path and the class name; each makes a window, places the parts and
 * hands them to the popup's properties, on which the popup's own code relies. NameForm and
 * MakeCell make the smaller parts: a name field with its remark, and one cell of the list of
 * faces.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Company.Profile;

/// <summary>How the windows about the player look.</summary>
public static class ProfileTemplates
{
    private const int Lanes = 7;
    private const float CellWidth = 142;
    private const float CellHeight = 140;
    private const float Gap = 13;
    /// <summary>
    /// Seven cells have six gaps between them, so one gap comes off: 7 * (142 + 13) - 13 = 1072.
    /// </summary>
    private const float ListWidth = (Lanes * (CellWidth + Gap)) - Gap;
    private const float ListHeight = 490;
    private const float FrameMargin = 18;

    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(ProfileEditPopup), MakeProfile);
        Templates.Add(PopupTemplateManager.Path + nameof(NameEditPopup), MakeName);
    }

    private static ProfileEditPopup MakeProfile(Builder b)
    {
        var popup = b.Popup<ProfileEditPopup>(1240, 940, "profile.title");
        var window = popup.Frame().Window;
        b.Glow(window, 140).CenteredAt(Align.UpperLeft, 166, -152);
        popup.ChosenFace = b.PlainFace(window, 184, "avatar-frame-own");
        // The image sits inside its frame, so the parent is what gets placed; moving the image
        // alone would pull it out of the frame.
        popup.ChosenFace.Transform.Parent!.Rect().CenteredAt(Align.UpperLeft, 166, -152);
        popup.LevelText = b.LevelStar(window, 72);
        ((RectTransform)popup.LevelText.Transform.Parent!).CenteredAt(Align.UpperLeft, 242, -218);
        popup.Name = b.NameForm(window, 740, "profile.name");
        popup.Name.Field.Rect().At(Align.UpperLeft, 316, -130);
        popup.Name.Remark.Rect().At(Align.UpperLeft, 324, -84);
        popup.EditButton = b.RoundButton<VelButton>(window, "pencil", 74).CenteredAt(Align.UpperRight, -118, -164).Named("EditButton");

        // The inset is wider than the list by 18 on either side, 1072 + 36 = 1108, but higher by
        // only 9 above and below. The list therefore starts at 38 + 18 = 56 and -274 - 9 = -283;
        // whoever moves one has to move the other.
        b.Inset(window, ListWidth + (2 * FrameMargin), ListHeight + FrameMargin).At(Align.UpperLeft, 38, -274);
        popup.EditProfileScrollView =
            b.VirtualList<ProfileAvatarViewData, ProfileAvatarViewContext>(window, ListWidth, ListHeight, MakeCell, Gap, Lanes)
            .At(Align.UpperLeft, 38 + FrameMargin, -274 - (FrameMargin / 2));
        // Shifts the bar by 18 to the right, into the margin of the inset and away from the last
        // lane.
        b.ScrollThumb(popup.EditProfileScrollView).Bar.AnchoredPosition += new Vector2(FrameMargin, 0);
        popup.AcceptButton = b.Button(popup.Footer, ButtonColor.Green, "profile.done", 340);
        popup.Bubble = b.InfoBubble(window, 380);
        return popup;
    }

    private static NameEditPopup MakeName(Builder b)
    {
        var popup = b.Popup<NameEditPopup>(720, 470, "profile.name", RibbonColor.Teal);
        var window = popup.Frame().Window;
        popup.Face = b.PlainFace(window, 130, "avatar-frame-own");
        popup.Face.Transform.Parent!.Rect().CenteredAt(Align.UpperLeft, 116, -172);
        popup.Name = b.NameForm(window, 440, "profile.name.why");
        popup.Name.Field.Rect().At(Align.UpperLeft, 206, -138);
        popup.Name.Remark.Rect().Sized(660, 40).CenteredAt(Align.UpperCenter, 0, -284);
        // Replaces the style that NameForm gave, and with it the alignment to the left, as the
        // remark is centred under the field here.
        popup.Name.Remark.Object.Get<Label>()!.Style = TextStyle.Hint.Sized(27);
        popup.AcceptButton = b.Button(popup.Footer, ButtonColor.Green, "profile.done", 320);
        return popup;
    }

    /// <summary>
    /// Field and remark both hang on the given parent and not on each other, so each caller has to
    /// place the two separately. The form component itself sits on the field's object.
    /// </summary>
    private static NameForm NameForm(this Builder b, Component parent, float width, string remark)
    {
        var field = b.NameField(parent, width);
        var form = field.Object.Add<NameForm>();
        form.Field = field;
        form.Remark = b.Text(parent, TextStyle.Hint.Sized(27).Aligned(Align.MiddleLeft), remark, 560, 40);
        return form;
    }

    /// <summary>
    /// The list calls this when it needs a cell, so only the empty shape is built: the picture has
    /// no sprite yet.
    /// </summary>
    private static ProfileAvatarItemView MakeCell(Builder b)
    {
        var cell = b.New<RectTransform>("Avatar").Sized(CellWidth, CellHeight).Object.Add<ProfileAvatarItemView>();
        cell.Card = b.Card(cell, CellWidth, CellHeight).Filling();
        // The button is added to the card itself, which must take touches for it to be clicked.
        cell.Card.TakesTouches = true;
        cell.SelectButton = cell.Card.Object.Add<VelButton>();
        cell.AvatarIcon = b.Picture(cell.Card, null, 112).CenteredAt(Align.MiddleCenter, 0, 3);
        cell.InUseIconGo = b.Icon(cell.Card, "check", 52).CenteredAt(Align.UpperRight, -20, -18).Object;
        return cell;
    }
}
