using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Story;

public sealed class JourneyArrowTests
{
    [Fact]
    public void An_arrow_leads_to_the_chart_and_there_to_the_island()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<IGuideManager>().ResetGuide();
        game.Get<IGuideManager>().AddExpeditionGuide("GlimmerLake", indicateExpeditionArea: true);
        game.Seconds(1);
        game.TapIn("ScreenArrow", "ArrowButton");
        game.Seconds(3);
        game.TapIn("ScreenArrow", "ArrowButton");
        game.Seconds(2);
        Assert.True(game.Get<PopupManager>().IsOpen<ExpeditionInfoPopup>());
        Assert.Empty(game.Errors);
    }
}
