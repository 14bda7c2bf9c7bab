using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Voyages;

public sealed class ShipWayTests
{
    /// <summary>An island that nobody has seen yet is on the chart; the story of one that they have begun is in the list.</summary>
    [Theory]
    [InlineData(41, true)]
    [InlineData(3203, false)]
    [InlineData(2021, false)] // it goes on at home
    public void Whoever_asks_the_ship_what_comes_before_her_next_island_is_led_there(int quest, bool isOnChart)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        var home = game.Get<IExpeditionManager>().StartChangeExpeditionPromise(MapTypeHelper.BaseMapIndex);
        game.RunUntil(() => !home.IsPending && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
        game.AnswerGreetings();
        new Beachcomber(game).ListenToStory();
        game.Seconds(3);
        var windows = game.Get<PopupManager>();
        var window = windows.Show<SailUpgradePopup>(new SailUpgradePopupData(game.ItemOf(MapItemType.SailBuilding)))!;
        game.Seconds(1);
        window.CompleteMapButton.OnSubmit();
        game.Seconds(1);
        Assert.Equal((false, isOnChart), (windows.IsOpen<SailUpgradePopup>(), windows.IsOpen<ExpeditionPopup>()));
        Assert.True(game.Get<IGuideManager>().IsAnyGuideActive());
        Assert.Empty(game.Errors);
    }
}
