namespace BrindleCove.Framework.Ui.Popups;

/// <summary>Which queued popup comes first: the higher number.</summary>
public static class PopupQueueOrders
{
    public const int VERSION_REMINDER = 50;
    public const int Support = 100;
    public const int Default = 100;
    public const int ReviewApp = 105;
    public const int ClanJoin = 125;
    public const int LevelUpPopup = 150;
    public const int GoldPassEvent = 200;
    public const int DailyGiftPopup = 210;
    public const int ComebackRewardPopup = 220;

    /// <summary>Whoever finds themselves elsewhere than where they left the game wants to know why, before any gift.</summary>
    public const int BroughtHome = 230;
    public const int ChainOfferPopup = 301;
    public const int ClanKick = 950;
    public const int Loss = 1000;
}
