/*
 * Builds the two windows about the ship, and the card for a single ingredient. Register hands both
 * builders to the templates under the class names of the windows; the upgrade window creates the
 * cards itself, as many as it needs. The builders place the parts and hand them to the properties
 * of the window, which later fills in what depends on the ship. The positions are fixed numbers
 * that rely on each other and on the widths in SailUpgradePopup.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Buildings.Sail.Popup;

/// <summary>A low window at the lower edge, and the golden one after an upgrade.</summary>
public static class SailPopupTemplates
{
    private const float Height = 372;

    /// <summary>
    /// The item and its row share one set of parts, so both work on the same card. The card as a
    /// whole is a button too, besides those that lie on it.
    /// </summary>
    public static Template<SailUpgradePopupItem> Item { get; } = new("ShipNeed", b =>
    {
        var root = b.New<RectTransform>("ShipNeed").Sized(200, 172);
        var item = root.Object.Add<SailUpgradePopupItem>();
        item.Row = root.Object.Add<PartialProgressRequiredItem>();
        item.Row.Parts = item.Parts = NewCard(b, root);
        item.CardButton = item.Parts.Root.Object.Add<Button>();
        return item;
    });

    /// <summary>
    /// Has to run before either window is asked for. The key ends in the class name, the same one
    /// that SailUpgradePopupData passes on.
    /// </summary>
    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(SailUpgradePopup), MakeUpgrade);
        Templates.Add(PopupTemplateManager.Path + nameof(SailUpgradeRewardPopup), MakeReward);
    }

    /// <summary>
    /// UpgradeArea and RequirementsArea fill the same window and lie over each other. Refresh in
    /// SailUpgradePopup shows one and hides the other.
    /// </summary>
    private static SailUpgradePopup MakeUpgrade(Builder b)
    {
        var popup = b.Popup<SailUpgradePopup>(1200, Height, footer: false).At(Align.LowerCenter, 0, 32);
        var window = popup.Frame().Window;
        // The star hangs on the ribbon, the parent of the title, so it keeps its place at the left
        // end when SetWidth changes the ribbon.
        var star = b.Picture(popup.Frame().Title.Transform.Parent!, Pictures.Ui("level-star"), 96).CenteredAt(Align.MiddleLeft, 44, 13);
        popup.SailStageText = b.Label(star, TextStyle.On(Ink.OnStar, 40), "", 70, 50).CenteredAt(Align.MiddleCenter, 0, -2);

        // The width changes with the number of cards, so goal and cards hang on the left edge, the
        // rest on the right. At 1200, three cards of 200 that start at 246 reach at least 846, and
        // the right column starts at 1200 - 44 - 236 = 920. At 765, one card ends at 446 and the
        // column starts at 485.
        popup.UpgradeArea = b.Group(window, "UpgradeArea").Filling();
        var goal = b.Group(popup.UpgradeArea, "Goal").Sized(152, 152).CenteredAt(Align.UpperLeft, 136, -168);
        // Can't be seen, but gives the button an area to tap that is as large as the group.
        goal.Object.Add<Image>().Color = Color.Clear;
        popup.GoalButton = goal.Object.Add<VelButton>();
        goal.Object.Add<PressScale>();
        popup.GoalIcon = b.Island(goal, 152).CenteredAt(Align.MiddleCenter);
        popup.GoalText = b.Label(popup.UpgradeArea, TextStyle.Heading.Sized(26), "", 176, 36).CenteredAt(Align.UpperLeft, 136, -292);
        var row = b.Row(popup.UpgradeArea, 14).At(Align.UpperLeft, 246, -92);
        row.ChildAlignment = Align.UpperLeft;
        popup.ItemRoot = row.RectTransform;
        popup.StageText = b.Label(popup.UpgradeArea, TextStyle.Hint.Sized(26), "", 236, 34).At(Align.UpperRight, -44, -100);
        popup.StageBar = b.Bar(popup.UpgradeArea, 224, 32);
        popup.StageBar.Track.At(Align.UpperRight, -50, -142);
        popup.UpgradeButton = b.Button<VelButton>(popup.UpgradeArea, ButtonColor.Wood, 236, 92)
            .At(Align.UpperRight, -44, -224).Named("UpgradeButton");
        popup.UpgradeButton.Face().Label.FitFontSize = (22, 38); // it may have to say how many coins are missing
        // Fits between its neighbours: the bar ends at 142 + 32 = 174, this goes from 180 to 218,
        // and the button starts at 224. Being a group, it lets ShowPrice hide icon and number
        // together.
        popup.Price = b.Group(popup.UpgradeArea, "Price").Sized(236, 38).At(Align.UpperRight, -44, -180);
        popup.PriceIcon = b.Icon(popup.Price, "coin", 38).CenteredAt(Align.MiddleCenter, -40, 0);
        popup.PriceText = b.Label(popup.Price, TextStyle.Number.Sized(30).Aligned(Align.MiddleLeft).OneLine, "", 100, 38)
            .CenteredAt(Align.MiddleCenter, 36, 0);

        popup.RequirementsArea = b.Group(window, "RequirementsArea").Filling();
        popup.MapIcon = b.Island(popup.RequirementsArea, 176).CenteredAt(Align.UpperLeft, 164, -184);
        // Ends at 292 + 420 = 712, within the narrowest window of 765, which is the width used
        // whenever this area is shown.
        popup.MapText = b.Label(popup.RequirementsArea, TextStyle.Heading.Aligned(Align.MiddleLeft), "", 420, 44)
            .At(Align.UpperLeft, 292, -104);
        popup.RequirementText = b.Label(popup.RequirementsArea, TextStyle.Hint.Sized(27).Aligned(Align.MiddleLeft), "", 420, 70)
            .At(Align.UpperLeft, 292, -148);
        popup.CompleteMapButton = b.Button(popup.RequirementsArea, ButtonColor.Green, "verb.showway", 380).At(Align.UpperLeft, 292, -226);
        return popup;
    }

    private static SailUpgradeRewardPopup MakeReward(Builder b)
    {
        var popup = b.Popup<SailUpgradeRewardPopup>(700, 0, ribbon: RibbonColor.Gold);
        // Made first but also moved to the back, so that the rays lie behind the contents.
        b.Sunburst(popup, 1250).CenteredAt(Align.MiddleCenter, 0, 20).Transform.MoveToBack();
        // Ship and island just miss each other: she reaches from 42 to 294, the island from 300 to
        // 536. Whoever enlarges one has to move the other.
        var scene = b.Group(popup.Body, "Scene").Sized(600, 262);
        popup.MapImage = b.Island(scene, 236).CenteredAt(Align.MiddleLeft, 418, 0);
        popup.ShipImage = b.Icon(scene, "task-travel", 252).CenteredAt(Align.MiddleLeft, 168, 0);
        popup.MapIndexText = b.Label(popup.Body, TextStyle.Heading);
        b.AddRewards(popup, 600);
        return popup;
    }

    private static RequirementParts<GemButton> NewCard(Builder b, Component parent)
    {
        var card = b.Card(parent, 200, 172).At(Align.MiddleCenter);
        b.Glow(card, 74).CenteredAt(Align.MiddleCenter, 0, 22);
        var icon = b.Picture(card, null, 104).CenteredAt(Align.MiddleCenter, 0, 24);
        var amount = b.Label(card, TextStyle.Number.Sized(31), "", 180, 40).At(Align.LowerCenter, 0, 20);
        // Stays hidden, but the set of parts asks for a label with the name.
        var name = b.Label(card, TextStyle.Small, "", 180, 30);
        name.Object.SetActive(false);
        var ready = b.CheckDisc(card, 72).CenteredAt(Align.LowerCenter, 0, 4);
        var hint = b.PictureButton<VelButton>(card, Pictures.Icon("hint"), 66).CenteredAt(Align.UpperRight, -12, -14);
        // Lies at the same place and has the same size as the button for gems below, so only one
        // of the two can sensibly be shown at a time.
        var use = b.Button<VelButton>(card, ButtonColor.Green, "upgrade.requirement.give", 172, 72).CenteredAt(Align.LowerCenter, 0, -32)
            .Named("UseButton");
        var gems = b.GemButton<GemButton>(card, 172, 72).CenteredAt(Align.LowerCenter, 0, -32).Named("BuyGoodsButton");
        return new(card, icon, name, amount, ready, hint, use, gems);
    }
}
