/*
 * Plugs the cave into the game: templates for its windows and its map item, a button in the dock,
 * and the bindings of its managers. The slot, shop and heist each bring their own templates. The
 * dock button and the map item are two separate ways in, which share the name of the building.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Live.Cave.Cards;
using BrindleCove.Game.Live.Cave.Popup;
using BrindleCove.Game.Live.Cave.Tokens;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Live.Cave;

public sealed class CaveInstaller : FeatureInstaller
{
    /// <summary>See <see cref="MapItemBuilder"/>.</summary>
    public const string Kind = "MapItem.EchoCave";

    public override void RegisterTemplates()
    {
        SlotTemplates.Register();
        ShopTemplates.Register();
        HeistTemplates.Register();
        // The function runs for each map item of this kind, so each gets a behaviour of its own.
        Templates.AddKind(Kind, (b, row) =>
        {
            var item = b.NewMapItem(row);
            item.AddBehaviour<SlotGameBuildingItemBehaviour>();
            return item;
        });
    }

    public override void AddToHud(SceneBuilder b, HudController hud) =>
        b.DockButton<SlotArea>(hud, HudAreaType.Slot, "slot-token", 50, ScoreType.SlotToken).NameKey = "building.EchoCave";

    /// <summary>
    /// A bare frame of stones that fills the stage, with no window round it.
    /// </summary>
    public override void Rehearse(Builder b, Component stage) => b.New<CaveFrame>("Cave", stage.Transform).Filling();

    public override void InstallBindings()
    {
        BindService<SlotInfoManager>();
        BindService<SlotManager>();
        BindService<SlotSpendGainListener>();
        BindService<HeistInfoManager>();
        BindService<HeistManager>();
        // Bound under its interfaces too, so whoever asks for one of those gets this same single
        // object.
        Container.BindSelfAndInterfaces<SlotRewardManager>().AsObject().Single();
        Container.BindSelf<SlotPopupSessionStateSaver>().AsObject().Single();

        // The token of the song stands first in what a call brings.
        Container.BindSelfAndInterfaces<SlotFixedCascadeRewardProvider>().AsObject().Single();
        Container.BindSelfAndInterfaces<SlotBaseRewardProvider>().AsObject().Single();
    }
}
