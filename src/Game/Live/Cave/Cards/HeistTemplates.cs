/*
 * Builds the cards, the popup they lie in and the popup that brings the gift, and sets the
 * properties that those classes expect from their template. Register puts both popups under their
 * class names, the names that their popup data ask for; HeistPopup makes the cards itself from
 * Card, one for each in the deck.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Live.Cave.Popup;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Shop.Ads.Popup;

namespace BrindleCove.Game.Live.Cave.Cards;

/// <summary>How the cards look.</summary>
public static class HeistTemplates
{
    private const float CardHeight = 202;
    private const float CardWidth = 162;
    private const float AreaWidth = 534;
    private const float AreaHeight = 188;

    /// <summary>
    /// The order counts: the gift listed first gets the sun, the second the moon, the third the
    /// star.
    /// </summary>
    private static readonly string[] Faces = ["cave-card-sun", "cave-card-moon", "cave-card-star"];

    /// <summary>No game may have more cards in a row, or more rows.</summary>
    internal const int MostColumns = 3;
    /// <summary>
    /// Three columns and three rows make 9 cards, and HeistDeck needs 3 for a kind, so it deals at
    /// most 9 / 3 = 3 kinds, as many as there are faces and areas. A larger grid could bring a kind
    /// without a face.
    /// </summary>
    internal const int MostRows = 3;

    /// <summary>Each kind of gift has a face of its own.</summary>
    public static int MostKinds => Faces.Length;

    public static Template<HeistUICardItem> Card { get; } = new("HeistCard", b =>
    {
        var root = b.New<HeistUICardItem>("HeistCard").Sized(CardWidth, CardHeight);
        root.CanvasGroup = root.Object.Add<CanvasGroup>();
        root.Flare = b.Glow(root, CardHeight * 0.72f).CenteredAt(Align.MiddleCenter);
        root.Button = b.PictureButton<VelButton>(root, Pictures.Ui("cave-card-back"), CardHeight).Named("Card")
            .CenteredAt(Align.MiddleCenter);
        root.Picture = root.Button.Object.Get<Image>()!;
        return root;
    });

    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(HeistPopup), MakeCards);
        Templates.Add(PopupTemplateManager.Path + nameof(HeistRewardPopup), MakeReward);
    }

    private static HeistPopup MakeCards(Builder b)
    {
        var popup = b.CavePopup<HeistPopup>(1390, 930, "cave.cards.title", RibbonColor.Purple);
        var window = popup.Frame().Window;
        popup.RewardUIElementIcons = [.. Faces.Select(Pictures.Ui)];
        // The centres lie at 216, 0 and -216; areas 188 high leave a gap of 28.
        popup.RewardAreas =
            [.. Enumerable.Range(0, MostKinds).Select(i => b.Area(window).CenteredAt(Align.MiddleLeft, 410, 216 - (i * 216)))];
        // Only a start: HeistPopup.OnStart sets the columns of the game.
        popup.GridArea = b.Grid(window, MostColumns, CardWidth, CardHeight, 16).CenteredAt(Align.MiddleRight, -394, 0);
        popup.MatchAnimation = popup.Object.Add<HeistMatchAnimationController>();
        // Reaches 1000 beyond the window on each side and takes no touches. HeistPopup keeps it
        // hidden until the ending.
        var blackOut = popup.MatchAnimation.BlackOut = b.New<Image>("BlackOut", window).Filling(new Insets(-1000, -1000, -1000, -1000));
        (blackOut.Color, blackOut.TakesTouches) = (Color.FromHex("#18163e"), false);
        // Has no size, so its position is the very point where the winning cards meet.
        popup.TweenRoot = b.Group(window, "Flying").Sized(0, 0).At(Align.MiddleCenter);
        popup.Frame().CloseButton.Transform.MoveToFront();
        return popup;
    }

    private static HeistRewardArea Area(this Builder b, Component window)
    {
        var ground = b.Card(window, AreaWidth, AreaHeight);
        // Sits on the card's own object, so hiding the area hides all of it.
        var area = ground.Object.Add<HeistRewardArea>();
        area.Ground = ground;
        b.Glow(ground, 80).CenteredAt(Align.MiddleLeft, 100, 0);
        area.Reward = b.CountedGift(ground, 116);
        area.Reward.Root.CenteredAt(Align.MiddleLeft, 98, 0);
        area.RewardAreaItems = [.. Enumerable.Range(0, HeistDeck.MATCH_AMOUNT_TO_FINISH).Select(i =>
        {
            var place = b.Inset(ground, 102, 130, 0.6f).CenteredAt(Align.MiddleLeft, 236 + (i * 108), 0);
            var item = place.Object.Add<HeistRewardAreaItem>();
            // Any face will do here, as HeistRewardAreaItem.Init puts in the one of the kind.
            item.Icon = b.Picture(place, Pictures.Ui(Faces[0]), 118).CenteredAt(Align.MiddleCenter);
            return item;
        })];
        return area;
    }

    private static HeistRewardPopup MakeReward(Builder b)
    {
        var popup = b.Popup<HeistRewardPopup>(820, 0, ribbon: RibbonColor.Gold);
        b.Sunburst(popup, 1500).CenteredAt(Align.MiddleCenter, 0, 60).Transform.MoveToBack();
        popup.InfoText = b.Text(popup.Body, TextStyle.Heading, "ui.popup.reward.info");
        b.AddRewards(popup, 700);
        // HeistRewardPopup.OnStart hides it when there is no larger gift to offer.
        popup.RewardedAdButton = b.ChatButton<RewardedAdButton>(popup.Footer);
        return popup;
    }
}
