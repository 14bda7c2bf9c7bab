/*
 * Drives the staff cheats that carry a game to a chosen story quest and checks what they leave
 * behind: active and finished quests, level, purses, map, weather, animals and the lamp. A test
 * starts its own game as staff, jumps, and then reads the managers, mostly closing with a check
 * that no errors were gathered. JumpTo leads to a quest forwards or back, while the helper JumpOn
 * applies the quest cheat with resetData false, so that what the player has can be compared before
 * and after. Managers are fetched anew after a jump, so the assertions read the game that the jump
 * has left.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Ambience;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Map.Wildlife;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Cheats.Entries.Maps;
using BrindleCove.Tools.Cheats.Entries.Story;

namespace BrindleCove.Tools.Tests.Cheats;

public sealed class QuestJumpTests
{
    /// <summary>
    /// The same game goes forwards to 2101 and then back to 25, so the second half shows that a
    /// jump also takes away. Quest 854 is finished after the first jump and must be unfinished
    /// after the second, and the map changes from TreasureIsland to Base.
    /// </summary>
    [Fact]
    public void A_jump_leads_right_before_a_quest_forwards_and_back()
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        game.JumpTo(2101);
        Assert.Equal("TreasureIsland", game.Get<MapLoadManager>().GetActiveMapIndex());
        Assert.True(game.Get<IStoryQuestManager>().IsActive(2101));
        Assert.True(game.Get<IStoryQuestManager>().IsFinished(854));
        Assert.InRange(game.Get<LevelManager>().GetLevel(), 5, 8);
        Assert.InRange(game.Count(ExchangeType.Score, ScoreType.Coin), 100, 600); // as much as the story leaves its players
        Assert.InRange(game.Count(ExchangeType.Score, ScoreType.Gem), 30, 100);
        // Energy has to be full, neither short nor over. The capacity is read from its manager, so
        // a change in the balance of energy doesn't break this line.
        Assert.Equal(game.Get<IEnergyCapacityManager>().GetEnergyCapacity(), game.Count(ExchangeType.Score, ScoreType.Energy));

        game.JumpTo(25);
        var quests = game.Get<IStoryQuestManager>();
        Assert.Equal("Base", game.Get<MapLoadManager>().GetActiveMapIndex());
        // Comparing the whole list also catches a quest of the later story that stayed active
        // beside 25, which IsActive(25) would let pass.
        Assert.Equal([25], quests.GetActiveQuestsIds());
        Assert.False(quests.IsFinished(854));
        Assert.True(game.Count(160) >= 3); // feed, which the quest before has had them make

        // The cloud knows it, too: nobody asks which of two saves is the right one.
        game.CloseFor(60);
        // The variable quests was fetched before the game was closed, so the manager is asked for
        // again here. It then answers for what came back from the save.
        Assert.Equal([25], game.Get<IStoryQuestManager>().GetActiveQuestsIds());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The window shows a building of the map as it stood at 2013 and is left open while the jump
    /// goes to 21. No state is compared afterwards: the test passes when the jump logs no error
    /// with that window still up.
    /// </summary>
    [Fact]
    public void A_jump_may_begin_in_the_window_of_a_workshop()
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        game.JumpTo(2013);
        // This relies on the map at 2013 having a production building. Find gives null without
        // one, and the window would then be asked to show nothing.
        var mill = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.ItemType == MapItemType.ProductionBuilding)!;
        game.Get<PopupManager>().Show(new ProductionPopupData(mill));
        game.Seconds(1);
        game.JumpTo(21);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_jump_that_begins_nothing_anew_keeps_the_level_and_pays_none_twice()
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        game.JumpTo(2101);
        // Level and experience are put by hand far above what a jump to 2101 gives, which is a
        // level from 5 to 8 in the first test. If JumpOn worked them out from the story again,
        // both would fall and the assertions below would fail.
        var experience = game.Get<ExperienceManager>().GetExperienceTargetForLevel(11);
        game.Get<LevelManager>().SetLevel(12);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Experience, experience);
        // Read after SetLevel, so gems that raising the level might bring are already counted and
        // can't be mistaken for pay from the jump.
        var gems = game.Count(ExchangeType.Score, ScoreType.Gem);

        JumpOn(game, 2103);
        Assert.True(game.Get<IStoryQuestManager>().IsActive(2103));
        Assert.Equal((12, gems), (game.Get<LevelManager>().GetLevel(), game.Count(ExchangeType.Score, ScoreType.Gem)));
        // Experience must grow strictly, since the quests that are passed still pay it, while
        // level and gems stay exactly as they were.
        Assert.True(game.Count(ExchangeType.Score, ScoreType.Experience) > experience);
        Assert.Empty(game.Errors);
    }

    /// <summary>Its task is a decoration to be placed. The story hears of that also in a jump.</summary>
    [Fact]
    public void A_jump_past_an_open_quest_pays_it_once_and_leaves_its_scene_behind()
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        game.JumpTo(2046);
        // Both sums are taken once 2046 is open, so the differences below are what passing from it
        // to 2047 pays: 10 gems and 400 experience. A quest paid both by its own end and by the
        // jump would show up as a larger difference.
        var (gems, experience) = (game.Count(ExchangeType.Score, ScoreType.Gem), game.Count(ExchangeType.Score, ScoreType.Experience));
        JumpOn(game, 2047);
        Assert.True(game.Get<IStoryQuestManager>().IsActive(2047));
        Assert.Equal((gems + 10, experience + 400),
            (game.Count(ExchangeType.Score, ScoreType.Gem), game.Count(ExchangeType.Score, ScoreType.Experience)));
        // A scene still kept for 2046 would be told after the jump, although the story has gone
        // past that quest.
        Assert.False(game.Get<UntoldScenes>().HasAnyOf(2046));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The player already owns part or all of what the story hands out on the way. With one goat in
    /// the shed the jump to 2035 must end with two goats, so the one they have is counted. With two
    /// flower beds bought, the jump to 2037 must still end with two.
    /// </summary>
    [Fact]
    public void A_jump_buys_only_what_the_player_lacks()
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        game.JumpTo(2008);
        var shed = Scenes.All<MapItem>().First(item => item.Definition.ItemSubType == "Cowshed").Definition;
        var goat = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo(shed.ItemSubType).Recipes[0];
        Assert.True(game.Get<IAnimalBuildingManager>().AddToSlot(shed, goat));
        JumpOn(game, 2035);
        Assert.Equal(2, game.Get<IAnimalBuildingManager>().CountAnimals(goat.AnimalType));

        // Enough coins for both beds, so that Buy can't fail for want of money and spoil the
        // setup.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 10_000);
        var (beds, post) = (game.Get<FarmPlacement>(), game.Get<IBuildingInfoManager>().FindFarmPostOf("Flowerbed")!);
        // The place is looked for again for the second bed, because the first one now stands on
        // the place found before. Value throws if there is no free place left.
        for (var i = 0; i < 2; i++) Assert.True(beds.Buy(post, beds.FindPlace(post)!.Value));
        JumpOn(game, 2037);
        Assert.Equal(2, game.Get<FarmPlacement>().CountBeds(post).Count);
        Assert.Empty(game.Errors);
    }

    /// <summary>The jump gives flower beds before anything has been sown in those with which a game begins.</summary>
    [Fact]
    public void After_a_jump_a_new_bed_takes_the_name_of_no_other()
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        game.JumpTo(2036);
        // The name is asked for but no bed is placed with it, so the list below holds just what
        // the jump has put on the home map. A match would mean that the next bed shares its id
        // with an item that stands there already.
        var name = game.Get<IFarmManager>().GetMapItemDefinitionIdForFarmBed(MapTypeHelper.BaseMapIndex, BuildingTypeConstants.FARMBED);
        var home = game.Get<IMapPlacementDataManager>().GetMapDataModel(MapTypeHelper.BaseMapIndex)!;
        Assert.DoesNotContain(name, home.MapItemDefinitionsByMainPosition.Values.Select(item => item.Id));
    }

    /// <summary>Saves from before the live year was spread over the story keep what they had of it. This is none.</summary>
    [Fact]
    public void After_a_jump_nothing_is_open_before_its_level()
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        game.JumpTo(3001);
        // 26 is the last level below 27. From 27 on the season would be open by right, and a door
        // kept open too early could no longer be told apart.
        Assert.InRange(game.Get<LevelManager>().GetLevel(), 8, 26); // the season once opened at 8, and does so at 27 now
        // The doors are filtered from the whole enum and compared as a list, so the line fails if
        // another door is kept open and also if Gems is missing.
        Assert.Equal([LiveDoor.Gems], Enum.GetValues<LiveDoor>().Where(game.Get<KeptDoors>().Has)); // which come with the first levels
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The table is changed after the game has started, when the old key has already been read. The
    /// new key can appear in the quest's info just if the jump reads the files again.
    /// </summary>
    [Fact]
    public void After_a_jump_the_game_is_as_its_files_are_now()
    {
        // Filled by the callback while Start runs, which is why it may be null here and still be
        // used right after.
        TestContent content = null!;
        using var game = TestGame.Start(start => (start.IsStaff, start.Content) = (true, files => content = files));
        content.ChangeTable("StoryQuests", table => table["StoryQuests"]!.AsArray()
            .First(quest => (int)quest!["QuestId"]! == 2101)!["TranslationKey"] = "quest.new");
        game.JumpTo(2101);
        Assert.Equal("quest.new", game.Get<IStoryQuestManager>().GetStoryQuestInfo(2101)!.TranslationKey);
        Assert.Empty(game.Errors);
    }

    /// <summary>Players can sail back to each island that they have seen, and find it as they have left it.</summary>
    [Fact]
    public void Islands_before_the_last_one_lie_open_after_a_jump()
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        game.JumpTo(3001);
        var journey = game.Get<IExpeditionManager>();
        // The two islands end in different states, Finished for Tutorial and Completed for
        // TreasureIsland, so they are checked one by one and not against a common value.
        Assert.Equal((ExpeditionState.Finished, ExpeditionState.Completed),
            (journey.GetExpeditionState("Tutorial"), journey.GetExpeditionState("TreasureIsland")));
        Assert.InRange(game.Count(ExchangeType.Score, ScoreType.Coin), 100, 400); // what they gave at their end has been spent, too
        // The journey takes time, so the wait asks both for the map's index and for the end of the
        // change, as the index alone may be right while the change is still going on. Five more
        // seconds let late errors show before the state is checked again: coming back must not
        // open the island's story anew.
        journey.StartChangeExpedition("TreasureIsland");
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == "TreasureIsland" && !journey.IsChangingExpedition(), 60);
        game.Seconds(5);
        Assert.Equal(ExpeditionState.Completed, journey.GetExpeditionState("TreasureIsland"));
        Assert.Empty(game.Errors);
    }

    /// <summary>The den is mended in 3106, and the rain ends with it.</summary>
    [Fact]
    public void After_a_jump_the_weather_is_as_the_story_has_left_it()
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        // The later quest comes first, so the jump back to 3106 has to bring the rain again and
        // can't pass by merely leaving the weather alone.
        game.JumpTo(3107);
        Assert.Equal(("BramsDen", false), (game.Get<MapLoadManager>().GetActiveMapIndex(), IsRaining()));
        game.JumpTo(3106);
        Assert.Equal(("BramsDen", true), (game.Get<MapLoadManager>().GetActiveMapIndex(), IsRaining()));
        Assert.Empty(game.Errors);

        // Rain is told by a particle emitter somewhere below the manager's object. The manager is
        // fetched on each call, so the second check looks at the scene after the second jump.
        bool IsRaining() => game.Get<NaturalElementsManager>().Object.GetBelow<ParticleEmitter>() != null;
    }

    /// <summary>Quest 3103 was about one of the things in it.</summary>
    [Fact]
    public void After_a_jump_the_barricade_before_the_den_is_gone()
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        game.JumpTo(3106);
        // Looks for the word in the ids of the definitions, so a leftover piece fails whatever the
        // rest of its id is.
        Assert.DoesNotContain(game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Keys,
            item => item.Contains("Barricade", StringComparison.Ordinal));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The animal is sent away as a successful touch would do it, and the check for an empty list
    /// proves that it has gone. Without that step the last assertion would hold even if the jump
    /// back brought nothing. Single also demands that the animal doesn't come back twice.
    /// </summary>
    [Fact]
    public void After_a_jump_all_animals_are_back()
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        game.JumpTo(3107);
        game.Get<SignalBus>().Fire(new WildLifeTouchSuccessSignal(game.Get<WildLifeManager>().Animals.Single()));
        game.Seconds(10);
        Assert.Empty(game.Get<WildLifeManager>().Animals);
        game.JumpTo(3106);
        Assert.Single(game.Get<WildLifeManager>().Animals);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Going from 2042 back to 2007 must remove the stored look altogether. FindLampIn gives null
    /// just when there is no entry, so a lamp set to some lower look would fail.
    /// </summary>
    [Fact]
    public void After_a_jump_the_lamp_is_as_the_story_has_left_it()
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        game.JumpTo(2042);
        Assert.Equal("4", FindLampIn(game));
        game.JumpTo(2007);
        Assert.Null(FindLampIn(game));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The scene that lights the lamp is moved from after 2007 to before 35. A jump to 35 stops
    /// before that scene has been played, so the lamp has no stored look yet. A jump to 2008 has to
    /// count the scene as played, and the lamp stands at "1".
    /// </summary>
    [Fact]
    public void What_the_scene_before_a_quest_changes_is_as_before_until_it_is_played()
    {
        using var game = TestGame.Start(start => (start.IsStaff, start.Content) = (true, content =>
            content.ChangeTable("StoryQuests", table =>
            {
                // The dictionary holds the table's own nodes, so what is written to them changes
                // the table itself. It merely spares two searches by QuestId.
                var quests = table["StoryQuests"]!.AsArray().ToDictionary(quest => (int)quest!["QuestId"]!, quest => quest!);
                quests[2007]["PostCutsceneName"] = "";
                quests[35]["PreCutsceneName"] = "cs_2007_post"; // in which the lamp begins to burn
            })));
        game.JumpTo(35);
        Assert.Null(FindLampIn(game));
        game.JumpTo(2008);
        Assert.Equal("1", FindLampIn(game));
        Assert.Empty(game.Errors);
    }

    /// <summary>As if they had played up to there: the story ends at home, after all islands.</summary>
    [Theory]
    [InlineData("TreasureIsland", "GardensOfGold", new[] { 3001 })]
    [InlineData("Base", "Base", new int[0])]
    public void Whoever_ends_the_story_of_an_island_goes_on_behind_it(string ended, string place, int[] next)
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        // Quest 25 at home lies before the end of both stories, so the press has quests to finish
        // in either row.
        game.JumpTo(25);
        game.ApplyAndEnter(() => game.Cheat<CheatMapComplete>().Press("Finish " + ended));
        var (quests, journey) = (game.Get<StoryQuestManager>(), game.Get<IExpeditionManager>());
        // TreasureIsland must be Completed in both rows. Ending the story of Base finishes the
        // island on the way, since home comes to its end after it.
        Assert.Equal((place, ExpeditionState.Completed),
            (game.Get<MapLoadManager>().GetActiveMapIndex(), journey.GetExpeditionState("TreasureIsland")));
        // The first row leads on to 3001. The second expects an empty list, because nothing
        // follows the end of the story at home.
        Assert.Equal(next, quests.GetActiveQuestsIds());
        Assert.DoesNotContain(quests.GetCollection().StoryQuests,
            quest => quest.MapIndex == ended && !quests.IsFinished(quest.QuestId));
        Assert.True(game.Get<IRestorationManager>().IsAnyRestorationFinished("Base", "AnimalBuilding", "Cowshed"));
        // With nothing left to finish, the same press has to be refused with an exception and must
        // not run a second time.
        Assert.Throws<ArgumentException>(() => game.Cheat<CheatMapComplete>().Press("Finish " + ended));
        Assert.Empty(game.Errors);
    }

    /// <summary>Some quests at home may be left when the last page has been turned.</summary>
    [Fact]
    public void Whoever_ends_what_the_last_page_has_left_keeps_what_they_have()
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        game.JumpTo(2047);
        game.Get<StoryQuestManager>().FinishQuestCheat(2047);
        // An amount that the story wouldn't leave by chance, set after 2047 has been finished. The
        // check below allows more, as the remaining quests may still pay gems, but a purse filled
        // anew by the jump would fall short.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 777);
        var (farms, bed) = (game.Get<IFarmManager>(), game.ItemOf(MapItemType.FarmBuilding).Definition);
        farms.StartFarm(bed, game.Get<IBuildingInfoManager>().GetFarmBuildingInfo(bed.ItemSubType).Recipes[0]);
        game.Seconds(20);
        var left = farms.GetRemainingTime(bed);
        // Something must still be growing, or there would be no time left to compare. After the
        // press the remaining time may be at most this value, while a farm started anew would show
        // its longer, full time.
        Assert.NotEqual(0, left);
        game.ApplyAndEnter(() => game.Cheat<CheatMapComplete>().Press("Finish Base"));
        Assert.Empty(game.Get<StoryQuestManager>().GetActiveQuestsIds());
        Assert.True(game.Count(ExchangeType.Score, ScoreType.Gem) >= 777);
        Assert.InRange(game.Get<IFarmManager>().GetRemainingTime(bed), 0, left); // it hasn't begun anew
        Assert.Empty(game.Errors);
    }

    /// <summary>The first customer at home wants what the first island gives.</summary>
    [Fact]
    public void Whoever_skips_the_first_island_brings_provisions_along()
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        // The opening has to be listened to first, as the button to skip the island is tapped
        // right after it.
        new Beachcomber(game).ListenToStory();
        game.ApplyAndEnter(() => game.Tap("Skip this island"));
        Assert.Equal([14, 2001], game.Get<IStoryQuestManager>().GetActiveQuestsIds());
        // Both counts are put into the message because a failed condition alone wouldn't tell
        // which of the two fell short.
        Assert.True(game.Count(80) >= 4 && game.Count(30) >= 8, $"{game.Count(80)}, {game.Count(30)}");
        Assert.Empty(game.Errors);
    }

    /// <summary>Some players begin with other quests, and come to the same cove.</summary>
    [Theory]
    [InlineData(1147, 1127, 2001)]
    [InlineData(1128, 1148, 1150)]
    [InlineData(1131, 2006, 1132)]
    public void On_the_other_opening_path_a_jump_leads_along_its_own_quests(int quest, int before, int after)
    {
        // The path is chosen in the content before the game begins, so the jump finds the other
        // opening in place. In each row the quest is active, the one before it finished and the
        // one after it not. The numbers don't give the order: 1131 comes after 2006, and 1128
        // after 1148.
        using var game = TestGame.Start(start => (start.IsStaff, start.Content) = (true, content => content.ChoosePath("alternative")));
        game.JumpTo(quest);
        var quests = game.Get<IStoryQuestManager>();
        Assert.Equal((true, true, false), (quests.IsActive(quest), quests.IsFinished(before), quests.IsFinished(after)));
        Assert.Empty(game.Errors);
    }

    /// <summary>And begins nothing anew.</summary>
    private static void JumpOn(TestGame game, int quest) =>
        game.ApplyAndEnter(() => game.Cheat<CheatStoryQuest>().Apply(quest, resetData: false, isRequiredItemsNeeded: false));

    /// <summary>
    /// The lamp's look is stored as the custom state VisualState of the lighthouse on Base. The
    /// answer is null as long as no look has been stored, which the tests take for a lamp that
    /// hasn't been lit.
    /// </summary>
    private static string? FindLampIn(TestGame game) => game.Get<IMapItemCustomStateDataManager>()
        .GetCustomState("Base", "RestorableBuilding_Lighthouse_1_1", "VisualState");
}
