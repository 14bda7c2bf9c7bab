/*
 * Shows the user's settings as lines of key and value, with a search field on top. Prepare lists
 * the keys that the search finds, then a separator and all keys; values are read through the user
 * manager.
 */
using BrindleCove.Framework.Backend.Routines;
using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Tools.Cheats.Entries.Program;

/// <summary>The settings that the backend gives this player.</summary>
public sealed class CheatUserSettings : BaseCheat
{
    [Inject] private readonly RoutineManager _coroutineManager = null!;
    [Inject] private readonly UserManager _userManager = null!;

    private readonly KeySearch _search;

    /// <summary>
    /// Made here because a field initializer can't use "this".
    /// </summary>
    public CheatUserSettings() => _search = new(this);

    public override string Icon => "settings";

    public override void Prepare()
    {
        // Settings are touched only once the manager is ready; until then this one line is all
        // there is.
        if (!_userManager.IsReady())
        {
            this.SetInfo("UserManager", "Not ready");
            return;
        }

        _search.ShowField(_coroutineManager);
        foreach (var key in _search.Find(_userManager.Settings.Keys)) Show(key);
        this.SetSeperator();
        this.SetDescription("User Settings", "\t- USER SETTINGS -");
        foreach (var key in _userManager.Settings.Keys) Show(key);
    }

    public override void ApplyCheat() { }

    private void Show(string key) => this.SetInfo(key, _userManager.getSettings(key));
}
