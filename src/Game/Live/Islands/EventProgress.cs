using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Live.Islands;

/// <summary>What is played now, how far it is, and its place in the save. All who work for the event share it.</summary>
public sealed class EventProgress
{
    [Inject] private readonly DataManager _dataManager = null!;

    /// <summary>The save has been read, so that changes may be written to it.</summary>
    public bool IsKept { get; set; }

    public EventGroupModel Group { get; } = new();

    /// <summary>The event that the calendar has brought; those that follow it end with it.</summary>
    public EventInfo? Initial { get; private set; }

    /// <summary>The one that is played: the same, or one that follows it. None until its island is ready.</summary>
    public EventInfo? Current { get; private set; }

    /// <summary>Of <see cref="Current"/>, or of the event that waits in the save.</summary>
    public EventModel? Model => Group.TryGetCurrentCurrentEventModel(out var model) ? model : null;

    /// <summary>When the event in the save began; 0 for none.</summary>
    public long Start => Group.InitialEventModel?.Start ?? 0;

    /// <summary>The island on which the event is played.</summary>
    public EventMapInfo? Map => Current?.GetMapByOrder(Model!.CurrentMapOrder);

    /// <summary>Of the event's islands.</summary>
    public EventMapInfo? GetLastMapInfo() => Current?.MapEventInfo.LastOrDefault();

    /// <summary>Somebody plays it from the beginning.</summary>
    public void Begin(EventInfo info, bool isStarter)
    {
        if (isStarter) Group.SetStartEventName(info);
        Group.SaveActiveEventModel(new(info));
    }

    /// <summary>Its island is ready.</summary>
    public void Open(EventInfo initial, EventInfo current) => (Initial, Current) = (initial, current);

    public void Close() => Current = null;

    /// <param name="find">The event of a name, as it was when it began.</param>
    public void Load(Func<string, long, EventInfo?> find)
    {
        if (_dataManager.GetData<WispEventGroupData>(WispDataConstants.WISPDATA_KEYWORD_EVENTGROUP) is { } record) Group.Read(record, find);
    }

    public void Save(bool isImmediate = false)
    {
        if (IsKept) _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_EVENTGROUP, Group.ToWispData(), isImmediate);
    }

    /// <summary>As soon as this call is over: what it still gives, or takes off the island, belongs to the same deed.</summary>
    public void SaveToDisk() => Save(isImmediate: true);

    public void Reset()
    {
        (Initial, Current) = (null, null);
        Group.Reset();
    }
}
