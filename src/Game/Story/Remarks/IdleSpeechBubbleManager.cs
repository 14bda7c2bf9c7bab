using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Story.Remarks;

/// <summary>
/// Lets people mutter now and then: when they have strolled a little, energy runs low, a wish has come true, new land is seen, or somebody
/// taps them. Never two at a time, and never while there is something more important to hear.
/// </summary>
public sealed class IdleSpeechBubbleManager : Manager, ICharacterClickListener
{
    public const string COLLECTION_PATH = "IdleSpeechBubbles";

    /// <summary>Later nobody remembers what it is about.</summary>
    private const int MostLooksForQuiet = 40;
    private const float SecondsBetweenLooks = 0.5f;

    /// <summary>Whoever has seen a remark for so long knows it when it comes again. A quick player seldom reads one to its end.</summary>
    private const float SecondsToKnow = 1;

    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly Container _container = null!;
    [Inject] private readonly EnergyManager _energyManager = null!;
    [Inject] private readonly SpeechBubbleCanvasHandler _canvasHandler = null!;
    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly ICutscenePlayer _cutscenePlayer = null!;
    [Inject] private readonly IDialogueManager _dialogueManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly MapDescriptorCinematic _titleCard = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapMaterialReferences _mapMaterialReferences = null!;

    private readonly SecondClick _secondClick = new();
    private string? _lastClicked;
    private readonly List<IdleSpeechReason> _cooldownList = [];
    private readonly Dictionary<string, Remark> _activeBubbles = new(StringComparer.Ordinal);
    private IdleSpeechBubbleCollection _idleSpeechBubbleCollection = new();
    private RemarkOccasions? _occasions;
    private int _showPercent;
    private int _showCooldown;
    private int _energyLowThreshold;

    public override IReadOnlyList<IService?> GetDependencies() => [_configurationManager, _userManager, _energyManager];

    /// <summary>He goes on with what he is saying, or begins something.</summary>
    public void OnCharacterClick(string characterName)
    {
        if (_secondClick.IsDue && characterName == _lastClicked) return;
        _secondClick.Await();
        _lastClicked = characterName;
        if (TryShowNextSpeechItem(characterName, isAskedFor: true)) return;
        if (Occasions.FindOf(characterName, IdleSpeechReason.CharacterClick) is not { } info) return;
        CloseAllBubbles();
        ShowBubble(info, speechIndex: 0, isAskedFor: true);
    }

    public void CloseAllBubbles()
    {
        foreach (var character in _activeBubbles.Keys.ToList()) DestroyBubbleIfActive(character);
    }

    protected override IEnumerator PreloadAssets() =>
        ReadTable<IdleSpeechBubbleCollection>(collection => _idleSpeechBubbleCollection = collection);

    /// <summary>Where the server doesn't want it, people only answer taps.</summary>
    protected override IEnumerator InitializeManager()
    {
        Listen<CharacterCloseBubbleSignal>(CharacterCloseBubble);
        Listen<CharacterDespawnedSignal>(signal => DestroyBubbleIfActive(signal.CharacterModel.TemplateName));
        Listen<DialogueStartedSignal>(CloseAllBubbles);
        Listen<CutscenePlayStartedSignal>(CloseAllBubbles);
        Listen<GuideStartedSignal>(CloseAllBubbles); // they could hang before what the player is led to
        Listen<CharacterRendererStatusChangedSignal>(CharacterRenderersChanged);
        if (_userManager.IsSettingOn("IdleSpeechEnabled"))
        {
            _showPercent = _configurationManager.GetIntConfiguration("IdleSpeechBubble.ShowPercent", 0);
            _showCooldown = _configurationManager.GetIntConfiguration("IdleSpeechBubble.ShowCooldown", 0);
            _energyLowThreshold = _configurationManager.GetIntConfiguration("IdleSpeechBubble.EnergyLowThreshold", 0);
            Listen<CharacterIdleMoveEndedSignal>(signal => CheckIdleMoveBubbles(signal.CharacterName));
            Listen<MapSideQuestCompletedSignal>(SayOnceWhenQuiet(() => Occasions.FindThanks()));
            Listen<NewLandSignal>(SayOnceWhenQuiet(() => Occasions.FindForNewLand()));
            _energyManager.RegisterEnergyUpdate(ScoreType.Energy, CheckEnergy);
        }

        SetManagerReady();
        yield break;
    }

    protected override void OnDestroy() => _energyManager.UnregisterEnergyUpdate(ScoreType.Energy, CheckEnergy);

    /// <summary>Made late: it asks services that start after this one.</summary>
    private RemarkOccasions Occasions
    {
        get
        {
            _occasions ??= _container.New<RemarkOccasions>();
            _occasions.Remarks = _idleSpeechBubbleCollection;
            return _occasions;
        }
    }

    /// <summary>Even at 0 percent somebody speaks now and then.</summary>
    private bool IsLucky => Chance.Life.Next(0, 100) <= _showPercent;

    private bool IsBubblesRestricted => _tutorialManager.IsAnyTutorialActive() || _cutscenePlayer.IsPlaying() || _activeBubbles.Count > 0
        || _dialogueManager.IsDialogActive() || _titleCard.IsPlaying;

    /// <summary>Wherever the player looks.</summary>
    private bool IsThere(string character) => _characterManager.GetCharacterController(character)?.View.IsVisible ?? false;

    /// <summary>They have somewhere to go.</summary>
    private void CharacterCloseBubble(CharacterCloseBubbleSignal signal) => DestroyBubbleIfActive(signal.CharacterName);

    private void CharacterRenderersChanged(CharacterRendererStatusChangedSignal signal)
    {
        if (!signal.IsVisible) DestroyBubbleIfActive(signal.CharacterModel.TemplateName);
    }

    private void CheckIdleMoveBubbles(string characterName)
    {
        var storageFirst = Chance.Life.Next(0, 2) == 1;
        var info =
            Occasions.FindNews(characterName) ?? (storageFirst ? FindForStorage() ?? FindEveryday() : FindEveryday() ?? FindForStorage());
        if (info != null) Mutter(info, hasCooldown: info.ReasonId == IdleSpeechReason.InventoryUpgrade);

        IdleSpeechBubbleInfo? FindEveryday() => IsLucky ? Occasions.FindOf(characterName, IdleSpeechReason.Default) : null;
        IdleSpeechBubbleInfo? FindForStorage() =>
            IsLucky && !_cooldownList.Contains(IdleSpeechReason.InventoryUpgrade) ? Occasions.FindForFullStorage() : null;
    }

    /// <summary>Several wishes may come true before anybody can say so. One remark is enough for them all.</summary>
    private Action SayOnceWhenQuiet(Func<IEnumerable<IdleSpeechBubbleInfo>> find)
    {
        Routine? waiting = null;
        return () =>
        {
            waiting?.Stop();
            waiting = StartRoutine(SayWhenQuiet(find));
        };
    }

    /// <summary>
    /// A click that grants a wish may open a window, and behind that nobody is seen. The player may also look where nobody is. On another
    /// island nobody knows of it.
    /// </summary>
    private IEnumerator SayWhenQuiet(Func<IEnumerable<IdleSpeechBubbleInfo>> find)
    {
        var map = _mapLoadManager.GetActiveMapIndex();
        for (var looks = 0; looks < MostLooksForQuiet; looks++)
        {
            yield return Wait.Seconds(SecondsBetweenLooks);
            if (_mapLoadManager.GetActiveMapIndex() != map) yield break;
            if (_popupManager.IsAnyPopupOpen() || _guideManager.IsAnyGuideActive() || IsBubblesRestricted) continue;
            if (find().Where(info => IsThere(info.CharacterName) && !IsBehindSomething(info.CharacterName)).OrderBy(ToMiddle)
                .Any(info => ShowBubble(info, speechIndex: 0, isOnlyForReaders: true))) yield break;
        }
    }

    /// <summary>Whoever stands at the edge of the screen isn't heard.</summary>
    private float ToMiddle(IdleSpeechBubbleInfo info)
    {
        var person = _characterManager.GetCharacterController(info.CharacterName)!;
        var head = _cameraController.GetCamera().WorldToScreen(person.GetBubbleAnchor());
        return Vector2.Distance(new(head.X, head.Y), Screen.Size / 2);
    }

    private void CheckEnergy()
    {
        if (!IsLucky || _cooldownList.Contains(IdleSpeechReason.EnergyLowAndFurnace)) return;
        if (Occasions.FindForLowEnergy(_energyLowThreshold) is { } info) Mutter(info, hasCooldown: true);
    }

    /// <summary>
    /// Only where the player sees it: what is said once in their life would be lost at the other end of the island, or under a card. Nor
    /// while they are led somewhere: it could hang before that.
    /// </summary>
    private void Mutter(IdleSpeechBubbleInfo info, bool hasCooldown)
    {
        if (_popupManager.IsOpen<LevelUpPopup>() || _guideManager.IsAnyGuideActive() || IsBehindSomething(info.CharacterName)) return;
        if (ShowBubble(info, speechIndex: 0, isOnlyForReaders: true) && hasCooldown) StartRoutine(CoolDown(info.ReasonId));
    }

    private bool IsBehindSomething(string character)
    {
        if (_characterManager.GetCharacterController(character) is not { } person) return false;
        var camera = _cameraController.GetCamera();
        return camera.ItemAt(camera.WorldToScreen((person.Transform.Position + person.GetBubbleAnchor()) / 2)) != null;
    }

    /// <returns>Whether it is said.</returns>
    private bool ShowBubble(IdleSpeechBubbleInfo info, int speechIndex, bool isOnlyForReaders = false, bool isAskedFor = false)
    {
        if (speechIndex >= info.SpeechItems.Count || IsBubblesRestricted || !IsThere(info.CharacterName)) return false;
        if (!_canvasHandler.ShowIdleCharacterSpeechBubble(info, speechIndex, isAskedFor) && isOnlyForReaders)
        {
            _canvasHandler.DestroyCharacterSpeechBubble(info.IdleSpeechBubbleName, info.CharacterName);
            return false;
        }

        var remark = new Remark(info, speechIndex, isAskedFor, Occasions.FindInSight(info));
        remark.Thing?.SetMaterial(_mapMaterialReferences.OutlineSpriteMaterial);
        _activeBubbles[info.CharacterName] = remark;
        Occasions.NoteSaid(info);
        remark.Timer = StartRoutine(GoOnLater(remark));
        return true;
    }

    private IEnumerator GoOnLater(Remark remark)
    {
        var item = remark.Info.SpeechItems[remark.Index];
        yield return Wait.Seconds(SecondsToKnow);
        NoteIfSeen();
        var words = _localizationManager.GetLocalizedString(item.TranslationKey);
        yield return Wait.Seconds(ReadingTime.Of(words, item.Duration) - SecondsToKnow);
        NoteIfSeen();
        if (!TryShowNextSpeechItem(remark.Info.CharacterName, remark.IsAskedFor)) DestroyBubbleIfActive(remark.Info.CharacterName);

        void NoteIfSeen()
        {
            if (_canvasHandler.IsReadable(remark.Info)) Occasions.NoteSeen(remark.Info);
        }
    }

    private IEnumerator CoolDown(IdleSpeechReason reason)
    {
        _cooldownList.Add(reason);
        yield return Wait.Seconds(_showCooldown);
        _cooldownList.Remove(reason);
    }

    private bool TryShowNextSpeechItem(string characterName, bool isAskedFor)
    {
        if (!_activeBubbles.TryGetValue(characterName, out var remark) || remark.Index + 1 >= remark.Info.SpeechItems.Count) return false;
        DestroyBubbleIfActive(characterName);
        ShowBubble(remark.Info, remark.Index + 1, isAskedFor: isAskedFor);
        return true;
    }

    private void DestroyBubbleIfActive(string characterName)
    {
        if (!_activeBubbles.Remove(characterName, out var remark)) return;
        remark.Timer?.Stop();
        if (remark.Thing is { IsThere: true } thing) thing.RefreshView();
        _canvasHandler.DestroyCharacterSpeechBubble(remark.Info.IdleSpeechBubbleName, characterName);
    }

    /// <param name="Info">What somebody is saying.</param>
    /// <param name="Index">How far he is.</param>
    /// <param name="IsAskedFor">The player has clicked him.</param>
    /// <param name="Thing">It is outlined while he speaks of it. None: he points at nothing.</param>
    private sealed record Remark(IdleSpeechBubbleInfo Info, int Index, bool IsAskedFor, MapItem? Thing)
    {
        public Routine? Timer { get; set; }
    }
}
