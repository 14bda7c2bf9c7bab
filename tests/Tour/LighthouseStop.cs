using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.State;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The lamp with all its shards, and the window behind the door.</summary>
public sealed class LighthouseStop : ITourStop
{
    private const string Tower = "RestorableBuilding_Lighthouse_1_1";

    public int Order => 540;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        game.TapTitleAway();
        var tower = game.Reveal(Tower);
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", tower.Definition);
        game.Get<ICameraController>().SetPositionAndZoom(tower.Definition.Rect.Position, 0.5f);
        foreach (var state in new[] { "1", "3", "4" })
        {
            game.Get<IMapItemCustomStateDataManager>().AddCustomState("Base", Tower, "VisualState", state, notify: true);
            game.Seconds(2);
            album.Add(game, "lamp-" + state);
        }

        game.Tap(Tower);
        game.Seconds(2);
        album.Add(game, "lighthouse");
    }
}
