/*
 * Overrides single configuration values on this device. Choosing a key in the dropdown runs
 * ValueChanged, which fills the fields for it; Save and Reset then work on _selectedKey.
 * ApplyCheat stores nothing itself, it only restarts the game, so a typed value must be saved
 * first.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Tools.Cheats.Entries.Program;

/// <summary>Gives the game other settings on this device.</summary>
public sealed class CheatSettingsCollection : BaseCheat
{
    /// <summary>
    /// Stands first in the dropdown and means that no key is chosen. Save checks for it.
    /// </summary>
    private const string NoKey = "Select";
    private const string Value = "Value";

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;

    private List<string> _nameList = [];
    private string _selectedKey = NoKey;

    public override string Icon => "settings";

    public override void Prepare()
    {
        this.SetCheatInfo(
            "Change settings collection values\n* Select the key you want to change from the dropdown list.\n* Key shows the selected key.\n* Default value"
            + " shows the default value for the given key.\n* You can change the value and save it.\n* You can see the changed keys, clear the specific keys to"
            + " change them to their default values or clear all keys to return the default stage.\n* After doing the changes, press APPLY button.\n* Game"
            + " will use this values over default ones, until they are deleted.");
        _nameList = [NoKey, .. _configurationManager.GetKeyList(0).Select(entry => entry.Name)];
        ValueChanged(NoKey); // else "Save" would change the one that was chosen last time
        UpdateDesc();
        this.SetButtonArgument("Save", Save);
        this.SetButtonArgument("Reset", ClearValue);
        this.SetButtonArgument("ResetAll", ClearValues);
    }

    public override void ApplyCheat() => _quitHelper.RestartGame(nameof(CheatSettingsCollection));

    private void ValueChanged(string key)
    {
        // Must be set before ShowValue, which reads the value of whatever key is selected.
        _selectedKey = key;
        // The dropdown is built again with its first entry at each choice, so the "Key" line is
        // what tells which key is selected.
        this.SetDropdownArgument("Dropdown", _nameList, 0, ValueChanged);
        this.SetInfo("Key", key);
        this.SetInfo("DefaultValue", _configurationManager.GetDefaultConfiguration(key, ""));
        ShowValue();
        this.RefreshView();
    }

    private void Save()
    {
        var value = this.GetStringArgument(Value) ?? "";
        // Without this an override would be written even where the text equals the value already
        // in force. An emptied field counts as "", which is stored if the present value is
        // something else.
        if (_selectedKey == NoKey || value == _configurationManager.GetStringConfiguration(_selectedKey, "")) return;
        _configurationManager.SetOverrideConfiguration(_selectedKey, value);
        UpdateDesc();
    }

    private void ClearValue()
    {
        _configurationManager.ClearOverrideConfiguration(_selectedKey);
        // Read again after the override is gone, so the field shows the value that now applies and
        // a following Save changes nothing.
        ShowValue();
        UpdateDesc();
    }

    private void ClearValues()
    {
        _configurationManager.ClearOverrideConfigurations();
        // Unlike Save and Reset, this restarts at once and doesn't wait for Apply.
        _quitHelper.RestartGame("CheatSettingsCollection.ClearValues");
    }

    private void ShowValue() => this.SetStringArgument(Value, _configurationManager.GetStringConfiguration(_selectedKey, ""));

    private void UpdateDesc()
    {
        this.SetDescription("Desc", string.Concat(_configurationManager.GetKeyList(1).Select(entry => entry.Name + ", ")));
        this.RefreshView();
    }
}
