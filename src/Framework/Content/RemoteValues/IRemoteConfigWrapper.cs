using System.Diagnostics.CodeAnalysis;

namespace BrindleCove.Framework.Content.RemoteValues;

/// <summary>
/// Tuning values that can change without a new version of the game. Reads answer at once and never fail: what is
/// missing or unreadable gives the caller's default.
/// </summary>
public interface IRemoteConfigWrapper : IService
{
    bool GetBool(string key, bool defaultValue);
    long GetLong(string key, long defaultValue);
    int GetInt(string key, int defaultValue);
    double GetDouble(string key, double defaultValue);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    string? GetString(string key, string? defaultValue);

    /// <summary>Reads the value's text as JSON.</summary>
    T GetObject<T>(string key, T defaultValue) where T : class;
}
