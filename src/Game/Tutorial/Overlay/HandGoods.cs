namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>What the hand can carry, by the quest in which it is learned.</summary>
public static class HandGoods
{
    public const int FarmCollect = 12;
    public const int FarmPlant = 17;
    public const int Production = 24;
    public const int AnimalFeed = 25;
}
