using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Tools.Cheats.Entries.Program;

/// <summary>The ways in which the game can end.</summary>
public sealed class CheatRestart : BaseCheat
{
    private const string Source = "Cheat";

    [Inject] private readonly QuitHelper _quitHelper = null!;

    public override string Icon => "refresh";

    public override void Prepare()
    {
        this.SetButtonArgument("Restart", () => _quitHelper.RestartGame(Source));
        this.SetButtonArgument("Quit", () => _quitHelper.QuitGame(Source));

        // A phone has several ways to leave a program. A window closes, or the process goes without a word.
        foreach (var way in (string[])["finish", "finishAffinity", "finishAndRemoveTask"])
            this.SetButtonArgument("NativeQuit - " + way, App.Quit);
        this.SetButtonArgument("NativeQuit - systemExit", () => Environment.Exit(0));
    }

    public override void ApplyCheat() { }
}
