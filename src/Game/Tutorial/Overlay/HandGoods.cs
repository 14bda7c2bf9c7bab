namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>What the hand can carry, by the quest in which it is learned.</summary>
public static class HandGoods
{
    public const int Basket = 12;
    public const int Seeds = 17;
    public const int FeedToMake = 24;
    public const int FeedToGive = 25;
}
