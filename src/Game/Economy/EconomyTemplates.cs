using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Energy.Popup;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Economy.Unlocks.Popup;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Economy;

/// <summary>How the windows of the economy look.</summary>
public static class EconomyTemplates
{
    private const float NewsHeight = 166;
    private const float CardSpacing = 12;

    /// <summary>Once for each process: templates outlive a restart.</summary>
    public static void Register()
    {
        RewardTemplates.Register();
        InventoryTemplates.Register();
        InventoryUpgradeTemplates.Register();
        EnergyTemplates.Register();
        MissingItemsTemplates.Register();
        FeatureUnlockPopup.Register();
        Templates.Add(PopupTemplateManager.Path + nameof(LevelUpPopup), MakeLevelUp);
        Templates.Add(PopupTemplateManager.Path + nameof(GemSpendConfirmationPopup), MakeGemQuestion);
    }

    private static LevelUpPopup MakeLevelUp(Builder b)
    {
        var popup = b.Popup<LevelUpPopup>(560, 640, "levelup.title", RibbonColor.Teal).At(Align.MiddleCenter, 0, -40); // below its star
        var window = popup.Frame().Window;
        popup.Frame().CloseButton.Object.SetActive(false);
        var star = b.Picture(window, Pictures.Ui("level-star"), 132).CenteredAt(Align.UpperCenter, 0, 88);
        popup.LevelText = b.Label(star, TextStyle.On(Color.FromHex("#1d4f91"), 56).OneLine, "", 96, 64)
            .CenteredAt(Align.MiddleCenter, 0, -3);

        popup.CheerText = b.Label(popup.Body, TextStyle.Hint);
        popup.RewardItemRoot = b.Row(popup.Body, 15).RectTransform;
        popup.RewardItemTemplate = new(nameof(LevelUpRewardItem), MakeReward);
        popup.News = b.News(popup.Body);
        popup.NewsHeight = NewsHeight;
        popup.ClaimButton = b.Button(popup.Footer, ButtonColor.Green, "levelup.collect");
        b.PerchHen(popup);
        popup.AcceptButton = popup.ClaimButton;
        popup.Confetti = b.ConfettiShower(popup);
        popup.Confetti.CenteredAt(Align.UpperCenter, 0, 120);
        return popup;
    }

    private static LevelUpRewardItem MakeReward(Builder b)
    {
        var parts = b.RewardItem(b.New<RectTransform>(nameof(LevelUpRewardItem)).Sized(146, 164), null, "");
        var item = parts.Root.Object.Add<LevelUpRewardItem>();
        item.Parts = parts;
        return item;
    }

    private static LevelNews News(this Builder b, Component parent)
    {
        var area = b.Group(parent, nameof(LevelNews)).Sized(468, NewsHeight - 16);
        b.Divider(area, 456).At(Align.UpperCenter);
        var news = area.Object.Add<LevelNews>();
        news.UnlockScrollView = b.ScrollList(area, 468, 118, CardSpacing, horizontal: true).At(Align.LowerCenter);
        news.UnlockedItemTemplate = new(nameof(LevelUpUnlockedItem), MakeUnlocked);
        news.Arrows = b.ScrollArrows(news.UnlockScrollView);
        news.Arrows.Page = 2 * (LevelUpUnlockedItem.SharedWidth + CardSpacing);
        return news;
    }

    private static LevelUpUnlockedItem MakeUnlocked(Builder b)
    {
        var card = b.New<RectTransform>(nameof(LevelUpUnlockedItem)).Sized(468, 118);
        var item = card.Object.Add<LevelUpUnlockedItem>();
        var field = b.Inset(card, 468, 118).Filling();
        (item.Card, field.TakesTouches) = (field.Object.Add<Button>(), true);
        item.Card.Enabled = false;
        item.Icon = b.Picture(card, null, 88).CenteredAt(Align.MiddleLeft, 62, 0);
        item.AmountText = b.Label(card, TextStyle.Amount.Aligned(Align.MiddleRight).OneLine, "", 90, 40).At(Align.LowerLeft, 20, 4);
        item.NameText = b.Label(card, TextStyle.Heading.Sized(30).Aligned(Align.LowerLeft).OneLine).Filling(new Insets(122, 12, 88, 70));
        item.InfoText = b.Label(card, TextStyle.Small.Sized(22).Aligned(Align.UpperLeft)).Filling(new Insets(122, 50, 16, 12));
        item.InfoText.FitFontSize = (15, 22);
        item.NewIndicator = b.Flag(card, "levelup.new").Transform.Parent!.At(Align.UpperRight, -4, -4).Object;
        item.NewIndicator.Transform.LocalScale = new(0.85f);
        item.SearchIcon = b.Icon(card, "search", 38).CenteredAt(Align.LowerLeft, 24, 24).Object;
        item.SearchIcon.SetActive(false);
        return item;
    }

    private static GemSpendConfirmationPopup MakeGemQuestion(Builder b)
    {
        var popup = b.Popup<GemSpendConfirmationPopup>(560, 0, "ui.popup.gem.confirmation.title", RibbonColor.Teal);
        popup.PurseText = b.Label(popup.Body, TextStyle.Hint);
        popup.DescriptionText = b.Label(popup.Body, TextStyle.Heading);
        popup.Goods = GoodsRow.Make(b, popup.Body, 100, most: 4);
        popup.CloseButton = b.Button(popup.Footer, ButtonColor.Grey, "ui.popup.gem.confirmation.notnow", 222);
        popup.GemButton = b.GemButton<NoConfirmationGemButton>(popup.Footer, 222).Named("SpendButton");
        b.PerchHen(popup);
        return popup;
    }
}
