using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Library;

namespace BrindleCove.MergeGame.Play;

/// <summary>Says which things of the board may be touched. Only a lesson forbids any.</summary>
public sealed class InteractionManager : MiniGameBaseManager<InteractionManager>
{
    private readonly HashSet<IInteractionSubscriber> _subscribers = [];

    public void AddDelegate(IInteractionSubscriber subscriber) => _subscribers.Add(subscriber);
    public void RemoveDelegate(IInteractionSubscriber subscriber) => _subscribers.Remove(subscriber);

    /// <summary>All but those in the list.</summary>
    public void TriggerDeactivateAllButOne(IReadOnlyList<TileElement> tileElements)
    {
        foreach (var subscriber in _subscribers) subscriber.DeactivateAllButOne(tileElements);
    }

    public void TriggerDeactivate()
    {
        foreach (var subscriber in _subscribers) subscriber.Deactivate();
    }

    public void TriggerActivate()
    {
        foreach (var subscriber in _subscribers) subscriber.Activate();
    }
}
