namespace BrindleCove.Game.Story.Dialogues;

/// <summary>What the player can answer, one below the other.</summary>
public sealed class ChoiceArea : Component
{
    private readonly List<SceneObject> _buttons = [];

    public void ChangeTo(SpeechInfo speech, Action<ChoiceInfo> onChoiceSelection)
    {
        Clear();
        foreach (var choice in speech.Choices)
        {
            var button = ChoiceButton.Template.Create(Transform);
            button.Init(choice, onChoiceSelection);
            button.Transform.LocalScale = Vector3.Zero;
            button.Transform.ScaleTo(1, 0.25f).Eased(Ease.OutBack).After(0.1f * _buttons.Count).On(button.Transform);
            _buttons.Add(button.Object);
        }
    }

    public void Clear()
    {
        foreach (var button in _buttons) button.Destroy();
        _buttons.Clear();
    }

    public void Hide() => Clear();
}
