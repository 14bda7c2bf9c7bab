using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Tools.Designer;

namespace BrindleCove.Tools.Tests.Designer;

public sealed class IdleTests
{
    /// <summary>In the cove stands every kind of building.</summary>
    [Theory]
    [InlineData(DesignerTool.Design)]
    [InlineData(DesignerTool.Scenes)]
    public void Nothing_in_the_cove_asks_anything_of_a_designer(string tool)
    {
        using var game = TestGame.Start(start =>
        {
            start.Island = "Base";
            start.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = tool };
        });
        game.Seconds(5);
        var map = game.Get<MapLoadManager>().GetActiveMap()!;
        for (var i = 0; i < 5; i++)
        {
            foreach (var item in map.MapItemsController.GetAllMapItems()) game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(item));
            game.Seconds(1);
        }

        // Whoever waits for something to fly to its counter goes on at once.
        var arrived = new List<string>();
        var coins = new ExchangeData(ExchangeType.Score, ScoreType.Coin, 5);
        game.Get<ITweenManager>().CreateRewardTweenToTarget<UIRewardTween>([coins, coins, coins], default, new(coins), _ => arrived.Add("first"), () => arrived.Add("all"), 3);
        Assert.Equal(["first", "all"], arrived);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Empty(game.Get<IStoryQuestManager>().GetActiveQuests());
        if (tool == DesignerTool.Scenes) Assert.DoesNotContain(Scenes.All<WorldArrowComponent>(), arrow => arrow.Object.ActiveInHierarchy);
        Assert.Empty(game.Errors);
    }
}
