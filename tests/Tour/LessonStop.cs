/*
 * Calls up the pointers of the tutorial directly, without playing a lesson, and takes two
 * pictures. The first has a round focus, a bubble and a hand over a farm bed on the map. The
 * second has a rectangular focus, an arrow and the other bubble at the energy area of the screen.
 */
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Tutorial.Overlay;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>What lessons point with: over the map, and beside a counter.</summary>
public sealed class LessonStop : ITourStop
{
    public int Order => 700;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        game.TapTitleAway();
        var bed = game.Reveal("PlayerPlacedMapItem-Base-FarmBuilding-Farmbed-1");
        // Both bubbles have the same type and differ only by id, so they are resolved by id. Index
        // 0 is anchored at the bottom, index 1 at the top.
        var bubbles = new[] { TutorialBubbleController.BottomAnchored, TutorialBubbleController.TopAnchored }
            .Select(id => Contexts.Of("Main").Resolve<TutorialBubbleController>(id)).ToList();
        game.Get<ICameraController>().MoveAndNormalizedZoom(bed.GetRectCenterWorldPosition(), 0.5f, 0.2f, null);
        game.Seconds(1);
        game.Get<TutorialCircularFocusComponent>().PlayFadeIn(bed, 0.03f);
        bubbles[0].AnimateShow(BubbleCharacter.Maren, "tutorial.step.farm.collect", new(0, 140));
        var hand = game.Get<TutorialHandController>();
        hand.AnimateShow(bed.Transform, -135, 0, handItemsQuestId: HandGoods.FarmCollect);
        game.Seconds(1);
        album.Add(game, "lesson-on-the-map");

        // The first set is hidden and gets a second to fade, or it would still stand in the second
        // picture.
        game.Get<TutorialCircularFocusComponent>().PlayFadeOut();
        bubbles[0].AnimateHide();
        hand.AnimateHide();
        game.Seconds(1);
        var button = Scenes.First<EnergyArea>()!.Rect();
        game.Get<TutorialRectangleFocusComponent>().PlayFadeIn(button, new(0.005f, 0.005f, 0.005f, 0.005f));
        game.Get<TutorialArrowController>().AnimateShow(button, -180, 60);
        bubbles[1].AnimateShow(BubbleCharacter.Arlen, "tutorial.step.questhint.taptoquest", new(0, -330));
        game.Seconds(1);
        album.Add(game, "lesson-on-the-screen");
    }
}
