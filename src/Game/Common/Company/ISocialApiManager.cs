namespace BrindleCove.Game.Common.Company;

/// <summary>Accounts elsewhere that keep the player's progress. Disabled: there are none, and nothing offers them.</summary>
public interface ISocialApiManager : IService
{
    /// <summary>The progress is safe already.</summary>
    bool IsAnyVendorConnected();
}
