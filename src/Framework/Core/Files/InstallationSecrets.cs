using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace BrindleCove.Framework.Core.Files;

/// <summary>
/// What only this installation knows: the cipher of its files. Made at the first start and kept in a file and in the preferences, so
/// that losing one of them doesn't lock the save.
/// </summary>
public sealed class InstallationSecrets : EngineSystem
{
    internal const string FileName = "installation.json";
    internal const string PreferenceKey = "Brc.Installation";

    private string _text = ""; // set by OnCreate

    public static InstallationSecrets Current
    {
        get
        {
            var secrets = GameLoop.Current.Get<InstallationSecrets>();
            secrets.KeepBothCopies();
            return secrets;
        }
    }

    /// <summary>32 bytes.</summary>
    public byte[] Key { get; private set; } = [];

    /// <summary>16 bytes.</summary>
    public byte[] Vector { get; private set; } = [];

    public override void OnCreate()
    {
        var preferred = Read(Preferences.GetText(PreferenceKey));
        var stored = ReadFile(preferred) ?? preferred ?? Make();
        _text = JsonSerializer.Serialize(stored);
        Key = Encoding.ASCII.GetBytes(stored.Key);
        Vector = Encoding.ASCII.GetBytes(stored.Vector);
    }

    /// <param name="other">Counts while another program holds the file. Without it that is an error: a new key would lock the save.</param>
    private static Stored? ReadFile(Stored? other)
    {
        try
        {
            var stored = Read(Engine.Disk.Files.ReadText(FileName));
            if (stored == null) Engine.Disk.Files.Delete(FileName); // a broken one would pass for a copy
            return stored;
        }
        catch (Exception e) when (other != null && e is IOException or UnauthorizedAccessException)
        {
            return other;
        }
    }

    // Both can vanish while the game runs, when a player's data is wiped. What is written afterwards must stay readable.
    private void KeepBothCopies()
    {
        if (Engine.Disk.Files.Exists(FileName) && Preferences.GetText(PreferenceKey) == _text) return;
        try
        {
            Preferences.Set(PreferenceKey, _text);
            Preferences.Flush();
            Engine.Disk.Files.WriteText(FileName, _text);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogManager.sendLogErrorEvent("Secrets of this installation cannot be kept", extra: e.GetExtra());
        }
    }

    private static Stored? Read(string? text)
    {
        if (string.IsNullOrEmpty(text)) return null;
        try
        {
            var stored = JsonSerializer.Deserialize<Stored>(text);
            return stored is { Key.Length: 32, Vector.Length: 16 } ? stored : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static Stored Make() =>
        new(RandomNumberGenerator.GetHexString(32, lowercase: true), RandomNumberGenerator.GetHexString(16, lowercase: true), [1]);

    /// <param name="Taps">Means nothing, but an earlier version of the game would make new secrets without it, and lose the save.</param>
    private sealed record Stored(string Key, string Vector, int[] Taps);
}
