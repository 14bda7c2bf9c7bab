using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data;

/// <summary>
/// What the player has switched on or off, wherever they play: it goes along with their save. Choices from before the save knew them lie
/// in their preferences, and hold for that computer.
/// </summary>
public sealed class PlayerChoices
{
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;

    private WispSettingsData? Settings =>
        _dataManager.IsReady() ? _dataManager.GetData<WispSettingsData>(WispDataConstants.WISPDATA_KEYWORD_SETTINGS) : null;

    public bool Has(string key) => Settings?.Choices.ContainsKey(key) == true || _playerPreferences.Has(key);

    /// <param name="key">Names the choice.</param>
    /// <param name="usual">Holds until they have made it.</param>
    public bool IsOn(string key, bool usual) => Settings?.Choices.TryGetValue(key, out var choice) == true
        ? choice == 1
        : _playerPreferences.GetInt(key, usual ? 1 : 0) == 1;

    /// <summary>Nobody has said so, but it is what they seem to want. Elsewhere they may have chosen otherwise before the save knew it.</summary>
    public void Assume(string key, bool isOn)
    {
        _playerPreferences.Set(key, isOn ? 1 : 0);
        Preferences.Flush();
    }

    public void Set(string key, bool isOn)
    {
        Assume(key, isOn);
        if (Settings is not { } settings) return;
        settings.Choices[key] = isOn ? 1 : 0;
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_SETTINGS, settings, true);
    }
}
