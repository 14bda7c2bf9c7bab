using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>A line that appears letter by letter.</summary>
public sealed class SpeechText : Component
{
    private const string SpeedSetting = "DialogueUI.Text.CharacterPerFrame";

    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    private int _lettersPerFrame;

    /// <summary>For lines that the player answers; the other one is for those that he only reads.</summary>
    public bool ShowOnChoice { get; set; }
    public Label Text { get; set; } = null!; // set by the template

    public void Init(SpeechInfo speech)
    {
        Hide();
        Text.Enabled = !ShowOnChoice;
    }

    /// <summary>A line without a text stays empty.</summary>
    public void ChangeTo(SpeechInfo speech)
    {
        Hide();
        if (speech.Choices.Count > 0 != ShowOnChoice) return;
        var line = _localizationManager.GetLocalizedString(speech.TranslationKey);
        (Text.Enabled, Text.Text, Text.VisibleCharacters) = (true, line == speech.TranslationKey ? "" : line, 0);
        _lettersPerFrame = Math.Max(1, _configurationManager.GetIntConfiguration(SpeedSetting, 2));
        Write();
    }

    public void Hide() => (Text.Text, Text.Enabled, _lettersPerFrame) = ("", false, 0);

    protected override void OnUpdate()
    {
        if (_lettersPerFrame > 0) Write();
    }

    private void Write()
    {
        if (Text.VisibleCharacters >= Text.Text.Length) _lettersPerFrame = 0;
        else Text.VisibleCharacters += _lettersPerFrame;
    }
}
