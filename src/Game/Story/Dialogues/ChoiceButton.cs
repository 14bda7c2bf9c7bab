/*
 * Builds one answer button and proposes the sizes it may take. ChoiceArea asks SizesIn for
 * candidates, keeps the one that covers the fewest figures, creates a button from Template, sizes
 * it and calls Init. A click then hands the choice back through the callback.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Story.Dialogues;

public sealed class ChoiceButton : Component
{
    /// <summary>
    /// ChoiceArea reckons with this gap as well as the column: three answers 80 high take 3 * 94 -
    /// 14 = 268.
    /// </summary>
    public const float Spacing = 14;
    private const float Width = 600;
    private const float LeastWidth = 312;
    private const float Height = 80;

    /// <summary>Between two faces that stand close, long answers take two lines.</summary>
    private const float NarrowWidth = 450;
    private const float HeightOfTwoLines = 96;

    /// <summary>The longest answers still have air on both sides.</summary>
    private const float LetterSize = 28;
    private const float LetterMargin = 24;

    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public static Template<ChoiceButton> Template { get; } = new("ChoiceButton", b =>
    {
        // Only a starting size: ChoiceArea sets another, and the button follows because it fills
        // the root.
        var root = b.New<RectTransform>("ChoiceButton").Sized(Width, Height);
        var button = b.Button<VelButton>(root, ButtonColor.Green, Width, Height).Filling().Named("Answer");
        var choice = root.Object.Add<ChoiceButton>();
        (choice.Button, choice.ChoiceText) = (button, button.Face().Label);
        choice.ChoiceText.Style = choice.ChoiceText.Style.Sized(LetterSize) with { Wraps = true, IsBalanced = true };
        choice.ChoiceText.FitFontSize = (LetterSize * 0.8f, LetterSize);
        button.Face().Content.Filling(new Insets(LetterMargin, 2, LetterMargin, 12));
        return choice;
    });

    public Button Button { get; set; } = null!; // both set by the template
    public Label ChoiceText { get; set; } = null!;

    /// <summary>The widest first.</summary>
    /// <param name="room">How wide it is.</param>
    public static IEnumerable<Vector2> SizesIn(float room)
    {
        // A room of 300 would leave 260, but the clamp keeps 312, so answers can reach past a
        // tight room.
        var widest = Math.Clamp(room - (2 * DialogueLayout.Air), LeastWidth, Width);
        // A room of 1000 gives 600, 450 and 312; one of 355 gives 315 and 312, both 96 high. Order
        // matters: on equal cover, MinBy takes the first.
        return new[] { widest, NarrowWidth, LeastWidth }.Where(width => width <= widest).Distinct()
            .Select(width => new Vector2(width, width < NarrowWidth ? HeightOfTwoLines : Height));
    }

    public void Init(ChoiceInfo choice, Action<ChoiceInfo> onChoiceSelection)
    {
        ChoiceText.Text = _localizationManager.GetLocalizedString(choice.TranslationKey);
        Button.Clicked.Replace(() => onChoiceSelection(choice));
    }
}
