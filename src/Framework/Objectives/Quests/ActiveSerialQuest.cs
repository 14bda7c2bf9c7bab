/*
 * Remembers, by series id, when each series began and ran out for the player, and turns that into
 * saved records and back. The manager activates, expires and removes entries; activation and
 * expiry create a missing entry and stamp it with the server's time. Flags are saved as 1 or 0 and
 * dates as text in one fixed culture, so reading doesn't depend on the culture of the device.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Objectives.Quests;

/// <summary>When a series began and ended for the player, in server time.</summary>
public sealed class ActiveSerialQuest
{
    public int Id { get; init; }
    public bool IsActivated { get; set; }
    public DateTime ActivationTime { get; set; }
    public bool IsExpired { get; set; }
    public DateTime ExpirationTime { get; set; }
}

public sealed class ActiveSerialQuestCollection
{
    /// <summary>Saves hold dates in that form.</summary>
    private static readonly CultureInfo StoredCulture = CultureInfo.GetCultureInfo("en-US");

    private readonly Dictionary<int, ActiveSerialQuest> _activeSerialQuests = [];

    /// <summary>
    /// A copy of the keys, so the caller may remove entries while it goes through them. An entry
    /// counts whatever its IsActivated says.
    /// </summary>
    public IReadOnlyList<int> GetActivatedSerialQuestIds() => [.. _activeSerialQuests.Keys];
    public ActiveSerialQuest? FindSerialQuestById(int serialQuestId) => _activeSerialQuests.GetValueOrDefault(serialQuestId);

    /// <exception cref="ArgumentException">There is one of that id.</exception>
    public void AddWispSerialQuest(WispSerialQuestItemData saved) => _activeSerialQuests.Add(saved.Id, new()
    {
        Id = saved.Id,
        IsActivated = saved.IsActivated != 0,
        ActivationTime = Read(saved.ActivationTime),
        IsExpired = saved.IsExpired != 0,
        ExpirationTime = Read(saved.ExpirationTime),
    });

    /// <summary>
    /// Dates are written in the general format, which holds whole seconds; fractions are lost.
    /// </summary>
    public List<WispSerialQuestItemData> GetWispSerialQuests() =>
        [.. _activeSerialQuests.Values.Select(series => new WispSerialQuestItemData
    {
        Id = series.Id,
        IsActivated = series.IsActivated ? 1 : 0,
        ActivationTime = series.ActivationTime.ToString(StoredCulture),
        IsExpired = series.IsExpired ? 1 : 0,
        ExpirationTime = series.ExpirationTime.ToString(StoredCulture),
    })];

    /// <summary>Its time begins now, even if it had begun before.</summary>
    public void ActivateSerialQuest(SerialQuest sQuest)
    {
        var series = GetOrAdd(sQuest);
        (series.IsActivated, series.ActivationTime) = (true, Timestamp.GetServerDateTime());
    }

    public void ExpireSerialQuest(SerialQuest sQuest)
    {
        var series = GetOrAdd(sQuest);
        (series.IsExpired, series.ExpirationTime) = (true, Timestamp.GetServerDateTime());
    }

    /// <summary>False if there was none.</summary>
    public bool RemoveSerialQuest(int sQuestId)
    {
        // Logged before the removal, so also for an id that has no entry.
        LogManager.sendLogEvent(
            "Serial Quest Deleted. Check details!", LogPriority.LOW, nameof(QuestManager), nameof(RemoveSerialQuest),
            new Dictionary<string, object?> { ["serialQuestId"] = sQuestId });
        return _activeSerialQuests.Remove(sQuestId);
    }

    /// <summary>
    /// Null or empty text gives the default date; other text that isn't a date throws a
    /// FormatException.
    /// </summary>
    private static DateTime Read(string? text) => string.IsNullOrEmpty(text) ? default : DateTime.Parse(text, StoredCulture);

    private ActiveSerialQuest GetOrAdd(SerialQuest sQuest)
    {
        // A new entry has both flags false until the caller sets its own.
        if (!_activeSerialQuests.TryGetValue(sQuest.Id, out var series))
            _activeSerialQuests.Add(sQuest.Id, series = new() { Id = sQuest.Id });
        return series;
    }
}
