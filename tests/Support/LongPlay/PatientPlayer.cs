using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Support.LongPlay;

/// <summary>Follows the story, and else clears the nearest thing they can pay for. They play for hours, always the same way.</summary>
public sealed class PatientPlayer
{
    /// <summary>So long they try to get on with the story before they ask for help.</summary>
    private const double PatienceSeconds = 20 * 60;
    private const float RestSeconds = 10;
    private const int MostRests = 6;

    /// <summary>Of energy.</summary>
    private const int Helping = 60;

    /// <summary>What a quick hand takes to find the next thing that they want.</summary>
    private const float SecondsToFind = 4;

    /// <summary>To read what is said between two quests, and to look round.</summary>
    private const float SecondsToRead = 25;

    private readonly TestGame _game;
    private readonly MachinePlayer _player;
    private readonly Leisure? _leisure;
    private double _lastProgress;
    private int _rests;
    private double _wait;
    private float _thinking;
    private int _detours;

    /// <param name="game">Where they play.</param>
    /// <param name="isSettled">They live on after the story. Else they clear the islands, and are done.</param>
    public PatientPlayer(TestGame game, bool isSettled = false)
    {
        (_game, Hands) = (game, new TestHands(game));
        _player = new(Hands);
        _player.Pastime = TryPastime;
        _player.Quests = () => _detours > 0 ? [] : game.Get<IStoryQuestManager>().GetActiveQuests();
        _lastProgress = Time.RealNow;
        if (isSettled) _leisure = new(game, _player);
    }

    /// <summary>
    /// They read, look for things and are as fast as somebody who knows such games. They clear nothing that the story doesn't ask for, and
    /// serve customers while they wait; chests they never pass by.
    /// </summary>
    public bool IsHuman { get => _player.LovesChests; init => _player.LovesChests = value; }

    /// <summary>So many things they clear after each quest only to see what lies behind them.</summary>
    public int Curiosity { get; init; }

    public TestHands Hands { get; }

    /// <summary>Items that have gone from the islands.</summary>
    public int Cleared { get; private set; }
    public int QuestsDone { get; private set; }

    /// <summary>Steps of the story that were done for them, since they found no way.</summary>
    public List<int> HelpedWith { get; } = [];

    /// <summary>What they were about when they needed help.</summary>
    public List<string> Troubles { get; } = [];

    /// <summary>What they are about.</summary>
    public string Errand =>
        $"{_player.Errands.Last}{(_player.Around.IsWaiting ? ", waits" : "")}{(_player.Clearing.LacksEnergy ? ", tired" : "")}{(Lesson is { } lesson ? $", learns {lesson}" : "")}";

    private bool HasStory => Story.Any();

    /// <summary>Without what the merge table asks for: that takes weeks, whatever they do.</summary>
    private IEnumerable<StoryQuestModel> Story =>
        _game.Get<IStoryQuestManager>().GetActiveQuests()
            .Where(quest => !_game.Get<IStoryQuestManager>().DoesQuestModelHaveTaskType(quest, TaskType.CompleteMergeOrder));
    private string? Lesson => _game.Get<ITutorialManager>().GetActiveTutorial<TutorialStep>()?.GetType().Name;

    /// <summary>Seconds in which they could only wait.</summary>
    public double Waited { get; private set; }

    /// <summary>The most of them without anything to do in between.</summary>
    public double LongestWait { get; private set; }

    /// <summary>Neither the story nor the island has anything left for them.</summary>
    public bool IsDone => _rests >= MostRests;

    /// <summary>Plays until so much time of the game has gone by, or something goes wrong, or nothing is left to do.</summary>
    public void Play(double seconds)
    {
        void CountItem(MapItemRemoveProcessEndedSignal signal) =>
            (Cleared, _thinking) = (Cleared + (signal.IsCompletelyRemoved ? 1 : 0), _thinking + SecondsToFind);
        void CountQuest(StoryQuestFinishedSignal signal) => (QuestsDone, _lastProgress, _thinking, _detours) =
            (QuestsDone + 1, Time.RealNow, _thinking + SecondsToRead, Curiosity);
        void NoteProgress(StoryQuestTaskProgressSignal signal) => _lastProgress = Time.RealNow;

        var signals = _game.Get<SignalBus>();
        signals.Subscribe<MapItemRemoveProcessEndedSignal>(CountItem);
        signals.Subscribe<StoryQuestFinishedSignal>(CountQuest);
        signals.Subscribe<StoryQuestTaskProgressSignal>(NoteProgress);
        for (var end = Time.RealNow + seconds; Time.RealNow < end && !_game.Errors.Any() && !IsDone;) DoNextThing();
        signals.Unsubscribe<MapItemRemoveProcessEndedSignal>(CountItem);
        signals.Unsubscribe<StoryQuestFinishedSignal>(CountQuest);
        signals.Unsubscribe<StoryQuestTaskProgressSignal>(NoteProgress);
    }

    private void DoNextThing()
    {
        if (IsHuman && _thinking > 0) _game.Seconds(_thinking);
        _thinking = 0;
        switch (_player.DoNextThing().Now())
        {
            case Turn.Listened:
                return;
            case Turn.Worked:
                (_rests, _wait) = (0, 0);
                AskForHelpIfStuck();
                return;
        }

        // With the story behind them they are there to clear the islands, and never get tired.
        if (_player.Clearing.LacksEnergy && !HasStory && _leisure == null)
            _game.Get<ExchangeManager>()
                .ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Energy, Helping), LogConstants.CHEAT_APPLY, 0);
        else if (!AskForHelpIfStuck()) _rests++;
        _game.Seconds(RestSeconds);
        Waited += RestSeconds;
        LongestWait = Math.Max(LongestWait, _wait += RestSeconds);
    }

    /// <summary>The story is told, or what it wants grows: there is time for the rest of the island.</summary>
    private async ValueTask<bool> TryPastime()
    {
        var (around, clearing) = (_player.Around, _player.Clearing);
        if (_detours > 0)
        {
            _detours = await clearing.TryNearest() ? _detours - 1 : 0;
            return true;
        }

        if (!HasStory) return _leisure?.TryAny() ?? await clearing.TryNearest();

        // Nobody looks on for long with a full bar, and what they want may stand behind something else.
        if (IsHuman)
            return (around.IsSearching && await clearing.TryNearest()) || (around.IsHome && await _player.Trade.Serve())
                || (!around.IsWaiting && await clearing.TryNearest());
        return await _player.ClearWhileFresh();
    }

    private bool AskForHelpIfStuck()
    {
        var story = _game.Get<IStoryQuestManager>();
        // A journey waits for the ship, which another quest asks for.
        if (Story.MinBy(quest => story.DoesQuestModelHaveTaskType(quest, TaskType.GoToExpedition)) is not { } quest) return false;
        if (Time.RealNow < _lastProgress + PatienceSeconds) return true;
        HelpedWith.Add(quest.QuestInfo.QuestId);
        Troubles.Add(_player.Errands.Last);
        foreach (var task in quest.TaskModels.Where(task => !task.IsProgressComplete()))
            story.GetTaskHandler(task.TaskInfo.Type)?.AutoCompleteTask(quest.QuestInfo.MapIndex, task.TaskInfo);
        if (story.IsActive(quest.QuestInfo.QuestId)) _game.Get<StoryQuestManager>().FinishQuest(quest);
        story.CheckNewQuests();
        return true;
    }
}
