using System.Text.Json;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Live.Boards.Contests;

/// <summary>What the backend says of a contest beside its dates.</summary>
public sealed class EventAppData
{
    private static readonly JsonSerializerOptions AnyCase = new() { PropertyNameCaseInsensitive = true };

    /// <summary>Only things of this kind count; a number without a kind means all.</summary>
    public int MapItemType { get; set; } = -1;

    /// <summary>Its windows and its token bear this name.</summary>
    public string LeaderboardName { get; set; } = "";

    public MapItemType? CountedType => Enum.IsDefined((MapItemType)MapItemType) ? (MapItemType)MapItemType : null;

    /// <summary>Null for what can't be read.</summary>
    public static EventAppData? Read(string? text)
    {
        try
        {
            return string.IsNullOrEmpty(text) ? null : JsonSerializer.Deserialize<EventAppData>(text, AnyCase);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
