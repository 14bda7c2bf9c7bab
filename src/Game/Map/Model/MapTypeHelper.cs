namespace BrindleCove.Game.Map.Model;

public enum MapType
{
    None = 0,
    Tutorial = 1,
    Base = 2,
    Expedition = 3,
    Event = 4,
}

/// <summary>A map is named by its index, and the index tells what kind of map it is.</summary>
public static class MapTypeHelper
{
    public const string BaseMapIndex = "Base";
    public const string TutorialMapIndex = "Tutorial";

    /// <summary>The first island to which the player sails from home.</summary>
    public const string FirstExpeditionIndex = "TreasureIsland";
    private const string EventPrefix = "Event_";

    public static MapType GetMapType(string? mapIndex) => mapIndex switch
    {
        null or "" => MapType.None,
        BaseMapIndex => MapType.Base,
        TutorialMapIndex => MapType.Tutorial,
        _ when mapIndex.StartsWith(EventPrefix, StringComparison.Ordinal) => MapType.Event,
        _ => MapType.Expedition,
    };

    public static bool IsTutorialMap(string? mapIndex) => GetMapType(mapIndex) == MapType.Tutorial;
    public static bool IsBaseMap(string? mapIndex) => GetMapType(mapIndex) == MapType.Base;
    public static bool IsExpeditionMap(string? mapIndex) => GetMapType(mapIndex) == MapType.Expedition;
    public static bool IsFirstExpedition(string? mapIndex) => mapIndex == FirstExpeditionIndex;
    public static bool IsEventMap(string? mapIndex) => GetMapType(mapIndex) == MapType.Event;

    /// <summary>For names of maps and events alike: anything that speaks of an event.</summary>
    public static bool IsEvent(string name) => name.Contains("Event", StringComparison.Ordinal);
}
