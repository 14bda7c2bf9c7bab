/*
 * Has the game explain every feature type but None, and photographs each popup under the name of
 * its type.
 */
using BrindleCove.Game.Economy.Unlocks.Popup;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>What is said of buildings that are touched too early.</summary>
public sealed class LockedFeatureStop : ITourStop
{
    public int Order => 320;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = ((1920, 1080), "Base"));
        game.TapTitleAway();
        foreach (var type in Enum.GetValues<FeatureType>().Except([FeatureType.None]))
        {
            // Decoration is explained with a place and its name, the other types with a number.
            if (type == FeatureType.Decoration) game.Get<LockedFeatures>().Explain(type, "expedition", "Tumbledown Isle");
            else game.Get<LockedFeatures>().Explain(type, 8);
            game.RunUntil(() => game.IsShown(nameof(FeatureUnlockPopup)));
            game.Seconds(1);
            album.Add(game, $"locked-{type}");
            game.Press(Key.Escape);
            // The old popup must be gone, or the next wait would be met by it at once.
            game.Seconds(1);
        }
    }
}
