using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Buildings.Lighthouse;

/// <summary>The lighthouse: a ruin like others, with a lamp on top that the story lights step by step.</summary>
public sealed class LighthouseInstaller : FeatureInstaller
{
    /// <summary>
    /// Beyond <see cref="RestorableTemplates.Restorable"/>, "looks" names the light for each state of the lamp, and "nightLooks" that for
    /// the night; "" is dark, and what is dark by day stays so at night.
    /// </summary>
    public const string Kind = "MapItem.Lighthouse";

    public override void RegisterTemplates() => Templates.AddKind(Kind, (b, row) =>
    {
        var item = b.NewRestorable(row);
        var tower = item.AddBehaviour<LightHouseBehaviour>();
        var lamp = item.AddBehaviour<VisualStateItemBehaviour>();
        tower.LampLooks = lamp.VisualRoots;
        var nights = row.Fields.GetProperty("nightLooks");
        foreach (var (stage, look) in row.Fields.GetProperty("looks").EnumerateArray().Index())
        {
            var light = AddLight(b, item, look.GetString()!);
            lamp.VisualRoots.Add(light);
            if (look.GetString() is not { Length: > 0 } day) continue;
            var beams = light.Add<LampBeams>();
            (beams.Stage, beams.DayLook, beams.NightLook) = (stage, day, nights[stage].GetString()!);
        }

        return item;
    });

    public override void InstallBindings() => Container.BindSelf<LighthouseView>().AsObject().Single();

    /// <summary>One touches the tower, not its light.</summary>
    private static SceneObject AddLight(Builder b, MapItem item, string picture)
    {
        var light = b.New("Light", item.Transform);
        item.AddOutline(light, (SpriteRenderer)item.Renderers[0]);
        if (picture != "") item.AddSprites(light, [picture]);
        light.SetActive(false);
        return light;
    }
}
