/*
 * Checks how quest marks on map cells lock items and how they show or hide them. Each test lays a
 * row of pines, puts marks with quest ids on their cells, and sets the finished and active quests
 * before the map is loaded. The first test asks the MetaManager directly, while the second moves
 * the story on after the load and fires the signal that makes the map follow.
 */
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Tests.Map;

public class MetaTests
{
    /// <summary>Quest 5 is done, quest 7 is being played, quest 9 lies ahead.</summary>
    [Theory]
    [InlineData(MetaType.QuestRequirement, false, false, true)]
    [InlineData(MetaType.QuestVisibility, false, true, true)]
    [InlineData(MetaType.QuestHide, true, false, false)]
    public void Quests_lock_and_free_what_stands_on_their_cells(MetaType type, bool done, bool played, bool ahead)
    {
        var island = new SmallIsland("Base");
        // Each tree covers (x, 1) and (x, 2), and the mark lies on the second cell while the
        // questions use the first, so all cells of an item have to count. Trees 4 and 5 name the
        // same two quests in either order: the one that lies ahead decides for both.
        foreach (var (x, quests) in new[] { (1, (string[])["5"]), (2, ["7"]), (3, ["9"]), (4, ["5", "9"]), (5, ["9", "5"]) })
            island.With(MapItemType.Tree, "Pine", x, 1, tree => tree.Rect = new(tree.Rect.X, 1, 1, 2)).WithMeta(type, x, 2, quests);
        using var game = new IslandGame([island]);
        game.FinishedQuests.Add(5);
        game.ActiveQuests.Add(7);
        game.Run(game.Get<MapLoadManager>().LoadMap("Base"));
        var metas = game.Get<MetaManager>();

        Assert.Equal([done, played, ahead, ahead, ahead],
            new[] { 1, 2, 3, 4, 5 }.Select(x => metas.IsMapItemInteractionLockedByQuests(game.ItemAt(x, 1)!.Definition)));
        // A quest that is being played counts as reached, so only quest 9 is listed.
        Assert.Equal([9], metas.GetUnreachedQuestIdsForMapItem("Base", new(3, 1)));
        Assert.Empty(metas.GetUnreachedQuestIdsForMapItem("Base", new(2, 1)));

        // Hiding holds nothing back. Of the other two, only visibility waits for the quest's end.
        QuestHold[] holds = type == MetaType.QuestHide ? [] : [new(9, WaitsForEnd: type == MetaType.QuestVisibility)];
        Assert.Equal(holds, metas.GetQuestHolds(game.ItemAt(3, 1)!.Definition));
    }

    /// <summary>What the story shows and hides stands on the map all the time, as a place that is taken.</summary>
    [Fact]
    public void Things_turn_up_and_go_with_the_story()
    {
        var island = new SmallIsland("Base");
        (string Shows, string Hides)[] trees = [("5", ""), ("9", ""), ("", "5"), ("", "9"), ("5", "9"), ("9", "5"), ("5 9", "")];
        for (var x = 0; x < trees.Length; x++)
        {
            island.With(MapItemType.Tree, "Pine", x, 1);
            if (trees[x].Shows != "") island.WithMeta(MetaType.QuestVisibility, x, 1, trees[x].Shows.Split(' '));
            if (trees[x].Hides != "") island.WithMeta(MetaType.QuestHide, x, 1, trees[x].Hides);
        }

        using var game = new IslandGame([island]);
        game.FinishedQuests.Add(5);
        game.Run(game.Get<MapLoadManager>().LoadMap("Base"));
        Assert.Equal([true, false, false, true, true, false, false], Shown());

        game.FinishedQuests.Add(9);
        // The quest has to be in the finished set before the signal goes out, because the items
        // are judged again when it is heard.
        game.Get<SignalBus>().Fire(new StoryQuestFinishedSignal(new(new() { QuestId = 9, MapIndex = "Base" })));
        Assert.Equal([true, true, false, false, false, false, true], Shown());
        Assert.Equal([1, 0], new[] { 0, 1 }.Select(x => game.ItemAt(x, 1)!.Renderers[0].Tint.A)); // what is new fades in

        IEnumerable<bool> Shown() => trees.Select((_, x) => game.ItemAt(x, 1)!.Object.ActiveInHierarchy);
    }
}
