/*
 * Names the bundles from which pictures are fetched, for the bundleName that DynamicSpriteProvider
 * and ThumbnailProvider take. The provider's cache compares bundle names exactly, case included,
 * so callers should use these constants instead of spelling a name themselves.
 */
namespace BrindleCove.Framework.Ui.Sprites;

/// <summary>Where the pictures of each feature lie.</summary>
public static class DynamicSpriteBundleNames
{
    public const string TASK_THUMBNAILS_BUNDLENAME = "task-thumbnails";
    public const string QUEST_THUMBNAILS_BUNDLENAME = "quest-thumbnails";
    public const string ANIMAL_THUMBNAILS_BUNDLENAME = "animal-thumbnails";
    public const string LIMIT_FARM_THUMBNAILS_BUNDLENAME = "limit-farm-thumbnails";
    /// <summary>
    /// Plural in the constant, singular in the value: the one can't be derived from the other.
    /// </summary>
    public const string LIMIT_ANIMALS_THUMBNAILS_BUNDLENAME = "limit-animal-thumbnails";
    public const string LIMIT_TREEFARM_THUMBNAILS_BUNDLENAME = "limit-treefarm-thumbnails";
    public const string CHOICE_THUMBNAILS_BUNDLENAME = "choice-thumbnails";
    public const string INVENTORY_THUMBNAILS_BUNDLENAME = "inventory-thumbnails";
    public const string FURNACE_PRIZE_IMAGES_BUNDLENAME = "furnace-prize-images";
    public const string TAVERN_FOOD_IMAGES_BUNDLENAME = "tavern-food-images";
    public const string EVENT_THUMBNAILS_BUNDLENAME = "event-thumbnails";
    public const string MAP_HUD_ICONS = "map-hud-icons";
    public const string BUFF_THUMBNAILS_BUNDLENAME = "buff-thumbnails";
    public const string BUILDING_THUMBNAILS_BUNDLENAME = "building-thumbnails";
    public const string GOLDPASS_THUMBNAILS_BUNDLENAME = "goldpass-thumbnails";
    public const string MAP_SIDE_QUEST_THUMBNAILS_BUNDLENAME = "map-side-quest-thumbnails";
    public const string DECORATION_ITEMS_THUMBNAILS_BUNDLENAME = "decoration-items-thumbnails";
    /// <summary>
    /// This value and the next are written with underscores, the others with hyphens. They are keys
    /// for loading, so evening them out here alone would ask for different bundles.
    /// </summary>
    public const string USER_AVATAR_THUMBNAILS_BUNDLENAME = "user_avatar_thumbnails";
    public const string FEATURE_UNLOCK_THUMBNAILS_BUNDLENAME = "feature_unlock_thumbnails";
    /// <summary>
    /// The value says "emotion" where the constant says EMOJIS; search for both when tracing its
    /// use.
    /// </summary>
    public const string DIALOGUE_EMOJIS_BUNDLENAME = "dialogue-emotion";
}
