/*
 * Shows which island is open and how its making stands, on a board in the upper left corner. AddTo
 * builds the board once with empty texts and puts the MistakeList on the same canvas. After that
 * OnUpdate compares what the maker, the map and the scene draft say with what was last shown, and
 * writes the board anew when one of them differs.
 */
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Tools.Designer.StoryScenes;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Designer.Making;

/// <summary>The name of the island, and whether it is what the files say.</summary>
public sealed class IslandPlate : Component
{
    /// <summary>For an island that nobody has drawn.</summary>
    private const string NoPicture = "map";
    private const float TextStart = 114;
    private const float NameTop = -12;
    private const float StateTop = -50;

    [Inject] private readonly IslandMaker _maker = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ExpeditionIconManager _iconManager = null!;
    [Inject] private readonly SceneDraft _draft = null!;

    /// <summary>
    /// MadeAt is never null but the default here holds null for it, so the first frame always
    /// differs and fills the board.
    /// </summary>
    private (MakingState, string, string?, string) _shown;

    public Label NameText { get; set; } = null!; // all of these are set by the scene
    public Label StateText { get; set; } = null!;
    public Image Icon { get; set; } = null!;
    public Image Tick { get; set; } = null!;

    internal static void AddTo(Builder b, Component canvas)
    {
        var board = b.Board(canvas, 416, 104).At(Align.UpperLeft, 24, -24);
        var plate = board.Object.Add<IslandPlate>();
        plate.Icon = b.Icon(board, NoPicture, 80).CenteredAt(Align.MiddleLeft, 60, 0);
        plate.NameText = b.Label(board, TextStyle.Heading.Sized(31).Aligned(Align.MiddleLeft).OneLine, "", 260, 40)
            .At(Align.UpperLeft, TextStart, NameTop);
        plate.StateText = b.Label(board, TextStyle.Small.Sized(21).Aligned(Align.MiddleLeft).OneLine, "", 230, 32)
            .At(Align.UpperLeft, TextStart, StateTop);
        // The tick is 28 wide around TextStart + 14, so it starts where the text would. The state
        // text moves 32 to the right for it, which leaves a gap of 4.
        plate.Tick = b.Icon(board, "check", 28).CenteredAt(Align.UpperLeft, TextStart + 14, StateTop - 15);
        MistakeList.AddTo(b, canvas).At(Align.LowerLeft, 24, 24);
    }

    protected override void OnUpdate()
    {
        var island = _mapLoadManager.GetActiveMapIndex();
        var now = (_maker.State, _maker.MadeAt, island, _draft.Remark);
        if (now == _shown) return;
        _shown = now;
        NameText.Text = island ?? "";
        Icon.Sprite = _iconManager.GetExpeditionIcon(island) ?? Pictures.Icon(NoPicture);
        // While waiting there is no line for the state, so the name stands between the two
        // heights, at -32.
        NameText.RectTransform.AnchoredPosition = new(TextStart, _maker.State == MakingState.Waiting ? -32 : NameTop);
        Tick.Object.SetActive(_maker.State == MakingState.Made);
        StateText.RectTransform.AnchoredPosition = new(_maker.State == MakingState.Made ? TextStart + 32 : TextStart, StateTop);
        // The order counts: a remark of the draft takes the place of the time or of "Not made",
        // but not of "Making...". The tick goes by the state alone, so a remark after a failure
        // stands without it.
        StateText.Text = _maker.State switch
        {
            MakingState.Making => "Making...",
            MakingState.Made or MakingState.Failed when _draft.Remark != "" => $"<color=#3c8a2e>{_draft.Remark}</color>",
            MakingState.Made => $"<color=#3c8a2e>Made anew {_maker.MadeAt}</color>",
            MakingState.Failed => "<color=#c0392b>Not made</color>",
            _ => "",
        };
    }
}
