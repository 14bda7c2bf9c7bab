/*
 * Builds the chain offer popup from fixed measures. Register hands a builder function to
 * Templates; it makes the planks, title, purse, cards, arrows and corner guest, and stores what
 * the popup works with in its properties. Card and Thing are its helpers: a card holds two reward
 * areas, and each area a picture, a text and a peekable chest. GangwayFit is added last, with the
 * measures it needs to shrink the gangway.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Rewards.Cells;
using BrindleCove.Game.Economy.Rewards.Peek;
using BrindleCove.Game.Shop.Bank.Popup;

namespace BrindleCove.Game.Shop.Offers.Chain.Popup;

/// <summary>How the gangway looks: planks from edge to edge, four cards on them, and Roon beside them.</summary>
public static class ChainOfferTemplates
{
    private const float CardWidth = 292;
    private const float CardHeight = 372;
    /// <summary>
    /// About 1.16: it makes the first card 340 wide instead of 292, and so about 433 high, taller
    /// than the planks.
    /// </summary>
    private const float FirstCard = 340 / CardWidth;
    private const float Middle = -92;
    private const float PlankLength = 396;
    private const float ThingSize = 128;

    /// <summary>
    /// Centres and scales; their number is also the number of cards. The first card reaches from
    /// -564 to -224 and the second from -168 to 124, so the arrow at -198 sits in the gap between
    /// them. Whoever moves or adds a place must do the same with the arrows.
    /// </summary>
    private static readonly (Vector2, float)[] Places =
        [(new(-394, Middle), FirstCard), (new(-22, Middle), 1), (new(326, Middle), 1), (new(674, Middle), 1)];

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(ChainOfferPopup), b =>
    {
        var popup = b.Overlay<ChainOfferPopup>();
        // The width of 0 comes on top of the stretch between the anchors set next, so the planks
        // span the whole body.
        var planks = b.New<Planks>("Planks", popup.Body).Sized(0, PlankLength).At(Align.MiddleCenter, 0, Middle);
        (planks.Rect().AnchorMin, planks.Rect().AnchorMax) = (new(0, 0.5f), new(1, 0.5f));

        var title = b.Group(popup.Body, "Title").Sized(720, 100).At(Align.UpperCenter, 0, -62);
        popup.TitleText = b.Ribbon(title, RibbonColor.Coral, "", 706);
        popup.Timer = b.Stay(title, 196);
        popup.Timer.Root.CenteredAt(Align.UpperCenter, 0, -80);
        popup.CloseButton = b.CloseButton<VelButton>(popup.Body).CenteredAt(Align.UpperRight, -72, -66);

        b.Purse(popup.Body, ScoreType.Gem, "gem", 0).Rect().At(Align.UpperRight, -146, -34);

        popup.ArrowContainer = b.Group(popup.Body, "Cards").Filling();
        popup.StageViews = [.. Enumerable.Range(0, Places.Length).Select(_ => b.Card(popup.ArrowContainer))];
        popup.Places = Places;
        popup.Arrows = [.. ((float[])[-198, 152, 500])
            .Select(x => b.Icon(popup.ArrowContainer, "arrow-right", 72).CenteredAt(Align.MiddleCenter, x, Middle))];
        popup.LockedTextTransform = b.Group(popup.ArrowContainer, "LockedText").Sized(0, 0).CenteredAt(Align.MiddleCenter);
        popup.LockedText = b.Tooltip(popup.LockedTextTransform, hasTail: true);

        var corner = b.Group(popup.Body, "Corner").Sized(0, 0).At(Align.LowerLeft);
        var roon = b.Guest(corner, "roon-happy", 500).CenteredAt(Align.LowerLeft, 190, 234);
        roon.TakesTouches = false;
        var bubble = b.Bubble(corner, 284, 110, 0.42f).CenteredAt(Align.LowerLeft, 200, 556);
        b.Text(bubble, TextStyle.Body, "gangway.remark", 240, 60).At(Align.MiddleCenter, 0, 2);
        // The planks are not among the parts, since scaling would pull their ends away from the
        // screen edges. Only their height and offset shrink: a body 1440 wide gives 0.75, so 297
        // high at -69.
        var fit = popup.Body.Object.Add<GangwayFit>();
        (fit.Planks, fit.PlanksY, fit.PlankLength) = (planks.Rect(), Middle, PlankLength);
        fit.Parts = [popup.ArrowContainer, corner];
        return popup;
    });

    private static ChainOfferStageView Card(this Builder b, Component parent)
    {
        var view = b.Group(parent, "Stage").Sized(CardWidth, CardHeight).CenteredAt(Align.MiddleCenter).Object.Add<ChainOfferStageView>();
        view.Ground = b.Card(view, CardWidth, CardHeight).At(Align.MiddleCenter);
        view.FlarePrimary = b.Glow(view, 130).CenteredAt(Align.MiddleCenter, 0, 34);
        var things = b.Row(view, 10).CenteredAt(Align.MiddleCenter, 0, 34);
        view.RewardAreas = [b.Thing(things), b.Thing(things)];
        view.ClaimButton = b.Button<VelButton>(view, ButtonColor.Green, 226, 74).CenteredAt(Align.LowerCenter, 0, 50).Named("ClaimButton");
        b.AddIcon(view.ClaimButton, "gem");
        b.Verb(view.ClaimButton, "verb.buy");
        view.Cover = b.TapArea<VelButton>(view, "Cover");
        view.Lock = b.Icon(view, "lock", 78).CenteredAt(Align.UpperCenter, 0, -6);
        return view;
    }

    private static RewardsAreaItemMultiple Thing(this Builder b, Component parent)
    {
        var parts = b.CountedGift(parent, ThingSize);
        var area = parts.Root.Object.Add<RewardsAreaItemMultiple>();
        (area.Icon, area.Text) = (parts.Icon, parts.Text);
        area.ChestItem = b.PeekableReward(area, ThingSize).CenteredAt(Align.MiddleCenter);
        area.ChestItem.Object.SetActive(false);
        return area;
    }
}
