/*
 * Plays on an island with two pines and a bramble whose task comes first. Clear taps all things of
 * a kind and waits for their removal, and Find counts what still stands in the scene.
 */
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Tests.Quests;

public sealed class TrailTests
{
    /// <summary>Not only the one to which a hint would lead.</summary>
    [Fact]
    public void All_that_waits_for_another_task_stays_until_that_is_done()
    {
        using var game = new QuestGame(brambles: 1, isBrambleFirst: true);
        game.TapTitleAway();
        game.Seconds(4);
        Clear("Pine");
        // The taps on the pines had no effect, so both are left.
        Assert.Equal((2, 1), (Find("Pine").Count, Find("Bramble").Count));
        Clear("Bramble");
        Clear("Pine");
        Assert.Equal((0, 0), (Find("Pine").Count, Find("Bramble").Count));

        void Clear(string kind)
        {
            // Find returns a list of its own, so removals cannot disturb the loop.
            foreach (var item in Find(kind)) game.Get<BasicMapItemInteractionHandler>().OnRemoveItemClick(item);
            game.RunUntil(game.Get<IMapItemRemoveManager>().IsQueueEmpty, 40);
            game.Seconds(3);
        }

        static List<MapItem> Find(string kind) => [.. Scenes.All<MapItem>().Where(item => item.Definition.ItemSubType == kind)];
    }
}
