using System.Collections;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>The same player plays on another machine: this game has to end. It stands outside the popup service.</summary>
public sealed class MultipleSessionPopup : Component
{
    public const string TemplatePath = "StaticPopups/MultipleSessionPopup";

    /// <summary>An earlier click was meant for the game, and nobody would know why that has ended.</summary>
    private const float SecondsToRead = 1;

    [Inject] private QuitHelper _quitHelper = null!;

    public Button BlockerButton = null!; // set by the template

    protected override void OnCreate()
    {
        Object.KeepAcrossScenes();
        BlockerButton.Interactable = false;
        BlockerButton.Clicked.Add(() => _quitHelper.QuitGame(nameof(MultipleSessionPopup)));
    }

    protected override void OnStart()
    {
        EventSystem.Select(BlockerButton.Object); // for the Enter key
        StartRoutine(HeedClicksSoon());
    }

    private IEnumerator HeedClicksSoon()
    {
        yield return Wait.RealSeconds(SecondsToRead);
        BlockerButton.Interactable = true;
    }
}
