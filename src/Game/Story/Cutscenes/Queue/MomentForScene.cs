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

    /// <summary>As a share of both, on the first island: lessons there wait for the scene, and nobody knows what to do meanwhile.</summary>
    private const float ShareOfLed = 0.2f;

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;
    [Inject] private readonly StoryQuestsArea _storyQuestsArea = null!;

    /// <param name="secondsWaited">So long the scene has been due.</param>
    public bool IsNow(double secondsWaited)
    {
        var share = MapTypeHelper.IsTutorialMap(_mapLoadManager.GetActiveMapIndex()) ? ShareOfLed : 1;
        if (secondsWaited >= share * LongestWaitSeconds) return true;
        if (_storyQuestsArea.Details.Panel.IsShown()) return false;
        return secondsWaited < share * PatienceSeconds ? _restingPlayer.HasLongRested : _restingPlayer.IsResting;
    }
}
