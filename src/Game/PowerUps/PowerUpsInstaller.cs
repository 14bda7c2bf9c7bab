/*
 * Hooks the dynamite feature into the game: templates, HUD and bindings. RegisterTemplates adds
 * the map item kind, whose data comes from the row it is built from, and then the popups. The
 * lock, the dynamite at hand and the manager are bound as shared objects in InstallBindings.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.PowerUps.Hud;
using BrindleCove.Game.PowerUps.Popup;

namespace BrindleCove.Game.PowerUps;

public sealed class PowerUpsInstaller : FeatureInstaller
{
    /// <summary>See <see cref="MapItemBuilder"/>. "radius" says how many cells it reaches, "energy" how much it clears.</summary>
    public const string Kind = "MapItem.Dynamite";

    public override void RegisterTemplates()
    {
        Templates.AddKind(Kind, (b, row) =>
        {
            var item = b.NewMapItem(row);
            // Each field falls back by itself: a row with "radius" 4 and no "energy" gets 4 and
            // the usual energy. A value that is present must be a whole number, or GetInt32
            // throws.
            var usual = new DynamiteData();
            item.AddBehaviour<DynamiteMapItemBehaviour>().DynamiteData = new(
                row.Fields.TryGetProperty("radius", out var radius) ? radius.GetInt32() : usual.ExplosionRadius,
                row.Fields.TryGetProperty("energy", out var energy) ? energy.GetInt32() : usual.ExplosionEnergyValue);
            return item;
        });
        PowerUpTemplates.Register();
    }

    public override void AddToHud(SceneBuilder b, HudController hud) => PowerUpHud.AddTo(b, hud);

    public override void InstallBindings()
    {
        Container.BindSelf<DynamiteLock>().AsObject().Single();
        Container.BindSelf<DynamiteAtHand>().AsObject().Single();
        BindService<PowerUpManager>();
    }
}
