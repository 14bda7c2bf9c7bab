using System.Globalization;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Buildings.Sail;

/// <summary>
/// The pictures of the ship, from the first stage on: before that she is a wreck. At home her row lists them as "stages"; the content
/// check holds that both agree.
/// </summary>
public static class ShipLook
{
    /// <summary>What the names of all of them begin with.</summary>
    public const string Name = "ship";

    /// <summary>The picture of a stage, if it has one of its own.</summary>
    public static string NameOf(int stage) => stage == 1 ? Name : string.Create(CultureInfo.InvariantCulture, $"{Name}-{stage}");

    /// <summary>A stage without a picture of its own keeps that of the stage before.</summary>
    public static string At(int stage, MapItemTemplateManager pictures)
    {
        for (; stage > 1; stage--)
        {
            var name = NameOf(stage);
            if (pictures.GetSprite(new(name, MapItemBuilder.WorldAtlas)) != null) return name;
        }

        return Name;
    }
}
