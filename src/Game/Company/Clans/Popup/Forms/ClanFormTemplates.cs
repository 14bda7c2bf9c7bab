/*
 * Builds the views in which a clan is described: the tab for a new one, the popup for changes, and
 * the popup for the emblem. Tab and edit popup each get a ClanForm on their own object and pass it
 * to AddChoices, which makes the same inputs in the width it is given. The emblem popup gets one
 * sample for each frame and picture. What is made here is only placed and handed over; texts,
 * prices and handlers come from the components when they start.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Game.Company.Clans.Popup.Shared;

namespace BrindleCove.Game.Company.Clans.Popup.Forms;

/// <summary>How one decides what a clan is like.</summary>
public static class ClanFormTemplates
{
    /// <summary>
    /// The input field enforces this limit, as the form checks only for a blank name.
    /// </summary>
    internal const int LongestName = 30;

    private const int LongestDescription = 60;
    private const float RowHeight = 100;
    /// <summary>
    /// Samples are 114 wide, so 7.5 stays free between them. The first is centred at 74 and an
    /// eighth at 924.5, ending at 981.5 of the 1000 of the ground; a ninth would stick out.
    /// </summary>
    private const float SampleStep = 121.5f;

    /// <summary>
    /// Taken directly by whoever shows the tab, so Register does not list it.
    /// </summary>
    public static Template<ClanCreateTab> CreateTab { get; } = new(nameof(ClanCreateTab), MakeCreateTab);

    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(ClanEditPopup), MakeEdit);
        // The path ends in the class name because ClanEmblemEditPopupData passes that same name to
        // PopupData.
        Templates.Add(PopupTemplateManager.Path + nameof(ClanEmblemEditPopup), MakeEmblemEdit);
    }

    private static ClanCreateTab MakeCreateTab(Builder b)
    {
        var tab = b.New<ClanCreateTab>(nameof(ClanCreateTab)).Filling();
        tab.Form = tab.Object.Add<ClanForm>();
        var card = b.Card(tab, 496, 692).At(Align.UpperLeft, 58, -82);
        // Made before the emblem at the same place, so that the emblem lies on top of the glow.
        b.Glow(card, 210).CenteredAt(Align.MiddleCenter, 0, 36);
        tab.Form.ClanEmblem = b.Emblem(card, 294).CenteredAt(Align.MiddleCenter, 0, 36);
        tab.Form.EditEmblemButton = b.Button(card, ButtonColor.Wood, "clan.emblem.title", 296, 80).CenteredAt(Align.LowerCenter, 0, 58)
            .Named("EmblemButton");
        b.AddIcon(tab.Form.EditEmblemButton, "pencil");

        var column = b.Group(tab, "Choices").Sized(926, 560).At(Align.UpperLeft, 616, -70);
        b.AddChoices(tab.Form, column, 926);
        tab.CreateButton = b.PaidButton(tab, "clan.create.button", 532).CenteredAt(Align.LowerLeft, 1080, 142).Named("CreateButton");
        tab.InfoButton = b.InfoButton(tab).CenteredAt(Align.LowerRight, -104, 138);
        return tab;
    }

    private static ClanEditPopup MakeEdit(Builder b)
    {
        var popup = b.Popup<ClanEditPopup>(710, 960, ribbon: RibbonColor.Purple);
        var window = popup.Frame().Window;
        popup.Title = popup.Frame().Title.AsName();
        // The form has to exist before the emblem and AddChoices, which write into its properties.
        popup.Form = popup.Object.Add<ClanForm>();
        popup.Form.ClanEmblem = b.Emblem(window, 170).CenteredAt(Align.UpperCenter, 0, -170);
        popup.Form.EditEmblemButton = b.RoundButton<VelButton>(window, "pencil", 74).CenteredAt(Align.UpperCenter, 92, -226)
            .Named("EmblemButton");
        var column = b.Group(window, "Choices").Sized(614, 560).At(Align.UpperCenter, 0, -270);
        b.AddChoices(popup.Form, column, 614);
        popup.UpdateButton = b.Button(popup.Footer, ButtonColor.Green, "clan.button.save", 320).Named("UpdateButton");
        // Both buttons stand in the footer, but ClanEditPopup hides one of them whenever the name
        // changes.
        popup.PaidUpdateButton = b.PaidButton(popup.Footer, "clan.button.save", 360).Named("PaidUpdateButton");
        return popup;
    }

    /// <summary>Says what it does, then the price in coins.</summary>
    private static VelButton PaidButton(this Builder b, Component parent, string key, float width)
    {
        // No price is set here. The tab and the popup write it with ClanPrice.Label, and do so
        // again when the coins change.
        var button = b.Button<VelButton>(parent, ButtonColor.Green, width, 90);
        b.AddIcon(button, "coin");
        b.Verb(button, key);
        return button;
    }

    /// <summary>
    /// Positions count down from the top of the column and only widths depend on the caller: 926 in
    /// the tab, 614 in the popup. The two rows are 100 high and begin at -270 and -390, which
    /// leaves 20 between them.
    /// </summary>
    private static void AddChoices(this Builder b, ClanForm form, Component column, float width)
    {
        b.Text(column, TextStyle.Hint.Sized(26).Aligned(Align.MiddleLeft), "clan.create.name", width - 20, 36).At(Align.UpperLeft, 10, 0);
        form.NameInputField = b.InputField(column, width, limit: LongestName).At(Align.UpperLeft, 0, -42).Named("NameInputField");
        b.Text(column, TextStyle.Hint.Sized(26).Aligned(Align.MiddleLeft), "clan.create.about", width - 20, 36)
            .At(Align.UpperLeft, 10, -128);
        form.DescriptionInputField = b.InputField(column, width, limit: LongestDescription).At(Align.UpperLeft, 0, -170)
            .Named("DescriptionInputField");

        var invitation = b.Slice(column, "list-row", width, RowHeight).At(Align.UpperLeft, 0, -270);
        form.LockIcon = b.Icon(invitation, "lock", 54).CenteredAt(Align.MiddleLeft, 56, 3);
        (form.InvitationChangeButton1, form.InvitationChangeButton2) = b.Arrows(invitation);
        // Centred at -208, midway between the arrows at -356 and -60. The text is empty until
        // ClanForm.ShowChoices sets its key.
        form.ClanInvitationText = b.Text(invitation, TextStyle.Heading.Sized(28).OneLine, "", 206, 44)
            .CenteredAt(Align.MiddleRight, -208, 3);

        var level = b.Slice(column, "list-row", width, RowHeight).At(Align.UpperLeft, 0, -390);
        b.Text(level, TextStyle.Heading.Sized(28).Aligned(Align.MiddleLeft).OneLine, "clan.create.level", width - 390, 44)
            .At(Align.MiddleLeft, 30, 3);
        (form.LevelDecreaseButton, form.LevelIncreaseButton) = b.Arrows(level);
        // LevelStar returns the label inside the star, so it is the label's parent that has to be
        // placed on the next line.
        form.MinLevelText = b.LevelStar(level, 78);
        ((RectTransform)form.MinLevelText.Transform.Parent!).CenteredAt(Align.MiddleRight, -208, 3);
    }

    /// <summary>To both sides of what they change.</summary>
    private static (VelButton Less, VelButton More) Arrows(this Builder b, Component row)
    {
        var less = b.PictureButton<VelButton>(row, Pictures.Ui("arrow-button"), 78).CenteredAt(Align.MiddleRight, -356, 3).Named("Less");
        // The same picture serves both sides; a width scale of -1 mirrors it to point left.
        less.Transform.LocalScale = new(-1, 1, 1);
        return (less, b.PictureButton<VelButton>(row, Pictures.Ui("arrow-button"), 78).CenteredAt(Align.MiddleRight, -60, 3).Named("More"));
    }

    private static ClanEmblemEditPopup MakeEmblemEdit(Builder b)
    {
        var popup = b.Popup<ClanEmblemEditPopup>(1090, 800, "clan.emblem.title", RibbonColor.Purple);
        var window = popup.Frame().Window;
        b.Glow(window, 150).CenteredAt(Align.UpperCenter, 0, -196);
        popup.Large = b.Emblem(window, 198).CenteredAt(Align.UpperCenter, 0, -196);
        // Both rows go into one list, as each item knows its part and id. The popup can then
        // refresh them all in one loop.
        popup.Items =
        [
            .. b.Samples(window, ClanEmblemData.Part.bg, -326),
            .. b.Samples(window, ClanEmblemData.Part.icon, -498),
        ];
        popup.AcceptButton = b.Button(popup.Footer, ButtonColor.Green, "clan.emblem.done", 300);
        return popup;
    }

    /// <summary>
    /// Makes one row of samples for a part. The grounds are 156 high and begin at -326 and -498, so
    /// 16 stays free between the rows.
    /// </summary>
    private static List<ClanEmblemEditPopupItem> Samples(this Builder b, Component window, ClanEmblemData.Part part, float y)
    {
        var ground = b.Inset(window, 1000, 156).At(Align.UpperCenter, 0, y);
        var items = new List<ClanEmblemEditPopupItem>();
        // Ids count from 1 up to and including the number of parts, while places count from 0,
        // hence id - 1 for the position.
        for (var id = 1; id <= ClanConstants.GetPartCount(part); id++)
        {
            var card = b.Card(ground, 114, 126).CenteredAt(Align.MiddleLeft, 74 + ((id - 1) * SampleStep), 2).Named($"{part} {id}");
            var item = card.Object.Add<ClanEmblemEditPopupItem>();
            (item.Card, item.Part, item.Id) = (card, part, id);
            // The whole card is the button, and the popup adds the handler that chooses this item.
            item.Button = card.Object.Add<VelButton>();
            item.ClanEmblem = b.Emblem(card, 90).CenteredAt(Align.MiddleCenter, 0, 3);
            items.Add(item);
        }
        return items;
    }
}
