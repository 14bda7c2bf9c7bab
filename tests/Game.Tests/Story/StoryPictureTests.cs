/*
 * Draws the game at 640 by 360 and looks in the pictures for what the story lays over the island:
 * a fade, the dots of a guide and the night on the sea. Start opens "Base" with the content of
 * SmallStory and clears the title. The fade is judged by single pixels, the other two by
 * AssertIsSeen, which compares a picture with the thing to one without it.
 */
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Overlay;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.Night;
using BrindleCove.Support.Pictures;

namespace BrindleCove.Game.Tests.Story;

/// <summary>What the story lays over the island.</summary>
public sealed class StoryPictureTests
{
    private const int Width = 640;
    private const int Height = 360;

    [Fact]
    public void A_fade_leaves_a_hole_for_whoever_it_is_about_and_closes_it_last()
    {
        using var game = Start();
        // The hole lies around (0.75, 0.5) of the screen, which is pixel (480, 180) of the
        // picture.
        game.Get<CutsceneFadeComponent>().PlayFadeIn(new(0.75f, 0.5f), "", () => { });
        game.Seconds(0.3f);
        using var half = game.Loop.Draw();
        // Near the left edge the fade is complete after 0.3 seconds, so this pixel gives the
        // colour that the hole must take on in the end.
        var night = half.GetPixel(3, Height / 2);
        Assert.NotEqual(night, half.GetPixel(Width * 3 / 4, Height / 2));
        game.Seconds(1);
        using var whole = game.Loop.Draw();
        Assert.Equal(night, whole.GetPixel(Width * 3 / 4, Height / 2));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Dots_lead_over_the_fog()
    {
        using var game = Start();
        var stall = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Values
            .First(item => item.ItemType == MapItemType.MerchantBuilding);
        game.Get<IGuideManager>().ResetGuide();
        game.Get<IGuideManager>().AddMapItemGuide(stall);
        var dots = game.Get<StoryLayers>().PathDots;
        game.RunUntil(() => dots.Count > 0);
        // The guide leads to the stall, so the camera goes there to have dots in the picture.
        game.Get<ICameraController>().SetPositionAndZoom(stall.Rect.Position, 1);
        game.Seconds(3);
        AssertIsSeen(game, dots.Object);
    }

    [Fact]
    public void The_night_lies_on_the_sea()
    {
        using var game = Start();
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(["Nightfall"],
            ["SendBoats", "CellX", "0", "CellY", "20", "TargetCellX", "4", "TargetCellY", "20", "Count", "7"], ["Wait", "Duration", "50"]));
        // AssertIsSeen needs the water itself, which is there only once the cutscene has made it.
        game.RunUntil(() => Scenes.First<NightWater>() != null);
        game.Seconds(5);
        AssertIsSeen(game, Scenes.First<NightWater>()!.Object);
    }

    private static TestGame Start()
    {
        var game = TestGame.Start(options =>
            (options.Island, options.Picture, options.Content) = ("Base", (Width, Height), SmallStory.AddTo));
        game.TapTitleAway();
        game.Seconds(1);
        return game;
    }

    /// <summary>
    /// No game time passes between the two drawings, so nothing but the thing should differ. It
    /// stays switched off afterwards, hence this comes last in a test.
    /// </summary>
    private static void AssertIsSeen(TestGame game, SceneObject thing)
    {
        using var with = game.Loop.Draw();
        thing.SetActive(false);
        using var without = game.Loop.Draw();
        Assert.NotEqual(0, KnownPicture.ShareOff(with, without, 10));
        Assert.Empty(game.Errors);
    }
}
