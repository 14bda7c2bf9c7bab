using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Company.Accounts;

/// <summary>
/// Copies of games to which no way leads any more, because their player chose another one. Should they think better of it, a copy can
/// take the place of the save; it bears no player's id, so any may go on with it.
/// </summary>
public static class GivenUpGames
{
    public const string Folder = "GivenUp";

    private const int DaysKept = 30;
    private const string TimeFormat = "yyyyMMdd-HHmmss";

    /// <summary>False: there is no room, and the game mustn't be given up.</summary>
    public static bool Keep(IReadOnlyDictionary<string, SerializableData> records)
    {
        var document = new PelkoDataModel();
        foreach (var (keyword, record) in records)
        {
            record.Serialize();
            document.SetData(keyword, record);
        }
        return JsonSupport.Save(
            $"{Folder}/{Timestamp.GetSystemLocalDateTime().ToString(TimeFormat, CultureInfo.InvariantCulture)}_data.json", document);
    }

    /// <summary>Deletes those that nobody has missed.</summary>
    public static void Sweep()
    {
        if (!Files.Exists(Folder)) return;
        foreach (var name in Files.List(Folder).Select(path => Path.GetFileName(path)!).ToList())
        {
            var isDated = DateTime.TryParseExact(
                name.Split('_')[0], TimeFormat, CultureInfo.InvariantCulture,
                DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var kept);
            if (isDated && kept.AddDays(DaysKept) < Timestamp.GetSystemLocalDateTime()) Files.Delete($"{Folder}/{name}");
        }
    }
}
