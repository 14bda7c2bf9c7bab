/*
 * Shows three windows about a player's save, one after another in a single game: the choice
 * between two saves, the fresh start and the second session. Active windows are hidden between
 * them, so that none lies over the next. The size is fixed, whatever Album.Size says.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.DataSelection;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.SoftReset;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>What a player hears of their save, if ever.</summary>
public sealed class SaveStop : ITourStop
{
    public int Order => 350;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => options.Picture = (1024, 768));
        game.TapTitleAway();
        // The callback calls done at once and loads nothing, so a choice leaves the running game
        // as it is.
        game.Get<PopupManager>().Show(new LoadDataSelectionPopupData(Save(12, 4310, 85), Save(11, 12900, 140), (_, done) => done()));
        game.Seconds(1);
        album.Add(game, "two-saves");
        game.TapIn("DataSelectionPopup", "Button");
        game.Seconds(1);
        album.Add(game, "keep-this-save");

        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        game.Get<PopupManager>().Show(new PopupData(nameof(SoftDataResetPopup)));
        game.Seconds(1);
        album.Add(game, "fresh-start");

        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        // This window is made straight from its template and does not pass through the
        // PopupManager.
        Templates.Get(MultipleSessionPopup.TemplatePath)!.Create();
        game.Seconds(1);
        album.Add(game, "second-game");
    }

    /// <summary>
    /// Score keys are texts: Save(12, 4310, 85) puts 4310 under "1" and 85 under "2".
    /// </summary>
    private static Dictionary<string, SerializableData> Save(int level, int coins, int gems) => new()
    {
        [WispDataConstants.WISPDATA_KEYWORD_COMMON] = new WispCommonData { Level = level },
        [WispDataConstants.WISPDATA_KEYWORD_INVENTORY] = new WispInventoryData { Score = { ["1"] = coins, ["2"] = gems } },
    };
}
