/*
 * Builds a house for animals from a row of content. Register adds the kind; its builder makes the
 * restorable item, reads the pictures once, and adds one slot for each entry in "places". AddSlot
 * puts together the objects and components that AnimalBuildingSlot expects to be set. All slots of
 * a house share the same picture dictionary.
 */
using System.Text.Json;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Animals;

/// <summary>What content can ask for.</summary>
public static class AnimalTemplates
{
    /// <summary>
    /// A house for animals. Fields of a row beside those of <see cref="RestorableTemplates.Restorable"/>: "places", where each
    /// stands, in cells from the lowest corner, and "animals", their pictures by kind: hungry, at work, ready, tired.
    /// </summary>
    public const string House = "MapItem.AnimalHouse";

    private const float TouchSize = 1.5f;
    private const float Breath = 1.04f;
    private const float BreathSeconds = 1.8f;

    /// <summary>
    /// The order is that of the pictures in content: ReadPictures pairs them by position, so a new
    /// order here would mix up the looks.
    /// </summary>
    internal static readonly AnimalState[] States =
        [AnimalState.Waiting, AnimalState.Producing, AnimalState.ReadyToClaim, AnimalState.Depleted];

    public static void Register() => Templates.AddKind(House, (builder, row) =>
    {
        var item = builder.NewRestorable(row);
        var house = item.AddBehaviour<AnimalBuildingItemBehaviour>();
        item.AddSleep<AnimalSleepItemBehaviour>(builder);
        var pictures = ReadPictures(row.Fields.GetProperty("animals"));
        foreach (var place in row.Fields.GetProperty("places").EnumerateArray())
        {
            var slot = item.AddSlot(builder, new(place[0].GetSingle(), place[1].GetSingle()));
            slot.Pictures = pictures;
            house.Slots.Add(slot);
        }
        return item;
    });

    private static AnimalBuildingSlot AddSlot(this MapItem item, Builder builder, Vector2 place)
    {
        var slot = builder.New("Slot", item.Transform).Add<AnimalBuildingSlot>();
        // Content gives the place in cells; OnScreen turns it into the offset from the item.
        slot.Transform.LocalPosition = new(MapConstants.OnScreen(place.X, place.Y), 0);
        // Body holds the picture but not the shadow, so the shadow stays on the ground during a
        // hop. The animal is an object of its own below it, which keeps its breathing apart from
        // the turning and hopping of Body.
        slot.Body = builder.New("Body", slot.Transform).Transform;
        var animal = builder.New("Animal", slot.Body);
        slot.Picture = animal.Add<SpriteRenderer>();
        var breath = animal.Add<BreathingItemTween>();
        (breath.TweenDuration, breath.TweenIntensity) = (BreathSeconds, Breath);
        slot.Shadow = builder.New("Shadow", slot.Transform).Add<SpriteRenderer>();
        slot.Shadow.SortingLayer = MapLayers.Shadow;
        item.Renderers.Add(slot.Picture);
        item.Shadows.Add(slot.Shadow);

        var touch = slot.Object.Add<BoxCollider>();
        (touch.Size, touch.Center) = (new(TouchSize, TouchSize, 0.01f), new(0, TouchSize * 0.4f, 0));
        slot.AnimalCollider = slot.Object.Add<ClickableBoxCollider>();
        return slot;
    }

    /// <summary>
    /// For a "hen" with the pictures a, b, c, d, the key (hen, Waiting) gets a and (hen, Depleted)
    /// gets d. Zip stops at the shorter list, so with three pictures Depleted has none and the slot
    /// shows nothing then. The same kind twice makes ToDictionary throw.
    /// </summary>
    private static Dictionary<(string Animal, AnimalState State), string> ReadPictures(JsonElement animals) => animals.EnumerateObject()
        .SelectMany(animal => States.Zip(animal.Value.EnumerateArray(), (state, picture) => ((animal.Name, state), picture.GetString()!)))
        .ToDictionary(pair => pair.Item1, pair => pair.Item2);
}
