namespace BrindleCove.Game.Map.Items.Definitions;

/// <summary>What a designer can say of a single cell.</summary>
public enum MetaType
{
    None = 0,
    NavigationBlock = 1,
    RevealPathBlock = 100,
    AlwaysVisible = 200,
    VisibleUnderCloud = 300,
    QuestRequirement = 400,
    QuestVisibility = 401,
    QuestHide = 402,
    NotInteractable = 500,
    FarmZone = 600,
    ForceCharacterItemRemove = 700,
    TreeFarmBedPivot = 800,
    IgnoreGhostView = 900, // changes nothing today
    AbTestSpawn = 1000,
    MapRevealArea = 1100,
}
