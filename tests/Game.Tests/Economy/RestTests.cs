using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Energy.Rest;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Tests.Map.Touch;

namespace BrindleCove.Game.Tests.Economy;

public class RestTests
{
    [Fact]
    public void Who_wants_to_sit_down_a_while_sees_the_party_sit_down()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6), energy: 0);
        game.Tap(6, 6);
        game.Tap(6, 6);
        game.Loop.RunUntil(() => game.Get<PopupManager>().IsOpen<RestPopup>());
        game.Loop.Seconds(1);
        game.Get<PopupManager>().GetActivePopup<RestPopup>()!.RestButton.Clicked.Invoke();
        game.Loop.Seconds(2);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Contains(game.Get<ICharacterManager>().Present, person => person.AnimationController.Player.Current().Name == "CustomStart");
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Two_quick_clicks_on_the_energy_open_one_window()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var energy = game.Get<EnergyArea>();
        energy.Button.Clicked.Invoke();
        energy.Button.Clicked.Invoke();
        Assert.True(game.Get<PopupManager>().IsOpen<RestPopup>());
        Assert.Equal(1, game.Get<PopupManager>().GetPopupCount());
        Assert.Empty(game.Errors);
    }
}
