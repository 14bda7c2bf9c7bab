namespace BrindleCove.Game.Gifts;

/// <summary>A gift for each day.</summary>
public interface IDailyGiftManager : IService
{
    /// <summary>Shows it if it waits.</summary>
    void AskForDailyGift();
}
