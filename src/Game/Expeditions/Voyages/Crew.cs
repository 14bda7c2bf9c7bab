using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Characters.Views;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Expeditions.Voyages;

/// <summary>The party behind the rail of their ship. The hull hides their legs, so they have none there.</summary>
public sealed class Crew
{
    private const string Pose = "Idle";

    /// <summary>Of the first of them, when they leave and when they come.</summary>
    private const string Greeting = "Wave";

    /// <summary>From their feet to the hem of their coats, in pixels of their own picture.</summary>
    private const float Hem = 39;

    /// <summary>On deck everything is a little closer together than ashore.</summary>
    private const float SizeOnShip = 0.7f;
    private const float SizeInBoat = 0.6f;

    /// <summary>Where the upper edge of the near side is, in pixels from the anchor of the picture.</summary>
    private static readonly Vector2[] PlacesOnShip = [new(-72, 194), new(48, 205), new(146, 248)];
    private static readonly Vector2[] PlacesInBoat = [new(-62, 56), new(50, 88), new(-8, 64)];

    private static readonly string[] Legs = ["leg-far-upper", "leg-far-lower", "leg-near-upper", "leg-near-lower"];

    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly CharacterFigureManager _figureManager = null!;

    private readonly List<Rig> _sailors = [];

    public IReadOnlyList<Rig> Sailors => _sailors;

    /// <summary>Those of the party who are on the island, in their order.</summary>
    public IReadOnlyList<string> FindFigures() =>
    [
        .. ICharacterManager.MainCharacterList
            .Select(name => (_characterManager.GetCharacterController(name)?.View as MeshCharacterView)?.Figure)
            .OfType<string>(),
    ];

    /// <param name="figures">Who they are.</param>
    /// <param name="ship">Takes them along.</param>
    /// <param name="order">They are drawn above it.</param>
    /// <param name="isBoat">There is less room.</param>
    public void Board(IReadOnlyList<string> figures, Transform ship, int order, bool isBoat)
    {
        GoAshore();
        var (places, size) = isBoat ? (PlacesInBoat, SizeInBoat) : (PlacesOnShip, SizeOnShip);
        foreach (var (figure, place) in figures.Zip(places)) _sailors.Add(NewSailor(figure, place - new Vector2(0, Hem * size), size));

        Rig NewSailor(string figure, Vector2 feet, float scale)
        {
            var sailor = new SceneObject(figure, ship);
            sailor.Transform.LocalPosition = new(feet / Sprite.WorldPixelsPerUnit, 0);
            sailor.Transform.LocalScale = new(scale);
            var (body, shadow) = (sailor.Add<Rig>(), sailor.Add<SpriteRenderer>());
            _figureManager.Dress(body, shadow, figure);
            shadow.Enabled = false; // it would lie on the water
            foreach (var leg in Legs) body.SetPart(leg, null);
            (body.SortingLayer, body.Order, body.Heading) = (MapLayers.MapItem, order + 1, CharacterFacing.LeftDown.ToRotation());
            body.Track0.Play(_sailors.Count == 0 ? Greeting : Pose, loop: true);
            return body;
        }
    }

    public void GoAshore()
    {
        foreach (var sailor in _sailors.Where(sailor => sailor.IsAlive())) sailor.Object.Destroy();
        _sailors.Clear();
    }
}
