using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Deeds;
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
        wishes.NotifyProgress(
            TaskType.CollectResourceItem, wishes.GetTaskHandler(nameof(TaskType.CollectResourceItem)),
            KeyValueParameters.Of([("ResourceItemType", "1320")]), 11, QuestNotifyStrategy.Adding); // of twelve, for one wish of three
        game.Seconds(2);
        Assert.Equal("30%", Read());

        game.Get<LocalizationManager>().ChangeLanguage("de");
        game.RunUntil(() => Read() != "30%", maxSeconds: 10);
        Assert.Equal("30 %", Read());
        Assert.Empty(game.Errors);

        static string Read() => Scenes.First<MapSideQuestsArea>()!.TaskSlider.Text.Text;
    }
}
