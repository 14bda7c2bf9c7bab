using BrindleCove.Framework.Ui.Kit.Showing.Pages;

namespace BrindleCove.Framework.Ui.Kit.Showing;

/// <summary>
/// Shows the widgets that most windows are made of, a page at a time, to tests and measurements. Each start of the game builds all pages,
/// too: see <see cref="Rehearsal"/>.
/// </summary>
public static class Gallery
{
    public const string SceneName = "Gallery";

    private static readonly (string Name, Action<Builder, Component> Build)[] PageBuilders =
    [
        ("Workshop", WorkshopPage.Build),
        ("Windows", WindowsPage.Build),
        ("Widgets", WidgetsPage.Build),
        ("Lists", ListsPage.Build),
    ];

    public static IReadOnlyList<string> Pages => [.. PageBuilders.Select(page => page.Name)];

    /// <param name="page">The one to show, of <see cref="Pages"/>.</param>
    public static void Define(string page) => Scenes.Define(SceneName, b =>
    {
        var canvas = b.New<Canvas>(SceneNames.MainCanvas);
        b.New<Image>("Sea", canvas.Transform).Filling().Color = Color.FromHex("#5f8fb0");
        Open(page, canvas);
    });

    /// <summary>Builds a page on a canvas that is there already. All of it lies below the answer.</summary>
    public static RectTransform Open(string page, Canvas canvas) =>
        Build(page, PageBuilders.First(known => known.Name == page).Build, canvas);

    /// <summary>The same with anything else.</summary>
    internal static RectTransform Build(string name, Action<Builder, Component> build, Canvas canvas) =>
        new Template<RectTransform>(name, b =>
        {
            var root = b.New<RectTransform>(name).Filling();
            build(b, root);
            return root;
        }).Create(canvas.Transform);
}
