using BrindleCove.Game.Buildings.Claimables.OnMap;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Restoration.Ruins;

/// <summary>The objects of buildings that begin as ruins.</summary>
public static class RestorableTemplates
{
    /// <summary>
    /// A building whose row lists its pictures as "stages", the ruin first; see <see cref="MapItemBuilder"/>. Buildings that do
    /// more add their own behaviours to <see cref="NewRestorable"/>. "gift" names the reward pack that lies on the doorstep of the
    /// whole building, "mender" the one who puts the last hand to it.
    /// </summary>
    public const string Restorable = "MapItem.Restorable";

    private const float BasketSize = 0.7f;

    /// <summary>From the lowest corner of the building, to the right and up.</summary>
    private static readonly Vector3 Doorstep = new(0.35f, 0.45f, 0);

    public static void Register() => Templates.AddKind(Restorable, (builder, row) =>
    {
        var item = builder.NewRestorable(row);
        item.AddBehaviour<LandmarkBehaviour>();
        return item;
    });

    public static MapItem NewRestorable(this Builder builder, AssetRow row)
    {
        var item = builder.NewMapItem(row);
        foreach (var look in item.StageRoots) StageChangeClips.AddTo(look);
        var restorable = item.AddBehaviour<RestorableItemBehaviour>();
        restorable.ReadyRestoreArrowTemplate = ArrowTemplates.WorldArrowPrefab;
        if (row.Fields.TryGetProperty("mender", out var mender))
            restorable.RestoreAnimationTriggerController = NewMender(item, mender.GetString()!);
        if (row.Fields.TryGetProperty("gift", out var pack)) AddGift(builder, item, pack.GetString()!);
        return item;
    }

    private static RestoreAnimationTriggerController NewMender(MapItem item, string character)
    {
        var trigger = item.Object.Add<RestoreAnimationTriggerController>();
        (trigger.MapItem, trigger.CharacterName, trigger.CharacterAnimationName) = (item, character, "Hammer");
        return trigger;
    }

    /// <summary>A basket on the doorstep of the whole building.</summary>
    public static SpriteRenderer AddBasket(this Builder builder, MapItem item)
    {
        var basket = builder.New("Gift", item.StageRoots[^1].Transform);
        (basket.Transform.LocalPosition, basket.Transform.LocalScale) = (Doorstep, new(BasketSize));
        return item.AddSprites(basket, ["gift-basket"]);
    }

    /// <summary>A touch on the basket doesn't reach the building behind it.</summary>
    private static void AddGift(Builder builder, MapItem item, string pack)
    {
        var picture = builder.AddBasket(item);
        var basket = picture.Object;
        item.Parts.Add(new MapItemOutline(basket.Add<PolygonCollider>(), picture, alwaysOnCells: false));
        var gift = item.AddBehaviour<ClaimableAfterRestorationBehaviour>();
        (gift.ClaimableObject, gift.ColliderListener, gift.RewardPackName) = (basket, basket.Add<ClickableBoxCollider>(), pack);
    }
}
