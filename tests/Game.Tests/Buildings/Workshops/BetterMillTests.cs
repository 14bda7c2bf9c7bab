/*
 * Checks how a mill is improved: the way there from a quest or its window, what a step costs, how
 * the button and hints show what is missing, and what a step changes in speed and places. Most
 * tests start a WorkshopGame, give wood and coins, open the mill, tap ImproveButton to reach the
 * upgrade window and then ImproveBuildingButton to pay. Others call mill.Upgrades directly, which
 * moves the stage on without goods being handed over first. Results are read from the model's
 * stage and slots, the stock and the open windows.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Buildings.Upgrade.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using static BrindleCove.Game.Tests.Buildings.Workshops.WorkshopGame;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

public sealed class BetterMillTests
{
    /// <summary>
    /// The five pieces of wood cover the four that the first step takes. The quest panel then names
    /// the price in coins, and its button leads straight to the upgrade window.
    /// </summary>
    [Fact]
    public void The_quest_for_a_better_mill_opens_its_next_step_when_everything_is_there()
    {
        using var mill = new WorkshopGame(hasStory: true);
        mill.Give(Wood, 5);
        mill.Game.TapTitleAway();
        var quests = mill.Game.Get<StoryQuestsArea>();
        // The quest row appears some time after the title is gone, so the test waits for it, for
        // 20 seconds at most, before it opens the details.
        mill.Game.RunUntil(() => quests.Rows.TopQuestModel != null, maxSeconds: 20);
        mill.Seconds(2);
        quests.ShowDetails(quests.Rows.TopQuestModel!);
        mill.Seconds(0.5f);
        Assert.EndsWith("Price: 20 coins", quests.Details.Panel.Parts.StageText.Text);
        mill.Game.Tap("BuildButton");
        mill.Game.RunUntil(() => mill.Game.IsShown(nameof(BuildingUpgradePopup)));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>
    /// With a second wish the panel must switch from its single stage text to a list of two tasks.
    /// </summary>
    [Fact]
    public void A_quest_for_a_better_mill_and_planks_lists_both()
    {
        using var mill = new WorkshopGame(hasStory: true, wantsPlanks: true);
        mill.Game.TapTitleAway();
        var quests = mill.Game.Get<StoryQuestsArea>();
        mill.Game.RunUntil(() => quests.Rows.TopQuestModel != null, maxSeconds: 20);
        mill.Seconds(2);
        quests.ShowDetails(quests.Rows.TopQuestModel!);
        mill.Seconds(0.5f);
        var panel = quests.Details.Panel.Parts;
        Assert.Equal(
            (2, false),
            (panel.TaskItemsArea.TaskItems.Count(item => item.Object.ActiveInHierarchy), panel.StageArea.ActiveSelf));
    }

    /// <summary>
    /// The step costs 20 coins and 4 wood. From 50 coins and 5 wood there must remain 30 and 1; a
    /// double payment would not.
    /// </summary>
    [Fact]
    public void A_better_mill_is_paid_once_and_shows_its_new_step()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wood, 5);
        mill.Game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 50);
        mill.Open();
        mill.Game.Tap("ImproveButton");
        mill.Seconds(1);
        Assert.True(mill.Game.IsShown(nameof(BuildingUpgradePopup)));
        mill.Game.Tap("ImproveBuildingButton");
        mill.Game.Frames(2);
        // The costs float up for a moment, so they are looked for two frames after the tap.
        // Ordinal order puts \"-20\" before \"-4\", because the character 2 comes before 4.
        Assert.Equal(["-20", "-4"], Scenes.All<FloatingExchangeTween>().Select(cost => cost.Text.Text).Order(StringComparer.Ordinal));
        mill.Seconds(2);

        var popup = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!;
        // The stage counts from 0 but the star from 1, so stage 1 shows as \"2\". The production
        // window is in front again by now and must already have the new number.
        Assert.Equal((1, "2", 1, 30),
            (mill.Model.Stage, popup.UpgradeArea.UpgradeStarController.Number.Text, mill.Count(Wood),
                mill.Game.Count(ExchangeType.Score, ScoreType.Coin)));
        Assert.False(mill.Game.IsShown(nameof(BuildingUpgradePopup)));
        mill.Give(Wheat, 3);
        mill.Begin(Feed);
        Assert.Equal("160 30", mill.Plan);
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>
    /// Looks at the upgrade window once for each preview step from 0 to 3, because the list of
    /// steps may be scrolled to another place each time.
    /// </summary>
    [Fact]
    public void No_arrow_between_two_steps_is_cut_off()
    {
        using var game = new TradeGame();
        var (popups, mill) = (game.Get<PopupManager>(), game.Building("ProductionBuilding_Watermill_1_1"));
        var item = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(mill.Rect.Position)!;
        var workshops = game.Get<IBuildingUpgradeManager>().GetIUpgradeableBuildingManager(mill.ItemType)!;
        for (var step = 0; step < 4; step++)
        {
            popups.Show(new BuildingUpgradePopupData(item, workshops, basePopup: null, step));
            game.Whole.Seconds(1.5f);
            var steps = popups.GetActivePopup<BuildingUpgradePopup>()!.BuffContainer;
            var view = UIUtils.GetWorldRect(steps.Viewport);
            var arrows = steps.Content.Children.Select(child => child.Object.Get<BuildingUpgradeBuffItemsContainer>()!.Arrow)
                .Where(arrow => arrow.ActiveSelf).Select(arrow => UIUtils.GetWorldRect(arrow.Get<RectTransform>()!)).ToList();
            // Assert.All passes on an empty list, so this makes sure that there is something to
            // check.
            Assert.NotEmpty(arrows);
            // An arrow may lie fully inside the view or fully outside on either side, with one
            // unit of tolerance. In a view from 0 to 100, an arrow from 95 to 105 fails, while one
            // from 99.5 to 110 counts as outside.
            Assert.All(arrows, arrow => Assert.True(
                (arrow.X > view.X && arrow.XMax < view.XMax) || arrow.X > view.XMax - 1 || arrow.XMax < view.X + 1));
            popups.HideActivePopups();
            game.Whole.Seconds(1);
        }
    }

    /// <summary>
    /// Wood is there but 19 of the 20 coins are missing. Without gem offers the button is grey, and
    /// tapping it closes the windows and sends the player off to earn coins, with neither stage nor
    /// wood changed.
    /// </summary>
    [Fact]
    public void Coins_for_a_better_mill_are_earned_by_whoever_wants_no_offers()
    {
        using var mill = new WorkshopGame(wantsGemOffers: false);
        mill.Give(Wood, 5);
        mill.Game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 1);
        mill.Open();
        mill.Game.Tap("ImproveButton");
        mill.Seconds(1);
        var popups = mill.Game.Get<PopupManager>();
        Assert.Equal(ButtonColor.Grey, popups.GetActivePopup<BuildingUpgradePopup>()!.UpgradeButtonController.UpgradeButton.Face().Color);
        mill.Game.Tap("ImproveBuildingButton");
        mill.Seconds(1);
        Assert.False(popups.IsAnyPopupOpen()); // on the way to the market
        Assert.Equal((0, 5), (mill.Model.Stage, mill.Count(Wood)));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>
    /// ButtonColor.Wood is the look of the button here and has nothing to do with the goods. It
    /// marks that only coins are missing; when they arrive, the open window must turn green by
    /// itself.
    /// </summary>
    [Fact]
    public void A_better_mill_that_lacks_only_coins_is_not_shown_as_paid()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wood, 5);
        mill.Game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 1);
        mill.Open();
        mill.Game.Tap("ImproveButton");
        mill.Seconds(1);
        var button = mill.Game.Get<PopupManager>().GetActivePopup<BuildingUpgradePopup>()!.UpgradeButtonController.UpgradeButton;
        Assert.Equal(ButtonColor.Wood, button.Face().Color);
        mill.Game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 50);
        mill.Seconds(1);
        Assert.Equal(ButtonColor.Green, button.Face().Color);
    }

    /// <summary>
    /// No wood is given, so the coins must make no difference: with 50 or with 1 the button is
    /// grey, the tap brings a tooltip, and the window stays instead of sending the player off for
    /// coins.
    /// </summary>
    [Theory]
    [InlineData(50)]
    [InlineData(1)] // wood comes first
    public void A_better_mill_that_lacks_wood_says_that_something_is_missing(int coins)
    {
        using var mill = new WorkshopGame(wantsGemOffers: false);
        mill.Game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, coins);
        mill.Open();
        mill.Game.Tap("ImproveButton");
        mill.Seconds(1);
        var popup = mill.Game.Get<PopupManager>().GetActivePopup<BuildingUpgradePopup>()!;
        Assert.Equal(ButtonColor.Grey, popup.UpgradeButtonController.UpgradeButton.Face().Color);
        mill.Game.Tap("ImproveBuildingButton");
        Assert.True(mill.Game.Get<TooltipComponent>().IsShowing);
        mill.Seconds(1);
        Assert.Equal((0, true), (mill.Model.Stage, mill.Game.IsShown(nameof(BuildingUpgradePopup))));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>
    /// The first step may be bought with gems. At stage 2 the next one is held back, so the gem
    /// button is gone and handing over goods must leave the stock as it was and explain why in a
    /// tooltip.
    /// </summary>
    [Fact]
    public void A_step_that_the_level_forbids_takes_neither_gems_nor_goods()
    {
        using var mill = new WorkshopGame();
        Assert.Equal((true, 0), (IsForSale(), mill.Model.Stage));
        mill.Upgrades.UpgradeTheBuilding(mill.Building);
        mill.Upgrades.UpgradeTheBuilding(mill.Building);
        Assert.Equal((false, 2), (IsForSale(), mill.Model.Stage));

        var row = OpenNextStep();
        // Gives exactly what the row asks for, so a refusal can't come from missing goods.
        mill.Give(row.GetExchangeData().SubType, row.GetExchangeData().Value);
        mill.Seconds(1);
        row.Parts.UseButton.Clicked.Invoke();
        Assert.Equal(row.GetExchangeData().Value, mill.Count(row.GetExchangeData().SubType));
        Assert.True(mill.Game.Get<TooltipComponent>().IsShowing);
        Assert.Empty(mill.Game.Errors);

        // The button is read before the windows are hidden, and they are hidden so that the next
        // call starts from the map again.
        bool IsForSale()
        {
            var isForSale = OpenNextStep().Parts.GemButton.Object.ActiveSelf;
            mill.Game.Get<PopupManager>().HideActivePopups();
            mill.Seconds(1);
            return isForSale;
        }

        PartialProgressRequiredItem OpenNextStep()
        {
            mill.Open();
            mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.SlotArea.OpenUpgradePopup(-1);
            mill.Seconds(1);
            return Scenes.First<PartialProgressRequiredItem>()!;
        }
    }

    /// <summary>
    /// The upgrade window is opened without a base window, as from a quest, and no wood is given.
    /// The hint must still close it and lead to the map.
    /// </summary>
    [Fact]
    public void Whoever_comes_from_a_quest_is_led_to_missing_wood_too()
    {
        using var mill = new WorkshopGame();
        var (popups, items) = (mill.Game.Get<PopupManager>(), mill.Game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController);
        popups.Show(new BuildingUpgradePopupData(items.GetMapItemAtCell(mill.Building.Rect.Position)!,
            mill.Upgrades.GetIUpgradeableBuildingManager(mill.Building.ItemType)!, basePopup: null, previewStage: -1));
        mill.Seconds(1);
        mill.Game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(Scenes.First<PartialProgressRequiredItem>()!.Parts.HintButton.Rect()));
        mill.Seconds(1);
        Assert.False(popups.IsAnyPopupOpen());
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>
    /// The first step halves the recipe time from 3600 to 1800 seconds. The experience from one
    /// batch must stay the same, so it can't be reckoned from the shortened time.
    /// </summary>
    [Fact]
    public void A_faster_mill_teaches_as_much_as_before()
    {
        using var mill = new WorkshopGame();
        mill.Recipe(Feed).TimeInSeconds = 3600;
        var before = Learn();
        mill.Upgrades.UpgradeTheBuilding(mill.Building);
        Assert.Equal(1800, mill.Production.GetRecipeTime(mill.Building, mill.Recipe(Feed)));
        // Without this, two batches that teach nothing would pass as equal.
        Assert.True(before > 0);
        Assert.Equal(before, Learn());

        // Runs one full batch and returns the experience it brought. The batch is finished for no
        // gems, and it has to be claimed before the second count.
        int Learn()
        {
            var known = mill.Game.Count(ExchangeType.Score, ScoreType.Experience);
            mill.Give(Wheat, 3);
            mill.Begin(Feed);
            Assert.True(mill.Production.CompleteSlotWithGem(mill.Building, mill.Slot(Feed), agreedPrice: 0));
            Assert.True(mill.Production.TryClaimClaimableSlot(mill.Building, -1));
            return mill.Game.Count(ExchangeType.Score, ScoreType.Experience) - known;
        }
    }

    /// <summary>
    /// The mill starts with three places and the second step brings one more. With room for 4 it
    /// ends with 4, and with room for 3 the extra place is dropped.
    /// </summary>
    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    public void A_better_mill_gets_no_more_places_than_it_has_room_for(int room)
    {
        using var mill = new WorkshopGame();
        mill.Game.Get<IBuildingInfoManager>().GetProductionBuildingInfo(mill.Building.ItemSubType).MaxSlotCount = room;
        for (var step = 0; step < 2; step++) mill.Upgrades.UpgradeTheBuilding(mill.Building); // the second one brings a place
        Assert.Equal(room, mill.Model.Slots.Count);
    }

    /// <summary>Older versions sold them. The mill gets the steps that bring as many, for nothing.</summary>
    [Fact]
    public void Places_that_were_bought_long_ago_come_with_the_steps_that_bring_them()
    {
        using var mill = new WorkshopGame();
        // Adds a fourth place while the stage is still 0, as an old purchase would have left it.
        mill.Production.AddNewSlot(mill.Building);
        // All three pieces go into the first step as a part payment, so the stock falls to 0
        // before the restart.
        mill.Give(Wood, 3);
        mill.Upgrades.GetIUpgradeableBuildingManager(MapItemType.ProductionBuilding)!
            .PartialGiveIngredients(mill.Building, new(ExchangeType.ResourceItem, Wood, 3));
        Assert.Equal(0, mill.Count(Wood));
        mill.Game.CloseFor(10);
        // After loading, the mill stands at stage 2, the step that brings the fourth place, and
        // the three pieces of wood are back because that step is no longer to be paid. The second
        // visit shows that neither the steps nor the refund are given again.
        for (var visit = 0; visit < 2; visit++)
        {
            mill.Open();
            Assert.Equal((2, 4, 3), (mill.Model.Stage, mill.Model.Slots.Count, mill.Count(Wood)));
            mill.Game.Press(Key.Escape);
            mill.Seconds(1);
        }

        Assert.Empty(mill.Game.Errors);
    }
}
