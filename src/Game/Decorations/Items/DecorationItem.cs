using BrindleCove.Framework.Ui.Animations;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Decorations.Items;

/// <summary>A decoration on its slot. Touching it is touching the slot.</summary>
public sealed class DecorationItem : Component
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly MapItemTemplateManager _templateManager = null!;

    public Transform Anchor { get; set; } = null!; // this and the following: set by the template
    public MapItemCollider DecorationItemCollider { get; set; } = null!;
    public SpriteRenderer Renderer { get; set; } = null!;
    public SpriteRenderer Shadow { get; set; } = null!;
    public List<DecorationItemBehaviour> Behaviours { get; } = [];

    /// <summary>What moves at it. None for most.</summary>
    public MapItemFigure? Figure { get; set; }

    /// <summary>What must be fitted to the slot.</summary>
    public List<IMapItemPart> Parts { get; } = [];

    public int Type { get; set; } // set by whoever spawns it

    /// <summary>None while it is only tried out.</summary>
    public DecorationItemModel? DecorationItemModel { get; private set; }
    public string DecorationItemId { get; private set; } = "";
    public MapItem DecorationSlotMapItem { get; private set; } = null!; // set by StandOn, before anybody else meets it
    public bool Flipped { get; private set; }
    public bool IsVisible { get; private set; }

    /// <summary>Takes its place. It must not be mirrored yet.</summary>
    public void StandOn(MapItem slot)
    {
        DecorationSlotMapItem = slot;
        DecorationItemModel = null;
        AssignDecorationItemId("");
        foreach (var part in Parts) part.Fit(slot.Definition, sprite => _templateManager.GetSprite(sprite) ?? IconOf(sprite));
    }

    /// <summary>In its pool it would keep the whole island on which it stood.</summary>
    public void Leave() => DecorationSlotMapItem = DecorationItemCollider.MapItem = null!;

    /// <summary>The player owns it, and it answers them.</summary>
    public void Init(DecorationItemModel model, IMapInteractionManager mapInteractionManager)
    {
        DecorationItemModel = model;
        AssignDecorationItemId(model.DecorationItemDefinitionId);
        DecorationItemCollider.MapItem = DecorationSlotMapItem;
        DecorationItemCollider.Init(mapInteractionManager);
        DecorationSlotMapItem.RefreshMapItemColliderList();
        foreach (var behaviour in Behaviours.Where(behaviour => !behaviour.IsInitialized)) behaviour.Init(this);
    }

    /// <summary>Offers the tap to what it can do.</summary>
    public void OnClick()
    {
        foreach (var behaviour in Behaviours)
            if (behaviour.OnClick()) return;
    }

    public void SetVisibility(bool isVisible)
    {
        (Renderer.Enabled, Shadow.Enabled, IsVisible) = (isVisible, isVisible, isVisible);
        if (Figure != null) Figure.Rig.Enabled = isVisible;
        _signalBus.Fire(new DecorationItemVisibilityChangedSignal(this));
    }

    public void SetTint(Color tint)
    {
        (Renderer.Tint, Shadow.Tint) = (tint, tint);
        if (Figure != null) Figure.Rig.Tint = tint;
    }

    public void SetInteractable(bool isInteractable) => DecorationItemCollider.MeshCollider.Enabled = isInteractable;

    /// <summary>
    /// Mirrors it, with the places where it is touched and its bubble hangs, and back again. What stands keeps its shadow on the side
    /// away from the sun.
    /// </summary>
    public void Flip()
    {
        Flipped = !Flipped;
        Renderer.FlipX = Flipped;
        var outline = DecorationItemCollider.MeshCollider;
        outline.Vertices = [.. outline.Vertices.Select(vertex => vertex with { X = -vertex.X })];
        Anchor.LocalPosition = Anchor.LocalPosition with { X = -Anchor.LocalPosition.X };
        if (Renderer.Sprite is { Area: var area } && !MapItemPicture.IsStanding(area.Width, area.Height)) Shadow.FlipX = Flipped;
        if (Figure != null) Figure.Rig.Heading = (Flipped ? CharacterFacing.Right : CharacterFacing.Left).ToRotation();
    }

    /// <summary>A copy of it that moves, for a screen. None if nothing moves at it.</summary>
    public RigImage? CopyFigure(RectTransform borders)
    {
        if (Figure == null) return null;
        Figure.Dress(_templateManager.GetSprite);
        return BrcSkeletonUIHelper.GenerateUIInstance(Figure.Rig, borders);
    }

    public void SetSortingOrder(int order)
    {
        Renderer.Order = order;
        if (Figure != null) Figure.Rig.Order = order;
    }

    public Vector3 GetUIAnchorPosition() => Anchor.Position;
    public void AssignDecorationItemId(string id) => DecorationItemId = id;

    private static Sprite? IconOf(SpriteNameAtlasTuple sprite) =>
        sprite.AtlasName == "icons" ? Pictures.FindIcon(sprite.SpriteName) : null;
}

/// <summary>A decoration is seen or hidden now.</summary>
public sealed record DecorationItemVisibilityChangedSignal(DecorationItem DecorationItem);
