/*
 * Puts the products feature's binding into the container when it is installed.
 */
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Buildings.Products;

public sealed class ProductsInstaller : FeatureInstaller
{
    /// <summary>
    /// Bound to itself: ask for the concrete class, not an interface.
    /// </summary>
    public override void InstallBindings() => Container.BindSelf<BuildingLastSelectionManager>().AsObject().Single();
}
