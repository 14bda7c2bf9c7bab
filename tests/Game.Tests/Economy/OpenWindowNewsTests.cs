/*
 * Checks that a window already open follows what happens behind it. Tests open a popup, change
 * goods, timers, quests or scores through the game's managers, let the game run on and then read
 * the same window again. That pause matters, as the window is given frames in which to catch up
 * before it is read. Each test has its own game host, disposed at its end, and finishes by
 * asserting that the host has gathered no errors, so an exception in a refresh is noticed even if
 * the text looks right.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Animals.Popup;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Claimables.Popup;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Live.Boards.Popup;
using BrindleCove.Game.Live.Season.Popup;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Game.Tests.Buildings;
using BrindleCove.Game.Tests.Buildings.Farming;
using BrindleCove.Game.Tests.Live;
using BrindleCove.Game.Tests.Quests;
using BrindleCove.Game.Tests.Voyages;

namespace BrindleCove.Game.Tests.Economy;

/// <summary>People go on with their work while the player reads, and workshops with theirs.</summary>
public sealed class OpenWindowNewsTests
{
    /// <summary>
    /// Bed 1 is sown first and its window opened without compost, so the area for using it has to
    /// appear while the window stays open. Nothing reopens the window between the gift and the tap.
    /// </summary>
    [Fact]
    public void Compost_that_comes_in_can_be_used_in_the_open_window_of_a_bed()
    {
        using var game = new FarmGame();
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", FarmGame.AllBeds);
        game.Open(1);
        game.Sweep("Crop_40", FarmGame.AllBeds);
        game.Give(ExchangeType.ResourceItem, FarmGame.Compost, 0);
        game.Open(1);
        // The area is hidden while there is no compost. Without this check, the later tap could
        // succeed on something that had been there from the start.
        Assert.False(game.Whole.IsShown("FarmPopupProducingArea"));
        game.Give(ExchangeType.ResourceItem, FarmGame.Compost, 2);
        game.Whole.Seconds(1);
        game.Whole.Tap("FarmPopupProducingArea");
        game.Whole.Seconds(1);
        // Two pieces came in and one is left, so a single tap finished bed 1 and used exactly one
        // piece.
        Assert.Equal((FarmState.Complete, 1), (game.StateOf(1), game.Whole.Count(FarmGame.Compost)));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void A_present_for_the_well_is_ticked_as_soon_as_it_is_there()
    {
        using var trade = new TradeGame();
        var well = WellTests.WellIn(trade).MapItem;
        // The present is read from the building's own data, so the test goes on working when its
        // kind or amount changes there. It needs at least one booster entry for the well.
        var present = trade.Get<IBuildingInfoManager>().GetClaimableBuildingInfo(well.Definition.ItemSubType).BoosterInfos[0]
            .BoosterRequirement;
        trade.Set(present.Type, present.SubType, 0);
        var window = (BoostClaimablePopup)trade.Get<PopupManager>().Show(new BoostClaimablePopupData(well))!;
        trade.Whole.Seconds(1);
        Assert.False(window.RequirementItem.Parts.ReadyIcon.Object.ActiveSelf);
        // Exactly the required amount is given, so the tick must appear at the limit itself and
        // not only above it.
        trade.Set(present.Type, present.SubType, present.Value);
        trade.Whole.Seconds(1);
        Assert.True(window.RequirementItem.Parts.ReadyIcon.Object.ActiveSelf);
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>That another one has rested is no news for whoever reads there.</summary>
    [Fact]
    public void The_window_of_a_well_leaves_as_soon_as_that_well_has_rested()
    {
        using var trade = new TradeGame();
        var (organ, well, givers) =
            (trade.Building("ClaimableBuilding_BarrelOrgan_1_1"), WellTests.WellIn(trade).MapItem, trade.Get<IClaimableManager>());
        // The organ is claimed first and its rest skipped down to 3 seconds before the well is
        // claimed. So the organ finishes while the well still rests, which is the order that the
        // two checks below need.
        Assert.True(givers.ClaimFromMapItem(organ));
        trade.Whole.Loop.Clock.Skip(givers.GetRemainingTime(organ) - 3);
        Assert.True(givers.ClaimFromMapItem(well.Definition));
        trade.Get<PopupManager>().Show(new BoostClaimablePopupData(well));
        WaitForEndOfRest(organ);
        // The organ's rest is over but the window belongs to the well, so it has to stay. A window
        // that closed at the end of just any timer would fail here.
        Assert.True(trade.Whole.IsShown(nameof(BoostClaimablePopup)));
        // The skip stops 3 seconds short so that the timer runs out while frames are being played,
        // with the window there to notice it.
        trade.Whole.Loop.Clock.Skip(givers.GetRemainingTime(well.Definition) - 3);
        WaitForEndOfRest(well.Definition);
        Assert.False(trade.Whole.IsShown(nameof(BoostClaimablePopup)));
        Assert.Empty(trade.Whole.Errors);

        void WaitForEndOfRest(MapItemDefinition giver)
        {
            // The timer must exist before the wait begins. Otherwise the wait would end at once
            // for a giver that never rested, and the checks after it would prove nothing.
            Assert.True(givers.IsTimerExistForMapItem(giver));
            trade.Whole.RunUntil(() => !givers.IsTimerExistForMapItem(giver));
            trade.Whole.Seconds(1);
        }
    }

    /// <summary>
    /// The slip beside the feed has to change from the text for grinding to the text for finished
    /// feed while the window of the animal house stays open. The mill is added to the island here
    /// because the text depends on its production.
    /// </summary>
    [Fact]
    public void Feed_that_has_been_ground_meanwhile_waits_at_the_mill()
    {
        const int Wheat = 80;
        using var game = AnimalGame.NewGame(fill: island =>
            island.With(MapItemType.ProductionBuilding, "Watermill", 22, 60, width: 4, height: 4));
        var (house, mills) = (AnimalGame.House(game), game.Get<IProductionManager>());
        var mill = game.Whole.ItemOf(MapItemType.ProductionBuilding).Definition;
        Assert.True(game.Get<IAnimalBuildingManager>()
            .AddToSlot(house.Definition, game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0]));
        game.Give(ExchangeType.ResourceItem, AnimalGame.Feed, 0);
        // The wheat has to be there before production starts, since the start is asserted to
        // succeed.
        game.Give(ExchangeType.ResourceItem, Wheat, 10);
        mills.InitializeProductionModel(mill);
        var recipes = game.Get<IBuildingInfoManager>().GetProductionBuildingInfo("Watermill").Recipes;
        // The recipe is found by its product, so the order of the mill's recipes doesn't matter.
        // The lookup throws if none of them makes feed.
        Assert.True(mills.TryStartProduction(mill, recipes.First(recipe => recipe.Product == AnimalGame.Feed), out _));
        game.Whole.Loop.Finger.Tap(AnimalGame.PlaceOf(game, 0));
        game.Whole.Seconds(1);
        var window = game.Get<PopupManager>().GetActivePopup<AnimalPopup>()!;
        Assert.Equal("The mill is grinding some now.", window.InfoArea.Feed.Slip.Text.Object.Get<Label>()!.Text);
        // The wait ends when the feed is complete at the mill. Nobody collects it, so the second
        // text must say that it waits there.
        game.Whole.RunUntil(() => mills.IsProductCompletedInAnyBuilding(AnimalGame.Feed), maxSeconds: 200);
        game.Whole.Seconds(1);
        Assert.Equal("Feed waits at the mill.", window.InfoArea.Feed.Slip.Text.Object.Get<Label>()!.Text);
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>
    /// Two goods are missing: one that gems can buy and one that they can't. The text has to change
    /// once the second is brought, and only then does buying the first finish the order.
    /// </summary>
    [Fact]
    public void What_gems_cant_buy_is_asked_for_until_somebody_brings_it()
    {
        using var trade = new TradeGame();
        var items = trade.Get<ResourceItemManager>();
        // Takes the first raw item whose sale for gems matches the argument. Choosing from the
        // game's data avoids fixed ids, but the data must hold at least one item of each kind, or
        // the lookup throws.
        int Find(bool isForSale) => items.GetAllResourceItemInfos()
            .First(info => info.Category == ResourceItemCategory.Raw && items.IsResourceItemBuyableWithGem(info.Type) == isForSale).Type;
        var (bought, brought, isDone) = (Find(true), Find(false), false);
        foreach (var goods in (int[])[bought, brought]) trade.Set(ExchangeType.ResourceItem, goods, 0);
        // The order lacks one piece of each. The callback sets the flag that is asserted at the
        // end, so the flag shows that the order went through and not merely that the window
        // closed.
        trade.Get<IMissingItemsPopUpWrapper>().Show(new("merchantmissingitems.popup.info",
            [new(ExchangeType.ResourceItem, bought, 1), new(ExchangeType.ResourceItem, brought, 1)], 0, () => isDone = true));
        trade.Whole.Seconds(1);
        var window = trade.Get<PopupManager>().GetActivePopup<BuyMissingItemsPopup>()!;
        Assert.StartsWith("That's all gems can buy.", window.InfoText.Text, StringComparison.Ordinal);
        trade.Set(ExchangeType.ResourceItem, brought, 1);
        trade.Whole.Seconds(1);
        Assert.Equal("The order still lacks a little.", window.InfoText.Text);
        // By now only the item for sale is missing, so this purchase covers the whole rest and the
        // callback runs.
        window.BuyMissingItems();
        trade.Whole.Seconds(1);
        Assert.True(isDone);
        Assert.Empty(trade.Whole.Errors);
    }

    [Fact]
    public void A_wish_that_comes_true_leaves_the_list_of_what_stays_undone()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("GardensOfGold", VoyageTests.CloseAfterDay));
        game.Seconds(3);
        VoyageTests.SetOut(game, "BramsDen");
        // The question isn't opened by the test. It comes up by itself during the voyage, so the
        // test has to wait for it.
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<MapSideQuestsRemainsPopup>());
        game.Seconds(1);
        var question = game.Get<PopupManager>().GetActivePopup<MapSideQuestsRemainsPopup>()!;
        // Each wish stands on a line of its own, so the number of lines is the number of wishes
        // still undone.
        var before = question.WishesText.Text.Split('\n').Length;
        var wishes = game.Get<IMapSideQuestManager>();
        // Reports 12 pieces of the item as collected, without putting any into the store. That is
        // enough to fulfil one wish, so exactly one line must go.
        wishes.NotifyProgress(TaskType.CollectResourceItem, wishes.GetTaskHandler(nameof(TaskType.CollectResourceItem)),
            KeyValueParameters.Of([("ResourceItemType", "1320")]), 12, QuestNotifyStrategy.Adding);
        game.Seconds(1);
        Assert.Equal(before - 1, question.WishesText.Text.Split('\n').Length);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The requirement text has to move on when the quest it speaks of is finished, without the
    /// window being closed and opened again.
    /// </summary>
    [Fact]
    public void The_ship_names_the_quest_that_she_waits_for_now()
    {
        const int Rubble = 2003;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(Rubble);
        game.AnswerGreetings();
        var (ship, story) = (game.ItemOf(MapItemType.SailBuilding), game.Get<IStoryQuestManager>());
        game.Get<ISailManager>().HardSetStage(ship.Definition, 1); // before the story has spoken of an island
        var window = game.Get<PopupManager>().Show<SailUpgradePopup>(new SailUpgradePopupData(ship))!;
        game.Seconds(1);
        var before = window.RequirementText.Text;
        // Every task is raised by its full target before the quest is finished, so no task is left
        // short when the story moves on. Rewards are withheld, as the test needs only the
        // progress.
        foreach (var task in story.GetStoryQuestModel(Rubble)!.TaskModels) task.ChangeProgress(task.TaskInfo.Target);
        story.AutoFinishQuest(story.GetStoryQuestModel(Rubble)!, giveRewards: false);
        game.Seconds(3);
        // This comes before the comparison of texts because a window that has closed, or is about
        // to, would say nothing about a refresh.
        Assert.True(window.IsAlive() && !window.IsClosing, "closed");
        Assert.NotEqual(before, window.RequirementText.Text);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_chart_speaks_of_no_wishes_once_the_last_one_has_come_true()
    {
        const string Island = "GardensOfGold";
        using var game = TestGame.Start(options => options.Island = Island);
        game.Seconds(3);
        // The expedition is completed while its wishes are still open, and the player isn't told
        // of it. That leaves a chart button that still has wishes to speak of.
        game.Get<IExpeditionManager>().CompleteExpedition(Island, informPlayer: false);
        game.Get<PopupManager>().Show(new ExpeditionPopupData());
        game.Seconds(1);
        var island = Scenes.All<ExpeditionPopupMapButton>().Single(button => button.GetMapInfo().TemplateName == Island);
        // There must be a text at first, or the empty one at the end would prove nothing.
        Assert.NotEqual("", island.TaskText.Text);
        SideQuestTests.GrantAllWishes(game);
        game.Seconds(1);
        Assert.Equal("", island.TaskText.Text);
        Assert.Empty(game.Errors);
    }

    /// <summary>Somebody who reads who comes last goes on reading there.</summary>
    [Fact]
    public void Points_that_anybody_earns_are_counted_on_the_open_board()
    {
        using var game = BoardGame.Start();
        // The player joins with 8 points and earns 52 later, so the row must show 60: the sum, not
        // just the latest gain.
        BoardGame.Join(game, points: 8);
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"));
        game.Seconds(3);
        var board = Scenes.First<LeaderboardPopup>()!;
        // Zero is the lower end of the list. Frames then pass so that the new position has settled
        // before scores change.
        board.List.NormalizedPosition = Vector2.Zero;
        game.Frames(2);
        BoardGame.Earn(game, 52);
        game.Seconds(3);
        Assert.Equal("60", board.SelfItem.ScoreText.Text);
        Assert.Equal(0, board.List.NormalizedPosition.Y, 0.01f);

        // The player earns nothing more after this, so a larger sum can only come from the other
        // members.
        var others = board.List.Items.Sum(member => member.Score);
        game.Loop.Clock.Skip(3600);
        game.Seconds(62);
        Assert.True(board.List.Items.Sum(member => member.Score) > others, "nobody else has earned any");
        // The rows have been counted anew, yet the list must not have jumped away from its end.
        // The small tolerance allows for rounding of the position.
        Assert.Equal(0, board.List.NormalizedPosition.Y, 0.01f);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The pass is offered in two places, in the bank and in an offer above it. When it is granted,
    /// the offer has to close, while the bank stays open and only loses its entry for the pass.
    /// </summary>
    [Fact]
    public void Nobody_is_offered_a_pass_that_has_just_come_in_a_letter()
    {
        using var game = SeasonGame.Start();
        SeasonGame.CloseWindows(game);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Seconds(1);
        Assert.True(game.IsShown(BankTemplates.Pass.Name));
        SeasonGame.Season(game).ShowOffer(0);
        game.Seconds(1);
        SeasonGame.Season(game).CompensationActivateGoldPass();
        game.Seconds(1);
        Assert.False(game.IsShown(nameof(GoldPassOfferPopup)));
        Assert.True(game.IsShown(nameof(BankPopup)));
        Assert.False(game.IsShown(BankTemplates.Pass.Name));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_purse_of_the_shop_tells_at_once_of_more_room_for_energy()
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        game.Seconds(2);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.EnergyHud, ScoreType.Energy);
        game.Seconds(1);
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.MaxEnergy, 900), 0);
        game.Seconds(1);
        // The expected limit is read from the game after the gain of 900, so the test doesn't
        // depend on the limit that a new game starts with. Only the part after the slash is
        // compared.
        Assert.EndsWith($"/{game.Count(ExchangeType.Score, ScoreType.MaxEnergy)}",
            game.Get<PopupManager>().GetActivePopup<BankPopup>()!.EnergyHudComponent.AmountText.Text, StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }
}
