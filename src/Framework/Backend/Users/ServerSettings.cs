using System.Text.Json;
using BrindleCove.Framework.Backend.Client;

namespace BrindleCove.Framework.Backend.Users;

/// <summary>The server's settings, and the copy of them that serves a start without the backend.</summary>
internal sealed class ServerSettings(SignalBus signalBus, DevelopmentPlatform platform)
{
    private const string TextKey = "WispSettings";
    private const string VersionKey = "WispSettingsVersion";

    private string? _text;

    public IReadOnlyDictionary<string, string> Values { get; private set; } = new Dictionary<string, string>();

    public static bool HasCopy => Preferences.Has(TextKey);

    /// <param name="text">The settings as one JSON object.</param>
    /// <exception cref="JsonException">It is something else; the settings stay as they are.</exception>
    public void Accept(string text)
    {
        Read(text);
        Keep(text);
    }

    /// <summary>Takes the copy, or what ships with the game where there is none or it is of an older version.</summary>
    public void LoadOffline()
    {
        if (Preferences.GetInt(VersionKey) >= VersionHelper.getGameVersion() && TryRead(Preferences.GetText(TextKey))) return;
        var name = "OfflineStart/Settings_" + platform;
        Accept(Assets.Resource<string>(name) ?? throw new FileNotFoundException($"No resource \"{name}\""));
    }

    public string? Get(string key, string? defaultValue) => Values.GetValueOrDefault(key) ?? defaultValue;

    /// <summary>Also the default for a text that is no whole number: one bad setting must not stop a service.</summary>
    public int GetNumber(string key, int defaultValue) => int.TryParse(Get(key, null), out var number) ? number : defaultValue;

    private static void Keep(string text)
    {
        Preferences.Set(TextKey, text);
        Preferences.Set(VersionKey, VersionHelper.getGameVersion());
        Preferences.Flush();
    }

    private bool TryRead(string text)
    {
        try
        {
            Read(text);
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    private void Read(string text)
    {
        Values = JsonSerializer.Deserialize<Dictionary<string, string>>(text) ?? throw new JsonException("No settings");
        if (text == _text) return;
        _text = text;
        signalBus.Fire<SettingsUpdatedSignal>();
    }
}
