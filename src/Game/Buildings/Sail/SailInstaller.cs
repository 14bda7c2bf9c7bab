/*
 * Registers how a ship is built from her row, as a map item with a SailBehaviour, together with
 * the templates of her popups, and binds MainSailManager as the service behind them.
 */
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Buildings.Sail;

public sealed class SailInstaller : FeatureInstaller
{
    /// <summary>A ship whose row lists her pictures as "stages"; see <see cref="MapItemBuilder"/>.</summary>
    public const string Ship = "MapItem.Ship";

    public override void RegisterTemplates()
    {
        Templates.AddKind(Ship, (b, row) =>
        {
            var item = b.NewMapItem(row);
            item.AddBehaviour<SailBehaviour>();
            return item;
        });
        SailPopupTemplates.Register();
    }

    public override void InstallBindings() => BindService<MainSailManager>();
}
