using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Characters.Infos;

/// <summary>How somebody works on each kind of item.</summary>
public sealed class CharacterAnimationInfo
{
    public string TemplateName { get; set; } = "";
    public Dictionary<MapItemType, CharacterAnimationData> AnimationNamesByMapItemType { get; set; } = [];

    /// <summary>The asset in the character's bundle that holds it.</summary>
    public static string AssetOf(string templateName) => templateName + "_AnimationInfo";
}

/// <summary>Names a clip in the bundle of the character.</summary>
public sealed class CharacterAnimationData
{
    public string AnimationName { get; set; } = "";
}
