using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Farewell;

namespace BrindleCove.Game.Tests.Expeditions;

public sealed class StoryEndTests
{
    [Fact]
    public void Behind_the_last_island_nothing_more_is_promised()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<PopupManager>().Show(new MapComingSoonPopupData());
        game.Seconds(2);

        var popup = game.Get<PopupManager>().GetActivePopup<MapComingSoonPopup>()!;
        Assert.Equal(("Every story is told", "Brindle Cove"), (popup.Frame().Title.Text, popup.NameText.Text));
        Assert.False(popup.Pencil.Object.ActiveSelf);
        Assert.Empty(game.Errors);
    }

    /// <summary>A start may find that the story has opened more than one island.</summary>
    [Fact]
    public void Each_island_that_ends_is_celebrated_itself()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        foreach (var opened in (string[])["GardensOfGold", "BramsDen"]) game.Get<IExpeditionManager>().ActivateExpedition(opened);
        var popups = game.Get<PopupManager>();
        game.RunUntil(() => popups.IsOpen<ExpeditionCompletedPopup>(), maxSeconds: 60);
        Assert.Equal("GardensOfGold", popups.GetActivePopup<ExpeditionCompletedPopup>()!.Data.MapIndex);

        // Its thanks are in the same window, and whoever stays has them at once.
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        popups.HideActivePopup();
        game.Seconds(4);
        Assert.Equal((coins + 150, false), (game.Count(ExchangeType.Score, ScoreType.Coin), popups.IsOpen<RewardPopup>()));
    }
}
