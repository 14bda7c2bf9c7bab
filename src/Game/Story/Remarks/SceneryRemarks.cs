using System.Collections;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Wildlife;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Story.Remarks;

/// <summary>
/// A barrel that is painted into the ground looks like something all the same, and so does a giraffe. Whoever clicks them hears a word
/// about them, also while a lesson keeps the ground shut.
/// </summary>
public sealed class SceneryRemarks : Manager
{
    /// <summary>Right over somebody's head, whose face nobody wants to miss.</summary>
    private const float AboveHead = 6;

    /// <summary>Nobody expects it: they find it first, and then they read.</summary>
    private const float Seconds = 3.5f;

    /// <summary>So an animal says that it has heard.</summary>
    private static readonly Vector3 Nod = new(0.05f, -0.07f, 0);
    private const float NodSeconds = 0.6f;

    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapTouch _mapTouch = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ICutscenePlayer _cutscenePlayer = null!;
    [Inject] private readonly MapDescriptorCinematic _titleCard = null!;
    [Inject] private readonly MapWords _mapWords = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly WildLifeManager _wildLifeManager = null!;
    [Inject] private readonly GivenAnswers _givenAnswers = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly HeardRemarks _heardRemarks = null!;

    private readonly SecondClick _secondClick = new();
    private SceneryRemarkCollection _collection = new();

    /// <summary>Where a finger came down that may be about to click. None: it is meant for something else.</summary>
    private Vector2? _touch;

    public override IReadOnlyList<IService?> GetDependencies() => [];

    protected override IEnumerator PreloadAssets() => ReadTable<SceneryRemarkCollection>(collection => _collection = collection);

    protected override IEnumerator InitializeManager()
    {
        Listen<AnyScreenInteractionStartedSignal>(OnHeld);
        Listen<AnyScreenInteractionSignal>(OnReleased);
        SetManagerReady();
        yield break;
    }

    private bool IsMapFree =>
        !_inputWrapper.IsPointerOverUI() && !_popupManager.IsAnyPopupOpen() && !_cutscenePlayer.IsPlaying() && !_titleCard.IsSeen;

    /// <summary>Something that is cleared with this click may be gone when the finger lifts, and would be answered for twice.</summary>
    private bool IsGround(Vector2 place) =>
        _cameraController.GetCamera().FindMeant(place)?.Collider.Object.Get<GroundCollider>() != null;

    private void OnHeld(AnyScreenInteractionStartedSignal signal)
    {
        if (_inputWrapper.IsTouchBegan()) _touch = IsMapFree && IsGround(signal.TouchedPos) ? signal.TouchedPos : null;
    }

    private void OnReleased()
    {
        var touch = _touch;
        _touch = null;
        if (touch is { } place && _mapTouch.IsClick() && !_secondClick.IsDueAt(place)) Answer(place);
    }

    private void Answer(Vector2 place)
    {
        var camera = _cameraController.GetCamera();
        if (_mapLoadManager.GetActiveMap() is not { } map || !camera.TryHit(place, out var hit)
            || hit.Collider.Object.Get<GroundCollider>() is not { } ground) return; // something stands before it
        var remarks = _collection.Remarks.FindAll(remark => remark.MapIndex == map.MapDefinitions.Index);
        foreach (var animal in _wildLifeManager.Animals)
        {
            if (!animal.WildlifeAI.IsSeenAt(camera, place)
                || !TrySay(
                    remarks.FindAll(remark => remark.Animal == animal.GetWildLifeInfo().AnimalName), animal.WildlifeAI.Crown, AboveHead))
                continue;
            animal.WildlifeAI.Greet();
            Tween.Kill(animal);
            animal.Transform.LocalScale = Vector3.One;
            animal.Transform.Punch(Nod, NodSeconds, 3).On(animal);
            return;
        }

        if (_cloudManager.IsCovered(map.MapItemsController.Tilemap.WorldToCell(hit.Point))) return;
        var spot = new Vector2(hit.Point.X, hit.Point.Z);
        var near = remarks.FindAll(remark => !remark.IsAboutWoods && IsWithin(remark));
        if (near.MinBy(remark => Vector2.Distance(remark.Place, spot)) is { } nearest)
            TrySay(near.FindAll(remark => remark.Place == nearest.Place), new(nearest.Place.X, 0, nearest.Place.Y));
        else if (ground.GroundColliderType == GroundColliderType.Tree)
            TrySay(remarks.FindAll(remark => remark.IsAboutWoods && (remark.Reach == 0 || IsWithin(remark))), hit.Point);

        bool IsWithin(SceneryRemark remark) => remark.Reach > 0 && Vector2.Distance(remark.Place, spot) <= remark.Reach;
    }

    /// <summary>Each in its turn; those about woods once an evening, for whoever clears trees there clicks them all the time.</summary>
    private bool TrySay(List<SceneryRemark> remarks, Vector3 place, float height = MapWords.Above)
    {
        if (remarks.Count == 0) return false;
        var next = remarks.MinBy(remark => _heardRemarks.TurnOf(remark.TranslationKey))!;
        if (next.IsAboutWoods && !_heardRemarks.IsFresh(next.TranslationKey)) return false;
        _secondClick.AwaitAt(_inputWrapper.GetTouchPosition());
        _heardRemarks.Note(next.TranslationKey);
        if (next.IsFind) _givenAnswers.Note(next.TranslationKey);
        _soundManager.PlaySoundIfExists(IMapInteractionManager.TapSound);
        var words = _localizationManager.GetLocalizedString(next.TranslationKey);
        _mapWords.Show(place, words, Seconds, height);
        return true;
    }
}
