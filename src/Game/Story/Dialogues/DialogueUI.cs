using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Access;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>
/// Shows a dialogue in front of the map, line by line. A tap, Space, Enter or Escape leads to the next line, an answer to the one it
/// brings.
/// </summary>
public sealed class DialogueUI : Component
{
    /// <summary>Whoever was clicking when the scene began meant something else, and would miss how it begins.</summary>
    private const float SecondsOfFirstLine = 1.5f;

    /// <summary>Whoever has just read another dialogue reads on, and only their click on the empty panel is still on its way.</summary>
    private const float SecondsOfFirstLineForReaders = 0.6f;
    private const float SecondsOfReading = 8;

    /// <summary>
    /// A second click so soon belongs to the line before. On purpose less than a <see cref="Framework.Ui.Buttons.SecondClick"/> has:
    /// who reads fast clicks on.
    /// </summary>
    private const float SecondsOfDoubleClick = 0.25f;

    /// <summary>New faces may take long to load, and nobody sees a line meanwhile: no such frame uses up a whole double click.</summary>
    private const float LongestFrame = 0.2f;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly GivenAnswers _givenAnswers = null!;
    [Inject] private readonly CheatAccessController _cheatAccessController = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private DialogueInfo _dialogueInfo = new();
    private SpeechInfo? _activeSpeech;
    private Action? _onComplete;
    private float _secondsToStay;
    private int _staysInFrame;
    private double _isReaderUntil = double.NegativeInfinity;

    public static Template<DialogueUI> Template { get; } = new("DialogueUI", DialogueLayout.Build);

    public StatePlayer Animator { get; set; } = null!; // all of these are set by the template
    public Button SkipSpeechButton { get; set; } = null!;

    /// <summary>From the outer left to the outer right.</summary>
    public DialogueSpeaker SpeakerLeft { get; set; } = null!;
    public DialogueSpeaker SpeakerLeftIn { get; set; } = null!;
    public DialogueSpeaker SpeakerRightIn { get; set; } = null!;
    public DialogueSpeaker SpeakerRight { get; set; } = null!;

    public SpeechText SpeechText { get; set; } = null!;
    public SpeechText SpeechTextChoice { get; set; } = null!;
    public ChoiceArea ChoiceArea { get; set; } = null!;
    public SceneObject ArrowIcon { get; set; } = null!;

    /// <summary>Tells staff which dialogue they see.</summary>
    public SceneObject CheatArea { get; set; } = null!;
    public Label DialogueIdText { get; set; } = null!;

    /// <param name="dialogueInfo">Must have a first line.</param>
    /// <param name="onComplete">It is over and out of sight.</param>
    public void StartDialogue(DialogueInfo dialogueInfo, Action onComplete)
    {
        (_dialogueInfo, _onComplete, _activeSpeech) = (dialogueInfo, onComplete, null);
        SkipSpeechButton.Clicked.Replace(SkipSpeech);
        _tooltip.Hide();
        InitSpeech(dialogueInfo.GetFirstSpeech()!);
        ShowUI();
        InitCheatArea();
    }

    public void ShowUI() => Animator.Play(DialogueClips.Show, from: 0);

    public void OnShowUIComplete()
    {
        ChangeSpeechTo(_dialogueInfo.GetFirstSpeech()!);
        _secondsToStay = Time.SceneNow < _isReaderUntil ? SecondsOfFirstLineForReaders : SecondsOfFirstLine;
    }

    /// <summary>Whatever is still to be said.</summary>
    public void SkipAll() => HideUI();

    private void HideUI()
    {
        _activeSpeech = null;
        foreach (var speaker in Speakers) speaker.Hide();
        SpeechText.Hide();
        SpeechTextChoice.Hide();
        ArrowIcon.SetActive(false);
        ChoiceArea.Clear();
        SkipSpeechButton.Object.SetActive(true); // it leads nowhere now, but what lies behind hears no click until the panel is gone
        Animator.Play(DialogueClips.Hide);
    }

    public void OnHideUIComplete()
    {
        _isReaderUntil = Time.SceneNow + SecondsOfReading;
        _onComplete?.Invoke();
    }

    public void Clear()
    {
        foreach (var speaker in Speakers) speaker.Clear();
        ChoiceArea.Clear();
    }

    protected override void OnUpdate()
    {
        _secondsToStay -= Math.Min(Time.UnscaledDelta, LongestFrame);
        if (GoOnKeys.IsAnyPressed && SkipSpeechButton.Object.ActiveSelf && !_popupManager.IsAnyPopupOpen()) SkipSpeechButton.OnSubmit();
    }

    private DialogueSpeaker[] Speakers => [SpeakerLeft, SpeakerLeftIn, SpeakerRightIn, SpeakerRight];

    private void InitCheatArea()
    {
        CheatArea.SetActive(_cheatAccessController.ShowsStaffView());
        DialogueIdText.Text = _dialogueInfo.DialogueName;
    }

    private void InitSpeech(SpeechInfo speech)
    {
        foreach (var (slot, speaker) in Speakers.Zip(speech.GetSpeakers())) slot.Init(speaker);
        SpeechText.Init();
        SpeechTextChoice.Init();
        ArrowIcon.SetActive(false);
        SkipSpeechButton.Object.SetActive(speech.Choices.Count == 0);
    }

    private void ChangeSpeechTo(SpeechInfo speech)
    {
        (_activeSpeech, _secondsToStay, _staysInFrame) = (speech, SecondsOfDoubleClick, Time.Frame + TouchTime.FramesOfDoubleClick);
        foreach (var (slot, speaker) in Speakers.Zip(speech.GetSpeakers())) slot.ChangeTo(speaker);
        SpeechText.ChangeTo(speech);
        SpeechTextChoice.ChangeTo(speech);
        ArrowIcon.SetActive(speech.Choices.Count == 0);
        ChoiceArea.ChangeTo(speech, choice => SetChoice(choice, speech));
        SkipSpeechButton.Object.SetActive(speech.Choices.Count == 0);
        _signalBus.Fire(new DialogueSpeechChangedSignal(speech));
    }

    private void SkipSpeech()
    {
        if (_activeSpeech is not { } speech || _secondsToStay > 0 || Time.Frame <= _staysInFrame) return;
        _soundManager.PlaySoundIfExists(ButtonBuilders.TapSound);
        if (_dialogueInfo.GetSpeechById(speech.NextId) is { } next) ChangeSpeechTo(next);
        else HideUI();
    }

    private void SetChoice(ChoiceInfo choice, SpeechInfo question)
    {
        _givenAnswers.Note(choice, question.Choices);
        if (_dialogueInfo.GetSpeechById(choice.NextId) is not { } next)
        {
            HideUI();
            return;
        }

        LogManager.LogAction(LogConstants.DIALOGUE_CHOICE_SELECTED, choice.NextId, new Dictionary<string, object?>
        {
            ["DialogueName"] = _dialogueInfo.DialogueName,
            ["ChoiceKey"] = choice.TranslationKey,
            ["NextId"] = next.Id,
        });
        ChangeSpeechTo(next);
    }
}
