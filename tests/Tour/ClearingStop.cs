/*
 * Clears a crate out of the way through the removal manager, then fells a pine as a player would,
 * with two taps of the finger, and takes a picture at each stage.
 */
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>A pine falls: its price, the work, and what it gives.</summary>
public sealed class ClearingStop : ITourStop
{
    public int Order => 210;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        game.TapTitleAway();
        Clear(game, "WashedCrate"); // it bars the way to the trees
        var pine = Find(game, "Pine");
        game.Get<CameraController>().SetPositionAndZoom(pine.Definition.Rect.Position, 0);
        game.Frames(2);
        // The place on the screen is worked out only after the camera has moved and two frames
        // have run. It holds for both taps as long as the camera stays where it is.
        var place = game.Get<CameraController>().GetCamera().WorldToScreen(pine.Renderers[0].Bounds.Center);
        game.Loop.Finger.Tap(place);
        game.Seconds(1);
        album.Add(game, "price");

        game.Loop.Finger.Tap(place);
        game.Seconds(1.5f);
        album.Add(game, "work");
        game.Seconds(1);
        album.Add(game, "timber");
    }

    /// <summary>
    /// Asking for int.MaxValue items gets all that can be reached, so the random choice doesn't
    /// matter. First throws if none has this subtype, as with a pine that is still barred.
    /// </summary>
    private static MapItem Find(TestGame game, string subType) =>
        game.Get<ClearableItems>().GetRandomInteractableItems(int.MaxValue).First(item => item.Definition.ItemSubType == subType);

    private static void Clear(TestGame game, string subType)
    {
        var removals = game.Get<IMapItemRemoveManager>();
        removals.TryRemoveMapItem(Find(game, subType), isApplicationQuiting: false, partialRemovable: true);
        game.RunUntil(removals.IsQueueEmpty, maxSeconds: 30);
        game.Seconds(5); // until the fog has gone
    }
}
