namespace BrindleCove.Game.Economy.Unlocks.Popup;

/// <summary>What a player may touch before they can use it. Texts and pictures are named after the members.</summary>
public enum FeatureType
{
    None = 0,
    CargoPort = 1,
    Decoration = 2,
    SailUpgrade = 3,
    Tavern = 4,
    Mine = 5,
    BuildingUpgrade = 6,
    MysteriousCave = 7,
}

/// <summary>The names of a feature's texts and pictures.</summary>
public static class FeatureTypeHelper
{
    public static string GetBackgroundSpriteName(FeatureType type) => $"Background_{type}";
    public static string GetFeatureIconSpriteName(FeatureType type) => $"Feature_{type}";
    public static string GetRequirementSpriteName(FeatureType type) =>
        type == FeatureType.Decoration ? $"Requirement_{type}" : "Requirement_Experience";
    public static string GetShortDescBackgroundSpriteName(FeatureType type) =>
        type == FeatureType.MysteriousCave ? $"ShortDescBackground_{type}" : "ShortDescBackground_Common";

    /// <summary>All that its window shows.</summary>
    public static string[] GetSpriteNames(FeatureType type) =>
    [
        GetBackgroundSpriteName(type), GetFeatureIconSpriteName(type), GetRequirementSpriteName(type),
        GetShortDescBackgroundSpriteName(type),
    ];

    public static string GetTitleTranslationKey(FeatureType type) => $"feature.unlock.popup.title.{type}";

    /// <summary>What it waits for: "level" is filled in, or for decorations "expedition".</summary>
    public static string GetShortDescription(FeatureType type) => $"feature.unlock.popup.short.desc.{type}";
    public static string GetDescription(FeatureType type) => $"feature.unlock.popup.desc.{type}";

    /// <summary>All that its window says.</summary>
    public static string[] GetTranslationKeys(FeatureType type) =>
        [GetTitleTranslationKey(type), GetShortDescription(type), GetDescription(type)];
}
