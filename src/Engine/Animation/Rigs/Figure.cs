using System.Numerics;
using BrindleCove.Engine.Animation.Clips;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Animation.Rigs;

/// <summary>A figure as it stands at this moment, whoever draws it.</summary>
/// <param name="shape">Its joints and views.</param>
/// <param name="pictures">Holds the sprites that the shape names.</param>
/// <param name="clips">What it can play.</param>
/// <param name="changed">Called when it has to be drawn anew.</param>
internal sealed class Figure(RigShape shape, SpriteAtlas pictures, IEnumerable<Clip> clips, Action changed)
{
    private readonly Bones _bones = new(shape) { View = RigView.Nearest(shape.Views, 0) };
    private readonly Wardrobe _wardrobe = new(pictures);
    private Sprite?[] _sprites = [];
    private bool _isDressed;

    public RigShape Shape => shape;
    public SpriteAtlas Pictures => pictures;
    public IReadOnlyDictionary<string, Clip> Clips { get; } = clips.ToDictionary(clip => clip.Name);

    /// <summary>The slots of the present view, the hindmost first.</summary>
    public RigShape.SlotShape[] Slots => _bones.View.Shape.Slots;

    /// <summary>What they show.</summary>
    public ReadOnlySpan<Sprite?> Sprites
    {
        get
        {
            if (!_isDressed) Dress();
            return _sprites.AsSpan(0, Slots.Length);
        }
    }

    public Sprite? SpriteIn(RigShape.SlotShape slot) => _wardrobe.SpriteIn(slot);

    /// <summary>From the foot, in units, y upwards.</summary>
    public ref readonly Matrix3x2 PlaceOf(int joint) => ref _bones.PlaceOf(joint);

    public void Turn(float heading)
    {
        var view = RigView.Nearest(shape.Views, heading);
        if (view == _bones.View) return;
        _bones.View = view;
        DressAnew();
    }

    public void SetSprite(string slot, Sprite? sprite)
    {
        _wardrobe.SetSprite(slot, sprite);
        DressAnew();
    }

    /// <summary>What clips move: joints and slots by their names, and the object of the figure itself.</summary>
    public Pose CreatePose(Transform owner, Action? shown = null) =>
        new(path => path == "" ? new TransformPart(owner, pictures) : FindPart(path), shown);

    internal void Move(int joint, Bones.Bend bend)
    {
        if (_bones.Move(joint, bend)) changed();
    }

    internal void DressByClip(Wardrobe.Slot slot, string? look, bool isHidden)
    {
        if (slot.SetByClip(look, isHidden)) DressAnew();
    }

    private JointPart? FindPart(string name)
    {
        var joint = shape.IndexOf(name);
        return joint >= 0 || shape.HasSlot(name) ? new(this, _wardrobe.SlotOf(name), joint) : null;
    }

    private void DressAnew()
    {
        _isDressed = false;
        changed();
    }

    private void Dress()
    {
        var slots = Slots;
        if (_sprites.Length < slots.Length) _sprites = new Sprite?[slots.Length];
        for (var i = 0; i < slots.Length; i++) _sprites[i] = SpriteIn(slots[i]);
        _isDressed = true;
    }
}

/// <summary>Shows a figure.</summary>
internal interface IFigureHost
{
    Figure? Figure { get; }

    /// <summary>
    /// How far it reaches from its foot to either side, and up or down. None: it isn't in the world, or hasn't shown anything there.
    /// </summary>
    Vector2? Reach { get; }

    /// <summary>How far any part of it went when it was last laid out, in units.</summary>
    float Step { get; }
    Pose CreatePose();
}
