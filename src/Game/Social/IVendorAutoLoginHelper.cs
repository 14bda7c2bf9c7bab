namespace BrindleCove.Game.Social;

/// <summary>Signs in where the player signed in before.</summary>
public interface IVendorAutoLoginHelper : IService
{
    void TryLogin();
}
