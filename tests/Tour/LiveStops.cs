using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Live.Tides;
using BrindleCove.Game.Live.Tides.Popup;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The quests of the day: their button, their news, their window.</summary>
public sealed class TidesStop : ITourStop
{
    public int Order => 700;

    public void Visit(Album album)
    {
        foreach (var size in ((int, int)[])[Album.Size, (1280, 720)])
        {
            using var game = TestGame.Start(options => (options.Picture, options.Island) = (size, "Base"));
            game.TapTitleAway();
            game.Seconds(1);
            album.Add(game, "tides-button");
            game.Get<PopupManager>().Show<PeriodicQuestsPopup>();
            game.Seconds(1.5f);
            album.Add(game, "tides");
            var first = game.Get<PeriodicQuestManager>().GetActiveUnfinishedQuests()[0];
            first.TaskModels[0].ChangeProgress(first.TaskModels[0].TaskInfo.Target);
            game.Get<PeriodicQuestHandler>().FinishQuest(first);
            game.Get<PeriodicQuestHandler>().CheckNewQuests();
            game.Seconds(0.4f);
            album.Add(game, "tides-done");
            game.Seconds(3);
            album.Add(game, "tides-next");
        }
    }
}
