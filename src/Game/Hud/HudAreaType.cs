namespace BrindleCove.Game.Hud;

/// <summary>What an area of the screen is for. Several areas may share one.</summary>
public enum HudAreaType
{
    Level = 0,
    Energy = 1,
    Coin = 2,
    Gem = 3,
    Settings = 4,
    StoryQuest = 5,
    Inventory = 6,
    Map = 7,
    Dynamite = 8,
    Home = 9,
    Shortcuts = 10,
    Event = 11,
    GoldPass = 12,
    MapSideQuest = 13,
    RewardedAd = 14,
    Offer = 15,
    ChainOffer = 16,
    Leaderboard = 17,
    Clan = 18,
    Slot = 19,
    BuffEvent = 20,
    Merge = 21,
    PeriodicQuest = 22,
    Dock = 23,
    DailyGift = 24,
}
