/*
 * Registers how the two blockers are built, each under the popup template path plus its class
 * name, so a lookup has to use exactly that string.
 */
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Kit;

/// <summary>The templates that every game with popups needs.</summary>
public static class KitTemplates
{
    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(BackgroundBlocker), b =>
        {
            var blocker = b.New<BackgroundBlocker>(nameof(BackgroundBlocker));
            blocker.Blocker = blocker.Object.Add<Veil>().Filling();
            return blocker;
        });

        Templates.Add(PopupTemplateManager.Path + nameof(InteractionBlocker), b =>
        {
            var blocker = b.New<InteractionBlocker>(nameof(InteractionBlocker));
            blocker.Blocker = blocker.Object.Add<Image>().Filling();
            // A clear image can still be hit by touches, so the screen is covered without looking
            // different.
            blocker.Blocker.Color = Color.Clear;
            blocker.Rect = blocker.Blocker.RectTransform;
            return blocker;
        });
    }
}
