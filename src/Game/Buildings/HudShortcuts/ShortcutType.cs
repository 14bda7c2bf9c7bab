/*
 * Names the plank's shortcuts, numbered as they stand from left to right.
 */
namespace BrindleCove.Game.Buildings.HudShortcuts;

public enum ShortcutType
{
    Merchant = 0,
    CargoPort = 1,
    Tavern = 2,
}
