using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>A line that appears letter by letter.</summary>
public sealed class SpeechText : Component
{
    private const string SpeedSetting = "DialogueUI.Text.CharacterPerFrame";

    /// <summary>
    /// The setting counts these frames. Slower ones show more letters each, so that a line takes the same time everywhere.
    /// </summary>
    private const int FramesPerSecond = 60;

    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    private float _lettersPerSecond;
    private float _written;
    private bool _isNew;

    /// <summary>For lines that the player answers; the other one is for those that they only read.</summary>
    public bool ShowOnChoice { get; set; }
    public Label Text { get; set; } = null!; // set by the template

    public void Init()
    {
        Hide();
        Text.Enabled = !ShowOnChoice;
    }

    /// <summary>A line without a text stays empty.</summary>
    public void ChangeTo(SpeechInfo speech)
    {
        Hide();
        if (speech.Choices.Count > 0 != ShowOnChoice) return;
        var line = _localizationManager.FindLocalizedString(speech.TranslationKey) ?? "";
        (Text.Enabled, Text.Text, Text.VisibleCharacters) = (true, line, 0);
        _lettersPerSecond = Math.Max(1, _configurationManager.GetIntConfiguration(SpeedSetting, 2)) * FramesPerSecond;
        _isNew = true;
    }

    public void Hide() => (Text.Text, Text.Enabled, _lettersPerSecond, _written) = ("", false, 0, 0);

    protected override void OnUpdate()
    {
        if (_lettersPerSecond == 0) return;
        if (_isNew)
        {
            _isNew = false; // the time of this frame passed before the line, and before whoever speaks came in
            return;
        }

        _written += _lettersPerSecond * Time.UnscaledDelta;
        Text.VisibleCharacters = (int)_written;
        if (_written >= Text.Text.Length) _lettersPerSecond = 0;
    }
}
