/*
 * Builds a card with a picture and reports a click on it. CutsceneChoiceUI creates it from the
 * template and calls Init, which sets the picture and what a click does. The click runs the
 * panel's callback first, which closes the panel and resolves the choice's promise, and only then
 * fires CutsceneChoiceSelectedSignal.
 */
using BrindleCove.Framework.Ui.Sprites;

namespace BrindleCove.Game.Story.Cutscenes.Overlay;

/// <summary>One thing to choose: a picture on a card.</summary>
public sealed class CutsceneChoiceButton : Component
{
    private const string Thumbnails = DynamicSpriteBundleNames.CHOICE_THUMBNAILS_BUNDLENAME;
    private const float Size = 330;

    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private Action? _onCompleteCallback;

    public static Template<CutsceneChoiceButton> Template { get; } = new("CutsceneChoiceButton", Build);

    public Image Icon { get; set; } = null!; // both set by the template
    public Button Button { get; set; } = null!;

    public void Init(string choiceText, Action onCompleteCallback)
    {
        Object.Name = "Choice_" + choiceText;
        _onCompleteCallback = onCompleteCallback;
        // The choice's text is never displayed: it is the name under which its picture is found.
        _thumbnailProvider.SetSprite(Icon, Thumbnails, choiceText);
        Button.Clicked.Replace(OnButtonClicked);
    }

    private void OnButtonClicked()
    {
        _onCompleteCallback?.Invoke();
        _signalBus.Fire<CutsceneChoiceSelectedSignal>();
    }

    private static CutsceneChoiceButton Build(Builder b)
    {
        var card = b.Card(b.New<RectTransform>("Choice").Sized(Size, Size), Size, Size).Filling();
        // The component sits on the outer object, while the button and its press effect sit on the
        // card within.
        var choice = card.Transform.Parent!.Object.Add<CutsceneChoiceButton>();
        b.Glow(card, Size * 0.42f).CenteredAt(Align.MiddleCenter, 0, 6);
        choice.Icon = b.Picture(card, null, Size * 0.72f).CenteredAt(Align.MiddleCenter, 0, 6);
        choice.Button = card.Object.Add<Button>();
        card.Object.Add<PressScale>();
        return choice;
    }
}
