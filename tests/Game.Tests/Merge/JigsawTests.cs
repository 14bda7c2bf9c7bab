/*
 * Drags the pieces of torn album pages about and checks when a piece snaps, how far it may stray,
 * where the pieces lie at first, what a page pays and how it can be skipped. Open starts a game
 * with the popup of a page showing, and the caller disposes of that game. Put turns an offset from
 * a piece's right place into a drag. A piece that snaps drops out of LoosePieces, which the loops
 * use to find the next one and to stop.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Merge.Album;
using BrindleCove.Game.Merge.Jigsaw;

namespace BrindleCove.Game.Tests.Merge;

public sealed class JigsawTests
{
    private const int Tolerance = 72;

    [Fact]
    public void A_mended_page_pays_once_even_if_nobody_collects_it()
    {
        using var game = Open();
        var (gems, puzzle) = (Gems(game), Scenes.First<JigsawPuzzle>()!);
        // Dropped 70 from its place, 2 inside the tolerance, a piece snaps and leaves the list, so
        // index 0 is then the next one. The gems must not change before the last piece lies.
        while (puzzle.LoosePieces.Count > 0)
        {
            Assert.Equal(gems, Gems(game));
            Put(game, puzzle.LoosePieces[0], new(Tolerance - 2, 0));
        }

        // Nothing has been tapped to collect the reward, so the 2 gems must arrive although the
        // game is killed.
        game.Kill();
        game.Seconds(3);
        Assert.Equal(gems + 2, Gems(game));
        Assert.Equal(AlbumPageState.Whole, game.Get<AlbumManager>().GetPages().First().State); // it is paid for, so it can't pay again
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_piece_snaps_only_near_its_place_and_never_leaves_the_table()
    {
        using var game = Open();
        var puzzle = Scenes.First<JigsawPuzzle>()!;
        var piece = puzzle.LoosePieces[0];
        Put(game, piece, new(Tolerance + 2, 0));
        Assert.Contains(piece, puzzle.LoosePieces);
        Assert.InRange(piece.Transform.LocalScale.X, 0.5f, 0.9f); // with gaps round it the page doesn't look whole
        // The table reaches 724 to each side and 300 up and down. A piece's middle stops 120 and
        // 90 short of that, so a drop at (-740, 330) comes to rest at (-604, 210), while the first
        // two drops stay where they are.
        foreach (var (laid, rest) in new (Vector2, Vector2)[]
        {
            (new(500, 200), new(500, 200)),
            (new(-500, -200), new(-500, -200)),
            (new(-740, 330), new(-604, 210)), // whole on the table, which is 1448 by 600
            (new(740, -330), new(604, -210)),
        })
        {
            // Put adds the right place itself, so it is taken off here to make laid a position on
            // the table.
            Put(game, piece, laid - piece.CorrectPosition);
            game.Seconds(0.5f);
            Assert.InRange(Vector2.Distance(rest, piece.Rect().AnchoredPosition), 0, 1);
        }

        Put(game, piece, Vector2.Zero);
        Assert.DoesNotContain(piece, puzzle.LoosePieces);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_piece_that_is_pushed_back_to_its_place_snaps()
    {
        using var game = Open();
        var piece = Scenes.First<JigsawPuzzle>()!.LoosePieces[0];
        piece.CorrectPosition = new(piece.Puzzle.PlayAreaRectTransform.Rect.X + 10, 0);
        // The place is 10 inside the left edge and the drop is 92 to the left of it, so 82 outside
        // the table and beyond the tolerance of 72. The drop alone can't make it snap; being
        // pushed back must.
        Put(game, piece, new(-Tolerance - 20, 0));
        game.Seconds(0.5f);
        Assert.DoesNotContain(piece, piece.Puzzle.LoosePieces);
        Assert.InRange(Vector2.Distance(piece.CorrectPosition, piece.Rect().AnchoredPosition), 0, 0.01f);
        Assert.Equal(1, piece.Transform.LocalScale.X);
        Assert.True(piece.Puzzle.IsInteractable());
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("Album1")]
    [InlineData("Album2")]
    [InlineData("Album4")]
    public void At_first_each_piece_lies_beside_the_page_and_under_no_other(string page)
    {
        using var game = Open(page);
        var puzzle = Scenes.First<JigsawPuzzle>()!;
        var photograph = new Rect(-360, -270, 720, 540);
        var places = puzzle.LoosePieces.OrderBy(piece => piece.Transform.SiblingIndex).Select(PlaceOf).ToList();
        foreach (var (i, place) in places.Index())
        {
            Assert.False(place.Overlaps(photograph));
            // Overlap works both ways, so comparing with the later pieces covers each pair once.
            Assert.DoesNotContain(places.Skip(i + 1), other => other.Overlaps(place));
        }

        static Rect PlaceOf(JigsawPuzzlePiece piece)
        {
            // Loose pieces are shown smaller, so the size is scaled before the corner is worked
            // out from the middle.
            var (middle, size) = (piece.Rect().AnchoredPosition, piece.Rect().Rect.Size * piece.Transform.LocalScale.X);
            return new(middle.X - (size.X / 2), middle.Y - (size.Y / 2), size.X, size.Y);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_skips_it_waits_a_moment_and_gets_nothing_but_the_page_waits_if_it_is_torn(bool isWhole)
    {
        using var game = Open();
        var (gems, album) = (Gems(game), game.Get<AlbumManager>());
        if (isWhole) album.KeepWhole(album.GetPages().First().Info);
        // The popup has been open for about half a second, too short for a skip, so this tap must
        // leave it open; the one three seconds later closes it.
        game.Tap("SkipButton");
        game.Seconds(0.5f);
        Assert.True(game.Get<PopupManager>().IsAnyPopupOpen());
        game.Seconds(3);
        game.Tap("SkipButton");
        Assert.Equal(!isWhole, game.Get<TooltipComponent>().IsShowing);
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Equal(gems, Gems(game));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_story_ends_with_a_page_of_the_album()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        SmallStory.Queue(game, "cs_2253_post");
        // Waits at most 200 times 0.25 seconds, 50 in all, and taps the story onward whenever a
        // speech can be passed.
        for (var moments = 0; moments < 200 && !game.Get<PopupManager>().IsOpen<SkippableJigsawPuzzlePopup>(); moments++)
        {
            game.Seconds(0.25f);
            if (game.IsShown("NextSpeech")) game.Tap("NextSpeech");
        }

        Assert.True(game.Get<PopupManager>().IsOpen<SkippableJigsawPuzzlePopup>());
        Assert.Empty(game.Errors);
    }

    /// <summary>Puts every piece where it belongs.</summary>
    internal static void Mend(TestGame game)
    {
        var puzzle = Scenes.First<JigsawPuzzle>()!;
        for (var tries = 0; puzzle.LoosePieces.Count > 0; tries++)
        {
            if (game.Get<PopupManager>().CurrentPopup.Alive() is { IsClosing: false } other && other != puzzle.Object.GetAbove<BasePopup>())
            {
                other.OnEscapePressed(); // the makers' window may have come over the page
                game.Seconds(1);
            }

            // Goes round the loose pieces, so that one which can't be reached doesn't hold up the
            // others: with 9 left, a tries of 10 takes index 1.
            var piece = puzzle.LoosePieces[tries % puzzle.LoosePieces.Count];
            var place = new Vector2(piece.Transform.Position.X, piece.Transform.Position.Y);
            Assert.True(tries < 60, $"{piece.Object.Name} can't be laid: {EventSystem.TopUiAt(place)?.Name} lies at {place}");
            Put(game, piece, Vector2.Zero);
        }
    }

    private static TestGame Open(string page = "Album1")
    {
        var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        game.Get<PopupManager>().Show(game.Get<IMiniGamesInfoManager>().GetPopupData(page));
        game.Seconds(0.5f);
        return game;
    }

    /// <summary>Lets it go so far from where it belongs.</summary>
    private static void Put(TestGame game, JigsawPuzzlePiece piece, Vector2 away)
    {
        // Brought to the front, or the drag could take hold of another piece lying over it.
        piece.Transform.MoveToFront();
        var from = new Vector2(piece.Transform.Position.X, piece.Transform.Position.Y);
        // The parent's scale turns table units into those of the drag: at 0.5, a way of 100
        // becomes 50. Both axes use the same factor.
        var way = (piece.CorrectPosition + away - piece.Rect().AnchoredPosition) * piece.Transform.Parent!.WorldMatrix.M11;
        game.Drag(from, from + way);
        game.Seconds(0.3f);
    }

    private static int Gems(TestGame game) => game.Count(ExchangeType.Score, ScoreType.Gem);
}
