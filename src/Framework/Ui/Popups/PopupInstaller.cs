/*
 * Binds the template manager, which gets an empty list, and the popup manager as single, eager
 * components.
 */
namespace BrindleCove.Framework.Ui.Popups;

public sealed class PopupInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<PopupTemplateManager>().AsComponent().Single().Eager().Arguments(new List<string>());
        Container.BindSelfAndInterfaces<PopupManager>().AsComponent().Single().Eager();
    }
}
