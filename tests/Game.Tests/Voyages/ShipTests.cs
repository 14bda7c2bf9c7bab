/*
 * Covers the ship as a building: raising her stage, paying with goods, coins or gems, the texts
 * and buttons of her window, and how the story's quests count what lies in her. Most tests start
 * on the base island or jump to a quest, set her stage with HardSetStage, fill the inventory and
 * then act through ISailManager or SailUpgradePopup. The stage is the index of the next upgrade in
 * ActiveUpgradeRequirements, so entry 0 leads from stage 0 to 1. OpenShipThatLacksCoins prepares
 * the shared case in which coins alone are missing.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Voyages;

public class ShipTests
{
    /// <summary>
    /// This is an amount, while the two numbers below it are the sub-types under which resource
    /// items are counted.
    /// </summary>
    private const int Coins = 150;
    private const int Stone = 10;
    private const int Fibre = 1100;

    [Fact]
    public void A_better_sail_reaches_the_next_island_and_is_rewarded_once()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var ships = game.Get<ISailManager>();
        var ship = game.ItemOf(MapItemType.SailBuilding).Definition;
        ships.HardSetStage(ship, 1);
        // At stage 1 she reaches the first of these islands but not the second. After the upgrade
        // to stage 2 the second one is in reach, too.
        Assert.Equal((true, false), (ships.IsMapRequirementMet("TreasureIsland"), ships.IsMapRequirementMet("GardensOfGold")));
        Assert.False(ships.UpgradeSailStage(ship, spendImmediately: true)); // nothing to build with

        var stage = ships.GetDefaultSaiInfo().ActiveUpgradeRequirements[1];
        foreach (var needed in stage.Ingredients) game.Get<InventoryManager>().SetValue(needed.Type, needed.SubType, needed.Value);
        var experience = game.Count(ExchangeType.Score, ScoreType.Experience);
        Assert.True(ships.UpgradeSailStage(ship, spendImmediately: true));
        // The stock held exactly what the stage needs, so every count must now be zero.
        Assert.All(stage.Ingredients, used => Assert.Equal(0, game.Count(used.Type, used.SubType)));
        Assert.True(ships.IsMapRequirementMet("GardensOfGold"));
        // Whoever ends the game before they have seen the window gets their reward all the same.
        game.CloseFor(10);
        game.AnswerGreetings();
        // The expected reward is read from the stage's own entry, so the test still holds when the
        // content changes the amount. A reward paid twice would break the sum below.
        var reward = stage.Rewards.ExchangeRewards.Single(reward => reward.SubType == ScoreType.Experience);
        Assert.Equal(experience + reward.Value, game.Count(ExchangeType.Score, ScoreType.Experience));
        Assert.Equal(2, game.Get<ISailManager>().GetStage(ship));
    }

    /// <summary>A new version may tell something that the player is past. Then it counts as done.</summary>
    [Fact]
    public void A_quest_that_ends_by_itself_takes_neither_sail_nor_goods()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (ships, story) = (game.Get<ISailManager>(), game.Get<IStoryQuestManager>());
        var ship = game.ItemOf(MapItemType.SailBuilding).Definition;
        var given = ships.GetDefaultSaiInfo().ActiveUpgradeRequirements[0].Ingredients[0];
        game.Get<InventoryManager>().SetValue(given.Type, given.SubType, given.Value);
        ships.HardSetStage(ship, 0);
        ships.AddProgressDataIfNotExists(ship);
        ships.PartialGiveIngredients(ship, given);
        // The goods have left the inventory and lie in the ship. That makes it visible below when
        // they come back.
        Assert.Equal(0, game.Count(given.Type, given.SubType));
        var task = story.GetStoryQuestInfo(854)!.Tasks.Single();
        // From stage 0 the finished task raises her to 1 and gives back the goods that lay in her.
        // At stage 3 she is already past what the task asks for, so neither her stage nor the
        // stock may change.
        foreach (var (before, after) in new[] { (0, 1), (3, 3) })
        {
            ships.HardSetStage(ship, before);
            story.GetTaskHandler(task.Type)!.AutoCompleteTask("Base", task);
            Assert.Equal((after, given.Value), (ships.GetStage(ship), game.Count(given.Type, given.SubType)));
        }
    }

    [Fact]
    public void A_finished_ship_gives_back_what_was_meant_for_a_stage_that_is_gone()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var ships = game.Get<ISailManager>();
        var ship = game.ItemOf(MapItemType.SailBuilding).Definition;
        var stages = ships.GetDefaultSaiInfo().ActiveUpgradeRequirements;
        var given = stages[^1].Ingredients[0];
        game.Get<InventoryManager>().SetValue(given.Type, given.SubType, given.Value);
        // She stands one step before the last stage, so the goods go towards the last upgrade.
        // With 6 entries that is stage 5, whose needs are in entry 5.
        ships.HardSetStage(ship, stages.Count - 1);
        ships.AddProgressDataIfNotExists(ship);
        ships.PartialGiveIngredients(ship, given);
        // The stage is written straight into the model and not through the manager, so the goods
        // stay in her although no upgrade is left to use them. Opening the game again has to hand
        // them back.
        ships.GetDefaultSailModel().Stage = stages.Count;
        game.CloseFor(10);
        Assert.Equal(given.Value, game.Count(given.Type, given.SubType));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("en", "Our little boat.")]
    [InlineData("de", "Die kleine Nussschale.")]
    public void The_little_boat_keeps_her_place_and_her_name_when_the_ship_takes_over(string language, string name)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<LocalizationManager>().ChangeLanguage(language);
        var boat = Scenes.All<SpriteRenderer>().Single(picture => picture.Sprite?.Name == "boat");
        game.Get<ICameraController>().SetPositionAndZoom(new(-2, 84), 0.2f);
        game.Seconds(1);
        // The tap lands 2.6 units from the boat's position along both ground axes, not on the
        // position itself. The tooltip must still be the boat's.
        var sail = boat.Transform.Position + new Vector3(2.6f, 0, 2.6f); // the ground behind it
        game.Loop.Finger.Tap(game.Get<ICameraController>().GetCamera().WorldToScreen(sail));
        game.Seconds(0.5f);
        // Only the beginning is compared, so the tooltip may go on after the name.
        Assert.StartsWith(name, game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Coins_that_the_ship_lacks_are_sold_where_she_is_mended()
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        var window = OpenShipThatLacksCoins(game);
        // Gems come in after the window has opened. They are the only means to pay, as the coins
        // were set to zero.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 500);
        window.UpgradeButton.OnSubmit();
        game.Seconds(1);
        game.Get<PopupManager>().GetActivePopup<BuyMissingItemsPopup>()!.BuyMissingItems();
        game.Seconds(1);
        // Buying the coins also completes the upgrade without a second press: she is at stage 1,
        // and the bought coins are spent again. The price in gems is only checked to be more than
        // nothing.
        Assert.Equal((1, 0), (game.Get<ISailManager>().GetDefaultSailModel().Stage, game.Count(ExchangeType.Score, ScoreType.Coin)));
        Assert.True(game.Count(ExchangeType.Score, ScoreType.Gem) < 500);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Her_button_promises_to_sell_coins_or_goods_but_not_both()
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        var button = OpenShipThatLacksCoins(game).UpgradeButton;
        // Three cases follow. With only coins missing the button is wooden, with coins and fibre
        // missing it is grey, and with only fibre missing it is wooden again. The face is asked
        // for anew each time, so it reflects the inventory of that moment.
        Assert.Equal(ButtonColor.Wood, button.Face().Color);
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Fibre, 0);
        Assert.Equal(ButtonColor.Grey, button.Face().Color);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, Coins);
        Assert.Equal(ButtonColor.Wood, button.Face().Color);
    }

    [Fact]
    public void Whoever_lacks_only_coins_for_her_is_told_where_they_are_earned()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var window = OpenShipThatLacksCoins(game);
        // Gem offers are not switched on here, so the button states the shortfall. She needs 150
        // coins and the player has none, which gives "150 coins short".
        Assert.Equal($"{Coins} coins short", window.UpgradeButton.Face().Label.Text);
        window.UpgradeButton.OnSubmit();
        game.Seconds(1);
        // The press mends nothing and closes the window, and the tooltip then explains where coins
        // come from.
        Assert.Equal((0, false), (game.Get<ISailManager>().GetDefaultSailModel().Stage, game.Get<PopupManager>().IsAnyPopupOpen()));
        Assert.StartsWith($"{Coins} coins short. Customers", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    /// <summary>What a customer has paid may still be on its way when the player looks at her.</summary>
    [Fact]
    public void She_can_be_mended_as_soon_as_the_coins_have_come()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var window = OpenShipThatLacksCoins(game);
        // The model is built from the quest's info, so the test can ask whether the task is ready
        // without the story having got that far.
        var quest = new StoryQuestModel(game.Get<IStoryQuestManager>().GetStoryQuestInfo(854)!);
        Assert.False(game.Get<IStoryQuestManager>().IsAnyTaskReady(quest));
        // While the coins are missing, each row offers to give its own goods. The row buttons go
        // as soon as the whole need is in stock.
        Assert.All(window.GetItems(), item => Assert.True(item.Parts.UseButton.Object.ActiveInHierarchy));
        // The window stays open while the coins arrive. Its label and rows must follow the
        // inventory without being shown again.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, Coins);
        Assert.True(game.Get<IStoryQuestManager>().IsAnyTaskReady(quest));
        Assert.Equal("Improve", window.UpgradeButton.Face().Label.Text);
        Assert.All(window.GetItems(), item => Assert.False(item.Parts.UseButton.Object.ActiveInHierarchy)); // one button does it all
        window.UpgradeButton.OnSubmit();
        Assert.Equal((1, 0), (game.Get<ISailManager>().GetDefaultSailModel().Stage, game.Count(ExchangeType.Score, ScoreType.Coin)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Her_window_and_the_task_speak_of_the_same_level()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var window = OpenShipThatLacksCoins(game);
        var quest = new StoryQuestModel(game.Get<IStoryQuestManager>().GetStoryQuestInfo(854)!);
        // The text counts from one. Stage 0 is called the first, so the upgrade she needs next
        // leads to the second.
        Assert.Equal("Next: ship stage 2 of 6", window.StageText.Text);
        Assert.Equal(window.StageText.Text, game.Get<QuestRequirementFinder>().Find(quest, isCompleted: false)?.Stage);
    }

    [Fact]
    public void The_panel_of_a_quest_that_is_done_doesnt_announce_what_she_has_just_got()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Reopen(2018);
        game.TapTitleAway();
        var list = game.Get<StoryQuestsArea>();
        // The row of the reopened quest appears only after a while, and the panel below can't be
        // shown without it.
        game.RunUntil(() => list.GetQuestAreaItem(2018) != null, 30);
        // The ship is raised first and the panel shown afterwards, as when the player has just
        // mended her. A line about her next stage would then speak of more than the finished quest
        // asked for.
        game.Get<ISailManager>().HardSetStage(game.ItemOf(MapItemType.SailBuilding).Definition, 2);
        var row = list.GetQuestAreaItem(2018)!;
        // The progress is set by hand, so that the task counts as fulfilled and its tick can be
        // checked.
        row.GetModel().GetTaskModels()[0].ChangeProgress(2);
        list.Details.Panel.Show(row.GetModel(), row, isCompletedQuest: true, null);
        var parts = list.Details.Panel.Parts;
        Assert.False(parts.StageText.Object.ActiveInHierarchy);
        Assert.True(parts.TaskItemsArea.TaskItems[0].CompleteIcon.Object.ActiveInHierarchy);
    }

    private static SailUpgradePopup OpenShipThatLacksCoins(TestGame game)
    {
        var ships = game.Get<ISailManager>();
        var ship = game.ItemOf(MapItemType.SailBuilding);
        var needed = ships.GetDefaultSaiInfo().ActiveUpgradeRequirements[0].Ingredients;
        // The coins are added to the requirement's own list, so the window, the upgrade and the
        // quest all ask for them. This has to happen before the window opens. A second call in the
        // same game would add the coins twice.
        needed.Add(new(ExchangeType.Score, ScoreType.Coin, Coins));
        ships.HardSetStage(ship.Definition, 0);
        foreach (var goods in needed)
            game.Get<InventoryManager>().SetValue(goods.Type, goods.SubType, goods.Type == ExchangeType.Score ? 0 : goods.Value);
        var window = game.Get<PopupManager>().Show<SailUpgradePopup>(new SailUpgradePopupData(ship))!;
        game.Seconds(1);
        return window;
    }

    /// <summary>The next quest would put it just there.</summary>
    [Theory]
    [InlineData(2006, Fibre, "Sail")]
    [InlineData(2003, Stone, "Jetty")]
    public void The_story_asks_for_nothing_again_that_lies_in_ship_or_ruin(int quest, int goods, string building)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        var (ships, ruins, inventory) = (game.Get<ISailManager>(), game.Get<IRestorationManager>(), game.Get<InventoryManager>());
        var home = game.Get<IMapPlacementDataManager>().GetMapDataModel(MapTypeHelper.BaseMapIndex)!;
        var place = home.MapItemDefinitionsByDefinitionId.Values.First(item => item.ItemSubType == building);
        // Ship and ruins take goods through the same interface, but each keeps its own record of
        // progress. That record must exist before anything can be given, so it is added below by
        // whichever manager is in charge.
        IPartialProgressController builder = building == "Sail" ? ships : ruins;
        if (builder == ships) ships.AddProgressDataIfNotExists(place);
        else ruins.AddMapItemRestorationModelIfNotExists(place);
        var task = game.Get<IStoryQuestManager>().GetStoryQuestModel(quest)!.TaskModels.Single(task => task.TaskInfo.Goods() == goods);
        inventory.SetValue(ExchangeType.ResourceItem, goods, 3);
        Assert.Equal(3, task.Progress);

        // The amount of 0 doesn't limit the gift. All three pieces in stock go into the building,
        // as the next check shows.
        builder.PartialGiveIngredients(place, new(ExchangeType.ResourceItem, goods, 0));
        // The stock is empty, but the task still stands at 3, because it counts what lies in the
        // building together with what the player holds. One more piece in stock then makes 3 + 1 =
        // 4.
        Assert.Equal((0, 3), (game.Count(goods), task.Progress));
        inventory.SetValue(ExchangeType.ResourceItem, goods, 1);
        Assert.Equal(4, task.Progress);
    }

    /// <summary>The hens' house wants twelve planks next, and the stairs take only some of them.</summary>
    /// <param name="deed">What the story asks for next.</param>
    /// <param name="wasAskedFor">A quest before has wanted the stairs, too.</param>
    [Theory]
    [InlineData("RestoreMapItem", false)]
    [InlineData("PartialRestoreMapItem", false)]
    [InlineData("RestoreMapItem", true)]
    public void What_is_built_before_the_story_asks_counts_as_much_as_it_took(string deed, bool wasAskedFor)
    {
        const int Shopping = 2001;
        const int Plank = 30;
        using var game = TestGame.Start(options =>
        {
            options.IsStaff = true;
            options.Content = content => content.ChangeTable("StoryQuests", table =>
            {
                // The order of these steps matters. The task is first made a partial restoration,
                // then copied into the earlier quest if that one is to ask for the stairs, and
                // only then given the type under test. The copy is needed because a JSON node can
                // have only one parent and because the later change must not reach the earlier
                // quest.
                var mending = TasksOf(2002)[0]!;
                mending["Type"] = "PartialRestoreMapItem";
                if (wasAskedFor) TasksOf(15)[0] = mending.DeepClone();
                mending["Type"] = deed;

                JsonArray TasksOf(int quest) =>
                    table["StoryQuests"]!.AsArray().Single(row => (int)row!["QuestId"]! == quest)!["Tasks"]!.AsArray();
            });
        });
        game.JumpTo(Shopping);
        var stairs = game.Get<IMapPlacementDataManager>().GetMapDataModel(MapTypeHelper.BaseMapIndex)!
            .MapItemDefinitionsByDefinitionId.Values.First(item => item.ItemSubType == "StoneStairs");
        // The stairs are finished before the story has asked for them, while the shopping quest is
        // still running.
        game.Get<IRestorationManager>().AutoCompleteRestoration(MapTypeHelper.BaseMapIndex, stairs);
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Plank, 1);
        var task = game.Get<IStoryQuestManager>().GetStoryQuestModel(Shopping)!.TaskModels.Single(task => task.TaskInfo.Goods() == Plank);
        // One plank is in stock. If no quest has asked for the stairs before, the 4 planks they
        // took count as well, which makes 5. If one has, only the plank in stock counts.
        Assert.Equal(wasAskedFor ? 1 : 5, task.Progress);
    }

    /// <summary>There is no other rope until the port is open, and that waits for the story.</summary>
    [Theory]
    [InlineData(2005)]
    [InlineData(2006)]
    public void The_story_asks_for_no_rope_once_it_is_in_the_ship(int quest)
    {
        // The quest that wants the goods is the same in both cases. The game starts either in it
        // or in the quest before it.
        const int Shopping = 2006;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        var (ships, story) = (game.Get<ISailManager>(), game.Get<IStoryQuestManager>());
        var ship = game.Get<IMapPlacementDataManager>().GetMapDataModel(MapTypeHelper.BaseMapIndex)!.MapItemDefinitionsByDefinitionId.Values
            .First(item => item.ItemType == MapItemType.SailBuilding);
        var needed = ships.GetDefaultSaiInfo().ActiveUpgradeRequirements[0].Ingredients;
        // Nothing that the ship needs is left in stock, so the quest can finish only because of
        // what went into her.
        foreach (var goods in needed) game.Get<InventoryManager>().SetValue(goods.Type, goods.SubType, 0);
        Assert.False(story.IsFinished(Shopping));

        // Without immediate spending the upgrade succeeds although the inventory is empty. Compare
        // the first test, where the same call with spending is refused.
        Assert.True(ships.UpgradeSailStage(ship, spendImmediately: false)); // it lay in there already
        if (quest != Shopping)
        {
            // No island is known yet: she tells so, and leads on with the story at home.
            var atSea = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
                .First(item => item.Definition == ship);
            var window = game.Get<PopupManager>().Show<SailUpgradePopup>(new SailUpgradePopupData(atSea))!;
            game.Seconds(1);
            Assert.Matches("^First comes \".+\"\\.$", window.RequirementText.Text);
            window.CompleteMapButton.OnSubmit();
            game.Seconds(1);
            Assert.False(game.Get<PopupManager>().IsOpen<SailUpgradePopup>());
            Assert.True(game.Get<PopupManager>().IsAnyPopupOpen()); // what the quest wants to be mended
            // The quest before is closed without rewards, so that none of them can fill the
            // inventory and help the shopping quest along.
            story.AutoFinishQuest(story.GetStoryQuestModel(quest)!, giveRewards: false);
        }

        // The story is asked to look for new quests. The shopping quest must then be finished
        // without the player doing anything for it.
        story.CheckNewQuests();
        game.RunUntil(() => story.IsFinished(Shopping), maxSeconds: 20);
    }

    /// <summary>Her window gives back the view that the player had before, and only then leads them on.</summary>
    [Fact]
    public void Whoever_asks_her_for_the_way_sees_where_the_story_goes_on()
    {
        const int Rubble = 2003;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(Rubble);
        game.AnswerGreetings();
        var ship = game.ItemOf(MapItemType.SailBuilding);
        game.Get<ISailManager>().HardSetStage(ship.Definition, 1); // before the story has spoken of an island
        // The camera starts at the ship, and the check below makes sure that the goal can't be
        // seen from there. Otherwise its being in sight at the end would prove nothing.
        game.Get<ICameraController>().SetPositionAndZoom(ship.Definition.Rect.Position, 0.5f);
        var task = game.Get<IStoryQuestManager>().GetStoryQuestModel(Rubble)!.GetFirstUnfinishedTaskModel()!;
        var goal = game.Get<TaskGoals>().Find(task)!.GetRectCenterWorldPosition();
        Assert.False(game.Get<GoalView>().IsInSight(goal));

        var window = game.Get<PopupManager>().Show<SailUpgradePopup>(new SailUpgradePopupData(ship))!;
        game.Seconds(1);
        window.CompleteMapButton.OnSubmit();
        // This leaves time for the window to close and for the camera to travel. A camera put back
        // to the old view after the journey would leave the goal out of sight.
        game.Seconds(2);
        Assert.True(game.Get<GoalView>().IsInSight(goal));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void She_sends_nobody_on_an_errand_that_leads_nowhere()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2004);
        var (ship, popups) = (game.ItemOf(MapItemType.SailBuilding), game.Get<PopupManager>());
        game.Get<ISailManager>().HardSetStage(ship.Definition, 1);
        // The window leads on with the story, so the test first makes sure that the expected quest
        // is the first of the active ones.
        Assert.Equal(2004, game.Get<IStoryQuestManager>().GetActiveQuests()[0].QuestInfo.QuestId);
        var window = popups.Show<SailUpgradePopup>(new SailUpgradePopupData(ship))!;
        game.Seconds(1);
        window.CompleteMapButton.OnSubmit();
        game.RunUntil(() => popups.IsOpen<RestorationPopup>()); // of the jetty
    }

    /// <summary>The story has spoken of the gardens, and the ship lacks her seal.</summary>
    [Fact]
    public void An_island_out_of_reach_says_so_and_every_way_there_leads_to_the_ship()
    {
        const int Mending = 2018;
        const int Journey = 2109;
        // The picture has a fixed size because the check below compares the ship's outline with
        // the edges of the screen and the space that the HUD leaves free.
        using var game = TestGame.Start(options => (options.IsStaff, options.Picture) = (true, (1280, 720)));
        game.JumpTo(Mending);
        game.AnswerGreetings();
        var (popups, story) = (game.Get<PopupManager>(), game.Get<IStoryQuestManager>());
        popups.Show(new ExpeditionPopupData());
        game.Seconds(1);
        var gardens = Scenes.All<ExpeditionPopupMapButton>().Single(sign => sign.GetMapInfo().TemplateName == "GardensOfGold");
        Assert.Equal((IslandLook.OutOfReach, "Mend the ship first"), (gardens.Look, gardens.TaskText.Text));
        // The first way leads over the chart: the island's sign opens its info window, and the
        // button there closes everything and shows the ship.
        gardens.Button.OnSubmit();
        game.Seconds(1);
        popups.GetActivePopup<ExpeditionInfoPopup>()!.LeaveButton.OnSubmit();
        game.Seconds(2);
        AssertShown();

        // The camera moves away and the guide is reset, so the second way has to bring both back
        // by itself. Otherwise the check would only see what the first way left behind.
        game.Get<ICameraController>().SetPositionAndZoom(new(30, 70), 0.5f);
        game.Get<IGuideManager>().ResetGuide();
        game.Frames(2);
        // The second way is the hint of a quest about the journey. Its task can't be done yet, so
        // the hint must point to the ship.
        story.ShowHint(story.GetStoryQuestModel(Journey)!.GetFirstUnfinishedTaskModel()!);
        game.Seconds(2);
        AssertShown();

        // The whole of her, not just the place where she lies
        void AssertShown()
        {
            Assert.False(popups.IsAnyPopupOpen());
            Assert.True(game.Get<GuidePictures>().IsAnyShown);
            var ship = game.ItemOf(MapItemType.SailBuilding);
            // The outline is taken from the collider of her active stage and turned into a
            // rectangle on the screen. It has to lie in the free room and within all four edges.
            var place = game.Get<ICameraController>().GetCamera().PlaceOf(ship.GetActiveMapItemCollider()!.MeshCollider);
            Assert.True(game.Get<HudRoom>().IsFree(place));
            Assert.True(place is { X: >= 0, Y: >= 0 } && place.XMax <= Screen.Size.X && place.YMax <= Screen.Size.Y, place.ToString());
        }
    }

    /// <summary>The story is over on the last island that there is, though nobody could sail on from there.</summary>
    [Theory]
    [InlineData(41, "Next: Tumbledown Isle"), InlineData(3203, "First: Glimmer Lake")]
    [InlineData(2021, "The story goes on at home")]
    [InlineData(2041, "Hidden Library")]
    public void She_waits_for_the_story_or_for_its_makers(int quest, string expected)
    {
        using var game = TestGame.Start(options =>
        {
            options.IsStaff = true;
            // One island is made unplayable before the game starts, which gives quest 2041 an end
            // of the story. Single fails the test if the table has no such map or more than one.
            options.Content = content => content.ChangeTable("MapInfos", table =>
                table["Maps"]!.AsArray().Single(map => (string?)map!["TemplateName"] == "HiddenLibrary")!["IsPlayable"] = false);
        });
        game.JumpTo(quest);
        // A jump may end on another island, but the ship's building is looked for at home. Both
        // the promise and the change itself must be over before she can be found.
        var home = game.Get<IExpeditionManager>().StartChangeExpeditionPromise(MapTypeHelper.BaseMapIndex);
        game.RunUntil(() => !home.IsPending && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
        var ship = game.ItemOf(MapItemType.SailBuilding);
        var window = game.Get<PopupManager>().Show<SailUpgradePopup>(new SailUpgradePopupData(ship))!;
        game.Seconds(1);
        // The button that leads on is hidden for quest 2041 only, where no further island can be
        // played.
        Assert.Equal((expected, quest != 2041), (window.MapText.Text, window.CompleteMapButton.Object.ActiveInHierarchy));

        // The key presses the button that is to be seen, if there is one, and not the other
        var (ships, stage) = (game.Get<ISailManager>(), game.Get<ISailManager>().GetStage(ship.Definition));
        // Everything for the next upgrade is in stock, so a key that pressed the wrong button
        // would really raise her stage.
        foreach (var needed in ships.GetDefaultSaiInfo().ActiveUpgradeRequirements[stage].Ingredients)
            game.Get<InventoryManager>().SetValue(needed.Type, needed.SubType, needed.Value);
        game.Press(Key.Enter);
        game.Seconds(1);
        // Her stage never changes. Where the button is shown, the key presses it and the window
        // closes. For quest 2041 there is no button to press, so the window stays open.
        Assert.Equal((stage, quest == 2041), (ships.GetStage(ship.Definition), game.IsShown(nameof(SailUpgradePopup))));
    }
}
