/*
 * Names the sounds of barrels and ships. All is written out by hand, so a new key has to be added
 * there too.
 */
namespace BrindleCove.Game.Buildings.CargoPort;

internal static class CargoPortSoundKeys
{
    public const string BARREL_FILL_SOUND = "barrelFill";
    public const string BARREL_COLLECT_SOUND = "barrelCollect";
    public const string SHIP_LEAVE_SOUND = "shipLeave";
    public const string SHIP_ARRIVE_SOUND = "shipArrive";

    public static IReadOnlyList<string> All { get; } = [BARREL_FILL_SOUND, BARREL_COLLECT_SOUND, SHIP_LEAVE_SOUND, SHIP_ARRIVE_SOUND];
}
