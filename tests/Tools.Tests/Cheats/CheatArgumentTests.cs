/*
 * Checks how a cheat stores its arguments, without starting a game. They lie in one dictionary
 * under a key made of kind and name, and the typed getters and setters of BaseCheat work on it.
 * xUnit creates the class anew for each test, so _cheat starts empty every time.
 */
namespace BrindleCove.Tools.Tests.Cheats;

public sealed class CheatArgumentTests
{
    private readonly CheatSample _cheat = new();

    [Fact]
    public void An_argument_that_is_set_again_keeps_its_place()
    {
        _cheat.SetIntArgument("Day", 1);
        _cheat.SetFloatArgument("Day", 0.5f); // kinds may share a key
        _cheat.SetInfo("Month", 5);
        _cheat.SetIntArgument("Day", 2);
        _cheat.DeleteInfo("Month");
        _cheat.SetBoolArgument("Sunny", true);

        // Day keeps the first place though it was set again last, and Month is gone. The prefix
        // lets an int and a float named Day stand side by side.
        Assert.Equal(["int_Day", "float_Day", "bool_Sunny"], _cheat.argumentDictionary.Keys);
        Assert.Equal(2, _cheat.GetIntArgument("Day"));
        // Sunny exists only as bool_Sunny, so the search for int_Sunny fails.
        Assert.Throws<KeyNotFoundException>(() => _cheat.GetIntArgument("Sunny"));
    }

    [Fact]
    public void A_text_keeps_its_listener_and_a_choice_begins_anew()
    {
        Action<string> first = _ => { };
        _cheat.SetStringArgument("Name", "Maren", first);
        _cheat.SetStringArgument("Name", "Tobo", _ => { });
        var name = (CheatArgumentString)_cheat.argumentDictionary["string_Name"];
        // The second call replaces the value, but its own listener is dropped in favour of the
        // first.
        Assert.Equal(("Tobo", first), (name.Value, name.OnInputChangeCallback));

        _cheat.SetDropdownArgument("Map", ["Tutorial", "Base"]);
        ((CheatArgumentDropdown)_cheat.argumentDictionary["dropdown_Map"]).Selected = 1;
        Assert.Equal("Base", _cheat.GetDropdownArgument("Map"));
        // Setting the same options again puts the choice back from 1 to the first one.
        _cheat.SetDropdownArgument("Map", ["Tutorial", "Base"]);
        Assert.Equal("Tutorial", _cheat.GetDropdownArgument("Map"));
        _cheat.SetDropdownArgument("Map", [], -1);
        Assert.Null(_cheat.GetDropdownArgument("Map"));
    }

    [Fact]
    public void What_is_hidden_has_defaults_and_stays()
    {
        Assert.False(_cheat.IsStarred());
        Assert.Equal(CheatForDepartment.General, _cheat.GetCheatDepartment());
        Assert.Null(_cheat.GetCheatInfo());
        _cheat.MarkAsStarred();
        _cheat.SetCheatDepartment(CheatForDepartment.Dev);
        Assert.True(_cheat.IsStarred());
        Assert.Equal(CheatForDepartment.Dev, _cheat.GetCheatDepartment());

        _cheat.SetSeperator();
        _cheat.SetSeperator();
        // The star, the department and two separators make 4, so a second separator doesn't
        // replace the first. The reset takes the separators and leaves the 2 hidden entries.
        Assert.Equal(4, _cheat.argumentDictionary.Count);
        _cheat.ResetArgumentDictionary(); // only what is shown is written anew
        Assert.Equal((2, true), (_cheat.argumentDictionary.Count, _cheat.IsStarred()));
        Assert.Equal("Sample", _cheat.GetCheatName());
    }

    private sealed class CheatSample : BaseCheat
    {
        public override void Prepare() { }
        public override void ApplyCheat() { }
    }
}
