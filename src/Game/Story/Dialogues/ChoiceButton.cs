using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Story.Dialogues;

public sealed class ChoiceButton : Component
{
    private const float Width = 480;
    private const float Height = 96;

    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public static Template<ChoiceButton> Template { get; } = new("ChoiceButton", b =>
    {
        var root = b.New<RectTransform>("ChoiceButton").Sized(Width, Height);
        var button = b.Button<VelButton>(root, ButtonColor.Green, Width, Height).Filling().Named("Answer");
        var choice = root.Object.Add<ChoiceButton>();
        (choice.Button, choice.ChoiceText) = (button, button.Face().Label);
        return choice;
    });

    public Button Button { get; set; } = null!; // both set by the template
    public Label ChoiceText { get; set; } = null!;

    public void Init(ChoiceInfo choice, Action<ChoiceInfo> onChoiceSelection)
    {
        ChoiceText.Text = _localizationManager.GetLocalizedString(choice.TranslationKey);
        Button.Clicked.Replace(() => onChoiceSelection(choice));
    }
}
