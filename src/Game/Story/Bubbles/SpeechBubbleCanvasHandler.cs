using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.Remarks;

namespace BrindleCove.Game.Story.Bubbles;

/// <summary>Shows the bubbles, keeps them over what they belong to, and hides them as long as a window that came later is open.</summary>
public sealed class SpeechBubbleCanvasHandler : Component
{
    /// <summary>While a bubble stays where it is: asking ten times what lies above it takes a fifth of a quiet frame.</summary>
    private const int FramesBetweenLooks = 6;

    /// <summary>From the edge of a bubble down to the chin below it.</summary>
    private const float FaceHeight = 70;

    /// <summary>Who clicks sooner meant something else: the scene has begun under their hand, and nobody has read that yet.</summary>
    private const float SecondsToNotice = 0.7f;

    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly HudRoom _hudRoom = null!;
    [Inject] private readonly RisingNumbers _risingNumbers = null!;
    [Inject] private readonly TooltipComponent _message = null!;
    [Inject] private readonly CallsOverItems _callsOverItems = null!;
    [Inject] private readonly ChangesToSee _changesToSee = null!;

    private readonly Dictionary<string, BaseSpeechBubbleUI> _currentSpeechBubbles = new(StringComparer.Ordinal);
    private readonly Dictionary<string, Action> _speechOnCompleteActions = new(StringComparer.Ordinal);
    private string _lastCharacterName = "";
    private bool _isShown = true;
    private int _nextLook;

    public RectTransform CanvasRT { get; set; } = null!; // both set by whoever builds the scene
    public Button SpeechBubbleSkipButton { get; set; } = null!;

    public bool IsAnybodyTalking => _currentSpeechBubbles.Count > 0;

    /// <summary>Somebody says there what the player has asked for.</summary>
    /// <param name="pixels">A part of the screen.</param>
    public bool IsAnyAnswerIn(Rect pixels)
    {
        if (!_isShown) return false;
        foreach (var bubble in _currentSpeechBubbles.Values)
        {
            if (bubble.IsAskedFor && UIUtils.CanvasToScreen(bubble.Area, CanvasRT.Rect.Size).Overlaps(pixels)) return true;
        }

        return false;
    }

    /// <summary>If they aren't there, nothing is shown, and nobody is called.</summary>
    /// <returns>Whether the player can read it.</returns>
    public bool ShowCharacterSpeechBubble(string speechBubbleName, SpeechItem speechItem, string characterName, Action onComplete)
    {
        if (_characterManager.GetCharacterController(characterName) is not { } character) return false;
        var key = KeyOf(speechBubbleName, characterName);
        Show(key, character, onComplete, () =>
        {
            var bubble = Spawn(key, CharacterSpeechBubbleUI.Template);
            bubble.Init(speechItem.TranslationKey, character, isAwaited: true);
            return bubble;
        });
        return true;
    }

    /// <returns>True: the place is there in any case.</returns>
    public bool ShowPositionSpeechBubble(SpeechItem speechItem, Vector2I position, Action onComplete)
    {
        var key = position.ToString();
        Show(key, null, onComplete, () =>
        {
            var bubble = Spawn(key, PositionSpeechBubbleUI.Template);
            bubble.Init(speechItem.TranslationKey, position);
            return bubble;
        });
        return true;
    }

    /// <summary>A small mark over the head of whoever speaks in the dialogue, if they stand on this map.</summary>
    public void ShowDialogueSpeechBubble(string characterName)
    {
        if (characterName == _lastCharacterName) return;
        DestroyAllDialogueSpeechBubbles();
        if (!DialogueSpeakerPrefabManager.HasOwnFace(characterName)) return;
        if (_characterManager.GetCharacterController(characterName) is not { } character) return;
        _lastCharacterName = characterName;
        Spawn(characterName, DialogueSpeechBubbleUI.Template).Init(character);
    }

    /// <summary>Said by the way: there is nothing to skip.</summary>
    /// <param name="idleSpeechBubbleInfo">Who speaks of what.</param>
    /// <param name="speechIndex">Which of their sentences it is.</param>
    /// <param name="isAskedFor">The player has clicked them, and sees their answer in any case.</param>
    /// <returns>Whether the player can read it where the view is now.</returns>
    public bool ShowIdleCharacterSpeechBubble(IdleSpeechBubbleInfo idleSpeechBubbleInfo, int speechIndex, bool isAskedFor)
    {
        var key = KeyOf(idleSpeechBubbleInfo.IdleSpeechBubbleName, idleSpeechBubbleInfo.CharacterName);
        if (_currentSpeechBubbles.ContainsKey(key)
            || _characterManager.GetCharacterController(idleSpeechBubbleInfo.CharacterName) is not { } character) return false;
        var bubble = Spawn(key, CharacterSpeechBubbleUI.Template);
        bubble.Init(idleSpeechBubbleInfo.SpeechItems[speechIndex].TranslationKey, character, isAskedFor: isAskedFor);
        bubble.SetLocalPosition(_cameraController.GetCamera(), CanvasRT.Rect.Size, _hudRoom, isAwaited: false);
        return _isShown && (isAskedFor || IsFree(bubble.Area));
    }

    /// <summary>It is still there, and nothing lies over it.</summary>
    public bool IsReadable(IdleSpeechBubbleInfo info) => _isShown
        && _currentSpeechBubbles.GetValueOrDefault(KeyOf(info.IdleSpeechBubbleName, info.CharacterName)) is { Object.ActiveSelf: true };

    public void DestroyCharacterSpeechBubble(string speechBubbleName, string characterName) =>
        DestroySpeechBubble(KeyOf(speechBubbleName, characterName));
    public void DestroyPositionSpeechBubble(Vector2I position) => DestroySpeechBubble(position.ToString());

    public void DestroySpeechBubble(string key)
    {
        if (!_currentSpeechBubbles.Remove(key, out var bubble)) return;
        bubble.Despawn();
        if (_speechOnCompleteActions.Remove(key, out var onComplete)) onComplete();
        AllowSkip(); // somebody else may still speak
    }

    public void DestroyAllDialogueSpeechBubbles()
    {
        DestroySpeechBubble(_lastCharacterName);
        _lastCharacterName = "";
    }

    protected override void OnStart()
    {
        Listen<DialogueFinishedSignal>(DestroyAllDialogueSpeechBubbles);
        Listen<PopupStateChangeSignal>(OnPopupStateChanged);
        Prepare(CharacterSpeechBubbleUI.Template);
        Prepare(DialogueSpeechBubbleUI.Template);
        Prepare(PositionSpeechBubbleUI.Template);
        SpeechBubbleSkipButton.Clicked.Add(OnSkipButtonClick);
        SpeechBubbleSkipButton.Object.SetActive(false);
    }

    protected override void OnUpdate()
    {
        if (GoOnKeys.IsAnyPressed && SpeechBubbleSkipButton.Object.ActiveInHierarchy && _isShown) SpeechBubbleSkipButton.OnSubmit();
    }

    protected override void OnLateUpdate()
    {
        var looksRound = Time.Frame >= _nextLook;
        if (looksRound) _nextLook = Time.Frame + FramesBetweenLooks;
        foreach (var (key, bubble) in _currentSpeechBubbles)
        {
            var (before, isAwaited) = (bubble.Area.Position, _speechOnCompleteActions.ContainsKey(key));
            bubble.SetLocalPosition(_cameraController.GetCamera(), CanvasRT.Rect.Size, _hudRoom, isAwaited);
            if (!looksRound && bubble.Area.Position == before) continue;
            var isAlwaysSeen = isAwaited || bubble.IsAskedFor || key == _lastCharacterName; // a dialogue lies over its own mark
            bubble.Object.SetActive(isAlwaysSeen || IsFree(bubble.Area));
        }
    }

    /// <summary>
    /// Wholly on the screen with the face of whoever says it, under no message, counter, number, quest, call or button, and over nothing
    /// that is just changing.
    /// </summary>
    /// <param name="area">From the middle of the canvas.</param>
    private bool IsFree(Rect area)
    {
        var canvas = CanvasRT.Rect.Size;
        if (area.X < -canvas.X / 2 || area.XMax > canvas.X / 2 || area.Y - FaceHeight < -canvas.Y / 2 || area.YMax > canvas.Y / 2)
            return false;
        var onScreen = UIUtils.CanvasToScreen(area, canvas);
        if (!_hudRoom.IsFree(onScreen) || _callsOverItems.IsAnyIn(area)) return false;
        if (IsUnderMessage(onScreen) || _risingNumbers.IsAnyIn(onScreen) || _changesToSee.IsAnyIn(onScreen)) return false;
        for (var i = 0; i <= 9; i++)
        {
            var place = i < 9 ? area.Position + (area.Size * new Vector2(i % 3, i / 3) / 2) : new(area.Center.X, area.Y - FaceHeight);
            var pixels = ((place / canvas) + new Vector2(0.5f)) * Screen.Size;
            if (EventSystem.TopUiAt(pixels) is not { } above) continue;
            if (_hudController.IsHudElement(above) || above.Get<Button>() != null) return false; // or a price
        }

        return true;
    }

    private bool IsUnderMessage(Rect pixels) =>
        _message.IsShowing && UIUtils.GetWorldRect((RectTransform)_message.Transform).Overlaps(pixels);

    private static string KeyOf(string speechBubbleName, string characterName) => speechBubbleName + "_" + characterName;

    private static void Prepare<T>(Template<T> template) where T : BaseSpeechBubbleUI
    {
        if (!template.HasPool) template.PreparePool(keepAcrossScenes: false);
    }

    private void Show(string key, CharacterController? character, Action onComplete, Func<BaseSpeechBubbleUI> open)
    {
        _speechOnCompleteActions[key] = onComplete;
        if (_currentSpeechBubbles.ContainsKey(key)) return;
        var bubble = open();
        bubble.SetLocalPosition(_cameraController.GetCamera(), CanvasRT.Rect.Size, _hudRoom, isAwaited: true);
        bubble.LeaveFree(FacesBeside(character), CanvasRT.Rect.Size);
        Tween.Kill(SpeechBubbleSkipButton);
        Tween.Delay(SecondsToNotice, AllowSkip).On(SpeechBubbleSkipButton);
    }

    private List<Rect> FacesBeside(CharacterController? speaker)
    {
        var half = new Vector2(FaceHeight / 2);
        return _characterManager.GetAllCharacters().FindAll(person => person != speaker).ConvertAll(person =>
        {
            var top = UIUtils.WorldToCanvasPointAnchoredCenter(person.GetBubbleAnchor(), _cameraController.GetCamera(), CanvasRT.Rect.Size);
            return new Rect(top.X - half.X, top.Y - FaceHeight, FaceHeight, FaceHeight);
        });
    }

    private void AllowSkip() => SpeechBubbleSkipButton.Object.SetActive(_speechOnCompleteActions.Count > 0);

    private T Spawn<T>(string key, Template<T> template) where T : BaseSpeechBubbleUI
    {
        _nextLook = 0;
        var bubble = template.Spawn(CanvasRT);
        _currentSpeechBubbles[key] = bubble;
        return bubble;
    }

    private void OnSkipButtonClick()
    {
        foreach (var key in _currentSpeechBubbles.Keys.ToList()) DestroySpeechBubble(key);
    }

    private void OnPopupStateChanged(PopupStateChangeSignal signal)
    {
        var isShown = signal.PopupData == null;
        if (isShown == _isShown) return;
        _isShown = isShown;
        foreach (var bubble in _currentSpeechBubbles.Values) bubble.ToggleView(isShown);
    }
}
