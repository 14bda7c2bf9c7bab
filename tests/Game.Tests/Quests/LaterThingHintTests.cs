/*
 * Checks what the player is told about things that the story reaches only later. The tests start
 * on the home island and reopen quests so that part of the story lies ahead, then ask for a hint
 * or touch a thing and read the answer from the one TooltipComponent. Because each answer replaces
 * the words there, it is read before the next question. Some tests also look at the guide that an
 * answer starts, at the cards in the news of a level, or at whether a building stands on the map.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tests.Buildings;

namespace BrindleCove.Game.Tests.Quests;

public class LaterThingHintTests
{
    [Fact]
    public void Some_things_that_come_much_later_have_words_of_their_own()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Reopen(2005, 2006, 854);
        // The words are patterns for the start of the tooltip. "Anything" stands for a thing
        // without words of its own and gets the general sentence, which must still lead on to the
        // jetty.
        foreach (var (thing, words) in new[]
        {
            ("Sail", "So far, only gulls sail on her."),
            ("Anything", "We'll need this one later.*jetty"),
            ("FallenPine", "Arlen has plans for this trunk.*jetty"),
        })
        {
            // The definition is made up here, so the thing needn't exist on the map. Only its name
            // differs from round to round.
            game.Get<QuestRequirementSearcher>()
                .HintPreviousQuest(854, "Base", new("Base", MapItemType.SailBuilding, thing, new(40, 40, 1, 1)));
            // A dot in a pattern doesn't match a line feed, so line breaks become spaces first.
            // Otherwise "jetty" on a second line wouldn't be found.
            Assert.Matches("^" + words, game.Get<TooltipComponent>().Text.Text.ReplaceLineEndings(" "));
        }
    }

    [Fact]
    public void A_recipe_that_waits_for_a_quest_names_it_as_the_list_does()
    {
        const int Bees = 2037;
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Reopen(Bees);
        // The recipe is made by hand and needs nothing but this quest, so the tooltip can name no
        // other.
        game.Get<RecipeQuests>().TellMissing(new ProductionRecipe { RequiredQuestIds = [Bees] });
        Assert.Equal("First finish \"Bees need neighbours\".", game.Get<TooltipComponent>().Text.Text.Trim());
    }

    /// <summary>The player looks for blades in its clearing, and it mustn't appear out of nothing then.</summary>
    [Fact]
    public void The_old_sawmill_stands_there_before_the_story_comes_to_it()
    {
        using var game = new TradeGame();
        const int Blades = 2015;
        ((ISet<int>)game.Get<IStoryQuestManager>().GetFinishedQuestsIds()).Remove(Blades);
        var place = game.Building("ProductionBuilding_Sawmill_1_1").Rect.Position;
        // The quest was taken straight out of the set of finished ones, so the visibility at this
        // cell is worked out again before the building is looked for.
        game.Get<IMapItemQuestVisibilityUpdater>().Check(place);
        Assert.True(game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(place)!.IsThere);
    }

    [Fact]
    public void Whoever_is_curious_hears_about_the_thing_first_and_then_what_opens_it()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Reopen(2007, 35); // the second opens the shed
        game.Seconds(3);
        var shed = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapDefinitionsRawData.MapItemDefinitions
            .First(item => item.ItemSubType == "Cowshed");
        const string Owl = "The owl lives here alone, and likes it. For now.";
        // Only 0.2 seconds pass before the second touch, so it counts as part of a double click:
        // it gets the same words and starts no guide.
        Assert.Equal(Owl, Answer(seconds: 0.2f));
        Assert.Equal(Owl, Answer()); // a double click asks once
        Assert.False(game.Get<GuideManager>().IsAnyGuideActive());
        // A full second has passed since the last touch, so the third one gets the whole answer
        // and the guide. The fourth follows after 0.2 seconds and must not fall back to the first
        // sentence alone.
        foreach (var seconds in (float[])[0.2f, 1])
        {
            Assert.Matches($"^{Owl}\\s+First comes \"", Answer(seconds));
            Assert.True(game.Get<GuideManager>().IsAnyGuideActive());
        }

        Assert.Empty(game.Errors);

        // Touches the shed, lets the given time pass and reads the tooltip. The time is also the
        // gap before the next touch, which decides whether that one counts as a double click.
        string Answer(float seconds = 1)
        {
            game.Get<IQuestRequirementSearcher>().AnswerTouch(shed);
            game.Seconds(seconds);
            return game.Get<TooltipComponent>().Text.Text.Trim();
        }
    }

    /// <summary>A touch ends the guide that runs. The next one begins with it.</summary>
    [Fact]
    public void Whoever_taps_a_thing_of_a_later_quest_is_shown_the_present_one_each_time()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        const int Jetty = 2005;
        var guides = game.Get<GuideManager>();
        game.Reopen(Jetty);
        game.Seconds(3);
        // The ship has an answer of her own
        var thing = Scenes.All<MapItem>().First(item => item.Definition is { ItemType: not MapItemType.SailBuilding });
        // From the second round on, a guide from the round before is already running when the hint
        // is asked for.
        for (var tap = 0; tap < 3; tap++)
        {
            game.Get<QuestRequirementSearcher>().HintPreviousQuest(Jetty, "Base");
            // The signal comes after the hint, as part of the same tap. It may end the old guide
            // but not the one that the hint has just begun.
            game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(thing));
            game.Seconds(1);
            Assert.True(guides.IsQuestGuideActive(Jetty));
            Assert.Contains("leads there.", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        }
    }

    /// <summary>
    /// The shed is still to come in the story, and the news of its level doesn't announce what can't be had yet.
    /// </summary>
    [Fact]
    public void Whoever_looks_for_milk_too_early_hears_of_the_goat_shed_and_of_the_quest_that_comes_first()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        const int Milk = 150;
        game.Reopen(2007, 35); // the second is the shed
        game.Seconds(3);
        // The question is about the milk, and the answer has to find the building that gives it
        // and the quest that opens that building.
        game.Get<ITaskHintHelper>().ShowResourceItem(Milk);
        Assert.StartsWith("Goat shed: opens after ", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);

        // The news of this level is opened by hand while the shed's quest is still undone, and no
        // card may bear the shed's name.
        game.Get<PopupManager>().Show(new LevelNewsPopupData(7));
        game.Seconds(1);
        Assert.DoesNotContain("Goat shed", Scenes.All<LevelUpUnlockedItem>().Select(card => card.NameText.Text));
    }

    /// <summary>Garden beds are there from the first day, but no tree grows in them.</summary>
    [Fact]
    public void Whoever_looks_for_apples_too_early_hears_of_the_tree_beds()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        const int Apple = 2010;
        game.Reopen(2033, 2034); // the first opens the hill where the trees grow
        game.Seconds(3);
        // Item and building are linked as with the milk, but the answer must name the tree beds
        // and not the garden beds that are already there.
        game.Get<ITaskHintHelper>().ShowResourceItem(Apple);
        Assert.StartsWith("Tree beds: opens after ", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
    }

    [Fact]
    public void The_news_of_a_level_call_only_a_ruin_something_to_repair()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(3);
        var restorations = game.Get<IRestorationManager>();
        var shed = game.Reveal("AnimalBuilding_Cowshed_1_1").Definition;
        // The level is looked up for the shed, so the test still opens the right news if the shed
        // moves to another level.
        var level = game.Get<IBuildingInfoManager>().GetLevelUnlockableBuildingInfo(shed.ItemSubType)!.UnlockLevel;
        Assert.Equal("You can repair it now", Announcement());
        // The shed is repaired without play. The same news must then show its card with no text,
        // since nothing is left to repair.
        restorations.AutoCompleteRestoration("Base", shed);
        Assert.Equal("", Announcement());

        // Opens the news, reads the first card that is enabled, and hides the popup again. The
        // second after hiding lets it go, so the next call doesn't read a card of the old one.
        string Announcement()
        {
            var news = game.Get<PopupManager>().Show(new LevelNewsPopupData(level));
            game.Seconds(1);
            var announcement = Scenes.All<LevelUpUnlockedItem>().First(card => card.Card.Enabled).InfoText.Text;
            game.Get<PopupManager>().Hide(news);
            game.Seconds(1);
            return announcement;
        }
    }
}
