/*
 * Plays named series of remarks as bubbles over a character or a map cell, and gives the caller a
 * promise that resolves when the last remark has been taken down. Both public starts go through
 * Start, which looks up the name and runs Speak as a routine; they differ only in how a bubble is
 * shown and removed. The table is empty until ReadSpeechBubbles has filled it, and a name asked
 * for before that counts as unknown. Dialogue signals take their own way: they change the current
 * speaker and show a bubble for them.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.Game.Story.Bubbles;

/// <inheritdoc cref="ISpeechBubbleManager"/>
public sealed class SpeechBubbleManager : Manager, ISpeechBubbleManager
{
    public const string COLLECTION_PATH = "SpeechBubbles";

    /// <summary>A scene goes on when the player has read. Whoever has left the room finds it at its end.</summary>
    private const float LongestWait = 20;

    [Inject] private readonly CharacterInfoManager _characterInfoManager = null!;
    [Inject] private readonly SpeechBubbleCanvasHandler _speechBubbleCanvasHandler = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ICutscenePlayer _cutscenePlayer = null!;

    /// <summary>
    /// Replaced as a whole when the table is read again. A series that is already running keeps the
    /// info it was started with.
    /// </summary>
    private SpeechBubbleCollection _speechBubbleCollection = new();
    private string _currentSpeaker = "";

    public override IReadOnlyList<IService?> GetDependencies() => [];

    public Promise StartCharacterSpeech(string speechBubbleName, string characterName, float duration) => Start(
        speechBubbleName, duration, (item, done) =>
            _speechBubbleCanvasHandler.ShowCharacterSpeechBubble(speechBubbleName, item, characterName, done),
        () => _speechBubbleCanvasHandler.DestroyCharacterSpeechBubble(speechBubbleName, characterName));

    /// <summary>
    /// A bubble at a position is removed by its cell alone, while one over a character needs the
    /// name of the series too.
    /// </summary>
    public Promise StartPositionSpeech(string speechBubbleName, Vector2I position, float duration) => Start(
        speechBubbleName, duration, (item, done) => _speechBubbleCanvasHandler.ShowPositionSpeechBubble(item, position, done),
        () => _speechBubbleCanvasHandler.DestroyPositionSpeechBubble(position));

    public void SkipCharacterSpeech(string speechBubbleName, string characterName) =>
        _speechBubbleCanvasHandler.DestroyCharacterSpeechBubble(speechBubbleName, characterName);

    public void SkipPositionSpeech(Vector2I position) => _speechBubbleCanvasHandler.DestroyPositionSpeechBubble(position);
    public IReadOnlyList<SpeechItem> GetSpeechItems(string speechBubbleName) =>
        _speechBubbleCollection.InfosByName.GetValueOrDefault(speechBubbleName)?.SpeechItems ?? [];
    public string GetCurrentSpeaker() => _currentSpeaker;
    public List<string> GetSpeechBubbleNames() => [.. _speechBubbleCollection.InfosByName.Keys];

    /// <summary>Also for whoever has changed them while the game runs.</summary>
    public IEnumerator ReadSpeechBubbles() => RereadTable<SpeechBubbleCollection>(collection => _speechBubbleCollection = collection);

    protected override IEnumerator PreloadAssets() => ReadSpeechBubbles();

    protected override IEnumerator InitializeManager()
    {
        Listen<DialogueSpeechChangedSignal>(OnDialogueSpeechChanged);
        SetManagerReady();
        yield break;
    }

    /// <summary>What is left of a scene that was skipped, or is over, stays no longer than its author wanted.</summary>
    private bool IsBeingRead => _cutscenePlayer.IsPlaying() && !_cutscenePlayer.IsSkipping();

    /// <summary>
    /// An unknown name gives a promise that is already done, so a scene that waits for it goes on
    /// instead of hanging.
    /// </summary>
    private Promise Start(string name, float duration, Func<SpeechItem, Action, bool> show, Action remove)
    {
        if (!_speechBubbleCollection.InfosByName.TryGetValue(name, out var info)) return Promise.Done;
        var promise = new Promise();
        StartRoutine(Speak(info, duration, show, remove, promise));
        return promise;
    }

    private IEnumerator Speak(SpeechBubbleInfo info, float duration, Func<SpeechItem, Action, bool> show, Action remove, Promise promise)
    {
        foreach (var item in info.SpeechItems)
        {
            // Both are new for each remark, so a late call from an earlier bubble can't end the
            // one that is showing now.
            var (isDone, start) = (false, Time.Now);
            var seconds = ReadingTime.Of(_localizationManager.GetLocalizedString(item.TranslationKey), duration);
            // The wait is checked again in each frame. With a reading time of 3 and a duration of
            // 2, a bubble for which show returns true stays up to 23 seconds while the scene is
            // read, but goes once 2 have passed if the scene is skipped meanwhile.
            if (show(item, () => isDone = true)) seconds += LongestWait;
            while (!isDone && Time.Now < start + (IsBeingRead ? seconds : duration)) yield return null;
            remove();
        }

        promise.Resolve();
    }

    private void OnDialogueSpeechChanged(DialogueSpeechChangedSignal signal)
    {
        // If no speaker is found, the last one is kept and the bubble is shown for them.
        if (signal.SpeechInfo.FindSpeaker(_characterInfoManager) is { } speaker) _currentSpeaker = speaker.TemplateName;
        _speechBubbleCanvasHandler.ShowDialogueSpeechBubble(_currentSpeaker);
    }
}
