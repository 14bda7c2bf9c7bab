namespace BrindleCove.Game.Social;

/// <summary>Accounts elsewhere that keep the player's progress. Disabled: there are none, and nothing offers them.</summary>
public interface ISocialApiManager : IService
{
    /// <summary>The progress is safe already.</summary>
    bool IsAnyVendorConnected();
}
