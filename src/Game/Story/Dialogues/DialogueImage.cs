namespace BrindleCove.Game.Story.Dialogues;

/// <summary>The portrait of somebody in a dialogue. Who speaks stands in front; who listens steps back into the shade.</summary>
public sealed class DialogueImage : Component
{
    public const float Size = 760;
    private const float BackScale = 0.9f;
    private const float StepSeconds = 0.22f;

    private static readonly Color Shade = Color.FromHex("#9aa3c4");

    [Inject] private readonly DialogueEmotionManager _dialogueEmotionManager = null!;

    private EmotionBase? _emotionImage;
    private bool _isMirrored;

    public Image Image { get; set; } = null!; // these three are set by the template
    public RectTransform MirrorRoot { get; set; } = null!;
    public RectTransform EmotionContainer { get; set; } = null!;

    /// <summary>As they were when they took this pose.</summary>
    public SpeakerInfo SpeakerInfo { get; private set; } = new();

    public static Template<DialogueImage> TemplateOf(Sprite sprite) => new("DialogueSpeaker_" + sprite.Name, b =>
    {
        var root = b.New<RectTransform>("Portrait").Sized(Size, Size).At(Align.LowerCenter);
        var portrait = root.Object.Add<DialogueImage>();
        portrait.MirrorRoot = b.Group(root, "MirrorRoot").Sized(Size, Size).At(Align.LowerCenter);
        portrait.Image = b.Picture(portrait.MirrorRoot, sprite, Size).At(Align.LowerCenter);
        portrait.EmotionContainer = b.Group(portrait.MirrorRoot, "Emotion").Sized(10, 10).CenteredAt(Align.UpperLeft, 84, -96);
        return portrait;
    });

    /// <param name="speaker">Who they are and how they feel.</param>
    /// <param name="previous">The same person in the pose before; they step from there. None: they have just come.</param>
    /// <param name="isMirrored">They look to the right.</param>
    public void Init(SpeakerInfo speaker, SpeakerInfo? previous, bool isMirrored)
    {
        (SpeakerInfo, _isMirrored) = (speaker, isMirrored);
        if (isMirrored) MirrorRoot.LocalScale = new(-1, 1, 1);
        Stand((previous ?? speaker).IsActive);
        Step(speaker.IsActive);
        ShowEmotion(speaker);
    }

    /// <summary>The same person in the same pose.</summary>
    public void ChangeTo(SpeakerInfo speaker)
    {
        Step(speaker.IsActive);
        if (_emotionImage?.GetCurrentEmotion() == speaker.Emotion) return;
        _emotionImage?.Close();
        _emotionImage = null;
        ShowEmotion(speaker);
    }

    private void Stand(bool isInFront) =>
        (Transform.LocalScale, Image.Color) = (new(isInFront ? 1 : BackScale), isInFront ? Color.White : Shade);

    private void Step(bool isInFront)
    {
        Tween.Kill(this);
        Transform.ScaleTo(isInFront ? 1 : BackScale, StepSeconds).Eased(isInFront ? Ease.OutBack : Ease.OutQuad).On(this);
        Image.ColorTo(isInFront ? Color.White : Shade, StepSeconds).On(this);
    }

    private void ShowEmotion(SpeakerInfo speaker)
    {
        if (speaker.Emotion == "" || !speaker.IsActive) return;
        _emotionImage = _dialogueEmotionManager.CreateEmotion(speaker.Emotion, EmotionContainer);

        // Bubbles point at their head, so they turn with them. Everything else must be read the right way round.
        var turns = _isMirrored && !speaker.Emotion.Contains("Bubble", StringComparison.Ordinal);
        EmotionContainer.LocalScale = new(turns ? -1 : 1, 1, 1);
    }
}
