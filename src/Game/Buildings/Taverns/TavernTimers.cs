/*
 * Builds the identifiers of tavern timers and takes them apart again. The group carries the map;
 * the key carries the kind, then the slot if there is one, then the tavern's id. The building
 * methods and Read rely on the same order of parts, so they must change together.
 */
using System.Globalization;
using BrindleCove.Game.Common.Timers;

namespace BrindleCove.Game.Buildings.Taverns;

/// <summary>The names of a tavern's timers. Saves know them.</summary>
internal static class TavernTimers
{
    private const string GroupStart = "TavernManager-Map-";
    private const string UpTime = "UpTime";
    private const string DownTime = "DownTime";
    private const string SlotCooldown = "Slot-Cooldown";
    /// <summary>
    /// Must not occur in an id: the extra part would make Read answer Other.
    /// </summary>
    private const char Separator = ';';

    public enum Kind { Other, UpTime, DownTime, SlotCooldown }

    public static string GroupOf(string mapIndex) => GroupStart + mapIndex;

    /// <summary>Runs while it is open.</summary>
    public static TimerIdentifier GenerateTavernUpTimeIdentifier(string mapIndex, string id) =>
        new(GroupOf(mapIndex), UpTime + Separator + id);

    /// <summary>Runs while it is closed.</summary>
    public static TimerIdentifier GenerateTavernDownTimeIdentifier(string mapIndex, string id) =>
        new(GroupOf(mapIndex), DownTime + Separator + id);

    /// <summary>
    /// Slot 2 of "inn" on map "1" gives the group "TavernManager-Map-1" and the key
    /// "Slot-Cooldown;2;inn".
    /// </summary>
    public static TimerIdentifier Slot(string mapIndex, string id, int slotId) =>
        new(GroupOf(mapIndex), string.Create(CultureInfo.InvariantCulture, $"{SlotCooldown}{Separator}{slotId}{Separator}{id}"));

    /// <summary>
    /// Kinds without a slot answer 0 for it, and Other also has an empty id.
    /// </summary>
    public static (Kind Kind, string MapIndex, string Id, int SlotId) Read(TimerIdentifier timer)
    {
        var mapIndex = timer.GroupName.Replace(GroupStart, "", StringComparison.Ordinal);
        return timer.KeyName.Split(Separator) switch
        {
            [UpTime, var id] => (Kind.UpTime, mapIndex, id, 0),
            [DownTime, var id] => (Kind.DownTime, mapIndex, id, 0),
            [SlotCooldown, var slot, var id] when int.TryParse(slot, CultureInfo.InvariantCulture, out var slotId) =>
                (Kind.SlotCooldown, mapIndex, id, slotId),
            _ => (Kind.Other, mapIndex, "", 0),
        };
    }
}
