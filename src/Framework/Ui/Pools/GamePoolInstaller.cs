/*
 * Binds one shared pool each for render textures and plain textures, both keeping at most five
 * idle ones.
 */
namespace BrindleCove.Framework.Ui.Pools;

public sealed class GamePoolInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<RenderTexturePool>().AsInstance(new RenderTexturePool(1, 5)).Single().Eager();
        Container.BindSelfAndInterfaces<Texture2DPool>().AsInstance(new Texture2DPool(0, 5)).Single().Eager();
    }
}
