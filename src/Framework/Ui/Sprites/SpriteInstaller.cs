/*
 * Binds the two picture services, one instance of each; ThumbnailProvider has
 * DynamicSpriteProvider injected and fetches through it.
 */
namespace BrindleCove.Framework.Ui.Sprites;

public sealed class SpriteInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<DynamicSpriteProvider>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<ThumbnailProvider>().AsComponent().Single().Eager();
    }
}
