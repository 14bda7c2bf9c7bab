using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Live.Islands;

/// <summary>The islands that come and go. In the content they have no dates; see <see cref="IslandTurns"/>.</summary>
[ContentTable("EventInfoCollection")]
public sealed class EventInfoCollection : ISerializationHooks
{
    /// <summary>In the order in which they come.</summary>
    public List<EventInfo> MapEvents { get; set; } = [];
    public Dictionary<string, EventInfo> EventInfosByTemplateName { get; } = new(StringComparer.Ordinal);

    /// <summary>Those that come by themselves. The others follow one of them.</summary>
    public List<EventInfo> GetStarters() =>
        MapEvents.FindAll(island => !MapEvents.Exists(other => other.FollowingEventNames.Contains(island.TemplateName)));

    /// <exception cref="ArgumentException">Two quests of an event have the same id.</exception>
    public void OnAfterDeserialize()
    {
        EventInfosByTemplateName.Clear();
        foreach (var island in MapEvents)
        {
            island.Init();
            EventInfosByTemplateName[island.TemplateName] = island;
        }
    }
}
