using BrindleCove.Framework.Backend.Routines;
using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Tools.Cheats.Entries.Program;

/// <summary>The settings that the backend gives this player.</summary>
public sealed class CheatUserSettings : BaseCheat
{
    [Inject] private readonly RoutineManager _coroutineManager = null!;
    [Inject] private readonly UserManager _userManager = null!;

    private readonly LateReprint _reprint;
    private string _currentInput = "";

    public CheatUserSettings() => _reprint = new(this);

    public override string Icon => "settings";

    public override void Prepare()
    {
        if (!_userManager.IsReady())
        {
            this.SetInfo("UserManager", "Not ready");
            return;
        }

        this.DeleteInfo("UserManager");
        this.SetStringArgument("Key", _currentInput, OnInputChanged);
        if (_currentInput != "")
        {
            foreach (var (key, value) in _userManager.Settings)
                if (key.Contains(_currentInput, StringComparison.OrdinalIgnoreCase)) this.SetInfo(key, value);
        }

        this.SetSeperator();
        this.SetDescription("User Settings", "\t- USER SETTINGS -");
        foreach (var key in _userManager.Settings.Keys) this.SetInfo(key, _userManager.getSettings(key));
    }

    public override void ApplyCheat() { }

    private void OnInputChanged(string input)
    {
        _currentInput = input;
        _reprint.Ask(_coroutineManager);
    }
}
