using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Support;

/// <summary>The name of an island stays over it until somebody touches the screen.</summary>
public static class TitleCard
{
    public static void TapTitleAway(this TestGame game)
    {
        var card = game.Get<MapDescriptorCinematic>();
        game.RunUntil(() => card.IsPlaying);
        game.Seconds(3.5f);
        game.Loop.Finger.Tap(new(30, 30)); // in the lower left corner, where there is only fog
        game.RunUntil(() => !card.IsPlaying);
    }
}
