namespace BrindleCove.Game.Economy.Exchange;

/// <summary>Where goods come from. Some sources may overfill the storage, others ask first.</summary>
public readonly record struct ExchangeSource(int Type, int SubType);

public static class ExchangeSourceTypes
{
    public const int FARM = 10;
    public const int ANIMAL = 20;
    public const int PRODUCTION = 30;
    public const int MINE = 40;
    public const int TREEFARM = 50;
}

public static class ExchangeSourceSubTypes
{
    public const int COLLECT_PRODUCT = 10;
    public const int COLLECT_THEN_START_PRODUCTION = 20;
    public const int BUY_RECIPE = 30;
    public const int COLLECT_MINE = 40;
}
