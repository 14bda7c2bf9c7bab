using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Sounds;

namespace BrindleCove.Game.Merge.Jigsaw;

/// <summary>A page in pieces. They move between three layers: lying around, held, and where they belong.</summary>
public sealed class JigsawPuzzle : Component
{
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    private Action? _onPuzzleComplete;
    private bool _isInteractable = true;

    public RectTransform LoosePiecesParentTransform { get; set; } = null!; // all of these are set by the template
    public RectTransform GrabbedPiecesParentTransform { get; set; } = null!;
    public RectTransform SnappedPiecesParentTransform { get; set; } = null!;
    public RectTransform PlayAreaRectTransform { get; set; } = null!;
    public string SnapToleranceConfigKey { get; set; } = "";

    /// <summary>Those that haven't found their place.</summary>
    public List<JigsawPuzzlePiece> LoosePieces { get; } = [];

    /// <summary>How near to its place a piece has to be let go, in units of the interface.</summary>
    public float CorrectPositionTolerance { get; private set; }
    public bool IsComplete => LoosePieces.Count == 0;

    public void AddOnPuzzleCompleteListener(Action listener) => _onPuzzleComplete += listener;

    /// <summary>Off while a piece is pushed back into the play area.</summary>
    public void SetInteractable(bool isInteractable) => _isInteractable = isInteractable;
    public bool IsInteractable() => _isInteractable;

    public void Grab(JigsawPuzzlePiece piece)
    {
        piece.Transform.SetParent(GrabbedPiecesParentTransform, keepWorld: true);
        _soundManager.PlaySoundIfExists("mergeTileLift");
    }

    public void LayDown(JigsawPuzzlePiece piece)
    {
        piece.Transform.SetParent(LoosePiecesParentTransform, keepWorld: true);
        _soundManager.PlaySoundIfExists("mergeTileDrop");
    }

    public void Snap(JigsawPuzzlePiece piece)
    {
        piece.Transform.SetParent(SnappedPiecesParentTransform, keepWorld: true);
        if (!LoosePieces.Remove(piece)) return;
        _soundManager.PlaySoundIfExists(IsComplete ? "jigsawComplete" : "jigsawSnap");
        if (IsComplete) _onPuzzleComplete?.Invoke();
    }

    protected override void OnStart()
    {
        CorrectPositionTolerance = _configurationManager.GetFloatConfiguration(SnapToleranceConfigKey, 0);
        Scatter();
    }

    /// <summary>Left and right of the page, in any order.</summary>
    private void Scatter()
    {
        var (area, count) = (PlayAreaRectTransform.Rect, LoosePieces.Count);
        foreach (var (i, piece) in LoosePieces.OrderBy(_ => Chance.Looks.Next(0, 1_000_000)).Index())
        {
            var aside = (area.Width / 2) - 100 + Chance.Looks.Next(-14, 15);
            var height = ((((i / 2) + 0.5f) / ((count + 1) / 2)) - 0.5f) * (area.Height - 170);
            piece.Rect().AnchoredPosition = new(i % 2 == 0 ? -aside : aside, height);
            piece.Transform.MoveToFront();
        }
    }
}
