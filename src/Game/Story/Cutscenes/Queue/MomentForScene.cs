using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Story.Cutscenes.Queue;

/// <summary>
/// Knows when a scene that nobody waits for takes nothing out of the player's hand: they have touched nothing for longer than they usually
/// take from one thing to the next, and read no quest.
/// </summary>
public sealed class MomentForScene
{
    /// <summary>Then a short rest is enough.</summary>
    private const float PatienceSeconds = 40;

    /// <summary>Somebody who never rests hears it all the same.</summary>
    private const float LongestWaitSeconds = 75;

    /// <summary>The same where one thing quickly follows the other, and lessons or the end of the island wait for the scene.</summary>
    private const float LongestWaitOfShortStories = 15;

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;
    [Inject] private readonly StoryQuestsArea _storyQuestsArea = null!;

    /// <param name="secondsWaited">So long the scene has been due.</param>
    public bool IsNow(double secondsWaited)
    {
        var map = _mapLoadManager.GetActiveMapIndex();
        var isShortStory = MapTypeHelper.IsTutorialMap(map) || MapTypeHelper.IsEventMap(map);
        if (secondsWaited >= (isShortStory ? LongestWaitOfShortStories : LongestWaitSeconds)) return true;
        if (_storyQuestsArea.Details.Panel.IsShown()) return false;
        return isShortStory || secondsWaited >= PatienceSeconds ? _restingPlayer.IsResting : _restingPlayer.HasLongRested;
    }
}
