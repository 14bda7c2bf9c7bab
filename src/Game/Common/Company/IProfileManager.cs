namespace BrindleCove.Game.Common.Company;

/// <summary>How others see the player.</summary>
public interface IProfileManager : IService
{
    int AvatarId { get; }
}
