using BrindleCove.Game.Buildings.Furnaces.Popup;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>A furnace that stands in the middle of its own window: what is put in flies to it.</summary>
public interface IZoomedFurnace
{
    /// <summary>Where it flies.</summary>
    Vector3 GetIngredientTweenReachTarget();
    void PlayIngredientConsumedEffect();
}

/// <summary>A furnace of still pictures; one of them may show that it rests.</summary>
public sealed class ZoomedSpriteFurnaceBuildingItemBehaviour : FurnaceBuildingItemBehaviour, IZoomedFurnace
{
    public SceneObject? ReadyStage { get; set; } // these are set by the template
    public SceneObject? CooldownStage { get; set; }
    public ParticleEmitter? IngredientConsumedEffect { get; set; }

    public Vector3 GetIngredientTweenReachTarget() => MapItem.GetUIAnchorPosition() with { Y = MapItem.GetUIAnchorPosition().Y / 2 };

    public void PlayIngredientConsumedEffect()
    {
        IngredientConsumedEffect?.Clear();
        IngredientConsumedEffect?.Play();
    }

    public override bool MapItemOnClickHandler()
    {
        MapItem.OnClick();
        if (!CheckProductCap(showTooltip: true)) return false;
        PopupManager.Queue(new ZoomedFurnacePopupData(MapItem));
        return true;
    }

    public override void RefreshView()
    {
        if (IsRuin) return;
        CooldownStage?.SetActive(IsResting);
        ReadyStage?.SetActive(CooldownStage == null || !IsResting);
    }
}
