/*
 * Passes four kinds of board events on to the subscribers, one after the other in the order in
 * which they were added.
 */
namespace BrindleCove.MergeGame.Board;

/// <summary>Tells the subscribers of the board. Who comes or goes meanwhile only counts from the next event on.</summary>
internal sealed class BoardEvents
{
    /// <summary>
    /// Never changed in place: Add and Remove put a new array here, so a loop that is under way
    /// keeps the old one. One removed meanwhile may therefore still hear the running event.
    /// </summary>
    private ITileElementSubscriber[] _subscribers = [];

    public void Add(ITileElementSubscriber subscriber)
    {
        // Adding one twice has no effect, so it hears each event once.
        if (!_subscribers.Contains(subscriber)) _subscribers = [.. _subscribers, subscriber];
    }

    public void Remove(ITileElementSubscriber subscriber) => _subscribers = [.. _subscribers.Where(known => known != subscriber)];

    public void TellMouse(TileElement element)
    {
        foreach (var subscriber in _subscribers) subscriber.OnMouseAction(element);
    }

    public void TellMerge(TileElement source, TileElement dest)
    {
        foreach (var subscriber in _subscribers) subscriber.OnMergeAction(source, dest);
    }

    public void TellDoubleClick(TileElement element)
    {
        foreach (var subscriber in _subscribers) subscriber.OnDoubleClickAction(element);
    }

    public void TellIntersection(TileElement element)
    {
        foreach (var subscriber in _subscribers) subscriber.OnIntersectionAction(element);
    }
}
