using BrindleCove.Framework.Data.Saving;

namespace BrindleCove.Soak.Kills;

/// <summary>What happens to the files of a player while they don't play.</summary>
/// <param name="Files">Below their folder; those of the backend begin with its own.</param>
/// <param name="CostsSave">The newest save is in none of the files that are left.</param>
/// <param name="Told">Of which losses they have to hear.</param>
internal sealed record Misfortune(string Name, string[] Files, bool CostsSave, Loss[] Told)
{
    private const string Store = "../player-backend/backend.db";
    private const string SavedText = "preferences/*.txt";
    private const string Save = "PelkoSave/*", Backup = "LastSession/*", Settings = "preferences.json";

    private static readonly Misfortune[] All =
    [
        new("the save is damaged", [Save], true, []),
        new("the backup is damaged", [Backup], false, []),
        new("the preferences are damaged", [Settings], false, [Loss.Preferences]),
        new("the save and the preferences are damaged", [Save, Settings], true, [Loss.Preferences]), // their long texts hold a copy
        new("the save and its copy are damaged", [Save, SavedText], true, [Loss.Save]),
        new("the backend's store is damaged", [Store], false, [Loss.Neighbours]),
        new("the backend's store is lost", ["../player-backend/*"], false, [Loss.Neighbours]),
    ];

    /// <param name="folder">The player's.</param>
    public static Misfortune Strike(string folder, Random random)
    {
        var misfortune = All[random.Next(All.Length)];
        foreach (var pattern in misfortune.Files)
        {
            var place = Path.GetFullPath(Path.Combine(folder, Path.GetDirectoryName(pattern)!));
            foreach (var file in Directory.GetFiles(place, Path.GetFileName(pattern)))
                Damage(file, misfortune.Name.EndsWith("lost", StringComparison.Ordinal) ? 0 : random.Next(5), random);
        }
        return misfortune;
    }

    private static void Damage(string file, int way, Random random)
    {
        var bytes = File.ReadAllBytes(file);
        switch (way)
        {
            case 0:
                File.Delete(file);
                break;
            case 1:
                File.WriteAllBytes(file, []);
                break;
            case 2:
                File.WriteAllBytes(file, bytes[..(bytes.Length / 2)]);
                break;
            case 3:
                Array.Clear(bytes, bytes.Length / 4, bytes.Length / 2);
                File.WriteAllBytes(file, bytes);
                break;
            default:
                random.NextBytes(bytes);
                File.WriteAllBytes(file, bytes);
                break;
        }
    }
}
