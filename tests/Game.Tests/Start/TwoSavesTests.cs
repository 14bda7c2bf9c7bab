/*
 * Checks the window in which the player picks between the save on the device and the one in the
 * cloud. The longest test makes the two differ by putting old bytes back on the disk, picks the
 * cloud's copy and loses the connection before confirming. The other two show the window directly
 * with made-up saves, for the names on it and for its turn before the choice between accounts.
 * Choosing takes two steps: a button of the window, then the ConfirmationPopup.
 */
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Framework.Ui.DataSelection;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Company.Accounts;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Tests.Start;

public sealed class TwoSavesTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_copy_that_the_player_chose_is_there_without_a_connection_too(bool isDamaged)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(20);
        var file = Directory.GetFiles(JsonSupport.GetPersistentFilePath("PelkoSave")).Single();
        // Kept from before the coins are won. Written back later, these bytes make the device's
        // copy older than the cloud's.
        var old = File.ReadAllBytes(file);
        game.Get<ExchangeManager>()
            .ProcessAtomic([new(ExchangeType.Score, ScoreType.Coin, 500), new(ExchangeType.Score, ScoreType.Experience, 3)], 0, 0);
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        game.Seconds(100); // the cloud has it
        game.CloseFor(10, enters: false);
        // This entry, the save file and the folder LastSession are all dealt with while the game
        // is closed, so none of the three still holds the new coins.
        Preferences.Delete("Pelko.LocalStorage.PlayerSave");
        var backups = JsonSupport.GetPersistentFilePath("LastSession");
        // Damaged means that the file is unreadable and the backup old, and a loss has to be
        // noted. In the other case the file is readable but old, no backup is left, and no loss is
        // noted.
        if (isDamaged)
        {
            File.WriteAllBytes(Directory.GetFiles(backups).Single(), old);
            File.WriteAllText(file, "no save");
        }
        else
        {
            File.WriteAllBytes(file, old); // as after all of a backup was put back
            Directory.Delete(backups, recursive: true);
        }

        game.RunUntil(() => game.IsShown("DataSelectionPopup"), 30);
        game.Seconds(1);
        Assert.False(App.IsInHurry, "the choice takes its time");
        Assert.Equal(isDamaged, game.Get<Losses>().IsNoted(Loss.Save));
        Scenes.First<DataSelectionPopup>()!.ChooseCloudButton.OnSubmit();
        game.Seconds(1);
        // The connection goes between the pick and its confirmation, so the chosen copy has to be
        // at hand without it.
        game.IsOnline = false;
        Scenes.First<ConfirmationPopup>()!.AcceptButton!.OnSubmit();
        game.RunUntil(() => !game.IsShown("DataSelectionPopup") && game.IsShown("PlayButton"), 100);
        game.Tap("PlayButton");
        game.RunUntil(() => game.IsInMainScene);
        // The count from before the closing proves that the cloud's copy won, since the old bytes
        // lack the 500 coins. A loss noted on the way has to be cleared as well.
        Assert.Equal((coins, false), (game.Count(ExchangeType.Score, ScoreType.Coin), game.Get<Losses>().IsNoted(Loss.Save)));
    }

    [Fact]
    public void Names_of_two_saves_are_shown_as_everywhere()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // The first name is a zero-width space, a blank and a direction mark: nothing to see, so
        // the text for no name is expected. In the second, the line break becomes a blank and the
        // mark goes, which leaves "Ma ren".
        game.Get<PopupManager>().Show(new LoadDataSelectionPopupData(SaveOf("\u200B \u202E"), SaveOf("Ma\nren\u202E"), (_, _) => { }));
        game.Seconds(1);
        var popup = Scenes.First<DataSelectionPopup>()!;
        Assert.Equal((game.Get<LocalizationManager>().GetLocalizedString(WispCommonData.NoName), "7"),
            (popup.Local.NameText.Text, popup.Local.LevelText.Text));
        Assert.Equal("Ma ren", popup.Remote.NameText.Text);

        static Dictionary<string, SerializableData> SaveOf(string name) => new()
        {
            [WispDataConstants.WISPDATA_KEYWORD_COMMON] = new WispCommonData { Level = 7, Name = name },
        };
    }

    [Fact]
    public void The_choice_between_accounts_waits_for_the_choice_between_saves()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var save = new Dictionary<string, SerializableData>
        {
            [WispDataConstants.WISPDATA_KEYWORD_COMMON] = new WispCommonData { Level = 7 },
            [WispDataConstants.WISPDATA_KEYWORD_INVENTORY] = new WispInventoryData(),
        };
        var isGivenUp = false;
        game.Get<PopupManager>().Show(new LoadDataSelectionPopupData(save, save, (_, done) => done()));
        game.Get<IVendorHandler>().ShowSelectionPopUp(
            VendorType.ggs, save, save, SelectionPopUpTypes.Merge, isLocalSafe: false, _ => { }, () => isGivenUp = true);
        game.Seconds(1);
        Scenes.First<DataSelectionPopup>()!.ChooseLocalButton.OnSubmit();
        game.Seconds(1);
        Scenes.First<ConfirmationPopup>()!.AcceptButton!.OnSubmit();
        // Both choices use DataSelectionPopup, so the type of its data is what tells that the
        // second one is up.
        game.RunUntil(() => Scenes.First<DataSelectionPopup>()?.Data is UserSelectionPopupData, 10);
        game.Seconds(1);
        // Put away without a pick, which has to end in the callback for giving up.
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        Assert.True(isGivenUp); // else they would stay signed in to half of an account
        Assert.Empty(game.Errors);
    }
}
