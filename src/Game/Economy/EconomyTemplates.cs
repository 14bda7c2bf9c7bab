/*
 * Builds the economy's windows in code. Register runs the registrations of the neighbouring
 * features, then files three makers of its own under the popup path plus the name of the popup
 * class. A maker runs only when its template is wanted: it creates the objects, places them and
 * fills the popup's fields, through which the popup later sets texts and shows or hides parts.
 * MakeLevelUp and MakeLevelNews also hand over makers for the items repeated inside them.
 * LevelUpUnlockedItem is built in two shapes, as a line by NewsLine and as a card by MakeUnlocked.
 */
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
    /// <summary>
    /// Used for the gaps in the list and again for the width of a page, so that the two stay in
    /// step.
    /// </summary>
    private const float CardSpacing = 12;

    private static readonly TextStyle LineText = TextStyle.On(Ink.OnCounter, 27);

    /// <summary>Once for each process: templates outlive a restart.</summary>
    public static void Register()
    {
        RewardTemplates.Register();
        InventoryTemplates.Register();
        InventoryUpgradeTemplates.Register();
        EnergyTemplates.Register();
        MissingItemsTemplates.Register();
        FeatureUnlockPopup.Register();
        // The key contains the class name, so renaming the class changes the key under which the
        // popup is found.
        Templates.Add(PopupTemplateManager.Path + nameof(LevelUpPopup), MakeLevelUp);
        Templates.Add(PopupTemplateManager.Path + nameof(LevelNewsPopup), MakeLevelNews);
        Templates.Add(PopupTemplateManager.Path + nameof(GemSpendConfirmationPopup), MakeGemQuestion);
    }

    private static LevelUpPopup MakeLevelUp(Builder b)
    {
        var popup = b.Card<LevelUpPopup>(new(LevelUpPopup.Width, LevelUpPopup.Height), new(118, -85), HudScene.StarPlace);
        // Touches pass through to what lies beneath, so the player can go on while this is shown.
        popup.Object.Get<CanvasGroup>()!.BlocksTouches = false;
        var line = b.Slice(popup.Body, "counter", 0, 0, 0.9f).Filling();
        // A group of its own lets the line be faded without the confetti, which hangs on the body
        // beside it.
        popup.Line = line.Object.Add<CanvasGroup>();
        popup.LevelText = b.Label(line, LineText.Aligned(Align.MiddleLeft).OneLine, "", 120, 40).At(Align.MiddleLeft, 20, 1);
        // A long text shrinks from 27 down to 18 to stay within the 120 units it has.
        popup.LevelText.FitFontSize = (18, 27);
        popup.RewardItemRoot = b.Row(line, 6).RectTransform;
        popup.RewardItemRoot.At(Align.MiddleRight, -16, 0);
        popup.RewardItemTemplate = new(nameof(LevelUpRewardItem), MakeReward);
        // Fills the same line as the level text and the rewards, so they share one space.
        popup.News = b.NewsLine(line);
        popup.Confetti = b.Confetti(popup.Body).CenteredAt(Align.UpperCenter, 0, 20);
        popup.Confetti.Transform.MoveToBack(); // the line can be read
        popup.Shower = b.ConfettiShower(popup.Body).CenteredAt(Align.UpperCenter, 0, 20);
        return popup;
    }

    private static LevelUpRewardItem MakeReward(Builder b)
    {
        // The parts use up the 94 units: the icon, 44 wide and centred at 23, reaches from 1 to
        // 45, and the text takes 46 to 94.
        var root = b.New<RectTransform>(nameof(LevelUpRewardItem)).Sized(94, 46);
        var icon = b.Picture(root, null, 44).CenteredAt(Align.MiddleLeft, 23, 0);
        var text = b.Label(root, LineText.Aligned(Align.MiddleLeft).OneLine, "", 48, 40).At(Align.MiddleLeft, 46, 1);
        var item = root.Object.Add<LevelUpRewardItem>();
        item.Parts = new(root, icon, text);
        return item;
    }

    /// <summary>One thing at a time, in the few words for which there is room.</summary>
    private static LevelUpUnlockedItem NewsLine(this Builder b, Component parent)
    {
        var line = b.Group(parent, nameof(LevelUpUnlockedItem)).Filling();
        var item = line.Object.Add<LevelUpUnlockedItem>();
        item.Card = line.Object.Add<Button>();
        item.Icon = b.Picture(line, null, 48).CenteredAt(Align.MiddleLeft, 40, 0);
        item.NameText = b.Label(line, LineText.Aligned(Align.MiddleLeft).OneLine).Filling(new Insets(72, 6, 84, 4));
        item.NameText.FitFontSize = (16, 27);
        // Insets run left, top, right, bottom. Without the flag the right one falls from 84 to 20,
        // which gives the name 64 units more.
        item.RoomWithoutFlag = new Insets(72, 6, 20, 4);
        // Flag returns an inner part; its parent is what must be placed, scaled and switched, so
        // that the whole flag follows.
        item.NewIndicator = b.Flag(line, "levelup.new").Transform.Parent!.CenteredAt(Align.MiddleRight, -46, 0).Object;
        item.NewIndicator.Transform.LocalScale = new(0.6f);
        // The line has no room for these two, but the component is shared with the cards, so both
        // fields are filled here as well: the text is switched off and the search icon is an empty
        // group.
        item.InfoText = b.Label(line, TextStyle.Small);
        item.SearchIcon = b.Group(line, "Search").Object;
        item.InfoText.Object.SetActive(false);
        return item;
    }

    private static LevelNewsPopup MakeLevelNews(Builder b)
    {
        var popup = b.Card<LevelNewsPopup>(new(LevelNewsPopup.Width, LevelNewsPopup.Height), new(486, -136), HudScene.StarPlace);
        var paper = b.Slice(popup.Body, "panel", 0, 0, 0.7f).Filling();
        paper.TakesTouches = true;
        // The star reaches from 16 to 120, so title and cheer start at 124. The title ends 62
        // below the top, just where the cheer begins.
        var star = b.Picture(paper, Pictures.Ui("level-star"), 104).CenteredAt(Align.UpperLeft, 68, -58);
        popup.LevelText = b.Label(star, TextStyle.On(Ink.OnStar, 44).OneLine, "", 76, 52)
            .CenteredAt(Align.MiddleCenter, 0, -3);
        b.Text(paper, TextStyle.Heading.Sized(34).Aligned(Align.MiddleLeft).OneLine, "levelup.title", 360, 42)
            .At(Align.UpperLeft, 124, -20);
        popup.CheerText = b.Label(paper, TextStyle.Hint.Sized(28).Aligned(Align.MiddleLeft), "", 400, 68).At(Align.UpperLeft, 124, -62);

        var area = b.Group(paper, "News").Sized(468, 118).CenteredAt(Align.LowerCenter, 0, 76);
        // Shrinks list and cards together: 468 by 118 is drawn about 421 by 106, while everything
        // inside keeps counting in full units.
        area.LocalScale = new(0.9f);
        popup.UnlockScrollView = b.ScrollList(area, 468, 118, CardSpacing, horizontal: true).At(Align.LowerCenter);
        popup.UnlockedItemTemplate = new(nameof(LevelUpUnlockedItem), MakeUnlocked);
        popup.Arrows = b.ScrollArrows(popup.UnlockScrollView);
        // An arrow moves on by two cards, each counted with the gap after it; otherwise every page
        // would drift by the missing gaps.
        popup.Arrows.Page = 2 * (LevelUpUnlockedItem.SharedWidth + CardSpacing);
        return popup;
    }

    private static LevelUpUnlockedItem MakeUnlocked(Builder b)
    {
        var card = b.New<RectTransform>(nameof(LevelUpUnlockedItem)).Sized(468, 118);
        var item = card.Object.Add<LevelUpUnlockedItem>();
        var field = b.Inset(card, 468, 118).Filling();
        (item.Card, field.TakesTouches) = (field.Object.Add<Button>(), true);
        // The card can't be pressed until something enables its button.
        item.Card.Enabled = false;
        item.Icon = b.Picture(card, null, 88).CenteredAt(Align.MiddleLeft, 62, 0);
        item.NameText = b.Label(card, TextStyle.Heading.Sized(30).Aligned(Align.LowerLeft).OneLine).Filling(new Insets(122, 12, 88, 70));
        item.NameText.FitFontSize = (18, 30);
        // The name keeps its height of 36 but moves to the middle: 118 - 41 - 41 is 36, as is 118
        // - 12 - 70 above the info text.
        item.RoomWithoutInfo = new Insets(122, 41, 88, 41);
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
        // Two buttons of 222 take 444 of the popup's 560 units, so both fit side by side.
        popup.CloseButton = b.Button(popup.Footer, ButtonColor.Grey, "ui.popup.gem.confirmation.notnow", 222);
        popup.GemButton = b.GemButton<NoConfirmationGemButton>(popup.Footer, 222).Named("SpendButton");
        b.PerchHen(popup);
        return popup;
    }
}
