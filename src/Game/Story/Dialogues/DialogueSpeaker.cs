/*
 * Moves one person's portrait and name tag in and out of a slot. DialogueUI calls Init before its
 * panel appears, then ChangeTo for each line, which updates the portrait, swaps it on the spot, or
 * runs Leave followed by Enter. The slides and fades are all tied to ImageContainer, so a single
 * Tween.Kill on it ends them together.
 */
using BrindleCove.Game.Map.Characters.Infos;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>One of the four places where people stand in a dialogue. They come in from their side and leave there.</summary>
public sealed class DialogueSpeaker : Component
{
    private const float Way = 260;
    private const float ShowSeconds = 0.3f;
    private const float HideSeconds = 0.2f;

    [Inject] private readonly CharacterInfoManager _characterInfoManager = null!;
    [Inject] private readonly DialogueSpeakerPrefabManager _dialogueSpeakerPrefabManager = null!;

    private DialogueImage? _dialogueImage;
    private SpeakerInfo _latest = new();
    private bool _isLeaving;

    public RectTransform ImageContainer { get; set; } = null!; // these four are set by the template
    public CanvasGroup Group { get; set; } = null!;
    public DialogueUINameTag DialogueUINameTag { get; set; } = null!;

    /// <summary>On the left. Portraits look to the left by themselves, and here they must look to the middle.</summary>
    public bool IsMirrored { get; set; }

    public void Init(SpeakerInfo speaker)
    {
        DialogueUINameTag.SetNameText(false, speaker.CharacterId);
        if (Knows(speaker)) Enter(speaker);
    }

    public void ChangeTo(SpeakerInfo speaker)
    {
        if (!Knows(speaker)) Hide();
        else if (!_dialogueImage.IsAlive()) Enter(speaker);
        else if (_isLeaving || _dialogueImage.SpeakerInfo.CharacterId != speaker.CharacterId)
        {
            DialogueUINameTag.Object.SetActive(false); // never a new name under the old face
            Leave(() => Enter(speaker));
        }
        else
        {
            // Another pose needs another portrait, which replaces the old one without a slide. It
            // is handed _latest, so that field may only be overwritten afterwards.
            if (_dialogueImage.SpeakerInfo.Pose != speaker.Pose) LoadDialogImage(speaker, _latest);
            else _dialogueImage.ChangeTo(speaker);
            _latest = speaker;
            DialogueUINameTag.SetNameText(speaker.IsActive, speaker.CharacterId);
        }

        if (speaker.IsActive) Transform.MoveToFront();
    }

    public void Hide()
    {
        DialogueUINameTag.Object.SetActive(false);
        Leave(null);
    }

    public void Clear()
    {
        Tween.Kill(ImageContainer);
        _isLeaving = false;
        _dialogueImage.Alive()?.Object.DestroyNow();
        _dialogueImage = null;
    }

    private bool Knows(SpeakerInfo speaker) => _characterInfoManager.CharacterExists(speaker.CharacterId);

    private void Enter(SpeakerInfo speaker)
    {
        // Must come first: it kills running tweens and puts the container at rest in the middle.
        // The start values set below, 260 to the side and invisible, would otherwise be lost.
        LoadDialogImage(speaker, null);
        _latest = speaker;
        (ImageContainer.AnchoredPosition, Group.Alpha) = (new(IsMirrored ? -Way : Way, 0), 0);
        ImageContainer.AnchorTo(Vector2.Zero, ShowSeconds).Eased(Ease.OutCubic).On(ImageContainer);
        Group.FadeTo(1, ShowSeconds).On(ImageContainer);
        DialogueUINameTag.SetNameText(speaker.IsActive, speaker.CharacterId);
        DialogueUINameTag.Group.Alpha = 0;
        DialogueUINameTag.Group.FadeTo(1, ShowSeconds).On(ImageContainer);
    }

    /// <summary>
    /// Runs the follow-up at once if there is no portrait to move out. Called again during a
    /// departure, it starts the slide anew with the new follow-up.
    /// </summary>
    private void Leave(Action? then)
    {
        if (!_dialogueImage.IsAlive())
        {
            then?.Invoke();
            return;
        }

        Tween.Kill(ImageContainer);
        _isLeaving = true;
        ImageContainer.AnchorTo(new(IsMirrored ? -Way : Way, 0), HideSeconds).Eased(Ease.InQuad).On(ImageContainer);
        Group.FadeTo(0, HideSeconds).On(ImageContainer).OnComplete(() =>
        {
            // Resets _isLeaving and removes the old portrait before the follow-up brings in the
            // next.
            Clear();
            then?.Invoke();
        });
    }

    private void LoadDialogImage(SpeakerInfo speaker, SpeakerInfo? previous)
    {
        Clear();
        (ImageContainer.AnchoredPosition, Group.Alpha, DialogueUINameTag.Group.Alpha) = (Vector2.Zero, 1, 1);
        // The slot then stays without a portrait, and the next ChangeTo tries Enter again.
        if (_dialogueSpeakerPrefabManager.GetPrefab(speaker) is not { } portrait) return;
        _dialogueImage = portrait.Create(ImageContainer);
        _dialogueImage.Init(speaker, previous, IsMirrored);
    }
}
