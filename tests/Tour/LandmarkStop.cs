/*
 * Starts a game on Base with the fog lifted, has the restoration manager complete the jetty at one
 * stroke, and photographs the place before, four times afterwards and once more after a tap on the
 * building.
 */
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>A building is mended: somebody lends a hand, and its neighbours leave a basket on the doorstep.</summary>
public sealed class LandmarkStop : ITourStop
{
    private const string Jetty = "Jetty";

    public int Order => 250;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options =>
            (options.Picture, options.Island, options.Content) = (Album.Size, "Base", content => content.LiftFog("Base")));
        game.TapTitleAway();
        // The item is found by its subtype. Without one on the active map the stop ends in an
        // exception here, before any picture is taken.
        var jetty = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.ItemSubType == Jetty)!.Definition;
        game.Get<ICameraController>().SetPositionAndZoom(jetty.Rect.Position, 0);
        game.Seconds(1);
        album.Add(game, "before");
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", jetty);
        // Four pictures under one name, three seconds apart, follow the twelve seconds after the
        // mending.
        for (var i = 0; i < 4; i++)
        {
            game.Seconds(3);
            album.Add(game, "mended");
        }

        game.Tap(jetty.Id!);
        game.Seconds(0.6f);
        album.Add(game, "remark");
    }
}
