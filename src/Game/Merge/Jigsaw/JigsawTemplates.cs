/*
 * Builds the windows of the jigsaw puzzles in code. Register adds a template for each window name
 * of the table that starts with "JigsawAlbum"; Build then lays out frame, buttons and table,
 * AddPage stacks the layers of the page, and AddPieces fills the loose one. What is made later
 * lies over what was made before it under the same parent, so the order of the calls matters. On
 * the way the methods set the properties that popup, puzzle, celebration and pieces work with.
 */
using BrindleCove.Framework.Ui.Animations;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Merge.Jigsaw;

/// <summary>The pages of Odda's album, as the build has cut them.</summary>
public static class JigsawTemplates
{
    public const string NameOfWindow = "JigsawAlbum";
    /// <summary>
    /// Takes the place of NameOfWindow: "JigsawAlbum3" shows "album-3", whose first piece is the
    /// sprite "album-3-0-0" and whose caption is "puzzle.album.told.3".
    /// </summary>
    private const string NameOfPage = "album-";

    /// <summary>What Odda has written below the photograph, between its corners.</summary>
    private const float CaptionWidth = 620;
    /// <summary>
    /// A place, not a size: measured from the middle of the page, which ends at -270, so the line
    /// lies 26 above the lower edge.
    /// </summary>
    private const float CaptionHeight = -244;
    /// <summary>
    /// Button and cover share this size and stand in the same place. If only one of them changes,
    /// the cover no longer fits.
    /// </summary>
    private const float SkipWidth = 290;
    private const float SkipHeight = 88;
    private static readonly Vector2 Table = new(1448, 600), Page = new(720, 540);

    /// <summary>A window for each page that the content has. Those of an earlier start are still there.</summary>
    internal static void Register(IEnumerable<MiniGamesInfo> puzzles)
    {
        foreach (var window in puzzles.Select(puzzle => puzzle.PopupPrefabName))
        {
            // Rows that name the same window share one template, since the second finds that of
            // the first.
            var path = PopupTemplateManager.Path + window;
            if (IsPage(window) && Templates.Get(path) == null)
                Templates.Add(path, b => Build(b, NameOf(window)));
        }
    }

    /// <summary>Its name says so. Windows with other names aren't made.</summary>
    public static bool IsPage(string window) => window.StartsWith(NameOfWindow, StringComparison.Ordinal);

    /// <summary>Of the page that a window shows.</summary>
    public static string NameOf(string window) => window.Replace(NameOfWindow, NameOfPage, StringComparison.Ordinal);

    /// <summary>What Odda says about it.</summary>
    public static string CaptionKeyOf(string page) => "puzzle.album.told." + page[NameOfPage.Length..];

    private static SkippableJigsawPuzzlePopup Build(Builder b, string page)
    {
        var popup = b.Popup<SkippableJigsawPuzzlePopup>(1560, 766, footer: false).At(Align.MiddleCenter, 0, -66);
        var frame = popup.Frame();
        frame.CloseButton.Object.SetActive(false);
        popup.Header = frame.Title.Object.Add<LocalizedLabelUI>();
        var behind = b.New<Canvas>("Odda", frame.Window).Filling();
        behind.Transform.MoveToBack();
        var odda = b.Picture(behind, Pictures.FindPortrait("odda-listen"), 236).CenteredAt(Align.UpperLeft, 150, 94);

        // 16 larger than the table and 8 higher, at -64 against -72, which leaves a rim of 8 all
        // round.
        b.Inset(frame.Window, Table.X + 16, Table.Y + 16, 0.8f).At(Align.UpperCenter, 0, -64).TakesTouches = false;
        var puzzle = popup.JigsawPuzzle = b.Group(frame.Window, "JigsawPuzzle").Sized(Table.X, Table.Y)
            .CenteredAt(Align.UpperCenter, 0, -72 - (Table.Y / 2)).Object.Add<JigsawPuzzle>();
        popup.PuzzleCompleteAnimator = b.AddPage(puzzle, page);
        popup.PuzzleCompleteAnimator.Odda = odda;
        popup.SkipButton = b.Button(frame.Window, ButtonColor.Grey, "cutscene.skip", SkipWidth, SkipHeight)
            .CenteredAt(Align.LowerCenter, 0, 26)
            .Named("SkipButton");
        // Made after the skip button, so that it lies over it.
        popup.AnimatedHideMask = b.AddCover(frame.Window);
        popup.CompleteButton = b.Button(frame.Window, ButtonColor.Green, "ui.popup.upgrade.great", 340, 100)
            .CenteredAt(Align.LowerCenter, 0, 30)
            .Named("CollectButton");
        return popup;
    }

    /// <summary>Lies over the button until it can be used.</summary>
    private static AnimatedHideMask AddCover(this Builder b, Component window)
    {
        var mask = b.New<RectMask>("Cover", window.Transform).Sized(SkipWidth, SkipHeight).CenteredAt(Align.LowerCenter, 0, 26);
        var shade = b.Slice(mask, "button-grey", SkipWidth, SkipHeight).At(Align.MiddleCenter);
        (shade.Color, shade.TakesTouches) = (new(0.45f, 0.42f, 0.55f, 0.8f), false);
        var cover = mask.Object.Add<AnimatedHideMask>();
        cover.RectMask2D = mask;
        return cover;
    }

    private static JigsawCelebration AddPage(this Builder b, JigsawPuzzle puzzle, string page)
    {
        var torn = new TornPage(page);
        // Taken from the width alone: a sprite 1440 wide gives 0.5. The pieces' places come from
        // Page in both directions, so the art needs the same 4:3, or pieces and places drift
        // apart.
        var scale = Page.X / torn.Whole.Size.X;
        (puzzle.SnapToleranceConfigKey, puzzle.RoomBeside) = ("Minigame.Puzzle.Snap", (Table.X - Page.X) / 2);

        // It keeps the middle of a piece, and none shall hang over the edge of the table.
        var room = Table - (Page / new Vector2(torn.Columns, torn.Rows));
        // With 4 by 3 pieces of 180 each it is 1268 by 420: a middle on its border, at 634, puts
        // the piece's edge at 724, which is half the table.
        puzzle.PlayAreaRectTransform = b.Group(puzzle, "PlayArea").Sized(room.X, room.Y).CenteredAt(Align.MiddleCenter);

        // Behind the page everything waits for the moment in which it is whole.
        var party = b.New<RectMask>("Party", puzzle.Transform).Filling();
        party.CornerRadius = 16;
        var celebration = party.Object.Add<JigsawCelebration>();
        celebration.Rays = b.Sunburst(party, 1500).CenteredAt(Align.MiddleCenter).Object;
        // One on either side of the page, which ends at 360 from the middle.
        celebration.Confetti = [.. new[] { -1, 1 }.Select(side =>
            b.ConfettiShower(b.New<Canvas>("Side", party.Transform).Sized(10, 10).CenteredAt(Align.LowerCenter, side * 455, 30)))];

        var ground = b.New<Image>("Ground", puzzle.Transform).Sized(Page.X, Page.Y).CenteredAt(Align.MiddleCenter);
        (ground.Color, ground.TakesTouches) = (TornPage.Ground, false);
        // A faint hint of the picture and its cuts. Both lie below the snapped layer, so a piece
        // in its place covers them.
        b.Picture(puzzle, torn.Whole, Page.Y).CenteredAt(Align.MiddleCenter).Color = Color.White.WithAlpha(0.16f);
        b.Picture(puzzle, torn.Cuts, Page.Y).CenteredAt(Align.MiddleCenter).Color = Color.White.WithAlpha(0.34f);

        puzzle.SnappedPiecesParentTransform = b.New<Canvas>("Snapped", puzzle.Transform).Filling().RectTransform;
        // Above the snapped pieces, so that fading it in softens the cuts between them.
        celebration.Whole = b.Picture(puzzle, torn.Whole, Page.Y).CenteredAt(Align.MiddleCenter);
        var light = b.New<RectMask>("Shine", puzzle.Transform).Sized(Page.X, Page.Y).CenteredAt(Align.MiddleCenter);
        // Starts and ends out of sight: the mask reaches 360 to each side, and the tilted beam
        // about 206 from its middle. At -600 it ends near -394, and the celebration moves it by
        // 1200 to the other side.
        celebration.Shine = b.New<Image>("Beam", light.Transform).Sized(110, 900).CenteredAt(Align.MiddleCenter, -600, 0);
        (celebration.Shine.Color, celebration.Shine.TakesTouches) = (Color.White.WithAlpha(0.34f), false);
        celebration.Shine.Transform.LocalEulerAngles = new(0, 0, -20);
        celebration.Caption = b.Text(puzzle, TextStyle.Heading.Sized(27).OneLine, CaptionKeyOf(page), CaptionWidth, 40)
            .CenteredAt(Align.MiddleCenter, 0, CaptionHeight);
        puzzle.LoosePiecesParentTransform = b.New<Canvas>("Loose", puzzle.Transform).Filling().RectTransform;
        // Last of the layers, so that a held piece passes over all the others.
        puzzle.GrabbedPiecesParentTransform = b.New<Canvas>("Grabbed", puzzle.Transform).Filling().RectTransform;
        b.AddPieces(puzzle, torn, scale);
        return celebration;
    }

    private static void AddPieces(this Builder b, JigsawPuzzle puzzle, TornPage page, float scale)
    {
        var size = Page / new Vector2(page.Columns, page.Rows);
        for (var i = 0; i < page.Count; i++)
        {
            var sprite = page.PieceAt(i);
            // What is seen hangs below this clear image. It has the size of the place without
            // knobs, and Scatter measures the first one to fit the pieces beside the page.
            var touch = b.New<Image>("Piece", puzzle.LoosePiecesParentTransform).Sized(size.X, size.Y).CenteredAt(Align.MiddleCenter);
            touch.Color = Color.Clear;
            var piece = touch.Object.Add<JigsawPuzzlePiece>();
            piece.Puzzle = puzzle;
            // Seen from the middle of the page, which is also that of the table. Of 4 by 3 pieces
            // the first belongs at (-270, 180).
            piece.CorrectPosition = page.PlaceOf(i, Page);
            // Shadow, piece and light, from bottom to top. The shadow starts where
            // JigsawPuzzlePiece lets it lie, and the light stays off until the piece snaps.
            piece.Shadow = Picture(4, -7);
            piece.Shadow.Color = new(0.2f, 0.08f, 0.05f, 0.4f);
            Picture(0, 0);
            piece.Light = Picture(0, 0);
            piece.Light.Material = Material.Get("Glow");
            piece.Light.Object.SetActive(false);
            puzzle.LoosePieces.Add(piece);

            Image Picture(float x, float y)
            {
                // The sprite's height includes its knobs, so it can be larger than the place. Its
                // pivot is the middle of the place, which keeps uneven knobs from shifting the
                // piece.
                var picture = b.Picture(touch, sprite, sprite.Size.Y * scale).CenteredAt(Align.MiddleCenter, x, y);
                picture.RectTransform.Pivot = sprite.Pivot;
                return picture;
            }
        }
    }
}
