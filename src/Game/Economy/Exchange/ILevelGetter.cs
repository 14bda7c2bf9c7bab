/*
 * Lets exchange handlers log the player's level with each change.
 */
namespace BrindleCove.Game.Economy.Exchange;

public interface ILevelGetter
{
    int GetLevel();
}
