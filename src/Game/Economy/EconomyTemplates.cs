using BrindleCove.Framework.Ui.Buttons;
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
        var popup = b.Card<LevelUpPopup>(new(LevelUpPopup.Width, LevelUpPopup.Height), new(486, -136), HudScene.StarPlace);
        var paper = b.Slice(popup.Body, "panel", 0, 0, 0.7f).Filling().Named("ClaimButton");
        (popup.ClaimButton, paper.TakesTouches) = (paper.Object.Add<VelButton>(), true);

        var star = b.Picture(paper, Pictures.Ui("level-star"), 104).CenteredAt(Align.UpperLeft, 68, -58);
        popup.LevelText = b.Label(star, TextStyle.On(Color.FromHex("#1d4f91"), 44).OneLine, "", 76, 52)
            .CenteredAt(Align.MiddleCenter, 0, -3);
        b.Text(paper, TextStyle.Heading.Sized(34).Aligned(Align.MiddleLeft).OneLine, "levelup.title", 360, 42)
            .At(Align.UpperLeft, 124, -20);
        popup.CheerText = b.Label(paper, TextStyle.Hint.Sized(28).Aligned(Align.MiddleLeft), "", 400, 68).At(Align.UpperLeft, 124, -62);

        popup.RewardItemRoot = b.Row(paper, 6).RectTransform;
        popup.RewardItemRoot.CenteredAt(Align.UpperCenter, 0, -166);
        popup.RewardItemTemplate = new(nameof(LevelUpRewardItem), MakeReward);
        popup.News = b.News(paper);
        popup.Confetti = b.ConfettiShower(popup.Body);
        popup.Confetti.CenteredAt(Align.UpperCenter, 0, 20);
        return popup;
    }

    private static LevelUpRewardItem MakeReward(Builder b)
    {
        var root = b.New<RectTransform>(nameof(LevelUpRewardItem)).Sized(106, 76);
        var icon = b.Picture(root, null, 70).CenteredAt(Align.MiddleLeft, 40, 0);
        var text = b.Label(root, TextStyle.Amount.Aligned(Align.MiddleRight).OneLine, "", 80, 40).At(Align.LowerRight, -2, 0);
        var item = root.Object.Add<LevelUpRewardItem>();
        item.Parts = new(root, icon, text);
        return item;
    }

    private static LevelNews News(this Builder b, Component parent)
    {
        var area = b.Group(parent, nameof(LevelNews)).Sized(468, 118).CenteredAt(Align.LowerCenter, 0, 76);
        area.LocalScale = new(0.9f);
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
        item.NameText.FitFontSize = (18, 30);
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
