using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.DataSelection;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Tests.Start;

public sealed class TwoSavesTests
{
    [Fact]
    public void The_copy_that_the_player_chose_is_there_without_a_connection_too()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(20);
        var file = Directory.GetFiles(JsonSupport.GetPersistentFilePath("PelkoSave")).Single();
        var old = File.ReadAllBytes(file);
        game.Get<ExchangeManager>()
            .ProcessAtomic([new(ExchangeType.Score, ScoreType.Coin, 500), new(ExchangeType.Score, ScoreType.Experience, 3)], 0, 0);
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        game.Seconds(100); // the cloud has it
        game.CloseFor(10, enters: false);
        File.WriteAllBytes(file, old); // as after all of a backup was put back
        Preferences.Delete("Pelko.LocalStorage.PlayerSave");
        Directory.Delete(JsonSupport.GetPersistentFilePath("LastSession"), recursive: true);

        game.RunUntil(() => game.IsShown("DataSelectionPopup"), 30);
        game.Seconds(1);
        Scenes.First<DataSelectionPopup>()!.ChooseCloudButton.OnSubmit();
        game.Seconds(1);
        game.IsOnline = false;
        Scenes.First<ConfirmationPopup>()!.AcceptButton!.OnSubmit();
        game.RunUntil(() => !game.IsShown("DataSelectionPopup") && game.IsShown("PlayButton"), 100);
        game.Tap("PlayButton");
        game.RunUntil(() => game.IsInMainScene);
        Assert.Equal(coins, game.Count(ExchangeType.Score, ScoreType.Coin));
    }
}
