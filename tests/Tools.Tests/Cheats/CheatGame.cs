/*
 * Starts games with the cheats' assembly loaded and lets tests work a cheat as its user would.
 * Cheat fetches and prepares the entry; Press and Choose then look up its arguments by prefix and
 * name, so they need an entry that has been prepared.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Start;
using BrindleCove.Tools.Cheats.Access;

namespace BrindleCove.Tools.Tests.Cheats;

/// <summary>The game as those see it who work on it.</summary>
internal static class CheatGame
{
    public static TestGame Start(Action<TestGameOptions>? configure = null) => TestGame.Start(start =>
    {
        (start.Island, start.IsStaff, start.Parts) = ("Base", true, new GameParts(typeof(BaseCheat).Assembly));
        // Runs last, so a test can override the defaults above.
        configure?.Invoke(start);
    });

    /// <summary>An entry as if it had been chosen from the list.</summary>
    public static T Cheat<T>(this TestGame game) where T : BaseCheat
    {
        var cheat = game.Get<CheatList>().GetCheatList().OfType<T>().Single();
        // Injection comes before Prepare, which may already use what was injected.
        Contexts.Of(SceneNames.Main).Inject(cheat);
        cheat.Prepare();
        return cheat;
    }

    public static void Press(this BaseCheat cheat, string button) =>
        ((CheatArgumentButton)cheat.ArgumentDictionary[CheatArgumentHelper.PREFIX_BUTTON + button]).Callback!();

    public static void Choose(this BaseCheat cheat, string dropdown, string option)
    {
        var argument = (CheatArgumentDropdown)cheat.ArgumentDictionary[CheatArgumentHelper.PREFIX_DROPDOWN + dropdown];
        argument.Selected = argument.Options.ToList().IndexOf(option);
        // IndexOf gives -1 for an unknown option, and the test then stops before the listener
        // hears of it.
        Assert.NotEqual(-1, argument.Selected);
        argument.OnValueChanged?.Invoke(option);
    }
}
