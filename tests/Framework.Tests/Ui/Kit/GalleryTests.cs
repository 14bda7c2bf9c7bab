using BrindleCove.Framework.Core.Behaviours;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Support;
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

    private static TestProject Open(string page, Vector2I? picture)
    {
        var project = TestProject.Start(InstallButtons, new HeadlessOptions { Picture = picture });
        var buttons = (IService)project.Get<IUnifiedBehaviourModelGenerator>();
        project.Game.RunUntil(buttons.IsReady);
        Gallery.Define(page);
        Scenes.Load(Gallery.SceneName);
        project.Game.Frames(5);
        return project;
    }

    private static void InstallButtons(Container services)
    {
        services.Bind<IUnifiedBehaviourExecutor>().To<UnifiedBehaviourExecutor>().AsComponent().Single().Eager();
        services.Bind<IBehaviourModelGenerator>().To<SoundBehaviourModelGenerator>().AsComponent().Single().Eager();
        services.Bind<IUnifiedBehaviourModelGenerator>().To<UnifiedBehaviourModelGenerator>().AsComponent().Single().Eager();
    }
}
