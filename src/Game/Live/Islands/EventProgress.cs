namespace BrindleCove.Game.Live.Islands;

/// <summary>What is played now, and how far it is. All who work for the event share it.</summary>
public sealed class EventProgress
{
    public EventGroupModel Group { get; } = new();

    /// <summary>The event that the calendar has brought; its end is everybody's.</summary>
    public EventInfo? Initial { get; private set; }

    /// <summary>The one that is played: the same, or one that follows it. None until its island is ready.</summary>
    public EventInfo? Current { get; private set; }

    /// <summary>Of <see cref="Current"/>, or of the event that waits in the save.</summary>
    public EventModel? Model => Group.GetEventModel(Group.CurrentEventName);

    /// <summary>When the event in the save began; 0 for none.</summary>
    public long Start => Group.InitialEventModel?.Start ?? 0;

    /// <summary>The island on which the event is played.</summary>
    public EventMapInfo? Map => Current?.GetMapByOrder(Model!.CurrentMapOrder);

    /// <summary>Somebody plays it from the beginning.</summary>
    public void Begin(EventInfo info, bool isStarter)
    {
        if (isStarter) Group.SetStartEventName(info);
        Group.SaveActiveEventModel(new(info));
    }

    /// <summary>Its island is ready.</summary>
    public void Open(EventInfo initial, EventInfo current) => (Initial, Current) = (initial, current);

    public void Close() => Current = null;

    public void Reset()
    {
        (Initial, Current) = (null, null);
        Group.Reset();
    }
}
