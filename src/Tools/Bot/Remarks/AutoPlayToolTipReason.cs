/*
 * Names the remarks of the machine player; AutoPlayToolTipHandler looks up the text by these
 * values, so a new one stays silent until it has an entry there.
 */
namespace BrindleCove.Tools.Bot.Remarks;

/// <summary>What the machine player says of itself.</summary>
public enum AutoPlayToolTipReason
{
    Start = 0,
    Stop = 1,
    CheatNotAllowed = 2,
    InBaseMap = 3,
    NoActiveQuest = 4,
    TaskTypeNotFound = 5,
    CheatAddNeededItem = 6,
    /// <summary>
    /// Has no text in that table, so Animate shows and records nothing.
    /// </summary>
    TaskTypeNotProcessed = 7,
    QuestProcessStart = 8,
    TaskHandleStart = 9,
    JobsStuck = 10,
    CollectItemStart = 11,
    CompleteEncounterStart = 12,
    ProduceItemStart = 13,
    GetItemOnClickable = 14,
    FarmingStart = 15,
    RestoreStart = 16,
    RemoveMapItemStart = 17,
    RevealPositionStart = 18,
    UpgradeMapItemStart = 19,
    UnexpectedPopupShown = 20,
    CutsceneStart = 21,
    CookInFurnaceStart = 22,
    CollectGift = 23,
}
