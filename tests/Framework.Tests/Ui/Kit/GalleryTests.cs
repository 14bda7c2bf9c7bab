/*
 * Opens pages of the widget gallery in a test project and checks that they build without errors,
 * look as before, and respond to animation and touch. Open does the shared work: it starts the
 * project, waits for the button service, and loads the chosen page as a scene. Tests then find
 * widgets through Scenes and move the game on frame by frame, since animations and the removal of
 * objects take effect only as frames pass.
 */
using BrindleCove.Framework.Core.Behaviours;
using BrindleCove.Framework.Ui.Kit.Showing;
using BrindleCove.Support.Headless;

namespace BrindleCove.Framework.Tests.Ui.Kit;

public sealed class GalleryTests
{
    public static TheoryData<string> Pages => [.. Gallery.Pages];

    [Theory]
    [MemberData(nameof(Pages))]
    public void Every_widget_can_be_built(string page)
    {
        using var project = Open(page, null);
        Assert.Empty(project.Game.Errors);
    }

    [Theory]
    [InlineData("Windows")]
    [InlineData("Widgets")]
    public void Widgets_look_as_they_did(string page)
    {
        using var project = Open(page, new Vector2I(640, 360));
        project.Game.Picture($"gallery-{page}");
    }

    [Fact]
    public void A_rehearsal_shows_each_scene_for_a_frame_and_leaves_nothing()
    {
        using var project = Open("Lists", new Vector2I(320, 180));
        var canvas = Scenes.First<Canvas>()!;
        var before = canvas.Transform.Children.Count;
        Image? shown = null;
        // The rehearsal is an enumerator that the test drives itself, one frame for each step. The
        // image must be alive in exactly one of those frames, and the canvas must end with as many
        // children as it had.
        var rehearsal = Rehearsal.Run(canvas, (b, stage) => shown = b.New<Image>("Shown", stage.Transform).Filling());
        var framesSeen = 0;
        while (rehearsal.MoveNext())
        {
            project.Game.Frames(1);
            if (shown.IsAlive()) framesSeen++;
        }

        project.Game.Frames(1); // what is destroyed goes with the frame

        Assert.Equal((1, false, before), (framesSeen, shown.IsAlive(), canvas.Transform.Children.Count));
        Assert.Empty(project.Game.Errors);
    }

    [Fact]
    public void A_window_comes_and_goes_without_being_drawn_anew()
    {
        using var project = Open("Windows", new Vector2I(320, 180));
        var window = Scenes.First<PopupFrame>()!;
        var (player, group) = (window.Object.Get<StatePlayer>()!, window.Object.Get<CanvasGroup>()!);
        var drawing = window.Window.Object.Get<Canvas>()!;
        // Remembered so that the end of the test can show that scaling and fading the window did
        // not record its drawing again.
        var drawn = drawing.RecordCount;

        var sizes = new List<float>();
        // The end of the animation is noted as -1 in the same list as the sizes. That lets one
        // list show three things: it began small, about 0.8, it ended at full size, and the
        // callback ran exactly once.
        player.PlayOnce("Popup_Enter", _ => sizes.Add(-1));
        for (var i = 0; i < 20; i++)
        {
            project.Game.Frames(1);
            sizes.Add(window.Transform.LocalScale.X);
        }

        Assert.InRange(sizes[0], 0.79f, 0.9f);
        // The window grows slightly past its full size before it settles at 1.
        Assert.InRange(sizes.Max(), 1.01f, 1.04f);
        Assert.Equal((1f, 1f, 1), (sizes[^1], group.Alpha, sizes.Count(size => size < 0)));

        player.PlayOnce("Popup_Exit", _ => { });
        project.Game.Seconds(0.2f);
        Assert.Equal((0f, drawn), (group.Alpha, drawing.RecordCount));
        Assert.Empty(project.Game.Errors);
    }

    [Fact]
    public void A_list_of_choices_opens_over_what_follows_and_closes_with_the_next_press()
    {
        using var project = Open("Windows", null);
        var (finger, dropdown) = (project.Game.Finger, Scenes.First<Dropdown>()!);
        finger.Tap(MiddleOf(dropdown));
        project.Game.Frames(1);
        finger.Tap(MiddleOf(dropdown.List!.Children[1]));
        Assert.Equal((1, "Deutsch", false), (dropdown.Value, dropdown.Caption!.Text, dropdown.IsOpen));

        // A tap outside the list closes it and keeps the earlier choice.
        finger.Tap(MiddleOf(dropdown));
        finger.Tap(new(5, 5));
        Assert.Equal((1, false), (dropdown.Value, dropdown.IsOpen));

        finger.Tap(MiddleOf(dropdown));
        project.Game.Frames(1);
        // A press that starts on row 0 but is released elsewhere must not choose it. The value
        // stays 1, and the following tap outside closes the list.
        finger.Press(MiddleOf(dropdown.List!.Children[0]));
        finger.MoveTo(new(5, 5)); // they think better of it
        finger.Release();
        finger.Tap(new(5, 5));
        Assert.Equal((1, false), (dropdown.Value, dropdown.IsOpen));
        Assert.Empty(project.Game.Errors);
    }

    /// <summary>
    /// Turns the middle of the component's own rectangle into world coordinates and drops the
    /// depth, which gives the point to tap.
    /// </summary>
    private static Vector2 MiddleOf(Component component)
    {
        var middle = component.Rect().ToWorld(new Vector3(component.Rect().Rect.Center, 0));
        return new(middle.X, middle.Y);
    }

    private static TestProject Open(string page, Vector2I? picture)
    {
        var project = TestProject.Start(TestProject.InstallButtons, new HeadlessOptions { Picture = picture });
        var buttons = (IService)project.Get<IUnifiedBehaviourModelGenerator>();
        // The button service has to be ready before the page is loaded, since its widgets may need
        // it as they are built. The page is also defined before the load, because the scene is
        // loaded by name.
        project.Game.RunUntil(buttons.IsReady);
        Gallery.Define(page);
        Scenes.Load(Gallery.SceneName);
        project.Game.Frames(5);
        return project;
    }
}
