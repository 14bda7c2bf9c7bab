/*
 * Shows one animal of a house on the map and takes the taps on it. The public parts must be set
 * before use: Init needs the collider, and Refresh needs the renderers and pictures. Refresh gets
 * the slot's model, picks picture and shadow by animal and state, and lets an animal that was
 * already there hop when something changes. What was last drawn stays in _shown, so that repeated
 * calls with the same state do nothing.
 */
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Animals;

/// <summary>A place in the yard with the animal that lives there.</summary>
public sealed class AnimalBuildingSlot : Component
{
    public const string Atlas = CharacterFigureManager.Bundle;

    private const float HopHeight = 0.35f;
    private const float HopSeconds = 0.16f;
    private const float MirrorChance = 0.5f;

    [Inject] private readonly MapItemTemplateManager _templateManager = null!;
    [Inject] private readonly IMapFxManager _mapFxManager = null!;

    private GroundLight? _light;
    private AnimalSlotModel? _animalSlotModel;
    private (string? Animal, AnimalState State) _shown;

    /// <summary>Turns and hops; the animal in it breathes.</summary>
    public Transform Body { get; set; } = null!; // all are set by the template
    public SpriteRenderer Picture { get; set; } = null!;
    public SpriteRenderer Shadow { get; set; } = null!;
    public ClickableBoxCollider AnimalCollider { get; set; } = null!;

    /// <summary>The pictures by animal and state, such as "hen-hungry".</summary>
    public IReadOnlyDictionary<(string Animal, AnimalState State), string> Pictures { get; set; } = null!;

    public MapItem MapItem { get; private set; } = null!; // set by Init
    public AnimalSlotModel? GetSlotModel() => _animalSlotModel;
    public MapItem GetMapItem() => MapItem;

    /// <summary>None while nobody lives there.</summary>
    public SceneObject? GetAnimalObject() => _shown.Animal == null ? null : Body.Object;

    public Vector3 GetUIAnchorPosition() => Transform.Position + new Vector3(0, HopHeight * 2, 0);

    public void Init(MapItem mapItem, Action<AnimalBuildingSlot> clicked)
    {
        MapItem = mapItem;
        // The second function reads the model at the time of asking, so it follows later changes
        // of state. It is false before the first Refresh, when there is no model.
        AnimalCollider.Init(() => clicked(this), () => _animalSlotModel?.State is AnimalState.ReadyToClaim or AnimalState.Depleted);
    }

    public void Refresh(AnimalSlotModel model)
    {
        _animalSlotModel = model;
        var animal = model.State == AnimalState.Empty ? null : model.AnimalType;
        // An untouched _shown is (null, Empty), so a fresh slot that gets an empty model also ends
        // here.
        if (_shown == (animal, model.State)) return;
        // An animal that appears for the first time, after loading or buying, doesn't hop.
        var isNew = _shown.Animal == null && animal != null;
        _shown = (animal, model.State);
        var name = animal == null ? null : Pictures.GetValueOrDefault((animal, model.State));
        // Without a name both renderers are cleared, which also removes an animal that has left.
        Picture.Sprite = name == null ? null : _templateManager.GetSprite(new(name, Atlas));
        Shadow.Sprite = name == null ? null : _templateManager.GetSprite(new(name + MapItemPicture.ShadowEnding, Atlas));
        if (name == null) return;
        var side = Chance.Looks.Next(0f, 1f) < MirrorChance ? -1 : 1;
        Body.LocalScale = new(side, 1, 1);
        if (!isNew) Hop();
    }

    /// <summary>Stars fly: somebody has moved in.</summary>
    public void AnimalPurchased()
    {
        // The slot hangs on the upright picture of its house. This is the ground that is seen there.
        var (place, look) = (Transform.Position, MapConstants.MapItemNormal);
        // Moves along the look direction until the height is 0. With a height of 2 and look.Y of
        // 0.5 the factor is 4, and 2 - 0.5 * 4 = 0. look.Y must not be 0.
        var ground = place - (look * (place.Y / look.Y));
        _mapFxManager.CreateAnimalPurchaseFX(new(ground.X, ground.Z), 1);
    }

    public void SetSelected(bool isSelected) => GroundLight.ShowChosen(ref _light, Transform, new(1, 1), isSelected);

    private void Hop()
    {
        // A second hop may come during the first. The old one is ended and the body put back on
        // the ground, or two tweens would pull at the same position.
        Tween.Kill(Body);
        Body.LocalPosition = Vector3.Zero;
        Tween.Sequence().Append(Body.LocalMoveTo(new(0, HopHeight, 0), HopSeconds).Eased(Ease.OutQuad))
            .Append(Body.LocalMoveTo(Vector3.Zero, HopSeconds).Eased(Ease.InQuad)).On(Body);
    }
}
