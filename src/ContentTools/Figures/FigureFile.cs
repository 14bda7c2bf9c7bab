/*
 * Turns the views of a figure into the JSON of its rig. Describe merges the joints of all views
 * into one list, carriers first, and writes their places in the usual view; Places and Slots then
 * add what differs from view to view. Inside, joints are looked up by the names in the drawings,
 * and Agreed translates them only as they are written. SpriteName is also used by CharactersBundle
 * when it bakes, which keeps rig and atlas in step.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Characters.Views;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.ContentTools.Figures;

/// <summary>Writes down how the parts of a figure hang together, in the form that the engine's rigs read.</summary>
internal static class FigureFile
{
    /// <summary>It knows all parts; in other views some may be missing.</summary>
    public const string UsualView = "front-left";

    /// <summary>Names that the game's code looks for.</summary>
    private static readonly Dictionary<string, string> AgreedNames =
        new() { ["head"] = MeshCharacterView.HeadJoint, [FigureView.Hold] = MeshCharacterView.ItemJoint };

    /// <summary>
    /// The keys are also the views that a figure must have, so a new entry asks for another picture
    /// of everybody. The numbers become the property names under "views" and must differ;
    /// neighbours lie 45 apart, passing from 315 to 0.
    /// </summary>
    private static readonly Dictionary<string, int> Headings = new()
    {
        ["front"] = 225,
        [UsualView] = 270,
        ["left"] = 315,
        ["back-left"] = 0,
        ["back"] = 45,
    };

    public static IReadOnlyCollection<string> Views => Headings.Keys;

    /// <summary>
    /// Expects the views to be complete, as CharactersBundle.ViewsIn makes sure. Places are in
    /// pixels of the drawing, and pixelsPerUnit says how many of them make a unit.
    /// </summary>
    public static JsonObject Describe(
        string figure, IReadOnlyDictionary<string, FigureView> views, float pixelsPerUnit, IReadOnlyList<string> tools)
    {
        var usual = views[UsualView];
        // The usual view goes first because DistinctBy keeps the first joint of a name: where
        // views disagree about a carrier, the usual one wins.
        var joints = InOrder([.. views.Values.Prepend(usual).SelectMany(v => v.Joints).DistinctBy(j => j.Name)]);
        return new JsonObject
        {
            ["pixelsPerUnit"] = pixelsPerUnit,
            ["joints"] = new JsonArray(
                [new JsonObject { ["name"] = RigShape.Ground, ["at"] = new JsonArray(0, 0) }, .. joints.Select(j => Joint(j, usual))]),
            ["views"] = new JsonObject(views.Select(v => KeyValuePair.Create(
                Headings[v.Key].ToString(CultureInfo.InvariantCulture),
                (JsonNode?)new JsonArray([.. Places(v.Value, joints), .. Slots(figure, $"{figure}-{v.Key}", v.Value, tools)])))),
        };
    }

    /// <summary>
    /// Numbers the slots from the back to the front. With a body and two slots on the holding arm,
    /// the shadow gets 0, the body 1, the tool 2 and the arm 3 and 4.
    /// </summary>
    private static IEnumerable<JsonNode> Slots(string figure, string figureAndView, FigureView view, IReadOnlyList<string> tools)
    {
        yield return new JsonObject
        {
            ["joint"] = RigShape.Ground,
            ["slot"] = CharacterFigureManager.ShadowSlot,
            ["order"] = 0,
            ["sprite"] = figure + MapItemPicture.ShadowEnding,
        };
        var order = 1;
        var holdsTool = false;
        foreach (var slot in view.Slots)
        {
            // The tool goes right before the first slot of the arm, so that the arm is drawn over
            // it. An arm may have several slots, and the flag keeps the tool from being written
            // again.
            if (slot.Joint == FigureView.HoldingArm && !holdsTool)
            {
                holdsTool = true;
                yield return new JsonObject
                {
                    ["joint"] = Agreed(FigureView.Hold),
                    ["slot"] = MeshCharacterView.Tool,
                    ["looks"] = ToolLooks(tools),
                    ["order"] = order++
                };
            }

            yield return Slot(figureAndView, slot, order++);
        }
    }

    /// <summary>Those that carry come before those that are carried.</summary>
    private static List<FigureView.Joint> InOrder(List<FigureView.Joint> joints)
    {
        // Counts the carriers above a joint: 0 without a parent, 2 for a head on a body on hips.
        // It comes to an end because FigureView refuses parts that carry themselves. OrderBy is
        // stable, so joints of equal depth keep their order.
        int Depth(FigureView.Joint joint) => joints.Find(j => j.Name == joint.Parent) is { } parent ? Depth(parent) + 1 : 0;

        return [.. joints.OrderBy(Depth)];
    }

    private static JsonObject Joint(FigureView.Joint joint, FigureView view)
    {
        var row = new JsonObject { ["name"] = Agreed(joint.Name) };
        if (joint.Parent != null)
        {
            // Translated like the name itself, or the row would point to a joint that the rig
            // doesn't know.
            row["in"] = Agreed(joint.Parent);
        }

        row["at"] = Place(joint, view);
        return row;
    }

    /// <summary>
    /// Goes through the merged list, so the places of each view follow the order of the rig's
    /// joints. A joint that the view lacks gives null, which OfType drops.
    /// </summary>
    private static IEnumerable<JsonObject> Places(FigureView view, List<FigureView.Joint> joints) =>
        joints.Select(j => view.Joints.FirstOrDefault(own => own.Name == j.Name)).OfType<FigureView.Joint>()
            .Select(j => new JsonObject { ["joint"] = Agreed(j.Name), ["at"] = Place(j, view) });

    /// <summary>Seen from the joint above, upwards.</summary>
    private static JsonArray Place(FigureView.Joint joint, FigureView view)
    {
        // In the drawing y grows downwards, so it is subtracted the other way round: a pivot at
        // (120, 80) on a carrier at (100, 200) is written as [20, 120]. Without a carrier the foot
        // is the origin.
        var from = joint.Parent == null ? view.Foot : view.PivotOf(joint.Parent);
        return [Round(joint.Pivot.X - from.X), Round(from.Y - joint.Pivot.Y)];
    }

    /// <summary>The first look is the usual one: an empty hand.</summary>
    private static JsonObject ToolLooks(IReadOnlyList<string> tools) =>
        new(tools.Prepend("").Select(t => KeyValuePair.Create(t == "" ? "none" : t, (JsonNode?)t)));

    /// <summary>
    /// A slot with the nameless look never changes and gets a single "sprite". Others get "looks",
    /// from the name of the look to its sprite, as "happy" to "tobo-front-eyes-happy".
    /// </summary>
    private static JsonObject Slot(string figureAndView, FigureView.Slot slot, int order)
    {
        var row = new JsonObject { ["joint"] = Agreed(slot.Joint), ["slot"] = slot.Name, ["order"] = order };
        if (slot.Looks.ContainsKey(""))
        {
            row["sprite"] = SpriteName(figureAndView, slot, "");
        }
        else
        {
            row["looks"] =
                new JsonObject(slot.Looks.Keys.Select(look => KeyValuePair.Create(look, (JsonNode?)SpriteName(figureAndView, slot, look))));
        }

        return row;
    }

    /// <summary>
    /// Both the rig and the baked sprites take their names from here; a name put together elsewhere
    /// could point to nothing in the atlas.
    /// </summary>
    public static string SpriteName(string figureAndView, FigureView.Slot slot, string look) =>
        look == "" ? $"{figureAndView}-{slot.Name}" : $"{figureAndView}-{slot.Name}-{look}";

    /// <summary>
    /// A name without an entry stays as it is.
    /// </summary>
    private static string Agreed(string joint) => AgreedNames.GetValueOrDefault(joint, joint);

    /// <summary>
    /// Rounding as a double also clears the digits that widening brings in, as when 0.1f turns into
    /// 0.10000000149.
    /// </summary>
    private static double Round(float value) => Math.Round(value, 2);
}
