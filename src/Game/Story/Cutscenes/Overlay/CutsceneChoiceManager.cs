namespace BrindleCove.Game.Story.Cutscenes.Overlay;

/// <summary>Lets the player choose how a scene goes on. Choices that come together share one panel.</summary>
public sealed class CutsceneChoiceManager
{
    [Inject] private readonly StoryLayers _layers = null!;

    private CutsceneChoiceUI? _panel;

    /// <param name="choice">The name of its picture.</param>
    /// <returns>Resolved when this one is chosen, and never if it is another.</returns>
    public Promise StartCutsceneChoice(string choice)
    {
        var promise = new Promise();
        if (_panel is { IsLeaving: false } open && open.IsAlive())
        {
            open.AddNewChoice(choice, promise);
            return promise;
        }

        _panel = CutsceneChoiceUI.Template.Create(_layers.Choices);
        _panel.Init(choice, promise);
        return promise;
    }

    /// <summary>The scene has ended. Whoever hasn't chosen by then can't any more.</summary>
    public void Close() => _panel.Alive()?.Close();
}
