using System.Globalization;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions;

/// <summary>The timers of old saves. A timer belongs to a service, and its key says to which of the service's things.</summary>
internal static class OldTimers
{
    /// <summary>The names of services. That of a map follows.</summary>
    public const string Productions = "ProductionManager-Map";

    /// <inheritdoc cref="Productions"/>
    public const string Animals = "AnimalBuildingManager-Map";

    /// <inheritdoc cref="Productions"/>
    public const string Farms = "FarmManager-Map";

    /// <inheritdoc cref="Productions"/>
    public const string Furnaces = "FurnaceManager-Map";

    /// <summary>Whether a timer of this service has these parts in its key, "x;y;?;?;slot".</summary>
    /// <param name="owner">The service's name, with that of the map.</param>
    /// <param name="wanted">The first part has the number 0.</param>
    public static bool Has(this WispTimeEntryData timers, string owner, params (int Part, int Value)[] wanted) =>
        timers.TimeEntryList.Values.Any(timer => timer.ClientName == owner && Matches(timer.ClientObjectKey!.Split(';'), wanted));

    public static void RemoveOf(this WispTimeEntryData timers, Func<WispTimeEntryInfoData, bool> isUnwanted)
    {
        foreach (var (key, timer) in timers.TimeEntryList)
            if (isUnwanted(timer)) timers.TimeEntryList.Remove(key);
    }

    /// <summary>As a key begins with it.</summary>
    public static string Cell(int x, int y) => string.Create(CultureInfo.InvariantCulture, $"{x};{y}");

    /// <summary>What follows the cell in a key that begins with one; none if it begins with another.</summary>
    public static string? AfterCell(string? key, string cell)
    {
        if (key?.StartsWith(cell, StringComparison.Ordinal) != true) return null;
        var rest = key[cell.Length..];
        return rest.Length == 0 || rest[0] == ';' ? rest : null; // 55;6 isn't 55;67
    }

    private static bool Matches(string[] parts, (int Part, int Value)[] wanted) =>
        Array.TrueForAll(wanted, part => part.Part < parts.Length && parts[part.Part] == part.Value.ToString(CultureInfo.InvariantCulture));
}
