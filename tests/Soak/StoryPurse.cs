using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Soak;

/// <summary>Plays the story and tells what the player has after each quest, to lay beside the table of "ContentTools -- purse".</summary>
internal static class StoryPurse
{
    public static bool Run(int minutes, int seed)
    {
        using var game = TestGame.Start(start => (start.Seed, start.Picture) = (seed, (1280, 720)));
        var (player, start) = (new PatientPlayer(game), Time.RealNow);
        var subscribed = game.Get<SignalBus>();
        subscribed.Subscribe<StoryQuestFinishedSignal>(Tell);
        while (!player.IsDone && !game.Errors.Any() && Time.RealNow - start < minutes * 60) player.Play(600);
        Console.WriteLine($"done {player.IsDone}, errors {game.Errors.Count()}, {(Time.RealNow - start) / 60:0} min, helped {string.Join(" ", player.HelpedWith)}. Open in the end: {string.Join(' ', game.Get<IStoryQuestManager>().GetActiveQuestsIds())}");
        for (var i = 0; i < 12; i++) { game.Loop.SavePicture($"/tmp/c/end{i:00}.png"); game.Loop.Finger.Tap(Screen.Size * 0.5f); game.Seconds(1.5f); }
        Console.WriteLine($"popup {game.Get<BrindleCove.Framework.Ui.Popups.PopupManager>().CurrentPopup?.Data} dialog {game.Get<BrindleCove.Game.Story.Dialogues.IDialogueManager>().IsDialogActive()} scene {game.Get<BrindleCove.Game.Story.Cutscenes.ICutscenePlayQueue>().IsPlaying()}");
        foreach (var error in game.Errors.Distinct()) Console.WriteLine(error);
        return !game.Errors.Any();

        void Tell(StoryQuestFinishedSignal signal)
        {
            var quest = signal.StoryQuestModel.QuestInfo.QuestId;
            Console.WriteLine(
                $"{quest,5} {(Time.RealNow - start) / 60,6:0} min  level {game.Get<LevelManager>().GetLevel(),2}  {game.Count(ExchangeType.Score, ScoreType.Energy),4} energy "
                + $"{game.Count(ExchangeType.Score, ScoreType.Coin),6} coins  {game.Count(30)}/{game.Count(1100)}/{game.Count(10)} wood, fibre, stone"
                + (player.HelpedWith.Contains(quest) ? "  (helped)" : ""));
        }
    }
}
