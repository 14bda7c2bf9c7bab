using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Story.Cutscenes.Queue;

/// <summary>
/// Knows when a scene that nobody waits for takes nothing out of the player's hand: something has just come to its end and they have begun
/// nothing else, or they have touched nothing for longer than they usually take. Quick players never rest so long. Whoever has been shown
/// the way to something is about to go there, and that is no rest.
/// </summary>
public sealed class MomentForScene : IInitializable
{
    /// <summary>By then it shows whether the end of one thing was the beginning of another: a window may lead somewhere.</summary>
    private const float SecondsToGoOn = 0.4f;

    /// <summary>Later the player's hand is on its way to the next thing.</summary>
    private const float SecondsBetweenThings = 1.6f;

    /// <summary>So long they look at what they were shown.</summary>
    private const float SecondsOnTheWay = 15;

    /// <summary>Nobody has been there sooner: what ends until then was begun before.</summary>
    private const float SecondsToGetThere = 2;

    /// <summary>Where one thing quickly follows the other, lessons or the end of the island wait for the scene.</summary>
    private const float LongestWaitOfShortStories = 15;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;
    [Inject] private readonly QuestLists _questLists = null!;
    [Inject] private readonly ClearingQueue _clearingQueue = null!;
    [Inject] private readonly GoalView _goalView = null!;

    private double _endedAt = double.NegativeInfinity;
    private double _askedAt = double.NegativeInfinity;

    public void Initialize() => _signalBus.Subscribe<TaskHintStartedSignal>(() => _askedAt = Time.SceneNow);

    /// <summary>A window has closed, or what the player had begun is done.</summary>
    public void NoteEnd() => _endedAt = Time.SceneNow;

    /// <param name="secondsWaited">So long the scene has been due.</param>
    public bool IsNow(double secondsWaited)
    {
        var map = _mapLoadManager.GetActiveMapIndex();
        var isShortStory = MapTypeHelper.IsTutorialMap(map) || MapTypeHelper.IsEventMap(map);
        if (isShortStory && secondsWaited >= LongestWaitOfShortStories) return true;
        if (IsReading) _askedAt = Time.SceneNow;
        if (IsOnTheWay) return false;
        return IsBetweenThings || (isShortStory ? _restingPlayer.IsResting : _restingPlayer.HasLongRested);
    }

    /// <summary>What to do next. The panel of a quest that is done says nothing of that.</summary>
    private bool IsReading => _questLists.Open is { } list && list.IsQuestActive(list.Details.Panel.GetShownQuest()!);

    private bool IsBetweenThings => Time.SceneNow >= _endedAt + SecondsToGoOn && Time.SceneNow < _endedAt + SecondsBetweenThings
        && Input.TouchCount == 0 && !_restingPlayer.HasActedSince(_endedAt) && _clearingQueue.IsEmpty;

    private bool IsOnTheWay
    {
        get
        {
            var askedAt = Math.Max(_askedAt, _goalView.AskedAt);
            return Time.SceneNow < askedAt + SecondsOnTheWay && _endedAt < askedAt + SecondsToGetThere;
        }
    }
}
