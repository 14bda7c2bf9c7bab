/*
 * Starts one dialogue by its name, or plays through the whole list. Choosing from the dropdown
 * copies the name into the text field, and that field alone is what ApplyCheat reads. ShowAll
 * walks the list with _currentIndex: each DialogueFinishedSignal starts the next dialogue, until
 * the last one has begun or the subscription is ended by hand.
 */
using BrindleCove.Framework.Backend.Routines;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Tools.Cheats.Overlay;

namespace BrindleCove.Tools.Cheats.Entries.Story;

/// <summary>Lets people say what they say somewhere in the story, or all of it.</summary>
public sealed class CheatDialogue : BaseCheat
{
    private const string Dialogue = "Dialogue";
    private const string Name = "Name";

    [Inject] private readonly IDialogueManager _dialogueManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly RoutineManager _routineHost = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    /// <summary>
    /// The next dialogue to look at, so it is already one past the one being played.
    /// </summary>
    private int _currentIndex;

    public override string Icon => "silver-gossip";

    public override void Prepare()
    {
        var names = _dialogueManager.GetDialogueNames();
        this.SetDropdownArgument(Dialogue, names, 0, UpdateArgs);
        this.SetStringArgument(Name, names.FirstOrDefault());
        this.SetButtonArgument("Show All", ShowAll);
        this.SetButtonArgument("Stop Showing All", StopShowingAll);
    }

    /// <exception cref="ArgumentException">There is no such dialogue.</exception>
    public override void ApplyCheat()
    {
        var name = this.GetStringArgument(Name) ?? "";
        if (!_dialogueManager.GetDialogueNames().Contains(name)) throw new ArgumentException($"There is no dialogue \"{name}\"");
        _dialogueManager.StartDialog(name);
        _popupManager.CloseCheats(); // people speak behind it
    }

    private void UpdateArgs(string name)
    {
        this.SetStringArgument(Name, name);
        this.RefreshView();
    }

    private void ShowAll()
    {
        _currentIndex = 0;
        // A second press during a run would else subscribe the same handler twice.
        StopShowingAll();
        _signalBus.Subscribe<DialogueFinishedSignal>(StartNextDialogue);
        StartNextDialogue();
        _popupManager.CloseCheats();
    }

    /// <summary>
    /// Only cuts the chain: a dialogue that is already open is not closed. Without a subscription
    /// it does nothing.
    /// </summary>
    private void StopShowingAll() => _signalBus.TryUnsubscribe<DialogueFinishedSignal>(StartNextDialogue);
    private void StartNextDialogue() => _routineHost.Wait(0, StartNextDialogueAsync);

    /// <summary>Whoever has nothing to say is passed over.</summary>
    private void StartNextDialogueAsync()
    {
        var names = _dialogueManager.GetDialogueNames();
        while (_currentIndex < names.Count)
        {
            var info = _dialogueManager.GetDialogueInfo(names[_currentIndex++]);
            // The index has already moved on: with 3 names this holds once names[2] has been read.
            // The subscription ends before that dialogue starts, so its finish calls nothing more.
            if (_currentIndex == names.Count) StopShowingAll();
            if (info.GetFirstSpeech() == null) continue;
            _dialogueManager.StartDialog(info);
            return;
        }
    }
}
