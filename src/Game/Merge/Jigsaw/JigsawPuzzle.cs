using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.Game.Merge.Jigsaw;

/// <summary>A page in pieces. They move between three layers: lying around, held, and where they belong.</summary>
public sealed class JigsawPuzzle : Component
{
    public const string SnapSound = "jigsawSnap";

    private const int ColumnsBeside = 2;

    /// <summary>Of the room for one piece. The rest is for its knobs, so that none covers another or the page.</summary>
    private const float MostOfRoom = 0.74f;

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    private Action? _onPuzzleComplete;
    private bool _isInteractable = true;

    public RectTransform LoosePiecesParentTransform { get; set; } = null!; // all of these are set by the template
    public RectTransform GrabbedPiecesParentTransform { get; set; } = null!;
    public RectTransform SnappedPiecesParentTransform { get; set; } = null!;
    public RectTransform PlayAreaRectTransform { get; set; } = null!;
    public string SnapToleranceConfigKey { get; set; } = "";

    /// <summary>From the page to either side of the table.</summary>
    public float RoomBeside { get; set; }

    /// <summary>Those that haven't found their place.</summary>
    public List<JigsawPuzzlePiece> LoosePieces { get; } = [];

    /// <summary>How near to its place a piece has to be let go, in units of the interface.</summary>
    public float CorrectPositionTolerance { get; private set; }
    public bool IsComplete => LoosePieces.Count == 0;

    public void AddOnPuzzleCompleteListener(Action listener) => _onPuzzleComplete += listener;

    /// <summary>Off while a piece is pushed back into the play area.</summary>
    public void SetInteractable(bool isInteractable) => _isInteractable = isInteractable;
    public bool IsInteractable() => _isInteractable;

    public void MovePieceToGrabbedLayer(JigsawPuzzlePiece piece)
    {
        piece.Transform.SetParent(GrabbedPiecesParentTransform, keepWorld: true);
        _soundManager.PlaySoundIfExists(BoardSounds.Lift);
    }

    public void MovePieceToLooseLayer(JigsawPuzzlePiece piece)
    {
        piece.Transform.SetParent(LoosePiecesParentTransform, keepWorld: true);
        _soundManager.PlaySoundIfExists(BoardSounds.Drop);
    }

    public void MovePieceToSnappedLayer(JigsawPuzzlePiece piece) =>
        piece.Transform.SetParent(SnappedPiecesParentTransform, keepWorld: true);

    /// <summary>It has found its place. With the last one the page is whole.</summary>
    public void RemoveFromLoosePieces(JigsawPuzzlePiece piece)
    {
        if (!LoosePieces.Remove(piece)) return;
        _soundManager.PlaySoundIfExists(IsComplete ? "jigsawComplete" : SnapSound);
        CheckPuzzleComplete();
    }

    /// <summary>Tells the listeners, whatever still lies around.</summary>
    public void Complete() => _onPuzzleComplete?.Invoke();

    protected override void OnStart() => InitializePuzzle();

    private void CheckPuzzleComplete()
    {
        if (IsComplete) Complete();
    }

    private void InitializePuzzle()
    {
        CorrectPositionTolerance = _configurationManager.GetFloatConfiguration(SnapToleranceConfigKey, 0);
        foreach (var piece in LoosePieces) Follow(piece);
        Scatter();
    }

    /// <summary>While one piece is pushed back into the play area, nobody touches any.</summary>
    private void Follow(JigsawPuzzlePiece piece)
    {
        piece.AddGrabListener(() => MovePieceToGrabbedLayer(piece));
        piece.AddFalsePlacementListener(() => MovePieceToLooseLayer(piece));
        piece.AddSnapListener(() =>
        {
            MovePieceToSnappedLayer(piece);
            RemoveFromLoosePieces(piece);
        });
        piece.AddEnforcedTranslationStartListener(() => SetInteractable(false));
        piece.AddEnforcedTranslationEndListener(() => SetInteractable(true));
    }

    /// <summary>Left and right of the page, in any order. Whoever takes one up has it in its full size.</summary>
    private void Scatter()
    {
        var (full, area) = (LoosePieces[0].Rect().Rect.Size, this.Rect().Rect.Size);
        var rows = (LoosePieces.Count + (2 * ColumnsBeside) - 1) / (2 * ColumnsBeside);
        var room = new Vector2(RoomBeside / ColumnsBeside, area.Y / rows);
        var scale = MathF.Min(1, MathF.Min(room.X / full.X, room.Y / full.Y) * MostOfRoom);
        var pieces = LoosePieces.ToList();
        Chance.Looks.Shuffle(pieces);
        foreach (var (i, piece) in pieces.Index())
        {
            var (isRight, place) = (i % 2 == 1, i / 2);
            var aside = (area.X / 2) - (((place % ColumnsBeside) + 0.5f) * room.X);
            piece.Rect().AnchoredPosition = new(isRight ? aside : -aside, (area.Y / 2) - (((place / ColumnsBeside) + 0.5f) * room.Y));
            piece.Transform.LocalScale = new(scale);
        }
    }
}
