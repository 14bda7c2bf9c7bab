namespace BrindleCove.Game.Economy.Items;

/// <summary>The goods of which the code itself speaks, by their number in the content. All others are only known there.</summary>
public static class GoodsIds
{
    public const int Stone = 10;
    public const int Clay = 20;
    public const int Wood = 30;
    public const int Corn = 40;
    public const int Beet = 50;
    public const int Plank = 60;
    public const int Tomato = 70;
    public const int Wheat = 80;
    public const int Carrot = 100;
    public const int Egg = 140;
    public const int Milk = 150;
    public const int Feed = 160;
    public const int Flour = 170;
    public const int Firewood = 1040;
    public const int Fibre = 1100;
    public const int Pick = 1670;
    public const int Lamp = 1680;
    public const int Bait = 2200;
    public const int Basket = 4520;
    public const int VaultToken = 4730;
    public const int KeepersSeal = 17410;
}
