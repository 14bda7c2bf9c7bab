/*
 * Solves a jigsaw by drags and takes its picture torn, with a piece held, whole, and with the
 * gift. Put moves one piece to its right place; Visit repeats it until four are left, shows one in
 * mid-air, then lays the rest.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Merge.Jigsaw;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>A torn page of Odda's album, in pieces and whole.</summary>
public sealed class AlbumPageStop : ITourStop
{
    public int Order => 710;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        game.TapTitleAway();
        game.Get<PopupManager>().Show(game.Get<IMiniGamesInfoManager>().GetPopupData("Album2"));
        game.Seconds(1.5f);
        album.Add(game, "torn");
        // Both loops take the first loose piece again and again, so they end only because a piece
        // that Put has laid leaves LoosePieces.
        var puzzle = Scenes.First<JigsawPuzzle>()!;
        while (puzzle.LoosePieces.Count > 4) Put(game, puzzle.LoosePieces[0]);
        var held = puzzle.LoosePieces[0];
        game.Loop.Finger.Press(PlaceOf(held));
        game.Loop.Finger.SlideTo(new(900, 560), 0.3f);
        album.Add(game, "held");
        game.Loop.Finger.Release();
        game.Seconds(0.3f);
        while (puzzle.LoosePieces.Count > 0) Put(game, puzzle.LoosePieces[0]);
        game.Seconds(0.6f);
        album.Add(game, "whole");
        game.Seconds(2);
        game.Tap("CollectButton");
        game.Seconds(1.5f);
        album.Add(game, "gift");
    }

    internal static void Put(TestGame game, JigsawPuzzlePiece piece)
    {
        piece.Transform.MoveToFront();
        // The way to go is measured in the units of the canvas, and the scale in M11 turns it into
        // pixels: 50 units at a scale of 2 are a drag of 100.
        game.Drag(PlaceOf(piece),
            PlaceOf(piece) + ((piece.CorrectPosition - piece.Rect().AnchoredPosition) * piece.Transform.WorldMatrix.M11));
        game.Seconds(0.1f);
    }

    private static Vector2 PlaceOf(JigsawPuzzlePiece piece) => new(piece.Transform.Position.X, piece.Transform.Position.Y);
}
