using BrindleCove.Game.Social;

namespace BrindleCove.Game.StandIns;

/// <summary>Everybody has the same picture.</summary>
public sealed class UsualProfile : LastingStandIn<IProfileManager>, IProfileManager
{
    public int AvatarId => 10;
}
