/*
 * Plays one game on the Base island through a garden's round of harvest, sowing and growth, adding
 * a picture to the album at each stage. The steps share that one game, so their order matters:
 * OpenGarden brings the beds into view, the sweep over four beds empties them, and sowing on beds
 * 0 and 1 leaves bed 3 free for AddAtEdge. Bed builds the id by which beds are found, placed on
 * the screen and tapped.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Tour;

/// <summary>The garden: harvest, sowing, growing, and a new bed.</summary>
public sealed class FarmStop : ITourStop
{
    public int Order => 340;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        // Stock and coins are set before anything is opened, so the popups show known amounts.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, 1200, 3);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 640);
        game.TapTitleAway();
        OpenGarden(game);
        album.Add(game, "garden");
        var ripe = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Single(bed => bed.Definition.Id == Bed(2));
        game.Get<PopupManager>().Queue(new FarmPopupData(ripe)); // a click would harvest them all
        game.Seconds(1);
        album.Add(game, "ripe");

        // The four places are measured before the finger goes down. The sweep then runs over beds
        // 0 and 1, pauses for a picture, and goes on over 2 and 3 in the same stroke, since
        // Release comes only at the end.
        var beds = Enumerable.Range(0, 4).Select(bed => game.PlaceOnMap(Bed(bed))).ToList();
        var finger = game.Loop.Finger;
        finger.Press(game.PlaceOf("FarmPopupCollectArea"));
        foreach (var bed in beds.Take(2)) finger.SlideTo(bed, 0.3f);
        game.Seconds(0.5f);
        album.Add(game, "sweep");
        foreach (var bed in beds.Skip(2)) finger.SlideTo(bed, 0.3f);
        finger.Release();
        game.Seconds(3); // the seeds come by themselves
        album.Add(game, "sow");
        // Measured again, because the first places date from before the harvest and the view may
        // have moved since.
        beds = [.. Enumerable.Range(0, 4).Select(bed => game.PlaceOnMap(Bed(bed)))];
        finger.Press(game.PlaceOf("Crop_100"));
        finger.SlideTo(beds[0], 0.3f);
        finger.SlideTo(beds[1], 0.3f);
        // The picture is taken while the finger is still down, so it shows the sowing under way.
        game.Seconds(0.2f);
        album.Add(game, "sowing");
        finger.Release();
        game.Seconds(2);
        game.Press(Key.Escape); // one bed is left
        game.Seconds(1);
        game.Tap(Bed(0));
        game.Seconds(1);
        album.Add(game, "growing");
        game.Press(Key.Escape);
        AddAtEdge(album, game, "seeds-at-foot", new(18, 86));
        AddAtEdge(album, game, "seeds-at-side", new(18, 76));
        game.Get<ICameraController>().SetPositionAndZoom(new(12, 80), 0.2f);
        game.Seconds(1);
        game.Tap("FarmPost_Main_1_1");
        game.Seconds(1);
        album.Add(game, "post");
    }

    /// <summary>The view stays, and so does all that hangs over the bed.</summary>
    private static void AddAtEdge(Album album, TestGame game, string name, Vector2I view)
    {
        // The two callers differ only in the second coordinate, 86 against 76, which moves the
        // same bed to another place in the picture.
        game.Get<ICameraController>().SetPositionAndZoom(view, 0.2f);
        game.Seconds(1);
        game.Tap(Bed(3)); // the one that is still empty
        game.Seconds(1);
        album.Add(game, name);
        game.Press(Key.Escape);
        game.Seconds(1);
    }

    /// <summary>The crate stands in the way, and the fog behind it.</summary>
    private static void OpenGarden(TestGame game)
    {
        new Beachcomber(game).Play(1135);
        game.Seconds(3);
        game.Get<ICameraController>().SetPositionAndZoom(new(12, 80), 0.2f);
        game.Seconds(0.5f);
    }

    /// <summary>
    /// Bed(2) gives "PlayerPlacedMapItem-Base-FarmBuilding-Farmbed-2". The search for the ripe bed
    /// uses Single, so it throws unless exactly one map item has that id.
    /// </summary>
    private static string Bed(int number) => $"PlayerPlacedMapItem-Base-FarmBuilding-Farmbed-{number}";
}
