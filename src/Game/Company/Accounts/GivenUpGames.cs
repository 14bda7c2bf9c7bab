using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Saving;

namespace BrindleCove.Game.Company.Accounts;

/// <summary>
/// Copies of games to which no way leads any more, because their player chose another one. Should they think better of it, a copy can
/// take the place of the save; no player's id stands in it, so any may go on with it.
/// </summary>
public static class GivenUpGames
{
    public const string Folder = "GivenUp";

    private const int DaysKept = 30;
    private const string TimeFormat = "yyyyMMdd-HHmmss";

    /// <summary>False: the copy couldn't be written, and the game mustn't be given up.</summary>
    /// <param name="records">The game.</param>
    /// <param name="playerId">Who is played instead. The copy is theirs from now on, and goes if they have themselves deleted.</param>
    public static bool Keep(IReadOnlyDictionary<string, SerializableData> records, string playerId)
    {
        var document = new PelkoDataModel();
        foreach (var (keyword, record) in records)
        {
            record.Serialize();
            document.SetData(keyword, record);
        }
        var time = Timestamp.GetSystemLocalDateTime().ToString(TimeFormat, CultureInfo.InvariantCulture);
        return JsonSupport.Save($"{Folder}/{time}_{PlayerFile.NameOf(playerId)}_data.json", document);
    }

    /// <summary>Deletes those that nobody has missed. If the disk doesn't let it, they stay until another start.</summary>
    public static void Sweep()
    {
        try
        {
            foreach (var file in Files.List(Folder).Where(IsForgotten).ToList()) Files.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogManager.sendLogWarningEvent(
                "Cannot delete old copies", LogPriority.NORMAL, nameof(GivenUpGames), nameof(Sweep), e.GetExtra());
        }
    }

    private static bool IsForgotten(string file)
    {
        var isDated = DateTime.TryParseExact(
            Path.GetFileName(file).Split('_')[0], TimeFormat, CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var kept);
        return isDated && kept.AddDays(DaysKept) < Timestamp.GetSystemLocalDateTime();
    }
}
