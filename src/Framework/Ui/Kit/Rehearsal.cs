using System.Collections;

namespace BrindleCove.Framework.Ui.Kit;

/// <summary>
/// Shows every widget once, where nobody sees it. What the first window would have to wait for is done then: its letters
/// are drawn in all sizes, its pictures are with the graphics card and its effects are translated.
/// </summary>
public static class Rehearsal
{
    /// <param name="stage">A canvas with something in front that hides everything.</param>
    public static IEnumerator Run(Component stage)
    {
        foreach (var page in App.IsSeen ? Gallery.Pages : [])
        {
            var widgets = new SceneObject(nameof(Rehearsal), stage.Transform).Add<Canvas>();
            widgets.RectTransform.Filling();
            widgets.Transform.MoveToBack();
            Gallery.Open(page, widgets);
            yield return null;
            widgets.Object.Destroy();
        }
    }
}
