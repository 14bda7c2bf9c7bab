/*
 * Builds a save with OpenIsland.SaveFor, hands it to the backend as the new player's save, and
 * starts a game from it. The first load must end on the island that was asked for. Whichever that
 * is, the progress must be the same: six open islands, level 25, 20 of resource item 80, and the
 * story's quests finished.
 */
using BrindleCove.Backend;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Start;
using BrindleCove.Game.Tests.Map;

namespace BrindleCove.Game.Tests.Start;

public class OpenIslandTests
{
    [Theory]
    [InlineData("Base")]
    [InlineData("TreasureIsland")]
    public void An_open_island_is_where_the_game_starts(string island)
    {
        // The ids are out of numeric order on purpose of the check below, which expects 1137
        // before 15: finished quests follow the story's order, not their ids.
        using var content = new TestContent().Add("collections", new() { ["StoryQuests"] = """{"StoryQuests":[{"QuestId":1137},{"QuestId":15}]}""" });
        var backend = new BackendOptions { NewPlayer = OpenIsland.SaveFor(island, content.Folder) };
        using var game = new IslandGame(
            [new("Base"), new("TreasureIsland", 2), new("GardensOfGold", 3), new("BramsDen", 4), new("GlimmerLake", 5),
                new("HiddenLibrary", 6)], backend: backend);
        game.Run(game.Get<IExpeditionManager>().LoadInitial());
        // Runs after the load and before the checks, so the save also has to come through this
        // correction with its open islands intact.
        game.Get<IExpeditionManager>().FixWrongExpeditionStates();
        game.Loop.Seconds(5);

        Assert.Equal(island, game.Get<MapLoadManager>().GetActiveMapIndex());
        Assert.Equal(["Base", "TreasureIsland", "GardensOfGold", "BramsDen", "GlimmerLake", "HiddenLibrary"], game.Get<IExpeditionManager>()
            .GetOpenExpeditionMapIndexes());
        Assert.Equal((25, 20), (game.Get<LevelManager>().GetLevel(), game.Get<InventoryManager>().GetValue(ExchangeType.ResourceItem, 80)));
        var save = game.Get<DataManager>();
        Assert.Equal([1137, 15],
            save.GetData<WispStoryQuestsData>(WispDataConstants.WISPDATA_KEYWORD_STORYQUESTS)!.FinishedQuestsDict.Values);
        // Looked up under TreasureIsland even when the game starts on Base, so the save must place
        // people on islands other than the first one shown.
        var people = save.GetData<WispCharacterLastStatesByMapData>(WispDataConstants.WISPDATA_KEYWORD_CHARACTERLASTSTATESBYMAP)!;
        Assert.Equal(["Maren", "Arlen", "Tobo"],
            people.CharacterLastStatesOfMap["TreasureIsland"].CharacterLastStates.Select(person => person.TemplateName));
        Assert.Empty(game.Loop.Errors);
    }
}
