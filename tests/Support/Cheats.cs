using BrindleCove.Tools.Cheats;
using BrindleCove.Tools.Cheats.Access;
using BrindleCove.Tools.Cheats.Arguments;
using BrindleCove.Tools.Cheats.Entries.Story;

namespace BrindleCove.Support;

/// <summary>Uses the makers' cheats in a game whose player is one of them; see <see cref="TestGameOptions.IsStaff"/>.</summary>
public static class Cheats
{
    /// <summary>An entry as if it had just been chosen from the list.</summary>
    public static T Cheat<T>(this TestGame game) where T : BaseCheat
    {
        var cheat = game.Get<CheatList>().GetCheatList().OfType<T>().Single();
        Contexts.Of(SceneNames.Main).Inject(cheat);
        cheat.ResetArgumentDictionary();
        cheat.Prepare();
        return cheat;
    }

    public static void Press(this BaseCheat cheat, string button) =>
        ((CheatArgumentButton)cheat.argumentDictionary[CheatArgumentHelper.PREFIX_BUTTON + button]).Callback!();

    /// <exception cref="ArgumentException">There is no such option.</exception>
    public static void Choose(this BaseCheat cheat, string dropdown, string option)
    {
        var argument = (CheatArgumentDropdown)cheat.argumentDictionary[CheatArgumentHelper.PREFIX_DROPDOWN + dropdown];
        var index = argument.Options.ToList().IndexOf(option);
        if (index < 0)
            throw new ArgumentException($"{dropdown} offers {string.Join(", ", argument.Options)}, but not {option}", nameof(option));
        argument.Selected = index;
        argument.OnValueChanged?.Invoke(option);
    }

    public static string? Info(this BaseCheat cheat, string key) =>
        ((CheatArgumentInfo)cheat.argumentDictionary[CheatArgumentHelper.PREFIX_INFO + key]).Value;

    /// <summary>Makes the cheat that starts the game again, and goes in.</summary>
    public static void ApplyAndEnter(this TestGame game, Action apply)
    {
        apply();
        game.RunUntil(() => !game.IsInMainScene, maxSeconds: 60);
        game.EnterIfAsked();
    }

    public static void JumpTo(this TestGame game, int quest) =>
        game.ApplyAndEnter(() => game.Cheat<CheatStoryQuest>().Apply(quest, resetData: true, isRequiredItemsNeeded: true));
}
