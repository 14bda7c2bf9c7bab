using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Support;

/// <summary>The name of an island stays over it until somebody touches the screen.</summary>
public static class TitleCard
{
    /// <summary>A player who wants something else has read it.</summary>
    internal static void LeaveTitle(this TestGame game)
    {
        if (!game.IsInMainScene || game.Get<MapDescriptorCinematic>() is not { IsWaitingForTouch: true } card) return;
        game.Get<SignalBus>().Fire(new AnyScreenInteractionSignal(default));
        game.RunUntil(() => !card.IsPlaying);
    }

    /// <summary>
    /// Whoever wants to touch something waits until the name of the island has gone, and whatever the map has just shown.
    /// </summary>
    internal static void LetMapSettle(this TestGame game)
    {
        game.LeaveTitle();
        if (game.IsInMainScene && game.Get<SettlingMap>() is { IsDeaf: true } map && !game.Get<PopupManager>().IsAnyPopupOpen())
            game.RunUntil(() => !map.IsDeaf);
    }

    /// <summary>Whoever wants a button waits until the name has gone from before it.</summary>
    internal static void WaitForButtons(this TestGame game)
    {
        if (!game.IsInMainScene || game.Get<HudController>().CanvasGroup is not { BlocksTouches: false } buttons) return;
        var card = game.Get<MapDescriptorCinematic>();
        game.RunUntil(() => card.IsWaitingForTouch || buttons.BlocksTouches);
        game.LeaveTitle();
        game.RunUntil(() => buttons.BlocksTouches);
    }

    public static void TapTitleAway(this TestGame game)
    {
        var card = game.Get<MapDescriptorCinematic>();
        game.RunUntil(() => card.IsPlaying);
        game.Seconds(3.5f);
        game.Loop.Finger.Tap(new(30, 30)); // in the lower left corner, where there is only fog
        if (game.Get<PopupManager>().Uppermost is { ComesByItself: true } greeting) game.Get<PopupManager>().Hide(greeting);
        game.RunUntil(() => !card.IsPlaying);
    }
}
