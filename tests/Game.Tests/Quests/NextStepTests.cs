using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Quests;

/// <summary>What the player is shown unasked.</summary>
public sealed class NextStepTests
{
    [Fact]
    public void Whoever_has_cleared_one_pine_is_shown_the_next_once()
    {
        using var game = new QuestGame(secondsToHesitate: "2");
        game.TapTitleAway();
        game.RunUntil(() => game.Get<QuestLists>().Shows(QuestGame.Pines));
        var begun = 0;
        game.Get<SignalBus>().Subscribe<GuideStartedSignal>(() => begun++);
        var pine = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemType == MapItemType.Tree);
        game.Get<SignalBus>().Fire(new MapItemRemoveProcessEndedSignal(pine, null, IsCompletelyRemoved: true));
        game.Seconds(60);
        Assert.Equal(1, begun);
        Assert.Empty(game.Errors);
    }
}
