/*
 * Keeps the list of who is on the map, one per template name, and brings them in and out.
 * SpawnCharacter takes a template from the cache or loads it, then InstantiateCharacter places,
 * initialises and lists the character and fires the spawned signal. DespawnCharacter takes them
 * off the list, stops them and hands them back to their template. While a popup is open everybody
 * is hidden, newcomers included.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Characters;

/// <inheritdoc cref="ICharacterManager"/>
public sealed class CharacterManager : Manager, ICharacterManager
{
    public static readonly IReadOnlyList<string> CharacterList = ["Maren", "Arlen", "Tobo", "DreamMaren", "Bram", "Fenn", "Roon"];

    /// <summary>They come with scenes, and most leave with them. Nobody sends them to work.</summary>
    public static readonly IReadOnlyList<string> AnimalList = ["Fox", "FoxFamily", "Goat", "Hedgehogs", "Folio", "Octavia", "PaperFlock"];

    [Inject] private readonly CharacterItemManager _characterItemManager = null!;
    [Inject] private readonly CharacterFigureManager _characterFigureManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly Dictionary<string, Template<CharacterController>> _templates = new(StringComparer.Ordinal);
    private readonly List<CharacterController> _characters = [];
    private bool _isShown = true;

    public override IReadOnlyList<IService?> GetDependencies() => [_characterItemManager, _characterFigureManager];

    public static string BundleOf(string templateName) => "character-" + templateName.ToLowerInvariant();

    /// <summary>
    /// With a known template the callback runs before this returns, otherwise once loading ends,
    /// with null if that failed. If somebody of that name is already present, the callback gets
    /// them as they are, and the cell and rotation of the new model have no effect.
    /// </summary>
    public void SpawnCharacter(CharacterModel model, Action<CharacterController?>? onComplete)
    {
        if (_templates.TryGetValue(model.TemplateName, out var known))
        {
            Finish(InstantiateCharacter(known, model));
            return;
        }

        LoadAsset<Template<CharacterController>>(BundleOf(model.TemplateName), model.TemplateName, loaded =>
        {
            if (loaded == null)
            {
                LogManager.sendLogErrorEvent(
                    "Character can not be loaded", LogPriority.HIGH, nameof(CharacterManager), nameof(SpawnCharacter),
                    new Dictionary<string, object?> { ["Character"] = model.TemplateName });
                onComplete?.Invoke(null);
                return;
            }

            // Two spawns of one name may be loading at once: the first to finish stores its
            // template and prepares the pool, the second uses the stored one, where
            // DespawnCharacter will look too.
            if (_templates.TryAdd(model.TemplateName, loaded)) loaded.PreparePool();
            Finish(InstantiateCharacter(_templates[model.TemplateName], model));
        });

        // They come even if nobody waits for them.
        void Finish(CharacterController character) => onComplete?.Invoke(character);
    }

    public void DespawnCharacter(CharacterModel model)
    {
        if (GetCharacterController(model.TemplateName) is not { } character) return;
        _characters.Remove(character); // or whoever hears of the following would send them somewhere
        character.MoveController.StopMoveSequence();
        character.AnimationController.EndAll();
        _templates[model.TemplateName].Despawn(character);
        _signalBus.Fire(new CharacterDespawnedSignal(model));
    }

    public void DespawnAllCharacters()
    {
        // Goes over a copy, since each despawn takes an entry out of the list.
        foreach (var character in GetAllCharacters()) DespawnCharacter(character.GetModel());
    }

    public CharacterController? GetCharacterController(string templateName) =>
        _characters.Find(character => character.GetModel().TemplateName == templateName);

    /// <summary>
    /// The live list, which changes with each spawn and despawn; whoever does either while looping
    /// needs the copy from GetAllCharacters.
    /// </summary>
    public IReadOnlyList<CharacterController> Present => _characters;
    public List<CharacterController> GetAllCharacters() => [.. _characters];

    public List<CharacterController> GetAll3DCharacters() =>
        _characters.FindAll(character => CharacterList.Contains(character.GetModel().TemplateName));

    public bool HasCharacter(Vector2I cell) => _characters.Exists(character => character.GetModel().CellPosition == cell);

    protected override IEnumerator InitializeManager()
    {
        Listen<PopupStateChangeSignal>(OnPopupStateChange);
        SetManagerReady();
        yield break;
    }

    private CharacterController InstantiateCharacter(Template<CharacterController> template, CharacterModel model)
    {
        if (GetCharacterController(model.TemplateName) is { } present) return present;
        var character = template.Spawn(position: CellPlaces.CenterOf(model.CellPosition));
        character.Transform.Rotation = MapConstants.CameraLookRotation;
        // Must come before listing them: the lookups by name and cell read the model that this
        // sets.
        character.Init(model);
        _characters.Add(character);
        // Whoever arrives under an open popup has missed its signal, so they are hidden here,
        // before others hear of them.
        if (!_isShown) character.AnimationController.Hide();
        _signalBus.Fire(new CharacterSpawnedSignal(model));
        return character;
    }

    private void OnPopupStateChange(PopupStateChangeSignal signal)
    {
        var isShown = signal.PopupData == null;
        // A second popup over the first changes nothing, so Hide isn't repeated. A signal without
        // popup data goes on to ShowAgain even if they are already shown.
        if (!isShown && !_isShown) return;
        _isShown = isShown;
        foreach (var character in GetAllCharacters())
        {
            if (isShown) character.AnimationController.ShowAgain();
            else character.AnimationController.Hide();
        }
    }
}
