/*
 * Checks the percentage on the plate of the wishes, which is the mean of how far the wishes of the
 * island are. One test reports progress by hand and then changes the language, the other empties
 * the island of crates and lets the player arrive again. Both read the text that stands on the
 * slider.
 */
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Side;

namespace BrindleCove.Game.Tests.Quests;

public sealed class WishPlateTests
{
    [Fact]
    public void The_plate_writes_how_far_the_wishes_are_as_the_player_does()
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold");
        game.TapTitleAway();
        game.Seconds(3);
        var wishes = game.Get<IMapSideQuestManager>();
        // 11 of 12 is 91.7% of one wish, and a third of that is 30.6%. The plate shows 30%, so it
        // rounds down and doesn't claim more than was done.
        wishes.NotifyProgress(
            TaskType.CollectResourceItem, wishes.GetTaskHandler(nameof(TaskType.CollectResourceItem)),
            KeyValueParameters.Of([("ResourceItemType", "1320")]), 11, QuestNotifyStrategy.Adding); // of twelve, for one wish of three
        game.Seconds(2);
        Assert.Equal("30%", Read());

        game.Get<LocalizationManager>().ChangeLanguage("de");
        // The text may follow the language some frames later, so the game runs until it differs.
        // German puts a no-break space before the sign.
        game.RunUntil(() => Read() != "30%", maxSeconds: 10);
        Assert.Equal("30\u00a0%", Read());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_plate_counts_a_wish_that_comes_true_on_arrival()
    {
        const string Den = "BramsDen";
        const int Crate = 810;
        using var game = TestGame.Start(options => options.Island = Den);
        game.TapTitleAway();
        game.Seconds(3);
        Assert.Equal("0%", Read());
        foreach (var source in game.Get<ResourceItemSearcher>().FindAllMapItemsInMap(Den, Crate).OpenItems.ToList())
            game.Get<ItemRemoval>().EraseMapData(source); // as if they had been fetched before there were wishes
        // The player has to leave and come back, for it is the arrival that looks at the wishes
        // again. One of three fulfilled makes 33%.
        foreach (var island in (string[])["Base", Den])
        {
            game.Get<IExpeditionManager>().StartChangeExpedition(island);
            // The new map can be active while the journey still goes on, so both must hold before
            // the next one begins.
            game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == island
                && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
        }

        game.Seconds(3);
        Assert.Equal("33%", Read());
    }

    /// <summary>
    /// Looks for the area at each call, since another may stand in the scene after a change of
    /// island.
    /// </summary>
    private static string Read() => Scenes.First<MapSideQuestsArea>()!.TaskSlider.Text.Text;
}
