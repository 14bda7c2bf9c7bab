using System.Text.Json;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Core.Texts;

namespace BrindleCove.Framework.Backend.Users;

/// <summary>The server's settings, and the copy of them that serves a start without the backend.</summary>
internal sealed class ServerSettings(SignalBus signalBus, DevelopmentPlatform platform)
{
    private const string TextKey = "WispSettings";
    private const string VersionKey = "WispSettingsVersion";

    private string? _text;

    public IReadOnlyDictionary<string, string> Values { get; private set; } = new Dictionary<string, string>();

    public static bool HasCopy => Preferences.Has(TextKey);

    /// <summary>Takes them and keeps a copy.</summary>
    public void ReadAndSaveSettings(Dictionary<string, string> values)
    {
        var text = JsonSerializer.Serialize(values, WireJson.Options);
        saveOfflineSettings(text);
        ReadSettings(values, text);
    }

    /// <summary>Takes the copy, or what ships with the game where there is none or it is of an older version.</summary>
    public void LoadOfflineSettings()
    {
        if (Preferences.GetInt(VersionKey) >= VersionHelper.getGameVersion() && TryUseCopy()) return;
        var name = OfflineStartNames.Settings(platform);
        ReadAndSaveSettings(Parse(Assets.Resource<string>(name) ?? throw new FileNotFoundException($"No resource \"{name}\"")));
    }

    public string? Get(string key, string? defaultValue) => Values.GetValueOrDefault(key) ?? defaultValue;

    /// <summary>Also the default for a text that is no whole number: one bad setting must not stop a service.</summary>
    public int GetNumber(string key, int defaultValue) => Get(key, null).ParseOrDefault(defaultValue);

    private static Dictionary<string, string> Parse(string text) =>
        JsonSerializer.Deserialize<Dictionary<string, string>>(text, WireJson.Options) ?? throw new JsonException("No settings");

    private bool TryUseCopy()
    {
        try
        {
            var text = Preferences.GetText(TextKey);
            ReadSettings(Parse(text), text);
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    private static void saveOfflineSettings(string text)
    {
        Preferences.Set(TextKey, text);
        Preferences.Set(VersionKey, VersionHelper.getGameVersion());
        Preferences.Flush();
    }

    private void ReadSettings(Dictionary<string, string> values, string text)
    {
        Values = values;
        if (text == _text) return;
        _text = text;
        signalBus.Fire<SettingsUpdatedSignal>();
    }
}
