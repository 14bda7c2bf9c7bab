using BrindleCove.Calendar;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Live.Islands;

/// <summary>A visit to the island of an event, from the way there to the pay for its jobs.</summary>
internal static class IslandVisit
{
    public const int Day = LiveCalendar.Day;
    public const int CarrotNose = 5001;

    public static MapEventManager Events(TestGame game) => game.Get<MapEventManager>();

    public static TestGame Start(int island, int visit = 0) => Start(options => options.Later = IslandTime.SecondsTo(island, visit));

    public static TestGame Start(Action<TestGameOptions> configure)
    {
        var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            configure(options);
        });
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventStartPopup>(), 30);
        game.CloseWindows();
        return game;
    }

    public static void Sail(TestGame game, bool listens = true)
    {
        game.Get<EventTravel>().LoadCurrentMap();
        game.RunUntil(() => Events(game).IsEventMapLoaded() && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
        if (listens) new Beachcomber(game).ListenToStory();
    }

    /// <summary>As if the player had done all that the first of them ask for.</summary>
    public static void FinishJobs(TestGame game, int count)
    {
        foreach (var quest in game.Get<EventQuests>().GetAllQuests().Where(quest => quest.QuestInfo.IsEventPopupQuest).Take(count))
            quest.CompleteTasks();
        game.Get<EventQuests>().CheckAlreadyFinished();
    }

    /// <summary>In the open window, for all jobs that are done.</summary>
    public static void TakePay()
    {
        foreach (var row in Scenes.All<EventTaskItem>().Where(row => row.QuestModel.State == QuestState.Finished).ToList())
            row.Parts.SendButton.OnSubmit();
    }
}
