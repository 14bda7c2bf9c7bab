/*
 * Runs one dialogue at a time, from request to finished promise. StartDialog stores a new promise,
 * loads the emotion prefabs and then the portraits, and keeps the panel hidden meanwhile; Show
 * opens it, and End tidies up and resolves. The promise also identifies the run: a callback whose
 * promise is no longer the one in _promise belongs to a replaced dialogue and does nothing.
 */
using System.Collections;

namespace BrindleCove.Game.Story.Dialogues;

/// <inheritdoc cref="IDialogueManager"/>
public sealed class DialogueManager : Manager, IDialogueManager
{
    public const string COLLECTION_PATH = "Dialogues";

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly StoryLayers _layers = null!;
    [Inject] private readonly DialogueEmotionManager _dialogueEmotionManager = null!;
    [Inject] private readonly DialogueSpeakerPrefabManager _dialogueSpeakerPrefabManager = null!;

    private DialogueCollection _dialogueCollection = new();
    private DialogueUI? _dialogueUI;
    private Promise? _promise;
    private bool _isDialogueSkipped;

    public override IReadOnlyList<IService?> GetDependencies() => [];

    public Promise StartDialog(string dialogueName) =>
        _dialogueCollection.InfosByName.TryGetValue(dialogueName, out var info) ? StartDialog(info) : Promise.Done;

    public Promise StartDialog(DialogueInfo info)
    {
        // Checked before any state changes, so a dialogue that is already running goes on
        // undisturbed.
        if (info.GetFirstSpeech() == null)
        {
            LogManager.sendLogErrorEvent(
                "A dialogue has no beginning", LogPriority.HIGH, nameof(DialogueManager), nameof(StartDialog),
                new Dictionary<string, object?> { ["Dialogue"] = info.DialogueName });
            return Promise.Done;
        }

        var interrupted = _promise;
        var promise = _promise = new Promise();
        _isDialogueSkipped = false;
        _signalBus.Fire(new DialogueStartedSignal(info));
        if (_dialogueUI.IsAlive()) _dialogueUI.Clear();
        else _dialogueUI = DialogueUI.Template.Create(_layers.Dialogues);
        _dialogueUI.Object.SetActive(false);
        _dialogueEmotionManager.CachePrefabs(info, () =>
        {
            // Without this check a replaced dialogue would go on to CachePrefabs, which empties
            // the portrait cache that the newer one is filling.
            if (promise == _promise) _dialogueSpeakerPrefabManager.CachePrefabs(info, () => Show(info, promise));
        });
        interrupted?.Resolve(); // last: whoever hears of it may skip this one, or begin another
        return promise;
    }

    /// <summary>
    /// While pictures load the panel is inactive, so only the flag is set and Show ends the run
    /// later. Once the panel is open, SkipAll plays its closing animation, and End follows from
    /// there.
    /// </summary>
    public void SkipDialogue()
    {
        if (!IsDialogActive()) return;
        _isDialogueSkipped = true;
        if (_dialogueUI is { Object.ActiveSelf: true } open) open.SkipAll();
    }

    public bool IsDialogActive() => _promise is { IsPending: true };
    public List<string> GetDialogueNames() => [.. _dialogueCollection.InfosByName.Keys];
    public DialogueInfo GetDialogueInfo(string dialogueName) => _dialogueCollection.InfosByName[dialogueName];

    /// <summary>Also for whoever has changed them while the game runs.</summary>
    public IEnumerator ReadDialogues() => RereadTable<DialogueCollection>(collection => _dialogueCollection = collection);

    protected override IEnumerator PreloadAssets() => ReadDialogues();

    private void Show(DialogueInfo info, Promise promise)
    {
        // Another dialogue may have taken its place while it loaded.
        if (promise != _promise) return;
        App.Log(LogKind.Info, "[Dialogue] Started: " + info.DialogueName);
        // Skipped before anything was seen: the promise resolves, but no DialogueFinishedSignal is
        // fired, so DialogueRest doesn't lock the map either.
        if (_isDialogueSkipped)
        {
            promise.Resolve();
            return;
        }

        _dialogueUI!.Object.SetActive(true);
        _dialogueUI.StartDialogue(info, () => End(info, promise));
    }

    private void End(DialogueInfo info, Promise promise)
    {
        if (promise != _promise) return;
        App.Log(LogKind.Info, "[Dialogue] Complete: " + info.DialogueName);
        _signalBus.Fire(new DialogueFinishedSignal(info));
        _dialogueSpeakerPrefabManager.ClearCache();
        _dialogueUI!.Object.SetActive(false);
        _dialogueUI.Clear();
        // Comes after the panel is hidden and cleared, because whoever waits for the promise may
        // start the next dialogue on the same panel.
        promise.Resolve();
    }
}
