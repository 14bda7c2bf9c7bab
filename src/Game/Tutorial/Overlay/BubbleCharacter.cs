/*
 * Picks the portrait a bubble shows; the others are switched off.
 */
namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>Who gives advice.</summary>
public enum BubbleCharacter
{
    Maren = 0,
    Arlen = 1,
    Bram = 2,
    Chef = 3,
}
