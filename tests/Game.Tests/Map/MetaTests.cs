using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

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
        foreach (var (x, quest) in new[] { (1, "5"), (2, "7"), (3, "9") })
            island.With(MapItemType.Tree, "Pine", x, 1, tree => tree.Rect = new(tree.Rect.X, 1, 1, 2)).WithMeta(type, x, 2, quest);
        using var game = new IslandGame([island]);
        game.FinishedQuests.Add(5);
        game.ActiveQuests.Add(7);
        game.Run(game.Get<MapLoadManager>().LoadMap("Base"));
        var metas = game.Get<MetaManager>();

        Assert.Equal([done, played, ahead], new[] { 1, 2, 3 }.Select(x => metas.IsMapItemInteractionLockedByQuests(game.ItemAt(x, 1)!.Definition)));
        Assert.Equal([9], metas.GetUnreachedQuestIdsForMapItem("Base", new(3, 1)));
        Assert.Empty(metas.GetUnreachedQuestIdsForMapItem("Base", new(2, 1)));
    }
}
