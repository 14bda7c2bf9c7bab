/*
 * Tries the tool for play tests and the entry that belongs to it. The first test chooses the tool
 * and an island through GameParts before the game starts, and looks at where the player lands. The
 * others use CheatPlayTest as staff in a running game, to change how people walk and to have their
 * work done quickly.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Tools.Cheats.Entries.Maps;

namespace BrindleCove.Tools.Tests.Cheats;

public sealed class PlayTestTests
{
    [Theory]
    [InlineData("TreasureIsland", "TreasureIsland")]
    [InlineData("Event_KiteHill", "Base")] // no quest of the story leads there
    public void An_island_is_tried_from_its_first_quest(string wanted, string island)
    {
        using var game = TestGame.Start(start =>
        {
            (start.Island, start.Enters) = ("Base", false);
            start.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = DesignerTool.PlayTest, ToolIsland = wanted };
        });
        // The main scene alone isn't enough: the QuickHands component shows that the tool has set
        // to work.
        game.RunUntil(() => game.IsInMainScene && Scenes.All<QuickHands>().Any(), maxSeconds: 60);
        Assert.Equal(island, game.Get<MapLoadManager>().GetActiveMapIndex());
        // Whoever gets another one than they asked for finds out why
        var log = Files.ReadText("logs/game.log")!;
        // The line must be in the log exactly when another island came: both sides are false for
        // TreasureIsland and true for Event_KiteHill.
        Assert.Equal(wanted != island, log.Contains("No quest of the story leads to " + wanted, StringComparison.Ordinal));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void People_walk_by_the_numbers_that_were_typed_until_those_are_taken_back()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        // The usual settings are read before anything is changed, as the measure for both checks
        // below.
        var (cheat, usual) = (game.Cheat<CheatPlayTest>(), Read());
        cheat.SetIntArgument("Threshold", 77);
        ((CheatArgumentInt)cheat.argumentDictionary["int_Distance"]).Value = null; // no number was typed there
        cheat.Press("Set Parameters");
        // Only the threshold may differ. The distance without a number keeps its usual value and
        // isn't taken for zero.
        Assert.Equal(usual with { TeleportThreshold = 77 }, Read());
        cheat.Press("Reset Parameters");
        // The reset has to reach the number shown in the entry as well as the settings themselves.
        Assert.Equal((usual, usual.TeleportThreshold), (Read(), cheat.GetIntArgument("Threshold")));
        Assert.Empty(game.Errors);

        CharacterMoveSettings Read() =>
            CharacterMoveSettings.Read(game.Get<ConfigurationManager>(), game.Get<IRemoteConfigWrapper>());
    }

    [Fact]
    public void People_are_there_at_once_and_done_with_their_work()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("TreasureIsland", true));
        game.Cheat<CheatPlayTest>().EnableFastResourceCollection();
        game.RunUntil(() => game.Get<ICharacterManager>().GetAllCharacters().Count == 3);
        game.Seconds(1);
        var (work, reach) = (game.Get<IMapItemRemoveManager>(), game.Get<INavigationManager>());
        // The bush must border on ground that can be reached, or nobody could get to it to clear
        // it.
        var bush = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().First(item =>
            item.Definition.ItemType == MapItemType.Bush
            && reach.IsAnyNeighbourInNavGroup("TreasureIsland", item.Definition.Rect, NavigationGroupType.Reachable,
                allowDirtiedMap: false));
        Assert.True(work.TryRemoveMapItem(bush, isApplicationQuiting: false, partialRemovable: false));
        // The short limit is the actual check: the bush has to be gone within 0.6 seconds, walk
        // and work included.
        game.RunUntil(() => !game.IsOnMap(bush.Definition.Id!), maxSeconds: 0.6f);
        Assert.Empty(game.Errors);
    }
}
